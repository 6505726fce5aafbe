/*
 * Runs a spin of the slot machine from the button to its outcome. RunSlot checks whether it may
 * begin and starts CR_ShowGacha, which either takes up a result kept from earlier or pulls the
 * lever, asks the server and stops the reels. The answer lives in _spin, which the steps share,
 * and listeners follow it through the eSlotEvent calls from Begin to End. A result that opens a
 * portal is put aside if the field is busy or a boss is on it, and the next spin plays it without
 * asking or paying. A Holds object blocks stage changes and buttons for as long as the routine
 * lives.
 */
#include "client/battle/field/CompBattleEggSpawn.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/battle/control/BattleHold.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompEggSpawnPath.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/summons/SubTable_SlotMachineResult.h"
#include "client/data/tables/summons/SubTable_SymbolAni.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/SlotCommands.h"
#include "client/ui/battle/CompBattleSlotItem.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/battle/CompGUISlotResult.h"
#include "client/ui/dragon/UnseenGains.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUIItemNoti.h"
#include "engine/Effect.h"
#include "engine/widgets/InputField.h"

COMPONENT(CompBattleEggSpawn);

namespace {

constexpr float kBetweenReels = 0.1f;  // seconds of game time
constexpr double kShortWait = 3;       // real seconds, for a merge
constexpr float kDuck = 152;           // units
constexpr eButtonLock kHeldButtons[] = {eButtonLock::Menu, eButtonLock::Profile, eButtonLock::StarRoad};

using Outcome = SubTableItem_SlotMachineResult;

std::shared_ptr<const Outcome> FindOutcome(int32_t tableId) {
    const std::shared_ptr<const Table> table = JTableManager::RootTable();
    const Outcome* row = table->Get<SubTable_SlotMachineResult>().Get_Item(tableId);
    // The pointer shares ownership of the whole table while pointing at one row, so the row stays
    // valid even if another root table takes its place during the spin.
    return row ? std::shared_ptr<const Outcome>(table, row) : nullptr;
}

// Picks one of the sets at random and copies its names, so the queue doesn't depend on the table.
// No sets give an empty queue.
std::vector<std::string> AnySet(const Outcome::AnimationSets& sets) {
    if (sets.empty()) return {};
    const auto& names = SelectRandom(sets);
    return {names.begin(), names.end()};
}

bool IsLesson() { return TutorialManager::IsCheckQuest() && TutorialManager::GetQuest() == eTutorialQuest::Spin; }

bool HasTickets(int32_t count) {
    // A missing asset counts as no tickets.
    const auto tickets = MyPlayerData().Get<SubPlayerData_Asset>().GetAsset(AssetId::Asset_SlotTicket);
    return tickets && tickets->Count() >= BigInt(count);
}

/// A lesson goes on with the last tickets, too.
void LowerStakeToTickets() {
    // Goes down step by step: with 3 tickets left and a stake of 5 it lowers the multiple until 3
    // cover the stake. With no ticket at all the loop doesn't start, and the stake stays as it
    // was.
    while (HasTickets(1) && !HasTickets(UserSettings::GetUsingTicketCount()))
        UserSettings::slotMachineMultiple.SetValue(UserSettings::slotMachineMultiple.Value() - 1);
}

bool IsTriple(const std::vector<int32_t>& results) {
    // Looks at the first three reels only; fewer than three results are never a triple.
    return results.size() >= 3 && results[0] == results[1] && results[1] == results[2];
}

}  // namespace

/// What a spin keeps others from, until it is over or the scene goes.
struct CompBattleEggSpawn::Holds {
    Holds(CompBattleEggSpawn& spinning, std::string holdLabel, bool holdsOffers)
        : machine(spinning),
          battle(spinning._compBattleController),
          label(std::move(holdLabel)),
          hold(label, BattleHold::kStageChange | (holdsOffers ? BattleHold::kSpecialPackageUI : 0)) {
        for (const eButtonLock button : kHeldButtons) battle->Add_HoldButtonLabel(button, label);
    }
    // A copy would take the labels off a second time, and too early.
    Holds(const Holds&) = delete;
    ~Holds() {
        // Machine and battle are tested separately, since either may be gone when the routine is
        // torn down along with the scene. Clearing the state here covers a spin that never reaches
        // SetEndGacha.
        if (machine) machine->m_isRunningSlotMachine = false;
        if (machine) machine->_spin.onItsWay = {}, machine->_spin.eggOnItsWay = nullptr;
        if (!battle) return;
        for (const eButtonLock button : kHeldButtons) battle->Remove_HoldButtonLabel(button, label);
    }

