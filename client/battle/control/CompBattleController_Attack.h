/*
 * Declares the mode in which the player stops a gauge, a throw is played and the server's answer
 * is shown on the rival's dragons. CR_Attack leads through it: it awaits UpdateGuage unless a
 * throw is already saved, then CR_Throw, then sends Report and gives the answer to CR_ShowHits.
 * The steps share m_isPerfectAttack, which decides the animations, the dragons reported and the
 * damage shown, so it has to be settled before the throw begins.
 */
#pragma once

#include "client/battle/control/CompBattleController_Plunder.h"

class Animator;
class Image;
class Party;
class QVAnimationUI;
class QVButtonAnimation;
struct ReqDragonAttack;
struct ResUserAttack;

/// One acorn for another player's dragons, from the slot machine's portal or for revenge. The player chooses the dragon
/// and stops the needle; the server says whom it has hit, and what that brings.
class CompBattleController_Attack : public CompBattleController_Plunder,
                                    public IBattleControllerEvent_OnAwake,
                                    public IBattleControllerEvent_OnInitEveryStage,
                                    public IBattleControllerEvent_OnStagePlayBeforeFadeIn,
                                    public IBattleControllerEvent_OnStageBeginPlay {
public:
    enum class eAttackGaugeStep { None, Move, Attack };

    /// A perfect hit strikes them all.
    bool IsAllDragonAttack() const;

    /// What he wears, of the player's own outfits.
    const DataGoddessCloth* GetTamerCloth(AllyFlagsType side) const override;
    void Start_Stage() override;
    // CR_Attack fills and shows this same window just before it awaits the success routine.
    Routine CR_StageSuccess() override { return CR_LeaveAfter(m_rewardPop); }

    void OnBattleAwake() override { stageIndex = 0; }
    void OnInitEveryStage() override;
    void OnStagePlayBeforeFadeIn(bool changeGround) override;
    void OnStageBeginPlay() override;

    void OnAwake() override;

protected:
    float BaseScale() const override { return 1.2f; }

private:
    Ways AutoWays() const override;
    const TargetStore& Target() const override;
    // Report and CR_ShowHits use the result without a null check, so there must be a rival before
    // a blow begins.
    const NetDataUserBasic* Rival() const override;

    void OnGaugeButton();
    void SetInformation(std::string text);
    void SpawnTeam(const Party& party);
    Routine CR_BeginAnimation(std::shared_ptr<Party> party);
    Routine CR_ShowLabels(std::shared_ptr<Party> party);
    void ChooseTarget(CompActor& actor);
    // The blow passes 0.65 while aiming, 0.5 for the whole team and 0.02 or 0.03 for one dragon,
    // so a smaller ratio goes with a closer view.
    void Zoom(Vector3 place, float ratio, float seconds);
    Vector3 MiddleOfTeam() const;

    // The needle
    Routine UpdateGuage();
    Routine CR_MoveNeedle(float left, float right);
    void SetGauge(float value);
    /// The left and right ends of the child's rectangle, as shares of its parent's.
    static std::pair<float, float> GetChildLeftRight01(const GameObject& parent, const GameObject& child);

    // The blow
    Routine CR_Attack(ActorRef actor);
    ReqDragonAttack Report(const CompActor& chosen) const;
    Routine CR_Throw(ActorRef actor);
    Routine CR_Fly(Vector3 place);
    std::vector<std::string> DragonsToHit(const CompActor& chosen) const;
    // The answer is taken by value because the routine still reads it after it has been suspended;
    // a reference could outlive its object.
    Routine CR_ShowHits(ResUserAttack answer);
    // Runs side by side for several dragons. zoomIn is set only when a single dragon was hit, and
    // isHost for just one of them.
    Routine CR_Attacked(ActorRef actor, bool isShielded, int32_t bulletCnt, bool zoomIn, bool isHost, bool showGem);
    Routine ShowShield(ActorRef actor, bool isZoom);
    Routine ShowGoldFX(Vector3 position, bool isBlock, bool isHost, bool showGem);

    Ref<::Label> m_teamPower, m_targetChangeText, m_InfomationText;
    Ref<GameObject> m_InfomationBack, m_targetingAttackUI;
    Ref<CompGUIPop_AttackReward> m_rewardPop;
    Ref<CompGUIPop_Revenge> m_targetChangePop;
    Ref<Button> m_TargetChangeButton, m_attackGaugeButton;
    std::string m_fireSuccessFX, m_fireFailFX, m_shieldFX;           // effects
    Ref<GameObject> m_hudCenterEffParti, m_hudScreenEffParti, nest;  // around the team
    std::vector<Ref<Effect>> m_goldEffs, m_gemEffs;
    Ref<Animator> m_gaugeAnimator, m_beginAnimator, m_ActionFeedback;
    Ref<GameObject> m_attackGauge, m_attackZone, needle;
    Ref<QVButtonAnimation> m_attackButtonAnimation;
    Ref<QVAnimationUI> m_attackMachine;
    // CR_Fly shows it at the start of the flight and hides it on landing.
    Ref<Image> acorn;  // in flight
    Ref<GameObject> finger_obj;

    bool m_isPerfectAttack = false;
    eAttackGaugeStep m_attackGaugeStep = eAttackGaugeStep::None;
    float _gaugeValue = 0;
    // CR_Attack releases these one by one before it aims.
    std::vector<FxRef> attackDetailInfoUIList;
    RoutineHandle m_attackCoroutine;

    // The state of a running attack is left out of this list: the perfect flag, the gauge's step
    // and value, the labels and the routine handle.
    FIELDS(CompBattleController_Attack, m_teamPower, m_targetChangeText, m_InfomationText, m_InfomationBack,
           m_targetingAttackUI, m_rewardPop, m_targetChangePop, m_TargetChangeButton, m_attackGaugeButton,
           m_fireSuccessFX, m_fireFailFX, m_shieldFX, m_hudCenterEffParti, m_hudScreenEffParti, nest, m_goldEffs,
           m_gemEffs, m_gaugeAnimator, m_beginAnimator, m_ActionFeedback, m_attackGauge, m_attackZone, needle,
           m_attackButtonAnimation, m_attackMachine, acorn, finger_obj);
};
