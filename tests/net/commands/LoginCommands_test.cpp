/*
 * Logs in with whole JSON answers and checks the player that results: his stores, red dots,
 * remembered account and settings. Answer takes the text through parsing and applying, as in a
 * real login, and returns the resulting status. The first login finds no player; a later one
 * replaces him, and tests hold pointers to the old one to see how long he lives. Rich supplies a
 * full answer at a fixed time, while short hand-written ones isolate a single rule. A usable login
 * needs a user with a gameInfo, which is why even the shortest successful answers contain both.
 */
#include "client/net/commands/LoginCommands.h"

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/Util/EncodeUtil.h"
#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/account/SubPlayerData_Noti.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/data/player/dragons/SubPlayerData_DragonTreasure.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/player/events/SubPlayerData_EventPass.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "client/platform/publisher/JLocalNotification.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "tests/RichLogin.h"
#include "tests/data/player/Dragons.h"
#include "tests/support/Allocations.h"

namespace {

// Opens up the inherited notiObj, so that the test can attach a dot to the marker itself.
struct MarkerWithADot : JNoti {
    using JNoti::notiObj;
    FIELDS(MarkerWithADot);
};
COMPONENT(MarkerWithADot);

// Starts the services before each test but makes no player; that is left to the first Answer. The
// stores are reached through the current player on every call, so My and IsLit speak of whoever is
// logged in at that moment.
struct Login : GameTest {
    Login() { StartServices(); }

    /// As the sender does, from the text on.
    static eStatus Answer(std::string_view json, const ReqLogin& request = {}) {
        const auto answer = ContentsPacketUtil::Parse("user/login", json).response;
        // Before the first login there is nobody to change, so Apply has to accept a null player
        // and make one.
        PlayerData* player = JPlayerDataManager::IsNull() ? nullptr : &ChangePlayerData();
        ContentsPacketUtil::Apply(PacketEnum::Login, player, request, *answer);
        // Asked only after Apply, from the answer itself: a status of 0 does not count as success
        // when the user is missing.
        return answer->GetResult();
    }
    static ResLogin Rich(int64_t uid = 7) { return RichLogin(Tables(), Utc("2026-03-04 05:00:00"), uid); }

