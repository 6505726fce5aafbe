/*
 * Opens the popup for a dragon that was just got and fills it in. CreateNewDragon makes sure that
 * there is a dragon and a popup, then Init hands the dragon to one helper after another and ends
 * with the model and its entrance. Facts come from the table row, progress from the dragon's line.
 * That line may be null: the skin's name is then empty and the copies are hidden. OnEntranceEvent
 * puts its effects on the model that InitDragon loads, so it needs Init first.
 */
#include "client/ui/dragon/CompGUIJPopWindowItem_GetCharacter.h"

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/Util/Game/StringUtil.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "engine/Effect.h"
#include "engine/Motion.h"

COMPONENT(CompGUIJPopWindowItem_GetCharacter);

namespace {

// Seconds in which nobody closes it by a tap that was meant for something else, or misses a legend's entrance
constexpr float kShortStay = 1, kLegendsStay = 5.5f;

// The badge shows once the count reaches `from`. ShowCounts passes 1 for awaken stones, so a
// single stone is shown, and 2 for copies, so a lone dragon gets no badge. The label is written
// even when the badge is hidden.
void WriteCount(const Ref<GameObject>& badge, const Ref<Label>& label, int32_t count, int32_t from) {
    Show(badge, count >= from);
    Write(label, TimesText(count));
}

std::string SkinName(const DataCharacter& dragon) {
    const SubTableItem_CharacterSkin* skin = dragon.DataEvolSet() ? dragon.DataEvolSet()->SkinSubTableItem() : nullptr;
    return skin ? Text(skin->strId_Name) : "";
}

}  // namespace

Ref<CompGUIPop> CompGUIJPopWindowItem_GetCharacter::CreateNewDragon(const DataCharacter* dragon, std::string_view,
                                                                    bool isNew, int32_t awakenStoneCount,
                                                                    int32_t count) {
    if (!dragon) return {};
    const auto popup = ShowPopup<CompGUIJPopWindowItem_GetCharacter>();
    if (!popup) return {};
    // Done only once the popup has opened, so a failed opening leaves the message alone.
    JPop::Instance()->PopMessageRiseClose();  // it would lie over the dragon's face
    popup->Init(*dragon, isNew, awakenStoneCount, count);
    return popup;
}

void CompGUIJPopWindowItem_GetCharacter::Init(const DataCharacter& dragon, bool isNew, int32_t awakenStoneCount,
                                              int32_t count) {
    const SubTableItem_Character& row = dragon.CharSubTableItem();
    charId = dragon.characterId;
    closeEnableDealy = row.rarityId == RarityId::Legendary ? kLegendsStay : kShortStay;
    ShowCounts(awakenStoneCount, count);
    ShowFacts(row);
    ShowHoldEffect(dragon);
    ShowUse(dragon, isNew);
    Write(desc, SkinName(dragon));
    InitDragon(row, isNew);
}

void CompGUIJPopWindowItem_GetCharacter::ShowCounts(int32_t awakenStoneCount, int32_t count) {
    WriteCount(awakenStoneObj, awakenStoneText, awakenStoneCount, 1);
    WriteCount(getCountObj, getCountText, count, 2);
}

void CompGUIJPopWindowItem_GetCharacter::ShowFacts(const SubTableItem_Character& row) {
    const SubTableItem_Attribute* element = row.MainAttributeSubTableItem;
    Write(titleText, row.CharacterName());
    for (const Ref<Label>& speech : oneLineSpeechText) Write(speech, row.StrOneLineSpeech().value_or(""));
    Draw(bg, ResourceManager::GetSprite_AttributeBg(row.mainAttributeId));
    Draw(star_Image, ResourceManager::GetSprite_Star(row, isBigStarImage));
    Draw(attributeImg, ResourceManager::GetSprite_AttributeIcon(row.mainAttributeId));
    Draw(rarityImg, ResourceManager::GetSprite_RarityIcon(row.rarityId));
    Draw(classImg, ResourceManager::GetSprite_CharacterClassIcon(row.characterClass));
    // Both labels get the same name; a row without an element clears them, so that no text of the
    // template stays.
    for (const Ref<Label>& label : {attributeTypeText, attributeText})
        Write(label, element ? element->AttributeName1() : "");
    Write(rarityText, row.RaritySubTableItem ? row.RaritySubTableItem->StrName() : "");
    Write(classText, StringUtil::GetCharacterClass(row.characterClass));
    Apply(attributeStateGroup, row.mainAttributeId);
    Apply(rarityStateGroup, NameOf(row.rarityId));
    // A dragon of 3 stars picks the state "3-0": the second number is fixed at 0 here.
    Apply(evolutionStarStateGroup, Format("{0}-{1}", {row.starCount, 0}));
    Apply(evolutionProgressBarStateGroup, "0");
}

