// A player's way through the stages, with his dragons and decks.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/NotiInfoId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/account/SubPlayerData_Noti.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/dragons/SubTable_Awaken.h"
#include "client/data/tables/dragons/SubTable_AwakenPoint.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/events/SubTable_Attendance.h"
#include "client/data/tables/summons/SubTable_DragonSummon.h"
#include "client/data/tables/summons/SubTable_SlotMachineResult.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/DragonCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "client/net/commands/RuneCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/StageCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/net/commands/SummonCommands.h"
#include "client/net/commands/TreasureCommands.h"
#include "localserver/dragons/Stats.h"
#include "localserver/realm/Calendar.h"
#include "tests/OnlineTest.h"

namespace {

using enum PacketEnum;
using testing::IsEmpty;
using testing::SizeIs;

// A std::string, so that it can be Begin's default argument and go straight into the commands'
// fields.
const std::string kCampaign = WorldId::Campaign;

// This reads the client's copy, which follows from the server's answers. Kept() reads the account
// that the server holds. A test that checks both therefore proves that a change was made and also
// told.
const SubPlayerData_GameInfo& Progress() { return MyPlayerData().Get<SubPlayerData_GameInfo>(); }

// googletest builds a new fixture for each test, so no test sees what another has done to the
// account. Sums such as 50 tickets, 100 gems or 2000 gold below start from what this fresh player
// owns.
class PlayTest : public OnlineTest {
protected:
    PlayTest() { QuickStart(); }

