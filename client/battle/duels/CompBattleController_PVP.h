#pragma once

#include "client/DOduradira/Util/UpdateInterval.h"
#include "client/battle/actors/ActorTypes.h"
#include "client/battle/control/CompBattleController.h"
#include "client/net/records/NetDataPVPDeck.h"

class CompBattleUIRankingPVP_StartInfo;
class CompGUIStateGroup;
class CompGUIUserProfileItem;
class ConditionObject;
class Label;

/// A fight between two teams, which SubPlayerData_RankingPVP has ready before the scene begins. The weaker one is
/// lifted to the other's strength, and all grow stronger every 5 seconds. A subclass says what follows the fight.
class CompBattleController_PVP : public CompBattleController,
                                 public IBattleControllerEvent_OnInitEveryStage,
                                 public IBattleControllerEvent_OnStagePlayBeforeBeforeFadeIn,
                                 public IBattleControllerEvent_OnCompActorDeath,
                                 public IBattleControllerEvent_OnCompActorAlive {
public:
    enum class StateType { ReadyStage, ReadyRound, InBattle, Ending };

    /// One side.
    struct AllyInfo {
        Ref<::Label> playerName, hpRatioText;
        Ref<CompGUIUserProfileItem> profileItem;
        Ref<CompGUIStateGroup> gradeStateGroup;            // by group of leagues
        std::vector<Ref<CompGUIStateGroup>> pointGoArray;  // On until that team has fallen, then Off
        float formationPosZ = 0;                           // the middle of its team, from the view's left to its right
        int32_t teamPresetIndex = 0;                       // of its team that fights, which is the only one
        std::optional<NetDataPVPDeck> netDataPVPDeck;
        FIELDS(AllyInfo, playerName, hpRatioText, profileItem, gradeStateGroup, pointGoArray, formationPosZ);
    };

    StateType State() const { return stateType; }

    void Start_Stage() override;
    Routine CR_StageSuccess() override { return CR_End(true); }
    Routine CR_StageFail() override { return CR_End(false); }
    void GiveUp() override;
    const DataGoddessCloth* GetTamerCloth(AllyFlagsType side) const override;
    void LoadTamer() override;

    void OnInitEveryStage() override;
    void OnStagePlayBeforeBeforeFadeIn() override { StartRoutine(CR_NextRound()); }
    void OnCompActorDeath(ActorUid) override;
    void OnCompActorAlive(ActorUid actor) override;

    void OnAwake() override;
    void OnFrame() override;

protected:
    virtual Routine CR_End(bool isWin) = 0;
    /// Once the fight has been decided: nothing moves on, and the bars are gone.
    void EndFight();
    /// Until it is hidden, but for some seconds at least.
    Routine CR_ShowResult(Ref<GameObject> result) const;
    virtual std::string GiveUpMessage() const;

private:
    AllyInfo& Get_AllyInfo(AllyFlagsType side) { return side == AllyFlagsType::Evil ? evilAllyInfo : goodAllyInfo; }
    const Party& PartyOf(AllyFlagsType side);
    double HpRatio(AllyFlagsType side);
    void Refresh_PlayerNameAndRank() const;
    void Refresh_Point() const;
    Routine CR_NextRound();
    void SpawnParty(AllyFlagsType side);
    void SetHpBar();
    void WatchDamage();
    void BuffAll();
    /// Decides the fight, if it can be decided.
    void CheckAndGoNextRound();
    void Surrender();

    AllyInfo goodAllyInfo, evilAllyInfo;
    Ref<CompDamageMeter> enemyDamageMeter;
    Ref<CompBattleUIRankingPVP_StartInfo> startInfo;
    Ref<ConditionObject> gameBuff;
    float firstStartDelay = 1, spawnDuration = 1, roundStartDelay = 2;  // game seconds
    float requestFinishDelayFromBattleEnd = 2.5f;                       // real seconds

    StateType stateType = StateType::ReadyStage;
    bool isFinish = false;
    float buffTime = 0;
    UpdateInterval checkNextRoundInterval{2};

    FIELDS(CompBattleController_PVP, goodAllyInfo, evilAllyInfo, enemyDamageMeter, startInfo, gameBuff, firstStartDelay,
           spawnDuration, roundStartDelay, requestFinishDelayFromBattleEnd);
};
