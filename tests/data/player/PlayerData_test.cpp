/*
 * Checks the player's data as a whole: the passes over its stores, the account, offers, XML and
 * lifetime, and then the helpers that announce changes. Two stores registered here join every
 * player built in this program and write their passes into one string, which shows the order in
 * which they run. The other tests read results through the player or count events with Heard.
 */
#include "client/data/player/ChangeNotifier.h"
#include "client/data/player/account/SubPlayerData_Basic.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "engine/formats/Xml.h"
#include "tests/Game.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

/// Every player of the tests has these two. They act only for one who is called so.
constexpr int64_t kWatchedUid = 424242;

struct SubPlayerData_TestFirst : SubPlayerData {
    // For the watched player this refuses the table, which lets the test see whether the other
    // store is still asked.
    bool AddDataFromTable(const Table&) override { return playerData->uid != kWatchedUid; }
    void SetInitialData() override { passes += "i"; }
    void Contract_PlayerData() override { passes += "p"; }
    void Contract_Data() override { passes += "d"; }
    void LateSetInitialData() override { passes += "l"; }
    void Contract_Event() override { passes += "e"; }

    std::string passes;
    Event<> OnNews;
};

// Writes capitals into the first store's string, so the order between the two stores shows as well
// as that of the passes.
struct SubPlayerData_TestSecond : SubPlayerData {
    bool AddDataFromTable(const Table&) override { return Note("T"); }
    void SetInitialData() override { Note("I"); }
    void Contract_PlayerData() override { Note("P"); }
    void Contract_Data() override { Note("D"); }
    void LateSetInitialData() override { Note("L"); }
    // The contract may run again on the same player, and a second subscription would make Hear
    // answer twice.
    void Contract_Event() override { SubscribeOnce(First().OnNews, {this, &SubPlayerData_TestSecond::Hear}); }

    SubPlayerData_TestFirst& First() { return playerData->Get<SubPlayerData_TestFirst>(); }
    // The result is true for any non-empty pass, so AddDataFromTable can return it as success.
    bool Note(const char* pass) { return !First().passes.append(pass).empty(); }
    void Hear() { Note("!"); }
};

// Registered against the order of their names, so the order of the passes can't come from the
// registration.
STORE(SubPlayerData_TestSecond);
STORE(SubPlayerData_TestFirst);

struct SubPlayerData_Unregistered : SubPlayerData {};

using PlayerInTheGame = GameTest;

}  // namespace

TEST(PlayerData, RunsEachPassOverAllStoresByName) {
    const TestPlayer player({}, {.uid = kWatchedUid});
    auto& first = player.Get<SubPlayerData_TestFirst>();
    // Taking the string also empties it, so the next check sees only what follows.
    EXPECT_EQ(std::exchange(first.passes, ""), "iIpPdDlLe");

    player->Contract();
    player->Contract();
    player->Contract_Event();
    first.OnNews.Raise();
    EXPECT_FALSE(player->AddDataFromTable(*player->table));
    // Two calls of Contract leave a single "pPdD", and one "!" shows that Hear is subscribed once.
    // The "T" after the first store's refusal shows that a failure doesn't stop the others, though
    // the whole returns false.
    EXPECT_EQ(first.passes, "pPdDe!T");

    EXPECT_THROW(player.Get<SubPlayerData_Unregistered>(), std::out_of_range);
    EXPECT_FALSE(PlayerData::Create({}, nullptr));
}

TEST(PlayerData, KnowsTheAccount) {
    const TestPlayer player(kRealTables, {.uid = 12345, .createdServerUtcOffsetMin = -330, .createdCountry = "jp"});
    EXPECT_EQ(player->nickname, "Player12345");
    EXPECT_EQ(player->ServerId(), "DEV_Unified");
    // An offset of -330 minutes takes five and a half hours off 05:00 and lands on the day before.
    EXPECT_EQ(player->ToLocalTime(Utc("2025-01-15 05:00")), Utc("2025-01-14 23:30"));
    EXPECT_FALSE(player->IsJapanLaw());
    EXPECT_EQ(player->Get_NicknameChangeCost()->assetId, "Asset_Gem");
    EXPECT_GT(player->Get_NicknameChangeCost()->Count(), 0);
}

TEST(PlayerData, ShowsTheRunningOfferThatEndsFirst) {
    const TestPlayer player;
    // The field openingSec receives the end of the offer here, and in milliseconds.
    const auto offer = [](int64_t id, const char* end, int32_t state = 1) {
        return std::pair(id,
                         SpecialProduct{.productId = id, .openingSec = Utc(end).UnixMilliseconds(), .state = state});
    };
    const auto shown = [&] { return player->CheckTimeLimitPackage().value_or(SpecialProduct()).productId; };

    player->normalPackage = SpecialProducts{offer(1, "2025-01-16")};
    // A lone normal package shows nothing until the weekly one has been set too.
    EXPECT_EQ(shown(), 0);
    // Offer 3 has the earliest end but the state 100, and is passed over.
    player->weeklyPackage = SpecialProducts{offer(2, "2025-01-17"), offer(3, "2025-01-15 13:00", 100)};
    EXPECT_EQ(shown(), 1);
    ServerTime("2025-01-16");
    // Offer 1 is already over at the very moment of its end.
    EXPECT_EQ(shown(), 2);
    ServerTime("2025-01-18");
    EXPECT_EQ(shown(), 0);
}

