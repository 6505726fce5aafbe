#pragma once

#include <memory>

#include "client/battle/actors/ActorTypes.h"
#include "client/data/tables/dragons/Stat.h"
#include "client/reserve/battle/ToppingSystem.h"
#include "engine/Component.h"
#include "engine/math/Vector.h"

class Camera;
class CompDraggable;
class PartyMember;
class QVTamer;

/// Lets developers try out fights, without a login or a battle's controller: it sends whom its template names to both
/// sides, arms them, and lets a finger move them about.
class CompBattleTestManager : public Component {
public:
    /// In the units of Stat.
    struct StatCreateInfo {
        float damagePerSec = 0, defense = 0, maxHp = 0, criticalChance = 0, criticalDamage = 2, ignoreArmor = 0,
              ignoreDamage = 0, reinforceAttribute = 0, ignoreArmorResistance = 0, ignoreDamagePenetration = 0,
              criticalDodge = 0, dodge = 0, hitRatio = 0, attackSpeed = 0, bonusCriticalChance = 0,
              bonusReinforceAttributeChance = 0;

        Stat GetStat() const;
        FIELDS(StatCreateInfo, damagePerSec, defense, maxHp, criticalChance, criticalDamage, ignoreArmor, ignoreDamage,
               reinforceAttribute, ignoreArmorResistance, ignoreDamagePenetration, criticalDodge, dodge, hitRatio,
               attackSpeed, bonusCriticalChance, bonusReinforceAttributeChance);
    };

    struct ServantCreateInfo {
        std::string evolSetId;
        int32_t level = 1000;
        StatCreateInfo stat{.damagePerSec = 10};

        FIELDS(ServantCreateInfo, evolSetId, level, stat);
    };

    struct CharacterCreateInfo {
        AllyFlagsType allyType = AllyFlagsType::Good;
        std::string charId = "dragon_uncommon_000_0";
        int32_t createCount = 1;
        int32_t level = 1000;
        StatCreateInfo stat{.damagePerSec = 100, .maxHp = 5000};
        int32_t skinIndex = 0, awakeningLevel = 0;  // nothing reads these and the servants
        std::vector<ServantCreateInfo> servantArray;

        FIELDS(CharacterCreateInfo, allyType, charId, createCount, level, stat, skinIndex, awakeningLevel,
               servantArray);
    };

    bool useAI = false, noDamage = false, showDamage = false;  // may change at any time
    std::vector<CharacterCreateInfo> charCreateInfoList;

    /// Begins the fight anew.
    void Play();

    void OnStart() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    void CreateMembers();
    void Send(const std::shared_ptr<PartyMember>& member);
    void Drag();

    Ref<Camera> ingameUICamera;
    Ref<GameObject> goodAllySpawnPoint, evilAllySpawnPoint;
    Vector2 allySpawnRange;  // metres around these, along x and z
    Ref<QVTamer> tamer;

    std::vector<std::shared_ptr<PartyMember>> _partyMemberList;
    ToppingSystem _goodToppingSystem{AllyFlagsType::Good}, _evilToppingSystem{AllyFlagsType::Evil};
    Ref<CompDraggable> _dragObject;
    Vector3 _dragOffset;

    FIELDS(CompBattleTestManager, ingameUICamera, goodAllySpawnPoint, evilAllySpawnPoint, allySpawnRange, useAI,
           noDamage, showDamage, charCreateInfoList, tamer);
    ACTIONS(CompBattleTestManager, Play);
};
