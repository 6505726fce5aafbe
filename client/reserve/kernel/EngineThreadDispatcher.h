#pragma once

#include "client/DOduradira/Tasks/IThreadDispatcher.h"
#include "engine/Component.h"

/// Runs what other threads hand over, once a frame and in order. An error ends that frame's share; the rest waits.
class EngineThreadDispatcher : public Component, public IThreadDispatcher {
public:
    EngineThreadDispatcher();

    /// The one that was found before, while it lives. Otherwise it throws unless exactly one is awake.
    static Ref<EngineThreadDispatcher> Instance();

    /// On the main thread the action runs at once. Throws before the component is awake.
    void BeginInvoke(std::function<void()> action) override;
    /// What other threads keep, since a component may go at any time. What they hand over after that is dropped.
    std::shared_ptr<IThreadDispatcher> Shared() const;

    void OnAwake() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    class Queue;
    const std::shared_ptr<Queue> _queue;
    FIELDS(EngineThreadDispatcher);
};