TEST(PlayerData, HisXmlReadsBackAndHasNoSessionKey) {
    const TestPlayer player({{"AssetMoney", "AssetId\nGold\n"}, {"AssetEnergy", "AssetId\nSpin\n"}},
                            {.sessionKey = "secret"});
    // 10^20 is beyond 64 bits, so the XML must carry the number in full.
    player.Get<SubPlayerData_Asset>().Find("Gold")->Apply_Set(BigInt::Pow(10, 20));
    player.Get<SubPlayerData_Basic>().charCombineExp = 77;

    const std::string xml = player->Create_PlayerDataXmlString();
    EXPECT_THAT(xml, testing::AllOf(HasSubstr(">100000000000000000000<"), HasSubstr("<charCombineExp>77<"),
                                    Not(HasSubstr("secret"))));
    EXPECT_EQ(player->Create_PlayerDataXmlString_for_Compare(true, true),
              player->Create_PlayerDataXmlString_for_Compare(true, false));

    std::string lines;
    PlayerData::Check_SerializableFields(kType<PlayerData>, &*player, lines, "me");
    EXPECT_THAT(lines, HasSubstr("me / _stores / SubPlayerData_Basic / isTakeReward_Dic = "));
    EXPECT_THAT(lines, Not(testing::AnyOf(HasSubstr("me / nickname"), HasSubstr("me / weeklyPackage"))));
}

TEST_F(PlayerInTheGame, WhatAScreenKeepsOutlivesANewLoginAndAReset) {
    StartServices();
    UseTables({{"AssetMoney", Tsv("AssetId IconName ColonyAssetId; Gem gem Free; Free free _")}});
    LogIn();
    ChangePlayerData().Get<SubPlayerData_Asset>().Find("Free")->Apply_Set(5);
    // Gem has Free as its colony asset, so the 5 set on Free count as gems.
    auto gems = MyPlayerData().Get<SubPlayerData_Asset>().GetAsset("Gem");
    auto price = AssetCountable::Create_Asset("Gem", 3, MyPlayerData());
    const std::weak_ptr former = JPlayerDataManager::Root();
    const std::weak_ptr tables = JTableManager::RootTable();

    LogIn();
    EXPECT_EQ(MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue("Gem"), 0);
    Reset();
    // The asset still reads the former player, though a new one has logged in and the game has
    // been reset.
    EXPECT_EQ(gems->Count(), 5);
    gems.reset();
    EXPECT_TRUE(former.expired());
    // The former player is gone by now, so the price holds on to the tables alone. The product is
    // a temporary and doesn't prolong their life.
    EXPECT_EQ((*price * 2)->IconSpriteName(), "gem");
    price.reset();
    EXPECT_TRUE(tables.expired());
}

TEST(ChangeNotifier, TellsOnceWhenTheOutermostUpdateEndsEvenByAnError) {
    ChangeNotifier store;
    Heard changes(store.OnChanged);
    // An end without a beginning must neither tell anything nor upset the depth that later updates
    // count on.
    store.EndUpdate();
    store.InOneUpdate([] {});
    const auto applyTwoAndFail = [&] {
        store.NotifyChanged();
        store.InOneUpdate([&] { store.NotifyChanged(); });
        EXPECT_EQ(changes.times, 0);
        throw std::runtime_error("bad record");
    };
    EXPECT_THROW(store.InOneUpdate(applyTwoAndFail), std::runtime_error);
    EXPECT_EQ(changes.times, 1);
    store.NotifyChanged();
    // Told at once, so the error has left no update open.
    EXPECT_EQ(changes.times, 2);
}

TEST(ChangeNotifier, NoRequestIsNotTold) {
    enum class Request { None, Info };
    const ActionEvent<Request> event;
    Heard heard(event);
    event.Notify(Request::None, ActionPhase::BeforeSend);
    event.Notify(Request::Info, ActionPhase::AfterReceive);
    EXPECT_THAT(heard.carried, ElementsAre(std::tuple(Request::Info, ActionPhase::AfterReceive)));
}

TEST(SortedSerializableDictionary, IsSortedOnlyInItsXml) {
    const auto map = ToSortedSerializableDictionary(std::vector{10, 1, 2}, std::identity(), std::negate());
    EXPECT_THAT(map, ElementsAre(std::pair(10, -10), std::pair(1, -1), std::pair(2, -2)));
    // The order is by number: sorted as text, 10 would come before 2.
    EXPECT_THAT(ToXml(map), testing::ContainsRegex(">-1<.*>-2<.*>-10<"));
    EXPECT_THROW(ToSortedSerializableDictionary(std::vector{1, 1}, std::identity(), std::negate()),
                 std::invalid_argument);
}
