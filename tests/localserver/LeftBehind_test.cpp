// What a player could have taken, but has not when its day, week or season ends, is his all the same.

#include <fmt/core.h>
#include <gmock/gmock.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/tables/events/SubTable_DragonPassMission.h"
#include "client/data/tables/events/SubTable_EventPassInfo.h"
#include "client/data/tables/events/SubTable_LunarEvent.h"
#include "client/data/tables/goods/SubTable_Mail.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/net/JsonInText.h"
#include "client/net/commands/MailCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/RankingCommands.h"
#include "localserver/account/Standing.h"
#include "localserver/events/Events.h"
#include "tests/localserver/BarePlayer.h"
#include "tests/support/TestDevice.h"

using testing::Contains;
using testing::ElementsAre;
using testing::Pair;

namespace {

class LeftBehindTest : public testing::Test {
protected:
    using Goods = std::map<std::string, std::string>;

    // The fixed seed and time are set before the player is made, so that each test starts from the
    // same moment. Stage 60 and the opened contents are written into the account directly, without
    // playing up to them.
    LeftBehindTest() {
        server.realm.SetSeed(1);
        server.realm.SetTime(DateTime(2025, 1, 30, 12, 30));
        player.emplace(server, 1);
        player->Change([](Account& account) {
            StandAtStage(account, 60);
            OpenAllContents(account);
        });
    }

