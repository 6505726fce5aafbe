/*
 * Declares the social services of the SDK and the records they exchange. The services are sets of
 * static functions without state of their own; results reach the caller through listeners, except
 * for the login flag. The names in FIELDS are the JSON keys, matched exactly, so renaming a member
 * changes what is read or sent.
 */
#pragma once

#include "client/platform/publisher/sdk/ResultAPI.h"
#include "engine/base/Fields.h"

/// The publisher's community pages.
struct SocialV4 {
    enum class ProviderType { ORLIX, FACEBOOK };
    enum class ViewType { FullScreen, Frame };

    static void showCommunity(ProviderType providerType, ViewType viewType, SdkListener<> listener = {});
    // The second argument picks the overload: a ViewType or a listener.
    static void showCommunity(ProviderType providerType, SdkListener<> listener);
    static void sharePhoto(ProviderType providerType, SdkListener<> listener);
};
NAMES(SocialV4::ProviderType, ORLIX, FACEBOOK);
NAMES(SocialV4::ViewType, FullScreen, Frame);

enum class FriendType { IN_GAME, OUT_GAME, INVITED, ALL_GAME };
NAMES(FriendType, IN_GAME, OUT_GAME, INVITED, ALL_GAME);

enum class OrlixDialogType { HOME, GAME, USER, INQUIRY, MESSAGE, CHATBOT, MYINQUIRY };
NAMES(OrlixDialogType, HOME, GAME, USER, INQUIRY, MESSAGE, CHATBOT, MYINQUIRY);

// Has no NAMES, unlike the enumerations above, and is not part of any FIELDS.
enum class OrlixRelationRoute { DEFAULT, ORLIX, FACEBOOK, GAME, CONTACT };

// One item of "profileList". A key that is missing or of another kind leaves its text empty or its
// flag false, so false can also mean that the answer didn't tell.
struct ProfileOrlix {
    std::string vid, uid, identifier, userName, facebookId, googleplusId, profileImageUrl, country, comment;
    bool cached = false, testAccount = false;
    std::string email, birthday, gender;
    bool gameFriend = false;
    std::string assnet;
    OrlixRelationRoute relationRoute = OrlixRelationRoute::DEFAULT;  // no answer tells it

    // relationRoute is left out on purpose of this list: reading keeps it at DEFAULT, and debug
    // texts don't show it.
    FIELDS(ProfileOrlix, vid, uid, identifier, userName, facebookId, googleplusId, profileImageUrl, country, comment,
           cached, testAccount, email, birthday, gender, gameFriend, assnet);
};

// Serves both messages and invitations. Empty texts and a false usePush are written too, since
// only empty lists, maps and optionals are omitted.
struct MessageContent {
    std::string vid, uid, message, imageUrl, thumbnailUrl;
    bool usePush = false;

    FIELDS(MessageContent, vid, uid, message, imageUrl, thumbnailUrl, usePush);
};

// A count of 0 also results when the answer lacks the number, so check the result before relying
// on it.
struct SocialBadge {
    int32_t messageCount = 0;

    FIELDS(SocialBadge, messageCount);
};

/// The publisher's own social network.
struct SocialOrlix {
    using onProfileOrlix = SdkListener<std::vector<ProfileOrlix>>;

    static void getMyProfile(onProfileOrlix listener);
    /// Its answer brings no profile.
    static void setMyProfile(std::string_view comment, SdkListener<> listener);
    static void getProfiles(const std::vector<std::string>& vidList, onProfileOrlix listener);
    // The listener gets the same list type as for getProfiles, chosen by relation instead of by
    // ids.
    static void getFriends(FriendType friendType, onProfileOrlix listener);

    static void sendMessage(const MessageContent& messageContent, SdkListener<> listener);
    static void sendInvitationMessage(const MessageContent& messageContent, SdkListener<> listener);
    static void getBadgeInfo(SdkListener<SocialBadge> listener);

    static void showOrlixDialog(OrlixDialogType type, std::string_view vid, SdkListener<> listener);
    static void showOrlixDialog(OrlixDialogType type, std::string_view vid, std::string_view additionalInfo,
                                SdkListener<> listener);
};

// Not interchangeable with ProfileOrlix: the name is under "username" here but "userName" there,
// and keys must match exactly.
struct ProfileFacebook {
    std::string uid, email, gender, language, country, username, bio, profileImageUrl;

    FIELDS(ProfileFacebook, uid, email, gender, language, country, username, bio, profileImageUrl);
};

struct FacebookMessage {
    std::vector<std::string> recipients;
    std::string dialogTitle, message, data;

    // Used when the message itself is passed to ToSdk. As a field or list item of another record
    // it would be written from FIELDS, and empty recipients would then be left out instead of
    // null.
    JsonTree TOJSON() const;

    FIELDS(FacebookMessage, recipients, dialogTitle, message, data);
};

struct SocialFacebook {
    using onProfileFacebook = SdkListener<std::vector<ProfileFacebook>>;
    using onShowInvitationDialogFacebook = SdkListener<std::vector<std::string> /*invitedUsers*/>;

    // Returns the answer directly, whereas the other operations here report through their
    // listener.
    static bool isLogin();
    static void getMyProfile(onProfileFacebook listener);
    static void getFriends(onProfileFacebook listener);

    static void sendMessageFacebook(const FacebookMessage& messageContents, SdkListener<> listener);
    // Takes the same record as sendMessageFacebook; its recipients may be empty, which is sent as
    // null.
    static void showInvitationDialog(const FacebookMessage& inviteContents, onShowInvitationDialogFacebook listener);
    static void postFacebookWithContentURL(std::string_view contentURL, SdkListener<> listener);
};

/// The SDK knows such players, but no call asks for them.
struct ProfileGooglePlay {
    std::string playerId, playerName;

    FIELDS(ProfileGooglePlay, playerId, playerName);
};
