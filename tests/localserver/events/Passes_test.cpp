#include <fmt/core.h>

#include "client/data/tables/events/SubTable_DragonPassMission.h"
#include "client/data/tables/events/SubTable_EventPassInfo.h"
#include "client/data/tables/events/SubTable_EventPassReward.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/PassCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "tests/localserver/PlayTest.h"
#include "tests/localserver/SeasonsTest.h"

namespace {

using EffectsTest = PlayTest;

TEST_F(SeasonsTest, AWeeksMissionsPayOnceThoughTheMonthTurnsWithinIt) {
    const auto claim = [this] {
        return Ask<DragonPassMissionRewardAll>({.type = int32_t(ePassMissionType::Weekly)})->GetResult();
    };
    Order("clock 2025-02-28T12:00:00Z");  // a Friday
    server->GetRealm().ChangeAll([](Account& account) { account.Did(Deed::Spin, 400); });
    EXPECT_EQ(claim(), eStatus::Success);
    Order("clock 2025-03-01T12:00:00Z");
    EXPECT_EQ(Ask<PacketEnum::DragonPassInfo>()->point, 0);
    EXPECT_EQ(claim(), eStatus::NotExist);
    Order("advance 604800");
    server->GetRealm().ChangeAll([](Account& account) { account.Did(Deed::Spin, 400); });
    EXPECT_EQ(claim(), eStatus::Success);
}

TEST_F(SeasonsTest, WhoBuysAStepKeepsThePointsThatHeHasEarnedTowardsIt) {
    Order("give 10003 1000");
    const auto openSteps = [](const auto& pass) { return std::ranges::count(pass->normalPass, 1); };
    const auto earned = Ask<DragonPassMissionRewardAll>({.type = int32_t(ePassMissionType::Daily)});
    EXPECT_EQ(earned->point, 10);
    EXPECT_EQ(openSteps(earned), 1);
    for (const int32_t bought : {1, 2}) {
        const auto pass = Ask<DragonPassUnLock>();
        EXPECT_EQ(pass->point, 10 + 50 * bought);
        EXPECT_EQ(openSteps(pass), 1 + bought);
    }
}

TEST_F(SeasonsTest, AGoldenPassWhoseReceiptComesAMonthLateIsTheNextSeasons) {
    const auto isGolden = [this] { return Ask<PacketEnum::DragonPassInfo>()->isPremium; };
    const int32_t season = Ask<PacketEnum::DragonPassInfo>()->group;
    const auto* sold = Tables().Get<SubTable_Product>().Get_ItemByCategory(eProductCategory::dragonpass, season);
    Order("clock 2025-03-01T12:00:00Z");
    EXPECT_FALSE(isGolden());
    Ask<Iap>({.product_id = sold->id, .market_pid = std::string(sold->marketpId), .bypass = "late"});
    EXPECT_TRUE(isGolden());
    Order("clock 2025-04-01T12:00:00Z");
    EXPECT_FALSE(isGolden());
}

TEST_F(SeasonsTest, ANewcomersPassWhoseReceiptComesAfterHisWeekPaysForTheStepsThatHeHadReached) {
    constexpr int32_t kForNewcomers = 2;
    const auto& pass = *Tables().Get<SubTable_EventPassInfo>().Get_Item(kForNewcomers);
    const auto& step = *Tables().Get<SubTable_EventPassReward>().Find(&SubTableItem_EventPassReward::group, pass.group);
    const auto lettersFor = [&](int32_t product, const char* receipt) {
        const auto count = [this] {
            const Account account = Kept();
            return std::ranges::count(account.mails, int32_t(MailType::EventPass), &::MailInfo::typeId);
        };
        Ask<MailInfo>();  // what his week has left behind is there now
        const auto before = count();
        const auto& row = *Tables().Get<SubTable_Product>().Get_Item(product);
        Ask<Iap>({.product_id = row.id, .market_pid = std::string(row.marketpId), .bypass = receipt});
        return count() - before;
    };
    EXPECT_GT(step.premium_reward_1_count, 0);
    Order("advance 700000");
    EXPECT_EQ(lettersFor(pass.product_id_pass1, "late"), 1);
    EXPECT_EQ(lettersFor(pass.product_id_pass1, "late"), 0);
    EXPECT_EQ(lettersFor(pass.product_id_pass2, "later"), 1);
}

/// The season's pass is sold to its last moment, and the store takes its time.
TEST_F(SeasonsTest, APassThatIsPaidForAsItsMonthEndsPaysForTheStepsThatHeHadReached) {
    const auto* sold = Tables().Get<SubTable_Product>().Get_ItemByCategory(eProductCategory::eventpass0);
    const auto letters = [this] {
        const Account account = Kept();
        return std::ranges::count(account.mails, int32_t(MailType::EventPass), &::MailInfo::typeId);
    };
    struct Purchase {
        const char *visit, *receipt;
        int64_t late;
    };
    for (const auto& [visit, receipt, late] : {Purchase{"2025-02-20T12:00:00Z", "2025-03-01T08:00:05Z", 1},
                                               {"2025-04-20T12:00:00Z", "2025-05-01T08:01:30Z", 0}}) {
        for (const char* time : {visit, receipt}) {
            Order(fmt::format("clock {}", time));
            Ask<MailInfo>();  // what the month has left behind is there now
        }
        const auto before = letters();
        Ask<Iap>({.product_id = sold->id, .market_pid = std::string(sold->marketpId), .bypass = receipt});
        EXPECT_EQ(letters() - before, late) << receipt;
        EXPECT_TRUE(Ask<EventPassInfo>()->isPremium_1) << "the next month's is open, too";
    }
}

TEST_F(EffectsTest, MissionsBehindClosedDoorsStandAmongTheUnfinished) {
    Order("stage 8");
    const auto pass = Ask<DragonPassInfo>();
    std::vector<int32_t> unfinished;
    for (const auto& missions : {pass->daily, pass->weekly}) {
        for (const QuestInfo& mission : missions) {
            if (mission.rewardStatus == int32_t(eRewardStateType::NotCompleted)) unfinished.push_back(mission.qid);
        }
    }
    for (const auto& row : Tables().Get<SubTable_DragonPassMission>()) {
        const bool isLater =
            testing::Value(Deed{row.condition},
                           testing::AnyOf(Deed::DailyDungeonClear, Deed::DealBossDungeonClear, Deed::RankPvpClear));
        if (isLater) EXPECT_THAT(unfinished, testing::Contains(row.id)) << row.str;
    }
}

}  // namespace
