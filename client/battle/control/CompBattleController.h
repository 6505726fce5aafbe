#pragma once

#include <array>
#include <memory>

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"
#include "client/battle/actors/ActorRef.h"
#include "client/battle/actors/FxRef.h"
#include "client/battle/control/BattleControllerEvents.h"
#include "client/battle/control/BattleOrder.h"
#include "client/ui/labels/DragonLabelState.h"
#include "engine/Component.h"
#include "engine/objects/Listeners.h"
#include "engine/values/OrderedMap.h"

class Ally;
class BattleToppingObject;
class Button;
class CompBattleEvilPartySpawn;
class CompBattleGameCamera;
class CompBattleGoodPartySpawn;
class CompDamageMeter;
class DataGoddessCloth;
class Party;
class PartyMember;
class QVTamer;
enum class AllyFlagsType;
enum class CharacterType;
enum class WindowId : int32_t;
struct EvilPartySpawnInfo;
struct InsertDraonEnterInfo;
struct Profile;
struct ReasonDetail;
struct SubTableItem_StageData;

enum class StageStatusType { None, InitializingStage, PlayingBeforeFadeIn, Playing, StopPlaying, Stop };
NAMES(StageStatusType, None, InitializingStage, PlayingBeforeFadeIn, Playing, StopPlaying, Stop);

/// A row of a table, which it keeps, or one that a mode has made.
using SharedStage = std::shared_ptr<const SubTableItem_StageData>;

/// Why a stage was lost.
enum class StageFailType { None, AllDead, TimeOver, GiveUp };

/// Directs the battle of one scene: its stages, its three sides, and what the others hear of them. Each mode has a
/// subclass, which chooses the stages and says what follows them. The controller's object also carries the parts of the
/// field, any of which may be missing.
class CompBattleController : public Component, public virtual IBattleControllerEvent {
public:
    static constexpr char InitializingStage[] = "InitializingStage";  // the label that blocks input meanwhile

    CompBattleController();
    ~CompBattleController() override;

    /// The one that runs; empty outside a battle.
    static Ref<CompBattleController> Instance();
    /// There is one, and its stage is being played.
    static bool IsStagePlaying();

    int32_t OrderOfIBattleController() const override { return BattleEventOrder::kController; }

    // What differs between the modes

    virtual bool UseLetterBox() const { return true; }
    virtual bool UseBossAppearAnim() const { return false; }
    virtual bool NeedToClearPreviousResources() const { return true; }
    virtual bool EnableScreenSaver() const { return true; }
    virtual std::string ScreenSaverTitle() const;
    virtual void OnScreentSaverButtonClicked() {}
    virtual bool CheckCanPause() const { return true; }

    /// Begins the first stage. `worldId` is also the key of the player's deck.
    virtual void Init(std::string_view worldId);
    /// Picks the row of the stage, and starts CR_Start_Stage with it.
    virtual void Start_Stage() = 0;
    virtual Routine CR_Start_Stage(SharedStage stage);
    virtual Routine CR_ChangeGround(bool isFirstStage);
    virtual Routine CR_StageSuccess() = 0;
    virtual Routine CR_StageFail() = 0;
    /// By the back key, or the back button of a mode that has one. It asks first.
    virtual void GiveUp() {}
    /// The game goes to the background, or comes back.
    virtual void PauseApp();
    virtual void UnpauseApp();

    /// True holds back the enemies of this stage.
    virtual bool SetTriggerTutorial() { return false; }
    virtual void ShowTutorialQuest() {}
    virtual void HideTutorialQuest() {}
    virtual void HideTutorialActiveUI() {}

    bool IsRunnigSlotMachine() const;

    /// The stats of the player's dragons have been computed anew.
    virtual void ReflashAllyStat() {}
    /// Another player has attacked the dragons. Only the main idle mode plays it.
    virtual void ProcessDragonAttacked(const ReasonDetail&) {}
    /// Only the main mode brings it onto the field; empty in all others.
    virtual Ref<CompActor> EnterBattleDragon(const InsertDraonEnterInfo&) { return {}; }

