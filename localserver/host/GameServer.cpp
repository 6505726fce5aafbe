/*
 * Turns a game request into an answer and runs each queued command once, however often it arrives.
 * Serve takes the fault that is due, and Decide checks signature and session, then finds the kept
 * outcome or runs the command. An outcome carries a copy of the account as the client will know
 * it. NoteDelivery moves that copy into the session once the answer has gone out, and the next
 * answer tells the changes since then. So the latest outcome must stay first in its session until
 * the next command replaces it.
 */
#include "localserver/host/GameServer.h"

#include <algorithm>

#include "client/net/ContentsPacketUtil.h"
#include "client/net/JsonInText.h"
#include "client/platform/publisher/local/PlayerToken.h"
#include "engine/base/Log.h"
#include "engine/device/Outside.h"
#include "engine/device/Secrets.h"
#include "engine/formats/Hash.h"
#include "engine/formats/Hex.h"
#include "engine/formats/SecureRandom.h"
#include "localserver/account/Login.h"
#include "localserver/dragons/Merges.h"
#include "localserver/people/Clan.h"

namespace {

/// In milliseconds, from a login's first attempt to its last.
constexpr int64_t kTriesToLogIn = int64_t{ReqLogin::kRetryCnt} * ReqLogin::kTimeOut * 1000;
// The last three answers are kept whole, and of the 200 commands before them only the identity.
constexpr size_t kBytesOfSessionKey = 16, kKeptOutcomes = 3, kKeptCommands = 200;

/// By their hashes, so that the time it takes does not tell how much of a guess is right.
bool IsSameSecret(std::string_view a, std::string_view b) { return Sha256(a) == Sha256(b); }

// A missing header reads as empty, and then fails the comparison like a wrong one.
std::string HeaderOf(const HttpHost::Request& request, std::string_view name) {
    return HttpHeader::Find(request.headers, name).value_or("");
}

/// The client may send these between two attempts of a queued command, and each of them twice. What has changed in the
/// account only answers to queued commands tell, or nobody would know whether the client has heard it.
bool IsSentBesideTheQueue(PacketEnum packet) {
    using enum PacketEnum;
    return packet == UpdateDragonStat || packet == PollingStatus || packet == DailyChanged ||
           packet == TamerBattleGamePing || packet == Log;
}

// Changes only how the finished answer leaves. Repeat and Refuse have done their work in Serve by
// now.
void Spoil(HttpHost::Answer& answer, const Fault& fault) {
    switch (fault.kind) {
        case Fault::Kind::Delay: answer.delaySeconds = fault.seconds; break;
        case Fault::Kind::Drop: answer.sent = HttpHost::Sent::Nothing; break;
        case Fault::Kind::Cut: answer.sent = HttpHost::Sent::Half; break;
        case Fault::Kind::Garble:
            answer.body.replace(answer.body.size() / 2, std::string::npos, "\xff<html>");
            // The client cannot read this answer, so its delivery must not count as heard, or the
            // changes in it would not be told again.
            answer.onDelivered = nullptr;
            break;
        case Fault::Kind::Repeat:
        case Fault::Kind::Refuse: break;
    }
}

}  // namespace

GameServer::GameServer(Realm& realm, Faults& faults, NewPlayer newPlayer)
    : _realm(realm),
      _faults(faults),
      _newPlayer(newPlayer),
      _signingKey(Outside<Secrets>().Get("hmacKey")),
      _publishersKey(Outside<Secrets>().Get("orlixCertKey")) {}

HttpHost::Answer GameServer::Serve(const HttpHost::Request& request) {
    const PacketEnum packet = ContentsPacketUtil::GetPacketType(request.rest);
    // Before a fault is taken, so an unknown path uses none up.
    if (packet == PacketEnum::None) return HttpHost::NotFound();

    const std::optional<Fault> fault = _faults.Take(packet);
    // The first run's outcome is dropped here. With a COMMAND_ID the second finds it in the
    // session, as it would for a real repetition.
    if (fault && fault->kind == Fault::Kind::Repeat) Decide(packet, request);
    const bool isRefused = fault && fault->kind == Fault::Kind::Refuse;
    const SharedOutcome outcome = Decide(packet, request, isRefused ? std::optional(fault->status) : std::nullopt);

    ResBasic& record = *outcome->answer.record;
    // Set for kept outcomes too: a repeated answer has its old content, but the present time.
    record.serverTime = _realm.Now().UnixMilliseconds();
    HttpHost::Answer answer{.body = outcome->answer.toJson(record),
                            .onDelivered = [this, outcome] { NoteDelivery(outcome); }};
    if (fault) Spoil(answer, *fault);
    return answer;
}

bool GameServer::IsFrom(int64_t uid, const HttpHost::Request& request) const {
    const Session* session = _sessions.Find(uid);
    return session && IsSameSecret(HeaderOf(request, "SESSION_KEY"), session->key);
}

