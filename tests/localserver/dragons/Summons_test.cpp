/*
 * Checks the summoning circle, which offers three candidates, its prices, its redraws and the wish
 * for a particular dragon. DragonSummonInfo shows the circle, DragonSummon brings one of its
 * candidates, DragonSummonReset draws new ones, and DragonSummonSelect sets the wish. The content
 * has to be opened first, and gems are handed out to pay for it all.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/player/account/NotiInfoId.h"
#include "client/data/player/account/SubPlayerData_Noti.h"
#include "client/data/tables/summons/SubTable_DragonSummon.h"
#include "client/net/commands/SummonCommands.h"
#include "tests/localserver/PlayTest.h"

namespace {

using testing::IsEmpty;
using testing::SizeIs;

TEST_F(PlayTest, EachOfThreeCandidatesComesOnceAndTheListIsNewTheNextDay) {
    OpenContent(ContentId::DragonSummon);
    Order("give 10002 5000");
    const auto circle = Ask<DragonSummonInfo>();
    ASSERT_THAT(circle->summonIdList, SizeIs(3));
    std::vector<int32_t> came;
    for (int turn = 0; turn < 3; ++turn) came.push_back(Ask<DragonSummon>()->summonId);
    EXPECT_THAT(came, testing::UnorderedElementsAreArray(circle->summonIdList));
    // The 100 gems he starts with and the 5000 given; each of the three summons has its own price.
    BigInt left = 5100;
    for (const char* price :
         {ConfigId::FirstSummonGemCost, ConfigId::SecondSummonGemCost, ConfigId::ThirdSummonGemCost})
        left -= Tables().Get_ConfigInt(price);
    EXPECT_EQ(Kept().Count(AssetId::Asset_Gem), left);
    EXPECT_EQ(Ask<DragonSummon>()->GetResult(), eStatus::NoMore);
    EXPECT_THAT(Ask<DragonSummonReset>({.pass = true})->getList, IsEmpty());
    const std::vector<int32_t> untouched = Ask<DragonSummonInfo>()->summonIdList;
    // A reset with pass replaces a circle whose candidates have come, but leaves an untouched one
    // as it is. Without pass it costs 20 gems.
    EXPECT_EQ(Ask<DragonSummonReset>({.pass = true})->summonIdList, untouched);
    EXPECT_EQ(Kept().Count(AssetId::Asset_Gem), left) << "the clock's redraws are free";
    Ask<DragonSummonReset>();
    EXPECT_EQ(Kept().Count(AssetId::Asset_Gem), left - 20);
}

TEST_F(PlayTest, ADotSaysThatCandidatesWaitWhomHeHasNotSeen) {
    // Logs in anew before each reading, so the dot is judged by what the server tells at login.
    const auto isLit = [this] {
        LogInAgain();
        return MyPlayerData().Get<SubPlayerData_Noti>().Get(NotiInfoId::SUMMON_DRAGON)->IsRedDot();
    };
    EXPECT_FALSE(isLit());
    OpenContent(ContentId::DragonSummon);
    EXPECT_TRUE(isLit());
    // Looking at the circle puts the dot out until the next day brings new candidates.
    Ask<DragonSummonInfo>();
    EXPECT_FALSE(isLit());
    Order("advance 86400");
    EXPECT_TRUE(isLit());
}

TEST_F(PlayTest, AWishStaysInTheCircleUntilItComes) {
    OpenContent(ContentId::DragonSummon);
    Order("give 10002 5000");
    const auto& row = Tables().Get<SubTable_DragonSummon>().Rows().back();
    // The wish names the item, while the circle lists row ids, which is why the checks look for
    // row.id.
    Ask<DragonSummonSelect>({.id = row.itemId});
    for (int swap = 0; swap < 21; ++swap) Ask<DragonSummonReset>();
    EXPECT_THAT(Ask<DragonSummonInfo>()->summonIdList, testing::Contains(row.id)) << "also after a swap too many";
    Order("advance 86400");
    const std::vector<int32_t> circle = Ask<DragonSummonInfo>()->summonIdList;
    EXPECT_THAT(circle, testing::Contains(row.id));
    // Forces a candidate other than the wished one. The search result is used without a check, so
    // the circle must hold at least one other.
    Order(fmt::format("next summon {}", *std::ranges::find_if(circle, [&](int32_t id) { return id != row.id; })));
    EXPECT_NE(Ask<DragonSummon>()->summonId, row.id);
    // Neither the summon of another dragon nor this second choice drives the first wish out of the
    // circle.
    Ask<DragonSummonSelect>({.id = Tables().Get<SubTable_DragonSummon>().Rows().front().itemId});
    EXPECT_THAT(Ask<DragonSummonReset>()->summonIdList, testing::Contains(row.id))
        << "another has come, and he wishes anew";
}

}  // namespace
