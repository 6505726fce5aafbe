#pragma once

// What most views of one record have in common.

#include "client/ui/views/CompGUIView.h"

/// Keeps a record, and draws it when it is bound, shown or told of a change. Null leaves it as it was drawn last.
template <class Record> class RecordView : public CompGUIView, public ISet<const Record*> {
public:
    void Set(const Record* record) override {
        _record = record;
        Refresh();
    }
    void Refresh() override {
        if (const Record* record = Kept()) Draw(*record);
    }

protected:
    const Record* Kept() const { return _record.Get(); }

private:
    virtual void Draw(const Record& record) = 0;

    Ref<const Record> _record;
};
