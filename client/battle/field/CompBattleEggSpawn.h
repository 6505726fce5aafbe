#pragma once

#include <deque>

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"
#include "client/DOduradira/SharedWithServer/Define/RewardTypes.h"
#include "client/DOduradira/Util/UpdateInterval.h"
#include "client/DOduradira/Util/WaitForSignal.h"
#include "client/battle/actors/FxRef.h"
#include "client/battle/control/BattleListener.h"
#include "client/ui/framework/hud/Delivery.h"
#include "engine/motion/Playing.h"

class Animator;
class Button;
class CanvasGroup;
class CompBattleController_Main;
class CompBattleGameCamera_SkyAndGround;
class CompBattleSlotItem;
class CompBattleUIMenu;
class CompEggSpawnPath;
class CompGUIItemNoti;
class CompGUISlotResult;
class CompGUIStateGroup;
class DataCharacter;
class Effect;
class Image;
class Label;
class QVAnimationUI;
class RawImage;
class SubPlayerData_GameInfo;
struct DragonGachaResult;
struct ResRunSlot;
struct SpecialProduct;
struct SubTableItem_DragonEgg;
struct SubTableItem_SlotMachineResult;

/// The slot machine below the main battle. A spin asks the server for its outcome, and the machine's clips then say
/// when each part of that is shown. It runs on below windows, so that nothing which waits for it can hang. The sources
/// are split by topic.
class CompBattleEggSpawn : public BattleListener<BattleEventOrder::kField>,
                           public IBattleControllerEvent_OnAwake,
                           public IBattleControllerEvent_OnStageBeginPlay,
                           public IBattleControllerEvent_OnSetActiveUI {
public:
    static constexpr char POOL_LABEL[] = "Campaign";  // of what flies out of it
    static constexpr char SLOT_IDLE_ANIM[] = "idle", SLOT_SPIN_ANIM[] = "spin", APPEAR_ANIM[] = "appear";
    // What its clips tell
    static constexpr char SLOT_EVENT_FIRE[] = "fire", SLOT_EVENT_EGG[] = "egg", SLOT_EVENT_EGG_OFF[] = "eggout",
                          SLOT_EVENT_PORTAL[] = "portal", LUCKY_CHANGE_SUCCESS[] = "coin_t",
                          LUCKY_CHANGE_FAILED[] = "coin_f";

    /// The steps of a spin. The two animations come only with an outcome that has them.
    enum class eSlotEvent { Begin, Received, AnimationStep1, AnimationStep2, End };

    /// Apart from its price. Until then a spin by itself waits.
    bool CanSpinNow() const;
    /// False when none can begin now. What is missing for it is offered, or said.
    bool RunSlot(bool p_ShowFailMessage, Callback<eSlotEvent> onSlotEvent);
    /// It can be paid, or is owed.
    bool IsRunSlotEnable() const;
    bool IsRunningSlot() const { return m_isRunningSlotMachine; }
    /// A portal has been won that opens when the boss is gone.
    bool IsWaitBossClear() const;
    bool IsNotEnableSlot() const { return IsRunningSlot() || IsWaitBossClear(); }
    /// The next spin plays what has been won.
    bool IsResolveNextSlot() const { return _runSlotResult != nullptr; }
    /// A portal has been won that can't open now.
    bool IsKeepingPortal() const { return _runSlotResult && MustKeepPortal(); }

    /// The next toss of the golden machine's coin. `onComplete` runs when it is over.
    void RunLuckyChange(Callback<> onComplete);
    /// The player may take any time over it.
    bool IsAwaitingToss() const { return _spin.isAwaitingToss; }
    void ChangeSlotMachine(bool isLuckyChange);
    /// The grade that the tosses have reached.
    void SetLuckyChangeUnCommonState(int32_t index);

    /// How dense the shower of coins is, for so many golden symbols and tickets.
    static int32_t RateOf(int32_t symbols, int32_t mul);

    /// Where the field is about to go.
    ModeId ReservedModeId = ModeId::Campaign;

    void OnBattleAwake() override;
    void OnStageBeginPlay() override;
    void OnSetActiveUI(bool isActive) override;

    void OnStart() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    /// Null without a row. It keeps the table that the row is in.
    using SharedOutcome = std::shared_ptr<const SubTableItem_SlotMachineResult>;
    using SharedAnswer = std::shared_ptr<const ResRunSlot>;
    struct Holds;

    /// The spin that runs.
    struct Spin {
        Callback<eSlotEvent> onEvent;
        SharedAnswer answer;  // null: the server has refused
        SharedOutcome outcome;
        bool isTutorial = false, isAwaitingToss = false;
        int32_t successCnt = 0;                  // of the golden machine's tosses
        std::array<SharedDelivery, 6> onItsWay;  // to the counters, as in slotResultFxs
        SharedDelivery eggOnItsWay;
    };

    static const SubPlayerData_GameInfo& Progress();
    static int32_t LuckySpins();

    void Duck(bool isDown);

    // The spin
    Routine CR_ShowGacha(Callback<eSlotEvent> onSlotEvent);
    Routine CR_AskServer(bool isFree);
    Routine CR_PullLever(bool isFree);
    Routine CR_StopReels();
    Routine CR_PlayOutcome();
    void TakeAnswer(SharedAnswer answer);
    void TakeKept(SharedAnswer answer);
    void KeepForLater(SharedAnswer answer);
    static bool HasPortal(const ResRunSlot& answer);
    bool MustKeepPortal() const;
    bool IsFieldBusy() const;
    void SetEndGacha();

    // Its prizes
    void OnShowEvent(std::string_view event);
    void PayOut();
    void KeepFromCounters();
    void ProcessGachaGold();
    void ProcessGachaEventCoin();
    void ProcessGachaGem();
    void ProcessTimeScaleTicket();
    void ProcessGachaShield(int32_t energyCount);
    void ProcessGachaEnergy();
    void ScatterCoins(int32_t fx, const char* assetId);
    void ScatterThen(int32_t fx, Callback<> onLast);
    Routine CR_Scatter(int32_t fx, Callback<> onLast);
    Routine CR_ShowFullTickets(int32_t gems);
    void ShowFullShields(int32_t tickets);
    void PlayThreeMatchFX();

    // Eggs
    SharedDelivery KeepFromBasket() const;
    void QueueEggs();
    void NormalSlotEventProcess(std::string_view event);
    void ShowEgg(const SubTableItem_DragonEgg& egg) const;
    void ThrowEgg();
    Routine CR_FlyToNest(SharedDelivery egg);
    void ShowEggNoti(std::string_view desc) const;

    // Dragons
    Routine CR_PrepareDragons();
    void PrepareFlight(const std::string& dragon, int32_t count) const;
    Routine ProcessDragonFire(float interval);
    void SpawnDragon(Vector3 offset, const DataCharacter& spawnDragon, bool isSpecial);
    void SetAlive_CompActor(CompActor& actor);

    // The golden machine
    Routine CR_LeaveGoldenMachine();
    Routine SlotMachineAfterProcess();
    Routine BasicSlotmachineAfterAnim(std::vector<std::string> animations);
    Routine CR_Toss(int32_t step);
    Routine CR_Reveal();
    std::vector<DragonGachaResult> WonDragons() const;
    Routine CR_ShowWonDragons();
    void TellChat(std::string_view stringId) const;

    // Attack and raid
    void OpenPortal();
    void BeginRaid();
    Routine CR_FindTarget();
    Routine CR_GoAttack();
    Routine CR_GoRaid();
    Routine CR_Leave(ModeId mode);
    void ClosePortal();

    // Speed
    void SetGameSpeedState();
    void OnTimeScaleAssetChanged();
    void OnClickUsingGameSpeedTicket();
    Routine CR_SpeedUp();
    void SlowDown(bool active);
    Routine CR_BulletTime(bool active, float duration);
    void SetSpeed(float factor);
    void ShowRemainingSpeedUp();

    // No tickets
    bool CheckShowPackgeShop(bool p_ShowFailMessage);
    Routine CR_AskForOffer();
    static void ShowOffer(const SpecialProduct& offer);
    void GoToShop();

    Ref<CanvasGroup> canvasGroup;
    Ref<GameObject> cabinet;  // with all that stands on it
    Ref<CompEggSpawnPath> compEggSpawnPath_Prefab;
    Ref<JPoolObject> spawnTrailEffect_Prefab, spawnNormalTrailEffect_Prefab, spawnEffect_Prefab;
    Vector3 spawnPos;  // of the machine's mouth, from the middle of the field
    std::vector<Ref<CompBattleSlotItem>> slotItems;
    Ref<CompGUISlotResult> subSlotResult;
    std::vector<Ref<Effect>> slotResultFxs;  // gold, shields, spins, event coins, gems, tickets for speed
    Ref<Animator> eggResultFX;
    std::vector<Ref<GameObject>> slotResultTarget;  // the counters of gold, shields and spins
    Ref<GameObject> attackFx;
    std::vector<Ref<JPoolObject>> raidFxs;  // over the field, over each dragon
    Ref<QVAnimationUI> slotMachineAnim;
    std::vector<Ref<RawImage>> animationEggImgs;  // over the machine, on its way to the nest
    std::vector<Ref<GameObject>> animatorEggRoot;
    Ref<GameObject> eggMoveTarget;
    Ref<Image> bulletTimeBgImg;
    Ref<CompGUIItemNoti> itemNoti;
    std::vector<Ref<GameObject>> slotMachineButtons;  // of the plain machine, of the golden one
    Ref<Button> speedBtn;
    Ref<GameObject> applySpeedObj;
    Ref<Label> gameSpeedRemindTime;
    Ref<QVAnimationUI> coinAnim;
    Ref<CompGUIStateGroup> luckyChangeState;
    std::vector<Ref<GameObject>> luckyChangeDragonFX;

    Ref<CompBattleController_Main> _compBattleController;
    Ref<CompBattleGameCamera_SkyAndGround> _compBattleGameCamera_SkyAndGround;
    Ref<CompBattleUIMenu> _battleUiMenu;
    SharedAnswer _runSlotResult;  // won, but not played yet
    bool m_isRunningSlotMachine = false;
    Spin _spin;
    std::deque<const SubTableItem_DragonEgg*> eggTableList;  // of the running spin's table
    RoutineHandle gameSpeedRoutine, _slowingDown;
    float _speedFactor = 1;  // of the bullet time
    std::array<RoutineHandle, 6> _scattering;
    UpdateInterval checkUpdateInterval{1};
    WaitForSignal flag;
    Callback<> onSubActionComplete;
    std::vector<FxRef> raidFXList;

    FIELDS(CompBattleEggSpawn, canvasGroup, cabinet, compEggSpawnPath_Prefab, spawnTrailEffect_Prefab,
           spawnNormalTrailEffect_Prefab, spawnEffect_Prefab, spawnPos, slotItems, subSlotResult, slotResultFxs,
           eggResultFX, slotResultTarget, attackFx, raidFxs, slotMachineAnim, animationEggImgs, animatorEggRoot,
           eggMoveTarget, bulletTimeBgImg, itemNoti, slotMachineButtons, speedBtn, applySpeedObj, gameSpeedRemindTime,
           coinAnim, luckyChangeState, luckyChangeDragonFX);
};
