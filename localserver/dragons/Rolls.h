#pragma once

#include "client/data/tables/summons/DragonOdds.h"
#include "localserver/realm/Deeds.h"

class Dice;
struct Account;

/// In any unit. What screens show as their chances are these.
struct RarityOdds {
    double rare = 0, epic = 0, legendary = 0;
};

/// The config's: "Merge" or "Summon".
RarityOdds OddsOf(const Account& account, std::string_view event);

/// A line that he owns, or that is out and not limited. With an egg's group only those that may hatch from it.
const SubTableItem_EvolutionSet& RollDragon(const Account& account, Dice& dice, const RarityOdds& odds,
                                            DragonShares shares = SharesOfMerge, int32_t eggGroup = 0);

/// The line that a lesson wants to see, once. Null unless it stages that one for this quest.
const SubTableItem_EvolutionSet* StagedDragon(Account& account, Deed quest, int32_t tutorialIdx);
