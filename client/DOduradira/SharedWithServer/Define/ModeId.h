#pragma once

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

struct ResourceAttribute;
std::span<const std::pair<ModeId, ResourceAttribute>> AttributesOf(ModeId, ResourceAttribute);

/// "Scene_Campaign". Empty for what is no mode.
std::string_view SceneNameOf(ModeId mode);