    template <class Store> static const Store& My() { return MyPlayerData().Get<Store>(); }
    // The result of Get is dereferenced unchecked, so the key must name an existing node.
    static bool IsLit(std::string_view key) { return My<SubPlayerData_Noti>().Get(key)->IsRedDot(); }
    // Reads the stored preference directly instead of asking the code that wrote it. The entry
    // lies under the hash of its name and its value is encoded, so the same password and phase are
    // needed as when it was written.
    static std::string Remembered(std::string_view name) {
        return EncodeUtil::Decode(Preferences::GetString(EncodeUtil::Hash(name)), EncodeUtil::StoragePassword(),
                                  EncodeUtil::StoragePhase(), true);
    }
};

TEST(PlayersStores, AreMadeAndVisitedInThisOrder) {
    std::vector<std::string_view> names;
    for (const StoreClass* store : StoreClass::All()) {
        // Cuts off everything up to the first underscore. For a name without one, find gives npos,
        // npos + 1 wraps to 0, and the whole name is kept.
        const std::string_view name = store->name.substr(store->name.find('_') + 1);
        // Stores whose name begins with Test are passed over, so that they do not disturb the
        // list.
        if (!name.starts_with("Test")) names.push_back(name);
    }
    // The order is alphabetical. A new store has to be added here, and its place decides which
    // stores are filled before it.
    EXPECT_EQ(Join(names, " "),
              "AccumPaymentInfo AchievementGrowth Action Alchemy Asset AttackInfo Attendance Basic Character ClanRaid "
              "ClanSkill DailyBoss DailyPay DealBoss DragonEgg DragonTreasure Event EventPass FriendlyPVP Friendship "
              "GameInfo GameOption GoddessCloth NewYearInfo Noti PeriodicReset RaidInfo RankingPVP RankingReward "
              "RuneInfo Shop SingularEvent Stage");
}

TEST_F(Login, MakesThePlayerAndADummyBesideHim) {
    UseRealTables();
    const ResLogin rich = Rich();
    // These come from the request and not from the answer: ko and JP become language and country,
    // and the server's name is made of ko and Market.
    Answer(ToJson(rich), {.glang = "ko", .country = "JP", .store = "Market"});

    const PlayerData& me = MyPlayerData();
    EXPECT_EQ(std::tie(me.uid, me.sessionKey, me.nickname, me.friendCode),
              std::tie(rich.user->uid, rich.session_key, rich.user->nick, rich.user->friendCode));
    EXPECT_EQ(me.language + me.createdCountry + me.ServerId(), "koJPko_Market");
    // Local time is nine hours ahead here, 05:00 becoming 14:00. createdDateTime is the moment of
    // this login; the age of the account is kept apart in accountCreatedDateTime.
    EXPECT_EQ(me.ToLocalTime(me.createdDateTime), Utc("2026-03-04 14:00:00"));
    EXPECT_EQ(me.accountCreatedDateTime, Utc("2025-01-28 05:00:00"));
    EXPECT_EQ(JTimer::Instance()->Get_UTCNow(), me.createdDateTime);
    EXPECT_EQ(std::tie(me.symbolRank, me.symbolScore), std::tie(rich.symbolRank, rich.symbolScore));
    EXPECT_TRUE(me.CheckTimeLimitPackage());

    const auto dummy = JPlayerDataManager::DummyPlayerData();
    // Dividing by 10,000 gives 1 only for ids from 10,000 to 19,999, so the dummy's id is checked
    // by range and not by value.
    EXPECT_EQ(dummy->uid / 10'000, 1);
    EXPECT_EQ(dummy->ServerId(), "DEV_Unified");
    EXPECT_EQ(dummy->Get<SubPlayerData_Character>().Get_TotalStarCount(), 0);
}

TEST_F(Login, FillsEveryStoreThatTheAnswerSpeaksOf) {
    UseRealTables();
    const ResLogin rich = Rich();
    Heard initialized(JPlayerDataManager::OnPlayerDataInitialized());
    // Looks at the player while the event is being raised: he is already the current one, with his
    // uid, but his stores have not been filled. Listeners must not read the answer's data from
    // them yet.
    JPlayerDataManager::OnPlayerDataInitialized().Add(&initialized, [] {
        EXPECT_EQ(MyPlayerData().uid, 7);
        EXPECT_FALSE(My<SubPlayerData_GameInfo>().UserInfo());
    });
    Answer(ToJson(rich));
    EXPECT_EQ(initialized.times, 1);

    const auto& dragons = My<SubPlayerData_Character>();
    for (const auto& [id, line] : dragons.dataEvolSet_Dic) {
        // The full login gives the player every dragon set except those marked as limited, and
        // each owned one must already have power.
        const bool canBeOwned = line.SubTableItem().limited != 1;
        EXPECT_EQ(line.isHave && line.TotalPower > 0, canBeOwned) << id;
    }
    for (const DeckInfo& deck : rich.deckList) {
        // Each deck is looked up by world and index together, as one world can have several.
        EXPECT_TRUE(dragons.Get_DataTeamPreset(deck.worldId, deck.deckIdx)->IsSameTeam(deck)) << deck.worldId;
    }
    EXPECT_EQ(My<SubPlayerData_Asset>().GetAssetValue(AssetId::Asset_Gem), 50'000) << "free and paid ones";
    EXPECT_EQ(My<SubPlayerData_Asset>().GetAssetValue(AssetId::Asset_SlotTicket), rich.assetEnergyList[0].count);
    EXPECT_EQ(My<SubPlayerData_DragonEgg>().eggList.size(), rich.dragonEggList.size());
    EXPECT_EQ(My<SubPlayerData_DragonTreasure>().GetAll(), rich.treasureList);
    EXPECT_EQ(My<SubPlayerData_RuneInfo>().RuneList().size(), rich.runeInfo->runeItemInfo->runeList.size());
    EXPECT_EQ(My<SubPlayerData_GoddessCloth>().DressedDataCloth()->id, rich.tamerList.back().tamerId);
    EXPECT_EQ(My<SubPlayerData_GameInfo>().GetRanking(), rich.ranking);
    EXPECT_EQ(My<SubPlayerData_GameInfo>().GetLastLoginGapTime(), TimeSpan(2, 0, 0));
    EXPECT_GT(My<SubPlayerData_GameInfo>().GetGPS(), 0);
    EXPECT_EQ(My<SubPlayerData_Shop>().GetItem(rich.pruchaseHistory.at(0).product_id)->buyCount, 1);
    EXPECT_EQ(My<SubPlayerData_EventPass>().ActivePassList().size(), rich.multiEventPassList.size());
    EXPECT_TRUE(My<SubPlayerData_Event>().GetOpenEvent(EventItemType::RACE));
    EXPECT_TRUE(My<SubPlayerData_Event>().GetOpenEvent(eHotTime::Summon));
    for (const char* key : {"mail", "clan_attendance", "eventpass_multi_mission_2", "battle_pvp", "shop"}) {
        EXPECT_TRUE(IsLit(key)) << key;
    }
    for (const char* key : {"dragon", "star_road", "summon_dragon", "dragon_pass"}) EXPECT_FALSE(IsLit(key)) << key;

    // Works the stats out once more. If login filled a store with bonuses too late for the
    // dragons, some of them would change now and turn up in the list.
    ChangePlayerData().Get<SubPlayerData_Character>().ReflashDragonStat(false);
    EXPECT_THAT(dragons.reflashDragonList, testing::IsEmpty()) << "the stats had every bonus from the start";
}

TEST_F(Login, ANewPlayerHasNoDotForWhatHeDoesNotOwn) {
    UseRealTables();
    // The smallest login with a clock: the time is the same moment that Rich uses. Nothing is
    // owned, so no dot may be lit by a store that is merely empty.
    Answer(R"({"serverTime":1772600400000,"user":{"uid":1,"gameInfo":{}}})");
    for (const char* key : {"dragon", "tamer", "battle", "rune", "clan", "star_road", "event_group"}) {
        EXPECT_FALSE(IsLit(key)) << key;
    }
}

TEST_F(Login, TimesThatNoCalendarHasDoNotBreakItOff) {
    UseRealTables();
    ResLogin rich = Rich();
    // INT64_MAX milliseconds are some 292 million years. A conversion that throws would end the
    // login halfway and leave the remaining stores unfilled.
    rich.user->gameInfo.speedUpFinishedTime = rich.summonDragonNextResetTime = rich.symbolEndTime = INT64_MAX;
    rich.lastRewardGapTime = 1e300;
    rich.dragonEggList.at(0).protectionTime = INT64_MAX;
    for (auto& [kind, boost] : rich.hotTimeInfo) boost.end = INT64_MAX;
    for (EventInfo& event : rich.eventList) {
        // With the earliest start and the latest end the event has to count as running, so neither
        // limit may wrap round to the other side.
        event.startTime = INT64_MIN;
        event.endTime = INT64_MAX;
    }
    Answer(ToJson(rich));

    EXPECT_TRUE(My<SubPlayerData_GameInfo>().IsActiveGameSpeedUp());
    EXPECT_TRUE(My<SubPlayerData_Event>().GetOpenEvent(EventItemType::RACE));
    EXPECT_TRUE(My<SubPlayerData_Event>().GetOpenEvent(eHotTime::Summon));
    EXPECT_FALSE(SubPlayerData_Event::CalcOpenEventList().empty());
    EXPECT_EQ(My<SubPlayerData_Shop>().GetItem(rich.pruchaseHistory.at(0).product_id)->buyCount, 1) << "the last store";
}

TEST_F(Login, NormalPackagesAreOnOfferOnlyBesideAMapOfAnotherKind) {
    UseTables(DragonTables());
    const std::string normal =
        R"({"user":{"gameInfo":{}},"normalPackage":{"1":{"state":1,"openingSec":9000000000000}})";
    Answer(normal + "}");
    EXPECT_FALSE(MyPlayerData().CheckTimeLimitPackage());
    // An empty poll also goes through the offers and must not put the normal package on sale
    // either.
    ContentsPacketUtil::Apply<PacketEnum::PollingStatus>(&ChangePlayerData(), {}, {});
    EXPECT_FALSE(MyPlayerData().CheckTimeLimitPackage());
    // The weekly map is empty, yet its mere presence is enough to bring the normal package on
    // offer.
    Answer(normal + R"(,"weeklyPackage":{}})");
    EXPECT_TRUE(MyPlayerData().CheckTimeLimitPackage());
}

TEST_F(Login, RemembersTheAccountButANewOneStartsWithNoSettings) {
    UseTables(DragonTables());
    JMarketPlatform::Instance()->orlixPlayerId = 22;
    UserSettings::useAutoEggBreak.SetValue(true);
    // The stake in use is 1 and the one put aside is 3. The first login still has a lucky spin and
    // keeps 1; the next has none and goes back to 3.
    UserSettings::slotMachineMultiple.SetValue(1);
    UserSettings::slotMachineMultipleBackUp.SetValue(3);

    Answer(R"({"user":{"playerid":11,"gameInfo":{"luckySlotCnt":1}}})");
    EXPECT_FALSE(UserSettings::useAutoEggBreak.Value());
    EXPECT_EQ(UserSettings::slotMachineMultiple.Value(), 1) << "lucky spins keep their stake";
    // After a restart only what was really saved is left, so the ids below are read from storage
    // and not from memory.
    device.Restart();
    // What is stored as uid is the answer's playerid, 11; the second id, 22, was set on the market
    // platform above.
    EXPECT_EQ(Remembered("uid") + Remembered("orlixPlayerId"), "1122");
    Answer(R"({"user":{"gameInfo":{}}})");
    EXPECT_EQ(UserSettings::slotMachineMultiple.Value(), 3);

    // Choices that can be made before an account exists. They have to outlast the clearing that
    // isNew causes, and the restart after it.
    UserSettings::languageType.SetValue(eLanguage::German);
    UserSettings::isViewPermissionPopup.SetValue(true);
    UserSettings::audioSetting.SetValue({.master_BGM_On = false});
    JLocalNotification::IsEggPushOn.Set(false);
    Answer(R"({"user":{"playerid":12,"gameInfo":{}},"isNew":true})");
    EXPECT_FALSE(UserSettings::autoChallangeBoss.Value());
    device.Restart();
    EXPECT_EQ(UserSettings::languageType.Value(), eLanguage::German) << "the title's choice";
    EXPECT_TRUE(UserSettings::isViewPermissionPopup.Value());
    EXPECT_TRUE(Preferences::HasKey(UserSettings::audioSetting.Key));
    EXPECT_FALSE(JLocalNotification::IsEggPushOn);
    EXPECT_EQ(Remembered("uid"), "");
    EXPECT_EQ(UserSettings::slotMachineMultipleBackUp.Value(), 0);
}

TEST_F(Login, ThatIsRefusedOrNamesNoUserLeavesThePlayer) {
    UseTables(DragonTables());
    Answer(R"({"user":{"uid":1,"playerid":11,"gameInfo":{}}})");
    // Holding the pointer keeps the first player alive, so a new one could not turn up at the same
    // address and pass for him.
    const auto first = JPlayerDataManager::Root();
    // One answer is refused by its status, one has no user and one has a user without gameInfo.
    // All say isNew, so clearing the settings before checking the answer would lose the remembered
    // uid 11.
    for (const char* json : {R"({"status":417,"user":{"playerid":12,"gameInfo":{}},"isNew":true})",
                             R"({"status":0,"isNew":true})", R"({"user":{"playerid":12},"isNew":true})"}) {
        EXPECT_NE(Answer(json), eStatus::Success);
        EXPECT_EQ(JPlayerDataManager::Root(), first);
        EXPECT_EQ(Remembered("uid"), "11");
    }
}

TEST_F(Login, ASecondOneReplacesTheFirstAndWhatScreensKeptStaysReadable) {
    UseRealTables();
    Answer(ToJson(Rich()));
    const std::string id = Rich().dragonList.back().evoSetId;
    // Keep hands out pointers that hold the whole first player, not just the line or the node.
    auto line = MyPlayerData().Keep(My<SubPlayerData_Character>().Get_DataEvolutionSet(id));
    auto mail = MyPlayerData().Keep(My<SubPlayerData_Noti>().Get("mail"));
    const int32_t stars = line->evolution;
    // Weak pointers watch both players without prolonging their lives. Nothing is kept from the
    // dummy, so he must be gone after the second login, while the first player lives on.
    const std::weak_ptr first = JPlayerDataManager::Root(), firstDummy = JPlayerDataManager::DummyPlayerData();

    Answer(R"({"user":{"uid":8,"gameInfo":{}}})");
    Step();
    EXPECT_FALSE(My<SubPlayerData_Character>().Get_DataEvolutionSet(id)->isHave);
    EXPECT_FALSE(mail->IsRedDot()) << "a node asks about who is logged in";
    EXPECT_TRUE(firstDummy.expired());

    // Takes the game down with the kept pointers still in hand. The line must go on reaching its
    // character and the table row behind it.
    Reset();
    EXPECT_FALSE(mail->IsRedDot());
    EXPECT_EQ(line->evolution, stars);
    EXPECT_EQ(line->Get_BestDataCharacter()->CharSubTableItem().evolutionSetId, id);
    // Only with both kept pointers released may the first player be freed.
    line.reset();
    mail.reset();
    EXPECT_TRUE(first.expired());
}

TEST_F(Login, MarkersOnTheScreenFollowTheAnswers) {
    UseTables(DragonTables());
    const auto marker = Make<MarkerWithADot>();
    const auto dot = marker->notiObj = GameObject::Create("dot");
    marker->SetNotiId("mail");
    // The marker runs a frame before anyone has logged in, so it must do without a player and keep
    // its dot dark.
    Step();
    EXPECT_FALSE(dot->IsActive());
    Answer(R"({"user":{"gameInfo":{}}})");
    for (const bool hasMail : {true, false}) {
        ResUpdateBasic answer;
        answer.redDotInfo = {{"Mail", hasMail}};
        // Applied without a Step afterwards: the dot has to follow the answer at once, in both
        // directions, and not in the next frame.
        ContentsPacketUtil::Apply<PacketEnum::Review>(&ChangePlayerData(), {}, answer);
        EXPECT_EQ(dot->IsActive(), hasMail);
    }
}

TEST_F(Login, AThousandLeaveNothingBehind) {
    UseTables(DragonTables());
    // The text is made once, outside the measured part, so that only parsing and applying it are
    // counted.
    const std::string json = ToJson(Rich());
    const auto logIn = [&](int times) {
        for (int i = 0; i < times; ++i) {
            Answer(json);
            Step();
        }
    };
    logIn(10);  // buffers that are kept for the next time reach their size
    const size_t before = HeapBytes();
    // The limit is 1000 bytes for 1000 logins, so even a single 8-byte pointer lost in each would
    // show up as 8000.
    logIn(1000);
    EXPECT_LT(HeapBytes(), before + 1000) << "less than a byte for each";
}

}  // namespace
