#include "client/data/tables/people/SubTable_Profile.h"

#include "engine/values/Numbers.h"

/// Here 0 is a time like any other.
static DateTime ParseOpenTime(std::string_view cell) {
    return DateTime::FromUnixMilliseconds(ParseNumber<int64_t>(cell).value_or(0));
}

TABLE(SubTable_Profile, .columns = {{"Limited", "limmit"}, {"OpenTime", "openTime", As<ParseOpenTime>}});
