/*
 * Shows the actor's state on its model and through pooled effects. A hit lifts the actor to a
 * second layer, and UpdateLift, called each frame, brings it back when the configured time is
 * over. The layer flag also decides where condition effects are drawn, so it changes through
 * SetIsDefaultLayer, which moves those already there.
 */
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/animation/QVCompController.h"
#include "client/battle/control/InGameConfig.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "engine/Motion.h"
#include "engine/view/Visual.h"

// How it looks: its model, its place among the others, its effects.

namespace {

constexpr int32_t kOrder = 10, kLiftedOrder = 11;
constexpr float kNewbornSize = 1.3f, kSettleTime = 0.25f;  // seconds

void Show(const Ref<GameObject>& object, bool isShown) {
    if (object) object->SetActive(isShown);
}

}  // namespace

void CompActor::SetFlip(bool flag) {
    // Without a member the size is 1, and a later call has to bring in the one from the table.
    const float scale = _partyMember ? _partyMember->subTableItem->scale : 1;
    Object().SetRotation(flag ? Quaternion::Euler({0, 180, 0}) : Quaternion());
    Object().SetLocalScale({flag ? -scale : scale, scale, scale});
}

void CompActor::SetEnableShadow(bool isEnabled) {
    // Kept even while there is no shadow object to switch.
    _enableShadow = isEnabled;
    Show(_shadow, isEnabled);
}

void CompActor::SetIsDefaultLayer(bool isDefault) {
    // The exchange stands first so that the flag is stored even without a model. An unchanged flag
    // costs nothing more.
    if (std::exchange(_isDefaultLayer, isDefault) == isDefault || !mainModel) return;
    ShowConditionsOnLayer(EffectLayer());
    // Only a dragon's renderer changes its order; 11 draws it over the others at 10.
    if (_renderer && _partyMember && _partyMember->IsDragon()) _renderer->order = isDefault ? kOrder : kLiftedOrder;
}

LayerType CompActor::EffectLayer() const { return _isDefaultLayer ? LayerType::Default : LayerType::Default2; }

void CompActor::LiftOnHit() {
    SetIsDefaultLayer(false);
    _layerChangedOnBehit = true;
    // Each hit starts the time again: with a duration of 0.5, a second hit after 0.4 keeps the
    // actor lifted until 0.9.
    _layerChangedOnBehitTimer = 0;
}

void CompActor::EndLiftOnHit() {
    // Only a lift that a hit began is undone, and only once. Calling this without one changes
    // nothing.
    if (std::exchange(_layerChangedOnBehit, false)) SetIsDefaultLayer(true);
}

void CompActor::UpdateLift() {
    if (!_layerChangedOnBehit) return;
    _layerChangedOnBehitTimer += Time::Delta();
    if (_layerChangedOnBehitTimer >= InGameConfig::Instance().actorLayerChangedOnBehitDuration) EndLiftOnHit();
}

void CompActor::Show_MainModel(bool isShown) { Show(mainModel, isShown); }
void CompActor::ShowEffect_Reward(bool isShown) { Show(_effect_Reward, isShown); }

void CompActor::Show_DieEffect() {
    if (deathEffectJPoolObject) {
        // The template's own scale is handed over because the look's default of 1 would replace
        // it. The layer is the default one even if the actor is lifted.
        SpawnFx(deathEffectJPoolObject, Object().Position(), Object().Rotation(),
                {.scale = deathEffectJPoolObject->Object().Scale(), .layer = LayerType::Default});
    }
    // The actor's own sound goes first, then the one for bosses; 0 means silence.
    const int32_t sound = dieSoundIdx > 0                                        ? dieSoundIdx
                          : _partyMember->CharacterType() == CharacterType::Boss ? SoundId::boss_gone
                                                                                 : 0;
    if (sound > 0) JAudio::Instance()->PlaySFX(sound);
}

void CompActor::Show_CombineEffect() {
    SpawnFx(combineEffectJPoolObject, Object().Position(), Object().Rotation());
    if (_animationController) _animationController->Play(QVCompController::poseAniHash);
    if (!mainModel) return;
    // The model jumps to 1.3 times its size and settles at 1 within a quarter of a second; OutBack
    // swings a little past the end before it rests.
    mainModel->SetLocalScale(Vector3::kOne * kNewbornSize);
    ScaleTo(mainModel, Vector3::kOne, kSettleTime, {.ease = Ease::OutBack});
}

void CompActor::ShowRegenEffect() {
    SpawnFx(spawnEffectJPoolObject, Object().Position(), {}, {.scale = Vector3::kOne * conditionEffectScale});
}

// May be called again at any time: one effect is held while the member is not healthy. If the pool
// has taken it back meanwhile, the reference is empty and the next call spawns another.
void CompActor::ChangeState() {
    if (_partyMember->CharacterType() != CharacterType::Uncommon) return;
    if (_partyMember->IsHealthy()) return _attackStateEffect.Release();
    if (_attackStateEffect) return;
    _attackStateEffect =
        SpawnFx(stunEffectJPoolObject, Object().Position(), {},
                {.scale = Vector3::kOne * conditionEffectScale, .layer = EffectLayer(), .follow = Object()});
}
