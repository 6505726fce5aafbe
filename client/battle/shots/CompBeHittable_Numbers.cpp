#include <array>

#include "client/DOduradira/Services/JCamera.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/battle/actors/AttackInfo.h"
#include "client/battle/control/CompBattleController.h"
#include "client/battle/control/InGameConfig.h"
#include "client/battle/shots/CompBeHittable.h"
#include "client/battle/shots/CompCollider.h"
#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "client/game/settings/UserSettings.h"
#include "client/ui/labels/CompInGameGUIHitDamage.h"

namespace {

using Names = ResourceManager;

std::string_view NumberPool(DamageCreateType type, const DamageResultInfo& result) {
    if (type == DamageCreateType::Servant) {
        return result.isCritical ? Names::GetPoolName_GUIInGameDamageServantCritical()
                                 : Names::GetPoolName_GUIInGameDamageServantNormal();
    }
    if (result.isBonusCritical) {
        return result.isDodge ? Names::GetPoolName_GUIInGameDamageMasterBonusCriticalDodge()
                              : Names::GetPoolName_GUIInGameDamageMasterBonusCritical();
    }
    if (result.isCritical) {
        return result.isDodge ? Names::GetPoolName_GUIInGameDamageMasterCriticalDodge()
                              : Names::GetPoolName_GUIInGameDamageMasterCritical();
    }
    return result.isDodge ? Names::GetPoolName_GUIInGameDamageMasterDodge()
                          : Names::GetPoolName_GUIInGameDamageMasterNormal();
}

/// Ranked duels show no numbers.
bool IsRankedDuel() {
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    return battle && battle->worldId == WorldId::RankingPVP;
}

}  // namespace

void CompBeHittable::Create_Pool() {
    for (const std::string_view name :
         {Names::GetPoolName_GUIInGameHpBar(), Names::GetPoolName_GUIInGameDamage(),
          Names::GetPoolName_GUIInGameDamageMasterNormal(), Names::GetPoolName_GUIInGameDamageMasterDodge(),
          Names::GetPoolName_GUIInGameDamageMasterCritical(), Names::GetPoolName_GUIInGameDamageMasterCriticalDodge(),
          Names::GetPoolName_GUIInGameDamageMasterBonusCritical(),
          Names::GetPoolName_GUIInGameDamageMasterBonusCriticalDodge(),
          Names::GetPoolName_GUIInGameDamageServantNormal(), Names::GetPoolName_GUIInGameDamageServantCritical(),
          Names::GetPoolName_GUIInGameRecoveryHP()}) {
        JPool::Instance()->Create_Pool(name, 1);
    }
}

void CompBeHittable::ShowDamageType(DamageCreateType type, const DamageResultInfo& result) {
    if (!IsRankedDuel()) ShowNumber(NumberPool(type, result), result.displayDamage, 1);
}

void CompBeHittable::RecoveryHP(double add, bool showUi) {
    if (showUi && !IsRankedDuel()) ShowNumber(Names::GetPoolName_GUIInGameRecoveryHP(), add, 0);
}

bool CompBeHittable::IsGiant() const {
    constexpr float kLeastRadius = 2.5f;  // metres
    return !_compCollider_List.empty() && _compCollider_List.front()->convertedRadius >= kLeastRadius;
}

/// In metres to the right and upwards. Numbers that follow at once stand above each other, and over a giant in columns,
/// too, so that all can be read.
Vector2 CompBeHittable::NextNumberPlace() {
    constexpr std::array<float, 3> kColumns{0, 7, -7};
    constexpr float kLineHeight = 2.5f, kHighest = 8, kRise = 5.5f;  // metres; a second
    _numberColumn = IsGiant() ? (_numberColumn + 1) % kColumns.size() : 0;
    auto& [shownAt, height] = _lastNumbers[_numberColumn];
    const float below = height + static_cast<float>(Time::Game() - shownAt) * kRise;
    height = below < kHighest - kLineHeight ? below + kLineHeight : 0;
    shownAt = Time::Game();
    return {kColumns[_numberColumn], height};
}

void CompBeHittable::ShowNumber(std::string_view poolName, double number, float height) {
    if (!UserSettings::showDamageFont.Value()) return;
    const InGameConfig& config = InGameConfig::Instance();
    const float x = QVCommon::Rand(config.damageXOffset.x, config.damageXOffset.y);
    const float z = QVCommon::Rand(config.damageYOffset.x, config.damageYOffset.y);
    if (JCamera::IsSceneCovered()) return;  // the dice have fallen as if it were seen, so the fight stays the same
    const Ref<JPoolObject> label = JPool::Instance()->Spawn(poolName);
    if (!label) return;
    const Vector2 place = NextNumberPlace();
    label->GetComponent<JUI_WorldToCanvasCoord>()->Init(Object(), {-hpBarYOffset - x, height + place.y, z + place.x},
                                                        JInGameGUICanvas::InGameGUILayerType::InGameGUI2);
    label->GetComponent<CompInGameGUIHitDamage>()->Set_Damage(number);
    label->Object().SetSiblingIndex(INT32_MAX);  // over those that came before
}
