#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/summons/SubTable_SlotMachineResult.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/net/commands/SlotCommands.h"
#include "client/net/push/Packets.h"
#include "client/net/records/DragonInfo.h"
#include "client/ui/battle/CompBattleSlotItem.h"
#include "client/ui/battle/CompGUISlotResult.h"
#include "client/ui/chat/ChatController.h"
#include "client/ui/dragon/NewDragons.h"
#include "client/ui/dragon/UnseenGains.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/results/CompGUIPop_MergeResult.h"
#include "engine/formats/Json.h"

// The golden machine: free spins for great dragons, whose grade tosses of a coin may raise.

namespace {

constexpr char kPlainSkin[] = "machine", kGoldenSkin[] = "machine-lucky", kHold[] = "LuckyChance";
constexpr float kReveal = 3, kTossNotice = 1;  // seconds
constexpr int32_t kLuckyEndBanner = 13;

/// By the grade. The last goes for all beyond.
constexpr std::string_view kGradeStates[] = {"Normal", "Rare", "Epic", "Legendary"};
constexpr std::string_view kGradeSymbols[] = {"",
                                              "",
                                              "UI_Common_icon_Slot_Epic",
                                              "UI_Common_icon_Slot_Legendary",
                                              "UI_Common_icon_Slot_Legendary_2",
                                              "UI_Common_icon_Slot_Legendary_3",
                                              "UI_Common_icon_Slot_Legendary_4",
                                              "UI_Common_icon_Slot_Legendary_5"};

std::vector<std::string> Names(const std::vector<std::string_view>& set) { return {set.begin(), set.end()}; }

}  // namespace

void CompBattleEggSpawn::ChangeSlotMachine(bool isLuckyChange) {
    Hide(luckyChangeDragonFX);
    Show(luckyChangeState, isLuckyChange);
    if (slotMachineButtons.size() > 1) {
        Show(slotMachineButtons[0], !isLuckyChange);
        Show(slotMachineButtons[1], isLuckyChange);
    }
    OnTimeScaleAssetChanged();
    SetSpeed(1);
    if (isLuckyChange) {
        luckyChangeState->Apply(kGradeStates[0]);
        slotMachineAnim->ChangeSkin(kGoldenSkin, APPEAR_ANIM);
        _compBattleController->Add_HoldChangeStageLabel(kHold);
    } else {
        slotMachineAnim->ChangeSkin(kPlainSkin, SLOT_IDLE_ANIM);
        _compBattleController->Remove_HoldChangeStageLabel(kHold);
    }
    _compBattleController->Invoke_EnterLuckySlotMachine(isLuckyChange);
    _compBattleController->PlayMusic();
    for (const auto& reel : slotItems) reel->SetLuckyChange(isLuckyChange);
}

/// Behind a white flash.
Routine CompBattleEggSpawn::CR_LeaveGoldenMachine() {
    JPop::Instance()->ShowSlotResult(kLuckyEndBanner);
    co_await JPop::Instance()->CR_PopFaderFadeIn(JPopFaderMgr::eFadeType::WhiteColor);
    ChangeSlotMachine(false);
    co_await JPop::Instance()->CR_PopFaderFadeOut();
}

void CompBattleEggSpawn::SetLuckyChangeUnCommonState(int32_t index) {
    if (CheckIndex(kGradeStates, index)) luckyChangeState->Apply(kGradeStates[index]);
    const auto symbol = kGradeSymbols[std::clamp<int64_t>(index, 0, std::ssize(kGradeSymbols) - 1)];
    if (symbol.empty()) return;
    for (const auto& reel : slotItems) reel->SetImage(symbol);
    PlayThreeMatchFX();
}

void CompBattleEggSpawn::RunLuckyChange(Callback<> onComplete) {
    onSubActionComplete = std::move(onComplete);
    flag.Signal();
}

// After the machine's own show

Routine CompBattleEggSpawn::SlotMachineAfterProcess() {
    const SharedOutcome row = _spin.outcome;
    if (!_spin.answer->IsHaveReward(SlotRewardId::UnCommonDragon)) {
        co_await BasicSlotmachineAfterAnim(Names(SelectRandom(row->animationsType2)));
        co_return;
    }
    SetLuckyChangeUnCommonState(1);
    for (int32_t step = 0; step < std::ssize(row->animationsType2); ++step) co_await CR_Toss(step);
    co_await CR_Reveal();
    co_await CR_ShowWonDragons();
    SetLuckyChangeUnCommonState(0);
}

Routine CompBattleEggSpawn::BasicSlotmachineAfterAnim(std::vector<std::string> animations) {
    if (_spin.answer->IsHaveReward(SlotRewardId::Dragon)) co_await ProcessDragonFire(0.01f);
    co_await slotMachineAnim->PlayQueue(std::move(animations));
}

