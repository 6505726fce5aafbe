#include "client/data/tables/battles/SubTable_ClanBossClanTier.h"

TABLE(SubTable_ClanBossClanTier);
