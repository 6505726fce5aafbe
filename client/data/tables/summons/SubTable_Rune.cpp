#include "client/data/tables/summons/SubTable_Rune.h"

TABLE(SubTable_Rune,
      .columns = {{"SlotIndex", "slotIndex", AsNumber}, {"Rarity", "rarity", AsNumber}, {"Order", "order", AsNumber}});
