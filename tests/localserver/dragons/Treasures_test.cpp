/*
 * Follows treasures from where they are found to the dragon they raise: digs paid with tickets,
 * upgrades, and purchases at the stall. The later cases set treasureLevel directly and check that
 * a dragon limits how many of its treasures can still be had. A dig then finds something else
 * instead, while the stall refuses and keeps the price.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/net/commands/ShopCommands.h"
#include "client/net/commands/TreasureCommands.h"
#include "tests/localserver/PlayTest.h"

namespace {

using testing::SizeIs;

TEST_F(PlayTest, TreasuresComeForTicketsAndRaiseTheirDragon) {
    OpenContent(ContentId::DragonSummon);
    EXPECT_EQ(Ask<DragonTreasureUpgrade>({.evoSetId = "uncommon_000"})->GetResult(), eStatus::NotEnough);
    Order("give 10037 1\ngive 80000 1");
    // The single ticket pays for the first dig only, which is why the second call ends in
    // NotEnoughAsset.
    const auto dig = [this] { return Ask<DragonTreasureSummon>({.groupIndex = 1000, .multiple = 1}); };
    EXPECT_THAT(dig()->summonResults, SizeIs(1));
    EXPECT_EQ(dig()->GetResult(), eStatus::NotEnoughAsset);
    EXPECT_TRUE(Ask<DragonTreasureUpgrade>({.evoSetId = "uncommon_000"})->dragonTreasureUpgrade.value().isSuccess);
    EXPECT_EQ(Kept().dragons.At("uncommon_000").treasureLevel, 1);
}

TEST_F(PlayTest, HuntsFindPolishWhereADragonWantsNoMoreOfItsTreasure) {
    constexpr int32_t kPolish = 10'039, kAll = 80'033, kHalf = 80'034;
    OpenContent(ContentId::DragonSummon);
    Order("give 10037 1000\ngive 30034 1");
    Changes([](Account& account) { account.dragons.At("uncommon_034").treasureLevel = 11; });
    int64_t polish = 0;
    // A hundred hunts of ten digs use up the 1000 tickets. With so many, both counts checked below
    // reach their ceilings, so exact numbers can be expected of random finds.
    for (int hunt = 0; hunt < 100; ++hunt) {
        const auto found = Ask<DragonTreasureSummon>({.groupIndex = 1000, .multiple = 10});
        // The test of dragonId comes first, so at(0) is read only for finds that name a dragon.
        // The bool adds 0 or 1.
        for (const auto& find : found->summonResults)
            polish += !find.dragonId.empty() && find.rewardItems.at(0).itemId == kPolish;
    }
    EXPECT_GT(polish, 0);
    EXPECT_EQ(Kept().treasures.At(kAll).cnt, 6);
    EXPECT_EQ(Kept().treasures.At(kHalf).cnt, 3);
}

TEST_F(PlayTest, TheStallSellsNoTreasureThatItsDragonWantsNoMore) {
    constexpr int32_t kTrinkets = 10'040, kFeather = 80'043, kOfStall = 1082;
    Order(fmt::format("give {} 1000\ngive 30043 1", kTrinkets));
    const auto buy = [this] { return Ask<BuyProduct>({.product_id = kOfStall})->GetResult(); };
    EXPECT_EQ(buy(), eStatus::Success);
    EXPECT_EQ(Kept().treasures.At(kFeather).cnt, 1);
    Order("advance 604800");
    Changes([](Account& account) { account.dragons.At("uncommon_043").treasureLevel = 30; });
    // Counted after the first purchase, so that equality below means the refused one cost nothing.
    const BigInt trinkets = Kept().Count(AssetId::Asset_TreasureShard);
    EXPECT_EQ(buy(), eStatus::ExceedLimit);
    EXPECT_EQ(Kept().Count(AssetId::Asset_TreasureShard), trinkets);
}

}  // namespace
