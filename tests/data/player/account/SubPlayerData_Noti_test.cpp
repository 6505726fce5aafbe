#include "client/data/player/account/SubPlayerData_Noti.h"

#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/player/events/SubPlayerData_EventPass.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/AccumPaymentCommands.h"
#include "tests/data/player/Dragons.h"

namespace {

/// The seasons run until 2025-01-16, and the free product of each tab can be had once.
TextsLoader::Texts TablesOfDots() {
    TextsLoader::Texts texts = DragonTables();
    for (const auto& [name, lines] : std::initializer_list<std::pair<const char*, const char*>>{
             {"EvolutionCost",
              "Id RarityId AttributeId EvolutionId CostCharCount; a Rare Fire 0 1; b Rare Fire 1 2; "
              "c Epic Water 0 1; d Epic Water 1 1"},
             {"AssetMoney",
              "AssetId MaxCount; Feather 99; Asset_DealBossTicket 9; Asset_DailyBossTicket 9; "
              "Asset_RankingPVPTicket 9; Asset_RuneSummonTicket 9; Asset_TreasureSummonTicket_0 9; "
              "Asset_TreasureSummonTicket_1 9; Points 9"},
             {"GoddessCloth",
              "Id MainId MaxLevel NormalCostAssetId NormalCostAssetFirstValue; 7 7 3 Feather 5; 8 7 3 Feather 5"},
             {"Attendance", "EventId Day; 1 1; 2 1; 999 1; 1000 1"},
             {"EventPassInfo", "Id; 0; 4"},
             {"RelayShopGroup", "Id; 3"},
             {"StarRoad", "Id Point; 1 10; 2 20"},
             {"AncientRoad", "Id Point; 1 5"},
             {"RuneSummonLevel", "Id NeedCount; 3 30; 1 0; 2 10"},
             {"PayEventStep", "Id NeedPoint; 1 100; 2 400"},
             {"RankingSeason", "Id Enabled StartTime EndTime; 1 1 1736000000000 1736985600000"},
             {"RankingPVPSeason", "Id Enabled StartTime EndTime; 1 1 1736000000000 1736985600000"},
             {"Product",
              "product_id category price_type max_buy_term max_buy_count; 1 key Free daily 1; "
              "2 gem Free daily 1; 3 gold Free daily 1; 4 eventcoin Free daily 1; 5 gem iap none 0"}}) {
        texts[name] = Tsv(lines);
    }
    return texts;
}

constexpr std::string_view kAllKeys =
    "menu rune clan clan_join clan_attendance dragon dragon_ember dragon_evo_ember dragon_awake_ember "
    "dragon_story_ember battle battle_content battle_content_dealboss battle_content_dailyboss battle_pvp tamer "
    "tamer_7 tamer_levelUp_7 tamer_8 tamer_levelUp_8 shop shop_key_tab shop_dia_tab shop_gold_tab shop_eventcoin_tab "
    "summon_dragon summon_dragon_reset "
    "treasure_ticket attendance_1 star_road star_road_0 star_road_0_1 star_road_0_2 star_road_1 star_road_1_1 friend "
    "friend_daily_gift friend_accept_list eventpass eventpass_reward eventpass_daily event_group newyear pay_event "
    "dragon_challange tamer_hammer attendance attendance_1000 eventpass_multi_4 eventpass_multi_reward_4 "
    "eventpass_multi_mission_4 dragon_pass dragon_pass_daily dragon_pass_weekly dragon_pass_reward mail relay_shop "
    "relay_shop_3";

/// A player for whom there is nothing to do.
struct RedDots : testing::Test {
    RedDots() {
        player.Get<SubPlayerData_Shop>().Apply({{1, 1}, {2, 1}, {3, 1}, {4, 1}});
        HasSummoned({.summonRewardLevel = 1});
    }

