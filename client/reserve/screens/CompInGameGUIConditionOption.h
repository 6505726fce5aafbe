#pragma once

#include "engine/Component.h"

class BattleCondition;

/// Where the conditions of a fighter may hang.
class CompInGameGUIConditionOption : public Component {
public:
    /// Those that run, in the order in which they began.
    static const std::vector<CompInGameGUIConditionOption*>& Enabled();

    Ref<GameObject> conditionPivot;
    std::vector<std::shared_ptr<BattleCondition>> conditionList;
    std::vector<Ref<GameObject>> effectList;

    void OnEnable() override;
    void OnDisable() override;

    FIELDS(CompInGameGUIConditionOption, conditionPivot);
};

/// Marks the label of a weapon.
class CompInGameGUIWeapon : public Component {
    FIELDS(CompInGameGUIWeapon);
};
