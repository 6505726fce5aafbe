#pragma once

#include "client/battle/actors/ActorUid.h"
#include "engine/base/Names.h"

/// A side of the battle.
enum class AllyFlagsType { Good = 1, Evil = 2, Neutral = 4 };
NAMES(AllyFlagsType, Good, Evil, Neutral);

/// Where a fighter is in its life. None: it has no actor.
enum class AliveStatus { None, Appearing, Alive, ReviveReady, Disappearing, Disappeared };
NAMES(AliveStatus, None, Appearing, Alive, ReviveReady, Disappearing, Disappeared);

/// Why an actor leaves: killed; merged into another; evolved; taken off the field; attacked by other players.
enum class DisappearedReasonType { Hit, Combined, Evolved, Extracted, Attacked };
NAMES(DisappearedReasonType, Hit, Combined, Evolved, Extracted, Attacked);

/// What made a hit: the actor itself, its servant or its skill.
enum class DamageCreateType { Master, Servant, Skill };
NAMES(DamageCreateType, Master, Servant, Skill);

/// Whom something is meant for, as its owner sees them.
enum class AllyRelationType { Our, Enemy, Me };
NAMES(AllyRelationType, Our, Enemy, Me);

/// What must be so before something starts.
enum class eConditionType { None, LowMyHp, LowTeamHp };
NAMES(eConditionType, None, LowMyHp, LowTeamHp);

enum class TargetFindType {
    Closest,
    Random,
    LowHP,
    LowHPRatio,
    AttributeFire,
    AttributeWater,
    AttributeTree,
    AttributeNeutral
};
NAMES(TargetFindType, Closest, Random, LowHP, LowHPRatio, AttributeFire, AttributeWater, AttributeTree,
      AttributeNeutral);

/// These are never used again in this run. Neither are those of actors, which run beside them.
enum class PartyMemberUid : int64_t { None = -1 };
/// Of a hit target, while it can be hit.
enum class CompBeHittableUid : int64_t { None = -1 };
