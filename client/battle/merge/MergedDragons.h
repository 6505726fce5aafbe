#pragma once

#include <vector>

#include "client/battle/actors/ActorRef.h"
#include "engine/math/Vector.h"

class DataCharacter;
struct DragonGachaResult;

/// It leaves the party, and rushes to the place where the new one comes.
void LeaveForMerge(CompActor& dragon, Vector3 place, float seconds);

/// One of the player's last common grade, which can merge. `checkAppear` leaves out those that are still coming.
bool IsMergeable(const CompActor& actor, bool checkAppear);

/// Takes those off the field from which the server has made these, and brings each new one where one of them stood, as
/// far as there are enough.
void ReplaceMerged(const std::vector<DragonGachaResult>& results);

/// Brings a dragon that was merged or hatched onto the field, in a burst of light. One that does not join the party
/// goes straight to the inventory. An announced one that is new gets a banner. Empty when it can't come.
ActorRef EnterNewborn(const DataCharacter* dragon, Vector3 place, bool joinsParty, bool isNew,
                      bool isAnnounced = false);
