#pragma once

#include "client/ui/views/CompDataEventListener.h"
#include "client/ui/views/DataEvents.h"
#include "client/ui/views/ISet.h"

/// The listener of one dragon, line or skill. A container binds it as it does the views beside it.
template <class Record> class CompDataEventListenerOf : public CompDataEventListener, public ISet<const Record*> {
public:
    const Record* Data() const { return _data.Get(); }

    /// Null leaves it idle.
    void Set(const Record* record) override {
        Clear_Event();
        _data = record;
        if (record && IsRunning()) Add_Event();
    }

protected:
    bool HasPublisher() const override { return Data(); }

    template <class View> void Relay(const auto& event, void (View::*news)(const Record*), const Event<>& wired) {
        Hear(event, [this, news, &wired] { Tell(news, wired, Data()); });
    }

private:
    Ref<const Record> _data;
};
