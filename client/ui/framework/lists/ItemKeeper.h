#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"

/// What Fill has given to a list: the items, and how a row shows one of them.
class AnyItems {
public:
    virtual ~AnyItems() = default;

    virtual const std::type_info& ItemType() const = 0;
    virtual int32_t Count() const = 0;
    virtual void FillRow(GameObject& row, int32_t index) const = 0;
};

/// A list that keeps its items, so that no screen needs a copy of them.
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

    /// Whose item a part of a row shows; -1 for all else.
    virtual int32_t IndexOf(const GameObject& inRow) const = 0;

protected:
    ~ItemKeeper() = default;

    std::shared_ptr<const AnyItems> _items;  // shared with a FillRow under way, which may fill the list anew
};
