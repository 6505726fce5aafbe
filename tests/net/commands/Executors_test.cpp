/*
 * Feeds server answers to a test player, one command at a time, and checks what they leave in the
 * stores and which events they raise. Receives takes the JSON of an answer, and the stores are
 * then read back through references that follow later changes. A Heard object counts an event's
 * calls and keeps the arguments they carried. The tests pin down what an answer replaces, what it
 * leaves alone, and when listeners are told although nothing changed.
 */
#include "client/data/player/account/SmallStores.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/player/events/SubPlayerData_AccumPaymentInfo.h"
#include "client/data/player/events/SubPlayerData_Attendance.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/player/events/SubPlayerData_EventPass.h"
#include "client/data/player/events/SubPlayerData_NewYearInfo.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccumPaymentCommands.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/NewYearCommands.h"
#include "client/net/commands/PassCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/net/commands/StageCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "tests/data/player/Dragons.h"

using testing::ElementsAre;

TEST(Executors, AnUnchangedDeckIsToldOnlyForTheCampaign) {
    const TestPlayer player(DragonTables());
    Heard saved(player.Get<SubPlayerData_Character>().OnApplied_TeamSaved);
    // The count runs on through all four saves. The repeated DealBoss deck leaves it at 1, while
    // the repeated Campaign deck still takes it from 2 to 3.
    for (const auto& [world, times] : {std::pair{"DealBoss", 1}, {"DealBoss", 1}, {"Campaign", 2}, {"Campaign", 3}}) {
        player.Receives<PacketEnum::SaveDeck>(R"({"deckInfo":{"deckSetting":[{"id":"ember"}],"worldId":")" +
                                              std::string(world) + R"("}})");
        EXPECT_EQ(saved.times, times);
    }
}

TEST(Executors, APurchaseCountsEvenWhenRefusedUntilTheDayChanges) {
    const TestPlayer player({{"Product", Tsv("product_id; 5")}, {"Attendance", Tsv("EventId Day; 1 1")}});
    // The pointer is kept across the answers below, so the purchase counts have to be updated in
    // place and not by replacing the item.
    const DataShopItem* product = player.Get<SubPlayerData_Shop>().GetItem(5);
    // Status 408 is a refusal, yet the count of 2 is taken over. The key is spelled
    // "pruchaseHistory" in the protocol, as in the login record, and holds a single object here
    // but a list when the day changes.
    player.Receives<PacketEnum::BuyProduct>(R"({"status":408,"pruchaseHistory":{"product_id":5,"buyCnt":2}})");
    EXPECT_EQ(product->buyCount, 2);

    // Product 5 is listed without a buyCnt, which reads as 0 and so undoes the 2 from before.
    // Attendance and the clan skill come in the same answer and must reach their own stores.
    player.Receives<PacketEnum::DailyChanged>(R"({"pruchaseHistory":[{"product_id":5}],
        "attendance":{"1":{"canReward":1}},"clanSkillInfo":{"isDone":true}})");
    EXPECT_EQ(product->buyCount, 0);
    EXPECT_TRUE(player.Get<SubPlayerData_ClanSkill>().IsDone());
    EXPECT_TRUE(player.Get<SubPlayerData_Attendance>().GetAttendanceInfo(1)->CanReward());
    player.Receives<PacketEnum::Attendance>(R"({"attendance":{"1":{"canReward":0}}})");
    EXPECT_FALSE(player.Get<SubPlayerData_Attendance>().GetAttendanceInfo(1)->CanReward());
}

TEST(Executors, APollReplacesEventsAndOffersButKeepsAFlagThatItLacks) {
    const TestPlayer player;
    // Listens from before the first poll, so that the count of 2 at the end means one call for
    // each poll.
    Heard polls(OnPollingStatusApplied());
    player.Receives<PacketEnum::PollingStatus>(R"({"flagsStatus":{"couponOnOff":true},"summonFestivalPackage":{"1":{}},
        "hotTimeInfo":{"1":{"end":1800000000000}}})");
    EXPECT_TRUE(player.Get<SubPlayerData_Event>().GetOpenEvent(eHotTime::Summon));
    EXPECT_EQ(player->summonFestivalPackage->size(), 1u);

    // The two maps are sent empty and so replace the old ones. The flags are not sent at all, so
    // the option they switched on has to stay on.
    player.Receives<PacketEnum::PollingStatus>(R"({"summonFestivalPackage":{},"hotTimeInfo":{}})");
    EXPECT_FALSE(player.Get<SubPlayerData_Event>().GetOpenEvent(eHotTime::Summon));
    EXPECT_TRUE(player->summonFestivalPackage->empty());
    EXPECT_TRUE(player.Get<SubPlayerData_GameOption>().ShowCardPackLink);
    EXPECT_EQ(polls.times, 2);
}