void CompGUIJPopWindowItem_GetCharacter::ShowHoldEffect(const DataCharacter& dragon) {
    // Gives an empty text for a missing stage as well as for one without a holding effect, so the
    // writes below need no checks of their own.
    const auto describe = [](const DataCharacter* stage) {
        return stage && stage->dataHoldEffect ? stage->dataHoldEffect->Get_StrDesc() : "";
    };
    Show(holdEffectIdText, dragon.CharSubTableItem().characterType == CharacterType::Uncommon);
    Write(holdEffectIdText, describe(&dragon));

    const int32_t step = dragon.EvolutionIndex();
    const DataCharacter* before = dragon.Get_EvolutionDataCharacter(step - 2);
    const DataCharacter* after = dragon.Get_EvolutionDataCharacter(step);
    Show(holdEffectPanelGo,
         before && after && before->CharSubTableItem().holdEffectId != after->CharSubTableItem().holdEffectId);
    Write(stepBeforeText, Text(StringId::Str_UI_DragonHoldingEffect_Step, step - 1));
    Write(holdEffectIdBeforeText, describe(before));
    Write(stepAfterText, Text(StringId::Str_UI_DragonHoldingEffect_Step, step));
    Write(holdEffectIdAfterText, describe(after));
}

// Below the last evolution a further copy counts towards the next star, from there on towards
// awakening. A dragon without a line counts as not grown, so `canGrow` shows while the copies stay
// hidden.
void CompGUIJPopWindowItem_GetCharacter::ShowUse(const DataCharacter& dragon, bool isNew) const {
    const DataEvolutionSet* line = dragon.DataEvolSet();
    const bool isGrown = line && line->evolution >= DataEvolutionSet::DRAGON_MAX_EVOLUTION;
    Show(canGrow, !isGrown);
    // Nothing is shown for a new dragon, nor for a line that can't go further: a grown one at full
    // awakening, or one with no next evolution.
    const bool isUseful = !isNew && line && (isGrown ? !line->IsMaxAwaken() : line->IsExistNextEvolution());
    Show(copiesObj, isUseful);
    if (!isUseful) return;
    // A grown line at awakening 2 with 3 copies of 5 needed reads "+3: 3/5", since the first
    // number is the level to come.
    Write(copiesText,
          isGrown ? Format("+{0}: {1}/{2}", {line->awaken + 1, line->count, line->GetAwakenNeedCharCount()})
                  : Text(StringId::Str_Caption_CopiesForStar, line->count, line->GetEvolutionStepUpCostCharCount()));
}

void CompGUIJPopWindowItem_GetCharacter::InitDragon(const SubTableItem_Character& row, bool isNew) {
    jShow3DPrefab->Init(row.HighModelResourcePath());
    Show(isNewObj, isNew);
    // No blend, so the entrance starts at once instead of mixing with an earlier motion.
    if (animator) animator->Play(row.rarityId == RarityId::Legendary ? "Legend" : "Normal", {.blend = 0});
}

void CompGUIJPopWindowItem_GetCharacter::OnEntranceEvent(std::string_view effect) const {
    ShowEffect(effect, jShow3DPrefab->Object(), {.scale = 2});
}
