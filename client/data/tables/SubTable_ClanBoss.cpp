/*
 * Maps RealLevel to level and, after loading, records the highest phase id.
 */
#include "client/data/tables/SubTable_ClanBoss.h"

#include <algorithm>

TABLE(SubTable_ClanBoss, .columns = {{"RealLevel", "level"}});

void SubTable_ClanBoss::OnLoaded() {
    for (const Row& phase : *this) lastPhaseId = std::max(lastPhaseId, phase.id);
}
