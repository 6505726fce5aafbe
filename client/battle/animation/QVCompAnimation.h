#pragma once

#include "client/DOduradira/Services/JPoolObject.h"
#include "client/battle/actors/IAlive.h"
#include "client/battle/animation/QVSpineAnimationBasic.h"

/// The base of what leads the model of a fighter: it binds the player of its states, and hears the fighter's life.
class QVCompAnimation : public Component,
                        public IJPoolObjectEvent,
                        public IAlive,
                        public QVSpineAnimationBasic::IEventListener {
public:
    static constexpr char idleAnimHash[] = "idle", runAnimHash[] = "run", attackAniHash[] = "attack",
                          dieAniHash[] = "groggy", skillAniHash[] = "skill", poseAniHash[] = "pose";
    // Of the player's dragons
    static constexpr char heldAniHash[] = "held", winAniHash[] = "win";

    // Without a player each does nothing, or answers with nothing.
    void Play(std::string_view stateName, float speed = 1, float blendTime = 0.1f, float normailzeTime = 0);
    bool IsPlayingState(std::string_view stateName) const;
    std::string_view GetCurrentStateName() const;
    void SetAnimationSpeed(float speed);
    void SetAlpha(float alpha);
    void SetColor(Color color);
    void ChangeMaterial(std::string_view otherFigure);
    void ResetMaterial();

    /// Takes another player.
    void Binding(Ref<QVSpineAnimationBasic> animation);
    Ref<QVSpineAnimationBasic> Animation() const { return _animator; }

    ::AliveStatus AliveStatus() const override { return _aliveStatus; }
    void SetAliveStatus(::AliveStatus status) override { ChangeAliveStatus(_aliveStatus = status); }
    void OnSpawnedBeforeEnable() override {}
    void OnDespawned() override {}
    void OnBeginAnimation(std::string_view /*clip*/) override {}
    void OnReceiveAnimEvent(std::string_view /*event*/) override {}
    void OnAwake() override;

protected:
    virtual void ChangeAliveStatus(::AliveStatus /*status*/) {}
    /// Of the model that is shown; nothing without one.
    void SetOrder(int32_t order);

private:
    Ref<QVSpineAnimationBasic> _animator;  // until Binding: the first at its object or below
    ::AliveStatus _aliveStatus = ::AliveStatus::None;

    FIELDS(QVCompAnimation);
};
