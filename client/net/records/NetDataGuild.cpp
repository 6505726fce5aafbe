/*
 * Converts a guild record into the player-side `DataGuild` and writes it out as text for logs.
 */
#include "client/net/records/NetDataGuild.h"

#include "client/data/player/account/DataGuild.h"
#include "engine/values/Format.h"

DataGuild NetDataGuild::ConvertToDataGuild() const {
    // `guildExp` is not carried over, and `guildLevel` becomes `level`.
    return {.uid = uid,
            .name = name,
            .joinType = joinType,
            .introduction = introduction,
            .stateType = stateType,
            .level = guildLevel,
            .memberCount = memberCount,
            .memberMaxCount = memberMaxCount};
}

std::string NetDataGuild::ToString() const {
    // The heading is joined on outside `Format`, so its double braces are printed as they stand.
    return "{{ NetDataGuild }}" +
           Format(
               "\nuid: {0}\nname: {1}\njoinType: {2}\nintroduction: {3}\nstateType: {4}\nguildLevel: {5}"
               "\nguildExp: {6}\nmemberCount: {7}\nmemberMaxCount: {8}",
               {uid, name, joinType, introduction, stateType, guildLevel, guildExp, memberCount, memberMaxCount});
}
