/*
 * Follows a campaign stage from its beginning through its win to the next one. Begin opens a
 * fight, Win closes and pays it, and the checks between them show which calls the server refuses
 * out of order.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "localserver/realm/Calendar.h"
#include "tests/localserver/PlayTest.h"

namespace {

TEST_F(PlayTest, AWonStagePaysOnceAndLeadsToTheNext) {
    ASSERT_EQ(Begin(0, 1), eStatus::Success);
    EXPECT_EQ(Progress().GetTeamPresetID(kCampaign), 1);
    EXPECT_EQ(Win(0)->rewardAssets, (std::vector<ItemInfo>{{20000, 5}}));
    // Stages are numbered from 0 but cleared ones are counted, so winning stage 0 gives 1.
    EXPECT_EQ(std::pair(Progress().GetMaxClearStage(kCampaign), Progress().StarRoadGauge()), std::pair(1, 1));
    EXPECT_EQ(Kept().Count(AssetId::Asset_SlotTicket), 55);

    EXPECT_EQ(Win(0)->GetResult(), eStatus::InvalidState);
    EXPECT_EQ(Begin(0), eStatus::NotMatchStageIdx);
    EXPECT_EQ(Begin(1, 9), eStatus::NotEnoughTeamPreset);
    EXPECT_EQ(Begin(0, 0, WorldId::AncientRuin_Fire), eStatus::NotOpen);
    EXPECT_EQ(Begin(1), eStatus::Success);
    // The open fight must be stored, not merely held in memory, or the win after the restart would
    // be refused.
    RestartServer();
    LogInAgain();
    EXPECT_EQ(Win(1)->GetResult(), eStatus::Success);
    EXPECT_EQ(Progress().GetMaxClearStage(kCampaign), 2);
    // Two stages are won today; the repeated win of stage 0 was refused and is not counted.
    EXPECT_EQ(Kept().Done(Deed::StageClear, PeriodOf(Every::Day, server->GetRealm().Now())), 2);
}

}  // namespace
