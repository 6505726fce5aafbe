/*
 * Sends the social operations to three SDK services, each with its own call type. Arguments become
 * JSON keys whose spelling the SDK expects, and Send names the key under which the listener's
 * payload lies. Operations with a plain SdkListener<> pass on the result alone. An empty listener
 * still sends the call, but without a handler.
 */
#include "client/platform/publisher/sdk/Social.h"

#include "client/platform/publisher/sdk/SdkCall.h"

using V4Call = CallOf<"SocialV4">;
using OrlixCall = CallOf<"SocialOrlix">;
using FacebookCall = CallOf<"SocialFacebook">;

void SocialV4::showCommunity(ProviderType providerType, ViewType viewType, SdkListener<> listener) {
    V4Call("showCommunity", {{"providerType", providerType}, {"viewType", viewType}}).Send(listener);
}

// Leaves the viewType key out altogether, rather than sending a default one.
void SocialV4::showCommunity(ProviderType providerType, SdkListener<> listener) {
    V4Call("showCommunity", {{"providerType", providerType}}).Send(listener);
}

void SocialV4::sharePhoto(ProviderType providerType, SdkListener<> listener) {
    V4Call("sharePhoto", {{"providerType", providerType}}).Send(listener);
}

// The own profile comes in a list too, under the same key as other players' profiles, so one
// listener type serves all three queries.
void SocialOrlix::getMyProfile(onProfileOrlix listener) { OrlixCall("getMyProfile").Send(listener, "profileList"); }

void SocialOrlix::setMyProfile(std::string_view comment, SdkListener<> listener) {
    OrlixCall("setMyProfile", {{"comment", comment}}).Send(listener);
}

void SocialOrlix::getProfiles(const std::vector<std::string>& vidList, onProfileOrlix listener) {
    // An empty vidList is sent as null, not as [].
    OrlixCall("getProfiles", {{"vidList", ListOrNull(vidList)}}).Send(listener, "profileList");
}

void SocialOrlix::getFriends(FriendType friendType, onProfileOrlix listener) {
    OrlixCall("getFriends", {{"friendType", friendType}}).Send(listener, "profileList");
}

void SocialOrlix::sendMessage(const MessageContent& messageContent, SdkListener<> listener) {
    OrlixCall("sendMessage", {{"messageContent", ToSdk(messageContent)}}).Send(listener);
}

void SocialOrlix::sendInvitationMessage(const MessageContent& messageContent, SdkListener<> listener) {
    // Takes the same record as sendMessage, but the key is "inviteContents" here and
    // "messageContent" there.
    OrlixCall("sendInvitationMessage", {{"inviteContents", ToSdk(messageContent)}}).Send(listener);
}

void SocialOrlix::getBadgeInfo(SdkListener<SocialBadge> listener) {
    OrlixCall("getBadgeInfo").Send(listener, "socialBadge");
}

void SocialOrlix::showOrlixDialog(OrlixDialogType type, std::string_view vid, SdkListener<> listener) {
    OrlixCall("showOrlixDialog", {{"orlixDialogType", type}, {"vid", vid}}).Send(listener);
}

void SocialOrlix::showOrlixDialog(OrlixDialogType type, std::string_view vid, std::string_view additionalInfo,
                                  SdkListener<> listener) {
    // The additionalInfo key is sent even for an empty text; the shorter overload omits it.
    OrlixCall("showOrlixDialog", {{"orlixDialogType", type}, {"vid", vid}, {"additionalInfo", additionalInfo}})
        .Send(listener);
}

// Replaces the list written from FIELDS, so that a message without recipients carries null. ToSdk
// finds this method by itself.
JsonTree FacebookMessage::TOJSON() const { return JsonTree::From(*this).Set("recipients", ListOrNull(recipients)); }

// Needs no listener: the flag is read from the immediate answer, under a key named like the
// method.
bool SocialFacebook::isLogin() { return FacebookCall("isLogin").Send()["isLogin"].AsFlag(); }

void SocialFacebook::getMyProfile(onProfileFacebook listener) {
    FacebookCall("getMyProfile").Send(listener, "profileList");
}

void SocialFacebook::getFriends(onProfileFacebook listener) {
    FacebookCall("getFriends").Send(listener, "profileList");
}

void SocialFacebook::sendMessageFacebook(const FacebookMessage& messageContents, SdkListener<> listener) {
    FacebookCall("sendMessageFacebook", {{"messageContents", ToSdk(messageContents)}}).Send(listener);
}

void SocialFacebook::showInvitationDialog(const FacebookMessage& inviteContents,
                                          onShowInvitationDialogFacebook listener) {
    // The invited users arrive as a list of texts under "invitedUserList".
    FacebookCall("showInvitationDialog", {{"inviteContents", ToSdk(inviteContents)}}).Send(listener, "invitedUserList");
}

void SocialFacebook::postFacebookWithContentURL(std::string_view contentURL, SdkListener<> listener) {
    FacebookCall("postFacebookWithContentURL", {{"contentURL", contentURL}})
        .Hearing({.otherMethods = {"postFacebook"}})
        .Send(listener);
}
