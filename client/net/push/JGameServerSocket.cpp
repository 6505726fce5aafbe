/*
 * Keeps one socket to the game server and brings its events into the game's frames. The socket
 * reports to an inbox, which OnFrame empties within a budget, passing packets to the handlers
 * registered for their command. A ping tick watches for pongs and gives up a link that stays
 * silent. Whatever ends a link leads to ScheduleReconnect, which runs at most one reconnect
 * routine, with growing waits. A second session, or a Disconnect for a restart, blocks that until
 * Connect is called again.
 */
#include "client/net/push/JGameServerSocket.h"

#include <algorithm>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_settings.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/data/player/PlayerData.h"
#include "client/net/JGameServerWebAync.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/Stopwatch.h"
#include "engine/formats/Json.h"

COMPONENT(JGameServerSocket);

namespace {

// Real seconds, since the game may stand still behind any window.
constexpr double kOfflinePoll = 1, kQuitAfterDupSession = 3;
constexpr float kFirstBackoff = 1, kShortestWait = 0.5f;

/// Empty where there is none.
std::string SocketUrl() {
    const DOduradiraConfig& config = DOduradiraConfig::Instance();
    const auto found =
        std::ranges::find(config.serverItemList, config.connectType, &DOduradiraConfig::ServerList::type);
    return found != config.serverItemList.end() ? found->socketUrl : "";
}

Routine CR_QuitSoon() {
    co_await RealSeconds(kQuitAfterDupSession);
    JGameServerSocket::ForceQuit();
}

}  // namespace

// Gives 0 while there is no player data yet.
int64_t JGameServerSocket::MyUid() { return JPlayerDataManager::IsNull() ? 0 : MyPlayerData().uid; }

void JGameServerSocket::ForceQuit() { Application::Quit(); }

// Packets

void JGameServerSocket::Register(PacketCmd cmd, Handler handler) {
    // The first living handler keeps its command; a later one is dropped without notice. Only a
    // handler whose owner is gone gets replaced.
    const auto bound = _handlers.find(cmd);
    if (bound == _handlers.end() || !bound->second.isAlive()) _handlers[cmd] = std::move(handler);
}

void JGameServerSocket::InvokeHandler(const BasePacket& packet) {
    const auto bound = _handlers.find(packet.cmd);
    if (bound == _handlers.end()) return;
    // A handler that throws must not stop the packets behind it, so the error is logged with the
    // command's number.
    try {
        const auto call = bound->second.call;  // a copy, since it may unregister itself
        call(packet);
    } catch (...) {
        Log::Caught("JGameServerSocket", std::to_string(int32_t(packet.cmd)));
    }
}

void JGameServerSocket::Send(const Type& type, const void* packet) {
    // Without an open link the packet is dropped, not kept for later.
    if (_ws && _ws->IsOpen() && !_ws->Send(ToJson(type, packet))) Log::Warning("[WS] SendAsync queue failed");
}

// The frame

void JGameServerSocket::OnFrame() {
    // Until the first Connect there is neither an inbox to empty nor a link to watch.
    if (!_isConnected) return;
    // Taken before the ping tick below, so that a pong which has just arrived counts in time.
    if (_inbox->TakePongs()) {
        _missedPongs = 0;
        _lastPong = Time::Real();
    }
    DrainMainQueue();

    _pingTimer += Time::Delta();
    if (_pingTimer < PING_INTERVAL) return;
    _pingTimer = 0;
    OnPingTick();
}

void JGameServerSocket::DrainMainQueue() {
    const Stopwatch spent;
    // Running is tested before each item, because a handler may have stopped this component.
    for (int32_t count = 0; count < MAX_ACTIONS_PER_FRAME && IsRunning(); ++count) {
        const std::optional<PushInbox::Item> item = _inbox->Take();
        if (!item) return;
        Handle(*item);
        // Tested after the item, so that at least one is handled per frame, however slow; the rest
        // waits for the next frame.
        if (spent.ElapsedMilliseconds() >= MAIN_QUEUE_BUDGET_MS) return;
    }
}

void JGameServerSocket::Handle(const PushInbox::Item& item) {
    using enum PushInbox::Item::Kind;
    // What the server has said holds, whatever has become of the link.
    if (item.kind == Frame)
        return item.packet->cmd == PacketCmd::DupSession ? OnDupSession() : InvokeHandler(*item.packet);
    // Events carry the number of the link they came from. Those of a link already replaced or
    // closed are dropped, or a late Closed would tear down its successor.
    if (!_ws || item.link != _link) return;
    if (item.kind == Opened) OnOpened();
    if (item.kind == Failed) Log::Error(Format("[WS] Error: {0} / {1}", {_wsOpen ? "Lost" : "Not opened", item.text}));
    if (item.kind == Closed) OnEnded();
}

void JGameServerSocket::OnOpened() {
    StopReconnectLoop();
    _wsOpen = true;
    // After a success the next failure starts again from the shortest backoff.
    _backoffSec = 0;
    _pingTimer = 0;
    _missedPongs = 0;
    _lastPong = Time::Real();
    InvokeHandler({PacketCmd::Connect, MyUid()});
    OnLinked.Raise();
}