    // The stage

    StageStatusType StageStatus() const { return _stageStatus; }
    bool IsPlaying() const { return _stageStatus == StageStatusType::Playing; }
    bool IsPlayingOrPreparing() const { return IsPlaying() || _stageStatus == StageStatusType::PlayingBeforeFadeIn; }
    bool IsPlayingOrStopPlaying() const { return IsPlaying() || _stageStatus == StageStatusType::StopPlaying; }
    bool IsStageWorking() const { return IsPlayingOrPreparing() || _stageStatus == StageStatusType::StopPlaying; }

    /// Half a second later the mode goes on. Neither ends a stage twice.
    void StageSuccess();
    void StageFail(StageFailType reason);
    void StopPlaying();
    /// Clears the field. The first argument also marks all pools as those of the stage before, and the second leaves
    /// few copies in them.
    void DespawnAll(bool changeLabelToPrevious, bool destroyToMinimum);

    /// `onPaused` is called at once, or, while a stage is being set up, when that is done.
    void PauseGame(bool pause, Callback<> onPaused = {});
    bool IsGamePaused() const { return _isGamePaused; }
    /// The stage's, or that of the golden machine.
    void PlayMusic() const;
    void SetActive_UI(bool active, bool tellListeners);
    bool IsActiveUI() const { return _isActiveUI; }
    static void OpenChatPopup();

    const SharedStage& GetCurrentStageTable() const { return _currentStageTable; }
    int32_t StageIdx() const { return stageIndex; }
    int32_t CurrentStageNum() const { return stageIndex + 1; }
    float RemainingTime() const;                   // seconds
    float RemineTimeNormalize() const;             // its share of the limit; 1 without a limit
    int16_t MultipliedStageClearDuration() const;  // tenths of a second

    ModeId modeId = ModeId::Campaign;
    std::string worldId;
    int32_t stageIndex = 0;        // counts from 0 in its world
    float stageElapsedTime = 0;    // seconds of game time
    float stageTimeLimit = 0;      // 0: none
    float stageEndTime = 0;        // what the clock showed when the stage stopped
    bool stopStageTime = false;    // until the boss comes
    bool isBossSpawn = false;      // the boss of the stage is out
    bool isMachineGolden = false;  // the stage waits for its free spins
    bool isFirstStage = true;      // no stage of this scene has stopped yet
    bool isTutorialMode = false;   // set by the boss modes
    bool isShowingAdvertising = false;
    bool cancelStageSuccessAndFail = false;  // what was won or lost before a restart counts no more
    StageFailType stageFailType = StageFailType::None;

    /// Each handler may add a routine. They are awaited in turn before a stage begins.
    Event<std::vector<Routine>&> OnBeforeStartStage_Coroutine;
    Event<CompActor&> OnCompActorSpawn, OnCompActorDespawn;
    Callback<> OnDespawnAllAndDestroyToCount;

    // The sides, and who is on the field

    /// Null for anything but one of the three flags.
    Ally* Get_Ally(AllyFlagsType side);
    std::vector<ActorRef> GetCompActorList(AllyFlagsType side, CharacterType kind) const;
    /// False also while one of them merges, evolves or is taken away, and while all were hurt by other players. Of a
    /// team that was hurt in part, the rest must stand.
    bool IsAllActorDeath(AllyFlagsType side) const;
    bool IsAtLeastOne_CompActor(AllyFlagsType side) const;
    bool Remove_GoodAllyPartyMember(const PartyMember& member);
    void Stop_AllWeapon();
    void Stop_AllWeapon(AllyFlagsType side);
    void Play_AllWeapon(AllyFlagsType side);
    void Kill_Ally(AllyFlagsType side);
    static void LetTeamCheer();

