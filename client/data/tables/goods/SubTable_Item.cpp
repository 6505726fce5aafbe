/*
 * Turns an item into words and into the row that defines it. The item's type decides both: it
 * takes part in choosing the text pattern for an amount, and it picks the table in which GetTable
 * looks. A name for several is found by a rule about string ids, and an item without one keeps its
 * single name. The body of GetTable stays here, so the kinds that can be asked for are listed at
 * the end.
 */
#include "client/data/tables/goods/SubTable_Item.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/common.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/goods/SubTable_AssetEnergy.h"
#include "client/data/tables/goods/SubTable_AssetMoney.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/data/tables/people/SubTable_Profile.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/data/tables/system/SubTable_Contents.h"
#include "client/data/tables/system/SubTable_String.h"
#include "engine/values/Format.h"

TABLE(SubTable_Item, .columns = {{"Type", "type", AsNumber}, {"IconImg", "icon"}});

const SubTableItem_String* SubTableItem_Item::Several() const {
    // The id for several is the id of the name with an "s" behind it: "Str_Spin" leads to
    // "Str_Spins". Null when the strings have no such row.
    return table->Get<SubTable_String>().Get_Item(std::string(name) + "s");
}

std::string SubTableItem_Item::NameOf(int64_t count) const {
    // Only exactly 1 skips the name for several, so 0 is named like 20.
    const auto* several = count == 1 ? nullptr : Several();
    return several ? table->Get_String(several->id) : Name();
}

std::string SubTableItem_Item::Amount(int64_t count) const {
    // Dragons are tested first, so they keep their pattern even with a name for several. Several()
    // does not look at the count, so 1 and 20 of an item share a pattern and differ in the name
    // that is put in.
    const std::string_view pattern = type == eItemType::Dragon ? StringId::Str_Table_Dragons
                                     : Several()               ? StringId::Str_Table_Amount
                                                               : StringId::Str_Table_Wares;
    return Format(table->Get_String(pattern), {NameOf(count), count});
}

template <class T> const T* SubTableItem_Item::GetTable() const {
    // The return of the row is compiled only where Row is T or derives from it, since other
    // pointers would not convert. Those pairs give null, and so does a row that was not found; the
    // caller cannot tell the two apart.
    const auto ifWanted = []<class Row>([[maybe_unused]] const Row* row) -> const T* {
        if constexpr (std::is_base_of_v<T, Row>) return row;
        return nullptr;
    };
    switch (type) {
        // The tables of money and energy are keyed by asset id, so the item's number is searched
        // for in itemId. Asked for an AssetSubTableItem, either case can answer, as both rows
        // derive from it.
        case eItemType::Asset: return ifWanted(table->Get<SubTable_AssetMoney>().Get_ItemByItemId(id));
        case eItemType::Energy: return ifWanted(table->Get<SubTable_AssetEnergy>().Get_ItemByItemId(id));
        case eItemType::Dragon: return ifWanted(table->Get<SubTable_EvolutionSet>().Get_ItemByItemId(id));
        case eItemType::Egg: return ifWanted(table->Get<SubTable_DragonEgg>().Get_ItemByItemId(id));
        // From here on the item's number is itself the key of the other table.
        case eItemType::Tamer: return ifWanted(table->Get<SubTable_GoddessCloth>().Get_Item(id));
        case eItemType::Profile: return ifWanted(table->Get<SubTable_Profile>().Get_Item(id));
        case eItemType::Contents: return ifWanted(table->Get<SubTable_Contents>().Get_Item(id));
        case eItemType::Rune: return ifWanted(table->Get<SubTable_Rune>().Get_Item(id));
        default: return nullptr;
    }
}

// Made here, so that who asks for one kind needs not include the tables of all.
template const AssetSubTableItem* SubTableItem_Item::GetTable() const;
// A new T needs a line here too, or its callers compile but fail to link.
template const SubTableItem_AssetMoney* SubTableItem_Item::GetTable() const;
template const SubTableItem_AssetEnergy* SubTableItem_Item::GetTable() const;
template const SubTableItem_EvolutionSet* SubTableItem_Item::GetTable() const;
template const SubTableItem_DragonEgg* SubTableItem_Item::GetTable() const;
template const SubTableItem_GoddessCloth* SubTableItem_Item::GetTable() const;
template const SubTableItem_Profile* SubTableItem_Item::GetTable() const;
template const SubTableItem_Contents* SubTableItem_Item::GetTable() const;
template const SubTableItem_Rune* SubTableItem_Item::GetTable() const;
