/*
 * A plain record of one guild, in which a new field must also join the FIELDS line to be
 * described; by default it has uid 0 and no members.
 */
#pragma once

#include "client/net/GuildTypes.h"
#include "engine/base/Fields.h"

/// A guild as its members know it.
struct DataGuild {
    int64_t uid = 0;
    std::string name;
    GuildJoinType joinType = GuildJoinType::Open;
    std::string introduction, notice;
    GuildStateType stateType = GuildStateType::Normal;
    int32_t level = 0, memberCount = 0, memberMaxCount = 0;
    std::vector<int64_t> memberList;
    FIELDS(DataGuild, uid, name, joinType, introduction, notice, stateType, level, memberCount, memberMaxCount,
           memberList);
};
