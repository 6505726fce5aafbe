/*
 * Carries actions from other threads to the engine thread. The component shares its Queue by
 * shared_ptr, so holders may outlive it. OnAwake opens the queue by noting the thread, OnFrame
 * drains it, and OnDestroy closes it and drops what is left.
 */
#include "client/reserve/kernel/EngineThreadDispatcher.h"

#include <deque>
#include <mutex>
#include <thread>

COMPONENT(EngineThreadDispatcher);

static std::vector<Ref<EngineThreadDispatcher>> awakeDispatchers;

class EngineThreadDispatcher::Queue final : public IThreadDispatcher {
public:
    void Open() { _engineThread = std::this_thread::get_id(); }

    void Close() {
        std::deque<std::function<void()>> dropped;  // their captures end outside of the lock
        const std::lock_guard lock(_actionsLock);
        _isClosed = true;
        dropped.swap(_actions);
    }

    void BeginInvoke(std::function<void()> action) override {
        const std::thread::id engineThread = _engineThread;
        if (engineThread == std::thread::id()) throw std::logic_error("Engine thread is null");
        // Runs at once, ahead of actions that other threads queued earlier.
        if (engineThread == std::this_thread::get_id()) return action();
        const std::lock_guard lock(_actionsLock);
        if (!_isClosed) _actions.push_back(std::move(action));
    }

    /// Only what is there now, so that a busy worker can't hold the frame; and without the lock, so that none waits.
    void Drain() {
        for (size_t left = Count(); left > 0; --left) {
            // Taken out before it runs, so one that throws is not run again next frame.
            if (const auto action = TakeFirst()) action();
        }
    }

private:
    size_t Count() {
        const std::lock_guard lock(_actionsLock);
        return _actions.size();
    }

    std::function<void()> TakeFirst() {
        const std::lock_guard lock(_actionsLock);
        // Close may have emptied the queue since Drain counted it, for instance when an action
        // ends the component.
        if (_actions.empty()) return nullptr;
        auto first = std::move(_actions.front());
        _actions.pop_front();
        return first;
    }

    // Atomic because BeginInvoke reads it on any thread without the lock; the default id means
    // Open has not run.
    std::atomic<std::thread::id> _engineThread;
    std::mutex _actionsLock;  // guards those below
    std::deque<std::function<void()>> _actions;
    bool _isClosed = false;
};

EngineThreadDispatcher::EngineThreadDispatcher() : _queue(std::make_shared<Queue>()) {}

Ref<EngineThreadDispatcher> EngineThreadDispatcher::Instance() {
    static Ref<EngineThreadDispatcher> instance;
    if (instance) return instance;
    // Checked only while no instance is remembered, so a second dispatcher that wakes later causes
    // no error here.
    if (awakeDispatchers.size() != 1) throw std::logic_error("There must be exactly one EngineThreadDispatcher");
    return instance = awakeDispatchers[0];
}

void EngineThreadDispatcher::BeginInvoke(std::function<void()> action) { _queue->BeginInvoke(std::move(action)); }

std::shared_ptr<IThreadDispatcher> EngineThreadDispatcher::Shared() const { return _queue; }

void EngineThreadDispatcher::OnAwake() {
    _queue->Open();
    awakeDispatchers.push_back(this);
}

void EngineThreadDispatcher::OnFrame() { _queue->Drain(); }

void EngineThreadDispatcher::OnDestroy() {
    std::erase(awakeDispatchers, Ref<EngineThreadDispatcher>(this));
    _queue->Close();
}
