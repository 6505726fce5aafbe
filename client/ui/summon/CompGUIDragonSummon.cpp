/*
 * Fills a dragon's card from the player's own data and moves it through the states of a draw.
 * ShowLine does the part common to all cards: it stores the line's number, and whatever needs the
 * line later looks it up again through Line(). The two SetUI overloads and Set add or hide what
 * their use calls for. The SetUI that ran last also settles, through isMain, what a click does.
 * Several methods write the same summonStateGroup, so the last call decides how the card looks.
 */
#include "client/ui/summon/CompGUIDragonSummon.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/SummonCommands.h"
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "engine/Motion.h"

COMPONENT(DragonSummonCard);
COMPONENT(CompGUIDragonSummon);
COMPONENT(CompGUIDragonCardSelectTicket);

namespace {

constexpr char kDealt[] = "Anim_Result_Summon";
// A line at evolution 6 still collects copies for its next star; at 7 they count towards
// awakening.
constexpr int32_t kLastPaidStar = 6;  // from the next one on, copies pay for awakening

std::string AwakeningOf(int32_t level) { return Format("+{0}", {level}); }

// The number in the clip's name is not the multiple: 3 plays the one ending in 4, and whatever is
// neither 2 nor 3 the one ending in 5. ShowStack keeps 1 away from here.
std::string_view StackOf(int32_t multiple) {
    return multiple == 2   ? "Anim_Summon_DragonCardStack_2"
           : multiple == 3 ? "Anim_Summon_DragonCardStack_4"
                           : "Anim_Summon_DragonCardStack_5";
}

}  // namespace

// What all cards show

const DataEvolutionSet* DragonSummonCard::Line() const {
    return MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSetByNum(itemId);
}

// The number is stored before the lookup because Line() reads it, so it changes even when this
// returns false. In that case the texts and pictures of the previous dragon stay, and the caller
// has to stop there.
bool DragonSummonCard::ShowLine(int32_t lineNumber, std::string_view rarity) {
    itemId = lineNumber;
    const DataEvolutionSet* line = Line();
    const DataCharacter* best = line ? line->Get_BestDataCharacter() : nullptr;
    if (!best) return false;

    const SubTableItem_Character& row = best->CharSubTableItem();
    Write(nameText, row.CharacterName());
    Draw(charIconImage, JResources::LoadTexture(row.thumbNailName.value_or(""), Object()));
    Draw(starImage, ResourceManager::GetSprite_Star(row, true));
    Draw(atrributeIcon, ResourceManager::GetSprite_AttributeIcon(row.mainAttributeId));
    Draw(classIcon, ResourceManager::GetSprite_CharacterClassIcon(row.characterClass));
    Write(currCntText, FormatValue(line->count));
    ShowNeed(*line);
    Apply(rarityStateGroup, rarity);
    return true;
}

// Evolution 7 at awakening 2, not yet full, shows the copies needed and "+3". A line that can
// awaken no further shows stones instead, and the fields for copies are left as they were.
void DragonSummonCard::ShowNeed(const DataEvolutionSet& line) {
    const bool paysStars = line.evolution <= kLastPaidStar, isFull = !paysStars && line.IsMaxAwaken();
    Apply(awakenStateGroup, isFull ? "MaxAwaken" : "Basic");
    if (isFull) {
        Write(awakenStonText, FormatValue(line.StonesForACopy()));
    } else {
        Write(needCntText,
              FormatValue(paysStars ? line.GetEvolutionStepUpCostCharCount() : line.GetAwakenNeedCharCount()));
        Show(nextStar, paysStars);
        // The empty text wipes the "+n" that another line may have left on this card.
        Write(nextAwakenText, paysStars ? "" : AwakeningOf(line.awaken + 1));
    }
}

void DragonSummonCard::SetSelected(bool isPicked) { Apply(summonStateGroup, isPicked ? "Picked" : "Default"); }

void DragonSummonCard::ShowChoice(int32_t lineNumber, std::string_view rarity) {
    Hide(multipleGroup, back, getText, getCntGroup, valueGroupObj, chancePlate, tagImage);
    Show(nameText);
    // ShowLine has just applied Basic or MaxAwaken, so New must come after it. Its result is
    // tested first because Line() may be null.
    if (ShowLine(lineNumber, rarity) && !Line()->isHave) Apply(awakenStateGroup, "New");
}

// In the summon

