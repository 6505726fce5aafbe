/*
 * Checks runes from the summons to the merge, the slot and the level, with the client's commands
 * and the real tables. Items come by order, and a new login then shows them to the client. Where
 * the client reckons something itself, such as the mastery or a lowered price, the server must
 * come to the same number.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/net/commands/RuneCommands.h"
#include "tests/Game.h"
#include "tests/localserver/PlayTest.h"

namespace {

using testing::SizeIs;

TEST_F(PlayTest, RunesAreSummonedMergedWornAndRaised) {
    OpenContent(ContentId::Rune);
    Order("give 10026 30\ngive 10022 1000000\ngive 90000 11");
    const auto& runes = []() -> const SubPlayerData_RuneInfo& { return MyPlayerData().Get<SubPlayerData_RuneInfo>(); };
    LogInAgain();
    const auto merged = Ask<RuneUpgrade>({.runeId = 90'000})->runeItemInfo.value().runeList;
    ASSERT_THAT(merged, SizeIs(2));
    EXPECT_EQ(std::pair(merged[0].count, merged[1].count), std::pair(int64_t{0}, int64_t{1}));  // 10 spare ones
    EXPECT_EQ(Ask<RuneUpgrade>({.runeId = 90'000})->GetResult(), eStatus::NotEnough);
    EXPECT_EQ(Ask<RuneEquip>({.runeId = 90'001})->runeSlotInfo.value().slotList.at(0).runeId, 90'001);
    // Level 5 of this rune and level 1 of the one that it was merged from.
    EXPECT_EQ(Ask<RuneLevelUp>({.runeId = 90'001, .level = 5})->masteryInfo.value().sumLv, 6);
    EXPECT_EQ(Ask<RuneLevelUp>({.runeId = 90'001, .level = 21})->GetResult(), eStatus::ExceedLimit);

    // Too early, as nothing has been summoned yet. After 30 summons the same request succeeds.
    EXPECT_EQ(Ask<RuneSummonLevelReward>({.summonLevel = 1})->GetResult(), eStatus::NotYet);
    EXPECT_EQ(Ask<RuneSummon>({.itemId = 10'026, .summonCount = 30})->summonInfo.value().summonCount, 30);
    EXPECT_EQ(runes().SummonCount(), 30);
    EXPECT_TRUE(Ask<RuneSummonLevelReward>({.summonLevel = 1}));
    // All 30 tickets were spent, so these 5 are the reward.
    EXPECT_EQ(Kept().Count(AssetId::Asset_RuneSummonTicket), 5);

    const auto mastery = [&] { return runes().MasteryInfo().value().sumLv; };
    // The client has reckoned this from single answers. The login brings the server's own sum,
    // which must not differ.
    const int32_t reckoned = mastery();
    EXPECT_GT(reckoned, 6) << "each new rune has a level";
    LogInAgain();
    EXPECT_EQ(mastery(), reckoned);
}

TEST_F(PlayTest, ManyRunesAtOnceCostWhatTheirButtonShows) {
    constexpr int32_t kSale = 33, kMany = 10;  // by which the price of one isn't whole
    OpenContent(ContentId::Rune);
    Order("give 10002 10000");
    LogInAgain();
    Changes([](Account& account) { account.runes.runeSummonInfo->saleRate = kSale; });
    // Gives back what the server has really taken, by its own count of gems before and after.
    const auto pay = [this] {
        const BigInt gems = Kept().Count(AssetId::Asset_Gem);
        EXPECT_TRUE(Ask<RuneSummon>({.itemId = AssetItemId::Gem, .summonCount = kMany}));
        return gems - Kept().Count(AssetId::Asset_Gem);
    };
    const BigInt paid = pay();
    const int32_t price = Tables().Get_ConfigInt(ConfigId::RuneSummonCost_Gem);
    // Compared with the function of the client, so that both round alike for ten at once.
    EXPECT_EQ(paid, MyPlayerData().Get<SubPlayerData_RuneInfo>().GetDiscountedGemCost(price, kMany)) << price;
}

TEST(Runes, OfferAMergeWhereTheirSlotHasAHigherOne) {
    const TestPlayer player(kRealTables);
    const auto& runes = Tables().Get<SubTable_Rune>();
    for (const SubTableItem_Rune& rune : runes) {
        const SubTableItem_Rune* next = runes.Get_Item(rune.id + 1);
        // The next id may be missing or belong to another slot. In both cases the rune is the
        // highest of its slot, and its advanceCount must not be above 0.
        EXPECT_EQ(rune.advanceCount > 0, next && next->slotIndex == rune.slotIndex) << rune.id;
    }
}

}  // namespace
