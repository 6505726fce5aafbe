/*
 * Fills the cards that show a dragon line, in two kinds built on the shared EvolutionSetCard. Each
 * kind has one path for common lines and one for the others; both begin with ShowLine, then write
 * the numbers and choose the states of the card's groups. Common lines get fixed states where the
 * others have theirs worked out. Many parts are optional and are checked before use, so one class
 * can serve cards with different layouts.
 */
#include "client/ui/dragon/CompGUIEvolutionSet.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/account/NotiInfoId.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/views/HurtMark.h"
#include "engine/canvas/Staging.h"

COMPONENT(EvolutionSetCard);
COMPONENT(CompGUIEvolutionSet);
COMPONENT(CompGUIEvolutionSetPVP);

namespace {

/// "+3"; hidden for 0.
void WriteBonus(const Ref<Label>& label, int32_t level) {
    Write(label, Format("+{0}", {level}));
    Show(label, level > 0);
}

}  // namespace

// What both share

void EvolutionSetCard::ShowLine(const DataEvolutionSet& line, const DataCharacter& shown) {
    // The name, rarity and attribute come from the line's major dragon, while the icon shows the
    // one that was passed in. The major dragon is used unchecked, so the line must have one.
    const DataCharacter& major = *line.MajorDataCharacter();
    const SubTableItem_Character& row = major.CharSubTableItem();
    evolSetId = line.evolSetId;
    if (deathDragonMark) deathDragonMark->Set(&line);
    if (charPanel.charIcon) {
        charPanel.charIcon->Set(shown);
        charPanel.charIcon->Refresh();
    }
    Write(nameText, row.CharacterName());
    Write(rarityText, row.RaritySubTableItem ? row.RaritySubTableItem->StrName() : "");
    Write(levelPanel.countText, FormatValue(line.Level()));
    Show(levelPanel.countText, line.Level() > 0);
    const DataHoldEffect* effect = line.Get_CurrentEnabledDataHoldEffect();
    // A line without an enabled effect shows its first one instead.
    if (!effect) effect = line.Get_FirstDataHoldEffect();
    Write(holdEffectText, effect ? Text(StringId::Str_UI_DragonHoldingEffect_TitleFormat, effect->Get_StrDesc()) : "");
    if (attributeIconImage) attributeIconImage->picture = ResourceManager::GetSprite_AttributeIcon(row.mainAttributeId);
}

void EvolutionSetCard::ShowEnhancement(const DataEvolutionSet& line) {
    const int32_t level = line.Get_TotalSkillLevel(), most = line.Get_TotalSkillMaxLevel();
    Write(enhancePanel.countText, FormatValue(level));
    if (enhancePanel.circleSlider) {
        // 30 of 120 levels fill a quarter; a line without skill levels to gain leaves the circle
        // empty.
        enhancePanel.circleSlider->SetNormalizedValue(most > 0 ? float(level) / float(most) : 0);
    }
    // The maximum is tested first, because a level there can pass the limit as well. With a limit
    // of 40 and a maximum of 60, level 39 is Normal, 45 is Limit and 60 is Max.
    Apply(enhanceStateGroup, level >= most ? "Max" : level >= line.Get_TotalSkillLimitLevel() ? "Limit" : "Normal");
}

void EvolutionSetCard::ShowCopies(const DataEvolutionSet& line) {
    const std::string_view icon = line.MajorDataCharacter()->CharSubTableItem().iconName;
    if (havePanel.charIconImage) havePanel.charIconImage->picture = ResourceManager::Get_Sprite(icon);
    Write(havePanel.charCountText, Format("x{0}", {line.count}));
    if (!evolutionPanel.progress) return;
    evolutionPanel.progress->Set(line.evolSetId);
    evolutionPanel.progress->Refresh();
}

