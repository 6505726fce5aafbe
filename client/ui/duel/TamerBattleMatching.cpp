/*
 * Takes a keeper through the queue for a rival and shows the day's rewards beside it. OnClickMatch
 * enters the queue and starts CR_AskAgain, which repeats the request until it fails or is stopped;
 * cancelling, pausing or closing leaves the queue, and OnJoin hands the rival to the game view.
 * The server's push can arrive between any request and its answer, so isMatching, _isEntering and
 * _isLeaving decide what still counts. SetData must come first, as it stores the callback that
 * OnJoin calls.
 */
#include "client/ui/duel/TamerBattleMatching.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/tables/events/SubTable_TamerBattle.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/net/PacketEnum.h"
#include "client/net/push/JGameServerSocket.h"
#include "client/ui/duel/TamerBattleUserProfile.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(TamerBattleMatching);

/// A reset drops the server a frame before the popups.
void TamerBattleMatching::OnEnable() {
    if (JGameServer::IsNull()) return;
    JGameServerSocket& socket = *JGameServer::Instance()->socket;
    socket.RegisterHandler<PacketCmd::TamerBattleJoin>({this, &TamerBattleMatching::OnJoin});
    socket.RegisterHandler<PacketCmd::TamerBattleLeaveResult>({this, &TamerBattleMatching::OnLeaveResult});
    Listen(JTimer::Instance()->OnDailyChanged, &TamerBattleMatching::OnDailyChanged);
    StartRoutine(EverySecond([this] { ShowRemainTime(); }));
}

void TamerBattleMatching::OnDisable() {
    if (!JGameServer::Instance() || !JGameServer::Instance()->socket) return;
    JGameServerSocket& socket = *JGameServer::Instance()->socket;
    socket.UnregisterHandler(PacketCmd::TamerBattleJoin);
    socket.UnregisterHandler(PacketCmd::TamerBattleLeaveResult);
}

void TamerBattleMatching::OnDestroy() {
    // isMatching stays set after OnJoin, so this also tells the server when the view is destroyed
    // during the game. It is sent without waiting, since this object is about to be gone.
    if (isMatching && JGameServer::Instance()) JGameServer::Instance()->Send<PacketEnum::TamerBattleLeave>();
}

// Takes both arguments by value because OnPause and CR_BeginDay pass in this object's own members;
// the moves below then work on copies.
void TamerBattleMatching::SetData(ResTamerBattleInfo resData, OnTamerBattleState onChangeState) {
    isMatching = _isEntering = _isLeaving = false;
    resTamerBattleInfo = std::move(resData);
    _onChangeState = std::move(onChangeState);
    profileItem->Set(resTamerBattleInfo);
    if (const auto* dressed = MyPlayerData().Get<SubPlayerData_GoddessCloth>().DressedDataCloth()) {
        modelPrefab->Init(dressed->SubTableItem->prefabPath, modelPrefab->localPosition, modelPrefab->localScale,
                          "idle");
    }
    SetReward(resTamerBattleInfo.todayWin);
    SetMatchingBtn(false);
}

void TamerBattleMatching::Refresh(const ResTamerBattleInfo& resData) {
    profileItem->Set(resData);
    txtNextRewardWinConut->text = "";
    SetReward(0);
}

void TamerBattleMatching::SetReward(int32_t todayYouWin) {
    std::vector<SubTableItem_TamerBattle> rewards;
    for (const auto& row : Tables().Get<SubTable_TamerBattle>()) rewards.push_back(row);
    // The second number counts the reward rows, not the wins needed. With 5 rows and 3 wins it
    // reads 3/5, and the rows with a needWinCount up to 3 are marked as received.
    txtNextRewardWinConut->text = fmt::format("{}/{}", todayYouWin, rewards.size());
    Fill(elementGroup, std::move(rewards), [todayYouWin](CompGUI_Item& item, const SubTableItem_TamerBattle& row) {
        item.Set({row.rewardId, row.rewardValue});
        Show(item.receiveGroup, todayYouWin >= row.needWinCount);
    });
}

void TamerBattleMatching::SetMatchingBtn(bool isOn) {
    Show(btnMatching, !isOn);
    Show(btnCancelMatching, isOn);
    Show(goMatchNoti, isOn);
}

// The queue

