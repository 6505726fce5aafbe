/*
 * Holds the prefabs that show what a condition does to a fighter. Stats have a pair each, chosen
 * by GetStatPrefab from a type and a direction, while the two for immortality and immunity stand
 * alone.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/StatType.h"
#include "engine/Component.h"

/// The marks that stand for changes of stats.
class ConditionConfig : public Component {
public:
    // One prefab for a rise of the stat and one for a fall.
    struct StatItem {
        Ref<GameObject> increasePrefab, decreasePrefab;

        FIELDS(StatItem, increasePrefab, decreasePrefab);
    };

    // A new item here also needs a row in kStatMarks, since GetStatPrefab looks nowhere else.
    StatItem damageStatItem, defenseStatItem, criticalChanceStatItem, criticalDamageStatItem, ignoreDefenseStatItem,
        ignoreDamageStatItem, reinforceAttributeStatItem, ignoreDefenseResistanceStatItem,
        ignoreDamagePenetrationStatItem, criticalDodgeStatItem, dodgeStatItem, hitRatioStatItem, attackSpeedStatItem,
        bonusCriticalChanceStatItem, bonusReinforceAttributeStatItem, bonusBossDamageItem;
    // These belong to no StatType, so GetStatPrefab does not return them.
    Ref<GameObject> immortalPrefab, immunePrefab;

    /// Empty for a stat without a mark.
    Ref<GameObject> GetStatPrefab(StatType type, bool increase) const;

    FIELDS(ConditionConfig, damageStatItem, defenseStatItem, criticalChanceStatItem, criticalDamageStatItem,
           ignoreDefenseStatItem, ignoreDamageStatItem, reinforceAttributeStatItem, ignoreDefenseResistanceStatItem,
           ignoreDamagePenetrationStatItem, criticalDodgeStatItem, dodgeStatItem, hitRatioStatItem, attackSpeedStatItem,
           bonusCriticalChanceStatItem, bonusReinforceAttributeStatItem, bonusBossDamageItem, immortalPrefab,
           immunePrefab);
};
