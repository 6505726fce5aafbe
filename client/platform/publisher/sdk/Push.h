#pragma once

#include "client/platform/publisher/sdk/ResultAPI.h"
#include "engine/base/Fields.h"

/// Whether the player has agreed to be notified.
struct RemotePush {
    bool isAgreeNotice = false, isAgreeNight = false;

    FIELDS(RemotePush, isAgreeNotice, isAgreeNight);
};

/// Whether notifications are shown while the game is in front.
struct PushSetting {
    bool useForegroundRemotePush = false, useForegroundLocalPush = false;

    FIELDS(PushSetting, useForegroundRemotePush, useForegroundLocalPush);
};

/// A notification that the device itself shows.
struct LocalPush {
    int32_t noticeId = 0;
    std::string title, msg;
    int64_t after = 0;  // seconds
    std::string groupId, bigmsg, ticker, type, icon, sound, active, broadcastAction;
    int32_t buckettype = 0, bucketsize = 0;
    std::string bigpicture;
    std::string icon_color;  // a JSON text

    /// Its id is "noticeID" here, but "noticeId" in answers.
    JsonTree TOJSON() const;

    FIELDS(LocalPush, noticeId, title, msg, after, groupId, bigmsg, ticker, type, icon, sound, active, broadcastAction,
           buckettype, bucketsize, bigpicture, icon_color);
};

/// Notifications, from the publisher's servers and from the device.
struct Push {
    using onRemotePush = SdkListener<RemotePush>;
    using onLocalPush = SdkListener<LocalPush>;
    using onPushSetting = SdkListener<PushSetting>;

    static void getRemotePush(onRemotePush listener);
    static void setRemotePush(const RemotePush& remotePush, onRemotePush listener);

    static void registerLocalPush(const LocalPush& localPush, onLocalPush listener);
    static void unregisterLocalPush(int32_t noticeID);
    static void unregisterLocalPushes(const std::vector<int32_t>& noticeIDs);
    static void unregisterAllLocalPushes();

    static void setForegroundPush(const PushSetting& setting, onPushSetting listener = {});
    static void getForegroundPush(onPushSetting listener);
    /// The system asks the player.
    static void requestPushPermission();
};
