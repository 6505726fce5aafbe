#include "client/data/tables/battles/SubTable_ClanBossSoloTier.h"

TABLE(SubTable_ClanBossSoloTier,
      .columns = {{"RewardItemId_{0-1}", "rewards.itemId"}, {"RewardValue_{0-1}", "rewards.cnt"}});
