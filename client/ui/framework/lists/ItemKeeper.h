#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"

/// What Fill has given to a list: the items, and how a row shows one of them.
class AnyItems {
public:
    AnyItems();
    virtual ~AnyItems() = default;

    virtual const std::type_info& ItemType() const = 0;
    virtual int32_t Count() const = 0;
    virtual void FillRow(GameObject& row, int32_t index) const = 0;

private:
    std::shared_ptr<const void> _roots;  // the player's data with its tables, into which the items may point
};

/// A list that keeps its items, so that no screen needs a copy of them. It is a HasRows, too.
class ItemKeeper {
public:
    struct Found {
        const AnyItems& items;
        int32_t index;
    };

    /// In the nearest list upwards that shows items of this type. Throws when the object lies in no row of one.
    static Found FindItem(const GameObject& inRow, const std::type_info& itemType);
    /// Null until it is filled. Throws when they are of another type.
    const AnyItems* KeptItems(const std::type_info& itemType) const;

protected:
    ~ItemKeeper() = default;

    std::shared_ptr<const AnyItems> _items;  // shared with a FillRow under way, which may fill the list anew
};