    Ref<CompBattleEggSpawn> machine;
    Ref<CompBattleController_Main> battle;
    // Must stay above hold: members are built in the order of declaration, and hold is built from
    // this label.
    std::string label;
    BattleHold hold;
};

const SubPlayerData_GameInfo& CompBattleEggSpawn::Progress() { return MyPlayerData().Get<SubPlayerData_GameInfo>(); }
int32_t CompBattleEggSpawn::LuckySpins() { return Progress().LuckySlotCnt(); }

void CompBattleEggSpawn::OnBattleAwake() {
    _compBattleController = GetComponent<CompBattleController_Main>();
    _compBattleGameCamera_SkyAndGround = GetComponent<CompBattleGameCamera_SkyAndGround>();
    _battleUiMenu = GetComponent<CompBattleUIMenu>();
    // A prefab that isn't set is skipped and simply gets no pool.
    const auto pool = [](const auto& original, int32_t count) {
        if (original)
            JPool::Instance()->Create_Pool(original->template GetComponent<JPoolObject>(), count, {}, POOL_LABEL);
    };
    pool(compEggSpawnPath_Prefab, 2);
    pool(spawnTrailEffect_Prefab, 50);
    pool(spawnNormalTrailEffect_Prefab, 5);
    pool(spawnEffect_Prefab, 2);
    for (size_t i = 0; i < raidFxs.size(); ++i) pool(raidFxs[i], i == 0 ? 1 : 6);

    Hide(itemNoti, attackFx, subSlotResult, bulletTimeBgImg, animationEggImgs, slotResultFxs);
    _runSlotResult = Progress().GetRunSlotInfo();
    // A result put aside in an earlier battle is taken up again here, and the reels show the
    // attack symbol until it is played.
    if (_runSlotResult) {
        for (const auto& reel : slotItems) reel->Set(eSlotItem::Attack);
    }
    for (const char* ticket : {AssetId::Asset_TimeAccelTicket, AssetId::Asset_TimeAccelTicket_2_5}) {
        if (const auto asset = MyPlayerData().Get<SubPlayerData_Asset>().GetAsset(ticket))
            asset->OnApplied_CountChanged.Add(this, &CompBattleEggSpawn::OnTimeScaleAssetChanged);
    }
    if (speedBtn) speedBtn->onClick.Add(this, &CompBattleEggSpawn::OnClickUsingGameSpeedTicket);
    if (_battleUiMenu) _battleUiMenu->OnShow.Add(this, &CompBattleEggSpawn::Duck);
    SetGameSpeedState();
}

void CompBattleEggSpawn::OnStart() {
    ChangeSlotMachine(LuckySpins() > 0);
    slotMachineAnim->Play(SLOT_IDLE_ANIM);
}

void CompBattleEggSpawn::OnStageBeginPlay() {
    // A spin that runs across the start of a stage keeps its own animation.
    if (!IsRunningSlot()) slotMachineAnim->Play(SLOT_IDLE_ANIM);
}

void CompBattleEggSpawn::OnSetActiveUI(bool isActive) {
    canvasGroup->alpha = isActive ? 1 : 0;
    // Being invisible alone wouldn't keep the buttons from taking touches.
    canvasGroup->takesInput = isActive;
}

/// Below the open menu.
void CompBattleEggSpawn::Duck(bool isDown) { MoveTo(cabinet, {0, isDown ? -kDuck : 0, 0}, 0.2f); }

// May it begin?

bool CompBattleEggSpawn::IsRunSlotEnable() const {
    // A kept result costs nothing, nor does a lucky spin. A lesson needs just one ticket, because
    // RunSlot lowers the stake to what is there before it asks.
    return _runSlotResult || LuckySpins() > 0 || HasTickets(IsLesson() ? 1 : UserSettings::GetUsingTicketCount());
}

bool CompBattleEggSpawn::IsWaitBossClear() const { return _runSlotResult && _compBattleController->IsSummonBoss(); }

/// While a lesson points at the machine, a stage that was won waits for the spin.
bool CompBattleEggSpawn::CanSpinNow() const {
    const bool mayBeWon = LuckySpins() > 0 || (TutorialManager::IsFocusUI() && IsLesson());
    const bool isStageOn =
        mayBeWon ? _compBattleController->IsPlayingOrStopPlaying() : _compBattleController->IsPlaying();
    return isStageOn && !JGameServer::Instance()->IsWait() && !(_battleUiMenu && _battleUiMenu->IsMenuShow()) &&
           !IsRunningSlot();
}

