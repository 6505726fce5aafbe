/*
 * Drives the window of a single outfit, and at the end the wardrobe, against a server whose
 * answers the test gives itself. Levels are shown before the server has agreed, so the tests look
 * both at the player's data and at the request that was sent. Each test first sets the levels it
 * needs and then opens the window on a chosen outfit.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/TamerCommands.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/outfits/CompGUIWindow_GoddessCloth.h"
#include "tests/ScreenTest.h"

namespace {

struct Outfits : ScreenTest {
    static constexpr int32_t kHood = 50001, kAutumnHood = 50007;

    Outfits() { CompGUIWindowManager::Create(); }

    void Open(int32_t outfit) {
        ShowWindow<CompGUIWindow_GoddessCloth>([outfit](auto& window) { window.SetSelectCloth(outfit); });
        Do("advance 1");
    }
    static DataGoddessCloth& Cloth(int32_t id) {
        // The cloth is dereferenced unchecked, so the id must be one that the player's data lists.
        return *ChangePlayerData().Get<SubPlayerData_GoddessCloth>().Get_DataCloth(id);
    }
};

TEST_F(Outfits, SendTheLevelsOfOnePressTogether) {
    Open(kHood);
    SavePictures("outfit");
    const int32_t before = Cloth(kHood).level;
    Do("hold levelUpBtn 1.5");
    EXPECT_GT(Cloth(kHood).level, before + 2);
    EXPECT_THAT(server.http.requests, testing::SizeIs(1));
    EXPECT_EQ(server.Sent<PacketEnum::TamerLevelUp>().tamerId, kHood);
    // However many levels the press gained, they travel as a count in one request, which must
    // equal the rise seen here.
    EXPECT_EQ(server.Sent<PacketEnum::TamerLevelUp>().updateCount, Cloth(kHood).level - before);
    server.Answer(R"({"status":1})");
    // The refusal takes back every level of the press, not just the last.
    EXPECT_EQ(Cloth(kHood).level, before);
}

TEST_F(Outfits, StopAtTheHighestLevelAndSendAtOnce) {
    // One level below the top: the press lasts 1.5 seconds but can gain a single level, so
    // updateCount is 1.
    Cloth(kHood).Apply_Level(99);
    ChangePlayerData().Get<SubPlayerData_GoddessCloth>().dressedClothId = kHood;
    Open(kHood);
    Do("hold levelUpBtn 1.5");
    EXPECT_EQ(server.Sent<PacketEnum::TamerLevelUp>().updateCount, 1);
    EXPECT_THAT(server.http.requests, testing::SizeIs(1));
    EXPECT_FALSE(IsShown("levelUpBtn"));
    EXPECT_TRUE(IsShown("worn") && !IsShown("equipBtn"));
}

TEST_F(Outfits, AtTheirHighestLevelCanBePutOnAfterEachOther) {
    for (const int32_t outfit : {kHood, kAutumnHood}) Cloth(outfit).Apply_Level(100);
    ChangePlayerData().Get<SubPlayerData_GoddessCloth>().dressedClothId = kHood;
    Open(kHood);
    EXPECT_FALSE(IsShown("equipBtn"));
    Tap("tamerGroup/template[1]");
    EXPECT_TRUE(IsShown("equipBtn"));
}

TEST_F(Outfits, OfAGroupWaitForTheMainOne) {
    // At level 0 both are still locked, and the second of the group may not be unlocked before the
    // first.
    Cloth(kHood).level = Cloth(kAutumnHood).level = 0;
    Open(kHood);
    Tap("tamerGroup/template[1]");
    SavePictures("outfit-of-a-group");
    EXPECT_TRUE(IsShown("needsMain") && !IsShown("unLockBtn"));

    Cloth(kHood).level = 1;
    Do("back");
    Open(kAutumnHood);
    EXPECT_FALSE(IsShown("needsMain"));
    Tap("unLockBtn");
    EXPECT_EQ(server.Sent<PacketEnum::TamerLevelUp>().tamerId, kAutumnHood);
}

TEST_F(Outfits, HangSideBySideOnEveryScreen) {
    Cloth(kHood).level = 0;
    CompGUIWindowManager::Instance()->Change_Window(WindowId::GoddessSelect);
    Do("advance 1");
    SavePictures("wardrobe");
    EXPECT_TRUE(IsShown("template[1]/buy"));
    Tap("template[1]/buy");
    EXPECT_EQ(server.Sent<PacketEnum::TamerLevelUp>().tamerId, kHood);
}

}  // namespace
