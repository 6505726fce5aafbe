/*
 * Checks that the slot machine's banner has room for its prizes in three languages, and that it
 * stays unseen while there is no nest to show it at. The first test goes through the whole table
 * of results and inspects the layout after each.
 */
#include "client/ui/battle/CompGUISlotResult.h"

#include "client/data/tables/summons/SubTable_SlotMachineResult.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/commands/SlotCommands.h"
#include "engine/canvas/Canvas.h"
#include "tests/ScreenTest.h"

namespace {

using SlotResultTest = ScreenTest;

TEST_F(SlotResultTest, HasRoomForEveryPrizeInEachLanguage) {
    const auto banner = Build<CompGUISlotResult>();
    for (const eLanguage language : {eLanguage::English, eLanguage::German, eLanguage::Korean}) {
        UserSettings::languageType.SetValue(language);
        for (const auto& row : Tables().Get<SubTable_SlotMachineResult>()) {
            const auto& [type, id, value] = row.rewards[0];
            banner->Show({.tableId = row.id, .rewards = {{std::string(type), std::string(id), value}}}, 64);
            // Made visible by hand: without a nest in sight the banner would stay at 0, as the
            // next test shows.
            banner->GetComponent<CanvasGroup>()->alpha = 1;
            Do("advance 0.3");
            EXPECT_EQ(Do("inspect"), "") << row.id << " in " << NameOf(language);
        }
    }
}

TEST_F(SlotResultTest, WaitsForTheNestWhereNoneIsInSight) {
    const auto banner = Build<CompGUISlotResult>();
    banner->Show(0, "Jackpot!", 2);
    Do("advance 1");
    EXPECT_EQ(banner->GetComponent<CanvasGroup>()->alpha, 0);
    // Unseen but still active, so it is waiting and has not been dismissed.
    EXPECT_TRUE(banner->Object().IsActive());
}

}  // namespace
