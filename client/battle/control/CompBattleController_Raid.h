/*
 * Holds what the raid's routines share while they hand over to each other. CR_Begin leads through
 * the intro and the request, then CR_BeginGame takes one box after another and ends in
 * CR_StageSuccess. Input and routines meet only in tourchSignal and m_openLock, and the resting
 * place m_tamerPos ties the intro to each later step back. The models and the bone are null until
 * LoadGoldDragonModel has run, so routines that use them must come after it.
 */
#pragma once

#include "client/DOduradira/Util/WaitForSignal.h"
#include "client/battle/control/CompBattleController_Plunder.h"
#include "engine/values/BigInt.h"

class Animator;
class Button;
class CompGUITextAnim;
class Gauge;
class Image;
class Label;
class QVAnimation;
class RawImage;
struct RaidBoxInfo;
struct ResRaidResult;

/// The player's keeper steals into the cave where another player's gold dragon sleeps, and knocks its boxes open, one
/// for each tap. The server says beforehand what is in them.
class CompBattleController_Raid : public CompBattleController_Plunder,
                                  public IBattleControllerEvent_OnAwake,
                                  public IBattleControllerEvent_OnInitEveryStage,
                                  public IBattleControllerEvent_OnStagePlayBeforeBeforeFadeIn,
                                  public IBattleControllerEvent_OnStageBeginPlay {
public:
    const DataGoddessCloth* GetTamerCloth(AllyFlagsType side) const override;
    void LoadTamer() override;
    void Start_Stage() override;
    // m_resultPopup has to be on screen before this is called, because outside auto mode the wait
    // ends when it is hidden.
    Routine CR_StageSuccess() override { return CR_LeaveAfter(m_resultPopup); }

    /// As the hit button does it. The index means nothing.
    void OnClickRewardButton(int32_t index);

    void OnBattleAwake() override;
    void OnInitEveryStage() override;
    void OnStagePlayBeforeBeforeFadeIn() override;
    void OnStageBeginPlay() override;

    void OnAwake() override;
    void OnDestroy() override;

private:
    // Where a box stands in the row: Between has another after it, Last ends a raid without a
    // final reward, and BeforeRelic is the last one before the final box. It decides the dragon's
    // clip and how the gold is counted.
    enum class BoxPlace { Between, Last, BeforeRelic };

    Ways AutoWays() const override;
    const TargetStore& Target() const override;
    const NetDataUserBasic* Rival() const override;
    // Needs LoadTamer to have provided at least one tamer.
    QVTamer& Keeper() const { return *Tamers().front(); }
    void SeeClosely();
    void Knock();

    // Into the cave
    void LoadGoldDragonModel();
    Routine CR_Begin();
    Routine CR_AutoClick();
    Routine CR_Intro();
    Routine CR_CountTotal();
    Routine CR_AwaitKnock(size_t arrow);
    void SetArrowType(size_t index);
    void PrepareFinalReward(const RaidBoxInfo& reward);

    // The boxes
    Routine CR_BeginGame(ResRaidResult response);
    Routine CR_Attack(RaidBoxInfo boxInfo, BoxPlace place, bool isCri);
    Routine CR_OpenFinalBox(RaidBoxInfo box);
    Routine CR_Swing();
    Routine CR_StepBack();
    // Starts the clip and returns at once; the name it gives back tells CR_Attack what to wait
    // for.
    std::string PlayBox(BoxPlace place);
    // Runs beside CR_Attack, which doesn't wait for it.
    Routine CR_SpillGold(RaidBoxInfo box, BoxPlace place);
    void ShowAmount(int64_t gold);
    Routine CR_GetThrownOut();

    Ref<::Label> m_RevengeText, m_RaidStartText, m_totalAssetValue, m_usingTicketCnt;
    Ref<Button> m_RevengeButton, m_RaidStartButton, m_hitButton;
    Ref<CompGUIPop_Revenge> m_revengePop;
    Ref<CompGUITextAnim> m_currentAssetValue;
    Ref<Gauge> m_rewardGauge;
    Ref<GameObject> m_rewardRoot, m_usingMultiPleTicket;
    Ref<CompGUIPop_AttackReward> m_resultPopup;
    Ref<JPoolObject> m_hitFX, m_portalFX, m_damageUI, m_bombFX;
    Ref<GameObject> m_goldDragonPrefab, m_goldDragonBombPrefab;
    Ref<GameObject> m_lastRewardTran, m_arrowTran;
    Ref<Image> m_lastRewardImg;
    // Takes the place of m_lastRewardImg when the final reward is an egg; PrepareFinalReward shows
    // one of the two.
    Ref<RawImage> m_lastRewardEggImg;
    std::vector<Ref<GameObject>> m_arrowTypes;
    Ref<Animator> m_beinAnimator;
    std::vector<Ref<Effect>> m_goldFXs, m_gemFXs;
    Ref<GameObject> m_goldNoti, m_criticalObj;

    // Instances of the two prefabs above, owned by this controller and destroyed in OnDestroy.
    Ref<QVAnimation> m_goldDragonAnim, m_goldDragonBombAnim;
    Ref<GameObject> m_goldDragonRewardBone;
    Vector3 m_tamerPos;
    WaitForSignal tourchSignal;  // he has knocked
    // While true, Knock drops what comes in. Only CR_AwaitKnock opens it, and it starts closed so
    // that taps during the intro don't count.
    bool m_openLock = true;
    // The total is read from the target store in the intro, before the server answers; the current
    // amount grows with each box and fills the gauge against that total.
    BigInt m_currentGoldReward, m_totalGoldReward;
    bool _inited = false;
    int32_t m_fakeCnt = 0;  // how often the dragon may still seem to wake
    // Keeps the effect of the last box whose grade was known, for use when a grade isn't.
    std::string _goldEffect = "hoard-0";

    FIELDS(CompBattleController_Raid, m_RevengeText, m_RaidStartText, m_totalAssetValue, m_usingTicketCnt,
           m_RevengeButton, m_RaidStartButton, m_hitButton, m_revengePop, m_currentAssetValue, m_rewardGauge,
           m_rewardRoot, m_usingMultiPleTicket, m_resultPopup, m_hitFX, m_portalFX, m_damageUI, m_bombFX,
           m_goldDragonPrefab, m_goldDragonBombPrefab, m_lastRewardTran, m_arrowTran, m_lastRewardImg,
           m_lastRewardEggImg, m_arrowTypes, m_beinAnimator, m_goldFXs, m_gemFXs, m_goldNoti, m_criticalObj);
    ACTIONS(CompBattleController_Raid, OnClickRewardButton);
};
