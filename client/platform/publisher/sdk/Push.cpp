/*
 * Sends push settings and local notifications to the publisher's SDK as named calls with JSON
 * keys. A call with a listener registers a handler that reads the result and then the record under
 * the key given to Send; the unregister calls and the permission request pass no listener, so
 * their outcome goes unheard. ToSdk writes the settings from their FIELDS, but a LocalPush through
 * its own TOJSON.
 */
#include "client/platform/publisher/sdk/Push.h"

#include "client/platform/publisher/sdk/SdkCall.h"

using Call = CallOf<"Push">;

// Kept by hand beside FIELDS, which still reads the answers. A field added to FIELDS alone would
// be read but not sent.
JsonTree LocalPush::TOJSON() const {
    JsonTree json = JsonTree::Object({{"active", active},
                                      {"after", after},
                                      {"bigmsg", bigmsg},
                                      {"bigpicture", bigpicture},
                                      {"broadcastAction", broadcastAction},
                                      {"bucketsize", bucketsize},
                                      {"buckettype", buckettype},
                                      {"icon", icon}});
    // The text is parsed so that it goes out as a JSON value, not as a quoted string. Without a
    // colour the key is left out.
    if (!icon_color.empty()) json.Set("icon_color", JsonTree::Parse(icon_color));
    json.Set("msg", msg).Set("noticeID", noticeId).Set("sound", sound).Set("ticker", ticker);
    return json.Set("title", title).Set("type", type).Set("groupId", groupId);
}

void Push::getRemotePush(onRemotePush listener) { Call("getRemotePush").Send(listener, "remotePush"); }

void Push::setRemotePush(const RemotePush& remotePush, onRemotePush listener) {
    Call("setRemotePush", {{"remotePush", ToSdk(remotePush)}}).Send(listener, "remotePush");
}

void Push::registerLocalPush(const LocalPush& localPush, onLocalPush listener) {
    Call("registerLocalPush", {{"localPush", ToSdk(localPush)}}).Send(listener, "localPush");
}

void Push::unregisterLocalPush(int32_t noticeID) { Call("unregisterLocalPush", {{"noticeID", noticeID}}).Send(); }

// Ids go as texts here, {5, 12} as ["5", "12"], whereas unregisterLocalPush sends its id as a
// number.
void Push::unregisterLocalPushes(const std::vector<int32_t>& noticeIDs) {
    Call("unregisterLocalPushes", {{"noticeIDs", DecimalTexts(noticeIDs)}}).Send();
}

void Push::unregisterAllLocalPushes() { Call("unregisterAllLocalPushes").Send(); }

void Push::setForegroundPush(const PushSetting& setting, onPushSetting listener) {
    Call("setForegroundPush", {{"pushSetting", ToSdk(setting)}}).Send(listener, "pushSetting");
}

void Push::getForegroundPush(onPushSetting listener) { Call("getForegroundPush").Send(listener, "pushSetting"); }

void Push::requestPushPermission() { Call("requestPushPermission").Send(); }