bool CompBattleEggSpawn::RunSlot(bool p_ShowFailMessage, Callback<eSlotEvent> onSlotEvent) {
    if (!CanSpinNow()) return false;
    // Told to the player whatever p_ShowFailMessage says, with a text of its own during the merge
    // lesson.
    if (_compBattleController->IsHoldButton(eButtonLock::SlotMachine)) {
        const bool isLesson = TutorialManager::GetQuest() == eTutorialQuest::UnCommonMerge;
        Toast(Text(isLesson ? StringId::Str_Tutorial_SlotBlock : StringId::Str_Toast_TouchLock), ToastLook::Fail);
        return false;
    }
    slotMachineAnim->SetAnimationSpeed(UserSettings::GetGameSpeed());
    // Has to come before the check below and before the lever is pulled, as both read the stake
    // from the settings.
    if (IsLesson()) LowerStakeToTickets();
    if (!IsRunSlotEnable()) return CheckShowPackgeShop(p_ShowFailMessage);
    // Raised before the routine starts, so that its first steps already count as part of a running
    // spin.
    m_isRunningSlotMachine = true;
    StartRoutine(CR_ShowGacha(std::move(onSlotEvent)));
    if (_compBattleController->IsActiveUI()) _compBattleController->CameraShake(0.1f);
    return true;
}

// The spin

Routine CompBattleEggSpawn::CR_ShowGacha(Callback<eSlotEvent> onSlotEvent) {
    // Remembered from the start, because the number of lucky spins can change with the answer. A
    // spin that began golden and leaves none at its end closes the golden machine.
    const bool isGolden = LuckySpins() > 0;
    // The time in the label sets the holds of this spin apart from those of another.
    Holds holds(*this, JTimer::Instance()->Get_UTCNow().ToString() + "_CR_ShowGacha", isGolden);
    // Replaces the whole record, so no answer or egg of the last spin is left in it.
    _spin = {.onEvent = std::move(onSlotEvent)};
    Hide(animationEggImgs.front(), subSlotResult);
    // The exchange empties the kept result as it is taken, so it can't be played twice.
    if (const SharedAnswer kept = std::exchange(_runSlotResult, nullptr))
        TakeKept(kept);
    else
        co_await CR_AskServer(isGolden);

    // Without an answer, after a refusal, there is no portal and no outcome; the routine goes
    // straight on to End and the clean-up.
    const bool hasPortal = _spin.answer && HasPortal(*_spin.answer);
    std::optional<BattleHold> portal;  // a lesson that begins before it would go along into another's home
    std::optional<Departure> way;      // on which nothing else begins
    if (hasPortal) {
        portal.emplace("Portal", BattleHold::kTutorialTrigger);
        co_await UntilOrTimeOut([this] { return !IsFieldBusy(); }, kShortWait);
        // Asked again because the wait may have run out after three seconds with the field still
        // busy, and a boss isn't part of what it waited for. If the way is clear, the departure is
        // claimed at once, before anything else can begin.
        if (!MustKeepPortal()) way.emplace();
    }
    if (hasPortal && !way) {
        // The outcome isn't played now. OnBattleAwake can restore it in a later battle, and the
        // next spin finds it in _runSlotResult.
        KeepForLater(_spin.answer);
    } else if (_spin.answer) {
        co_await CR_PlayOutcome();
        if (isGolden && LuckySpins() <= 0) co_await CR_LeaveGoldenMachine();
    }
    // Raised on every path through here, including a refusal and a result put aside, so a listener
    // that saw Begin also sees the end.
    _spin.onEvent(eSlotEvent::End);
    TutorialManager::SetNextStepPause(false);
    // Leaving comes after End and after the lesson may go on, while portal still keeps new lessons
    // from starting.
    if (way) co_await CR_FindTarget();
    SetEndGacha();
}

void CompBattleEggSpawn::TakeKept(SharedAnswer answer) {
    ChangePlayerData().Get<SubPlayerData_GameInfo>().ResetRunSlotInfo();
    // The lever isn't pulled on this path, so Begin is raised here to keep the order that
    // listeners know: Begin, then Received.
    _spin.onEvent(eSlotEvent::Begin);
    TakeAnswer(std::move(answer));
}

