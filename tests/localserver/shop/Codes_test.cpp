/*
 * Checks codes and the end of an account: a code gives once, and after the deletion the old uid is
 * refused, not found and not used again.
 */
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "tests/localserver/PeopleTest.h"

namespace {

using testing::SizeIs;

TEST_F(PeopleTest, ACodeGivesOnceToEachAndWhoLeavesMayComeAnew) {
    EXPECT_EQ(Ask<useCoupon>({.code = "NOTHING"})->GetResult(), eStatus::NotExist);
    EXPECT_TRUE(Ask<useCoupon>({.code = "pancakes"}));
    // Upper and lower case are the same code, so writing it otherwise gives nothing more.
    EXPECT_EQ(Ask<useCoupon>({.code = "PANCAKES"})->GetResult(), eStatus::AlreadyUsed);
    EXPECT_THAT(Kept().mails, SizeIs(1));
    const int64_t uid = MyPlayerData().uid;
    EXPECT_TRUE(Ask<DeleteAccount>());
    EXPECT_EQ(Ask<MailInfo>()->GetResult(), eStatus::Unauthorized) << "or he would play on for nothing";
    LogInAgain();
    EXPECT_NE(MyPlayerData().uid, uid);
    EXPECT_FALSE(Ask<Find>({.code = "F" + std::to_string(uid)})->findFriend);
    EXPECT_EQ(Ask<RequestFriend>({.targetUid = uid})->GetResult(), eStatus::NotExistUser);
}

}  // namespace
