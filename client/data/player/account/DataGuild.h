#pragma once

#include "client/net/records/GuildTypes.h"
#include "engine/base/Fields.h"

struct NetDataGuild;

/// A guild as its members know it.
struct DataGuild {
    /// A new guild: open, with room for ten.
    void Init() { *this = {.level = 1, .memberMaxCount = 10}; }
    /// It has a name of 2 to 10 characters, and room for members.
    bool CheckValue() const;
    DataGuild Duplicate() const { return *this; }
    /// Without notice and members.
    NetDataGuild CreateNetDataGuild() const;
    std::string ToString() const;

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

enum class GuildRoleType { Normal, Admin, Owner };
NAMES(GuildRoleType, Normal, Admin, Owner);

/// A player's guild, and what he is there.
struct GuildInfo {
    void Init() { *this = {}; }

    int64_t uid = 0;
    std::string name;
    GuildRoleType roleType = GuildRoleType::Normal;
    FIELDS(GuildInfo, uid, name, roleType);
};

struct GuildSeasonInfo {
    void Init() { *this = {}; }

    std::string activityScore_CurrentSeasonIdString;
    int64_t activityScore_CurrentSeason = 0, activityScore_PreviousSeason = 0;
    bool activityScore_IsNew = false;
    FIELDS(GuildSeasonInfo, activityScore_CurrentSeasonIdString, activityScore_CurrentSeason,
           activityScore_PreviousSeason, activityScore_IsNew);
};