/// The player's pull begins it. The plain machine has no lever for that, so there each begins by itself.
Routine CompBattleEggSpawn::CR_Toss(int32_t step) {
    const SharedOutcome row = _spin.outcome;
    const auto index = size_t(step);
    if (index < row->systemMsg.size() && !row->systemMsg[index].empty()) TellChat(row->systemMsg[index]);
    _spin.isAwaitingToss = slotMachineButtons.size() > 1 && slotMachineButtons[1]->IsActive();
    if (_spin.isAwaitingToss) co_await flag.Wait();
    _spin.isAwaitingToss = false;

    const auto isHeads = std::make_shared<std::optional<bool>>();
    const auto toss = [this, step, isHeads](std::string_view event) {
        if (event != LUCKY_CHANGE_SUCCESS && event != LUCKY_CHANGE_FAILED) return;
        *isHeads = event == LUCKY_CHANGE_SUCCESS;
        Show(coinAnim);
        coinAnim->Play(**isHeads ? "success" : "fail");
        JAudio::Instance()->PlaySFX(**isHeads ? SoundId::lucky_1 + step : SoundId::lucky_miss);  // up to lucky_5
        JAudio::Instance()->PlaySFX(SoundId::toss + QVCommon::Rand(0, 4));
    };
    const RoutineHandle show =
        slotMachineAnim->PlayQueue(Names(row->animationsType2[index]), {.onNotication = {this, toss}});
    co_await Until([&] { return *isHeads || !show; });
    co_await Until([this] { return !coinAnim->IsPlaying(); });
    if (index < row->subNotiDesc.size() && !row->subNotiDesc[index].empty())
        subSlotResult->Show(1, Text(row->subNotiDesc[index]), kTossNotice);
    if (isHeads->value_or(false)) {
        ++_spin.successCnt;
        SetLuckyChangeUnCommonState(step + 2);
    }
    co_await show;
    Hide(coinAnim);
    std::exchange(onSubActionComplete, {})();
}

Routine CompBattleEggSpawn::CR_Reveal() {
    const auto show = [this](std::string_view) {
        if (luckyChangeDragonFX.empty()) return;
        const auto last = std::ssize(luckyChangeDragonFX) - 1;
        Show(luckyChangeDragonFX[size_t(std::min<int64_t>(_spin.successCnt, last))]);
    };
    slotMachineAnim->PlayQueue(Names(SelectRandom(_spin.outcome->animationsType3)), {.onNotication = {this, show}});
    co_await Seconds(kReveal);
    co_await JPop::Instance()->CR_PopFaderFadeIn(JPopFaderMgr::eFadeType::WhiteColor);
    Hide(luckyChangeDragonFX);
}

std::vector<DragonGachaResult> CompBattleEggSpawn::WonDragons() const {
    std::vector<DragonGachaResult> dragons;
    for (const SlotReward& reward : _spin.answer->rewards) {
        dragons.push_back({.evoSetId = reward.rewardId, .count = reward.rewardValue});
    }
    return dragons;
}

/// Behind the white, which goes when they lie there.
Routine CompBattleEggSpawn::CR_ShowWonDragons() {
    std::vector<DragonGachaResult> dragons = WonDragons();
    const auto& words = _spin.outcome->systemMsg;
    if (!words.empty() && !words.back().empty()) {
        Network::Socket::NotiMessageSpawnDragonResult message;
        message.nick = MyPlayerData().nickname;
        message.result = dragons;
        message.value = _spin.answer->usingTicketCount;
        if (const auto chat = ChatController::Instance())
            chat->SendNotiMessage(Network::Socket::NotiType::SpawnDragonResult, ToJson(message));
    }
    const Ref<CompGUIPop_MergeResult> pop = ShowPopup<CompGUIPop_MergeResult>();
    const auto isClosed = std::make_shared<bool>(!pop);
    if (pop)
        pop->Set(std::move(dragons), _spin.answer->awakenStoneHistory, {}, {this, [isClosed] { *isClosed = true; }});
    co_await JPop::Instance()->CR_PopFaderFadeOut();
    co_await Until([&] { return *isClosed || !pop; });
    UnseenGains::Forget();
    LetNewcomersEnter(*_spin.answer);
}

void CompBattleEggSpawn::TellChat(std::string_view stringId) const {
    Network::Socket::NotiMessageSpawnDragonTry message;
    message.stringID = stringId;
    message.nick = MyPlayerData().nickname;
    if (const auto chat = ChatController::Instance())
        chat->SendNotiMessage(Network::Socket::NotiType::SpawnDragonTry, ToJson(message));
}