GameServer::SharedOutcome GameServer::Decide(PacketEnum packet, const HttpHost::Request& request,
                                             std::optional<eStatus> refusal) {
    // Method, path and body are all signed, so none of them can change without a new signature.
    const std::string signedText = std::string("POST\n") + kPrefix + request.rest + '\n' + request.body;
    const std::string signature = ToHex(HmacSha1(_signingKey, signedText));
    if (!IsSameSecret(HeaderOf(request, "HMAC"), signature)) return Refusal(eStatus::InvalidHmac);

    // The signature is part of the identity, so the same COMMAND_ID with another path or body is
    // another command.
    const std::string id = HeaderOf(request, "COMMAND_ID"), command = id.empty() ? "" : ToHex(Sha256(signature + id));

    ReqCommonDragon sender;
    if (!ReadRequest(request.body, sender)) return Refusal(eStatus::BadRequest);
    try {
        // Before the session is checked, as a login has no key yet.
        if (packet == PacketEnum::Login) return refusal ? Refusal(*refusal) : LogIn(request, command);

        if (!IsFrom(sender.uid, request)) return Refusal(eStatus::Unauthorized);
        // Not null, since IsFrom has just found it.
        Session* session = _sessions.Find(sender.uid);
        const auto run = [&] {
            return refusal ? Refusal(*refusal, sender.uid) : Run(packet, request.body, sender.uid, *session);
        };
        if (IsSentBesideTheQueue(packet)) return run();
        // The order matters: a kept answer is sent again, and only when it is gone is the command
        // refused as done. Neither runs it twice.
        if (const SharedOutcome known = session->OutcomeOf(command)) return known;
        if (session->HasDone(command)) return Refusal(eStatus::AlreadyProcessed, sender.uid);
        // Nobody is known yet, so the login's delivery was not noted, and this request with its
        // key proves that it was heard. It must happen before Keep, which drops the login's copy
        // of the account.
        if (session->known.user.uid == 0) NoteDelivery(session->outcomes.front());  // which has told him his key
        // Also when the command is refused: the client has counted them.
        if (!sender.dragonCombines.empty())
            _realm.Change(sender.uid, [&](Account& account) { BookMerges(account, sender.dragonCombines); });
        if (packet == PacketEnum::DragonMerge || !sender.dragonCombines.empty()) ForgetCommonDragons(session->known);
        const SharedOutcome outcome = run();
        outcome->command = command;
        // Refusals that the command itself returns are kept as well, so another attempt hears the
        // same. After an exception nothing is kept, and the next attempt runs.
        session->Keep(outcome);
        return outcome;
    } catch (const std::exception&) {
        Log::Caught("GameServer", request.rest);
        return Refusal(eStatus::Fail, sender.uid);
    }
}

GameServer::SharedOutcome GameServer::LogIn(const HttpHost::Request& message, const std::string& command) {
    ReqLogin request;
    if (!ReadRequest(message.body, request)) return Refusal(eStatus::BadRequest);
    if (request.playerid <= 0 || !IsSameSecret(request.token, PlayerToken(_publishersKey, request.playerid))) {
        return Refusal(eStatus::Unauthorized);
    }
    // Before the kept login is looked up, since that would otherwise be sent again although newer
    // commands have followed it.
    if (IsFollowed(command)) return Refusal(eStatus::Unauthorized);  // perhaps on another device

    const SharedOutcome unheard = LoginOf(command);
    const int64_t now = _realm.Now().UnixMilliseconds();
    // In time he gets the same answer with the same key. Later the login is done anew, and what
    // the old one told is passed on. The absolute value also covers a clock that has gone back.
    if (unheard && std::abs(now - AsLogin(*unheard).user->timestamp) < kTriesToLogIn) return unheard;
    const SharedOutcome outcome = Admit(request, command, unheard);
    Begin(outcome, request.did);
    return outcome;
}

bool GameServer::IsFollowed(const std::string& login) const {
    return std::ranges::any_of(_sessions, [&](const auto& one) {
        const Session& session = one.second;
        const SharedOutcome known = session.OutcomeOf(login);
        // Kept, but no longer the latest: something came after it in the queue.
        return session.HasDone(login) || (known && known != session.outcomes.front());
    });
}

GameServer::SharedOutcome GameServer::LoginOf(const std::string& command) const {
    for (const auto& [uid, session] : _sessions) {
        if (const SharedOutcome known = session.OutcomeOf(command)) return known;
    }
    return nullptr;
}

