/*
 * Checks when reminders are scheduled, replaced and dropped, by reading what the local SDK keeps
 * after each call to JLocalNotification. Reminders come either straight from a test or from game
 * events such as a login, a change of tickets or a new egg. The switches in the preferences decide
 * whether a reminder gets through, and two of them are also exchanged with the publisher. Times
 * are counted from a server time that the tests set, so the expected seconds can be worked out by
 * hand.
 */
#include "client/platform/publisher/JLocalNotification.h"

#include "client/data/player/dragons/SubPlayerData_DragonEgg.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/system/SubTable_InactiveUserPush.h"
#include "client/net/records/AssetInfo.h"
#include "client/net/records/DragonInfo.h"
#include "client/platform/publisher/local/LocalSdk.h"
#include "client/platform/publisher/sdk/ORLIXEnginePlugin.h"
#include "engine/device/Preferences.h"
#include "tests/Game.h"

namespace {

using namespace testing;
using Notify = JLocalNotification;

class Notifications : public GameTest {
protected:
    Notifications() {
        StartServices();
        ORLIXEnginePlugin::InitPlugin();
    }

    // Gives a null tree when nothing is scheduled under the id. Tests that read "after" from it
    // expect 0 where no reminder should be waiting.
    static JsonTree Scheduled(int32_t id) { return LocalSdk::Kept("Push", "scheduled")[std::to_string(id)]; }

