#include "client/data/tables/events/SubTable_EventPassReward.h"

TABLE(SubTable_EventPassReward);
