/*
 * Shows the numbers that rise from a target when it is hurt or healed. ShowDamageType and
 * RecoveryHP choose a pool by name and pass it to ShowNumber, which takes a place from
 * NextNumberPlace or, over a giant, from FreePlaceOverGiant, and spawns the label there. Both
 * place methods remember in the target's fields what they gave out, so each call changes where the
 * next number stands. Create_Pool must name each pool that the two entry methods can ask for.
 */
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

// The order of the tests decides. A servant's hit ignores the dodge and bonus critical flags; a
// master's bonus critical is tested before the plain one, so it wins when both are set.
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
    if (!IsRankedDuel()) ShowNumber(NumberPool(type, result), result.displayDamage, 1, result.isCritical);
}

void CompBeHittable::RecoveryHP(double add, bool showUi) {
    if (showUi && !IsRankedDuel()) ShowNumber(Names::GetPoolName_GUIInGameRecoveryHP(), add, 0, false);
}

bool CompBeHittable::IsGiant() const {
    constexpr float kLeastRadius = 2.5f;  // metres
    // Only the first collider counts, and exactly 2.5 is already a giant.
    return !_compCollider_List.empty() && _compCollider_List.front()->convertedRadius >= kLeastRadius;
}

/// In metres to the right and upwards. Numbers that follow at once stand above each other.
Vector2 CompBeHittable::NextNumberPlace() {
    constexpr float kLineHeight = 2.5f, kHighest = 8, kRise = 2.5f;  // metres; a second
    // The last number is taken to have risen since. Numbers of one moment that begin at 0 go on at
    // 2.5, 5 and 7.5; then 7.5 is not below 5.5, so the next is at 0 again. If 2.4 seconds pass
    // after one at 0, it has risen to 6, and the next is at 0 too.
    const float below = _lastNumberHeight + float(Time::Game() - _lastNumberAt) * kRise;
    _lastNumberHeight = below < kHighest - kLineHeight ? below + kLineHeight : 0;
    _lastNumberAt = Time::Game();
    return {0, _lastNumberHeight};
}

/// A giant takes so many hits that they would hide him and each other. So the latest heavy one stands over his head,
/// and the others are small, at his sides. A number goes when the next one needs its place.
CompBeHittable::NumberPlace CompBeHittable::FreePlaceOverGiant(bool isHeavy) {
    constexpr std::array<Vector2, 7> kPlaces{
        {{0, 4}, {-10, 0}, {10, 0}, {-10, -2.6f}, {10, -2.6f}, {-10, -5.2f}, {10, -5.2f}}};
    constexpr float kLightSize = 0.72f;
    // Place 0 is kept for heavy numbers, so the light ones go round 1 to 6: 0 gives 1, 5 gives 6,
    // and 6 gives 1.
    if (!isHeavy) _lastLightPlace = _lastLightPlace % (kPlaces.size() - 1) + 1;
    const size_t index = isHeavy ? 0 : _lastLightPlace;
    // A reference, since its address goes back to ShowNumber, which writes the new label's id
    // there for the next despawn.
    int64_t& shown = _numbersOverGiant[index].spawnId;
    JPool::Instance()->Despawn(shown);
    return {kPlaces[index], isHeavy ? 1 : kLightSize, &shown};
}

void CompBeHittable::ShowNumber(std::string_view poolName, double number, float height, bool isHeavy) {
    if (!UserSettings::showDamageFont.Value()) return;
    const InGameConfig& config = InGameConfig::Instance();
    const float x = QVCommon::Rand(config.damageXOffset.x, config.damageXOffset.y);
    const float z = QVCommon::Rand(config.damageYOffset.x, config.damageYOffset.y);
    if (JCamera::IsSceneCovered()) return;  // the dice have fallen as if it were seen, so the fight stays the same
    // Chosen only after the checks above, since both calls change state: one moves the stack on,
    // the other despawns a label.
    const auto [away, size, shown] = IsGiant() ? FreePlaceOverGiant(isHeavy) : NumberPlace{NextNumberPlace()};
    const Ref<JPoolObject> label = JPool::Instance()->Spawn(poolName, {.scale = Vector3::kOne * size});
    if (!label) return;
    if (shown) *shown = label->Id();
    // The sideways part of the place goes into z, the upward part is added to the height: a
    // critical hit on a giant stands at 1 + 4 = 5.
    label->GetComponent<JUI_WorldToCanvasCoord>()->Init(Object(), {-hpBarYOffset - x, height + away.y, z + away.x},
                                                        JInGameGUICanvas::InGameGUILayerType::InGameGUI2);
    label->GetComponent<CompInGameGUIHitDamage>()->Set_Damage(number);
    label->Object().SetSiblingIndex(INT32_MAX);  // over those that came before
}