void EvolutionSetCard::ShowMissing(bool isMissing) const {
    // The shape of the icon goes with the gray: a card without grayScale shows a missing dragon
    // like an owned one.
    if (!grayScale) return;
    grayScale->SetEnabled(isMissing);
    if (charPanel.charIcon) charPanel.charIcon->ShowAsShape(isMissing);
}

void EvolutionSetCard::ShowLevelState(const DataEvolutionSet& line) {
    Apply(levelStateGroup, line.IsMaxLevel() ? "Max" : line.IsLimitLevel() ? "Limit" : "Normal");
}

// The card of most screens

void CompGUIEvolutionSet::Set(const DataEvolutionSet& line, std::string_view attribute, bool showNoti, int32_t star) {
    // SetCommon does not write these two, so a card used before for another line would keep its
    // old bonuses. SetUnCommon shows them again where the level is above 0.
    Hide(awakenText, treaserText);
    line.CharacterType() == CharacterType::Common ? SetCommon(line) : SetUnCommon(line, attribute, showNoti, star);
}

void CompGUIEvolutionSet::SetCommon(const DataEvolutionSet& line) {
    const DataCharacter& major = *line.MajorDataCharacter();
    ShowLine(line, major);
    Hide(charPanel.characterClassIcon, helperDragonMark);
    SetPower(line);
    if (classIconImage) {
        classIconImage->picture =
            ResourceManager::GetSprite_CharacterClassIcon(major.CharSubTableItem().characterClass);
    }
    // Clears the id that an earlier line may have left on this card.
    if (charPanel.noti) charPanel.noti->SetNotiId("");
    Apply(synergyStateGroup, "None");
    Apply(rarityStateGroup, "Common");
    Apply(enhanceStateGroup, "Normal");
    Apply(levelStateGroup, "Normal");
    // A missing common line is always grayed; in SetUnCommon this also depends on showNoti.
    ShowMissing(!line.isHave);
}

void CompGUIEvolutionSet::SetUnCommon(const DataEvolutionSet& line, std::string_view attribute, bool showNoti,
                                      int32_t star) {
    const DataCharacter* shown = star == kBestStage ? line.Get_BestDataCharacter() : line.Get_DataCharacterByStar(star);
    // The line may have no dragon of the wanted star, or no best one. The major dragon stands in,
    // so shown can be used unchecked from here on.
    if (!shown) shown = line.MajorDataCharacter();
    ShowLine(line, *shown);
    if (charPanel.characterClassIcon) {
        const eCharacterClass role = shown->CharSubTableItem().characterClass;
        charPanel.characterClassIcon->picture = ResourceManager::GetSprite_CharacterClassIcon(role);
        Show(charPanel.characterClassIcon);
    }
    if (levelPanel.circleSlider) levelPanel.circleSlider->SetNormalizedValue(0);
    ShowEnhancement(line);
    if (charPanel.noti) charPanel.noti->SetNotiId(showNoti ? NotiInfoId::GetDragonNoti(line.evolSetId) : "");
    ShowCopies(line);
    SetPower(line);
    WriteBonus(awakenText, line.awaken);
    WriteBonus(treaserText, line.treasureLv);
    // The state is chosen by the rarity's name, so the group's states have to bear these names.
    Apply(rarityStateGroup, NameOf(line.RarityId()));
    ShowLevelState(line);
    SetSynergy(line, attribute);
    // showNoti governs more than the red dot: without it the helper mark stays hidden and a
    // missing line is not grayed.
    Show(helperDragonMark, showNoti && line.IsHelperDragon());
    ShowMissing(showNoti && !line.isHave);
}

void CompGUIEvolutionSet::SetPower(const DataEvolutionSet& line) const {
    const DataCharacter* best = line.Get_BestDataCharacter();
    // A line without a best dragon counts as 0, and the text is then hidden instead of showing a
    // zero.
    const int64_t power = best ? CompCharStatManager::Get_DataCharPowerAmount(*best) : 0;
    WriteOrHide(powerText, power > 0 ? CompGUINumberSimplyManager::ApplyNumberSimply(power) : "");
}

