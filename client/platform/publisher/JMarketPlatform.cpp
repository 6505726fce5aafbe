#include "client/platform/publisher/JMarketPlatform.h"

COMPONENT(JMarketPlatform);
