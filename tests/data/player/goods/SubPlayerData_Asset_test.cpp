/*
 * Checks the player's assets: counts of money and energy that the server sets and the client
 * changes ahead of its answers. Payments are held as pending and subtracted again from every
 * server count until they are reset. Some money has companion assets that are counted with it and
 * pay before it does, and energy grows with the server clock. The last test covers loose reward
 * lists, which are built, merged and multiplied apart from the store.
 */
#include "client/data/player/goods/SubPlayerData_Asset.h"

#include "client/net/records/AssetInfo.h"
#include "client/reserve/records/AssetExtension.h"
#include "client/reserve/records/AssetItems.h"
#include "tests/Game.h"

using testing::ElementsAre;

namespace {

/// "Gold 50", or "none".
std::vector<std::string> Printed(const auto& assets) {
    std::vector<std::string> lines;
    for (const auto& asset : assets) {
        const AssetCountable* amount = AsCountable(asset.get());
        // A null entry prints as "none", and an asset without a count prints only its key.
        lines.push_back(!asset ? "none" : asset->Key() + (amount ? " " + amount->Count().ToString() : ""));
    }
    return lines;
}

class PlayersAssets : public testing::Test {
protected:
    void Has(std::vector<AssetMoneyInfo> infos) { store.UpdateAsset(infos); }
    void HasEnergy(AssetEnergyInfo info) { store.UpdateAsset(std::vector{std::move(info)}); }
    std::shared_ptr<AssetCountable> Amount(std::string_view id, BigInt count) {
        return AssetCountable::Create_Asset(id, std::move(count), *player);
    }
    std::array<int64_t, 3> Gems() {
        return {store.GetAssetValue("Gem"), store.GetAssetValue("Free"), store.GetAssetValue("Paid")};
    }
    static int64_t At(std::string_view utc) { return Utc(utc).UnixMilliseconds(); }

    // Gold is capped at 100, and Gem counts Free and Paid as its companions. Hen and Egg name each
    // other, and Hen also names itself, to form a ring.
    TestPlayer player{{{"AssetMoney", Tsv("AssetId MaxCount ListView ColonyAssetId ColonyAssetId2; Gold 100 1 _ _; "
                                          "Gem 0 1 Free Paid; Free 0 0 _ _; Paid 0 0 _ _; Hen 0 0 Egg Hen; "
                                          "Egg 0 0 Hen _")},
                       {"AssetEnergy", Tsv("AssetId ChargeTime ChargingCount MaxCountByTime ListView; Spin 60 1 10 1; "
                                           "Pair 300 2 10 0; Key 0 1 3 0; Stuck 60 0 10 0")}}};
    SubPlayerData_Asset& store = player.Get<SubPlayerData_Asset>();
    // Taken once for the whole test, so server updates have to change this object and not replace
    // it.
    AssetCountable& gold = *store.Find("Gold");
};

}  // namespace

TEST_F(PlayersAssets, FollowTheServerBeyond64Bits) {
    const BigInt huge = BigInt::Pow(10, 25);
    // An empty or unknown id is skipped, and the energy record for Gem below leaves that money at
    // 0. The cap sent with Gold replaces the 100 of its table row.
    Has({{""}, {"Unknown", 1}, {"Gold", huge, huge * 2}});
    HasEnergy({"Gem", 5});

    EXPECT_THAT(Printed(store.GetViewAssetList()), ElementsAre("Spin 0", "Gold " + huge.ToString(), "Gem 0"));
    EXPECT_EQ(gold.MaxCount(), huge * 2);
    // The 64-bit reading stops at its maximum, while the asset itself keeps the exact count, as
    // the payment below shows.
    EXPECT_EQ(store.GetAssetValue("Gold"), INT64_MAX);
    EXPECT_TRUE(store.IsEnoughAsset("Gem", 0) && !store.IsEnoughAsset("Unknown", 0));
    EXPECT_FALSE(store.GetAsset<AssetEnergy>("Gold") || store.GetAsset("Unknown"));

    store.ConsumeAsset(Amount("Gold", huge - 7).get());
    EXPECT_EQ(gold.Count(), 7);
}