    // The answer takes a moment to arrive, so the switches are read only after the steps. The pair
    // holds the general switch first and the night switch second.
    std::pair<bool, bool> AskPublisher() {
        Notify::Instance()->Get_PushFromOrlix();
        Step(2);
        return {bool(Notify::IsPushOn), bool(Notify::IsNightPushOn)};
    }
};

TEST_F(Notifications, ASwitchIsOnAtFirstAndThenOnlyForOne) {
    const std::pair<Notify::Switch, const char*> switches[] = {{Notify::IsPushOn, "PushOn"},
                                                               {Notify::IsNightPushOn, "NightPushOn"},
                                                               {Notify::IsAttackPushOn, "AttackPushOn"},
                                                               {Notify::IsRaidPushOn, "RaidPushOn"},
                                                               {Notify::IsKeyPushOn, "KeyPushOn"},
                                                               {Notify::IsSummonPushOn, "SummonPushOn"},
                                                               {Notify::IsEggPushOn, "EggPushOn"}};
    // With nothing stored a switch reads as on. A stored 2 reads as off, so being on is not merely
    // a matter of being other than zero.
    for (const auto& [isOn, storedAs] : switches) {
        EXPECT_TRUE(isOn) << storedAs;
        // Writes to the preferences past the switch itself, which also pins the key under which
        // each switch is stored.
        Preferences::SetInt(storedAs, 2);
        EXPECT_FALSE(isOn) << storedAs;
    }
}

TEST_F(Notifications, TheAgreementGoesToThePublisherAndComesBack) {
    Notify::AddLocalPush(7, "T", "M", 60);
    Notify::IsNightPushOn.Set(false);
    Notify::Set_PushToOrlix();
    const JsonTree push = Scheduled(7);
    // The four fields are joined to be checked in one go: title T, message M, group kzp and 60
    // seconds.
    EXPECT_EQ(push["title"].AsText() + push["msg"].AsText() + push["groupId"].AsText() + push["after"].ToString(),
              "TMkzp60");

    LocalSdk::Inject("Push.getRemotePush", {ResultAPI::ErrorCode::NETWORK});
    // Changed here only and not sent, so the local value differs from the one that the publisher
    // holds.
    Notify::IsNightPushOn.Set(true);
    // The failed question leaves both switches off. The next one succeeds and brings back what was
    // sent earlier, general on and night off, which overrules the local true.
    EXPECT_THAT(AskPublisher(), Pair(false, false));
    EXPECT_THAT(AskPublisher(), Pair(true, false));

    Notify::IsPushOn.Set(false);
    Notify::Set_PushToOrlix();
    // Switching everything off also takes away the reminder that was scheduled before.
    EXPECT_TRUE(Scheduled(7).IsNull());
    EXPECT_THAT(AskPublisher(), Pair(false, false));
}

TEST_F(Notifications, TheLoginSchedulesEachReminderAnew) {
    UseRealTables();
    const auto& reminders = Tables().Get<SubTable_InactiveUserPush>();
    // An empty table would leave begin() with nothing to point at and the loop below with nothing
    // to check.
    ASSERT_NE(reminders.begin(), reminders.end());
    // Plants a stale reminder under the id that the first row will use, 30,000,000 plus the row's
    // id. If the login did not replace it, the old words and the 1 second would still be found.
    Notify::AddLocalPush(30'000'000 + reminders.begin()->id, "", "an old one", 1);
    LogInRichPlayer();

    for (const SubTableItem_InactiveUserPush& reminder : reminders) {
        EXPECT_EQ(Scheduled(30'000'000 + reminder.id)["msg"].AsText(), reminder.Msg());
        EXPECT_EQ(Scheduled(30'000'000 + reminder.id)["after"].AsInt64(), reminder.delayTime);
    }
}

TEST_F(Notifications, SlotTicketsRemindWhenTheyAreFullAgain) {
    TestPlayer player(kRealTables);
    ServerTime("2025-01-15 12:00:00");
    // Gives the seconds until the reminder for the given number of tickets. Charging begins at the
    // very server time set above, so no ticket has been regained yet.
    const auto hold = [&](int32_t count) {
        const AssetEnergyInfo tickets{.name = "Asset_SlotTicket",
                                      .count = count,
                                      .maxCount = 50,
                                      .chargingBeginTime = Utc("2025-01-15 12:00:00").UnixMilliseconds()};
        player.Get<SubPlayerData_Asset>().UpdateAsset(std::vector{tickets});
        return Scheduled(Notify::LOCAL_PUSH_ID_CHARGE_KEY)["after"].AsInt();
    };
    const int32_t fromNone = hold(0);
    // One ticket in hand leaves 49 to charge instead of 50, so the reminder comes sooner. A count
    // above the maximum of 50 leaves nothing to wait for.
    EXPECT_THAT(hold(1), AllOf(Gt(0), Lt(fromNone)));
    EXPECT_EQ(hold(9999), 0);
}

TEST_F(Notifications, WhatIsSwitchedOffIsNotEvenScheduled) {
    const int32_t ids[] = {Notify::LOCAL_PUSH_ID_CHARGE_KEY, Notify::LOCAL_PUSH_ID_RESET_SUMMON,
                           Notify::LOCAL_PUSH_ID_INACTIVE_KEY};
    // Each case names the ids that are still scheduled with that switch off. The key switch stops
    // only ids[0], the summon switch only ids[1], and the general switch all three.
    const std::pair<Notify::Switch, std::vector<int32_t>> kCases[] = {
        {Notify::IsKeyPushOn, {ids[1], ids[2]}}, {Notify::IsSummonPushOn, {ids[0], ids[2]}}, {Notify::IsPushOn, {}}};
    for (const auto& [isOn, left] : kCases) {
        isOn.Set(false);
        std::vector<int32_t> scheduled;
        for (const int32_t id : ids) {
            Notify::AddLocalPush(id, "", "words", 60);
            if (!Scheduled(id).IsNull()) scheduled.push_back(id);
            // Clears the id again, so that the next case cannot find a reminder left over from
            // this one.
            Notify::RemoveLocalPush(id);
        }
        EXPECT_EQ(scheduled, left) << isOn.key;
        isOn.Set(true);
    }
}

TEST_F(Notifications, AnEggThatIsGoneNoLongerReminds) {
    TestPlayer player;
    auto& eggs = player.Get<SubPlayerData_DragonEgg>();
    eggs.eggList["a"] = {.id = "a"};
    // Both get a reminder though only "a" is in the list, so the test can tell the removal of one
    // reminder from the removal of all.
    for (const char* egg : {"a", "b"}) Notify::AddLocalPush(Notify::IdOfEgg(egg), "", egg, 60);
    eggs.RemoveEgg("a", false);
    EXPECT_TRUE(Scheduled(Notify::IdOfEgg("a")).IsNull());
    EXPECT_FALSE(Scheduled(Notify::IdOfEgg("b")).IsNull());
}

TEST_F(Notifications, AnEggRemindsWhenItHatches) {
    TestPlayer player(kRealTables);
    ServerTime("2025-01-15 12:00:00");
    auto& eggs = player.Get<SubPlayerData_DragonEgg>();
    // Adding an egg under a known id replaces its reminder, as the two calls for "b" show: first
    // 60 seconds, then 0 once its time equals the server time.
    const auto hatchAt = [&](const char* egg, const char* time) {
        eggs.Apply_AddEgg({.id = egg, .count = 1, .completeTime = Utc(time).UnixMilliseconds()}, false);
        return Scheduled(Notify::IdOfEgg(egg))["after"].AsInt();
    };
    EXPECT_EQ(hatchAt("a", "2025-01-15 13:00:00"), 3600);
    EXPECT_EQ(hatchAt("b", "2025-01-15 12:01:00"), 60);
    EXPECT_EQ(hatchAt("b", "2025-01-15 12:00:00"), 0) << "hastened";
    // Egg "a" got 3600 seconds for the same hatching time, so the 0 for "c" comes from the switch
    // alone.
    Notify::IsEggPushOn.Set(false);
    EXPECT_EQ(hatchAt("c", "2025-01-15 13:00:00"), 0);
}

}  // namespace
