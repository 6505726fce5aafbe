#pragma once

#include "client/battle/actors/ActorRef.h"
#include "client/battle/control/BattleListener.h"

class Button;
class CompGUIStateGroup;
class CompHpGauge;
class Gauge;
class Image;
class JPopBoss;
class Label;
struct DamageResultInfo;

/// The campaign's stage, and how soon its boss can be called; while that fights, its life and the time that is left.
/// The boss is called from here in the main mode only.
class CompBattleUIBossInfo : public BattleListener<BattleEventOrder::kInterface>,
                             public IBattleControllerEvent_OnCompActorSpawned,
                             public IBattleControllerEvent_OnCompActorDeath,
                             public IBattleControllerEvent_OnStageFail,
                             public IBattleControllerEvent_OnStageSuccess,
                             public IBattleControllerEvent_OnWindowShowStateChanged,
                             public IBattleControllerEvent_OnSetActiveUI,
                             public IBattleControllerEvent_OnBeforeStageDespawnAll,
                             public IBattleControllerEvent_OnStageBeginPlay,
                             public IBattleControllerEvent_OnInitEveryStage,
                             public IBattleControllerEvent_OnStageEvilSpawnStart,
                             public IBattleControllerEvent_EnterLuckySlotMachine,
                             public IBattleControllerEvent_SummonBoss {
public:
    enum class GameState { None, Stage_Normal, Stage_Boss };

    void ChangeState(GameState look);
    void ChangeButtonState();
    void OnClickAutoChallangeBoss();
    // From 0 to 1. `fixedValue`: at once.
    void UpdateHPBar(float value, bool fixedValue);
    void UpdateSlangerHPBar(float value, bool fixedValue);
    void UpdateBossRemindTime(bool fixedUpdate);
    void ReflashBossGauge();
    void InitStageInfo();

    void OnCompActorSpawned(CompActor& actor) override;
    void OnCompActorDeath(ActorUid actor) override;
    void OnStageFail(int32_t stageIndex) override;
    void OnStageSuccess(int32_t stageIndex) override;
    void OnWindowShowStateChanged(bool isWindowShow) override { ShowAgain(!isWindowShow); }
    void OnSetActiveUI(bool active) override { ShowAgain(active); }
    void OnBeforeStageDespawnAll() override;
    void OnStageBeginPlay() override;
    void OnInitEveryStage() override;
    void OnStageEvilSpawnStart(std::string_view) override {}
    void EnterLuckySlotMachine(bool isEnter) override;
    void SummonBoss() override;

    void OnAwake() override;
    void OnLateFrame() override;

private:
    void RefreshLostHint();
    /// Null for none.
    void Track(CompActor* boss);
    void OnBossBehitted(const DamageResultInfo&);
    void OnBossDeath() { Track(nullptr); }
    void ShowAgain(bool isBack);
    void ShowWhoComes();
    /// Leaves the room to what says how the stage has ended.
    void End();
    void OnClickGiveUp();
    void OnClickAttribute();
    static void Update(CompHpGauge& gauge, const Ref<Label>& text, float value, bool fixedValue);

    Ref<GameObject> root;
    Ref<CompHpGauge> hpBarImage, slangerHpBarImage;  // the second may be none, and so may the texts
    Ref<Label> hpBarText, slangerHpBarText, gpsText, remindTimeText, currentStageText, counterDescText,
        attributeBonusText;
    Ref<Image> coin, remindTimeImg, mapAttribute, counterAttribute;
    Ref<Button> challangeBossBtn, giveUpBtn;
    Ref<CompGUIStateGroup> challengeStateGroup;      // Lock, UnLock
    Ref<CompGUIStateGroup> autoChallengeStateGroup;  // On, Off
    Ref<CompGUIStateGroup> state;                    // by GameState
    Ref<Gauge> challengeBossImg;
    Ref<JPopBoss> jPopBoss;
    Ref<GameObject> attributeBonus;
    Ref<GameObject> counterTip;  // a tap on the stage's element shows it
    Ref<GameObject> lostHint;    // points at the way out, once only hatchlings are left

    std::vector<Ref<Image>> bossFaces;
    Ref<Label> bossNameText;

    ActorRef bossCompActor;
    int32_t lastUpdateTime = 0;  // seconds

    FIELDS(CompBattleUIBossInfo, root, hpBarImage, slangerHpBarImage, hpBarText, slangerHpBarText, coin, gpsText,
           remindTimeImg, remindTimeText, challangeBossBtn, challengeStateGroup, autoChallengeStateGroup, state,
           challengeBossImg, currentStageText, jPopBoss, mapAttribute, counterAttribute, counterDescText,
           attributeBonus, attributeBonusText, giveUpBtn, counterTip, lostHint, bossFaces, bossNameText);
    ACTIONS(CompBattleUIBossInfo, OnClickGiveUp, OnClickAttribute);
};
NAMES(CompBattleUIBossInfo::GameState, None, Stage_Normal, Stage_Boss);