TEST_F(PlayersAssets, AddingStopsAtTheCap) {
    const struct {
        int64_t before, value, after;
        std::optional<BigInt> added;
    } kCases[] = {
        {98, 5, 100, 2}, {100, 1, 100, 0}, {130, 1, 100, -30}, {5, -1, 5, {}}, {INT64_MAX, -1, INT64_MAX, 0},
    };
    for (const auto& c : kCases) {
        gold.Apply_Set(c.before);
        // Listening starts only after the count is set, because setting it can raise this event
        // too.
        Heard added(gold.OnApplied_CountAddedWithCount);
        EXPECT_EQ(gold.Apply_Add(c.value), c.added) << c.before;
        EXPECT_EQ(gold.Count(), c.after);
        EXPECT_EQ(added.carried, c.added ? std::vector{*c.added} : std::vector<BigInt>());
    }
    EXPECT_EQ(AssetNormalItem(Asset::FindRow("Gold", player->table)).MaxCount(), BigInt::Pow(10, 30));
}

TEST_F(PlayersAssets, APaymentCountsUntilItIsReset) {
    Has({{"Gold", 10}});
    Heard consumed(gold.OnApplied_CountConsumedWithCount);
    const AssetList cost = {Amount("Gold", 3), nullptr};
    EXPECT_TRUE(store.IsEnoughAsset(cost));
    EXPECT_FALSE(store.IsEnoughAsset(AssetList{cost[0], Amount("Gem", 1)}));

    store.ConsumeAsset(cost);
    // Only 7 are left, so 8 is refused, as is the negative amount after it; neither may become
    // pending.
    store.ConsumeAsset("Gold", 8);
    store.ConsumeAsset("Gold", -1);
    EXPECT_EQ(gold.Count(), 7);
    // The server's 8 does not include the payment of 3 yet, so the count reads 5. Sending it twice
    // must not subtract the 3 twice.
    Has({{"Gold", 8}, {"Gold", 8}});
    EXPECT_EQ(gold.Count(), 5);
    store.ResetConsume(cost);
    store.ResetConsume();
    EXPECT_EQ(gold.Count(), 8);
    EXPECT_THAT(consumed.carried, ElementsAre(3, 2, 0, 0));
}

TEST_F(PlayersAssets, EventsComeInOrderAndOnlyTheSafeOneSurvivesAFailingHandler) {
    Tracked owner;
    std::string order;
    // The handlers are added in reverse, so the order 1 to 4 can only come from the asset and not
    // from the order of adding.
    gold.OnApplied_CountAddedWithCount.Add(&owner, [&] { order += "4"; });
    gold.OnApplied_CountAdded.Add(&owner, [&] { order += "3"; });
    gold.OnApplied_CountChanged_Safe.Add(&owner, [] { throw std::runtime_error("broken view"); });
    gold.OnApplied_CountChanged_Safe.Add(&owner, [&] { order += "2"; });
    gold.OnApplied_CountChanged.Add(&owner, [&] { order += "1"; });
    gold.Apply_Set(1);
    gold.OnApplied_CountChanged.Add(&owner, [] { throw std::runtime_error("broken view"); });
    // The throw leaves Apply_Set after the first event, so only one more "1" is noted and the
    // other three events never come.
    EXPECT_THROW(gold.Apply_Set(2), std::runtime_error);
    EXPECT_EQ(order, "12341");
}

TEST_F(PlayersAssets, CompanionsPayFirstAndGetBackWhatTheyPaid) {
    Has({{"Gem", 100}, {"Free", 30}, {"Paid", 20}});
    AssetCountable& gem = *store.Find("Gem");
    // A loose amount of Gem counts only itself, without the companions in the store.
    EXPECT_EQ(Amount("Gem", 1)->Count(), 1);

    store.ConsumeAsset("Paid", 1);  // by another request
    EXPECT_TRUE(gem.Apply_Consume(40));
    // Free pays 30 and Paid the other 10, so Gem's own 100 is untouched: 100 + 0 + 9 = 109.
    EXPECT_THAT(Gems(), ElementsAre(109, 0, 9));
    store.ResetConsume(Amount("Gem", 40).get());
    // Only this payment is taken back, each companion getting its own part; the 1 Paid of the
    // other request stays pending.
    EXPECT_THAT(Gems(), ElementsAre(149, 30, 19));

    EXPECT_FALSE(gem.Apply_Consume(-1));
    EXPECT_FALSE(gem.Apply_Consume(200));
    EXPECT_THAT(Gems(), ElementsAre(100, 0, 0));
    EXPECT_TRUE(gem.Apply_Consume(60));
    store.ResetConsume();
    EXPECT_THAT(Gems(), ElementsAre(150, 30, 20));
}

