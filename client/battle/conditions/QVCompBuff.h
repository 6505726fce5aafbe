#pragma once

#include "client/battle/actors/ActorRef.h"
#include "client/battle/actors/ActorTypes.h"
#include "client/battle/conditions/ConditionObject.h"

class Party;
class PartyMember;
class SynergyConditionObject;

/// What a fighter does for its own party: each of its attacks may put a condition on some friends. A controller's
/// template writes them in one line:
///
///     inGamebuffs = @Rallied None 1 Random None 2 false 6 @Inspired1 @Inspired2 | @Mending LowTeamHp 0.8 …
class QVCompBuff {
public:
    enum class ExcludeTarget {
        None,
        CheckRevive,  // who has come back from death in this life, or is about to
    };

    Ref<ConditionObject> conditionObj;  // empty: nothing happens
    eConditionType conditionType = eConditionType::None;
    float conditionValue = 0;  // its chance, and the share of hit points below which somebody needs it
    TargetFindType findTargetType = TargetFindType::Closest;
    ExcludeTarget excludeTarget = ExcludeTarget::None;
    int32_t targetCount = 1;                                           // at most
    bool includeMe = false;                                            // else nobody of the caster's character
    float coolTime = 0;                                                // seconds, once it has reached somebody
    std::vector<Ref<SynergyConditionObject>> synergyConditionOptions;  // added at the caster's synergy level 1, 2 …

    /// Its caster begins a life. The cooldown goes on.
    void Init(CompActor& actor) { _masterActor = actor; }
    /// The caster has fired a weapon.
    void Apply();
    void Update(float deltaTime) { _currentCheckTime -= deltaTime; }
    bool IsReady() const { return _currentCheckTime <= 0; }

private:
    struct Target {
        double rank;  // the lowest come first
        ActorRef actor;
    };

    /// Rolls, if somebody needs it.
    bool IsConditionOK(const Party& party) const;
    void FindTarget(const Party& party);
    bool IsCandidate(const PartyMember& member) const;
    double RankOf(const PartyMember& member) const;

    float _currentCheckTime = 0;
    ActorRef _masterActor;
    std::vector<Target> _targetList;  // of the last search

    FIELDS(QVCompBuff, conditionObj, conditionType, conditionValue, findTargetType, excludeTarget, targetCount,
           includeMe, coolTime, synergyConditionOptions);
};
NAMES(QVCompBuff::ExcludeTarget, None, CheckRevive);
