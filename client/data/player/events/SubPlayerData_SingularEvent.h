/*
 * Keeps a pair of flags for each string id and looks them up; an id without an entry gives null.
 */
#pragma once

#include "client/data/player/PlayerData.h"

struct DataSingularEventItem {
    bool achieved = false, fired = false;
    FIELDS(DataSingularEventItem, achieved, fired);
};

/// Flags for what happens only once.
class SubPlayerData_SingularEvent : public SubPlayerData {
public:
    const DataSingularEventItem* GetDataSingularEventItem(std::string_view id) const {
        return dataEventItemDic.Find(id);
    }

    // Public, as the class has no method that writes entries.
    OrderedMap<std::string, DataSingularEventItem> dataEventItemDic;

    FIELDS(SubPlayerData_SingularEvent, dataEventItemDic);
};