Routine TamerBattleMatching::OnClickMatch() {
    if (isMatching || _isEntering) co_return;
    // Set before the wait, so that a second click does nothing and a rival who comes ahead of the
    // answer is accepted by OnJoin.
    _isEntering = true;
    SetMatchingBtn(true);
    const auto answer = co_await Ask<PacketEnum::TamerBattleEnqueue>();
    // LeaveQueue and SetData clear the flag during the wait. Finding it already false means this
    // answer belongs to an abandoned attempt and must not mark him as queued.
    if (!std::exchange(_isEntering, false)) co_return;  // he has left meanwhile
    if (!answer) {
        SetMatchingBtn(false);
        co_return;
    }
    isMatching = true;
    // Held while he is queued. CR_AskAgain, OnClickCancel, LeaveQueue and OnJoin give it back, and
    // a second release does nothing.
    backLock->Take();
    _search = StartRoutine(CR_AskAgain());
}

/// When the line broke as a rival was found, the server says so only to who asks again.
Routine TamerBattleMatching::CR_AskAgain() {
    constexpr float kSecondsToAskAgain = 10;
    // Waits before asking, because OnClickMatch has just had its answer. The first request that
    // fails ends the search and brings the match button back.
    do {
        co_await RealSeconds(kSecondsToAskAgain);
    } while (co_await Ask<PacketEnum::TamerBattleEnqueue>());
    isMatching = false;
    backLock->Release();
    SetMatchingBtn(false);
}

Routine TamerBattleMatching::OnClickCancel() {
    if (!isMatching || _isLeaving) co_return;
    // From here OnJoin drops a rival found while the server is still answering, and further clicks
    // on cancel are ignored.
    _isLeaving = true;
    // Stopped before leaving, or the next repeated request could put him back in the queue.
    _search.Stop();
    co_await Ask<PacketEnum::TamerBattleLeave>();
    _isLeaving = isMatching = false;
    backLock->Release();
    SetMatchingBtn(false);
}

// Does not wait for an answer and leaves the buttons alone, so a caller that keeps the view open
// has to reset them, as OnPause does through SetData on return.
void TamerBattleMatching::LeaveQueue() {
    isMatching = _isEntering = false;
    _search.Stop();
    backLock->Release();
    JGameServer::Instance()->Send<PacketEnum::TamerBattleLeave>();
}

void TamerBattleMatching::OnClose(Callback<> onClosed) {
    if (isMatching) LeaveQueue();
    onClosed();
}

void TamerBattleMatching::OnPause(bool isPaused) {
    if (isPaused && (isMatching || _isEntering)) {
        isCancleMatchingApplicatinPause = true;
        LeaveQueue();
    } else if (!isPaused && std::exchange(isCancleMatchingApplicatinPause, false)) {
        JPop::Instance()->ShowAlarm(Text(StringId::Str_ToastMsg_MatchCanceled));
        SetData(resTamerBattleInfo, _onChangeState);
    }
}

/// It may come before the answer to the queue's command, and late, when he has left the queue again.
void TamerBattleMatching::OnJoin(const Network::Socket::ResTamerBattleJoin& packet) {
    if (_isLeaving || !(isMatching || _isEntering)) return;
    // The rival may arrive while only _isEntering is set, so the state is brought up to date
    // before the view changes.
    isMatching = true;
    _search.Stop();
    backLock->Release();
    _onChangeState(TamerBattleState::Game, std::make_shared<RenewResTamerBattleJoin>(packet));
}

// The day

/// Not while he waits for a rival, who may come with the answer.
Routine TamerBattleMatching::CR_BeginDay() {
    co_await Until([this] { return !isMatching && !_isEntering; });
    const auto answer = co_await Ask<PacketEnum::TamerBattleInfo>();
    // Without an answer the view keeps the old day's numbers. With one, just the record and the
    // day's wins are replaced in the stored data.
    if (!answer) co_return;
    CompGUIAssetItem::RefreshAll();
    resTamerBattleInfo.gameInfo = answer->gameInfo;
    resTamerBattleInfo.todayWin = answer->todayWin;
    SetData(resTamerBattleInfo, _onChangeState);
}

void TamerBattleMatching::ShowRemainTime() const {
    const auto* event = MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(eHotTime::TamerBattle);
    // With no open event the label keeps its last text.
    if (event) txtRemainTime->text = HoursAndMinutes(event->GetRemindTime(JTimer::Instance()->Get_UTCNow()));
}
