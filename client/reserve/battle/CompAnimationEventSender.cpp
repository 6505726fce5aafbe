#include <algorithm>

#include "engine/Component.h"

/// Hands the events of a clip on by their ids. An id that it doesn't know raises only the first and the last event.
class CompAnimationEventSender : public Component {
public:
    struct Item {
        std::string id;
        Event<> onEvent;

        FIELDS(Item, id, onEvent);
    };

    Event<> beforeInvokeEvent, afterInvokeEvent;
    std::vector<Item> itemArray;

    void InvokeEvent(std::string id) {
        beforeInvokeEvent.Raise();
        const auto item = std::ranges::find(itemArray, id, &Item::id);
        if (item != itemArray.end()) item->onEvent.Raise();
        afterInvokeEvent.Raise();
    }

private:
    FIELDS(CompAnimationEventSender, beforeInvokeEvent, afterInvokeEvent, itemArray);
    ACTIONS(CompAnimationEventSender, InvokeEvent);
};

COMPONENT(CompAnimationEventSender);
