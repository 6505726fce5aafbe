#pragma once

#include "client/battle/control/CompBattleController.h"
#include "client/data/tables/dragons/Stat.h"
#include "client/net/records/NetDataPVPDeck.h"

class CompGUIPVPResult;
class CompGUIPartyMemberDamageRanking;
class CompGUIStateGroup;
class Label;

/// A practice in rounds: the player's teams, one after another, against the one that SubPlayerData_FriendlyPVP has
/// ready. Who still stands goes on into the next round. The result stays on this device.
class CompBattleController_FriendlyPVP : public CompBattleController,
                                         public IBattleControllerEvent_OnInitEveryStage,
                                         public IBattleControllerEvent_OnStagePlayBeforeBeforeFadeIn,
                                         public IBattleControllerEvent_OnCompActorDeath {
public:
    /// The presets of the player's teams, in the order of the rounds.
    std::vector<std::string> _teamPresetId_List;

    int32_t RoundNum() const { return _goodTeamPresetIndex + _evilTeamPresetIndex + 1; }

    void Start_Stage() override;
    Routine CR_StageSuccess() override { return CR_End(true); }
    Routine CR_StageFail() override { return CR_End(false); }
    void GiveUp() override;

    void OnInitEveryStage() override;
    void OnStagePlayBeforeBeforeFadeIn() override { StartRoutine(CR_NextRound()); }
    void OnCompActorDeath(ActorUid actor) override;

    void OnAwake() override;

private:
    Routine CR_NextRound();
    Routine CR_End(bool isWin);
    void Action_End(bool isWin);
    void SpawnParty(AllyFlagsType side, int32_t index);
    void SetHpBar();
    void Refresh_Point() const;

    Ref<CompGUIPartyMemberDamageRanking> resultDamage;
    Ref<CompGUIPVPResult> resultNames;
    Ref<GameObject> startInfoGo, roundInfoGo;
    Ref<::Label> roundNameText, roundNumText;
    float firstStartDelay = 1, spawnDuration = 1, roundStartDelay = 2, aiDelay = 0.5f;  // game seconds
    std::vector<Ref<::Label>> goodPlayerNameTextArray, evilPlayerNameTextArray;
    std::vector<Ref<CompGUIStateGroup>> goodPointGoArray, evilPointGoArray;  // On until that team has fallen, then Off
    float goodFormationPosZ = -3, evilFormationPosZ = 18;
    Stat revisionStat = Stat::One();  // a bonus for everybody

    int32_t _goodTeamPresetIndex = 0, _evilTeamPresetIndex = 0;
    std::optional<NetDataPVPDeck> _evilNetDataPVPDeck;

    FIELDS(CompBattleController_FriendlyPVP, resultDamage, resultNames, startInfoGo, roundInfoGo, roundNameText,
           roundNumText, firstStartDelay, spawnDuration, roundStartDelay, aiDelay, goodPlayerNameTextArray,
           evilPlayerNameTextArray, goodPointGoArray, evilPointGoArray, goodFormationPosZ, evilFormationPosZ,
           revisionStat, _teamPresetId_List);
};