GameServer::SharedOutcome GameServer::Admit(const ReqLogin& request, const std::string& command,
                                            SharedOutcome unheard) {
    const auto outcome = std::make_shared<Outcome>();
    _realm.Change([&] {
        Account& account = FindOrOpenAccount(_realm, request, _newPlayer);
        const Session* last = _sessions.Find(account.user.uid);
        // Also under another COMMAND_ID: while nobody is known to the client, the latest outcome
        // is the login whose delivery was not noted.
        if (last && last->known.user.uid == 0) unheard = last->outcomes.front();
        if (unheard) {
            const ResLogin& lost = AsLogin(*unheard);
            // Before Welcome makes the answer, so that it starts from the absence and offline
            // rewards of the lost one.
            account.absence = {_realm.Now().UnixMilliseconds(), lost.lastRewardGapTime, lost.offlineRewards};
        }
        ResLogin answer = Welcome(account);
        answer.session_key = ToHex(SecureRandomBytes(kBytesOfSessionKey));
        *outcome = {AnyAnswer::Of(std::move(answer)), account.user.uid, command, account};
        return true;
    });
    return outcome;
}

void GameServer::Begin(const SharedOutcome& login, const std::string& device) {
    Session& session = _sessions[login->uid];
    // Compared before the device is overwritten. An empty key means the first login since the
    // server started, which is no move.
    const bool hasMoved = !session.key.empty() && session.device != device;
    session.key = AsLogin(*login).session_key;
    session.device = device;
    // Until this login is heard, changes have nothing to be compared with. The older outcomes
    // stay, so late repetitions of their commands are still recognised.
    session.known = Account();
    session.Keep(login);
    if (hasMoved && onMoved) onMoved(login->uid);
}

GameServer::SharedOutcome GameServer::Run(PacketEnum packet, const std::string& body, int64_t uid,
                                          const Session& session) {
    const auto outcome = std::make_shared<Outcome>(Outcome{.uid = uid});
    AnyAnswer& answer = outcome->answer;
    // By itself, since it holds also when the command is refused. In the account that alone is not worth writing.
    _realm.Change([&] { return _realm.accounts.Refresh(uid)->CatchUp(), true; });
    const bool isDone = _realm.Change([&] {
        Account& account = *_realm.accounts.Find(uid);
        const bool hasLeft = account.user.playerid == 0;  // but his client may not have heard so
        answer = hasLeft ? AnyAnswer::Bare(eStatus::Unauthorized) : Handler::Run(packet, account, body);
        if (answer.record->GetResult() != eStatus::Success) return false;
        RenewClanCard(account);
        *answer.ranking = account.profile.ranking;
        if (!answer.common) return true;
        const bool isBeside = IsSentBesideTheQueue(packet);
        // Only answers of the queue carry the copy. Without it a delivery leaves the known state
        // as it is.
        if (!isBeside) outcome->told = account;
        // Beside the queue the account is compared with itself, so no change is told, and the next
        // queued answer tells it.
        TellChanges(isBeside ? account : session.known, account, *answer.common);
        return true;
    });
    // Of a failed command only the status and the message go on, in a new outcome without a copy
    // of the account.
    return isDone ? outcome : Refusal(answer.record->GetResult(), uid, answer.record->message);
}

GameServer::SharedOutcome GameServer::Refusal(eStatus status, int64_t uid, std::string message) const {
    const auto outcome = std::make_shared<Outcome>(Outcome{AnyAnswer::Bare(status, std::move(message)), uid});
    if (const Session* session = _sessions.Find(uid)) *outcome->answer.ranking = session->known.profile.ranking;
    return outcome;
}

// The cast is not checked, so it is only for outcomes made by Admit. LoginOf finds no others for a
// login's command, whose hash covers the path.
const ResLogin& GameServer::AsLogin(const Outcome& outcome) {
    return static_cast<const ResLogin&>(*outcome.answer.record);
}

void GameServer::NoteDelivery(const SharedOutcome& outcome) {
    Session* session = _sessions.Find(outcome->uid);
    // A late delivery of an older answer must not set the known state back. The exchange empties
    // the copy, so a second delivery changes nothing.
    if (session && session->outcomes.front() == outcome && outcome->told)
        session->known = *std::exchange(outcome->told, std::nullopt);
}

GameServer::SharedOutcome GameServer::Session::OutcomeOf(const std::string& command) const {
    const auto found = std::ranges::find(outcomes, command, &Outcome::command);
    // An empty command never matches, though outcomes without a COMMAND_ID are kept under one.
    return command.empty() || found == outcomes.end() ? nullptr : *found;
}

bool GameServer::Session::HasDone(const std::string& command) const {
    return !command.empty() && std::ranges::count(done, command) > 0;
}

void GameServer::Session::Keep(const SharedOutcome& outcome) {
    // Only the first outcome can still become the known state, so the copy in the one before it is
    // of no more use.
    if (!outcomes.empty()) outcomes.front()->told.reset();
    outcomes.insert(outcomes.begin(), outcome);
    if (outcomes.size() <= kKeptOutcomes) return;
    // The fourth outcome pushes the oldest out, and its command moves here, so it is still known
    // as done.
    done.push_front(outcomes.back()->command);
    outcomes.pop_back();
    if (done.size() > kKeptCommands) done.pop_back();
}