    /// Empty when its pool gives nothing. The caller tells the listeners, by Invoke_OnCompActorSpawned.
    Ref<CompActor> Spawn(const std::shared_ptr<PartyMember>& member, Vector3 position, Quaternion rotation,
                         Vector3 scale);
    void SetOption(CompActor& actor);
    /// Its death, life and return to the pool reach the listeners, each once.
    void ContractEvent(CompActor& actor);

    static void Create_Pool(const PartyMember& member, int32_t initialCount, std::string_view label);
    static void Create_Pool(const Party& party, int32_t initialCount, std::string_view label);
    static void Create_Pool(const Ally& ally, int32_t initialCount, std::string_view label);
    static void Create_Pool(const EvilPartySpawnInfo& spawned, int32_t initialCount, std::string_view label);
    static void Create_Pool(const std::vector<EvilPartySpawnInfo>& spawned, int32_t initialCount,
                            std::string_view label);

    /// By evolution set: the 26 basic values of each great dragon of the player on the field.
    OrderedMap<std::string, std::vector<double>> GetUnCommonDragonStat() const;
    /// For the server, of the stage that has been played. Each mode adds its own.
    template <class ReqFinish> ReqFinish ReportStage() const {
        ReqFinish report;
        report.mode = worldId;
        report.index = stageIndex;
        report.success = true;
        report.dragonStats = GetUnCommonDragonStat();
        return report;
    }
    // No battle has toppings of its own.
    using ToppingList = std::vector<const BattleToppingObject*>;
    static ToppingList GetToppingObjectList(const std::vector<std::string>& /*halidomIds*/) { return {}; }
    static ToppingList GetEquipedBattleToppingObjectListFromPlayerData(ModeId) { return {}; }
    void Update_AdBuff() {}

    // Tamers and bars

    /// Null for none.
    virtual const DataGoddessCloth* GetTamerCloth(AllyFlagsType side) const;
    virtual void LoadTamer();
    void ReloadTamer(AllyFlagsType side);
    void RemoveTamer();
    const std::array<Ref<QVTamer>, 2>& Tamers() const { return _tamers; }  // the player's, the enemy's

    /// Empty when its pool gives none.
    static Ref<JPoolObject> ShowDragonLabel(CompActor& actor, DragonLabelState state, bool showDetail = false,
                                            const Profile* attackProfile = nullptr);
    /// Once for each actor.
    virtual void SetDragonHpBars(CompActor& actor);
    void ReleaseDragonHpBar(ActorUid actor);
    void ReleaseDragonHpBars();

    // Telling the listeners. Those of actors and stages do nothing outside the statuses that they belong to.

    void Invoke_OnSummonBoss();
    virtual void Invoke_OnStageEvilBossBattleBegin();
    void Invoke_OnRefrashUIEvent();
    void Invoke_OnRefrashCombActorCounting();
    virtual void Invoke_ReflashReward();
    virtual void Invoke_CameraShake(float power);
    void Invoke_ShowBattleMessage(std::string_view message, float seconds);

    void Invoke_OnCompActorSelected(CompActor& actor, bool isSelected);
    void Invoke_OnCompActorSpawned(CompActor& actor);
    void Invoke_OnCompActorDespawn(CompActor& actor);
    virtual void Invoke_OnCompActorDeath(ActorUid actor);
    void Invoke_OnCompActorAlive(ActorUid actor);
    void Invoke_OnCompActorOverlapedByDrag(ActorUid dragged, ActorUid other);
    void Invoke_OnCompActorHold(ActorUid actor);
    void Invoke_OnCompActorUnHold(ActorUid actor);
    void Invoke_OnGetNewDragonInBattle(ActorUid actor);
    void Invoke_OnCombinedDragon(ActorUid actor);
    void Invoke_OnUseDragonSkillHit(ActorUid actor);
    /// Only those who asked this controller, without the listeners.
    void Invoke_CompActorSpawn(CompActor& actor) { OnCompActorSpawn.Raise(actor); }
    void Invoke_CompActorDespawn(CompActor& actor) { OnCompActorDespawn.Raise(actor); }