void CompGUIEvolutionSet::SetSynergy(const DataEvolutionSet& line, std::string_view attribute) const {
    const std::string_view own = line.SubTableItem().attribute;
    // Without an attribute on both sides there is nothing to compare.
    const bool isPlain = attribute.empty() || own.empty();
    // The line's own attribute is held against what GetDominate and GetRecessive name for the
    // given one. Two neutral attributes give Neutral, and the remaining pairs None.
    Apply(synergyStateGroup, isPlain                                           ? "None"
                             : own == AttributeId::GetDominate(attribute)      ? "Dominate"
                             : own == AttributeId::GetRecessive(attribute)     ? "Recessive"
                             : own == AttributeId::Neutral && attribute == own ? "Neutral"
                                                                               : "None");
}

// The league's card

void CompGUIEvolutionSetPVP::ShowBest(const DataEvolutionSet& line, const DataCharacter& best) {
    ShowLine(line, best);
    // The power is the line's stored total here, where the other card works it out from the best
    // dragon.
    Write(powerText, CompGUINumberSimplyManager::ApplyNumberSimply(line.TotalPower));
    Write(rewardboxPanel.maxCountText, FormatValue(best.CharSubTableItem().rewardBoxMaxPoint));
    Apply(awakeningStateGroup, "Evolution");
    ShowMissing(!line.isHave);
}

void CompGUIEvolutionSetPVP::SetCommon(const DataEvolutionSet& line) {
    // The major dragon takes the place of the best one, so a common line needs no best dragon
    // here.
    ShowBest(line, *line.MajorDataCharacter());
    Hide(classIconImage);
    Apply(rarityStateGroup, "Common");
    Apply(enhanceStateGroup, "Normal");
    Apply(levelStateGroup, "Normal");
}

void CompGUIEvolutionSetPVP::SetUnCommon(std::string_view lineId) {
    const auto* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(lineId);
    const DataCharacter* best = line ? line->Get_BestDataCharacter() : nullptr;
    // An unknown line, or one without a best dragon, leaves the card as it was.
    if (!best) return;
    ShowBest(*line, *best);
    // The mark needs a further stage and enough copies: with a cost of 5, it is hidden at 4 and
    // shown at 5.
    Show(charPanel.evolUpNotiMark,
         line->IsExistNextEvolution() && line->count >= line->GetEvolutionStepUpCostCharCount());
    if (levelPanel.circleSlider) levelPanel.circleSlider->SetNormalizedValue(0);
    ShowEnhancement(*line);
    if (classIconImage) {
        classIconImage->picture =
            ResourceManager::GetSprite_CharacterClassIcon(best->CharSubTableItem().characterClass);
        Show(classIconImage);
    }
    // Other rarities leave this group in the state it had.
    if (line->RarityId() == RarityId::Chronicle) Apply(constellationGroup, "Normal");
    ShowCopies(*line);
    ShowModel(*best);
    WriteBonus(awakenText, line->awaken);
    Apply(rarityStateGroup, NameOf(line->RarityId()));
    ShowLevelState(*line);
}

void CompGUIEvolutionSetPVP::ShowLevelOver(GameObject& field) const {
    // The parent is lifted, so what lies beside the text goes with it. Both the text and its
    // parent are used unchecked and must exist.
    Staging::Of(*levelPanel.countText->Object().Parent()).liftedOver = field;
}

void CompGUIEvolutionSetPVP::ShowModel(const DataCharacter& dragon) const {
    // Old models are removed before the new one is loaded, or they would stand in the same place.
    // The loop asks for the first child again each time, so it ends only because DestroyNow takes
    // the child away at once.
    if (!rtModel) return;
    while (const Ref<GameObject> old = rtModel->Child(0)) DestroyNow(old);
    JResources::Instance()->Load(dragon.CharSubTableItem().HighModelResourcePath(), rtModel);
}
