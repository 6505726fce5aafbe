#pragma once

#include "client/battle/animation/QVCompPatten.h"
#include "engine/objects/Component.h"

class ConditionObject;

/// Gives a boss that attacks by patterns an ultimate ability: every so many seconds it announces it, gathers its
/// strength, in which it is easy to stagger, and then lets go, in which nothing hurts it.
class QVAncientDragon : public QVCompPatten {
public:
    static constexpr char ultimateAbilityReadyAnim[] = "ultimate_skill_ready", ultimateAbilityAnim[] = "ultimate_skill";

    void Play_Weapon() override;
    void OnAwake() override;
    void OnFrame() override;

private:
    void Announce();
    void LetGo();
    void EndCondition(const Ref<ConditionObject>& condition, std::string_view state);

    std::vector<std::string> messageIdList;  // one of them is shown
    float ultimateAbilityTime = 10;          // seconds of normal fighting
    Ref<ConditionObject> immuneCondition, staggerRateCondition;

    float _ckeckUltimateAbilityTime = 0, _checkUltimateReadyTime = 0;  // seconds left

    FIELDS(QVAncientDragon, messageIdList, ultimateAbilityTime, immuneCondition, staggerRateCondition);
};
