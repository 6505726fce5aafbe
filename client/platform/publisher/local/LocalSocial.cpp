// The player is alone in the publisher's network, and is signed in to no other.

#include <algorithm>

#include "client/platform/publisher/local/LocalSdk.h"
#include "client/platform/publisher/local/PublisherPage.h"
#include "client/platform/publisher/sdk/Social.h"

namespace {

using ErrorCode = ResultAPI::ErrorCode;
using Code = ResultAPI::Code;

// The call stays open while the page is up. Closing the page runs the callback from WhenClosed,
// and only then does the game get its answer.
void ShowCommunity(LocalCall& call) { PublisherPage::Open(PublisherPage::Kind::Community, call.WhenClosed()); }

constexpr LocalService::Operation kCommunityOperations[] = {{"showCommunity", ShowCommunity}, {"sharePhoto"}};
const LocalService kCommunity("SocialV4", kCommunityOperations, Code::SocialCancelDismissDialog);

std::string MyVid() { return std::to_string(LocalSdk::PlayerId()); }

// A signed-out player, whose id is 0, gets a failure instead of a profile. Otherwise the one id
// serves as both vid and uid, and the comment is looked up under it, so that several players on
// one machine each have their own.
void GetMyProfile(LocalCall& call) {
    if (LocalSdk::PlayerId() == 0) return call.Fail(ErrorCode::INVALID_SESSION, Code::SocialORLIXInvalidSession);
    const ProfileOrlix profile{.vid = MyVid(), .uid = MyVid(), .comment = call.Kept("comments")[MyVid()].AsText()};
    call.Answer({{"profileList", JsonTree::List({JsonTree::From(profile)})}});
}

// Reads the whole set of comments, changes the entry of this player and writes the set back, so
// that what other players have kept survives. It gives no answer of its own, which counts as
// success.
void SetMyProfile(LocalCall& call) {
    if (LocalSdk::PlayerId() == 0) return call.Fail(ErrorCode::INVALID_SESSION, Code::SocialORLIXInvalidSession);
    call.Keep("comments", call.Kept("comments").Set(MyVid(), call["comment"]));
}

// Only the player's own id can be found. For player 42, a list of "7", "42", "42" brings one
// profile, since the count is merely compared with 0. A list without him succeeds and brings no
// profileList.
void GetProfiles(LocalCall& call) {
    if (std::ranges::count(call["vidList"].Items(), JsonTree(MyVid())) != 0) GetMyProfile(call);
}

// With nobody else in the network, no recipient can be valid, whatever vid the game names.
void RefuseRecipient(LocalCall& call) { call.Fail(ErrorCode::INVALID_PARAM, Code::SocialORLIXInvalidParamVID); }

constexpr LocalService::Operation kOrlixOperations[] = {
    {"getMyProfile", GetMyProfile},
    {"setMyProfile", SetMyProfile},
    {"getProfiles", GetProfiles},
    {"getFriends"},
    {"sendMessage", RefuseRecipient},
    {"sendInvitationMessage", RefuseRecipient},
    {"getBadgeInfo"},
    {"showOrlixDialog"},
};
const LocalService kOrlix("SocialOrlix", kOrlixOperations, Code::SocialORLIXSocialDialogClosed);

void NeedSignIn(LocalCall& call) { call.Fail(ErrorCode::NEED_INITIALIZE, Code::SocialFacebookNotInitialized); }

// Only isLogin returns at once, since its caller reads the value directly. The others fail as not
// initialized.
constexpr LocalService::Operation kFacebookOperations[] = {
    {"isLogin", [](LocalCall& call) { call.Return({{"isLogin", false}}); }},
    {"getMyProfile", NeedSignIn},
    {"getFriends", NeedSignIn},
    {"sendMessageFacebook", NeedSignIn},
    {"showInvitationDialog", NeedSignIn},
    {"postFacebookWithContentURL", NeedSignIn},
};
const LocalService kFacebook("SocialFacebook", kFacebookOperations);

}  // namespace
