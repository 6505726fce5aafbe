/*
 * Carries one command from its request to an answer or a failure. The constructor fixes the id and
 * the body; Send signs them into one post, repeats it until Read leaves no error or the attempts
 * are used up, and then End wakes the waiters. _error decides about another attempt, while the
 * queue looks at _result and _response afterwards.
 */
#include "client/net/JGameServerWebAync.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/net/ContentsPacketUtil.h"
#include "client/net/Records.h"
#include "engine/base/Log.h"
#include "engine/device/Outside.h"
#include "engine/device/Secrets.h"
#include "engine/formats/Hash.h"
#include "engine/formats/Hex.h"
#include "engine/formats/Json.h"
#include "engine/formats/SecureRandom.h"
#include "engine/network/Http.h"
#include "engine/network/Url.h"

/// Real seconds, since screens also send while the game stands still. A tunnel takes longer than a blink.
constexpr double kPausesAfterFailure[] = {0.5, 5};

JGameServerWebAync::JGameServerWebAync(PacketEnum packet)
    : _packetEnum(packet), _id(ToHex(SecureRandomBytes(8))), _result(HttpResult::InProgress) {}

std::string_view JGameServerWebAync::Api() const { return ContentsPacketUtil::GetCommand(_packetEnum); }

void JGameServerWebAync::FillIn(ReqCommon& request) {
    if (!JPlayerDataManager::IsNull()) request.uid = MyPlayerData().uid;
}

void JGameServerWebAync::FillIn(ReqCommonDragon& request) {
    // The cast picks the overload for ReqCommon; without it this one would call itself forever.
    FillIn(static_cast<ReqCommon&>(request));
    request.dragonCombines.clear();
    if (JPlayerDataManager::IsNull()) return;
    // The swap leaves the player the list that was just cleared, so the next command doesn't
    // report the same merges again.
    request.dragonCombines.swap(ChangePlayerData().Get<SubPlayerData_Character>().ClientCombineList);
}

// Runs after FillIn, so the uid and the merges are in the text. Later changes to the request would
// no longer reach the server.
void JGameServerWebAync::WriteBody(const Type& type, const void* request) { _body = ToJson(type, request); }

std::string JGameServerWebAync::ComputeHmacSha1(std::string_view data) {
    return ToHex(HmacSha1(Outside<Secrets>().Get("hmacKey"), data));
}

HttpHeader JGameServerWebAync::SessionHeader() {
    // Read when the post is made, not when the command is queued: one that waits behind the login
    // carries the key that the login brought.
    return {"SESSION_KEY", JPlayerDataManager::IsNull() ? "" : MyPlayerData().sessionKey};
}

/// None when it can't be signed, which counts as a failed transfer.
std::optional<HttpRequest> JGameServerWebAync::SignedPost(const std::string& uri) {
    const std::string address = uri + "/" + std::string(Api());
    const std::string path = Url::Parse(address).value_or(Url()).path;  // a bad address fails in the transfer
    try {
        return HttpRequest{.url = address,
                           .method = HttpMethod::Post,
                           .headers = {{"Content-Type", "application/json"},
                                       {"HMAC", ComputeHmacSha1("POST\n" + path + "\n" + _body)},
                                       SessionHeader(),
                                       {"COMMAND_ID", _id}},
                           .body = _body,
                           .timeoutSeconds = _timeOut};
    } catch (const std::runtime_error& error) {
        // Anything but Success makes the queue stand still, and the missing post keeps Send from
        // trying at all.
        _result = HttpResult::ConnectionError;
        _error = error.what();
        Log::Error("[JGameServerWeb] No command can be signed: " + _error);
        return {};
    }
}

Routine JGameServerWebAync::Send(std::string uri) {
    const std::optional<HttpRequest> post = SignedPost(uri);
    // With 3 attempts the pauses are 0.5 seconds after the first and 5 after the second, with none
    // after the last. More attempts would go on with 5, as the index stops at 1.
    for (int32_t attempt = 0; post && attempt < _retryCnt; ++attempt) {
        const HttpTransfer transfer = Http::Send(*post);
        co_await NextFrame();
        co_await transfer;
        Read(transfer.Answer());
        // A refusal that could be read leaves no error either, so it isn't sent again.
        if (_error.empty()) break;
        if (attempt + 1 < _retryCnt) co_await RealSeconds(kPausesAfterFailure[std::min(attempt, 1)]);
    }
    End();
}

void JGameServerWebAync::Read(const HttpAnswer& answer) {
    _result = answer.result;
    _error = answer.error;
    if (!answer.IsSuccess()) return;
    ContentsPacketUtil::Parsed parsed = ContentsPacketUtil::Parse(Api(), answer.body);
    _response = std::move(parsed.response);
    if (parsed.read) return;  // an empty text too, which is no answer, but is not asked for again
    // Set although the transfer succeeded, so that Send tries again. _result stays Success, and
    // the queue goes on even if no attempt brings a readable answer.
    _error = "response data is error";
    Log::Warning("[JGameServerWeb] " + std::string(Api()) + ": " + _error + ": " + parsed.read.error);
}

void JGameServerWebAync::End() {
    // Set before the waiters are woken, so that a later co_await doesn't suspend at all. A second
    // End finds no waiters left and wakes nobody twice.
    _isRequest = true;
    for (const Waker& waiter : std::exchange(_waiters, {})) waiter.WakeSoon();
}