/// Its answer stays null when the server refuses; the player has been told then.
Routine CompBattleEggSpawn::CR_AskServer(bool isFree) {
    co_await CR_PullLever(isFree);
    const SubPlayerData_GameInfo& progress = Progress();
    ReqRunSlot request;
    request.ticketIdx = UserSettings::slotMachineMultiple.Value();
    request.usingLuckySlotChance = MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(eHotTime::LuckyChanceEvent) &&
                                   progress.LuckySlotChargingCnt() >= UserSettings::GetUsingTicketCount() &&
                                   UserSettings::useAutoLuckyChangeTicket.Value();
    // Noted before the request, since the quest is cleared once the answer is in and IsLesson
    // can't be relied on afterwards.
    _spin.isTutorial = IsLesson();
    if (_spin.isTutorial) request.tutorialIdx = TutorialManager::GetActionIdx(false);
    // Holds the stake while the spin is under way; SetEndGacha sets it back to 0.
    UserSettings::slotMachineMultipleBackUp.SetValue(request.ticketIdx);
    // The plain machine's gains are small, and each note of what he has is written to the disk twice.
    const auto answer = co_await (LuckySpins() > 0 ? UnseenGains::Ask<PacketEnum::RunSlot>(std::move(request))
                                                   : Ask<PacketEnum::RunSlot>(std::move(request)));
    if (!answer) {
        // The spinning sound was started as a loop and the reels are still turning, so both have
        // to be stopped by hand.
        JAudio::Instance()->StopSFX(SoundId::reel_spin);
        for (const auto& reel : slotItems) reel->Stop(eSlotItem::Dragon, "", 0, false);
        co_return;
    }
    // Shared, because the spin's record, the player's data and _runSlotResult may all hold the
    // same answer.
    TakeAnswer(std::make_shared<const ResRunSlot>(*answer));
    if (HasPortal(*answer)) UserSettings::acornThrow.SetValue(AcornThrow::None);
    // Lessons wait from here until End has been raised.
    TutorialManager::SetNextStepPause(true);
    if (_spin.isTutorial) {
        TutorialManager::GetActionIdx(true);
        TutorialManager::ClearQuest(eTutorialQuest::Spin, 1);
    }
    // Not awaited: the dragons are prepared while the reels come to a stop.
    StartRoutine(CR_PrepareDragons());
    co_await CR_StopReels();
}

/// Who hears of its begin sees the tickets gone. Their true number comes with the answer.
Routine CompBattleEggSpawn::CR_PullLever(bool isFree) {
    AssetCountable* tickets = ChangePlayerData().Get<SubPlayerData_Asset>().Find(AssetId::Asset_SlotTicket);
    if (!isFree) tickets->Apply_Consume(BigInt(UserSettings::GetUsingTicketCount()));
    // Shared with the callback, which may outlive this routine and then must not write into its
    // frame.
    const auto hasPulled = std::make_shared<bool>(false);
    const Playing pull = slotMachineAnim->Play(
        SLOT_SPIN_ANIM, {.onNotication = {this, [hasPulled](std::string_view) { *hasPulled = true; }}});
    _spin.onEvent(eSlotEvent::Begin);
    if (!isFree) tickets->ResetConsume();

    // The second condition ends the wait if the animation is over or cut off before its
    // notification came.
    co_await Until([&] { return *hasPulled || !pull; });
    JAudio::Instance()->PlaySFX(SoundId::reel_start);
    JAudio::Instance()->PlaySFX(SoundId::reel_spin, 0, true);
    // Goes over a copy, since the routine sleeps between the reels and the list could change
    // meanwhile.
    for (const auto& reel : std::vector(slotItems)) {
        reel->Go();
        co_await Seconds(kBetweenReels);
    }
}

void CompBattleEggSpawn::TakeAnswer(SharedAnswer answer) {
    _spin.answer = std::move(answer);
    // Null if the table has no such row. The reels then stop without special animations and
    // CR_PlayOutcome has nothing to show.
    _spin.outcome = FindOutcome(_spin.answer->tableId);
    // Done before Received is raised, so that listeners to it don't show the gains ahead of the
    // animations.
    KeepFromCounters();
    _spin.eggOnItsWay = KeepFromBasket();
    if (_spin.answer->IsHaveReward(SlotRewardId::UnCommonDragon))
        UnseenGains::Keep(WonDragons(), _spin.answer->awakenStoneHistory);
    _spin.onEvent(eSlotEvent::Received);
}

Routine CompBattleEggSpawn::CR_StopReels() {
    // A copy, because the routine sleeps several times below while still reading it.
    const std::vector<int32_t> results = _spin.answer->results;
    const auto* way = _spin.outcome
                          ? _spin.outcome->table->Get<SubTable_SymbolAni>().Get_Item(_spin.outcome->SelectSymbol().id)
                          : nullptr;
    std::vector<std::string> animations(slotItems.size());
    // Goes as far as the shorter list: with three reels and two names the third reel keeps an
    // empty one.
    for (size_t i = 0; way && i < std::min(animations.size(), way->animations.size()); ++i) {
        animations[i] = way->animations[i];
    }
    for (size_t i = 0; i < slotItems.size(); ++i) {
        const auto symbol = i < results.size() ? static_cast<eSlotItem>(results[i]) : eSlotItem::Dragon;
        // The last reel is told apart when it completes three of a kind: with results 2, 2, 2 on
        // three reels the fourth argument is true, true, false.
        const bool isLastOfTriple = i + 1 == slotItems.size() && IsTriple(results);
        slotItems[i]->Stop(symbol, animations[i], 0, !isLastOfTriple);
        co_await Seconds(kBetweenReels);
    }
    // The effect for three of a kind waits until the last reel stands still.
    co_await Until([this] { return std::ranges::none_of(slotItems, [](auto& reel) { return reel->IsPlaying(); }); });
    if (IsTriple(results)) PlayThreeMatchFX();
}

