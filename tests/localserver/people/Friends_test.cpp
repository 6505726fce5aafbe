/*
 * Plays friendship through from the client's side: requests and their answers, daily gifts,
 * blocking, lent dragons and invitation links. Commands go out as whichever account is current;
 * Become and BecomeFriend switch to another one and LogInAgain goes back to the first, so the
 * order of these calls decides whose lists an answer shows. Order moves the server's clock, on
 * which the rivals' answers and the daily limits depend.
 */
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/ChatCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/commands/StageCommands.h"
#include "tests/localserver/PeopleTest.h"
#include "tests/localserver/PlayTest.h"

namespace {

using testing::Contains;
using testing::Field;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;
using EffectsTest = PlayTest;

TEST_F(PeopleTest, FriendsAcceptEachOtherAndSendAGiftADay) {
    // The declarators are initialised from left to right, so first is read before Become switches
    // to the other account.
    const int64_t first = MyPlayerData().uid, second = Become(1002);
    EXPECT_EQ(Ask<Find>({.code = " f" + std::to_string(first) + ' '})->findFriend.value().uid, first);
    EXPECT_TRUE(Ask<RequestFriend>({.targetUid = first}));
    EXPECT_EQ(Ask<RequestFriend>({.targetUid = first})->GetResult(), eStatus::AlreadyProcessed);
    EXPECT_EQ(Ask<RequestFriend>({.targetUid = second})->GetResult(), eStatus::NotExistUser);
    // Uids from 900'000 up are rivals, who accept by themselves: 11 seconds later he is the one
    // friend in the list, while the first player, who hasn't answered yet, is missing from it.
    EXPECT_TRUE(Ask<RequestFriend>({.targetUid = 900'001}));
    Order("advance 11");
    const auto info = Ask<FrendInfo>();
    EXPECT_THAT(info->friendList.value(), testing::ElementsAre(Field(&FriendInfo::uid, 900'001)));
    EXPECT_EQ(info->receiveHelperRewardCnt, 1);
    EXPECT_THAT(Ask<MailInfo>()->mailList,
                Contains(Field(&MailInfo::title, "A gift from " + info->friendList->front().nickName)));

    LogInAgain();
    ASSERT_THAT(Ask<FrendInfo>()->acceptFriendList, Contains(Field(&FriendInfo::uid, second)));
    EXPECT_TRUE(Ask<Accept>({.targetUid = second}));
    // Without a target the gift goes to the friends he has, so the next one, aimed at one of them,
    // is over the day's limit.
    EXPECT_TRUE(Ask<SendKey>());
    EXPECT_EQ(Ask<SendKey>({.targetUid = second})->GetResult(), eStatus::GreetLimitReached);
    EXPECT_THAT(Ask<HelperFriendList>()->friendList, SizeIs(1));
    Become(1002);
    EXPECT_THAT(Kept().mails, SizeIs(3));  // the rival's gift too, and his thanks for a dragon
    EXPECT_TRUE(Ask<Delete>({.targetUid = first}));
    LogInAgain();
    EXPECT_THAT(Ask<FrendInfo>()->friendList.value(), IsEmpty());
}

TEST_F(PeopleTest, ARedDotLeadsANewcomerToWhoAsksForHisFriendship) {
    const int64_t first = MyPlayerData().uid;
    const auto isAsked = [&] {
        EXPECT_TRUE(Ask<RunSlot>());
        return MyPlayerData().Get<SubPlayerData_GameInfo>().IsRedDot("FriendAccept");
    };
    EXPECT_FALSE(isAsked());
    Become(1002);
    EXPECT_TRUE(Ask<RequestFriend>({.targetUid = first}));
    LogInAgain();
    EXPECT_TRUE(isAsked());
}

TEST_F(PeopleTest, WhoHasNoRoomForFriendsIsToldSoAlsoWhenHeAsksSeveral) {
    OpenContent(ContentId::Social);
    const int32_t most = Tables().Get_ConfigInt(ConfigId::MaxFriendCount);
    // Asks as many rivals in a row as the table allows friends. The two calls start 100 uids
    // apart, so up to a limit of 100 they don't overlap: with 30 they would cover 900'001 to
    // 900'030 and 900'101 to 900'130.
    const auto askFrom = [&](int64_t first) {
        ReqRequestFriendList request;
        for (int64_t uid = first; uid < first + most; ++uid) request.targetUids.push_back(uid);
        return Ask<RequestFriendList>(std::move(request))->GetResult();
    };
    EXPECT_EQ(askFrom(900'001), eStatus::Success);
    Order("advance 11");
    EXPECT_THAT(Ask<FrendInfo>()->friendList.value(), SizeIs(most));
    EXPECT_EQ(askFrom(900'101), eStatus::FriendLimitReached);
}

TEST_F(PeopleTest, WhomHeHasBlockedIsRecommendedNeitherAsAFriendNorAsAHelper) {
    const int64_t nearest = Ask<FrendInfo>()->recommendFriend.at(0).uid;
    // The same rival has to be among the helpers before the block, or his absence afterwards would
    // prove nothing.
    ASSERT_THAT(Ask<HelperFriendList>()->recommandFriendList, Contains(Field(&HelperFriendInfo::uid, nearest)));
    EXPECT_TRUE(Ask<ChatBlock>({.targetUid = nearest}));
    EXPECT_THAT(Ask<FrendInfo>()->recommendFriend, Not(Contains(Field(&FriendInfo::uid, nearest))));
    EXPECT_THAT(Ask<HelperFriendList>()->recommandFriendList, Not(Contains(Field(&HelperFriendInfo::uid, nearest))));
}

TEST_F(PeopleTest, EachDragonHelpsOnceADayAndAFriendIsThankedForHis) {
    Changes([](Account& account) { account.profile.helperDragonId = "uncommon_000"; });
    const int64_t lender = MyPlayerData().uid;
    BecomeFriend(1002);
    Order("stage 60");
    const auto fight = [&](const std::string& world, bool hasWon, std::vector<int64_t> helpers) {
        EXPECT_TRUE(Ask<BeginStage>({.mode = world}));
        ReqDailyBossFinishGame report;
        report.mode = world;
        report.success = hasWon;
        report.helperUids = std::move(helpers);
        EXPECT_TRUE(Ask<FinishStage>(report));
    };
    // Reads the lender's mark as the borrower sees it; the lender must be in the friend list,
    // since the result of find is dereferenced. Five strangers have to be offered each time, also
    // after one of them has helped.
    const auto isTired = [&] {
        const auto helpers = Ask<HelperFriendList>();
        EXPECT_THAT(helpers->recommandFriendList, SizeIs(5));
        return std::ranges::find(helpers->friendList, lender, &HelperFriendInfo::uid)->isUsing;
    };
    const int64_t stranger = Ask<HelperFriendList>()->recommandFriendList.at(0).uid;
    const auto thanks = [&] {
        const Account friendly = *server->GetRealm().Find(lender);
        return std::ranges::count(friendly.mails, int32_t(MailType::Helper), &MailInfo::typeId);
    };
    fight(WorldId::DailyBoss_Fire, false, {lender});
    EXPECT_FALSE(isTired()) << "a lost lair costs nothing";
    // Two wins on one day with the same friend bring him one mail. The defeat before left him
    // free, and a day later he is free again and earns the second.
    fight(WorldId::DailyBoss_Fire, true, {lender});
    fight(WorldId::DealBoss, true, {lender, stranger});
    EXPECT_TRUE(isTired());
    EXPECT_THAT(Ask<HelperFriendList>()->recommandFriendList,
                testing::Each(Field(&HelperFriendInfo::uid, testing::Ne(stranger))));
    EXPECT_EQ(thanks(), 1);
    Order("advance 86400");
    EXPECT_FALSE(isTired());
    fight(WorldId::DealBoss, true, {lender});
    EXPECT_EQ(thanks(), 2);
}

TEST_F(PeopleTest, TwoFriendsMayDoTheSameAtOnce) {
    OpenContent(ContentId::Social);
    const int64_t first = MyPlayerData().uid, second = Become(1002);
    OpenContent(ContentId::Social);
    // Sends the command as the second player about the first, then the other way round, and ends
    // as the second again, so that calls can follow one another. The later of the two asks for
    // what is already done and must still succeed with the same number of friends.
    const auto eachAsks = [&]<PacketEnum kCommand>(size_t friends) {
        for (const int64_t other : {first, second}) {
            const auto answer = Ask<kCommand>({.targetUid = other});
            EXPECT_TRUE(answer) << other;
            EXPECT_THAT(answer->friendList.value(), SizeIs(friends));
            EXPECT_THAT(answer->acceptFriendList, testing::Each(Field(&FriendInfo::uid, testing::Ge(900'000))));
            Become(other == first ? 1001 : 1002);
        }
    };
    EXPECT_TRUE(Ask<RequestFriend>({.targetUid = first}));
    LogInAgain();
    // A request that crosses one already waiting makes them friends at once, without an Accept.
    EXPECT_THAT(Ask<RequestFriend>({.targetUid = second})->friendList.value(), SizeIs(1)) << "Both have asked.";
    Become(1002);
    eachAsks.operator()<Accept>(1);
    eachAsks.operator()<Delete>(0);
    EXPECT_EQ(Ask<SendKey>({.targetUid = first})->GetResult(), eStatus::NotExistUser);
}

TEST_F(PeopleTest, WhoseLinkBringsNewcomersIsThankedOnceForEachStep) {
    const std::string code = MyPlayerData().friendCode;
    ComeBy(code, 1002);
    ComeBy(code, 1002);  // no newcomer any more
    ComeBy(code, 1003);
    ComeBy(code, 1004, false);
    // Codes that lead to nobody must not count. Adding the first character gives each visitor an
    // account of his own: "0" comes as 1005 + 48 = 1053, "F7" as 1005 + 70 = 1075.
    for (const char* nobody : {"", "0", "7", "x", "F7"}) ComeBy(nobody, 1005 + *nobody);
    LogInAgain();
    // 1002 and 1003 count, the repeated visit and 1004 don't. Two newcomers have brought one mail
    // and the third brings another, so thanks go by steps and not by heads.
    EXPECT_EQ(Ask<FrendInfo>()->inviteCnt, 2);
    EXPECT_THAT(Kept().mails, SizeIs(1));
    Order("invite");
    EXPECT_EQ(Ask<FrendInfo>()->inviteCnt, 3);
    EXPECT_THAT(Kept().mails, SizeIs(2));

    EXPECT_TRUE(Ask<DeleteAccount>());
    // This login begins a new account that the old code still leads to. Its count starts at zero,
    // so one visit gives 1 and not 4.
    LogInAgain();
    ComeBy(code, 1010);  // where it was posted, it stays
    LogInAgain();
    EXPECT_EQ(Ask<FrendInfo>()->inviteCnt, 1) << "of who has begun anew";
}

TEST_F(EffectsTest, AFriendsDragonHoldsBackLessThanAStrangers) {
    // A uid that isn't in the list gives 0, so a rival who hasn't become a friend fails the last
    // comparison.
    const auto attackOf = [](const std::vector<HelperFriendInfo>& helpers, int64_t uid) {
        const auto found = std::ranges::find(helpers, uid, &HelperFriendInfo::uid);
        return found == helpers.end() ? 0 : found->helperDragon->stats.at(0);
    };
    OpenContent(ContentId::Social);
    const int64_t rival = Ask<HelperFriendList>()->recommandFriendList.at(0).uid;
    const double strange = attackOf(Ask<HelperFriendList>()->recommandFriendList, rival);
    EXPECT_TRUE(Ask<RequestFriend>({.targetUid = rival}));
    for (int32_t day = 0; day < 10; ++day) {
        Order("advance 86400");
        Ask<SendKey>();
    }
    EXPECT_GT(attackOf(Ask<HelperFriendList>()->friendList, rival), 1.1 * strange);
}

}  // namespace
