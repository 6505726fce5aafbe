#pragma once

#include <functional>
#include <map>

#include "client/net/push/Packets.h"
#include "client/net/push/PushInbox.h"
#include "engine/Component.h"

/// The push channel. From `Connect` on it keeps itself alive: it pings, reconnects with a growing back-off, and drops
/// the link while the game is in the background. It quits the game when the account has signed in elsewhere.
class JGameServerSocket : public Component {
public:
    using BasePacket = Network::Socket::BasePacket;
    template <PacketCmd kCmd> using PacketOf = typename Network::Socket::Received<kCmd>::type;

    static constexpr float PING_INTERVAL = 25;  // seconds of game time
    static constexpr double PONG_TIMEOUT = 30;  // real seconds
    static constexpr int32_t MISSED_PONGS_TO_DEAD = 2;
    static constexpr float BACKOFF_MAX = 30;  // real seconds
    static constexpr int32_t MAX_ACTIONS_PER_FRAME = 64;
    static constexpr double MAIN_QUEUE_BUDGET_MS = 1.5;

    /// `RegisterHandler<PacketCmd::ClanJoin>({this, &Main::OnClanJoin})`. A command keeps its first handler, until that
    /// is unregistered or its owner is gone.
    template <PacketCmd kCmd> void RegisterHandler(Callback<const PacketOf<kCmd>&> handler) {
        const auto call = [handler](const BasePacket& packet) { handler(static_cast<const PacketOf<kCmd>&>(packet)); };
        Register(kCmd, {[handler] { return bool(handler); }, call});
    }
    void UnregisterHandler(PacketCmd cmd) { _handlers.erase(cmd); }
    void UnregisterHandlerAll() { _handlers.clear(); }

    void Connect();
    /// The handlers stay. Without `isReStart` the link is back by the next ping; with it, only after `Connect`.
    void Disconnect(bool isReStart);
    Event<> OnLinked;  // for the first time or again
    bool IsOpen() const { return _wsOpen && _ws->IsOpen(); }

    /// In the player's name. Without an open link it is lost.
    template <std::derived_from<BasePacket> Packet> void SendPacket(Packet packet) {
        packet.uid = MyUid();
        Send(kType<Packet>, &packet);
    }

    static void ForceQuit();

    void OnFrame() override;
    void OnPause(bool isPaused) override;
    void OnDisable() override { Disconnect(true); }

private:
    struct Handler {
        std::function<bool()> isAlive;
        std::function<void(const BasePacket&)> call;
    };

    static int64_t MyUid();
    void Register(PacketCmd cmd, Handler handler);
    void InvokeHandler(const BasePacket& packet);
    void Send(const Type& type, const void* packet);

    void DrainMainQueue();
    void Handle(const PushInbox::Item& item);
    void OnOpened();
    void OnEnded();
    void OnDupSession();
    void OnPingTick();

    void TryConnect();
    void SafeClose();
    void ScheduleReconnect(bool immediate);
    void StopReconnectLoop() { _reconnectCo.Stop(); }
    Routine ReconnectLoop(bool immediate);

    const std::shared_ptr<PushInbox> _inbox = std::make_shared<PushInbox>();
    std::map<PacketCmd, Handler> _handlers;

    std::optional<WebSocket> _ws;  // from an attempt's beginning until the link's end has been heard
    uint64_t _link = 0;            // the serial number of the latest
    bool _wsOpen = false;          // its opening has been heard

    bool _isConnected = false;  // the channel is wanted
    bool _isDupSession = false, _isReStart = false, _shouldReconnectOnResume = false;
    RoutineHandle _reconnectCo;
    float _backoffSec = 0;  // 0 until an attempt has failed

    float _pingTimer = 0;
    double _lastPong = 0;  // real time; also that of the opening, and of a miss
    int32_t _missedPongs = 0;

    FIELDS(JGameServerSocket);
};
