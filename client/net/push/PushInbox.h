#pragma once

#include <atomic>
#include <deque>
#include <memory>
#include <mutex>
#include <optional>

#include "engine/network/WebSocket.h"

namespace Network::Socket {
struct BasePacket;
}

/// Carries what happens on the channel's links from the network's thread to the main thread, in its order. On the way a
/// worker reads the frames; it runs only while there are some, and keeps the inbox alive meanwhile.
class PushInbox : public std::enable_shared_from_this<PushInbox> {
public:
    struct Item {
        enum class Kind { Opened, Frame, Failed, Closed };

        Kind kind;
        uint64_t link;
        int64_t myUid;
        std::string text;  // the frame until it is read, or the error
        std::shared_ptr<const Network::Socket::BasePacket> packet;
    };

    /// For the link with this serial number.
    WebSocketEvents EventsOf(uint64_t link, int64_t myUid);

    /// The oldest that is ready. Unreadable frames and pongs never are.
    std::optional<Item> Take();
    /// Whether any has come since the last call. They pass the queue, so that a busy link is not taken for dead.
    bool TakePongs() { return _hasPong.exchange(false); }
    /// Nothing waits, be it read or not.
    bool IsEmpty();

private:
    void Put(Item item);
    void BgConsume();
    bool Read(Item& frame);

    std::atomic<bool> _hasPong = false;
    std::mutex _mutex;  // guards all below, and is never held while a frame is read or handled
    std::deque<Item> _recvQueue, _mainThreadQueue;
    bool _hasWorker = false;
};
