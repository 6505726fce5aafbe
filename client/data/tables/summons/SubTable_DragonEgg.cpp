#include "client/data/tables/summons/SubTable_DragonEgg.h"

TABLE(SubTable_DragonEgg, .columns = {{"Resources", "resource"},
                                      {"Legend_Rate", "legendRate"},
                                      {"Epic_Rate", "epicRate"},
                                      {"Rair_Rate", "rairRate"}});
