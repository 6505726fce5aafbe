#include "client/ui/social/FriendPop.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/social/PopPlayerCard.h"
#include "tests/ScreenTest.h"

namespace {

struct FriendPopTest : ScreenTest {
    FriendPopTest() {
        CompGUIWindowManager::Create();
        ShowWindow<FriendPop>([](FriendPop& window) {
            window.setServerData(
                {.recommendFriend = {{.nickName = "Wren", .uid = 1}, {.nickName = "Robin", .uid = 2}}});
        });
        Advance(1);
        Tap("tab[1]");
        Advance(0.5);
    }
};

TEST_F(FriendPopTest, WhoHasAskedHimTooIsHisFriendAtOnce) {
    Tap("recommendFriendItems[0]/strangerDeeds/askButton");
    server.Answer();
    EXPECT_EQ(TextOf("message"), Text(StringId::Str_ToastMsgFriend_Request));
    EXPECT_EQ(TextOf("recommendFriendItems[0]/nicknameText"), "Robin");
    EXPECT_FALSE(IsShown("recommendFriendItems[1]"));

    Advance(4);
    const auto card = ShowPopup<PopPlayerCard>();
    card->Show({.uid = 2, .nick = "Robin"});
    Advance(1);
    Tap("friendButton");
    server.Answer(R"({"friendList":[{"nickName":"Robin","uid":2}]})");
    EXPECT_EQ(TextOf("message"), Text(StringId::Str_ToastMsgFriend_Accept));
    card->Close();
    Advance(4);
    EXPECT_FALSE(IsShown("recommendFriendItems[0]"));
    Tap("tab[0]");
    EXPECT_EQ(TextOf("friendListScroll/itemPrototype[0]/nicknameText"), "Robin");
}

}  // namespace
