/*
 * Calls of the social SDK are checked here against the exact text of the request each one sends. A
 * row of Check holds the call and its request; where a Listener is passed, it also holds the reply
 * to play back and what the listener must then hear. The requests are compared as text, so the
 * names and order of their keys count as much as the values. The last test takes the other
 * fixture, where no replies are written down and the answers depend on who is signed in.
 */
#include "client/platform/publisher/sdk/Social.h"

#include "client/platform/publisher/sdk/AuthV4.h"
#include "tests/platform/publisher/SdkTest.h"

namespace {

using namespace testing;
using SocialServices = SdkTest;
using LocalSocial = LocalSdkTest;

// The first row passes no listener, so it has neither a reply nor anything to hear. The overload
// that takes a view type adds viewType to the request; the one with a listener leaves that key
// out.
TEST_F(SocialServices, TheCommunity) {
    using enum SocialV4::ProviderType;
    Check({
        {[] { SocialV4::showCommunity(ORLIX, SocialV4::ViewType::Frame); },
         R"(SocialV4.showCommunity {"providerType":"ORLIX","viewType":"Frame"})"},
        {[&] { SocialV4::showCommunity(FACEBOOK, Listener()); },
         R"(SocialV4.showCommunity {"providerType":"FACEBOOK"})", "{}", "ok"},
        {[&] { SocialV4::sharePhoto(ORLIX, Listener()); }, R"(SocialV4.sharePhoto {"providerType":"ORLIX"})", "{}",
         "ok"},
    });
}

TEST_F(SocialServices, ThePublishersNetwork) {
    // The same text serves as the reply and as what the listener must print, so each of these
    // fields has to survive being read and written again, in this order. A field that is dropped
    // or renamed on either way shows up as a difference.
    const std::string profiles =
        R"([{"vid":"1","uid":"2","identifier":"3","userName":"4","facebookId":"5","googleplusId":"6",)"
        R"("profileImageUrl":"7","country":"8","comment":"9","cached":true,"testAccount":true,"email":"a",)"
        R"("birthday":"b","gender":"c","gameFriend":true,"assnet":"d"}])";
    const MessageContent message{"1", "2", "M", "I", "T", true};
    // The two braces at the end close the message and then the request around it, which each row
    // opens itself. So one text fits behind both messageContent and inviteContents.
    const std::string sent = R"({"vid":"1","uid":"2","message":"M","imageUrl":"I","thumbnailUrl":"T","usePush":true}})";
    Check({
        {[&] { SocialOrlix::getMyProfile(Listener()); }, "SocialOrlix.getMyProfile",
         R"({"profileList":)" + profiles + "}", "ok " + profiles},
        {[&] { SocialOrlix::setMyProfile("C", Listener()); }, R"(SocialOrlix.setMyProfile {"comment":"C"})", "{}",
         "ok"},
        {[&] { SocialOrlix::getProfiles({"1"}, Listener()); }, R"(SocialOrlix.getProfiles {"vidList":["1"]})",
         R"({"profileList":)" + profiles + "}", "ok " + profiles},
        {[] { SocialOrlix::getProfiles({}, {}); }, R"(SocialOrlix.getProfiles {"vidList":null})"},
        {[&] { SocialOrlix::getFriends(FriendType::ALL_GAME, Listener()); },
         R"(SocialOrlix.getFriends {"friendType":"ALL_GAME"})", "{}", "ok []"},
        {[&] { SocialOrlix::sendMessage(message, Listener()); }, R"(SocialOrlix.sendMessage {"messageContent":)" + sent,
         "{}", "ok"},
        {[&] { SocialOrlix::sendInvitationMessage(message, Listener()); },
         R"(SocialOrlix.sendInvitationMessage {"inviteContents":)" + sent, "{}", "ok"},
        {[&] { SocialOrlix::getBadgeInfo(Listener()); }, "SocialOrlix.getBadgeInfo",
         R"({"socialBadge":{"messageCount":3}})", R"(ok {"messageCount":3})"},
        {[&] { SocialOrlix::showOrlixDialog(OrlixDialogType::MYINQUIRY, "1", Listener()); },
         R"(SocialOrlix.showOrlixDialog {"orlixDialogType":"MYINQUIRY","vid":"1"})", "{}", "ok"},
        {[&] { SocialOrlix::showOrlixDialog(OrlixDialogType::HOME, "1", "A", Listener()); },
         R"(SocialOrlix.showOrlixDialog {"orlixDialogType":"HOME","vid":"1","additionalInfo":"A"})", "{}", "ok"},
    });
}

// Empty values differ by type: a list without recipients is sent as null, but an empty string as
// "". A reply of {} still counts as success, with an empty list of friends.
TEST_F(SocialServices, TheOtherNetwork) {
    const std::string profiles = R"([{"uid":"1","email":"2","gender":"3","language":"4","country":"5","username":"6",)"
                                 R"("bio":"7","profileImageUrl":"8"}])";
    Check({
        {[&] { SocialFacebook::getMyProfile(Listener()); }, "SocialFacebook.getMyProfile",
         R"({"profileList":)" + profiles + "}", "ok " + profiles},
        {[&] { SocialFacebook::getFriends(Listener()); }, "SocialFacebook.getFriends", "{}", "ok []"},
        {[&] { SocialFacebook::sendMessageFacebook({{"1"}, "T", "M", "D"}, Listener()); },
         R"(SocialFacebook.sendMessageFacebook {"messageContents":{"recipients":["1"],"dialogTitle":"T",)"
         R"("message":"M","data":"D"}})",
         "{}", "ok"},
        {[&] { SocialFacebook::showInvitationDialog({}, Listener()); },
         R"(SocialFacebook.showInvitationDialog {"inviteContents":{"recipients":null,"dialogTitle":"",)"
         R"("message":"","data":""}})",
         R"({"invitedUserList":["1"]})", R"(ok ["1"])"},
        {[&] { SocialFacebook::postFacebookWithContentURL("U", Listener()); },
         R"(SocialFacebook.postFacebookWithContentURL {"contentURL":"U"})", R"({"method":"postFacebook"})", "ok"},
    });
    // isLogin gives its answer as a return value and not through a listener. With no reply laid
    // down it is false, and the next call already sees the new entry in sdk.returns, so the first
    // answer is not kept.
    EXPECT_FALSE(SocialFacebook::isLogin());
    sdk.returns["SocialFacebook.isLogin"] = R"({"isLogin":true})";
    EXPECT_TRUE(SocialFacebook::isLogin());
}

// Before the sign-in a request for one's own profile fails with a code of -9. Afterwards the
// comment that was set can be read back, and an id nobody has gives an empty list, not an error.
TEST_F(LocalSocial, KnowsOnlyThePlayerWhoIsSignedIn) {
    SocialOrlix::getMyProfile(Listener());
    EXPECT_THAT(Heard(), StartsWith("-9/"));

    AuthV4::setup({});
    AuthV4::signIn(AuthV4::ProviderType::GUEST, {});
    SocialOrlix::setMyProfile("Hello", {});
    SocialOrlix::getMyProfile(Listener());
    EXPECT_THAT(Heard(), HasSubstr(R"("comment":"Hello")"));
    SocialOrlix::getProfiles({"stranger"}, Listener());
    EXPECT_EQ(Heard(), "ok []");
}

}  // namespace
