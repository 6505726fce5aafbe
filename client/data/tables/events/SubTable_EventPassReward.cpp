/*
 * Loads the steps of the parallel passes and converts them to PassStep.
 */
#include "client/data/tables/events/SubTable_EventPassReward.h"

#include "engine/values/Numbers.h"

TABLE(SubTable_EventPassReward);

PassStep SubTableItem_EventPassReward::Step() const {
    // Filled by position, free track first. Only the free count is text and needs parsing.
    return {require_point,
            {{{normal_reward, ParseNumber<int32_t>(normal_reward_count).value_or(0)},
              {premium_reward_1, premium_reward_1_count},
              {premium_reward_2, premium_reward_2_count}}},
            cost_type,
            cost};
}
