#include "client/ui/dragon/NewDragons.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Text.h"
#include "client/battle/actors/InsertDraonEnterInfo.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/ui/dragon/CompGUIJPopWindowItem_GetCharacter.h"

namespace {

using NewDragonPopup = CompGUIJPopWindowItem_GetCharacter;

constexpr int32_t kPresentedStar = 7;

const DataEvolutionSet* LineOf(const DragonGachaResult& result) {
    return MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(result.evoSetId);
}

void ShowDragon(const DragonGachaResult& result, int32_t awakenStones) {
    const DataEvolutionSet& line = *LineOf(result);
    const DataCharacter* grown = line.Get_DataCharacterByStar(kPresentedStar);
    NewDragonPopup::CreateNewDragon(grown ? grown : line.Get_BestDataCharacter(),
                                    Text(StringId::Str_UI_Etc_GetNewDragon), result.isNew, awakenStones, result.count);
}

void EnterBattle(const DragonGachaResult& result) {
    const DataEvolutionSet* line = LineOf(result);
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    if (!line || !battle) return;
    auto entry = InsertDraonEnterInfo::AtRandomPlace(line->Get_BestDataCharacter(), result.isEnter, result.isNew);
    entry.showPopupIfPossible = false;
    battle->EnterBattleDragon(entry);
}

Routine CR_Present(std::vector<DragonGachaResult> results, OrderedMap<std::string, int32_t> awakenStones) {
    for (const DragonGachaResult& result : results) {
        if (!LineOf(result)) continue;
        const int32_t* stones = awakenStones.Find(result.evoSetId);
        ShowDragon(result, stones ? *stones : 0);
        co_await Until([] { return !JPop::Instance()->IsOpenPopup(NewDragonPopup::kPopup); });
        EnterBattle(result);
    }
}

}  // namespace

std::vector<DragonGachaResult> CombineByEvolutionSet(const std::vector<DragonGachaResult>& results) {
    std::vector<DragonGachaResult> combined;
    for (const DragonGachaResult& result : results) {
        auto sum = std::ranges::find(combined, result.evoSetId, &DragonGachaResult::evoSetId);
        if (sum == combined.end()) sum = combined.insert(sum, {.evoSetId = result.evoSetId});
        sum->count += result.count;
        sum->isNew |= result.isNew;
        sum->isEnter |= result.isEnter;
    }
    return combined;
}

RoutineHandle PresentNewDragons(const std::vector<DragonGachaResult>& results,
                                const OrderedMap<std::string, int32_t>& awakenStones) {
    return JPop::Instance()->StartRoutine(CR_Present(CombineByEvolutionSet(results), awakenStones));
}
