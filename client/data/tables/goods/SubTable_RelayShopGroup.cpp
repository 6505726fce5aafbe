/*
 * Reads ten numbered reward slots, of which a row keeps those in use.
 */
#include "client/data/tables/goods/SubTable_RelayShopGroup.h"

TABLE(SubTable_RelayShopGroup,
      .columns = {{"RewardId_{01-10}", "rewards.itemId"}, {"RewardValue_{01-10}", "rewards.cnt"}});
