#pragma once

#include "client/DOduradira/SharedWithServer/Define/ScreenTypes.h"
#include "client/DOduradira/Util/UpdateInterval.h"
#include "client/battle/actors/ActorRef.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/game/kit/JPopFaderMgr.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/main/ReservedNextUserActionInfo.h"
#include "client/net/JGameServer.h"
#include "client/net/commands/StageCommands.h"
#include "client/net/records/Profile.h"
#include "engine/motion/Playing.h"
#include "engine/values/OrderedSet.h"

class CompBattleGameCamera_SkyAndGround;
class CompBattleUIGetDragon;
class CompGUIPop_ChapterChange;
class CompGUIRankChange;
class CompGUIStageResultFail;
class CompGUIStageResultFailGuide;
class CompGUIStageResultSuccess;
class CompInGameGUIStarRoad;
class DataCharacter;
class PartyMember;
class SubPlayerData_GameInfo;
enum class eReason;
struct DragonInfo;
struct ReasonAttackInfo;
struct ResBeginStage;
template <class Answer> class PendingReply;

/// The main idle battle: stage after stage of one world, each with waves of enemies until the player calls its boss. A
/// stage that was lost begins again. The sources are split by topic.
class CompBattleController_Main : public CompBattleController,
                                  public JGameServer::IPacketListener,
                                  public IBattleControllerEvent_OnStageBeginPlay,
                                  public IBattleControllerEvent_OnStageEvilSpawnStart,
                                  public IBattleControllerEvent_OnCompActorAlive,
                                  public IBattleControllerEvent_OnCompActorDeath,
                                  public IBattleControllerEvent_OnWindowShowStateChanged,
                                  public IBattleControllerEvent_OnStagePlayBeforeFadeIn,
                                  public IBattleControllerEvent_OnCompActorSpawned,
                                  public IBattleControllerEvent_OnStagePlayBeforeBeforeFadeIn,
                                  public IBattleControllerEvent_EnterLuckySlotMachine,
                                  public IBattleControllerEvent_OnInitEveryStage {
public:
    /// Empty unless a main mode runs.
    static Ref<CompBattleController_Main> Instance() {
        return CompBattleController::Instance().As<CompBattleController_Main>();
    }

    bool UseLetterBox() const override { return false; }
    bool NeedToClearPreviousResources() const override { return !isSameCurrentChapterWithPrev; }

    void Init(std::string_view world) override;
    Routine CR_Start_Stage(SharedStage stage) override;
    Routine CR_ChangeGround(bool isFirst) override;
    Routine CR_StageSuccess() override;
    Routine CR_StageFail() override;

    /// As soon as the server's queue is empty.
    void Try_StageRestart();
    /// Also when the stage has been stopped. It waits until nothing holds the stage.
    Routine CR_StageRestart();
    void Reserve_StageRestartOnWindowClosed() { _reserveStageRestartOnWindowClosed = true; }
    void ShowFailMessage(std::string_view message, float seconds);
    bool isSameCurrentChapterWithPrev = false;  // the ground stays

    // What others hold back, each by a label of its own: see BattleHold. While the server's queue is worked off, all
    // are held.

    bool HoldChangeStage() const { return IsHeld(_holdChangeStage); }
    /// To a fight elsewhere.
    bool IsDeparting() const { return _holdChangeStage.Contains(kDeparture); }
    void Add_HoldChangeStageLabel(std::string_view label) { _holdChangeStage.Add(label); }
    void Remove_HoldChangeStageLabel(std::string_view label) { _holdChangeStage.Remove(label); }
    void ClearAll_HoldChangeStageLabel() { _holdChangeStage.clear(); }
    std::vector<std::string> HoldChangeStageArray() const { return {_holdChangeStage.begin(), _holdChangeStage.end()}; }

    /// The label of who asks the server for a fight elsewhere, see Departure. No stage begins meanwhile either.
    static constexpr char kDeparture[] = "Departure";

    /// Merging, by hand too.
    bool HoldAutoCombine() const { return IsHeld(_holdAutoCombine); }
    void Add_HoldAutoCombineLabel(std::string_view label) { _holdAutoCombine.Add(label); }
    void Remove_HoldAutoCombineLabel(std::string_view label) { _holdAutoCombine.Remove(label); }
    void ClearAll_HoldAutoCombineLabel() { _holdAutoCombine.clear(); }

    bool HoldTutorialTrigger() const { return IsHeld(_holdTutorialTrigger); }
    void Add_HoldTutorialTriggerLabel(std::string_view label) { _holdTutorialTrigger.Add(label); }
    void Remove_HoldTutorialTriggerLabel(std::string_view label) { _holdTutorialTrigger.Remove(label); }
    void ClearAll_TutorialTriggerLabel() { _holdTutorialTrigger.clear(); }

    /// The label of the stage's boss until another stage begins: a lesson that led away would cost the player the
    /// fight.
    static constexpr char kBoss[] = "Boss";

    /// Offers in the menu.
    bool IsHoldSpecialPackteUI() const { return IsHeld(_holdSpecialPacktegUI); }
    void Add_HoldSpecialPackteUI(std::string_view label) { _holdSpecialPacktegUI.Add(label); }
    void Remove_HoldSpecialPackteUI(std::string_view label) { _holdSpecialPacktegUI.Remove(label); }

    bool IsHoldButton(eButtonLock button) const;
    void Add_HoldButtonLabel(eButtonLock button, std::string_view label);
    void Remove_HoldButtonLabel(eButtonLock button, std::string_view label);

    // The boss of the stage is called with a full gauge, which enemies fill as they die.

    static constexpr int32_t kFullGauge = 100;
    int32_t MonsterKillGauge() const { return _monsterKillGauge; }
    void Apply_AddMonsterGauge(int32_t points);
    void Apply_UseMonsterGauge() { _monsterKillGauge = 0; }
    bool IsSummonBoss() const;
    void SummonBoss();

    // For the tutorial
    void SummonMon(int32_t group);
    void RefreshSummonMon();
    void HideTutorialActiveUI() override;

    // Other modes. With an `enterAction` that answers false the battle goes on; else it begins no stage any more.

    void GoOtherMode(ModeId mode, CompGameMain::ChageModeInfo changeInfo,
                     const std::function<bool()>& enterAction = {});
    bool NowGoOtherMode() const { return _nowGoOtherMode; }
    void PauseApp() override;
    /// After three minutes the client starts anew.
    void UnpauseApp() override;

    void Invoke_EnterLuckySlotMachine(bool isEnter);

    // The player's dragons

    Ref<CompActor> EnterBattleDragon(const InsertDraonEnterInfo& entering) override;
    /// A banner names one that has just come.
    bool IsAnnouncingDragon() const;
    void ReflashAllyStat() override;
    /// Takes over levels, stats and injuries. With a list only those of its lines.
    void ReflashAllyDragon(eReason reason, const std::vector<DragonInfo>* only = nullptr);
    void ReflashAllyDragon(eReason reason, CompActor& actor);
    void ProcessDragonAttacked(const ReasonDetail& detail) override;
    /// What heals one that is hurt or knocked out.
    void ShowDragonStatusUI(CompActor& actor);
    /// What heals it, and that it is dizzy.
    void ShowWounds(CompActor& actor);
    void CameraShake(float multiply);
    /// Late on the star road the common dragons only watch.
    void Check_And_PlayWeapon_CommonDragon(CompActor& actor);
    void Check_And_PlayWeapon_CommonDragon();
    /// Takes those of the last common dragons off the field that are too many for it.
    void RemoveFieldUnCommon09();
    /// Leaves so many of them there.
    void LimitFieldUnCommon09(int32_t room);
    /// All enemies.
    void DespawnMon();

    void OnStageBeginPlay() override;
    void OnStageEvilSpawnStart(std::string_view) override {}
    void OnCompActorAlive(ActorUid actor) override;
    void OnCompActorDeath(ActorUid actor) override;
    void OnWindowShowStateChanged(bool isWindowShow) override;
    void OnStagePlayBeforeFadeIn(bool changeGround) override;
    void OnCompActorSpawned(CompActor& actor) override;
    void OnStagePlayBeforeBeforeFadeIn() override { isBossSpawn = false; }
    void EnterLuckySlotMachine(bool isEnter) override;
    void OnInitEveryStage() override {}
    void OnReceive(PacketEnum packet, const IRequest& request, const ResBasic& answer) override;

    void OnAwake() override;
    void OnFrame() override;

protected:
    /// How far the player has come.
    static const SubPlayerData_GameInfo& Progress();
    Ref<CompBattleGameCamera_SkyAndGround> FieldCamera() const;
    /// A stage of the world was won. The gauge is that of its road.
    virtual void FinishStage(int32_t /*gaugeBefore*/, int32_t /*gaugeAfter*/) {}
    /// Before each stage.
    Routine CR_StartProcess();
    /// The row of `stageIndex`, or the last one of the world for who has cleared all.
    SharedStage FindStage();

private:
    static bool IsHeld(const OrderedSet<std::string>& labels);
    PendingReply<ResBeginStage> AskToBegin() const;
    ReqCampaignFinishGame ReportVictory() const;
    Routine CR_TellVictory();
    bool HasWon() const { return _dieBoss || IsBossFalling(); }
    /// The golden machine holds only the way to another stage.
    Routine CR_UntilNothingHolds(bool staysInStage = false);
    Routine CR_FightOnWhileGolden();
    void ArmTeam();
    void FadeBefore(std::vector<Routine>& routines);
    static Routine CR_FadeOutIfNeedToClearPreviousResources();
    void JudgeStage();
    void OnEnemyDeath(CompActor& enemy);

    Routine CR_CollectReward(SharedStage played, int32_t starPoints);
    static Routine CR_CountReward(Playing reward);
    Routine CR_ShowStarRoadFX(int32_t count, Vector2 place);
    float ClearSeconds() const { return float(MultipliedStageClearDuration()) * 0.1f; }
    Routine CR_ShowSuccess(std::vector<ItemInfo> rewards, SharedStage played, SharedStage next);
    Routine CR_MoveToNextChapter();
    Routine CR_GoOn(SharedStage played, SharedStage next, std::vector<ItemInfo> rewards);
    Routine CR_ShowFailure();
    void FoldMenu() const;
    void ShowRankChange();
    void AskForReview();
    void ShowAdvice();
    void OfferLevelUp();
    Routine CR_BeginAnew(JPopFaderMgr::eFadeType fade);
    Routine CR_CoverField(JPopFaderMgr::eFadeType fade);
    void OnDataTeamSaved(std::string_view teamPresetId);
    Routine CR_GoOtherMode(ModeId mode, CompGameMain::ChageModeInfo changeInfo);

    Routine CR_ShowChapter();
    static Routine CR_ShowOfflineReward();
    static Routine CR_GetPlunderHistory();
    static Routine ClanGetSkillInfo();
    Routine CR_ShowAttendance();
    static Routine CheckPayEvent();

    void FollowDragons();
    void OnDragonsHealed(const std::vector<DragonInfo>& dragons);
    void OnCommonDragonsGiven(const DataCharacter* dragon, int64_t count);
    void JoinBattle(CompActor& actor, const InsertDraonEnterInfo& entering);
    void TakeOffField(CompActor& actor);
    Routine CR_CompActorToInven_BecauseTeamIsFull(ActorRef actor);
    Routine CR_Attacked(ActorRef actor, ReasonAttackInfo attack, int32_t bulletCount);
    void FeelBullet();

    // Whoever of these is missing is passed over.
    Ref<CompBattleUIGetDragon> draonGetNoti;
    Ref<CompGUIRankChange> rankChangeUI;
    Ref<CompGUIStageResultFail> stageResultFail;
    Ref<CompGUIStageResultFailGuide> stageResultFailGuide;
    Ref<CompGUIStageResultSuccess> stageResultSuccess;
    std::vector<Ref<CompInGameGUIStarRoad>> starRoadNormalFX;
    Ref<GameObject> chapterMove;
    Ref<CompGUIPop_ChapterChange> chapterChange;
    std::string itemRewardFX, goldRewardFX;  // effects, over a fallen boss
    Ref<JPoolObject> monsterDieFX, despawnsFX;
    std::string m_targetEff, m_fireFX, m_shieldFireFX, m_shieldFX;  // effects of an attack by another player
    float stageClearDelayTime = 1;                                  // real seconds between a result and the next stage

    OrderedSet<std::string> _holdChangeStage, _holdAutoCombine, _holdTutorialTrigger, _holdSpecialPacktegUI;
    OrderedMap<eButtonLock, OrderedSet<std::string>> _holdButtonMenu;

    int32_t _monsterKillGauge = 0;
    std::shared_ptr<PartyMember> _dieBoss;
    bool _needCheckStageResult = false;
    UpdateInterval _checkStageInterval{3};
    ReservedNextUserActionInfo _reservedNextUserAction;
    bool _reserveStageRestartOnWindowClosed = false;
    bool _nowGoOtherMode = false;
    bool _isBegun = false;  // by the server, which pays only for such stages
    bool _isVictoryTold = false;
    std::optional<ResFinishStage> _victory;  // what the server has made of the latest; none if it hasn't taken it
    bool _owesAdvice = false;                // the player has not seen it yet
    bool _isFightingOn = false;              // in a stage that is won
    struct {
        int32_t rank = 0;
        std::optional<Profile> profile;
    } _beforeRankInfo;  // of the last victory

    FIELDS(CompBattleController_Main, draonGetNoti, rankChangeUI, stageResultFail, stageResultFailGuide,
           stageResultSuccess, starRoadNormalFX, chapterMove, chapterChange, itemRewardFX, goldRewardFX, monsterDieFX,
           despawnsFX, m_targetEff, m_fireFX, m_shieldFireFX, m_shieldFX, stageClearDelayTime);
};