    /// Has bought all that can be bought, done all that missions ask for, cracked statues, and holds a pouch.
    void Play() {
        // Purchases and deeds are entered as if they had happened, with no shop or battle
        // requests. This has to come before the paid swings below, which need a purchase behind
        // them.
        player->Change([](Account& account) {
            for (const auto& product : account.Tables().Get<SubTable_Product>())
                account.purchases[product.id] = {.latest = account.Now(), .everCount = 9};
            for (const auto& mission : account.Tables().Get<SubTable_DragonPassMission>())
                account.Did(Deed{mission.condition}, mission.conditionCnt);
            account.Did(kCentsPaid, 10'000);
        });
        // The levels go upwards because each opens the next, and the swings are paid ones because
        // those crack the statue without luck.
        for (int32_t level = 1; level <= 3; ++level)
            player->Ask("game/dragonChallengeAttack", fmt::format(R"("lv":{},"isCash":true)", level));
        player->Ask("event/newyear/lucky_pouch/start");
    }

    // Collects whatever can be collected at the realm's present time. Most answers are not
    // checked, since the same calls are made before and after a period has ended, and a refusal is
    // then to be expected.
    void TakeAll() {
        for (int32_t type = 1; type <= 2; ++type) player->Ask("quest/receiveAll", fmt::format(R"("type":{})", type));
        player->Ask("quest/eventReceive", R"("type":99)");
        player->Ask("dragon_pass/receive", R"("type":99)");
        player->Ask("dragon_pass/eventReceive", R"("type":99)");
        for (const auto& pass : server.realm.Tables().Get<SubTable_EventPassInfo>()) {
            const std::string all = fmt::format(R"("passId":{},"type":99)", pass.id);
            // A pass is asked for from its start up to, but not including, its end.
            if (player->Kept().Now() < pass.startTime || player->Kept().Now() >= pass.endTime) continue;
            player->Ask("quest/eventReceiveMulti", all);
            player->Ask("dragon_pass/eventReceiveMulti", all);
        }
        for (int32_t level = 1; level <= 3; ++level)
            player->Ask("game/dragonChallengeGetReward", fmt::format(R"("lv":{})", level));
        player->Ask("event/newyear/lucky_pouch/open", R"("level":1)");
        // There has to be a season of this kind at the realm's time: value() throws if there is
        // none.
        const auto patrons = SeasonOf(server.realm, EventItemType::PAY).value();
        const int32_t season = SeasonNumberOf(EventItemType::PAY, patrons.period);
        // One success may leave more to collect, so it asks again until it is refused.
        while (player->Ask("event/accumpayment/reward", fmt::format(R"("seasonId":{})", season)) == eStatus::Success) {
        }
        // The mail comes last, so that letters brought by the requests above are taken as well.
        player->Ask("mail/receive", R"("umid":"","isAll":true)");
    }

    /// Each kind of them, and how much there is of it.
    Goods Owned() const {
        // Amounts of different types are turned into text so that one map holds them and a failed
        // comparison names the id that differs. Eggs and letters go in by number alone; a letter
        // that is left lying therefore counts as a difference too.
        const Account& account = player->Kept();
        Goods goods;
        for (const auto& [id, money] : account.money) goods[id] = money.count.ToString();
        for (const auto& [id, energy] : account.energies) goods[id] = PrintValue(energy.count);
        for (const auto& [id, dragon] : account.dragons) goods[id] = PrintValue(dragon.count);
        goods["eggs"] = PrintValue(account.eggs.size());
        goods["mails"] = PrintValue(account.mails.size());
        return goods;
    }

    TestDevice device;
    BareServer server;
    // Optional, because it is made in the constructor's body once the realm has its seed and time.
    // It stands after the server it is given, so it is also destroyed before it.
    std::optional<BarePlayer> player;
};

TEST_F(LeftBehindTest, ALetterSaysWhereItComesFrom) {
    // What he plays for on the first visit and leaves lying is in the mail by the second, a month
    // later, when the day, the week and several passes have ended.
    for (const DateTime visit : {DateTime(2025, 2, 5, 12), DateTime(2025, 3, 5, 12)}) {
        server.realm.SetTime(visit);
        player->Ask("user/alive");
        Play();
    }
    player->Ask("mail/info");
    const auto& ownWords = server.realm.Tables().Get<SubTable_Mail>();
    std::map<MailType, std::set<std::string>> titles;
    for (const MailInfo& letter : ReadJsonInText<ResMailInfo>(player->Answer()).mailList) {
        // The two sides must differ: either the mail table has a row for this type, or the letter
        // brings both a title and a text itself.
        EXPECT_NE(ownWords.ContainsKey(letter.typeId), !letter.title.empty() && !letter.msg.empty()) << letter.typeId;
        titles[MailType(letter.typeId)].insert(letter.title);
    }
    // The titles are a set, so they come in alphabetical order and each one once, however many
    // letters share it.
    EXPECT_THAT(titles[MailType::EventPass],
                ElementsAre("Blossom Pass", "Monthly Pass", "Newcomer's Pass", "Season Pass"));
    for (const MailType ofDragonPass : {MailType::Pass, MailType::DailyMission, MailType::WeeklyMission})
        EXPECT_TRUE(titles.contains(ofDragonPass)) << int32_t(ofDragonPass);
}

TEST_F(LeftBehindTest, WhoeverHasRobbedHimDuringAMonthStandsInTheWeeksDiary) {
    player->Ask("user/alive");
    // Some thirty days pass without a request, so the robberies of that time have to be worked out
    // when the list is asked for, and two of them must lie within its last 7 days.
    server.realm.SetTime(DateTime(2025, 3, 1, 12));
    player->Ask("plunder/list", R"("filter":"ActivityLog","range":7)");
    EXPECT_EQ(ReadJsonInText<ResPlunderHistory>(player->Answer()).logList->size(), 2);
}

TEST_F(LeftBehindTest, ADaysMissionsOfAllPassesBringOneLetterForEachItem) {
    player->Ask("user/alive");
    Play();
    server.realm.SetTime(DateTime(2025, 1, 31, 12));
    player->Ask("mail/info");
    std::vector<int32_t> items;
    for (const MailInfo& letter : ReadJsonInText<ResMailInfo>(player->Answer()).mailList) {
        // A letter is known here by its first item; the test relies on there being one.
        if (MailType(letter.typeId) == MailType::DailyMission)
            items.push_back(ReadJsonInText<std::vector<ItemInfo>>(letter.items).front().itemId);
    }
    // Both checks are needed: five letters alone could still name one item twice, which would mean
    // that the rewards of different passes were not added up.
    EXPECT_EQ(items.size(), 5);
    EXPECT_EQ(std::set(items.begin(), items.end()).size(), 5);
}

TEST_F(LeftBehindTest, APouchInHandTellsWhetherItHasBurst) {
    const Account before = player->Kept();
    std::map<std::string, std::set<int32_t>> found;  // by the letter's title
    // Whether the pouch bursts depends on the seed, so seeds are tried until both titles have been
    // seen. The limit of 100 makes the test fail instead of running on if one of them does not
    // turn up.
    for (uint64_t seed = 0; seed < 100 && found.size() < 2; ++seed) {
        // Each try starts from the untouched account, since the clock goes back to February 5 and
        // the letters of the last try must not be counted again.
        player->Change([&](Account& account) { account = before; });
        server.realm.SetSeed(seed);
        server.realm.SetTime(DateTime(2025, 2, 5, 12));
        player->Ask("user/alive");
        Play();
        server.realm.SetTime(DateTime(2025, 2, 10, 9));
        player->Ask("mail/info");
        for (const MailInfo& letter : ReadJsonInText<ResMailInfo>(player->Answer()).mailList) {
            if (MailType(letter.typeId) != MailType::Pouch) continue;
            found[letter.title].insert(ReadJsonInText<std::vector<ItemInfo>>(letter.items).front().itemId);
        }
    }
    const auto& row = *server.realm.Tables().Get<SubTable_LunarEvent>().Get_Item(1);
    // One title may gather several items over the tries, so it is enough that the first reward of
    // the row is among them. The map sorts by title, which puts the opened pouch first.
    EXPECT_THAT(found, ElementsAre(Pair("Pouch Opened!", Contains(row.successRewards.front().itemId)),
                                   Pair("The Pouch Burst!", Contains(row.failRewards.front().itemId))));
}

TEST_F(LeftBehindTest, TheLeagueOwesItsPrizeHoweverOftenHisProfileShowsHisPlace) {
    const Account before = player->Kept();
    // Plays the same league from the same account and differs just in the request made in the two
    // later seasons, so a difference in goods can be laid to that request.
    const auto ownedAfterwards = [&](std::string_view visit) {
        player->Change([&](Account& account) {
            account = before;
            account.energies[AssetId::Asset_RankingPVPTicket].count = 10;
        });
        server.realm.SetTime(DateTime(2025, 2, 1, 12));
        // Wins one match after another until no further opponent is given; the 10 tickets set
        // above let him play.
        while (player->Ask("ranking_pvp/get_net_deck") == eStatus::Success) {
            const auto match = ReadJsonInText<ResRankingPVPDeck>(player->Answer());
            const int64_t opponent = match.targetNetDeck->userBasic->uid;
            player->Ask("ranking_pvp/result", fmt::format(R"("targetUid":{},"resultType":"Win")", opponent));
        }
        for (const DateTime nextSeason : {DateTime(2025, 2, 12, 12), DateTime(2025, 2, 26, 12)}) {
            server.realm.SetTime(nextSeason);
            player->Ask(visit);
        }
        // Both runs end by entering the league, which gives a prize still owed its chance to
        // arrive before the goods are counted.
        player->Ask("ranking_pvp/check_enter");
        return Owned();
    };
    EXPECT_EQ(ownedAfterwards("ranking_pvp/current_season_list"), ownedAfterwards("user/alive"));
}

TEST_F(LeftBehindTest, WhoCollectsTooLateOwnsAsMuchAsWhoCollectsInTime) {
    // The newcomer's pass ends seven days to the minute after the constructor's time. The month
    // ends on a Saturday, one day before the missions' week does, so one period closes while the
    // other goes on.
    const std::pair<const char*, DateTime> kEnds[] = {
        {"of a day", DateTime(2025, 2, 5, 8)},
        {"of the newcomer's pass", DateTime(2025, 2, 6, 12, 30)},
        {"of the missions' week", DateTime(2025, 2, 9, 8)},
        {"of a festival", DateTime(2025, 2, 10, 8)},
        {"of a fair", DateTime(2025, 2, 17, 8)},
        {"of a month within a week", DateTime(2025, 3, 1, 8)},
    };
    const Account before = player->Kept();
    for (const auto& [name, end] : kEnds) {
        // Plays in the last hour before the end, then collects one minute past it or past it by
        // some days. For the end of a day that is 07:00 on February 5, then 08:01 on that day or
        // on February 25. Who is in time collects at both moments, the other just at the later
        // one.
        const auto ownedAfterwards = [&](bool isInTime, double daysAway) {
            player->Change([&](Account& account) { account = before; });
            server.realm.SetTime(end.AddHours(-1));
            player->Ask("user/alive");
            Play();
            if (isInTime) TakeAll();
            server.realm.SetTime(end.AddDays(daysAway).AddSeconds(60));
            TakeAll();
            return Owned();
        };
        // Zero days tests the end itself; after twenty days other periods have ended as well, and
        // what they owe must not be lost or paid twice.
        for (const double daysAway : {0.0, 20.0})
            EXPECT_EQ(ownedAfterwards(false, daysAway), ownedAfterwards(true, daysAway))
                << "the end " << name << ", " << daysAway << " days ago";
    }
}

}  // namespace
