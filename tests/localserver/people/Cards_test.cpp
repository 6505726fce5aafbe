/*
 * Checks what a player's profile shows, both to himself and to somebody else. Become switches the
 * session to another player, so the first one's uid is read before it.
 */
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "tests/localserver/PeopleTest.h"

namespace {

using testing::Field;

TEST_F(PeopleTest, ACardShowsWhatItsPlayerHasChosen) {
    EXPECT_TRUE(Ask<ChangeNick>({.nickName = "Adele"}));
    EXPECT_EQ(Ask<ChangeNick>({.nickName = "Maple"})->GetResult(), eStatus::AlreadyExist);
    EXPECT_TRUE(Ask<ChangeNick>({.nickName = "Badminton"}));  // for 100 gems, which he has
    // The last 100 gems have gone on the previous name, and the refusal names the asset that is
    // lacking.
    EXPECT_EQ(Ask<ChangeNick>({.nickName = "Cathy"})->message, AssetId::Asset_Gem);
    EXPECT_EQ(Ask<ChangeProfile>({.thumb = 60'199, .frame = 62'000})->GetResult(), eStatus::NotExistItem);
    const int64_t uid = MyPlayerData().uid;
    Become(1002);
    // Another player sees the last name that was accepted, not a refused one.
    EXPECT_EQ(Ask<ProfileInfo>({.targetUid = uid})->profileInfo.value().nick, "Badminton");
}

TEST_F(PeopleTest, WhoPlaysForADayIsSeenToBeThere) {
    // 90,000 seconds are 25 hours, so a time of access left from the start would be far too old.
    Order("advance 90000");
    Ask<PollingStatus>();
    const int64_t uid = MyPlayerData().uid, now = server->GetRealm().Now().UnixMilliseconds();
    // Leaves a second of room, as the poll comes shortly before the clock is read.
    const auto isSeenNow = Field(&Profile::lastAccessTimeMs, testing::Ge(now - 1000));
    EXPECT_THAT(Ask<ProfileInfo>({.targetUid = uid})->profileInfo.value(), isSeenNow);
    Become(1002);
    EXPECT_THAT(Ask<ProfileInfo>({.targetUid = uid})->profileInfo.value(), isSeenNow);
}

}  // namespace
