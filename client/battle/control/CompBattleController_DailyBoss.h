#pragma once

#include "client/battle/control/CompBattleController.h"

class CompGUIPartyMemberDamageRanking;
class CompGUIPopRequestFriend;
class CompGUIStageResultFail;
enum class WindowId : int32_t;

/// One depth of a lair: the team for its element, and whoever helps, against the guardian. Its window has left what is
/// needed in SubPlayerData_DailyBoss, and it leads back there.
class CompBattleController_DailyBoss : public CompBattleController,
                                       public IBattleControllerEvent_OnStageBeginPlay,
                                       public IBattleControllerEvent_OnCompActorAlive,
                                       public IBattleControllerEvent_OnCompActorDeath {
public:
    void Start_Stage() override;
    Routine CR_StageSuccess() override;
    Routine CR_StageFail() override;

    void GiveUp() override;

    void OnStageBeginPlay() override { StartRoutine(GoPlayWeapon()); }
    void OnCompActorAlive(ActorUid actor) override;
    void OnCompActorDeath(ActorUid actor) override;

    void OnAwake() override;

private:
    Routine GoPlayWeapon();
    void ShowElement() const;
    void EndFight();
    Routine CR_ShowFailure();
    Routine CR_ShowRanking(std::string look);
    void CountForTutorial();
    /// Where the player goes on.
    WindowId WindowAfter() const;

    Ref<CompGUIStageResultFail> resultFail;
    Ref<CompGUIPartyMemberDamageRanking> resultDamage;
    Ref<CompGUIPopRequestFriend> popRequestFriend;
    std::vector<Ref<GameObject>> bossFxList;  // Neutral, Fire, Water, Tree

    FIELDS(CompBattleController_DailyBoss, resultFail, resultDamage, popRequestFriend, bossFxList);
};
