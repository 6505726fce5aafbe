#pragma once

#include "engine/Component.h"

class JGameServerWebAync;

/// Works off the commands of JGameServer, and tells the player what has gone wrong.
class JGameServerWeb : public Component {
public:
    static constexpr char INPUT_LOCK_KEY[] = "JGameServerWeb";
    static constexpr char kTroubleLabel[] = "JWWWITEM";  // of the window that ShowTrouble opens

    void Init(std::string uri) { _uri = std::move(uri); }
    const std::string& Uri() const { return _uri; }

    /// With `wait` it joins the queue. After a failed transfer that stands still until the client is reset.
    void Send(std::shared_ptr<JGameServerWebAync> command, bool wait);
    bool IsWait() const { return _isWait; }
    /// Since that failure.
    bool StandsStill() const { return !_isWait && !_sendQueue.empty(); }

    /// The server has refused: what the error table says for this status.
    void OnReceiveNetworkError(int32_t status, const std::string& message);
    /// The server can't be reached: a window that resets the client.
    static void OnReceiveNetworkError();
    /// The window about anything that keeps the client from going on. Each takes the place of the one before.
    static void ShowTrouble(std::string title, std::string message, Callback<> onConfirm);
    /// Back to the title, without the player and the tables.
    static void ResetDatas();

    /// Drops all commands. Whoever waits for one goes on without an answer.
    void OnDisable() override;

private:
    void StartQueue();
    Routine CR_SendQueue();
    Routine CR_SendPatiently(std::shared_ptr<JGameServerWebAync> command);
    Routine CR_SendAtOnce(std::shared_ptr<JGameServerWebAync> command);
    void Deliver(const JGameServerWebAync& command);

    std::string _uri;
    std::vector<std::shared_ptr<JGameServerWebAync>> _sendQueue;  // the first one stays until it has been delivered
    std::vector<std::shared_ptr<JGameServerWebAync>> _besideQueue;
    bool _isWait = false;

    FIELDS(JGameServerWeb);
};
