/*
 * Orders an account to stages 1, 20 and 240 and checks progress, team and contents after a login.
 * Being at stage 20 means 19 is the highest cleared, and Begin is given 19 as well.
 */
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "tests/localserver/PlayTest.h"

namespace {

using testing::SizeIs;

TEST_F(PlayTest, AnOrderPutsHimAtAnyStageWithATeamForIt) {
    for (const int32_t stage : {1, 20, 240}) {
        Order("stage " + std::to_string(stage));
        LogInAgain();
        EXPECT_EQ(Progress().GetMaxClearStage(kCampaign), stage - 1);
        const auto team = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(kCampaign, 3);
        EXPECT_THAT(team->EvosetIdList(), SizeIs(stage == 1 ? 1 : 6));
        EXPECT_EQ(Begin(stage - 1), eStatus::Success);
        EXPECT_EQ(Progress().IsOpenContent("Rune"), stage == 240);
    }
}

}  // namespace
