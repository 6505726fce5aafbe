/*
 * Loads the boss phases and records the highest id, which Get_PhaseItem falls back to.
 */
#include "client/data/tables/battles/SubTable_ClanBoss.h"

#include <algorithm>

TABLE(SubTable_ClanBoss, .columns = {{"RealLevel", "level"}});

void SubTable_ClanBoss::OnLoaded() {
    // Compares ids, so the order of rows doesn't matter: 1, 3, 2 gives 3.
    for (const Row& phase : *this) lastPhaseId = std::max(lastPhaseId, phase.id);
}
