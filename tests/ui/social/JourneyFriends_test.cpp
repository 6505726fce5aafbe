#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/Text.h"
#include "client/game/main/CompGameMain.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/FriendCommands.h"
#include "client/net/commands/LoginCommands.h"
#include "client/platform/publisher/local/LocalSocialNetwork.h"
#include "engine/device/Clipboard.h"
#include "engine/device/Outside.h"
#include "engine/drive/Shown.h"
#include "engine/widgets/Label.h"
#include "localserver/people/Friends.h"
#include "localserver/people/People.h"
#include "tests/Journey.h"

namespace {

/// Among the other keepers.
struct JourneyFriends : Journey {
    explicit JourneyFriends(NewPlayer newPlayer = NewPlayer::Beginner) : Journey("friends", newPlayer) {
        for (const char* content : {ContentId::Social, ContentId::Ranking}) OpenContent(content);
        server->GetRealm().ChangeAll([](Account& account) { account.profile.nick = "Marigold"; });
        EnterBattle();
    }

    void OpenFriends() { OpenRoom("friendButton"); }
    void ChooseTab(int tab) {
        Tap("tab[" + std::to_string(tab) + "]");
        Do("advance 0.5");
    }
    std::vector<FriendInfo> Friends() { return Ask<PacketEnum::FrendInfo>()->friendList.value(); }

