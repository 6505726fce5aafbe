#pragma once

#include "client/battle/actors/ActorRef.h"
#include "engine/math/Vector.h"

class DataCharacter;

/// It leaves the party, and rushes to the place where the new one comes.
void LeaveForMerge(CompActor& dragon, Vector3 place, float seconds);

/// Brings a dragon that was merged or hatched onto the field, in a burst of light. One that does not join the party
/// goes straight to the inventory. Empty when it can't come.
ActorRef EnterNewborn(const DataCharacter* dragon, Vector3 place, bool joinsParty, bool isNew);
