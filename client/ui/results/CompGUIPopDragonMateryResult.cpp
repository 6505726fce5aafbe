/*
 * Tells the player of a change in his mastery level, with the old and new bonuses side by side.
 * CR_ShowChange decides whether the popup is due and waits until it is hidden. Open reads both
 * levels, refreshes the stored mastery info and writes the texts from the mastery table.
 */
#include "client/ui/results/CompGUIPopDragonMateryResult.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/battle/control/BattleHold.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/dragons/SubTable_DragonMastery.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/Waits.h"

COMPONENT(CompGUIPopDragonMateryResult);

namespace {

struct MasteryBonus {
    float attack = 0, health = 0;  // shares
};

MasteryBonus BonusAt(int32_t level) {
    const SubTableItem_DragonMastery* row = Tables().Get<SubTable_DragonMastery>().Get_Item(level);
    // A level without a row counts as no bonus, so its texts show zero.
    return row ? MasteryBonus{row->statValue_1, row->statValue_2} : MasteryBonus();
}

}  // namespace

Routine CompGUIPopDragonMateryResult::CR_ShowChange() {
    if (!MyPlayerData().Get<SubPlayerData_GameInfo>().IsChangeDragonMateryLevel() || TutorialManager::IsPlaying())
        co_return;
    // The hold lives in the routine's frame, so it lasts through the wait below and ends when the
    // popup is hidden.
    const BattleHold hold("MasteryResult", BattleHold::kTutorialTrigger);  // or a lesson would begin behind it
    co_await UntilHidden(ShowPopup<CompGUIPopDragonMateryResult>());
}

void CompGUIPopDragonMateryResult::Open() {
    SubPlayerData_GameInfo& progress = ChangePlayerData().Get<SubPlayerData_GameInfo>();
    // Both levels are copied before the refresh, so the texts don't depend on what it changes.
    const int32_t before = progress.BeforeDragonMasteryLevel(), after = progress.DragonMasteryLevel();
    progress.RefreshDaraonMasteryInfo();
    beforeLevelText->text = LevelText(before);
    afterLevelText->text = LevelText(after);

    const MasteryBonus was = BonusAt(before), is = BonusAt(after);
    const auto percent = [](float share) { return PercentText(share * 100, "F1"); };
    beforeAtkText->text = percent(was.attack);
    afterAtkText->text = percent(is.attack);
    // The gain is the difference of the shares, taken before rounding: from 0.1 to 0.125 it reads
    // as 2.5 points, not as a growth of 25 percent.
    addtiveAtkText->text = "+" + percent(is.attack - was.attack);
    beforeHpText->text = percent(was.health);
    afterHpText->text = percent(is.health);
    addtiveHpText->text = "+" + percent(is.health - was.health);
}