    std::string Lit() const {
        std::vector<std::string_view> lit;
        for (const std::string_view key : Split(kAllKeys, " ")) {
            const DataNoti* noti = dots.Get(key);
            if (!noti) ADD_FAILURE() << "no node for " << key;
            if (noti && noti->IsRedDot()) lit.push_back(key);
        }
        return Join(lit, " ");
    }
    /// After an answer with these members.
    std::string LitAfter(const std::string& members) {
        player.Receives<PacketEnum::Review>("{" + members + "}");
        return Lit();
    }
    static std::string Asset(const std::string& id, int count) {
        return R"("assetList":[{"name":")" + id + R"(","count":)" + std::to_string(count) + "}]";
    }
    static std::string Progress(const std::string& members) { return R"("user":{"gameInfo":{)" + members + "}}"; }
    void HasSummoned(RuneSummonInfoDto summons) { player.Get<SubPlayerData_RuneInfo>().ApplySummonMeta(summons); }

    TestPlayer player{TablesOfDots()};
    SubPlayerData_Noti& dots = player.Get<SubPlayerData_Noti>();
};

TEST_F(RedDots, EachKeyOfTheServerLightsItsOwnBranch) {
    EXPECT_EQ(Lit(), "");
    for (const auto& [key, lit] :
         std::initializer_list<std::pair<std::string, std::string>>{{"Mail", "mail"},
                                                                    {"ClanJoinList", "menu clan clan_join"},
                                                                    {"DragonChallenge", "event_group dragon_challange"},
                                                                    {"TamerHammer", "event_group tamer_hammer"},
                                                                    {"EventPass", "eventpass eventpass_reward"},
                                                                    {"EventMission", "eventpass eventpass_daily"},
                                                                    {"DailyMission", "dragon_pass dragon_pass_daily"},
                                                                    {"WeeklyMission", "dragon_pass dragon_pass_weekly"},
                                                                    {"DragonPass", "dragon_pass dragon_pass_reward"},
                                                                    {"FriendGift", "friend friend_daily_gift"},
                                                                    {"FriendAccept", "friend friend_accept_list"},
                                                                    {"RelayShop", "relay_shop relay_shop_3"}}) {
        EXPECT_EQ(LitAfter(R"("redDotInfo":{")" + key + R"(":true})"), lit);
    }
}

TEST_F(RedDots, TicketsCountOnlyForAnOpenBattleWithinItsSeason) {
    for (const char* id : {"Asset_DealBossTicket", "Asset_DailyBossTicket", "Asset_RankingPVPTicket"}) {
        EXPECT_EQ(LitAfter(Asset(id, 1)), "");
    }
    EXPECT_EQ(LitAfter(Progress(R"("openContents":["DragonLeague"])")), "menu battle battle_pvp");
    EXPECT_EQ(LitAfter(Progress(R"("openContents":["DragonLeague","DealBoss","DailyBoss"])")),
              "menu battle battle_content battle_content_dealboss battle_content_dailyboss battle_pvp");
    ServerTime("2025-01-17 00:00:00");
    EXPECT_EQ(Lit(), "menu battle battle_content battle_content_dailyboss");
    EXPECT_EQ(LitAfter(Asset("Asset_DailyBossTicket", 0)), "");
}

TEST_F(RedDots, TicketsForSummonsAndFreeProducts) {
    for (const auto& [id, lit] : {std::pair{"Asset_TreasureSummonTicket_0", "menu treasure_ticket"},
                                  {"Asset_TreasureSummonTicket_1", "menu treasure_ticket"},
                                  {"Asset_RuneSummonTicket", "menu rune"}}) {
        EXPECT_EQ(LitAfter(Asset(id, 1)), lit);
        EXPECT_EQ(LitAfter(Asset(id, 0)), "");
    }
    for (int64_t product = 1; const char* tab : {"key", "dia", "gold", "eventcoin"}) {
        std::vector<PruchaseHistory> history;
        for (int64_t id = 1; id <= 4; ++id) history.push_back({id, id != product});
        player.Get<SubPlayerData_Shop>().Apply(history);
        EXPECT_EQ(Lit(), "menu shop shop_" + std::string(tab) + "_tab");
        ++product;
    }
}

TEST_F(RedDots, ADragonWithCopiesEnoughOrAStoryToTake) {
    const auto ember = [&](const std::string& members) {
        return LitAfter(R"("dragonList":[{"evoSetId":"ember","level":1,)" + members + "}]");
    };
    EXPECT_EQ(ember(R"("evolution":1,"count":1)"), "");
    EXPECT_EQ(ember(R"("evolution":1,"count":2)"), "menu dragon dragon_ember dragon_evo_ember");
    EXPECT_EQ(ember(R"("evolution":7,"count":4)"), "menu dragon dragon_ember dragon_awake_ember");
    EXPECT_EQ(ember(R"("evolution":7,"storyRewards":[true,false])"), "menu dragon dragon_ember dragon_story_ember");
}

TEST_F(RedDots, ATamerWhoIsUnlockedAffordableAndNotAtHerTop) {
    const auto atLevel = [&](const std::string& level) {
        return LitAfter(R"("tamerList":[{"tamerId":7,"level":)" + level + "}]");
    };
    LitAfter(Asset("Feather", 5));
    EXPECT_EQ(atLevel("1"), "");
    EXPECT_EQ(LitAfter(Progress(R"("openContents":["Tamer"])")), "menu tamer tamer_7 tamer_levelUp_7");
    EXPECT_EQ(atLevel("0"), "");
    EXPECT_EQ(atLevel("3"), "");
    EXPECT_EQ(LitAfter(R"("tamerList":[{"tamerId":8,"level":1}])"), "menu tamer tamer_7 tamer_8 tamer_levelUp_8")
        << "in the group of 7";
    LitAfter(Asset("Feather", 4));
    EXPECT_EQ(atLevel("2"), "");
}

TEST_F(RedDots, EachRoadFromItsLastRewardUpToItsGauge) {
    EXPECT_EQ(LitAfter(Progress(R"("starRoadPoint":19)")), "star_road star_road_0 star_road_0_1");
    EXPECT_EQ(LitAfter(Progress(R"("starRoadPoint":20,"starRoadGetRewardLastIdx":1)")),
              "star_road star_road_0 star_road_0_2");
    EXPECT_EQ(LitAfter(Progress(R"("ancientRuinPoint":10,"starRoadGetRewardLastIdx":1)")),
              "star_road star_road_1 star_road_1_1");
    EXPECT_EQ(LitAfter(Progress(R"("ancientRuinPoint":10,"ancientRuinGetRewardLastIdx":1)")), "");
}

TEST_F(RedDots, AttendancesAndThatOfTheClanOnlyForAMember) {
    const Attendance due{.canReward = 1};
    player.Get<SubPlayerData_Attendance>().SetAttendanceInfo({{1, {}}, {2, due}, {999, due}, {1000, due}});
    EXPECT_EQ(Lit(), "event_group attendance attendance_1000");
    EXPECT_FALSE(dots.Get("attendance_999"));
    player.Get<SubPlayerData_Attendance>().SetAttendanceInfo({{1, due}, {2, due}, {1000, {}}});
    EXPECT_EQ(LitAfter(R"("profile":{"clanId":5})"), "menu clan clan_attendance attendance_1");
}

TEST_F(RedDots, TheSummonOfDragonsOnceItsResetHasPassed) {
    player.Get<SubPlayerData_GameInfo>().SetSummonDragonNextResetTime(Utc("2025-01-15 13:00:00").UnixMilliseconds());
    ServerTime("2025-01-15 13:00:01");
    EXPECT_EQ(Lit(), "");
    EXPECT_EQ(LitAfter(Progress(R"("openContents":["DragonSummon"])")), "menu summon_dragon summon_dragon_reset");
    ServerTime("2025-01-15 13:00:00");
    EXPECT_EQ(Lit(), "");
}

TEST_F(RedDots, RunesForASummonLevelNotYetRewardedOrAFreeSummonInTheFestival) {
    for (const auto [count, rewarded, isLit] :
         {std::tuple{9, 1, false}, {10, 1, true}, {29, 2, false}, {40, 2, true}, {40, 3, false}}) {
        HasSummoned({.summonRewardLevel = rewarded, .summonCount = count});
        EXPECT_EQ(Lit(), isLit ? "menu rune" : "") << count << " summons, rewarded to " << rewarded;
    }
    HasSummoned({.summonRewardLevel = 1, .freeCount = 1});
    EXPECT_EQ(Lit(), "");
    player.Get<SubPlayerData_Event>().Apply_HotTimeEventList({{4, {Utc("2025-01-16 00:00:00").UnixMilliseconds()}}});
    EXPECT_EQ(Lit(), "menu rune");
    HasSummoned({.summonRewardLevel = 1});
    EXPECT_EQ(Lit(), "");
}

TEST_F(RedDots, PaymentsByTheEventsRecordOrElseTheLastReward) {
    player.Receives<PacketEnum::AccumPaymentReward>(R"({"accumPaymentReward":{"point":400,"rewardedStep":1}})");
    EXPECT_EQ(Lit(), "event_group pay_event");
    player.Receives<PacketEnum::AccumPaymentInfo>(R"({"accumPaymentEventInfo":{"point":399,"rewardedStep":1}})");
    EXPECT_EQ(Lit(), "");
    player.Receives<PacketEnum::AccumPaymentInfo>(R"({"accumPaymentEventInfo":{"point":100,"rewardedStep":-1}})");
    EXPECT_EQ(Lit(), "event_group pay_event");
}

TEST_F(RedDots, APassTellsMissionsFromRewards) {
    player.Get<SubPlayerData_EventPass>().Apply_MultiPassList({{.id = 4}});
    EXPECT_EQ(LitAfter(R"("multiEventPassRedDotInfo":{"mission":[4]})"),
              "event_group eventpass_multi_4 eventpass_multi_mission_4");
    EXPECT_EQ(LitAfter(R"("multiEventPassRedDotInfo":{"normalPass":[4]})"),
              "event_group eventpass_multi_4 eventpass_multi_reward_4");
    EXPECT_FALSE(dots.Get("eventpass_multi_0"));
}

TEST_F(RedDots, TheFirstNodeOfAKeyStaysAndAnUnknownParentAdoptsNobody) {
    const DataNoti* gift = dots.Get("friend_daily_gift");
    dots.Contract_Data();
    EXPECT_EQ(dots.Get("friend_daily_gift"), gift);
    EXPECT_EQ(dots.Get("friend")->childNotis.size(), 2u);

    dots.AddNoti("orphan", std::make_unique<DataNoti>(), "orphan");
    EXPECT_FALSE(dots.Get("orphan")->IsRedDot());
}

/// A star without a row of costs is free, so a gap in that table would light the menu for good.
TEST(RedDotsOfTheGame, NoDragonAsksForAStarWithoutACopy) {
    const TestPlayer player(kRealTables);
    auto& dragons = player.Get<SubPlayerData_Character>();
    const DataNoti& anyDragon = *player.Get<SubPlayerData_Noti>().Get("dragon");
    for (int32_t stars = 0; stars <= DataEvolutionSet::DRAGON_MAX_EVOLUTION; ++stars) {
        std::vector<DragonInfo> all;
        for (const auto& [id, line] : dragons.dataEvolSet_Dic) all.push_back({.evoSetId = id, .evolution = stars});
        dragons.UpdateDragon(all, false);
        EXPECT_FALSE(anyDragon.IsRedDot()) << stars << " stars";
    }
}

}  // namespace