// What it has won

bool CompBattleEggSpawn::HasPortal(const ResRunSlot& answer) {
    return answer.IsHaveReward(SlotRewardId::Attack) || answer.IsHaveReward(SlotRewardId::Raid);
}

bool CompBattleEggSpawn::MustKeepPortal() const {
    // A lesson's portal is never put aside.
    return !_spin.isTutorial && (_compBattleController->IsSummonBoss() || IsFieldBusy());
}

/// A window, what he writes, an egg that hatches, two dragons that merge: a portal would cut them short.
bool CompBattleEggSpawn::IsFieldBusy() const {
    // The running spin and the golden machine each place a hold on stage changes themselves, and
    // these mustn't count as a busy field. During a golden spin own is 2, so only a third hold
    // makes the field busy.
    const int32_t own = int32_t(IsRunningSlot()) + int32_t(_compBattleController->isMachineGolden);
    return CompBattleUIMenu::IsFieldCovered() || InputField::Selected() ||
           std::ssize(_compBattleController->HoldChangeStageArray()) > own;
}

void CompBattleEggSpawn::KeepForLater(SharedAnswer answer) {
    // Copied here first, since the next line moves the pointer away.
    _runSlotResult = answer;
    ChangePlayerData().Get<SubPlayerData_GameInfo>().SetRunSlotInfo(std::move(answer));
}

Routine CompBattleEggSpawn::CR_PlayOutcome() {
    // From here on the result counts as played, so the stored copy goes first, even if there is no
    // row to show.
    ChangePlayerData().Get<SubPlayerData_GameInfo>().ResetRunSlotInfo();
    if (!_spin.outcome) co_return;
    const bool isEgg = _spin.answer->IsHaveReward(SlotRewardId::DragonEgg);
    if (_spin.outcome->haveBulletTime) SlowDown(true);
    if (isEgg) QueueEggs();

    _spin.onEvent(eSlotEvent::AnimationStep1);
    const auto growNoisily = [isEgg](int32_t index) {
        if (!isEgg) return;
        // The second animation of the queue, index 1, starts the rocking sound as a loop; the
        // beginning of any other one stops it.
        index == 1 ? JAudio::Instance()->PlaySFX(SoundId::egg_rocking, 0, true)
                   : JAudio::Instance()->StopSFX(SoundId::egg_rocking);
    };
    co_await slotMachineAnim->PlayQueue(
        AnySet(_spin.outcome->animationsType1),
        {.onNotication = {this, &CompBattleEggSpawn::OnShowEvent}, .onBegin = {this, growNoisily}});

    // The machine is exchanged for the golden one while the white fader covers it, and the spin
    // goes on only after that has finished appearing.
    if (_spin.answer->IsHaveReward(SlotRewardId::LuckySlot)) {
        JPop::Instance()->ShowSlotResult(*_spin.answer, _spin.answer->usingTicketCount);
        co_await JPop::Instance()->CR_PopFaderFadeIn(JPopFaderMgr::eFadeType::WhiteColor);
        ChangeSlotMachine(true);
        co_await JPop::Instance()->CR_PopFaderFadeOut();
        co_await Until([this] { return !slotMachineAnim->IsPlaying(APPEAR_ANIM); });
    }
    if (!_spin.outcome->animationsType2.empty()) {
        _spin.onEvent(eSlotEvent::AnimationStep2);
        co_await SlotMachineAfterProcess();
    }
    // Undoes the slow motion from above under the same condition, so the two stay paired.
    if (_spin.outcome->haveBulletTime) SlowDown(false);
}

// Reached after refused and postponed spins too, so it may assume nothing about an answer.
void CompBattleEggSpawn::SetEndGacha() {
    m_isRunningSlotMachine = false;
    Hide(animationEggImgs.front());
    slotMachineAnim->Play(SLOT_IDLE_ANIM);
    UserSettings::slotMachineMultipleBackUp.SetValue(0);
}