    LocalSocialNetwork network;
    Replacement<SocialNetwork> replacement{network};
};

TEST_F(JourneyFriends, FindsAcceptsGreetsAndRemovesThem) {
    OpenFriends();
    Picture("1_nobody");
    Tap("find");
    EXPECT_TRUE(IsShown("searchPanel"));
    ChooseTab(2);
    Picture("2_requests");
    TapAndWait("itemPrototype[0]/askerDeeds/yesButton");
    TapAndWait("itemPrototype[0]/askerDeeds/yesButton");
    EXPECT_EQ(Friends().size(), 2);
    Do("advance 4");
    ChooseTab(0);
    Picture("3_friends");

    ChooseTab(1);
    Picture("4_search");
    Do("click codeInputField\ntext F900003");
    TapAndWait("searchButton");
    Picture("5_found");
    TapAndWait("found/strangerDeeds/askButton");
    Do("advance 11");
    EXPECT_EQ(Friends().size(), 3);

    ChooseTab(0);
    TapAndWait("itemPrototype[0]/friendDeeds/sendButton");
    Picture("6_greeted");
    TapAndWait("sendKeyButton");
    for (const FriendInfo& one : Friends()) EXPECT_TRUE(one.isSendKey) << one.nickName;
    Do("advance 4");
    TapAndWait("itemPrototype[0]/nicknameText");
    Picture("7_friendship");
    Do("click popFriendly/closeBtn\nadvance 0.5\nclick itemPrototype[0]/btnDelete\nadvance 0.5");
    Picture("8_remove");
    Tap("cancelButton");
    Tap("itemPrototype[0]/btnDelete");
    Do("advance 0.5");
    TapAndWait("confirmButton");
    EXPECT_EQ(Friends().size(), 2);
}

TEST_F(JourneyFriends, WhoHasEndedTheirFriendshipLeavesTheOpenListAtTheNextGift) {
    const int64_t own = MyPlayerData().uid;
    const auto tapAfterTheEnd = [&](std::string_view button) {
        const int64_t other = Ask<PacketEnum::Login>(LoginOf(1002))->user->uid;
        EXPECT_TRUE(Ask<PacketEnum::RequestFriend>({.targetUid = own}));
        LogInAgain();
        EXPECT_TRUE(Ask<PacketEnum::Accept>({.targetUid = other}));
        OpenFriends();
        server->GetRealm().Change(other, LeaveFriends);
        TapAndWait(button);
    };
    for (const char* button : {"itemPrototype[0]/friendDeeds/sendButton", "sendKeyButton"}) {
        tapAfterTheEnd(button);
        Picture("9_left");
        EXPECT_FALSE(IsShown("itemPrototype[0]")) << button;
        EXPECT_FALSE(IsShown("sendKeyButton")) << button;
        Do("click backButton\nadvance 0.5");
    }
    EXPECT_TRUE(Ask<PacketEnum::Accept>({.targetUid = Ask<PacketEnum::FrendInfo>()->acceptFriendList.at(0).uid}));
    tapAfterTheEnd("sendKeyButton");
    Do("expect itemPrototype[0]\nexpect no itemPrototype[1]");
}

TEST_F(JourneyFriends, HearsHowHeStandsWithOneWhomHeLooksUp) {
    OpenFriends();
    ChooseTab(1);
    Do("click codeInputField\ntext F900003");
    const auto ask = [this] {
        TapAndWait("searchButton");
        TapAndWait("found/strangerDeeds/askButton");
    };
    ask();
    Do("advance 4");
    ask();
    Picture("5_asked_before");
    const std::string name = FindPerson(server->GetRealm(), 900'003)->card.nick;
    Do("expect message.text ~ " + Text(StringId::Str_UI_Friend_AlreadyRequest, name) + "\nadvance 11");
    ask();
    Do("expect message.text ~ " + Text(StringId::Str_UI_Friend_AlreadyFriend));
}

TEST_F(JourneyFriends, RefusesOneWhoAsks) {
    OpenFriends();
    ChooseTab(2);
    TapAndWait("itemPrototype[0]/askerDeeds/noButton");
    Do("expect itemPrototype[0]/askerDeeds\nexpect no itemPrototype[1]/askerDeeds");
    EXPECT_EQ(Friends().size(), 0);
}

TEST_F(JourneyFriends, LeavesThemForTheMenuAndThatForTheBattle) {
    OpenFriends();
    Do("click backButton\nadvance 0.5");
    if (IsShown("menu/close")) Do("click menu/close\nadvance 0.5");  // a new stage closes it, too
    EXPECT_FALSE(IsShown("menu/friendButton"));
}

TEST_F(JourneyFriends, InvitesOthers) {
    SignIn();
    for (int32_t newcomer = 0; newcomer < 4; ++newcomer) Order("invite");
    Do("advance 1");
    OpenFriends();
    Do("click inviteButton\nadvance 0.8");
    Picture("invite");
    Tap("btnCopyFriendCode");
    EXPECT_EQ(Clipboard::Text(), MyPlayerData().friendCode);
    Tap("linkButton");
    EXPECT_THAT(network.sharedLink, testing::EndsWith("/invite/" + MyPlayerData().friendCode));
    Do("back\nadvance 0.5");
    EXPECT_FALSE(IsShown("invitePop"));
    EXPECT_TRUE(IsShown("inviteButton"));
}

struct JourneyFriendsMatch : JourneyFriends {
    JourneyFriendsMatch() : JourneyFriends(NewPlayer::Rich) { DeclineReview(); }
};

TEST_F(JourneyFriendsMatch, IsFoughtFromAFriendsCard) {
    constexpr int64_t kStrong = 900'161;
    EXPECT_TRUE(Ask<PacketEnum::RequestFriend>({.targetUid = kStrong}));
    Do("advance 11");
    OpenFriends();
    TapAndWait("itemPrototype[0]/profileItem");
    Picture("match_1_card");
    Tap("battleButton");
    StepUntil([] { return CompGameMain::Instance()->modeId == ModeId::FriendPVP; });
    Do("advance 8");
    Picture("match_2_duel");
    TapAndWait("backButton");
    Picture("match_3_give_up");
    Tap("confirmButton");
    Do("wait goOn\nadvance 2.6");
    Picture("match_4_result");
    Tap("goOn");
    StepUntil([] { return CompGameMain::Instance()->modeId == ModeId::Campaign; });
    AwaitStage();
}

TEST_F(JourneyFriends, ChangesHowOthersSeeHim) {
    TapAndWait("profileButton");
    Picture("profile_1");
    Do("click itemPrototype[2]\nadvance 0.3");
    Picture("profile_2_chosen");
    TapAndWait("save");
    Picture("profile_3_saved");
    Tap("itemPrototype[0]");
    StepUntil([&] { return Kept().profile.connectedFacebook; });
    Do("advance 0.5");
    Picture("profile_4_photo");
    TapAndWait("save");
    EXPECT_EQ(Kept().profile.currProfileId, 99999);
    ChooseTab(1);
    Do("click itemPrototype[1]\nadvance 0.3");
    Picture("profile_5_frame");
    ChooseTab(2);
    Do("click edit[0]\nadvance 0.5\nclick mainInputField\ntext See www.cake.example!\nadvance 0.5");
    Picture("profile_6_message");
    TapAndWait("confirmDeckNameButton", 3);
    EXPECT_EQ(Kept().profile.attackComment, "See www.cake.example!");
    Picture("profile_7_messages");
    const auto askForName = [this] {
        Do("click nickButton\nadvance 0.5\nclick mainInputField\ntext Bluebell");
        Do("click confirmDeckNameButton\nadvance 0.5");
        return ShownAt("PopAlarm/content")->GetComponent<Label>()->text;
    };
    const std::string free = askForName();
    Picture("profile_8_free");
    TapAndWait("confirmButton", 3);
    EXPECT_EQ(Kept().profile.nick, "Bluebell");
    Picture("profile_9_renamed");
    EXPECT_NE(askForName(), free);
    Picture("profile_10_price");
}

}  // namespace
