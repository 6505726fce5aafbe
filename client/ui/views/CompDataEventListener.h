#pragma once

#include "client/ui/views/DataEvents.h"
#include "engine/Component.h"

/// Hears a record or a store while it runs, so that no view has to. It tells each change to the views on its own
/// object, and then raises an event of its own for what the template has wired.
class CompDataEventListener : public Component {
public:
    void OnEnable() override {
        if (HasPublisher()) Add_Event();
    }
    void OnDisable() override { Clear_Event(); }

    /// It hears nothing until it is enabled or bound again. The player's data is not touched, so it may be gone.
    void Clear_Event() { _hearing.End(); }

protected:
    virtual bool HasPublisher() const { return true; }
    /// A line for each change that it passes on.
    virtual void Add_Event() {}

    /// Until Clear_Event.
    template <class... Args> void Hear(const Event<Args...>& event, auto handler) {
        event.Add(Ref<CompDataEventListener>(*this, _hearing), std::move(handler));
    }

    template <class View, class... Datum>
    void TellViews(void (View::*news)(Datum...), const std::type_identity_t<Datum>&... datum) const {
        for (const Ref<View>& view : Object().GetComponents<View>()) {
            if (view) (*view.*news)(datum...);
        }
    }
    template <class View, class... Datum>
    void Tell(void (View::*news)(Datum...), const Event<>& wired, const std::type_identity_t<Datum>&... datum) const {
        TellViews(news, datum...);
        wired.Raise();
    }

private:
    Lease _hearing;

    FIELDS(CompDataEventListener);
};
