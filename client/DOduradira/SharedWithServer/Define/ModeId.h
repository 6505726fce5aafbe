#pragma once

#include "client/DOduradira/SharedWithServer/Define/EnumAttributes.h"
#include "engine/base/Names.h"

/// How a battle is played. Each mode has a scene and a controller of its own.
enum class ModeId {
    Campaign,
    DailyBoss,
    DealBoss,
    RankingPVP,
    Experience,
    Attack,
    Raid,
    AncientRuin,
    FriendPVP,
    ClanBoss,
    Length
};
NAMES(ModeId, Campaign, DailyBoss, DealBoss, RankingPVP, Experience, Attack, Raid, AncientRuin, FriendPVP, ClanBoss,
      Length);

/// Each mode's scene.
EnumAttributes<ModeId, ResourceAttribute> AttributesOf(ModeId, ResourceAttribute);
