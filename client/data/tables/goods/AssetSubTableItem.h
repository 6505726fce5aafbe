#pragma once

#include "client/data/tables/Table.h"

/// Which class holds a player's amount of an asset: AssetEnergy or AssetMoney.
enum class AssetKind { Energy, Money };

/// Something that the player owns by count. `Table::Get_AssetSubTableItem` finds it, whichever table has it.
struct AssetSubTableItem : SubTableItem {
    std::string_view assetId;
    int32_t itemId = 0;
    int64_t assetNum = 0;
    int32_t isViewItem = 0;  // 0 keeps it out of the lists of items
    std::string_view iconName, bgSpriteName, bgColorCode, tag;
    std::string_view strId_Name, strId_Desc, strId_NotEnoughMsg, strId_UnitFormat;

    virtual ~AssetSubTableItem() = default;
    virtual AssetKind AssetType() const = 0;
    /// Whether every player has it from the start.
    virtual bool IsInitialData() const { return false; }

    std::string AssetName() const { return table->Get_StringOr(strId_Name, ""); }
    std::string AssetDecs() const { return table->Get_StringOr(strId_Desc, ""); }
    std::string NotEnoughMsg() const { return table->Get_StringOr(strId_NotEnoughMsg, ""); }
    std::string UnitStrFormat() const { return table->Get_StringOr(strId_UnitFormat, "{0}"); }

    /// Of two rows with one asset id, the index keeps the one that is linked first.
    void Contract(Table& container) { container.assetSubTableItem_Dic.Add(assetId, this); }
    void Check() const { table->CheckStrIds({strId_Name, strId_NotEnoughMsg, strId_UnitFormat}); }
    FIELDS(AssetSubTableItem, assetId, itemId, assetNum, isViewItem, iconName, bgSpriteName, bgColorCode, tag,
           strId_Name, strId_Desc, strId_NotEnoughMsg, strId_UnitFormat);
};
