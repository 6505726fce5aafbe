#pragma once

#include "client/data/tables/Table.h"

/// A kind of egg.
struct SubTableItem_DragonEgg : SubTableItem {
    std::string_view id;
    int32_t itemId = 0;
    int32_t group = 0;     // the eggs that one spin gives, one after another
    int32_t eggGroup = 0;  // that of the lines which may hatch from it
    int32_t order = 0;
    std::string_view name, pushName, resource;
    float time = 0, protectionTime = 0;  // seconds
    std::string_view attribute;
    int32_t grade = 0;                                 // from 0
    float legendRate = 0, epicRate = 0, rairRate = 0;  // the chances that are shown; 0 hides one
    std::string_view hatching_Asset;                   // pays for hatching at once
    int32_t hatching_Value = 0;

    std::string Name() const { return table->Get_String(name); }
    std::string PushName() const { return table->Get_String(pushName); }
    bool IsPlain() const { return grade == 0; }
    /// For each whole ten minutes left, and once more.
    int32_t Get_HatchingCost(int64_t millisecondsLeft, int32_t count) const;
    FIELDS(SubTableItem_DragonEgg, id, itemId, group, eggGroup, order, name, pushName, resource, time, protectionTime,
           attribute, grade, legendRate, epicRate, rairRate, hatching_Asset, hatching_Value);
};

class SubTable_DragonEgg : public KeyedTable<&SubTableItem_DragonEgg::id> {
public:
    const Row* Get_ItemByItemId(int32_t itemId) const { return Find(&Row::itemId, itemId); }
    std::vector<const Row*> GetGroup(int32_t group) const { return FindAll(&Row::group, group); }
};
