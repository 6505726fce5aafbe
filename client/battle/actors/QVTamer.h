#pragma once

#include "client/battle/actors/ActorTypes.h"
#include "client/game/motion/QVAnimation.h"

/// The trainer of a side. It strolls about the player's part of the field, and has mana.
class QVTamer : public QVAnimation {
public:
    /// At a new place, without mana.
    void Init(AllyFlagsType ally);
    /// Begins a stroll from where it is.
    void Play();
    void StopMove();
    void SetFlip(bool flag);
    /// On the ground.
    static Vector3 GetRandPos();

    AllyFlagsType Side() const { return _ally; }
    float Mp() const { return _mp; }
    float Normalize() const { return _mp / _maxMP; }
    void AddMP(float add);
    void UseMP(int32_t use) { AddMP(float(-use)); }
    void ResetMP() { _mp = 0; }
    float GetRecoveryManaPerTime() const { return recoveryMP + _accelectedMP; }
    void AddAccelectorRecoveryMana(float value) { _accelectedMP += value; }

    void OnFrame() override;

private:
    Routine CR_Move();

    float recoveryMP = 3;

    AllyFlagsType _ally = AllyFlagsType::Good;
    float _mp = 0, _maxMP = 100, _accelectedMP = 0;
    Playing _move;
    bool _walks = false;

    FIELDS(QVTamer, recoveryMP);
};
