#pragma once

#include "client/battle/actors/CompActor.h"
#include "client/data/tables/TextsLoader.h"

// Plain fighters for tests: "ember" and "brook", dragons of fire and water, the common dragon "common_09", the "slime"
// and its "king". All have 1000 hit points, and hit for 100.

/// Their characters and stats, and the rules of a fight.
TextsLoader::Texts FighterTables();
std::shared_ptr<PartyMember> MakeFighter(std::string_view character);
/// From its pool onto the field, and alive as soon as its delay is over.
CompActor& SendFighter(std::shared_ptr<PartyMember> member, Vector3 place, float aliveDelay = 0);
