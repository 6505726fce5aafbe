#include "engine/Component.h"

namespace {

class CompEventListener;

/// Lets one wire of a template reach any number of others, which need not lie above it.
class CompEvent : public Component {
public:
    void Add(Ref<CompEventListener> listener) { _listeners.push_back(listener); }
    void Remove(Ref<CompEventListener> listener) { std::erase(_listeners, listener); }
    /// Also those that begin to run meanwhile.
    void Invoke() const;

private:
    std::vector<Ref<CompEventListener>> _listeners;

    FIELDS(CompEvent);
    ACTIONS(CompEvent, Invoke);
};
COMPONENT(CompEvent);

/// Hears its CompEvent while it runs.
class CompEventListener : public Component {
public:
    void React() const { onReact.Raise(); }

    void OnEnable() override { compEvent->Add(this); }
    void OnDisable() override {
        if (compEvent) compEvent->Remove(this);
    }

private:
    Ref<CompEvent> compEvent;
    Event<> onReact;

    FIELDS(CompEventListener, compEvent, onReact);
    ACTIONS(CompEventListener, React);
};
COMPONENT(CompEventListener);

void CompEvent::Invoke() const {
    for (size_t i = 0; i < _listeners.size(); ++i) _listeners[i]->React();
}

}  // namespace
