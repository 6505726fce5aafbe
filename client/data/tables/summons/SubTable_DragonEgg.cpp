/*
 * Maps the columns named unlike their fields, and prices instant hatching by blocks of ten
 * minutes.
 */
#include "client/data/tables/summons/SubTable_DragonEgg.h"

TABLE(SubTable_DragonEgg, .columns = {{"Resources", "resource"},
                                      {"Legend_Rate", "legendRate"},
                                      {"Epic_Rate", "epicRate"},
                                      {"Rair_Rate", "rairRate"}});

int32_t SubTableItem_DragonEgg::Get_HatchingCost(int64_t millisecondsLeft, int32_t count) const {
    constexpr int32_t kSecondsOfBlock = 600;
    // Tested first, because the minimums of 1 below would put a price on a free egg.
    if (hatching_Value == 0) return 0;
    const auto seconds = int32_t(time);
    const int32_t perBlock = std::max(1, seconds == 0 ? 0 : hatching_Value / seconds / kSecondsOfBlock);
    // With 25 minutes left, 1500000 / 600000 + 1 gives 3 blocks.
    const int64_t blocks = std::max<int64_t>(1, millisecondsLeft / (kSecondsOfBlock * 1000) + 1);
    return int32_t(perBlock * blocks * count);
}
