/*
 * Describes a player as plain values and nested lists that a report can walk through. The nested
 * structs are the rows of those lists, and FIELDS names the members of each. The constructor from
 * PlayerData fills only part of the record, so a zero or an empty list may mean that nothing was
 * filled in, not that the player has nothing. Most of the content is copied, but the action counts
 * are shared with their source.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/DOduradira/SharedWithServer/Define/OsType.h"
#include "client/data/player/actions/SubPlayerData_Action.h"

/// A flat digest of one player, for a report.
struct PlayerDataSummary {
    struct CampaignClearInfo {
        std::string attributeId;
        int32_t bestStageNum = 0;
        FIELDS(CampaignClearInfo, attributeId, bestStageNum);
    };
    struct Asset {
        std::string id, nameStrId;
        int64_t count = 0, totalAddedCount = 0, totalConsumedCount = 0;
        FIELDS(Asset, id, nameStrId, count, totalAddedCount, totalConsumedCount);
    };
    struct ServantSlot {
        int32_t level = 0;
        std::string evolSetId;
        FIELDS(ServantSlot, level, evolSetId);
    };
    /// Something of which only its level is told.
    struct Levelled {
        // Skill, GoddessCloth and LabItem are aliases of this one struct, so the compiler will not
        // notice if one is passed for another. A change made here for one of them reaches all
        // three, and Essence too.
        std::string id, nameStrId;
        int32_t level = 0;
        FIELDS(Levelled, id, nameStrId, level);
    };
    using Skill = Levelled;
    using GoddessCloth = Levelled;
    using LabItem = Levelled;
    // A type of its own, unlike the aliases above, because it adds a count to the inherited id,
    // name and level.
    struct Essence : Levelled {
        int64_t count = 0;
        FIELDS(Essence, count);
    };
    // Summarize fills this from one dragon line but leaves awakeningLevel, masterId and
    // servantSlots at their defaults. It names the first members by designated initialisers, which
    // C++ accepts only in the order of declaration, so moving id, count, rarityId or level past
    // one another breaks that code.
    struct EvolutionSet {
        std::string id;
        int32_t count = 0;
        std::string nameStrId, attributeId;
        RarityId rarityId = {};
        int32_t level = 0, awakeningLevel = 0;
        std::vector<std::string> characterIds;
        std::string masterId;
        std::vector<ServantSlot> servantSlots;
        std::vector<Skill> skills;
        FIELDS(EvolutionSet, id, count, nameStrId, attributeId, rarityId, level, awakeningLevel, characterIds, masterId,
               servantSlots, skills);
    };
    struct Character {
        std::string id, nameStrId;
        int32_t count = 0, star = 0;
        bool everHave = false;
        int64_t extractionCount = 0;
        FIELDS(Character, id, nameStrId, count, star, everHave, extractionCount);
    };
    struct TeamPreset {
        std::string id;
        std::vector<std::string> characterIds;
        int64_t battlePower = 0;
        FIELDS(TeamPreset, id, characterIds, battlePower);
    };

    // Has to be spelled out, since declaring the other constructor stops the compiler from
    // supplying this one.
    PlayerDataSummary() = default;
    /// Tells who he is and lists his dragon lines; the rest stays empty.
    PlayerDataSummary(PlayerData& player, int64_t orlixPlayerId, std::string orlixDeviceId, OsType os);

    int64_t uid = 0, OrlixPlayerId = 0;
    std::string OrlixDeviceId, nickname;
    // The constructor sets the two creation times but not lastConnectionUtcTime.
    DateTime accountCreatedUtcTime, createdUtcTime, lastConnectionUtcTime;
    std::string marketName;
    int32_t level = 0;
    std::string language, lastConnectionCountry;
    // This value holds only for a default-made summary; the other constructor replaces it with the
    // system it is given.
    OsType osType = OsType::ANDROID;
    std::string tableVersion, clientVersion, serverCode, countryCode;
    int32_t createdServerUtcOffsetMin = 0;
    int64_t buyCash = 0;
    bool clearTutorial = false;

    int64_t guildUid = 0;
    std::string guildName;
    int64_t guildActivityScore = 0;
    int32_t guildContributionLevel = 0;
    int64_t guildContributionExp = 0;

    // Null in a default-made summary, so check it before use.
    std::shared_ptr<SubPlayerData_Action::ActionCountGroup> actionCountGroupDic;  // his own, so it counts on
    std::vector<CampaignClearInfo> campaignClearInfos;
    std::vector<Asset> assets;
    std::vector<EvolutionSet> evolutionSets;
    std::vector<Character> characters;
    std::vector<TeamPreset> teamPresets;
    // The size gives the number of outfits even while no place holds a value, so test each element
    // before reading it.
    std::vector<std::optional<GoddessCloth>> goddessCloths;  // an empty place for each outfit
    std::vector<Essence> essences;
    std::vector<LabItem> labItems;

    FIELDS(PlayerDataSummary, uid, OrlixPlayerId, OrlixDeviceId, nickname, accountCreatedUtcTime, createdUtcTime,
           lastConnectionUtcTime, marketName, level, language, lastConnectionCountry, osType, tableVersion,
           clientVersion, serverCode, countryCode, createdServerUtcOffsetMin, buyCash, clearTutorial, guildUid,
           guildName, guildActivityScore, guildContributionLevel, guildContributionExp, actionCountGroupDic,
           campaignClearInfos, assets, evolutionSets, characters, teamPresets, goddessCloths, essences, labItems);
};
