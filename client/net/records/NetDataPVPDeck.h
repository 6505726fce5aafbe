/*
 * A player's public data and the team that he brings to a battle. NetDataTeamPreset is the shared
 * part, which NetDataPVPDeck wraps together with its owner and his attackers. A call to
 * ApplyStatLimit goes from the deck to the preset and on to every character in it.
 */
#pragma once

#include "client/net/records/DragonInfo.h"
#include "client/net/records/NetDataCharacter.h"
#include "client/net/records/Profile.h"

struct NetDataTeamPreset {
    std::vector<NetDataCharacter> netDataCharacter_List;
    std::string formationId;

    // Works on the characters in place, which is why the loop takes them by reference; with copies
    // the result would be lost. An empty team is left as it is.
    void ApplyStatLimit() {
        for (NetDataCharacter& dragon : netDataCharacter_List) dragon.ApplyStat();
    }

    FIELDS(NetDataTeamPreset, netDataCharacter_List, formationId);
};

/// What all may know of a player.
struct NetDataUserBasic {
    int64_t uid = 0;
    std::string nickname;
    std::optional<Profile> profile;
    bool isBot = false;
    std::string fomation;
    int32_t equipTamer = 0;
    std::vector<TamerInfo> tamerInfos;
    int32_t starLoadPoint = 0;
    int64_t rankingScore = 0;
    FIELDS(NetDataUserBasic, uid, nickname, profile, isBot, fomation, equipTamer, tamerInfos, starLoadPoint,
           rankingScore);
};

/// A player's team, as those meet it who attack him.
struct NetDataPVPDeck {
    // May be absent, so test it before reading a uid or nickname.
    std::optional<NetDataUserBasic> userBasic;
    NetDataTeamPreset netDataTeamPreset;
    std::vector<Profile> attackerProfileList;
    // This rankingScore has 32 bits while the one in NetDataUserBasic has 64, so a large score
    // does not fit when copied over.
    int32_t rankingScore = 0, stageIdx = 0;
    int64_t battlePowerAmount = 0;

    void ApplyStatLimit() { netDataTeamPreset.ApplyStatLimit(); }
    // Hands out the deck's own list without a copy. The reference holds only as long as the deck
    // does.
    const std::vector<NetDataCharacter>& Get_NetDataCharacterList() const {
        return netDataTeamPreset.netDataCharacter_List;
    }

    FIELDS(NetDataPVPDeck, userBasic, netDataTeamPreset, attackerProfileList, rankingScore, stageIdx,
           battlePowerAmount);
};

/// A friend and the dragon that he lends.
struct HelperFriendInfo {
    std::string nickName;
    int64_t uid = 0;
    bool isUsing = false, recommandUser = false;
    std::optional<NetDataCharacter> helperDragon;
    FIELDS(HelperFriendInfo, nickName, uid, isUsing, recommandUser, helperDragon);
};
