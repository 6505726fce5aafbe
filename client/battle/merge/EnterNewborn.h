#pragma once

#include "client/battle/actors/ActorRef.h"
#include "engine/math/Vector.h"

class DataCharacter;

/// Brings a dragon that was merged or hatched onto the field, in a burst of light. One that does not join the party
/// goes straight to the inventory. Empty when it can't come.
ActorRef EnterNewborn(const DataCharacter* dragon, Vector3 place, bool joinsParty, bool isNew);
