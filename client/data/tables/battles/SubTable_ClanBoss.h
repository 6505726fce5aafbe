#pragma once

#include "client/data/tables/battles/BossStrength.h"

/// A phase of the clan's boss; its id is the phase's number.
struct SubTableItem_ClanBoss : BossStrength {
    float ignoreDef = 0;
    FIELDS(SubTableItem_ClanBoss, ignoreDef);
};

class SubTable_ClanBoss : public KeyedTable<&BossStrength::id, SubTableItem_ClanBoss> {
public:
    /// The last one for any phase without a row.
    const Row* Get_PhaseItem(int32_t phase) const { return Get_Item(ContainsKey(phase) ? phase : lastPhaseId); }

    int32_t lastPhaseId = 0;

private:
    void OnLoaded() override;
};
