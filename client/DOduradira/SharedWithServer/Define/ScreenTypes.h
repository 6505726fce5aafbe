#pragma once

#include "engine/base/Names.h"

/// From back to front.
enum class SortingLayerType { Default, DefaultOver, Popup, PopupOver, Top };
NAMES(SortingLayerType, Default, DefaultOver, Popup, PopupOver, Top);

/// Left, centre or right, then top, centre or bottom.
enum class eAnchor { LT, CT, RT, LC, CC, RC, LB, CB, RB };
NAMES(eAnchor, LT, CT, RT, LC, CC, RC, LB, CB, RB);

/// The buttons of the main menu that can be locked.
enum class eButtonLock { None = -1, Menu, Profile, StarRoad, SlotMachine, Setting };
NAMES(eButtonLock, None, Menu, Profile, StarRoad, SlotMachine, Setting);

/// Of a profile's frame.
enum class ProfileRarity { None, Rare, Epic, Legendary, Tamer = 99 };
NAMES(ProfileRarity, None, Rare, Epic, Legendary, Tamer);

/// Which tips a loading screen shows.
enum class TipType { Default = 1000, RankingPVP, DailyBoss, DealBoss };
NAMES(TipType, Default, RankingPVP, DailyBoss, DealBoss);

/// The moments that may ask for a review in the store. Max is their count.
enum class eReviewType { StageClear, LegendDragon_Egg, LegendDragon_Summon, LegendDragon_Merge, Evolution_4Star, Max };
NAMES(eReviewType, StageClear, LegendDragon_Egg, LegendDragon_Summon, LegendDragon_Merge, Evolution_4Star, Max);