    // The work runs straight on the server's account, with no command and no answer. The client's
    // copy may be behind afterwards, so a test has to send a command or log in again before it
    // relies on MyPlayerData().
    void Changes(const std::function<void(Account&)>& work) { server->GetRealm().Change(MyPlayerData().uid, work); }
    // Stages count from 0: whoever wins index 0 has a max clear stage of 1 and may then begin
    // index 1. The command carries the deck's index, and the server remembers it as the world's
    // chosen team.
    eStatus Begin(int32_t stage, int32_t deck = 0, std::string world = kCampaign) {
        return Ask<BeginStage>({.mode = std::move(world), .index = stage, .deckIndex = deck})->GetResult();
    }
    /// As the main mode does, whose report holds more than the command's own record.
    auto Win(int32_t stage) { return Ask<FinishStage>({.mode = kCampaign, .index = stage, .success = true}); }
    // The server's count. ValueOr instead of At lets a test ask for a line that he may not own.
    int32_t Has(std::string_view dragon) const { return Kept().dragons.ValueOr(dragon).count; }
};

TEST_F(PlayTest, AWonStagePaysOnceAndLeadsToTheNext) {
    ASSERT_EQ(Begin(0, 1), eStatus::Success);
    EXPECT_EQ(Progress().GetTeamPresetID(kCampaign), 1);
    // Item 20000 is the slot ticket: he starts with 50, and these 5 make the 55 that are counted
    // below. Beginning a campaign stage takes none.
    EXPECT_EQ(Win(0)->rewardAssets, (std::vector<ItemInfo>{{20000, 5}}));
    EXPECT_EQ(std::pair(Progress().GetMaxClearStage(kCampaign), Progress().StarRoadGauge()), std::pair(1, 1));
    EXPECT_EQ(Kept().Count(AssetId::Asset_SlotTicket), 55);

    // The first report has closed the fight, so a second one finds nothing to finish and pays
    // nothing. The four refusals that follow differ in cause: no open fight, a stage already
    // behind him, a team index that doesn't exist, and a world that is still closed.
    EXPECT_EQ(Win(0)->GetResult(), eStatus::InvalidState);
    EXPECT_EQ(Begin(0), eStatus::NotMatchStageIdx);
    EXPECT_EQ(Begin(1, 9), eStatus::NotEnoughTeamPreset);
    EXPECT_EQ(Begin(0, 0, WorldId::AncientRuin_Fire), eStatus::NotOpen);
    EXPECT_EQ(Begin(1), eStatus::Success);
    // The restart comes between Begin and Win on purpose: the begun fight has to be stored with
    // the account, or the report after the new login would be refused as InvalidState.
    RestartServer();
    LogInAgain();
    EXPECT_EQ(Win(1)->GetResult(), eStatus::Success);
    EXPECT_EQ(Progress().GetMaxClearStage(kCampaign), 2);
    // Two wins are booked, index 0 and index 1. The refused repeat of stage 0 adds nothing, and
    // the first win is still counted after the restart.
    EXPECT_EQ(Kept().Done(Deed::StageClear, PeriodOf(Every::Day, server->GetRealm().Now())), 2);
}

// Merges that the client makes by itself wait in ClientCombineList and travel with whatever
// command goes out next. Here that command is a FinishStage without a fight, which must fail, and
// the merges have to be booked nevertheless.
TEST_F(PlayTest, MergesOnTheFieldAreBookedAlsoWithARefusedCommand) {
    Order("give 39000 9");
    const auto merge = [this](std::vector<CombineInfo> merges) {
        ChangePlayerData().Get<SubPlayerData_Character>().ClientCombineList = std::move(merges);
        EXPECT_EQ(Ask<FinishStage>()->GetResult(), eStatus::InvalidState);
    };
    // Two dragons make one of the next grade, and the entries are worked off in order. Of 9
    // common_00, 4 become 2 common_01; those 2 become 1 common_02; 2 more common_00 make 1
    // common_01. That leaves 9 - 4 - 2 = 3, 2 - 2 + 1 = 1, and 1. The second entry would have
    // nothing to use if it came first.
    merge({{"common_00", 2}, {"common_01", 1}, {"common_00", 1, true}});
    EXPECT_EQ(std::tuple(Has("common_00"), Has("common_01"), Has("common_02")),
              std::tuple(3, 1, 1));  // no clan, no luck
    // Now the refusal comes from an order and no longer from the command itself, so the merges
    // must be booked before or apart from the place where such an order takes effect.
    Order("refuse any InvalidState");
    // The list claims more than he has. Of five merges the 3 common_00 allow one, which leaves 1
    // and raises common_01 from 1 to 2. The count of zero, the last common grade, a line that
    // isn't common and an unknown id change nothing, and they don't spoil the entry before them.
    merge({{"common_00", 5}, {"common_00", 0}, {"common_09", 1}, {"uncommon_000", 1}, {"nobody", 1}});
    EXPECT_EQ(std::tuple(Has("common_00"), Has("common_01")), std::tuple(1, 2));
}

TEST_F(PlayTest, AMergeIsToldAlsoWhenNewDragonsMakeUpForIt) {
    Order("give 39000 2");
    LogInAgain();
    // This second gift comes after the login, so the server holds 4 while the client still
    // believes in 2.
    Order("give 39000 2");
    SubPlayerData_Character& dragons = ChangePlayerData().Get<SubPlayerData_Character>();
    // The reference is read again after Begin, so the answer has to update this object in place.
    DataEvolutionSet& line = *dragons.Get_DataEvolutionSet("common_00");
    // The client takes its two dragons off at once and stands at 0. The server books the same
    // merge as 4 - 2 = 2, which is the number it told at login. An answer that left out counts
    // equal to the last one told would leave the client at 0.
    line.Apply_Remove_Count(2);
    dragons.ClientCombineList = {{"common_00", 1}};
    ASSERT_EQ(Begin(0), eStatus::Success);
    EXPECT_EQ(std::pair(line.count, Has("common_00")), std::pair(2, 2));
}

// The first healing leaves 200 gold, less than the second one costs. The refused healing must
// leave the dragon as tired as it was, so the attack count is checked as well as the status.
TEST_F(PlayTest, HealingCostsWhatThePanelSays) {
    Changes([](Account& account) { account.dragons.At("uncommon_000").wasAttackCount = 2; });
    const auto heal = [this] { return Ask<DragonHeal>({.evoSetIds = {"uncommon_000"}}); };
    EXPECT_EQ(heal()->healedDragonList.value().at(0).wasAttackCount, 0);
    EXPECT_EQ(Kept().Count(AssetId::Asset_Gold), 2000 - 1800);  // 180 seconds of 10
    Changes([](Account& account) { account.dragons.At("uncommon_000").wasAttackCount = 1; });
    EXPECT_EQ(heal()->GetResult(), eStatus::NotEnoughAsset);
    EXPECT_EQ(Kept().dragons.At("uncommon_000").wasAttackCount, 1);
}

TEST_F(PlayTest, ADeckTakesOnlyDragonsThatCanFightInIt) {
    Order("give 30001 1");
    const auto save = [this](std::vector<std::string> team, int32_t index = 2) {
        // Index 2 is the default because the test reads that team again after the login. The cases
        // that fail use the same index, so a refused deck that was stored anyway would show up
        // there.
        DeckInfo deck{kCampaign, index, "Wall"};
        for (const std::string& id : team)
            deck.deckSetting->push_back({.id = id, .slotIndex = -1, .cx = 7});  // as the editor
        return Ask<SaveDeck>({.deckInfo = deck})->GetResult();
    };
    // He owns uncommon_000 and, from the order above, uncommon_001. The saved sequence puts the
    // newer one first, so the last check also proves that his order is kept and not sorted.
    EXPECT_EQ(save({"uncommon_001", "uncommon_000"}), eStatus::Success);
    EXPECT_EQ(save({"uncommon_002"}), eStatus::InvalidDragon);
    EXPECT_EQ(save({"common_00"}), eStatus::InvalidDragon);
    EXPECT_EQ(save({"uncommon_001", "uncommon_001"}), eStatus::InvalidDragon);
    // Seven entries are one more than a team holds. They are all the same dragon too, but the
    // answer is NotEnoughSlot, so the size is judged before the repetition.
    EXPECT_EQ(save(std::vector<std::string>(7, "uncommon_001")), eStatus::NotEnoughSlot);
    EXPECT_EQ(save({}, 99), eStatus::NotEnoughTeamPreset);
    // Renaming is a command of its own and carries no dragons. The team saved above must survive
    // it, which the comparison after the login checks.
    EXPECT_TRUE(Ask<ChangeDeckName>({.worldId = kCampaign, .deckIdx = 2, .deckName = "Gate"}));

    LogInAgain();
    const auto deck = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(kCampaign, 2);
    EXPECT_EQ(deck->name, "Gate");
    EXPECT_EQ(deck->GetEvoSetIdList(), (std::vector<std::string>{"uncommon_001", "uncommon_000"}));
}

// The name of a team that was never renamed is made anew at login from the language, while a name
// of his own stays. Team 0 plays the first part, team 2 the second. The shown number is the index
// plus one.
TEST_F(PlayTest, ATeamThatHeHasNotNamedSpeaksHisLanguage) {
    EXPECT_TRUE(Ask<ChangeDeckName>({.worldId = kCampaign, .deckIdx = 2, .deckName = "Gate"}));
    std::vector<std::string> names;
    // English comes twice because the Korean default is put back after each login. The third login
    // finds it although the language is the same as before, so the renaming can't depend on a
    // change of language.
    for (const char* language : {"ko", "en", "en"}) {
        ReqLogin login = LoginOf();
        login.glang = language;
        Ask<Login>(login);
        names.push_back(Kept().FindDeck(kCampaign, 0)->deckName);
        Changes([](Account& account) { account.FindDeck(kCampaign, 0)->deckName = "1팀"; });  // from an older version
        EXPECT_EQ(Kept().FindDeck(kCampaign, 2)->deckName, "Gate");
    }
    EXPECT_THAT(names, testing::ElementsAre("1팀", "Team 1", "Team 1"));
}

TEST_F(PlayTest, ANewcomerIsCalledAKeeperInHisLanguage) {
    ReqLogin login = LoginOf(77);
    login.glang = "de";
    // The beginning alone is compared, which leaves room for something after the word.
    EXPECT_THAT(Ask<Login>(login)->user->nick, testing::StartsWith("Hüter"));
}

/// The client knows of it from any answer.
TEST_F(PlayTest, ANewDragonJoinsAllTeamsWithRoomThatFightNowOrLater) {
    // Two points on the star road bring uncommon_001 as a reward. The decks are prepared for three
    // cases: a second campaign team with one dragon, a second team for the giant with one dragon,
    // and a lair team that is full with six.
    Changes([](Account& account) {
        account.user.gameInfo.starRoadPoint = 2;
        const std::vector<DeckSetting> alone{{.id = "uncommon_000", .slotIndex = 1}};
        account.FindDeck(kCampaign, 1)->deckSetting = account.FindDeck(WorldId::DealBoss, 1)->deckSetting = alone;
        account.FindDeck(WorldId::DailyBoss_Fire, 0)->deckSetting->assign(6, alone[0]);
    });
    Ask<GetStarRoadReward>();
    std::vector<std::string> joined;
    for (const DeckInfo& deck : Kept().decks) {
        const auto team = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(deck.worldId, deck.deckIdx);
        // The decks that the server has changed are compared one by one with the client's, without
        // a new login, so the answer to the reward must have carried them.
        EXPECT_TRUE(team->IsSameTeam(deck)) << deck.worldId << deck.deckIdx;
        if (team->Contains("uncommon_001")) joined.push_back(deck.worldId + std::to_string(deck.deckIdx));
    }
    // DailyBoss_Fire0 is missing because it is full. DealBoss1 is missing although it has room: in
    // that world team 0 takes the new dragon, while in the campaign the second team that already
    // had a dragon gets it too.
    EXPECT_EQ(joined, (std::vector<std::string>{"Campaign0", "Campaign1", "DailyBoss_Neutral0", "DailyBoss_Water0",
                                                "DailyBoss_Tree0", "AncientRuin_Neutral0", "AncientRuin_Fire0",
                                                "AncientRuin_Water0", "AncientRuin_Tree0", "DealBoss0", "RankingPVP0",
                                                "FriendPVP0"}));
}

// In these worlds SaveDeck alone makes the saved index the chosen team. No fight is begun here,
// unlike in the campaign test above, where Begin sets it.
TEST_F(PlayTest, TheTeamThatWasSavedLastFightsTheGiantAndTheLeague) {
    for (const char* world : {WorldId::DealBoss, WorldId::RankingPVP}) {
        EXPECT_TRUE(Ask<SaveDeck>({.deckInfo = DeckInfo{world, 2, "Wall", {{{"uncommon_000"}}}}}));
        EXPECT_EQ(MyPlayerData().Get<SubPlayerData_GameInfo>().GetTeamPresetID(world), 2);
    }
}

/// Who has come far, and whose belongings strengthen each dragon.
struct FarPlayer : OnlineTest {
    // The base class takes the kind of player before QuickStart runs, since base classes are
    // constructed before the body of the constructor.
    FarPlayer() : OnlineTest(NewPlayer::Rich) { QuickStart(); }
};

TEST_F(FarPlayer, MeetsOthersWithWhatHisClientWorksOutAndNotWithWhatItSays) {
    // The client reports a million for each value of this dragon. If the server took that over,
    // the comparison below would miss its tolerance of 1e-6 by far.
    Ask<UpdateDragonStat>({.dragonStats = {{"uncommon_000", std::vector<double>(Stat::kCount, 1e6)}}});
    const Account player = Kept();
    const DragonStats stats(player);
    for (const auto& [id, dragon] : player.dragons) {
        const auto line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(id);
        // Server and client each work out the values from the same belongings, and the two results
        // must agree value by value. Whoever changes a formula on one side will see here for which
        // dragon they part.
        EXPECT_THAT(stats.Of(dragon).ToStat(), testing::Pointwise(testing::DoubleNear(1e-6), line->TotalStat.ToStat()))
            << id;
    }
}

// Each subject has dice of its own. The same seed must give the same ten slot rows whether or not
// an egg is rolled before each of them.
TEST_F(PlayTest, NoRestartRollsAgainAndNoOtherSubjectShiftsTheLuck) {
    const auto roll = [this](std::string_view subject) {
        int32_t row = 0;
        Changes([&](Account& account) {
            const auto& rows = account.Tables().Get<SubTable_SlotMachineResult>();
            // The rate of a row is its weight in the draw. The draw goes through Changes, so that
            // the moved dice are part of the account's change and are kept with it.
            row = account.Dice(subject).Pick(rows, &SubTableItem_SlotMachineResult::rate).id;
        });
        return row;
    };
    const auto rollTen = [&](std::string_view noise) {
        std::vector<int32_t> rows;
        for (int turn = 0; turn < 10; ++turn) {
            // Both runs restart the server at the same turn, so rows six to ten are rolled by a
            // server that has been started anew.
            if (turn == 5) RestartServer();
            if (!noise.empty()) roll(noise);
            rows.push_back(roll("slot"));
        }
        return rows;
    };
    Order("seed 7");
    const std::vector<int32_t> rows = rollTen("");
    Order("seed 7");
    EXPECT_EQ(rollTen("egg"), rows);
    // The order holds for a direct roll as well, so it acts on the dice of the subject "slot" and
    // not on the command RunSlot. Other tests use it to choose the row of their next spin.
    Order("next slot 10004");
    EXPECT_EQ(roll("slot"), 10004);
}

// The order counts stages from 1 as a player does, the commands from 0. With "stage 20" he has
// cleared 19, and the stage to begin has index 19.
TEST_F(PlayTest, AnOrderPutsHimAtAnyStageWithATeamForIt) {
    for (const int32_t stage : {1, 20, 240}) {
        Order("stage " + std::to_string(stage));
        LogInAgain();
        EXPECT_EQ(Progress().GetMaxClearStage(kCampaign), stage - 1);
        const auto team = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(kCampaign, 3);
        // At stage 1 the team has a single dragon, at the later ones it is full with six.
        EXPECT_THAT(team->EvosetIdList(), SizeIs(stage == 1 ? 1 : 6));
        EXPECT_EQ(Begin(stage - 1), eStatus::Success);
        // Of the three stages the last alone has runes open, so the order also opens what a player
        // of that stage would have reached.
        EXPECT_EQ(Progress().IsOpenContent("Rune"), stage == 240);
    }
}

TEST_F(PlayTest, ASpinPaysWhatItsRowSaysTimesItsTickets) {
    struct Case {
        std::string row;
        std::string_view type;
        int32_t value;  // for 4 tickets
    };
    // Stake index 2 costs 4 tickets, and a row's prize is multiplied by 4. The egg row thus pays 4
    // eggs, which lie together in one stack, as the count of the first stack below shows.
    for (const auto& [row, type, value] : {Case{"10002", "dragon", 12},
                                           {"10012", "gold", 6006},  // with what his first outfit adds
                                           {"10040", "egg", 4},
                                           {"10021", "gem", 20},
                                           {"10020", "energy", 40}}) {
        Order("next slot " + row);
        const auto spin = Ask<RunSlot>({.ticketIdx = 2});
        ASSERT_EQ(std::to_string(spin->tableId), row);
        EXPECT_EQ(std::pair(std::string_view(spin->rewards.at(0).rewardType), spin->rewards.at(0).rewardValue),
                  std::pair(type, value));
    }
    EXPECT_EQ(std::pair(Has("common_00"), Kept().eggs.begin()->second.count), std::pair(12, 4));
    // Five spins cost 20 of his 50 tickets, and the 40 energy are paid in the same tickets, which
    // leaves 70.
    EXPECT_EQ(Kept().Count(AssetId::Asset_SlotTicket), 50 - 5 * 4 + 40);
    // Index 7 is a valid stake that is too dear for 70 tickets, and the message names the asset he
    // lacks. Index 8 isn't a stake at all, so it is refused as a bad request.
    EXPECT_EQ(Ask<RunSlot>({.ticketIdx = 7})->message, AssetId::Asset_SlotTicket);
    EXPECT_EQ(Ask<RunSlot>({.ticketIdx = 8})->GetResult(), eStatus::BadRequest);
}

TEST_F(PlayTest, TheReelsShowAPrizeInManyWaysAndNeverAnotherOne) {
    struct Case {
        std::string row;
        eSlotItem prize;
        int64_t reels;      // that show it
        size_t leastLooks;  // in twenty spins
    };
    // Three rows of twenty spins each need more than the 50 tickets he starts with.
    Order("give 20000 200");
    // The looks are drawn at random and may repeat, so the test asks for a least number of
    // different ones and not for an exact one. Where all three reels show the prize there is just
    // one look.
    for (const auto& [row, prize, reels, leastLooks] : {Case{"10001", eSlotItem::Dragon, 1, 8},
                                                        {"10011", eSlotItem::Gold, 2, 3},
                                                        {"10003", eSlotItem::Dragon, 3, 1}}) {
        std::set<std::vector<int32_t>> looks;
        for (int turn = 0; turn < 20; ++turn) {
            Order("next slot " + row);
            looks.insert(Ask<RunSlot>()->results);
        }
        EXPECT_GE(looks.size(), leastLooks) << row;
        for (const auto& look : looks) {
            EXPECT_EQ(std::ranges::count(look, int32_t(prize)), reels) << row;
            const bool isTriple = look[0] == look[1] && look[1] == look[2];
            EXPECT_EQ(isTriple, reels == 3) << row;
        }
    }
}

TEST_F(PlayTest, ShieldsWithoutRoomBecomeSpins) {
    // After this gift there is room for one shield. The part of the prize that doesn't fit is paid
    // as 5 energy, and the answer lists both, so that the client can show them.
    Order("give 10004 2\nnext slot 10038");
    const auto spin = Ask<RunSlot>({.ticketIdx = 1});
    EXPECT_EQ(std::pair(spin->GetRewardCount("shield"), spin->GetRewardCount("energy")), std::pair(1, 5));
}

TEST_F(PlayTest, TheGoldenMachineSpinsForNothingAndAPortalOutlastsTheClient) {
    Order("next slot 10024");
    Ask<RunSlot>({.ticketIdx = 1});
    EXPECT_EQ(Progress().LuckySlotCnt(), 10);
    // Each of the ten free spins lowers the counter by one and takes no ticket. The one paid spin
    // had stake index 1, which costs 2, so 50 - 2 = 48 remain after all eleven.
    for (int left = 10; left > 0; --left) EXPECT_TRUE(Ask<RunSlot>()->IsHaveReward("uncommon"));
    EXPECT_EQ(std::pair(Progress().LuckySlotCnt(), Kept().Count(AssetId::Asset_SlotTicket)), std::pair(0, BigInt(48)));

    Order("next slot 10030");
    Ask<RunSlot>();
    RestartServer();
    // The portal's row has been spun, but the client has gone before using it. The next login must
    // hand the spin's result back, also from a server that was restarted in between.
    EXPECT_EQ(Ask<Login>(LoginOf())->slotResult.value().tableId, 10030);
}

TEST_F(PlayTest, AnEggCostsWhatItsPanelSaysUntilItHasHatched) {
    Order("give 40012 2\ngive 40012 1");
    std::vector<std::string> eggs;
    // The ids are noted before the first egg is opened, because opening removes a stack from the
    // account. Two gifts of the same kind make two stacks, of 2 and of 1.
    for (const auto& [id, egg] : Kept().eggs) eggs.push_back(id);
    const auto early = Ask<DragonEggOpen>({.id = eggs.at(0)});
    EXPECT_EQ(early->dragonOpenList.size(), 2);
    EXPECT_EQ(Kept().Count(AssetId::Asset_Gem), 100 - 7 * 2);  // an hour, and a block more
    // An hour is the whole hatching time, so the second stack opens for nothing and the gems stay
    // at 86. Its id is gone afterwards, and a second try finds no egg.
    Order("advance 3600");
    EXPECT_EQ(Ask<DragonEggOpen>({.id = eggs.at(1)})->dragonEggRemoveId, eggs.at(1));
    EXPECT_EQ(Kept().Count(AssetId::Asset_Gem), 100 - 7 * 2);
    EXPECT_EQ(Ask<DragonEggOpen>({.id = eggs.at(1)})->GetResult(), eStatus::NotExist);
}

TEST_F(PlayTest, HatchedEggsOfAKindWaitTogetherFromTheNextLoginOn) {
    // Four stacks have hatched after ten days: 100, 20 and 30 of one kind, and 1 of another. The
    // last gift comes after the wait and is still hatching.
    Order("give 40012 100\ngive 40012 20\ngive 40013 1\ngive 40012 30\nadvance 864000\ngive 40012 1");
    const std::string first = Kept().eggs.begin()->first;
    EXPECT_THAT(Kept().eggs, SizeIs(5)) << "his client holds their ids";
    LogInAgain();
    std::vector<int32_t> counts;
    for (const auto& [id, egg] : Kept().eggs) counts.push_back(egg.count);
    // The login adds 20 to 100. The 30 would make 150, which is too large for one stack, so they
    // stay apart. The other kind and the egg that hasn't hatched stay alone as well. The joined
    // stack keeps the id of its first part, which the last check uses to open all 120.
    EXPECT_THAT(counts, testing::ElementsAre(120, 1, 30, 1)) << "no stack is larger than one of a spin";
    EXPECT_EQ(Ask<DragonEggOpen>({.id = first})->dragonOpenList.size(), 120);
}

TEST_F(PlayTest, EggsThatThievesHaveLeftOfAStackStayWhenHeHasSeenTheTheft) {
    Order("give 40012 2");
    const std::string id = Kept().eggs.begin()->first;
    // The flag says that the client opens an egg that isn't real. The answer then names no stack
    // to remove, and the real one under this id has to stay.
    EXPECT_EQ(Ask<DragonEggOpen>({.id = id, .fakeEgg = true})->dragonEggRemoveId, "");
    EXPECT_TRUE(Kept().eggs.Contains(id));
}

TEST_F(PlayTest, TwoOfTheLastGradeMakeARareDragonThatJoinsTheDeckOnce) {
    Order("give 39009 5\nnext merge uncommon_002");
    // This command is for the last common grade, which turns into an uncommon dragon. Lower grades
    // are refused here with InvalidDragon, as the last check shows with common_08.
    const auto merge = Ask<DragonMerge>({.evoSetId = "common_09", .count = 1});
    EXPECT_EQ(merge->mergeResultList.at(0).evoSetId, "uncommon_002");
    EXPECT_TRUE(merge->mergeResultList.at(0).isNew && merge->mergeResultList.at(0).isEnter);
    EXPECT_EQ(merge->deckInfo.value().deckSetting.value().back().id, "uncommon_002");
    Order("next merge uncommon_002");
    EXPECT_FALSE(Ask<DragonMerge>({.evoSetId = "common_09", .count = 1})->deckInfo);
    // Each merge takes two, so 5 - 2 - 2 = 1 is left, too few for a third. The first uncommon_002
    // is the dragon itself and adds no copy; the second counts as one copy. It doesn't enter the
    // deck again, so that answer has no deck.
    EXPECT_EQ(std::pair(Has("common_09"), Has("uncommon_002")), std::pair(1, 1));
    EXPECT_EQ(Ask<DragonMerge>({.evoSetId = "common_09", .count = 1})->GetResult(), eStatus::NotEnough);
    EXPECT_EQ(Ask<DragonMerge>({.evoSetId = "common_08", .count = 1})->GetResult(), eStatus::InvalidDragon);
}

TEST_F(PlayTest, LevelsCostWhatTheClientHasCountedAndEndAtTheLimit) {
    Order("give 10000 1000000");
    const auto& dragon = *MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet("uncommon_000");
    // The price has to be read before the command, since it depends on the level, and the answer
    // changes this same dragon.
    const BigInt price = dragon.MajorDataCharacter()->Get_LevelUpCostTotalAsset(9)->Count();
    const BigInt before = Kept().Count(AssetId::Asset_Gold);
    ASSERT_TRUE(Ask<DrageonLevelUp>({.evoSetId = "uncommon_000", .upgradeCount = 9}));
    EXPECT_EQ(std::pair(dragon.Level(), Kept().Count(AssetId::Asset_Gold)), std::pair(10, before - price));
    // From level 10 on, 21 more would be 31, which is past the limit.
    EXPECT_EQ(Ask<DrageonLevelUp>({.evoSetId = "uncommon_000", .upgradeCount = 21})->GetResult(),
              eStatus::DragonMaxLevel);
}

TEST_F(PlayTest, TheStarRoadPaysEachStepOnceAndHasteAddsUp) {
    Changes([](Account& account) { account.user.gameInfo.starRoadPoint = 3; });
    // The server remembers how far it has paid. Three points mean three rewards, and asking again
    // with the same points gives an empty list and no error.
    EXPECT_THAT(Ask<GetStarRoadReward>()->rewards, SizeIs(3));
    EXPECT_THAT(Ask<GetStarRoadReward>()->rewards, IsEmpty());
    EXPECT_TRUE(Progress().IsOpenContent("AutoMerge"));
    Changes([](Account& account) { account.user.gameInfo.starRoadPoint = 30; });
    Ask<GetStarRoadReward>();
    EXPECT_THAT(Kept().mails,
                testing::Not(testing::Contains(testing::Field(&MailInfo::typeId, int32_t(MailType::Shop)))))
        << "the choice of a dragon is a gift here";

    Order("give 10010 5\ngive 10011 5");
    EXPECT_TRUE(Ask<UseTimeScaleTicket>({.count = 1, .itemId = 10010}));
    EXPECT_TRUE(Ask<UseTimeScaleTicket>({.count = 2, .itemId = 10010}));
    // The haste of the other ticket is still running, and two different kinds don't mix.
    EXPECT_EQ(Ask<UseTimeScaleTicket>({.count = 1, .itemId = 10011})->GetResult(), eStatus::CannotUse);
    // One ticket and then two of the same kind add up: 3 times 600 seconds, in milliseconds. The
    // comparison is exact and holds while the server's clock stands still between the commands.
    EXPECT_EQ(Kept().user.gameInfo.speedUpFinishedTime, Kept().Now() + 1800 * 1000);
}

TEST_F(PlayTest, EachStepOfTheTutorialPaysOnceAndStagesItsSpins) {
    Changes([](Account& account) { account.user.gameInfo.tutorialIdx = 100000; });
    EXPECT_EQ(Ask<RunSlot>({.tutorialIdx = 10002})->tableId, 10002);
    // During this step the index that the client sends is the row it wants to see, and the server
    // grants it. The repeated 10001 must be granted twice.
    for (const int32_t result : {10001, 10001, 10003})  // he closes the game after the first, and begins the step anew
        EXPECT_EQ(Ask<RunSlot>({.tutorialIdx = result})->tableId, result);
    Order("next slot 10004");
    // After its one time the staged row no longer counts, and the spin falls back to the usual
    // dice, where the order has put 10004.
    EXPECT_EQ(Ask<RunSlot>({.tutorialIdx = 10003})->tableId, 10004) << "the big win comes once";
    constexpr int32_t kToNest = 10030, kToTreasure = 10031;
    Order("give 20000 100");
    // The rolls are random, so one spin would prove little. A hundred make it likely that a row
    // which leads out of this step would show itself.
    for (int spin = 0; spin < 100; ++spin)
        EXPECT_THAT(Ask<RunSlot>({.tutorialIdx = 10001})->tableId, testing::Not(testing::AnyOf(kToNest, kToTreasure)));
    Changes([](Account& account) { account.Did(Deed::CommonMerge); });
    EXPECT_TRUE(Ask<TutorialComplete>({.tutorialIdx = 100000, .tutorialStep = 8})->reward);
    EXPECT_FALSE(Ask<TutorialComplete>({.tutorialIdx = 100000, .tutorialStep = 8})->reward);
    // Step 4 lies before step 8, which has been paid. Going back to it brings nothing more.
    EXPECT_FALSE(Ask<TutorialComplete>({.tutorialIdx = 100000, .tutorialStep = 4})->reward);
}

TEST_F(PlayTest, CopiesMakeStarsAndEssenceMakesSkills) {
    Order("give 30000 200\ngive 10016 100000\ngive 10007 1000");
    // A function and not a kept value, because each command changes the dragon and the checks need
    // its state afterwards.
    const auto dragon = [this] { return Kept().dragons.At("uncommon_000"); };
    EXPECT_TRUE(Ask<DragonEvolution>({.evoSetId = "uncommon_000"})->isNew);
    EXPECT_LT(dragon().count, 200);
    // The evolution has opened the story reward with index 2. It pays once, and index 3 belongs to
    // an evolution that he hasn't reached.
    EXPECT_EQ(Ask<UpdateDragonStoryReward>({.evoSetId = "uncommon_000", .index = 2})->rewardAssets.size(), 1);
    EXPECT_FALSE(Ask<UpdateDragonStoryReward>({.evoSetId = "uncommon_000", .index = 2}));
    EXPECT_FALSE(Ask<UpdateDragonStoryReward>({.evoSetId = "uncommon_000", .index = 3}));
    EXPECT_TRUE(Ask<DrageonSkillLevelUp>({.evoSetId = "uncommon_000", .index = 0, .upgradeCount = 2}));
    EXPECT_EQ(dragon().skillLv.at(0), 3);
    EXPECT_EQ(Ask<DragonAwaken>({.evoSetId = "uncommon_000"})->GetResult(), eStatus::InvalidDragon);
    // Awakening needs evolution 7, which is set by hand here; the same command was refused just
    // before.
    Changes([](Account& account) { account.dragons.At("uncommon_000").evolution = 7; });
    EXPECT_TRUE(Ask<DragonAwaken>({.evoSetId = "uncommon_000"}));
    EXPECT_EQ(dragon().awaken, 1);
}

TEST_F(PlayTest, CopiesOfWhoHasLearntAllBecomeDreamStones) {
    const auto last = Tables().Get<SubTable_Awaken>().Rows().back();
    const SubTableItem_EvolutionSet& line = *Tables().Get<SubTable_EvolutionSet>().Get_Item("uncommon_000");
    const int32_t worth = Tables().Get<SubTable_AwakenPoint>().Get_ItemByRarity(line.rarityId, line.attribute)->point;
    // Rounded up, since copies can't be split. If 100 points were needed and a copy were worth 30,
    // this would give 129 / 30 = 4 copies.
    const int32_t needed = (last.needPoint + worth - 1) / worth;
    Changes([&](Account& account) {
        account.Give({30000, 1});
        DragonInfo& dragon = account.dragons.At("uncommon_000");
        // The dragon stands one step before its last awakening and has ten copies more than that
        // step takes, so those ten are what must turn into stones.
        dragon.evolution = 7, dragon.awaken = last.level - 1, dragon.count = needed + 10;
    });
    EXPECT_TRUE(Ask<DragonAwaken>({.evoSetId = "uncommon_000"}));
    EXPECT_EQ(Kept().Count(AssetId::Asset_AwakenStone), 10 * worth) << "those that were left";
    Order("give 30000 3");
    // Once all is learnt, new copies become stones as soon as they are given: 10 + 3 = 13, and the
    // count stays at 0.
    EXPECT_EQ(Kept().Count(AssetId::Asset_AwakenStone), 13 * worth);
    EXPECT_EQ(Kept().dragons.At("uncommon_000").count, 0);

    Changes([](Account& account) { account.dragons.At("uncommon_000").count = 2; });  // as older versions left them
    // Copies that are already in the account get no such moment, so the login exchanges them.
    LogInAgain();
    EXPECT_EQ(Kept().Count(AssetId::Asset_AwakenStone), 15 * worth);
    EXPECT_EQ(Kept().dragons.At("uncommon_000").count, 0);
}

TEST_F(PlayTest, EachOfThreeCandidatesComesOnceAndTheListIsNewTheNextDay) {
    OpenContent(ContentId::DragonSummon);
    Order("give 10002 5000");
    const auto circle = Ask<DragonSummonInfo>();
    ASSERT_THAT(circle->summonIdList, SizeIs(3));
    std::vector<int32_t> came;
    for (int turn = 0; turn < 3; ++turn) came.push_back(Ask<DragonSummon>()->summonId);
    // The summon picks among the candidates by chance, so the order isn't compared, just that each
    // came once.
    EXPECT_THAT(came, testing::UnorderedElementsAreArray(circle->summonIdList));
    BigInt left = 5100;
    for (const char* price :
         {ConfigId::FirstSummonGemCost, ConfigId::SecondSummonGemCost, ConfigId::ThirdSummonGemCost})
        left -= Tables().Get_ConfigInt(price);
    EXPECT_EQ(Kept().Count(AssetId::Asset_Gem), left);
    EXPECT_EQ(Ask<DragonSummon>()->GetResult(), eStatus::NoMore);
    // With the pass the circle is renewed for nothing after all three have come. On a circle from
    // which none has come it changes nothing, so the same ids must come back.
    EXPECT_THAT(Ask<DragonSummonReset>({.pass = true})->getList, IsEmpty());
    const std::vector<int32_t> untouched = Ask<DragonSummonInfo>()->summonIdList;
    EXPECT_EQ(Ask<DragonSummonReset>({.pass = true})->summonIdList, untouched);
    EXPECT_EQ(Kept().Count(AssetId::Asset_Gem), left) << "the clock's redraws are free";
    Ask<DragonSummonReset>();
    EXPECT_EQ(Kept().Count(AssetId::Asset_Gem), left - 20);
}

TEST_F(PlayTest, ADotSaysThatCandidatesWaitWhomHeHasNotSeen) {
    // The dot is worked out at login. The login itself mustn't count as having seen the
    // candidates; asking for DragonSummonInfo does.
    const auto isLit = [this] {
        LogInAgain();
        return MyPlayerData().Get<SubPlayerData_Noti>().Get(NotiInfoId::SUMMON_DRAGON)->IsRedDot();
    };
    EXPECT_FALSE(isLit());
    OpenContent(ContentId::DragonSummon);
    EXPECT_TRUE(isLit());
    Ask<DragonSummonInfo>();
    EXPECT_FALSE(isLit());
    Order("advance 86400");
    EXPECT_TRUE(isLit());
}

TEST_F(PlayTest, AWishStaysInTheCircleUntilItComes) {
    OpenContent(ContentId::DragonSummon);
    Order("give 10002 5000");
    const auto& row = Tables().Get<SubTable_DragonSummon>().Rows().back();
    // A wish names the item, while the circle lists the ids of table rows, so the two numbers of
    // this row must not be mixed up.
    Ask<DragonSummonSelect>({.id = row.itemId});
    for (int swap = 0; swap < 21; ++swap) Ask<DragonSummonReset>();
    EXPECT_THAT(Ask<DragonSummonInfo>()->summonIdList, testing::Contains(row.id)) << "also after a swap too many";
    Order("advance 86400");
    const std::vector<int32_t> circle = Ask<DragonSummonInfo>()->summonIdList;
    EXPECT_THAT(circle, testing::Contains(row.id));
    // Another candidate than the wished one is ordered, so that the wish is still open after this
    // summon.
    Order(fmt::format("next summon {}", *std::ranges::find_if(circle, [&](int32_t id) { return id != row.id; })));
    EXPECT_NE(Ask<DragonSummon>()->summonId, row.id);
    // A second wish is sent while the first hasn't come. The redrawn circle must still contain the
    // first.
    Ask<DragonSummonSelect>({.id = Tables().Get<SubTable_DragonSummon>().Rows().front().itemId});
    EXPECT_THAT(Ask<DragonSummonReset>()->summonIdList, testing::Contains(row.id))
        << "another has come, and he wishes anew";
}

TEST_F(PlayTest, ACalendarPaysOnceADay) {
    OpenContent(ContentId::Attendance);
    const auto claim = [this](int32_t day) {
        return Ask<PacketEnum::Attendance>({.attendanceKey = 1, .order = day})->GetResult();
    };
    // The two refusals of day 2 differ: here the day before it is missing, and below he has
    // already claimed something today.
    EXPECT_EQ(claim(2), eStatus::NotYet);
    EXPECT_EQ(claim(1), eStatus::Success);
    EXPECT_EQ(claim(2), eStatus::AlreadyProcessed);
    Order("advance 86400");
    EXPECT_EQ(Ask<DailyChanged>()->attendance.value().At(1).canReward, 1);
    EXPECT_EQ(claim(2), eStatus::Success);
    EXPECT_EQ(Ask<PacketEnum::Attendance>({.attendanceKey = 2, .order = 1})->GetResult(), eStatus::NotOpen);
}

TEST_F(PlayTest, ACalendarWaitsUntilItIsFullAndThenBeginsAnew) {
    OpenContent(ContentId::Attendance);
    for (const int32_t key : {1, 1001}) {
        const auto days = std::ssize(server->GetRealm().Tables().Get<SubTable_Attendance>().Get_Item(key));
        for (int32_t day = 1; day <= days; ++day) {
            EXPECT_TRUE(Ask<PacketEnum::Attendance>({.attendanceKey = key, .order = day})) << key << ": " << day;
            // Two days pass between claims. A day on which he stays away costs him nothing, as the
            // calendar moves on by claims and not by dates. After the last one the order is back
            // at 0.
            Order("advance 172800");
        }
        EXPECT_EQ(Ask<AttendanceInfo>()->attendance->At(key).order, 0);
    }
}

TEST_F(PlayTest, ALairCostsAKeyOnlyOnceItIsWonAndIsThenSwept) {
    Order("stage 60");
    const std::string lair = WorldId::DailyBoss_Fire;
    const auto finish = [&](bool hasWon) { return Ask<FinishStage>({.mode = lair, .success = hasWon})->rewardAssets; };
    EXPECT_EQ(Ask<SkipDailyBoss>({.worldId = lair, .count = 1})->GetResult(), eStatus::NotYet);
    EXPECT_EQ(Begin(1, 0, lair), eStatus::NotMatchStageIdx);
    Begin(0, 0, lair);
    EXPECT_THAT(finish(false), IsEmpty());
    Begin(0, 0, lair);
    // The key is taken with the victory. The lost fight above must have left his three keys alone,
    // or the sweep for two after this win would fail.
    EXPECT_EQ(finish(true), (std::vector<ItemInfo>{{10016, 100}}));
    EXPECT_EQ(Ask<SkipDailyBoss>({.worldId = lair, .count = 2})->rewardAssets, (std::vector<ItemInfo>{{10016, 200}}));
    EXPECT_EQ(Ask<SkipDailyBoss>({.worldId = lair, .count = 1})->message, AssetId::Asset_DailyBossTicket);
    // Index 1 was refused earlier as the wrong stage. Now it is the right one, and what stops him
    // is the lack of keys.
    EXPECT_EQ(Begin(1, 0, lair), eStatus::NotEnoughAsset);
}

// The fight begins a minute before 08:00 UTC, where the game's day changes, and is won a minute
// after it. Its key belonged to the old day, so the fresh ones must not pay for it.
TEST_F(PlayTest, AFightThatEndsOnTheNextDayTakesNoneOfItsTickets) {
    const std::string lair = WorldId::DailyBoss_Fire;
    Order("stage 60");
    const auto keys = [this] { return Kept().Count(AssetId::Asset_DailyBossTicket).ToInt64(); };
    const auto win = [&](std::string_view day) {
        Order(fmt::format("clock {}T07:59:00Z", day));
        EXPECT_EQ(Begin(0, 0, lair), eStatus::Success);
        Order("advance 120");
        return Ask<FinishStage>({.mode = lair, .success = true})->GetResult();
    };
    const int64_t fresh = keys();
    EXPECT_EQ(win("2025-02-06"), eStatus::Success);
    EXPECT_EQ(keys(), fresh);
    Order("give 20001 3");
    EXPECT_EQ(win("2025-02-13"), eStatus::Success);
    // With three extra keys he has more than a new day would give him, so none are added. The
    // fight then does cost one: 3 - 1 = 2 above the usual number.
    EXPECT_EQ(keys(), fresh + 2) << "no new ones have come";
}

TEST_F(PlayTest, ASweepGivesUpNoFightButOneForItsOwnTickets) {
    const std::string lair = WorldId::DailyBoss_Fire;
    Order("stage 60");
    EXPECT_EQ(Begin(0, 0, lair), eStatus::Success);
    EXPECT_TRUE(Ask<FinishStage>({.mode = lair, .success = true}));
    // The fight that is open during the sweep is in the campaign first and in the lair afterwards.
    // The campaign fight can still be won. The lair fight would need the same keys that the sweep
    // spends, so its report finds no open fight.
    for (const auto& [world, stage, end] :
         {std::tuple(kCampaign, 59, eStatus::Success), std::tuple(lair, 0, eStatus::InvalidState)}) {
        EXPECT_EQ(Begin(stage, 0, world), eStatus::Success);
        EXPECT_TRUE(Ask<SkipDailyBoss>({.worldId = lair, .count = 1}));
        EXPECT_EQ(Ask<FinishStage>({.mode = world, .index = stage, .success = true})->GetResult(), end) << world;
    }
}

// Open fights are kept by world: beginning one in the lair must not replace the one in the
// campaign, and both can then be finished in either order.
TEST_F(PlayTest, AStageThatIsWonBehindAWindowCountsAlsoWhereAnotherFightHasBegun) {
    const std::string lair = WorldId::DailyBoss_Fire;
    Order("stage 60");
    EXPECT_EQ(Begin(59), eStatus::Success);
    EXPECT_EQ(Begin(0, 0, lair), eStatus::Success);
    EXPECT_TRUE(Win(59));
    EXPECT_TRUE(Ask<FinishStage>({.mode = lair, .success = true}));
}

TEST_F(PlayTest, TheGiantRanksItsSlayersAndPaysThemWhenItsSeasonIsOver) {
    Order("stage 60");
    const int64_t lender = Ask<HelperFriendList>()->recommandFriendList.at(0).uid;
    const auto fight = [&](int32_t phase, const char* score) {
        EXPECT_EQ(Begin(0, 0, WorldId::DealBoss), eStatus::Success);
        ReqDealBossFinishGame report;
        report.helperUids = {lender};
        report.mode = WorldId::DealBoss;
        report.phase = phase;
        // The score goes through BigInt, since the second one has 23 digits and wouldn't fit into
        // 64 bits.
        BigInt::Parse(score, report.score);
        return Ask<FinishStage>(report)->rewardAssets.at(0).cnt;
    };
    EXPECT_FALSE(Ask<RankingCurrentSeasonList>({.end = 99})->myRankingInfo);
    const auto place = [this] { return Ask<RankingCurrentSeasonList>()->myRankingInfo.value().rankIndex; };
    // The declarators are evaluated from left to right, so the place is asked after the fight.
    // Before that fight he had no ranking at all.
    const int64_t firstPrize = fight(0, "500"), firstPlace = place();
    EXPECT_GT(fight(2, "99999999999999999999999"), firstPrize);
    // A smaller index is a better place. He rises, but the next check shows that the huge score is
    // not taken at its word.
    EXPECT_LT(place(), firstPlace);
    EXPECT_GT(place(), 50) << "whatever his client claims, stronger teams do more";
    // However large the requested range is, a list of 100 comes back.
    EXPECT_THAT(Ask<RankingCurrentSeasonList>({.end = INT32_MAX})->rankingList, SizeIs(100));
    const auto team = Ask<GetNetDeck>({.targetUid = MyPlayerData().uid, .worldId = WorldId::DealBoss});
    EXPECT_EQ(team->helperDragons.at(0).uid, lender);
    // Two fights and this sweep use up his tickets, so the next Begin is refused.
    EXPECT_TRUE(Ask<SkipDealBoss>({.count = 1}));
    EXPECT_EQ(Begin(0, 0, WorldId::DealBoss), eStatus::NotEnoughAsset);
    Order("advance 604800");
    const auto next = Ask<RankingCurrentSeasonList>({.end = 99});
    // The season's prize comes with the first question after its end and is then gone. In the new
    // season he has no ranking until he fights again.
    ASSERT_THAT(next->rewardAssets, SizeIs(1));
    EXPECT_LT(next->rewardAssets.at(0).cnt, 1000) << "what the first place has";
    EXPECT_FALSE(next->myRankingInfo);
    EXPECT_THAT(Ask<RankingCurrentSeasonList>()->rewardAssets, IsEmpty());
}

TEST_F(PlayTest, RunesAreSummonedMergedWornAndRaised) {
    OpenContent(ContentId::Rune);
    Order("give 10026 30\ngive 10022 1000000\ngive 90000 11");
    // It looks the data up at each call instead of holding a reference across the logins below.
    const auto& runes = []() -> const SubPlayerData_RuneInfo& { return MyPlayerData().Get<SubPlayerData_RuneInfo>(); };
    LogInAgain();
    const auto merged = Ask<RuneUpgrade>({.runeId = 90'000})->runeItemInfo.value().runeList;
    ASSERT_THAT(merged, SizeIs(2));
    EXPECT_EQ(std::pair(merged[0].count, merged[1].count), std::pair(int64_t{0}, int64_t{1}));  // 10 spare ones
    EXPECT_EQ(Ask<RuneUpgrade>({.runeId = 90'000})->GetResult(), eStatus::NotEnough);
    EXPECT_EQ(Ask<RuneEquip>({.runeId = 90'001})->runeSlotInfo.value().slotList.at(0).runeId, 90'001);
    EXPECT_EQ(Ask<RuneLevelUp>({.runeId = 90'001, .level = 5})->masteryInfo.value().sumLv, 6);
    EXPECT_EQ(Ask<RuneLevelUp>({.runeId = 90'001, .level = 21})->GetResult(), eStatus::ExceedLimit);

    EXPECT_EQ(Ask<RuneSummonLevelReward>({.summonLevel = 1})->GetResult(), eStatus::NotYet);
    EXPECT_EQ(Ask<RuneSummon>({.itemId = 10'026, .summonCount = 30})->summonInfo.value().summonCount, 30);
    EXPECT_EQ(runes().SummonCount(), 30);
    EXPECT_TRUE(Ask<RuneSummonLevelReward>({.summonLevel = 1}));
    // The 30 tickets are spent on the 30 runes, and the reward for summon level 1 brings 5 new
    // ones.
    EXPECT_EQ(Kept().Count(AssetId::Asset_RuneSummonTicket), 5);

    const auto mastery = [&] { return runes().MasteryInfo().value().sumLv; };
    const int32_t reckoned = mastery();
    EXPECT_GT(reckoned, 6) << "each new rune has a level";
    LogInAgain();
    // The first sum came with the answers to single commands, this one with a whole login. Both
    // ways must lead to the same number.
    EXPECT_EQ(mastery(), reckoned);
}

TEST_F(PlayTest, ManyRunesAtOnceCostWhatTheirButtonShows) {
    constexpr int32_t kSale = 33, kMany = 10;  // by which the price of one isn't whole
    OpenContent(ContentId::Rune);
    Order("give 10002 10000");
    LogInAgain();
    // The rate is set on the server behind the client's back. The client learns it from the answer
    // to the purchase, which is why its own price is worked out after paying.
    Changes([](Account& account) { account.runes.runeSummonInfo->saleRate = kSale; });
    const auto pay = [this] {
        const BigInt gems = Kept().Count(AssetId::Asset_Gem);
        EXPECT_TRUE(Ask<RuneSummon>({.itemId = AssetItemId::Gem, .summonCount = kMany}));
        return gems - Kept().Count(AssetId::Asset_Gem);
    };
    const BigInt paid = pay();
    const int32_t price = Tables().Get_ConfigInt(ConfigId::RuneSummonCost_Gem);
    // The rounding has to happen at the same point on both sides. At a price of 50, one rune would
    // cost 33.5: ten together make 335, but ten that are rounded up singly make 340.
    EXPECT_EQ(paid, MyPlayerData().Get<SubPlayerData_RuneInfo>().GetDiscountedGemCost(price, kMany)) << price;
}

TEST_F(PlayTest, TreasuresComeForTicketsAndRaiseTheirDragon) {
    OpenContent(ContentId::DragonSummon);
    EXPECT_EQ(Ask<DragonTreasureUpgrade>({.evoSetId = "uncommon_000"})->GetResult(), eStatus::NotEnough);
    Order("give 10037 1\ngive 80000 1");
    const auto dig = [this] { return Ask<DragonTreasureSummon>({.groupIndex = 1000, .multiple = 1}); };
    // The one ticket pays for one find, and the second try lacks the asset.
    EXPECT_THAT(dig()->summonResults, SizeIs(1));
    EXPECT_EQ(dig()->GetResult(), eStatus::NotEnoughAsset);
    // The same upgrade was refused above with NotEnough; the treasure 80000 from the order makes
    // the difference.
    EXPECT_TRUE(Ask<DragonTreasureUpgrade>({.evoSetId = "uncommon_000"})->dragonTreasureUpgrade.value().isSuccess);
    EXPECT_EQ(Kept().dragons.At("uncommon_000").treasureLevel, 1);
}

TEST_F(PlayTest, HuntsFindPolishWhereADragonWantsNoMoreOfItsTreasure) {
    constexpr int32_t kPolish = 10'039, kAll = 80'033, kHalf = 80'034;
    OpenContent(ContentId::DragonSummon);
    Order("give 10037 1000\ngive 30034 1");
    Changes([](Account& account) { account.dragons.At("uncommon_034").treasureLevel = 11; });
    int64_t polish = 0;
    // A hundred hunts of ten use up the thousand tickets.
    for (int hunt = 0; hunt < 100; ++hunt) {
        const auto found = Ask<DragonTreasureSummon>({.groupIndex = 1000, .multiple = 10});
        // Such a find still names the dragon whose treasure it would have been, but pays polish in
        // its place.
        for (const auto& find : found->summonResults)
            polish += !find.dragonId.empty() && find.rewardItems.at(0).itemId == kPolish;
    }
    EXPECT_GT(polish, 0);
    // The finds are random, yet these counts are exact, because a treasure stops coming once its
    // dragon needs no more of it. The dragon raised to level 11 wants fewer, so its treasure stops
    // at 3 and the other at 6.
    EXPECT_EQ(Kept().treasures.At(kAll).cnt, 6);
    EXPECT_EQ(Kept().treasures.At(kHalf).cnt, 3);
}

TEST_F(PlayTest, TheStallSellsNoTreasureThatItsDragonWantsNoMore) {
    constexpr int32_t kTrinkets = 10'040, kFeather = 80'043, kOfStall = 1082;
    Order(fmt::format("give {} 1000\ngive 30043 1", kTrinkets));
    const auto buy = [this] { return Ask<BuyProduct>({.product_id = kOfStall})->GetResult(); };
    EXPECT_EQ(buy(), eStatus::Success);
    EXPECT_EQ(Kept().treasures.At(kFeather).cnt, 1);
    // A week passes, so that the refusal below comes from the dragon's level and not from the
    // purchase before it.
    Order("advance 604800");
    Changes([](Account& account) { account.dragons.At("uncommon_043").treasureLevel = 30; });
    const BigInt trinkets = Kept().Count(AssetId::Asset_TreasureShard);
    EXPECT_EQ(buy(), eStatus::ExceedLimit);
    // The refused purchase must not have taken the price.
    EXPECT_EQ(Kept().Count(AssetId::Asset_TreasureShard), trinkets);
}

}  // namespace
