#pragma once

#include "client/battle/actors/ActorRef.h"
#include "client/reserve/battle/QVDragonLuckyChance.h"

/// A dragon's skill, for whoever plays it: first Begin, then Action, with the two routines around that.
struct IQVCompSkill {
    virtual ~IQVCompSkill() = default;
    virtual void OnSkillAction() = 0;
    virtual void OnSkillBegin() = 0;
    virtual Routine OnProcessUsingSkillBefore() = 0;
    virtual Routine OnProcessUsingSkillAfter() = 0;
    virtual void Init(CompActor& compActor) = 0;
    virtual int32_t GetRepeatCount() = 0;

    // Each throws for a skill, and shows it beside `root`. The first two tell the result in the next frame; the last
    // chooses one of them by the kind of its chance.

    using OnThrown = Callback<const LuckyChanceResult&>;

    static Routine UpdateCoinLuckyChance(Ref<GameObject> root, Ref<const QVDragonLuckyChance> luckyChance,
                                         OnThrown onComplete);
    static Routine UpdateDiceLuckyChance(Ref<GameObject> root, Ref<const QVDragonLuckyChance> luckyChance,
                                         OnThrown onComplete);
    static Routine UpdateLuckyChance(Ref<GameObject> root, Ref<const QVDragonLuckyChance> luckyChance,
                                     OnThrown onResult);
};
