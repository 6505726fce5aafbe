/*
 * Moves players through the calendar of events and checks what is open, what is paid and what the
 * client is told. Orders set the clock or open and close events by hand, and a request afterwards
 * brings the client the new state. Fair and festival take turns by the week, which several cases
 * rely on when they pick their dates. BeforeEventsTest covers an account to which the events
 * themselves are still closed.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/player/account/NotiInfoId.h"
#include "client/data/player/account/SmallStores.h"
#include "client/data/player/account/SubPlayerData_Noti.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/net/commands/AccumPaymentCommands.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/NewYearCommands.h"
#include "client/net/commands/PassCommands.h"
#include "client/net/commands/PlunderCommands.h"
#include "client/net/commands/RaceCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "tests/OnlineTest.h"
#include "tests/localserver/PeopleTest.h"
#include "tests/localserver/SeasonsTest.h"

namespace {

using testing::Contains;
using testing::Field;
using testing::IsEmpty;

/// Who hasn't come to the events yet, but to the gifts of each day and to the passes.
class BeforeEventsTest : public OnlineTest {
protected:
    using enum PacketEnum;

    // GameEvent is left closed on purpose; a case opens it when the player is to reach the events.
    BeforeEventsTest() {
        Order("clock 2025-02-05T12:00:00Z");
        OpenContent(ContentId::Attendance);
        OpenContent(ContentId::DragonPass);
        QuickStart();
    }

    // Credits a day's deeds and payments to the accounts directly, then spins once so that a real
    // request follows them. A failed ASSERT here leaves only this method, and the case goes on.
    void PlayForADay() {
        server->GetRealm().ChangeAll([](Account& account) {
            for (const Deed deed : {Deed::Spin, kDragonsSpun, Deed::Attack, Deed::EggOpen}) account.Did(deed, 250);
            account.Did(kCentsPaid, 2500);
        });
        ASSERT_EQ(Ask<RunSlot>()->GetResult(), eStatus::Success);
    }
    int32_t Pouches() { return Ask<NewyearLuckyPouchInfo>()->newYearBagInfo->count; }
};

TEST_F(SeasonsTest, OneSeasonFollowsTheOther) {
    size_t open = 0;
    // Returns the earliest end among the open events and passes, and leaves their number in open.
    // At least one must be open, since the minimum of an empty list is undefined.
    const auto next = [&] {
        const auto events = Ask<EventList>()->eventInfo;
        const auto passes = *Ask<MultiEventPassList>()->passList;
        open = events.size() + passes.size();
        std::vector<int64_t> ends;
        for (const auto& event : events) ends.push_back(event.endTime);
        for (const auto& pass : passes) ends.push_back(pass.endTime);
        return std::ranges::min(ends);
    };
    int64_t end = next();
    const size_t atFirst = open;
    for (int32_t season = 0; season < 12; ++season) {
        // The clock is set to the very moment of the end, when the successor must already be open.
        // The format has whole seconds, so an end with a fraction would put the clock just before
        // it.
        Order("clock " + DateTime::FromUnixMilliseconds(end).ToString("yyyy-MM-ddTHH:mm:ssZ"));
        end = next();
        EXPECT_EQ(open, atFirst);
        EXPECT_GT(end, Kept().Now());
    }
}

TEST_F(SeasonsTest, TheFairAndTheFestivalTakeTurnsUntilAnOrderOpensEither) {
    using enum EventItemType;
    // Gives the order, then compares just the four listed types, so other events may be open
    // without upsetting the case.
    const auto expect = [this](const std::string& order, std::set<EventItemType> hubs) {
        Order(order);
        std::set<EventItemType> open;
        const auto events = Ask<EventList>()->eventInfo;
        for (const auto& event : events) open.insert(EventItemType(event.eventType));
        for (const EventItemType type : {TREE, RACE, LUCKY_POUCH, TEAM_MATCH}) {
            EXPECT_EQ(open.contains(type), hubs.contains(type)) << order << ": " << NameOf(type);
        }
    };
    // The turn comes on Mondays at 08:00 UTC; this is the last second before it.
    expect("clock 2025-02-10T07:59:59Z", {LUCKY_POUCH, TEAM_MATCH});
    expect("clock 2025-02-10T08:00:00Z", {TREE, RACE});
    expect("clock 2025-02-17T08:00:00Z", {LUCKY_POUCH, TEAM_MATCH});
    expect("open RACE", {RACE, LUCKY_POUCH, TEAM_MATCH});
    // An event opened by order must answer requests, not just stand in the list.
    EXPECT_EQ(Ask<EventRaceInfo>()->GetResult(), eStatus::Success);
    expect("clock 2025-02-24T08:00:00Z", {TREE, RACE});
    expect("open LUCKY_POUCH\nclose RACE", {TREE, LUCKY_POUCH});
}

TEST_F(SeasonsTest, EachPaysOnceWhoeverStaysAwayBeyondItsEnd) {
    Ask<NewyearLuckyPouchStart>();
    EXPECT_TRUE(Ask<NewyearLuckyPouchOpen>({.level = 1})->newYearBagOpen);
    EXPECT_EQ(
        Ask<AccumPaymentReward>({.seasonId = Ask<AccumPaymentInfo>()->accumPaymentEventInfo->seasonId})->GetResult(),
        eStatus::Success);

    Order("clock 2025-03-12T12:00:00Z");
    // The restart comes between the end of the seasons and the login, so the prizes have to come
    // from what the server has stored.
    RestartServer();
    LogInAgain();
    const auto paid = Prizes();
    EXPECT_EQ(paid.size(), 6);  // a side wins or loses
    LogInAgain();
    EXPECT_EQ(Prizes(), paid);

    // A copy, because the account's own list is about to lose letters.
    const auto letters = Kept().mails;
    Order("advance 3456000");  // forty days
    Ask<MailInfo>();
    for (const auto& letter : letters) {
        const bool isThere = std::ranges::count(Kept().mails, letter.umid, &::MailInfo::umid) > 0;
        // After forty days the letters that belong to passes and patrons are still there, and the
        // others are gone.
        const bool mayBePaidFor = testing::Value(
            MailType(letter.typeId),
            testing::AnyOf(MailType::Pass, MailType::EventPass, MailType::PatronStep, MailType::PatronRank));
        EXPECT_EQ(isThere, mayBePaidFor) << letter.typeId;
    }
}

TEST_F(PeopleTest, PatronsAndSummonsAreOpenOnEveryDateUnlessAnOrderClosesThem) {
    // Looks the data up anew at each call, so that the checks see what the latest poll has
    // brought.
    const auto& events = []() -> const SubPlayerData_Event& { return MyPlayerData().Get<SubPlayerData_Event>(); };
    for (const char* time : {"2025-01-15T12:00:00Z", "2027-08-01T07:55:00Z", "2030-12-31T23:00:00Z"}) {
        Order(std::string("clock ") + time);
        Ask<PacketEnum::AttendanceInfo>();  // whose answer sets the client's clock
        Ask<PollingStatus>();
        EXPECT_TRUE(events().GetOpenEvent(EventItemType::PAY) && events().GetOpenEvent(eHotTime::Summon)) << time;
    }
    EXPECT_FALSE(events().GetOpenEvent(eHotTime::EventPackage));  // nor has he a door to the fair
    Order("stage 30");
    Ask<PollingStatus>();
    std::set<std::string> shelves;
    for (int week = 0; week < 2; ++week) {
        // The shelf follows the fair: "eventshop" while the race is open, "package" otherwise. It
        // is copied into the set before the next poll can change what the reference points to.
        const std::string& shelf = events().GetOpenEvent(eHotTime::EventPackage)->data;
        EXPECT_EQ(shelf == "eventshop", events().GetOpenEvent(EventItemType::RACE) != nullptr);
        shelves.insert(shelf);
        // One week on, the other of the two has its turn, so two rounds are enough to see both
        // shelves.
        Order("advance 604800");
        Ask<PacketEnum::AttendanceInfo>();
        Ask<PollingStatus>();
        shelves.insert(events().GetOpenEvent(eHotTime::EventPackage)->data);
    }
    EXPECT_THAT(shelves, testing::UnorderedElementsAre("eventshop", "package"));
    Order("close PAY\nclose Summon");
    Ask<PollingStatus>();
    EXPECT_FALSE(events().GetOpenEvent(EventItemType::PAY) || events().GetOpenEvent(eHotTime::Summon));
    EXPECT_TRUE(events().GetOpenEvent(EventItemType::PASS));
}

TEST_F(PeopleTest, OperatorsTellAllPlayersForAWhile) {
    Order("notice 600 We tidy up at noon.\nflag couponOnOff 1");
    EXPECT_THAT(Ask<PollingStatus>()->noticeList, Contains(Field(&ManageNotice::content, "We tidy up at noon.")));
    EXPECT_TRUE(MyPlayerData().Get<SubPlayerData_GameOption>().ShowCardPackLink);
    // One second past the 600 of the notice. The client sees this and the flag only after the next
    // poll.
    Order("advance 601\nflag couponOnOff 0");
    EXPECT_THAT(Ask<PollingStatus>()->noticeList, IsEmpty());
    EXPECT_FALSE(MyPlayerData().Get<SubPlayerData_GameOption>().ShowCardPackLink);
}

TEST_F(PeopleTest, WhoComesBackAfterTwoWeeksIsWelcomedAsSuch) {
    // The logins fall on days 1, 8, 23, 29 and 31. Fifteen days away make him "return"; six days
    // after that login he still is, and eight days after it he is "normal" again.
    for (const auto& [days, type] :
         {std::pair(1, "new"), {7, "normal"}, {15, "return"}, {6, "return"}, {2, "normal"}}) {
        Order("advance " + std::to_string(days * 86'400));
        // This request comes before the login and must not hide how long he was away.
        Ask<PlunderInfo>();  // as a game does that was only put away
        EXPECT_EQ(Ask<Login>(LoginOf())->userType, type) << days;
    }
}

TEST_F(BeforeEventsTest, NobodyWinsWhatHeCouldNotSee) {
    for (int32_t day = 0; day < 21; ++day) {  // a week of the fair between two of the festival
        PlayForADay();
        Order("advance 86400");
    }
    // After three weeks of play, only passes and missions may have written to him.
    for (const auto& mail : Kept().mails) {
        EXPECT_THAT(MailType(mail.typeId), testing::AnyOf(MailType::Pass, MailType::DailyMission,
                                                          MailType::WeeklyMission, MailType::EventPass));
    }
    EXPECT_EQ(Kept().Count(AssetId::Asset_ChristmasTreeCoin), 0);

    Order("clock 2025-03-05T12:00:00Z");
    PlayForADay();
    OpenContent(ContentId::GameEvent);
    // The deeds of the day before the opening earn no pouch; only those done afterwards count.
    EXPECT_EQ(Pouches(), 0);
    PlayForADay();
    EXPECT_GT(Pouches(), 0);
}

TEST_F(BeforeEventsTest, NoRedDotStaysThatHeCouldNotPutOut) {
    const auto isLit = [] { return MyPlayerData().Get<SubPlayerData_Noti>().Get(NotiInfoId::EVENT_GROUP)->IsRedDot(); };
    EXPECT_TRUE(isLit());
    // This gift and the pass reward below are all that is within his reach, so taking both must
    // put the dot out.
    Ask<PacketEnum::Attendance>({.attendanceKey = 1001, .order = 1});
    Ask<MultiEventPassReward>({.passId = 2, .idx = 0, .type = 1});
    EXPECT_FALSE(isLit());
    OpenContent(ContentId::GameEvent);
    Ask<RunSlot>();
    EXPECT_TRUE(isLit());
}

}  // namespace
