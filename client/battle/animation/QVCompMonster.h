#pragma once

#include "client/battle/animation/QVCompController.h"

/// An enemy. The clips of its skills fire its weapons, too.
class QVCompMonster : public QVCompController {
public:
    void OnBeginAnimation(std::string_view clip) override;
    void OnReceiveAnimEvent(std::string_view event) override;

    FIELDS(QVCompMonster);
};

/// Is stunned for a while when its stagger gauge breaks.
class QVCompBoss : public QVCompMonster {
public:
    static constexpr char groggyAniHash[] = "stun";

    void OnAwake() override;
    void OnFrame() override;

protected:
    void ChangeAliveStatus(::AliveStatus status) override;
    void OnDamage(const DamageResultInfo& result) override;

private:
    void SetGroggy(bool isGroggy);

    std::vector<Ref<GameObject>> groggyFX;  // shown while it is stunned
    float recoveryStaggerTime = 10;         // seconds

    bool _isGroggy = false;
    float _checkRecoveryStaggerTime = 0;

    FIELDS(QVCompBoss, groggyFX, recoveryStaggerTime);
};

/// Comes as it stands: nobody turns it, and it is drawn over the others.
class QVCompSubBoss : public QVCompMonster {
protected:
    void ChangeAliveStatus(::AliveStatus status) override;

    FIELDS(QVCompSubBoss);
};
