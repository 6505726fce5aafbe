#pragma once

#include "client/battle/actors/AttackInfo.h"
#include "client/game/motion/JTargetTransform.h"
#include "client/reserve/battle/IQVCompSkill.h"

class CompBeHittable;
class CompShot;
class JPoolObject;

/// A skill on an object that moves and turns with its dragon. By itself it needs no time and isn't repeated.
class QVCompSkill : public Component, public IQVCompSkill {
public:
    void Init(CompActor& actor) override { compActor = actor; }
    void OnSkillBegin() override {}
    Routine OnProcessUsingSkillBefore() override { co_await NextFrame(); }
    Routine OnProcessUsingSkillAfter() override { co_await NextFrame(); }
    int32_t GetRepeatCount() override { return 0; }

    void OnLateFrame() override;

protected:
    ActorRef compActor;

    FIELDS(QVCompSkill);
};

/// Hits whoever stands in the shape of an effect, at each event of that effect's clip. Without an effect it hits at
/// once. A subclass says whom, and what that does.
class QVCompSkill_Area : public QVCompSkill {
public:
    using Targets = std::vector<Ref<CompBeHittable>>;

    void OnSkillAction() override;

protected:
    struct Place {
        Vector3 position;
        Quaternion rotation;
    };

    virtual Targets GetTargetList() { return {}; }
    virtual Place GetEffectPosAndRot() { return {Object().Position(), Object().Rotation()}; }
    virtual void OnProcessSkillEffectEvent(const Targets& /*targets*/) {}

private:
    void Hit(Ref<class QVSkillShape> shape);

    Ref<JPoolObject> effect;

    FIELDS(QVCompSkill_Area, effect);
};

/// Launches shots. A subclass says from where, at whom and how strong.
class QVCompSkill_Shooter : public QVCompSkill {
public:
    void OnSkillAction() override;

protected:
    struct ShottingInfo {
        Vector3 position;
        Quaternion rotation;
    };

    virtual std::vector<ShottingInfo> GetEffectPosAndRot() { return {}; }
    virtual SkillAttackData GetAttackData() { return {}; }
    virtual SharedAgent GetTargetTransform() { return {}; }

private:
    void Launch(CompShot& shot);

    Ref<JPoolObject> compShotJPoolObject;

    FIELDS(QVCompSkill_Shooter, compShotJPoolObject);
};