void JGameServerSocket::OnEnded() {
    // Closing comes first: with _ws gone, a Closed event of the same link still in the inbox is
    // ignored, and the end is not handled twice.
    SafeClose();
    ScheduleReconnect(false);
    InvokeHandler({PacketCmd::None, MyUid()});
}

void JGameServerSocket::OnDupSession() {
    // Only the first such packet counts, so there is one window and one timer. The flag also keeps
    // ScheduleReconnect from opening a link that would compete with the other session.
    if (std::exchange(_isDupSession, true)) return;
    StopReconnectLoop();
    JKernel::Instance()->StartRoutine(CR_QuitSoon());  // where no reset can end it
    JPop::Instance()->PopWindow({.title = Text(StringId::Str_UI_DuplicateLogin_Title),
                                 .message = Text(StringId::Str_UI_DuplicateLogin_Desc),
                                 .confirmButtonText = Text(StringId::Str_Word_Confirm),
                                 .onConfirm = ForceQuit});
}

void JGameServerSocket::OnPingTick() {
    // Catches a link that was closed without a reconnect under way. ScheduleReconnect itself
    // refuses where none is wanted.
    if (!_ws) return ScheduleReconnect(true);
    if (!IsOpen()) return;  // its opening or its end is on the way
    SendPacket(BasePacket{PacketCmd::Ping});
    if (Time::Real() - _lastPong <= PONG_TIMEOUT) return;
    // Moved forward so that the next miss needs another full PONG_TIMEOUT; otherwise every ping
    // tick from here on would count as one.
    _lastPong = Time::Real();
    if (++_missedPongs >= MISSED_PONGS_TO_DEAD) OnEnded();
}

// The link

void JGameServerSocket::Connect() {
    // Lifts both blocks on reconnecting, which Disconnect or a second session may have left.
    _isReStart = _isDupSession = false;
    _isConnected = true;
    StopReconnectLoop();
    TryConnect();
}

void JGameServerSocket::Disconnect(bool isReStart) {
    // When true, the ping tick, which goes on running, cannot bring the link back before Connect.
    // When false, it will reconnect.
    _isReStart = isReStart;
    StopReconnectLoop();
    SafeClose();
}

void JGameServerSocket::OnPause(bool isPaused) {
    if (isPaused) {
        // Must be read before SafeClose clears both.
        _shouldReconnectOnResume = _wsOpen || (_ws && _ws->IsOpen());
        StopReconnectLoop();
        SafeClose();
    } else if (std::exchange(_shouldReconnectOnResume, false)) {
        _backoffSec = 0;
        // Immediate skips the backoff, but still waits for the inbox to be empty.
        ScheduleReconnect(true);
    }
}

void JGameServerSocket::TryConnect() {
    // Not immediate, so the routine waits until the device is online.
    if (!Device::IsOnline()) return ScheduleReconnect(false);
    if (_ws && !_wsOpen) return;  // an attempt is under way
    SafeClose();
    const std::string url = SocketUrl();
    if (url.empty()) {
        Log::Error("[WS] No server info");
        return ScheduleReconnect(false);
    }
    // The address alone would let anybody in who knows this player.
    _ws.emplace(url + std::to_string(MyUid()), _inbox->EventsOf(++_link, MyUid()),
                std::vector{JGameServerWebAync::SessionHeader()});
}

/// Also one that is still connecting, which would else open later as a second session.
void JGameServerSocket::SafeClose() {
    // Destroys the socket; the inbox lives on, and packets already in it are still handled.
    _ws.reset();
    _wsOpen = false;
}

void JGameServerSocket::ScheduleReconnect(bool immediate) {
    if (_isDupSession || _isReStart || _reconnectCo) return;
    const RoutineHandle started = StartRoutine(ReconnectLoop(immediate));
    if (started) _reconnectCo = started;  // else it is over already, and may have scheduled the next
}

Routine JGameServerSocket::ReconnectLoop(bool immediate) {
    if (!immediate) {
        while (!Device::IsOnline()) co_await RealSeconds(kOfflinePoll);
        // From a backoff of 0 the first wait is about 1 s, spread to 0.8 to 1.2 s so that many
        // clients do not return at the same moment. The following ones are about 2 s and 4 s, up
        // to BACKOFF_MAX.
        _backoffSec = std::max(_backoffSec, kFirstBackoff);
        co_await RealSeconds(std::clamp(_backoffSec * QVCommon::Rand(0.8f, 1.2f), kShortestWait, BACKOFF_MAX));
    }
    // The last link may have been told of another session, which a new link would throw out.
    co_await Until([this] { return _inbox->IsEmpty(); });
    // Cleared before TryConnect, which may schedule the next attempt itself; ScheduleReconnect
    // would refuse while this is set.
    _reconnectCo = {};
    // An immediate attempt from 0 gets 1 here, so a failure after it waits like any other.
    _backoffSec = std::clamp(2 * _backoffSec, kFirstBackoff, BACKOFF_MAX);
    TryConnect();
}
