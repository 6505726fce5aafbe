/*
 * Moves link events through two queues under one mutex: callbacks fill the first, a pool task
 * reads the frames, and `Take` empties the second. A single worker at a time keeps the events in
 * order.
 */
#include "client/net/push/PushInbox.h"

#include <utility>

#include "client/net/push/Packets.h"
#include "engine/device/ThreadPool.h"

WebSocketEvents PushInbox::EventsOf(uint64_t link, int64_t myUid) {
    // Each callback owns a share of the inbox, so a late event still finds it alive. The default
    // text serves events that bring none.
    const auto put = [self = shared_from_this(), link, myUid](Item::Kind kind) {
        return [=](std::string text = {}) { self->Put({kind, link, myUid, std::move(text)}); };
    };
    using enum Item::Kind;
    return {.onOpen = put(Opened), .onMessage = put(Frame), .onError = put(Failed), .onClose = put(Closed)};
}

void PushInbox::Put(Item item) {
    std::unique_lock lock(_mutex);
    _recvQueue.push_back(std::move(item));
    // A running worker looks at the queue again under this mutex before it stops, so it will find
    // the new item.
    if (std::exchange(_hasWorker, true)) return;
    lock.unlock();
    ThreadPool::Run([self = shared_from_this()] { self->BgConsume(); });
}

void PushInbox::BgConsume() {
    std::unique_lock lock(_mutex);
    while (!_recvQueue.empty()) {
        Item item = std::move(_recvQueue.front());
        _recvQueue.pop_front();
        lock.unlock();
        const bool goesOn = item.kind != Item::Kind::Frame || Read(item);
        lock.lock();
        if (goesOn) _mainThreadQueue.push_back(std::move(item));
    }
    // Cleared under the same lock that saw the queue empty; otherwise an item put in between would
    // wait without a worker.
    _hasWorker = false;
}

/// False when there is nothing in it for the main thread.
bool PushInbox::Read(Item& frame) {
    frame.packet = Network::Socket::DeserializePacket(std::exchange(frame.text, {}), frame.myUid);
    if (!frame.packet) return false;
    if (frame.packet->cmd != PacketCmd::Ping) return true;
    _hasPong = true;
    return false;
}

std::optional<PushInbox::Item> PushInbox::Take() {
    const std::lock_guard lock(_mutex);
    if (_mainThreadQueue.empty()) return {};
    Item item = std::move(_mainThreadQueue.front());
    _mainThreadQueue.pop_front();
    return item;
}

bool PushInbox::IsEmpty() {
    const std::lock_guard lock(_mutex);
    // The worker flag also covers the frame being read, which is in neither queue at that moment.
    return !_hasWorker && _mainThreadQueue.empty();
}
