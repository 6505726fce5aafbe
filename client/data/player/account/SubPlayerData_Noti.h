#pragma once

#include "client/data/player/PlayerData.h"
#include "client/data/player/account/DataNoti.h"

class SubTable_StarRoad;

/// The tree of red dots, by the keys of NotiInfoId. Its shape is settled when the player is made; what is lit is never
/// stored, but found out at each question.
class SubPlayerData_Noti : public SubPlayerData {
public:
    void Contract_Data() override;

    /// Null when there is none.
    const DataNoti* Get(std::string_view id) const;
    /// The first node for a key stays. With an empty or unknown parent it is reached only by its key.
    void AddNoti(std::string_view id, std::unique_ptr<DataNoti> data, std::string_view parent);

private:
    template <class Node = DataNoti> void Add(std::string_view id, std::string_view parent, auto... arguments);

    void AddGroups();
    void AddAttendances();
    void AddDragons();
    void AddTamers();
    void AddBattles();
    void AddPasses();
    void AddSocial();
    void AddShops();
    void AddRoad(int32_t type, const SubTable_StarRoad& road);

    OrderedMap<std::string, std::unique_ptr<DataNoti>> _dicNoti;
    FIELDS(SubPlayerData_Noti);
};