    void Invoke_ReceiveChatMessage(const MessageData& message);
    void Invoke_ReceiveWisperMessage(std::string_view nick, std::string_view message, bool isNoti);
    void Invoke_ReadWisper();
    /// A folding device says how it is folded.
    void FoldStateCallbackProxy_OnFoldStateChanged(int32_t state) { Invoke_OnFolderbleStateChanged(state); }
    void Invoke_OnFolderbleStateChanged(int32_t state);
    void Invoke_OnWindowShowStateChanged(bool isShow);
    void Invoke_OnBeginSpecialMode();
    void Invoke_OnStageToComeback();
    void Invoke_OnStageToRush();

    // On the controller's own object. Any may be missing; others are asked for by GetComponent.

    Ref<CompBattleGoodPartySpawn> compBattleGoodPartySpawn;
    Ref<CompBattleEvilPartySpawn> compBattleEvilPartySpawn;
    Ref<CompBattleGameCamera> compBattleGameCamera;
    Ref<CompDamageMeter> damageMeter;

    void OnAwake() override;
    void OnFrame() override;
    void OnDestroy() override;

protected:
    struct GiveUpWords {
        std::string title, message, button;
    };
    /// While he falls nobody can flee or lose.
    static bool IsBossFalling();
    /// Only while the stage is played. The fight stands still until the player has answered.
    void AskToGiveUp(GiveUpWords words, Callback<> onConfirm);
    /// AskToGiveUp in the usual words. Who confirms goes on to this window.
    void AskToGoBack(WindowId nextWindowId);
    /// Behind the loading screen, to the campaign or to the ruin that he came from.
    void Go_Campaign(WindowId nextWindowId);
    /// Lets it fight. The player's dragons show their life from now on.
    void Arm(CompActor& actor);
    void ArmAll();
    /// Whoever begins a new life is counted only from here on.
    void MeterTeam();
    /// How large all fighters are.
    virtual float BaseScale() const { return 1; }
    /// The name of its mode, by which it labels its pools and locks.
    std::string_view Label() const { return Class().Name(); }
    /// Widgets are blocked while a stage is being set up.
    void SetStageStatus(StageStatusType status);
    template <class Event, class... Args> void Tell(void (Event::*event)(Args...), std::type_identity_t<Args>... args) {
        _listeners.Tell(event, std::forward<Args>(args)...);
    }

private:
    Routine CR_AskToGiveUp(GiveUpWords words, Callback<> onConfirm);
    void CollectListeners();
    void ShowUIUnlessCovered();

    // The steps of a stage's start
    Routine CR_ChangeGroundObject();
    Routine CR_TellSceneChanged();
    Routine CR_ShowSynopsis();
    void PrepareField(bool isChangedGround);
    void BeginPlay();
    Routine CR_DelayedSuccess(int32_t stageSerial);
    Routine CR_DelayedFail(int32_t stageSerial);
    bool IsStale(int32_t stageSerial) const { return cancelStageSuccessAndFail || stageSerial != _stageSerial; }
    void WatchScreen();

    Ref<GameObject> uiCanvas;
    Ref<Button> btnChat;

    StageStatusType _stageStatus = StageStatusType::None;
    bool _isGamePaused = false, _isActiveUI = false;
    Callback<> _pausedDoneAction;
    std::string groundSceneName;
    Ref<GameObject> bgGo;
    Vector2 cashingScreenSize;
    SharedStage _currentStageTable;
    int32_t _stageSerial = 0;  // by which the end of a stage knows that another has begun
    std::array<std::unique_ptr<Ally>, 3> _ally_List;
    std::array<Ref<QVTamer>, 2> _tamers;
    OrderedMap<ActorUid, FxRef> detailInfoUIList;
    Listeners _listeners;

    FIELDS(CompBattleController, modeId, uiCanvas, btnChat, damageMeter);
};
