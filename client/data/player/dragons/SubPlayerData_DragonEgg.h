#pragma once

#include "client/data/player/PlayerData.h"

struct DragonEggInfo;
struct SubTableItem_DragonEgg;

/// Eggs of one kind that hatch together.
struct DataDragonEgg {
    std::string id;
    DateTime startTime, protectedTime, endTime;
    int64_t org_master_id = 0, cur_master_id = 0;  // the first owner and the present one
    std::string tableId;
    int32_t count = 0;
    std::optional<Profile> stealProfile;           // the thief's
    const SubTableItem_DragonEgg* data = nullptr;  // null for a kind that the tables lack

    static DataDragonEgg Of(const DragonEggInfo& info, const Table& table);

    bool IsComplete() const { return GetRemindTime() <= TimeSpan(); }
    /// Negative after its end.
    TimeSpan GetRemindTime() const;
    bool IsSteal() const { return stealProfile.has_value(); }

    FIELDS(DataDragonEgg, id, startTime, protectedTime, endTime, org_master_id, cur_master_id, tableId, count,
           stealProfile);
};

/// The dragon eggs that the player hatches. Any answer may take one away, so keep its id or a copy.
class SubPlayerData_DragonEgg : public SubPlayerData {
public:
    void SetInitialData() override { eggList.clear(); }

    /// A count of 0 takes an egg out.
    void UpdateEggList(const std::vector<DragonEggInfo>& infos);
    /// In place of an egg with the same id. The device tells the player when it hatches.
    void Apply_AddEgg(const DragonEggInfo& info, bool raise);
    /// With its reminder on the device.
    void RemoveEgg(std::string_view id, bool raise);
    /// Their reminders stay.
    void RemoveEggList(const std::vector<std::string>& ids, bool raise);

    OrderedMap<std::string, DataDragonEgg> eggList;  // by the server's id
    Event<> OnDragonEggChanged;                      // also when the plunder logs change, which tell of stolen eggs

    FIELDS(SubPlayerData_DragonEgg, eggList);
};
