/*
 * Speaks to the game server's handlers by direct calls, without a socket: it signs each request,
 * logs a player in, and keeps the uid and session key that later requests carry. LogIn and Ask
 * both go through Send; Ask keeps the whole answer for the caller and returns its status alone.
 * The push channel is opened by the first frame that is said, and a later login closes it, because
 * it was opened under the uid and key of before.
 */
#include "tests/localserver/BarePlayer.h"

#include <fmt/core.h>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/net/JGameServerWebAync.h"
#include "client/net/JsonInText.h"
#include "client/platform/publisher/local/PlayerToken.h"
#include "localserver/LocalServer.h"

// The order of the members in the class decides here: realm and faults have to exist before game,
// and game before push.
BareServer::BareServer(NewPlayer newPlayer, const std::string& stateFile)
    : realm(LocalServerSettings::MadeDownloads() + "/files/tables", stateFile),
      game(realm, faults, newPlayer),
      push(realm, game) {}

void OpenAllContents(Account& account) {
    for (const std::string_view content : ContentId::ToArray())
        account.user.gameInfo.openContents.emplace_back(content);
}

BarePlayer::BarePlayer(BareServer& server, int64_t playerId, ReqLogin request) : _server(server), _playerId(playerId) {
    // The status is dropped, so a refused first login shows only in a uid that is still 0.
    LogIn(std::move(request));
}

eStatus BarePlayer::LogIn(ReqLogin request) {
    request.playerid = _playerId;
    request.token = PlayerToken(DOduradiraConfig::OrlixCertKey(), _playerId);
    const auto answer = ReadJsonInText<ResLogin>(Send("user/login", ToJson(request)));
    // Nothing is written before this check, so a refused login leaves the old uid, key and channel
    // in use.
    if (answer.GetResult() != eStatus::Success) return answer.GetResult();
    HangUp();
    _uid = answer.user->uid;
    _sessionKey = answer.session_key;
    return eStatus::Success;
}

eStatus BarePlayer::Ask(std::string_view path, std::string_view fields) {
    // Without fields there must be no comma: uid 7 gives {"uid":7}, and with "id":2 it gives
    // {"uid":7,"id":2}.
    const std::string body = fmt::format("{{\"uid\":{}{}{}}}", _uid, fields.empty() ? "" : ",", fields);
    _answer = Send(path, body);
    return ReadJsonInText<ResBasic>(_answer).GetResult();
}

void BarePlayer::Say(std::string_view frame) {
    if (!_ear) {
        _ear = std::make_shared<Ear>();
        _server.push.Open({.rest = std::to_string(_uid), .headers = {{"SESSION_KEY", _sessionKey}}}).onUpgraded(_ear);
    }
    _ear->onText(frame);
}

void BarePlayer::HangUp() {
    // The member is emptied before onEnd runs, so a second call does nothing and the next Say
    // opens a new channel.
    if (_ear) std::exchange(_ear, nullptr)->onEnd();
}

std::string BarePlayer::Send(std::string_view path, const std::string& body) const {
    // The signature covers the path with its prefix, though Serve is given the path without it.
    const std::string signature =
        JGameServerWebAync::ComputeHmacSha1(fmt::format("POST\n{}{}\n{}", GameServer::kPrefix, path, body));
    const HttpHost::Answer answer = _server.game.Serve(
        {.rest = std::string(path), .headers = {{"HMAC", signature}, {"SESSION_KEY", _sessionKey}}, .body = body});
    // No connection reports the delivery here, so it is reported at once.
    if (answer.onDelivered) answer.onDelivered();
    return answer.body;
}
