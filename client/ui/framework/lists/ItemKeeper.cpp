#include "client/ui/framework/lists/ItemKeeper.h"

#include <stdexcept>

#include "client/DOduradira/JPlayerDataManager.h"
#include "engine/widgets/HasRows.h"

AnyItems::AnyItems() : _roots(JPlayerDataManager::Root()) {}

ItemKeeper::Found ItemKeeper::FindItem(const GameObject& inRow, const std::type_info& itemType) {
    for (Ref<GameObject> above = inRow.Parent(); above; above = above->Parent()) {
        const Ref<ItemKeeper> list = above->GetComponent<ItemKeeper>();
        if (!list || !list->_items || list->_items->ItemType() != itemType) continue;
        const int32_t index = above->GetComponent<HasRows>()->IndexOf(inRow);
        if (index >= 0 && index < list->_items->Count()) return {*list->_items, index};
        break;
    }
    throw std::logic_error(inRow.Path() + " shows no such item");
}

const AnyItems* ItemKeeper::KeptItems(const std::type_info& itemType) const {
    if (_items && _items->ItemType() != itemType) throw std::logic_error("The list shows items of another type");
    return _items.get();
}
