#pragma once

#include "client/battle/control/CompBattleController_DamageRace.h"

class ClanRaidResult;
struct CharacterPositionInfo;

/// The clan's raid: two teams at once, each in its half of the field, against bosses who share one life. It leads back
/// to the clan's hall.
class CompBattleController_ClanBoss : public CompBattleController_DamageRace,
                                      public IBattleControllerEvent_OnInitEveryStage,
                                      public IBattleControllerEvent_OnStagePlayBeforeBeforeFadeIn,
                                      public IBattleControllerEvent_OnStageBeginPlay {
public:
    /// In raid points.
    BigInt CurrentScore() const override;
    /// What is left of the bosses' life, from 0 to 1.
    float EnemyLife() const;

    void Start_Stage() override;
    void GiveUp() override;

    void OnInitEveryStage() override;
    void OnStagePlayBeforeBeforeFadeIn() override;
    void OnStageBeginPlay() override { StartRoutine(CR_ShowRoundInfo()); }
    void OnCompActorAlive(ActorUid actor) override;
    void OnCompActorDeath(ActorUid actor) override;

    void OnAwake() override;

protected:
    float BaseScale() const override { return 0.7f; }

private:
    void SummonGoodAlly();
    void SummonEnemyAlly();
    void SpawnGoodsCompActor();
    std::vector<CharacterPositionInfo> SavedPlaces() const;
    void SpawnEvilCompActor();
    Ref<CompActor> Enter(const std::shared_ptr<PartyMember>& member, Vector3 place);
    void FightInGroup(PartyMember& member, int32_t group) const;
    void TurnBosses();

    void BeginFight() override;
    void OnBossHit(const DamageResultInfo& hit) override;
    void RaisePhase();
    void StrengthenAll();
    Routine CR_StageEnd() override;
    Routine CR_SaveDeck(int32_t index);

    Ref<GameObject> areaLineFX;  // between the halves
    Ref<ClanRaidResult> result;

    double EnemyHP = 0, EnemyMaxHP = 0;  // of all bosses, in this phase
    std::string _formation;              // theirs

    FIELDS(CompBattleController_ClanBoss, areaLineFX, result);
};
