#pragma once

#include "client/DOduradira/SharedWithServer/Define/RewardTypes.h"
#include "client/data/tables/Table.h"

struct SubTableItem_String;

/// Gives a number to everything that can be a reward.
struct SubTableItem_Item : SubTableItem {
    int32_t id = 0;
    eItemType type = eItemType::Asset;
    std::string_view name, desc, icon;
    std::string_view assetId;  // only of an asset

    std::string Name() const { return table->Get_String(name); }
    /// As it is called beside that number: "Spins".
    std::string NameOf(int64_t count) const;
    std::string Desc() const { return table->Get_String(desc); }
    /// "20 Spins", or "3 × Pip" for what has no name for several.
    std::string Amount(int64_t count) const;

    /// When it is bought or won. Only in the post a dragon is picked, or a new one presented, and only its answer tells
    /// of runes.
    bool ComesByPost() const {
        return type == eItemType::Dragon || type == eItemType::Rune || type == eItemType::SelectDragon;
    }
    /// The row that defines it, or null when that is no T: `GetTable<SubTableItem_DragonEgg>()`.
    template <class T> const T* GetTable() const;
    FIELDS(SubTableItem_Item, id, type, name, desc, icon, assetId);

private:
    const SubTableItem_String* Several() const;
};

class SubTable_Item : public KeyedTable<&SubTableItem_Item::id> {
public:
    /// The row of its own table behind an item's number; null for an unknown one.
    template <class T> const T* GetTableItem(int32_t id) const {
        const Row* item = Get_Item(id);
        return item ? item->GetTable<T>() : nullptr;
    }
};
