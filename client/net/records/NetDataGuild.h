/*
 * Describes a guild as others see it, and a guild ranking as parallel lists. The record can check
 * itself for the bare minimum and convert itself to `DataGuild`.
 */
#pragma once

#include "client/net/records/Base64Text.h"
#include "client/net/records/GuildTypes.h"
#include "engine/base/Fields.h"

// Declared only, so a caller of `ConvertToDataGuild` has to include the full type itself.
struct DataGuild;

/// What all may know of a guild.
struct NetDataGuild {
    int64_t uid = 0;
    std::string name;
    GuildJoinType joinType = {};
    std::string introduction;
    GuildStateType stateType = {};
    int32_t guildLevel = 0;
    int64_t guildExp = 0;
    int32_t memberCount = 0, memberMaxCount = 0;

    // `memberCount` isn't looked at: 0 members of 30 passes, 0 of 0 doesn't.
    bool CheckValue() const { return uid != 0 && !name.empty() && memberMaxCount != 0; }
    /// Without notice and members.
    DataGuild ConvertToDataGuild() const;
    std::string ToString() const;

    FIELDS(NetDataGuild, uid, name, joinType, introduction, stateType, guildLevel, guildExp, memberCount,
           memberMaxCount);
};

/// Three lists side by side.
struct NetDataGuildRank {
    // One index means the same guild in all three, so sort or trim them together.
    std::vector<int64_t> uidArray, scoreArray;
    std::vector<Base64Text> netDataGuildBinaryList;
    FIELDS(NetDataGuildRank, uidArray, scoreArray, netDataGuildBinaryList);
};