void CompGUIDragonSummon::SetUI(int32_t lineNumber, std::string_view rarity, const Place& place, Callback<> funcShake) {
    isMain = true;
    multiple = place.multiple;
    Show(getCntGroup);
    Show(valueGroupObj);
    Hide(multipleGroup, getText, nameText, rightGroup);
    if (!ShowLine(lineNumber, rarity)) return;
    const DataEvolutionSet& line = *Line();
    Write(awakenText, AwakeningOf(line.awaken));
    Show(awakenText, line.awaken > 0);
    Write(chanceText, PercentText(place.percent));
    Show(chancePlate);
    ShowTag(line, place.isWish);
    SetSelected(place.isGet);
    // While a draw is shown the card keeps its pose; only its contents are brought up to date.
    if (place.isSummon || !anim) return;
    // A freshly dealt card plays the clip from 0, one that is merely shown again from 1.
    anim->Play(kDealt, {.blend = 0, .from = place.isReset ? 0.f : 1.f});
    if (place.isReset && rarity == NameOf(RarityId::Legendary)) funcShake();
}

// The first match wins: a dragon that is wished for and not yet owned is tagged Wish, not New.
void CompGUIDragonSummon::ShowTag(const DataEvolutionSet& line, bool isWish) {
    const std::string_view tag = isWish                     ? "Wish"
                                 : !line.isHave             ? "New"
                                 : line.IsEnableEvolution() ? "Evolve"
                                 : line.IsEnableAwaken()    ? "Awaken"
                                                            : "";
    Show(tagImage, !tag.empty());
    if (!tag.empty()) Apply(tagStateGroup, tag);
}

void CompGUIDragonSummon::SetUI(int32_t lineNumber, std::string_view rarity, bool isSelectDragon,
                                Callback<int32_t> selectCallBack) {
    isMain = false;
    // Kept for OnClick, which calls it only after the server has agreed.
    _selectCallBack = std::move(selectCallBack);
    ShowChoice(lineNumber, rarity);
    Hide(rightGroup);
    SetSelected(isSelectDragon);
}

void CompGUIDragonSummon::OnClickMultiple(int32_t count) {
    multiple = count;
    ShowStack();
}

// A multiple of 1 has no cards behind it, so the group is hidden and no clip is played.
void CompGUIDragonSummon::ShowStack() {
    Show(multipleGroup, multiple != 1);
    if (multiple != 1 && animStack) animStack->Play(StackOf(multiple));
}

void CompGUIDragonSummon::StartAnimCardReset() { anim->Play(kDealt, {.blend = 0}); }

void CompGUIDragonSummon::EndAnimCardReset() { ShowStack(); }

void CompGUIDragonSummon::SetLit(bool isLit) {
    Show(rightGroup, isLit);
    Apply(summonStateGroup, isLit ? "Default" : "Dim");
}

// Replaces the Picked or Default that SetUI has applied, so it has to be called after SetUI.
void CompGUIDragonSummon::ShowTaken() {
    Hide(getCntGroup, valueGroupObj, chancePlate);
    Write(chanceText, "");
    Apply(summonStateGroup, "Taken");
    Write(getText, Text(StringId::Str_Word_CompleteTake));
    Show(getText);
}

void CompGUIDragonSummon::TurnToBack() {
    Hide(rightGroup, multipleGroup, getCntGroup, valueGroupObj, chancePlate);
    Apply(summonStateGroup, "Back");
    // The back must not give the rarity away; the next ShowLine applies it again.
    Apply(rarityStateGroup, "None");
    // At speed 0 the clip stands still until StartAnimCardReset plays it anew.
    anim->Play(kDealt, {.blend = 0}).SetSpeed(0);
}

Routine CompGUIDragonSummon::OnClick() {
    if (!isMain) {
        // When the request fails, neither the callback nor the toast follows, so the old wish
        // stands.
        if (!co_await Ask<PacketEnum::DragonSummonSelect>({.id = itemId})) co_return;
        _selectCallBack(itemId);
        co_return Toast(Text(StringId::Str_DragonSummon_ChangeDragon));
    }
    // A number without a line in the player's data opens nothing.
    if (const DataEvolutionSet* line = Line())
        CompGUIWindow_DragonDetailNew::Open(WindowId::DragonDetail, line->Get_BestDataCharacter()->characterId);
}

// On a ticket

void CompGUIDragonCardSelectTicket::Set(int32_t lineNumber, std::string_view rarity, Callback<int32_t> selectCallBack) {
    _selectCallBack = std::move(selectCallBack);
    ShowChoice(lineNumber, rarity);
    // The light starts hidden each time the card is filled.
    Hide(lightGroup);
}