TEST(Executors, APassIsListedOpenedAndAdvanced) {
    const TestPlayer player;
    const auto& passes = player.Get<SubPlayerData_EventPass>();
    Heard actions(passes.OnEventPassAction);
    player.Receives<PacketEnum::MultiEventPassList>(
        R"({"passList":[{"id":4}],"multiEventPassRedDotInfo":{"mission":[4]}})");
    EXPECT_TRUE(passes.HasAnyActivePassRedDot());
    player.Receives<PacketEnum::MultiEventPassInfo>(R"({"passInfo":{"id":4},"premiumPass_2":[1],"point":3})");
    // Only the point and premiumPass_1 are sent. The point goes from 3 to 9, while premiumPass_2
    // must keep the [1] that the info answer brought.
    player.Receives<PacketEnum::MultiEventPassReward>(R"({"passId":4,"point":9,"premiumPass_1":[2]})");

    const MultiEventPassDetailDto& pass = *passes.GetPassDetail(4);
    EXPECT_EQ(pass.point, 9);
    EXPECT_THAT(pass.premiumPass_1, ElementsAre(2));
    EXPECT_THAT(pass.premiumPass_2, ElementsAre(1));
    // Three answers came in but just two actions are expected: the reward changes the pass without
    // raising OnEventPassAction.
    EXPECT_THAT(actions.carried, ElementsAre(std::tuple(EventPassActionType::List, ActionPhase::AfterReceive),
                                             std::tuple(EventPassActionType::Info, ActionPhase::AfterReceive)));
}

TEST(Executors, OnlyAGamesOwnAnswerEmptiesItsRanking) {
    const TestPlayer player;
    const auto& games = player.Get<SubPlayerData_NewYearInfo>();
    // Reads both stores anew on each call, since an answer may replace the objects behind them.
    // Signed sizes let the pairs be compared with plain ints.
    const auto lines = [&] {
        return std::pair(std::ssize(games.TeamBattleInfo()->teamARankers), std::ssize(games.BagInfo()->entries));
    };
    player.Receives<PacketEnum::NewyearTeamMatchInfo>(R"({"teamBattleInfo":{"teamARankers":[{"uid":2}]}})");
    player.Receives<PacketEnum::NewyearLuckyPouchInfo>(R"({"newYearBagInfo":{"entries":[{"uid":2}]}})");
    // The general answer carries both games without any lists. Taking those as empty rankings
    // would wipe the one line that each game's own answer has just brought.
    player.Receives<PacketEnum::NewyearInfo>(R"({"newyearInfo":{"teamBattleInfoDto":{},"bagInfoDto":{}}})");
    EXPECT_THAT(lines(), testing::Pair(1, 1));

    // The same missing lists now come from the games' own commands, and here they do mean that
    // nobody is ranked.
    player.Receives<PacketEnum::NewyearTeamMatchInfo>(R"({"teamBattleInfo":{}})");
    player.Receives<PacketEnum::NewyearLuckyPouchInfo>(R"({"newYearBagInfo":{}})");
    EXPECT_THAT(lines(), testing::Pair(0, 0));
}

TEST(Executors, ScreensThatWaitHearEvenOfAnEmptyAnswer) {
    const TestPlayer player;
    // A screen that has sent a request waits for this event to go on, so an answer without content
    // must raise it too.
    Heard actions(player.Get<SubPlayerData_NewYearInfo>().OnNewYearAction);
    player.Receives<PacketEnum::NewyearInfo>("{}");
    player.Receives<PacketEnum::NewyearTeamMatchInfo>("{}");
    player.Receives<PacketEnum::NewyearLuckyPouchInfo>("{}");
    player.Receives<PacketEnum::NewyearLuckyPouchStart>("{}");
    player.Receives<PacketEnum::NewyearLuckyPouchOpen>("{}");
    player.Receives<PacketEnum::NewyearLuckyPouchUpgrade>("{}");
    std::vector<std::string> heard;
    // The names are joined into one text, so a failure shows at once which action is missing or
    // out of order.
    for (const auto& [type, phase] : actions.carried) heard.push_back(PrintValue(type));
    EXPECT_EQ(Join(heard, " "), "Info TeamMatchInfo LuckyPouchInfo LuckyPouchStart LuckyPouchOpen LuckyPouchUpgrade");

    Heard payments(player.Get<SubPlayerData_AccumPaymentInfo>().OnAccumPaymentAction);
    player.Receives<PacketEnum::AccumPaymentInfo>("{}");
    player.Receives<PacketEnum::AccumPaymentReward>("{}");
    EXPECT_THAT(payments.carried, ElementsAre(std::tuple(AccumPaymentActionType::Info, ActionPhase::AfterReceive),
                                              std::tuple(AccumPaymentActionType::Reward, ActionPhase::AfterReceive)));

    // This event is not reached through a store of the player but through a free function, so the
    // listener is set up without him.
    Heard rewards(OnStarRoadRewardApplied());
    player.Receives<PacketEnum::GetStarRoadReward>("{}");
    EXPECT_EQ(rewards.times, 1);
}
