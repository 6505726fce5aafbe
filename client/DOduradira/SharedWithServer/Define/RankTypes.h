#pragma once

#include "engine/base/Names.h"

/// Lowest first.
enum class RankingPVPLeagueType {
    BronzeIII,
    BronzeII,
    BronzeI,
    SilverIII,
    SilverII,
    SilverI,
    GoldIII,
    GoldII,
    GoldI,
    PlatinumIII,
    PlatinumII,
    PlatinumI,
    DiamondIII,
    DiamondII,
    DiamondI,
    HeroIII,
    HeroII,
    HeroI,
    MasterIII,
    MasterII,
    MasterI,
    GrandMasterIII,
    GrandMasterII,
    GrandMasterI,
    Champion
};
NAMES(RankingPVPLeagueType, BronzeIII, BronzeII, BronzeI, SilverIII, SilverII, SilverI, GoldIII, GoldII, GoldI,
      PlatinumIII, PlatinumII, PlatinumI, DiamondIII, DiamondII, DiamondI, HeroIII, HeroII, HeroI, MasterIII, MasterII,
      MasterI, GrandMasterIII, GrandMasterII, GrandMasterI, Champion);

/// Lowest first.
enum class ClanRaidScoreType {
    Bronze,
    Silver,
    Gold,
    Platinum,
    Diamond,
    HeroIII,
    HeroII,
    HeroI,
    MasterIII,
    MasterII,
    MasterI,
    GrandMasterIII,
    GrandMasterII,
    GrandMasterI,
    Champion
};
NAMES(ClanRaidScoreType, Bronze, Silver, Gold, Platinum, Diamond, HeroIII, HeroII, HeroI, MasterIII, MasterII, MasterI,
      GrandMasterIII, GrandMasterII, GrandMasterI, Champion);

/// Whether a range of ranks is given in places or as a share of all players.
enum class RankRangeType { Fixed, Ratio };
NAMES(RankRangeType, Fixed, Ratio);

namespace RankRewardContentId {
inline constexpr char Campaign_Neutral[] = "Campaign_Neutral";
inline constexpr char Campaign_Fire[] = "Campaign_Fire";
inline constexpr char Campaign_Water[] = "Campaign_Water";
inline constexpr char Campaign_Tree[] = "Campaign_Tree";
inline constexpr char Campaign_Chaos[] = "Campaign_Chaos";
inline constexpr char DealBoss_Neutral[] = "DealBoss_Neutral";
inline constexpr char RankingPVP[] = "RankingPVP";
inline constexpr char EventDungeon[] = "EventDungeon";
inline constexpr char GuildConquest[] = "GuildConquest";
inline constexpr char GuildActivity[] = "GuildActivity";
}  // namespace RankRewardContentId

namespace RankRangeId {
inline constexpr char GuildActivity[] = "GuildActivity";
}  // namespace RankRangeId