TEST_F(PlayersAssets, ARingOfCompanionsIsCut) {
    Has({{"Hen", 1}, {"Egg", 10}});
    player->Contract();
    // Hen adds Egg's 10 to its own 1, but Egg does not add Hen in turn, which would never end.
    EXPECT_EQ(store.GetAssetValue("Hen"), 11);
    EXPECT_EQ(store.GetAssetValue("Egg"), 10);
}

TEST_F(PlayersAssets, EnergyChargesAsTheClockMoves) {
    const struct {
        const char* id;
        int64_t count;
        double buff;
        const char* now;
        int64_t reads;
        double untilFull;  // seconds
    } kCases[] = {
        {"Spin", 4, 0, "12:00:59", 4, 301},  {"Spin", 4, 0, "12:01:00", 5, 300}, {"Spin", 4, 0, "12:02:30", 6, 210},
        {"Spin", 4, 50, "12:02:30", 7, 90},  {"Spin", 4, 0, "23:00:00", 10, 0},  {"Spin", 12, 0, "23:00:00", 12, 0},
        {"Spin", 4, 0, "11:58:00", 4, 360},  {"Spin", 4, 1e9, "12:00:03", 7, 3}, {"Pair", 5, 0, "12:01:15", 5, 825},
        {"Pair", 5, 25, "12:03:59", 7, 478}, {"Pair", 9, 0, "12:05:00", 10, 0},  {"Stuck", 4, 0, "13:00:00", 4, 0},
    };
    for (const auto& c : kCases) {
        SCOPED_TRACE(std::string(c.id) + " at " + c.now);
        HasEnergy({c.id, c.count, 0, c.buff, At("2025-01-15 12:00")});
        ServerTime(std::string("2025-01-15 ") + c.now);
        EXPECT_EQ(store.GetAssetValue(c.id), c.reads);
        EXPECT_NEAR(store.Find<AssetEnergy>(c.id)->GetFullChargingTime().TotalSeconds(), c.untilFull, 0.01);
    }
}

TEST_F(PlayersAssets, ADailyEnergyIsFullAtItsTime) {
    const AssetEnergy& keys = *store.Find<AssetEnergy>("Key");
    HasEnergy({"Key", 1, 5, 0, 0, At("2025-01-16 08:00")});
    ServerTime("2025-01-16 02:00");
    // The gauge shows the part of the day still to wait: 6 of 24 hours.
    EXPECT_EQ(keys.NormalizeChargeGauge(), 0.25f);
    EXPECT_EQ(keys.RemindTime(), TimeSpan::FromHours(6));
    ServerTime("2025-01-16 07:59:59");
    EXPECT_EQ(keys.Count(), 1);
    ServerTime("2025-01-16 08:00");
    // It fills in one go to the 5 sent by the server, not to the 3 of its table row.
    EXPECT_EQ(keys.Count(), 5);
}

TEST_F(PlayersAssets, AnEnergyWithoutATimeDoesNotCharge) {
    for (const char* id : {"Key", "Spin"}) {
        HasEnergy({id, 1});
        EXPECT_EQ(store.GetAssetValue(id), 1) << id;
    }
}

TEST_F(PlayersAssets, RewardsAreListedMergedAndMultiplied) {
    // "Lost" has no table row and leaves a null in its place, so the other entries keep their
    // positions.
    AssetList rewards = AssetCountable::CreateAssetList(std::vector{"Gem", "Gold", "Lost", "Spin", "Gold"},
                                                        std::vector{0, 30, 1, 2, 20}, *player);
    rewards.push_back(std::make_shared<AssetExp>(Asset::FindRow("Gold", player->table)));

    // Both Gold amounts are summed, while the experience asset has its own key and stays apart.
    // Passing true also drops the zero Gem.
    EXPECT_THAT(Printed(AssetExtension::Merge(rewards, true)), ElementsAre("Gold 50", "Spin 2", "Gold_"));
    EXPECT_EQ(Printed(AssetExtension::Merge(rewards, false))[0], "Gem 0");
    AssetExtension::Multiply(rewards, 10);
    // Merging left the list itself alone, so the two Gold entries are still 30 and 20 before each
    // is multiplied in place.
    EXPECT_THAT(Printed(rewards), ElementsAre("Gem 0", "Gold 300", "none", "Spin 20", "Gold 200", "Gold_"));

    const OrderedMap<std::string, int64_t> counts = {{"Gold", 4}};
    // The list is a temporary that owns the asset, so the product has to be made within this
    // statement.
    const auto tripled = *AsCountable(AssetCountable::CreateAssetList(counts, *player)[0].get()) * 3;
    EXPECT_EQ(tripled->StrCountAndUnit(), "12");
}
