/*
 * Brings newly won dragons before the player and onto the field. PresentNewDragons merges the
 * results by line and starts a routine on JPop that opens one popup after another and, once each
 * is closed, enters that dragon into the running battle. LetNewcomersEnter goes another way,
 * without popups: it queues team members from a server answer at the party spawn. CR_ShowDragonsOf
 * works out results from gifts and only shows them.
 */
#include "client/ui/dragon/NewDragons.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/EnterBattleCharacterInfo.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/InsertDraonEnterInfo.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/game/settings/UserSettings.h"
#include "client/ui/dragon/CompGUIJPopWindowItem_GetCharacter.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Waits.h"
#include "engine/values/Numbers.h"

namespace {

using NewDragonPopup = CompGUIJPopWindowItem_GetCharacter;

constexpr int32_t kPresentedStar = 7;

// The callers check for null, so a result with an unknown id gets no popup, no entry and no say in
// the highest rarity.
const DataEvolutionSet* LineOf(const DragonGachaResult& result) {
    return MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(result.evoSetId);
}

/// Also one that has fallen.
bool IsInParty(CompBattleController& battle, std::string_view evoSetId) {
    bool isThere = false;
    battle.Get_Ally(AllyFlagsType::Good)->ForEachMember([&](const PartyMember& member) {
        isThere |= member.EvoSetId() == evoSetId;
    });
    return isThere;
}

// Without a battle under way this does nothing, so the popups can be shown elsewhere too.
void EnterBattle(const DragonGachaResult& result) {
    const DataEvolutionSet* line = LineOf(result);
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    if (!line || !battle) return;
    auto entry = InsertDraonEnterInfo::AtRandomPlace(line->Get_BestDataCharacter(), result.isEnter, result.isNew);
    // CR_Present has already shown this dragon in a popup of its own.
    entry.showPopupIfPossible = false;
    battle->EnterBattleDragon(entry);
}

// Both parameters are copies because the routine runs on after its caller has returned; references
// could dangle after the first wait.
Routine CR_Present(std::vector<DragonGachaResult> results, OrderedMap<std::string, int32_t> awakenStones) {
    for (const DragonGachaResult& result : results) {
        if (!LineOf(result)) continue;
        co_await CR_ShowNewDragon(result, awakenStones.ValueOr(result.evoSetId),
                                  Text(StringId::Str_UI_Etc_GetNewDragon));
        EnterBattle(result);
    }
}

}  // namespace

std::vector<DragonGachaResult> CombineByEvolutionSet(const std::vector<DragonGachaResult>& results) {
    std::vector<DragonGachaResult> combined;
    for (const DragonGachaResult& result : results) {
        auto sum = std::ranges::find(combined, result.evoSetId, &DragonGachaResult::evoSetId);
        // Inserting may move the vector's storage, so the search's iterator is replaced by the one
        // that insert returns.
        if (sum == combined.end()) sum = combined.insert(sum, {.evoSetId = result.evoSetId});
        sum->count += result.count;
        // One new dragon makes the whole line new, and likewise for entering.
        sum->isNew |= result.isNew;
        sum->isEnter |= result.isEnter;
    }
    return combined;
}

RarityId HighestRarity(const std::vector<DragonGachaResult>& results) {
    RarityId highest = RarityId::None;
    for (const DragonGachaResult& result : results) {
        // std::max relies on the rarities being numbered from low to high.
        if (const DataEvolutionSet* line = LineOf(result)) highest = std::max(highest, line->SubTableItem().rarityId);
    }
    return highest;
}

void AskForReviewOf(RarityId highest, eReviewType moment) {
    // Nothing opens here: the moment is only noted in the player data.
    if (highest == RarityId::Legendary && UserSettings::IsOpenEnableReviewPopup(moment))
        ChangePlayerData().showReviewType = moment;
}

void LetNewcomersEnter(const ResUpdateBasic& answer) {
    const Ref<CompBattleController_Main> battle = CompBattleController_Main::Instance();
    if (!battle || !battle->compBattleGoodPartySpawn) return;
    const SubPlayerData_Character& dragons = MyPlayerData().Get<SubPlayerData_Character>();
    const auto team = dragons.Get_DataTeamPreset(battle->worldId);
    std::vector<EnterBattleCharacterInfo> entering;
    std::vector<Vector3> places;
    for (const DragonInfo& info : answer.dragonList) {
        if (!team->Contains(info.evoSetId) || IsInParty(*battle, info.evoSetId)) continue;
        // The newcomers aren't on the field yet, so the places given out in this loop are passed
        // along for the next choice.
        places.push_back(CompBattleGoodPartySpawn::GetFreePos(CompBattleGoodPartySpawn::kLowerHalf, places));
        entering.push_back({.toBeEnteredIntoBattle = true,
                            .dataCharacter = dragons.Get_DataEvolutionSet(info.evoSetId)->Get_BestDataCharacter(),
                            .isNewChar = true,
                            .dateTime = JTimer::Instance()->Get_UTCNow(),
                            .spawnPosition = places.back()});
    }
    CompBattleGoodPartySpawn& party = *battle->compBattleGoodPartySpawn;
    party.Add_EnterBattleCharacterInfo_For_ShowFromBack(entering);
    // While a window is open they stay queued at the spawn and aren't applied here.
    if (!CompGUIWindowManager::Instance()->IsShow()) party.Apply_EnterBattleCharacterInfo_For_ShowFromBack(true);
}

Routine CR_ShowNewDragon(DragonGachaResult result, int32_t awakenStones, std::string message) {
    const DataEvolutionSet* line = LineOf(result);
    if (!line) co_return;
    const DataCharacter* grown = line->Get_DataCharacterByStar(kPresentedStar);
    co_await UntilHidden(NewDragonPopup::CreateNewDragon(grown ? grown : line->Get_BestDataCharacter(), message,
                                                         result.isNew, awakenStones, result.count));
}

Routine CR_ShowDragonsOf(std::vector<ItemInfo> gifts) {
    for (const ItemInfo& gift : SummedByItem(gifts)) {
        const auto* row = Tables().Get<SubTable_EvolutionSet>().Get_ItemByItemId(gift.itemId);
        // Gifts that are no dragons, or dragons without a rarity, get no popup.
        if (!row || row->rarityId == RarityId::None) continue;
        // Item counts are wider than the result's; one that is too large is capped instead of
        // wrapping round.
        DragonGachaResult result{.evoSetId = std::string(row->evolutionSetId), .count = Saturate<int32_t>(gift.cnt)};
        const DataEvolutionSet* line = LineOf(result);
        // Expects player data that includes the gift already. With a gift of 3 to someone who had
        // none, count is 2, as the first isn't a copy, and 2 < 3 means new; someone who had one
        // now has a count of 3, and 3 < 3 is false.
        result.isNew = line && line->evolution <= 1 && line->count < result.count;  // the first is no copy
        co_await CR_ShowNewDragon(result, line ? line->StonesForACopy() * result.count : 0,
                                  Text(StringId::Str_UI_Etc_GetNewDragon));
    }
}

RoutineHandle PresentNewDragons(const std::vector<DragonGachaResult>& results,
                                const OrderedMap<std::string, int32_t>& awakenStones) {
    return JPop::Instance()->StartRoutine(CR_Present(CombineByEvolutionSet(results), awakenStones));
}
