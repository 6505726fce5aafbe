#pragma once

#include "engine/base/Names.h"

enum class PassType {
    Dragon,
    Battle,
    StarSeal,
    Online,
    LegendarySpecialPass_0,
    LegendarySpecialPass_1,
    LegendarySpecialPass_2,
    LegendarySpecialPass_3,
    Length
};
NAMES(PassType, Dragon, Battle, StarSeal, Online, LegendarySpecialPass_0, LegendarySpecialPass_1,
      LegendarySpecialPass_2, LegendarySpecialPass_3, Length);

enum class BingoLineType { Horizontal, Vertical, Length };
NAMES(BingoLineType, Horizontal, Vertical, Length);

enum class EventDungeonAbilityType {
    CharEnhance,
    NeedRarity,
    StatEnhance,
    AttributeEnhance,
    ExcludeRarity,
    ExcludeAttribute,
    ExcludeCharacter,
    UnlimitUseCharacter,
    RarityEnhance,
    NeedAttribute
};
NAMES(EventDungeonAbilityType, CharEnhance, NeedRarity, StatEnhance, AttributeEnhance, ExcludeRarity, ExcludeAttribute,
      ExcludeCharacter, UnlimitUseCharacter, RarityEnhance, NeedAttribute);

enum class EventDungeonRankType { Normal, Boss };
NAMES(EventDungeonRankType, Normal, Boss);
