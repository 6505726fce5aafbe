#pragma once

#include "client/battle/control/CompBattleController.h"
#include "engine/values/BigInt.h"

class Label;
struct BossStrength;
struct DamageResultInfo;

/// A race for damage against bosses that can't die: whenever they are worn down they rise again, stronger. It ends with
/// the time, or with the last dragon.
class CompBattleController_DamageRace : public CompBattleController,
                                        public IBattleControllerEvent_OnCompActorAlive,
                                        public IBattleControllerEvent_OnCompActorDeath {
public:
    /// As its ranking counts.
    virtual BigInt CurrentScore() const { return _damage; }

    Routine CR_StageSuccess() override { return CR_StageEnd(); }
    Routine CR_StageFail() override { return CR_StageEnd(); }

    void OnCompActorAlive(ActorUid actor) override;
    void OnCompActorDeath(ActorUid actor) override;

    void OnAwake() override;
    void OnFrame() override;

    BigInt BestScore;  // before this fight

protected:
    /// Each time while the stage is played.
    virtual void OnBossHit(const DamageResultInfo& hit) = 0;
    virtual Routine CR_StageEnd() = 0;
    /// Its end begins the fight.
    Routine CR_ShowRoundInfo();
    /// Behind the banner of the first round.
    virtual void BeginFight();

    void Reset(BigInt bestScore);
    void Count(double damage);
    /// As strong as in that life.
    static void Strengthen(PartyMember& boss, const BossStrength& life);

    int32_t currentPhase = 0;  // how often they have risen

private:
    void OnCompActorDamage(const DamageResultInfo& info);

    Ref<GameObject> roundInfoGo;
    Ref<::Label> roundNumText;
    float roundInfoShowDuration = 1;  // seconds

    BigInt _damage;
    bool started = false;

    FIELDS(CompBattleController_DamageRace, roundInfoGo, roundNumText, roundInfoShowDuration);
};
