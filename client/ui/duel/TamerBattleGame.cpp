/*
 * Plays a duel in rounds that the server decides. SetData fills profiles and gauges and runs the
 * intro, then StartGame starts the countdown; at zero SendAction sends the chosen action once. The
 * server's push, or a long silence, leads to SendGetOnAction, which fetches the round's outcome
 * and plays it. SendAction and SendGetOnAction check _isOver after their waits, so that answers
 * arriving after the end change nothing. The game is left through _onChangeState.
 */
#include "client/ui/duel/TamerBattleGame.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/rows.h"
#include "client/DOduradira/Util/Scene/QVExtension.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/net/PacketEnum.h"
#include "client/net/push/JGameServerSocket.h"
#include "client/ui/duel/TamerBattleUserProfile.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/views/PopAlarm.h"
#include "engine/Motion.h"
#include "engine/formats/Json.h"

COMPONENT(TamerBattleGame);

namespace {

constexpr int32_t needAttackEnergy = 1;
constexpr int32_t kFirstOutfit = 50000;
constexpr float kWaitingSign = -2, kPatience = -30;  // seconds of a round that has lost its countdown
constexpr double kSecondsToLeave = 10;

constexpr std::string_view strBtnDefault = "Default", strBtnSelected = "Select", strBtnDisable = "Disable";

}  // namespace

// At least 1, because SetHP divides by it.
int32_t TamerBattleGame::MaxHp() const { return std::max(Tables().Get_ConfigInt(ConfigId::HammerBattleHP), 1); }
int32_t TamerBattleGame::SpecialCost() const { return Tables().Get_ConfigInt(ConfigId::HammerBattleSkillNeedPoint); }

void TamerBattleGame::OnEnable() {
    JGameServerSocket& socket = *JGameServer::Instance()->socket;
    socket.RegisterHandler<PacketCmd::TamerBattleAction>({this, &TamerBattleGame::OnAction});
    socket.RegisterHandler<PacketCmd::TamerBattleLeaveResult>({this, &TamerBattleGame::OnLeaveResult});
    backLock->Take();
    myHpGauge->value = enemyHpGauge->value = 1;
    SetEnergy(true, 0);
    SetEnergy(false, 0);
}

void TamerBattleGame::OnDisable() {
    // The server object or its socket may be gone by now, and then there is nothing to unregister
    // from.
    if (!JGameServer::Instance() || !JGameServer::Instance()->socket) return;
    JGameServerSocket& socket = *JGameServer::Instance()->socket;
    socket.UnregisterHandler(PacketCmd::TamerBattleAction);
    socket.UnregisterHandler(PacketCmd::TamerBattleLeaveResult);
}

void TamerBattleGame::SetData(ResTamerBattleInfo resData, OnTamerBattleState onChangeState,
                              const TamerBattlePacket& packet) {
    const auto join = std::dynamic_pointer_cast<const RenewResTamerBattleJoin>(packet);
    if (!join) return;
    enemyProfileData = join->message;
    resTamerBattleInfo = std::move(resData);
    _onChangeState = std::move(onChangeState);
    matchId = enemyProfileData.matchId;
    // isStart waits for the intro, isInput means that this round's action is sent, and
    // _awaitsResult that its outcome hasn't been asked for yet.
    isStart = isInput = _awaitsResult = _isOver = false;
    curPlayTime = playTime;
    PlayEffect(Effect::None);

    for (const auto& card : {myProfile, inGameMyProfile}) card->Set(resTamerBattleInfo);
    for (const auto& card : {enemyProfile, inGameEnemyProfile}) card->Set(enemyProfileData);
    for (const auto& card : {inGameMyProfile, inGameEnemyProfile}) card->ActiveRecord(false);
    SetRound(1);
    ShowTime(false);
    Hide(goEnemyWait, turnStartObj);
    for (const bool isMy : {true, false}) {
        SetHP(isMy, enemyProfileData.hp);
        SetEnergy(isMy, enemyProfileData.energy);
    }
    ShowKeeper(true, MyPlayerData().Get<SubPlayerData_GoddessCloth>().dressedClothId);
    ShowKeeper(false, enemyProfileData.tamerId < 1 ? kFirstOutfit : enemyProfileData.tamerId);

    // A choice that costs nothing, so the countdown has something valid to send when the player
    // never taps. It follows SetEnergy, as SetBtnSelect reads the new energy to disable attacks.
    actionType = Action::GetEnergy;
    SetBtnSelect(actionType, false);
    StopGameCortoutine();
    _intro.Stop();
    _intro = StartRoutine(WaitMatchingUI());
}

void TamerBattleGame::ShowKeeper(bool isMy, int32_t outfitId) {
    const auto& outfits = Tables().Get<SubTable_GoddessCloth>();
    const auto* outfit = outfits.Get_Item(outfitId);
    // An unknown outfit falls back to the first; if that is missing too, the old model stays.
    if (!outfit) outfit = outfits.Get_Item(kFirstOutfit);
    if (!outfit) return;
    (isMy ? myThumb : enemyThumb)->picture = outfit->fullBodyIconName;
    JShow3DPrefab& place = isMy ? *myCharacterPos : *enemyCharacerPos;
    place.Destroy_ParentGo();
    place.Init(outfit->prefabPath, {}, isMy ? vecMyCharacerScale : vecEnemyCharacerScale, "idle");
}

Ref<QVAnimationUI> TamerBattleGame::Character(bool isMy) const {
    const Ref<GameObject> model = (isMy ? myCharacterPos : enemyCharacerPos)->MainGo();
    return model ? model->GetComponentInChildren<QVAnimationUI>() : nullptr;
}

Routine TamerBattleGame::WaitMatchingUI() {
    Hide(gameinfo);
    Show(matchInfo);
    co_await matchInfo->Play("Show");
    StartGame();
}

void TamerBattleGame::StartGame() {
    Hide(matchInfo);
    Show(gameinfo);
    isStart = true;
    _timer.Stop();
    _timer = StartRoutine(UpdateTimer());
}

// A round's countdown

Routine TamerBattleGame::UpdateTimer() {
    Hide(goEnemyWait);
    // curPlayTime goes on below zero. At 0 the action is sent; with isInput set, the waiting sign
    // shows from -2, and the outcome is fetched at -30 even if no push came.
    while (isStart) {
        co_await RealSeconds(1);
        curPlayTime -= 1;
        if (curPlayTime >= 0) ShowTime(true);
        if (!isInput && curPlayTime <= 0) StartRoutine(SendAction(actionType));
        if (isInput && curPlayTime <= kWaitingSign) Show(goEnemyWait);
        // This stops the very timer that runs here, so FetchRound hides the waiting sign itself.
        if (isInput && curPlayTime <= kPatience) FetchRound();
    }
    Hide(goEnemyWait);
}

void TamerBattleGame::ShowTime(bool isPulsing) {
    txtTime->text = fmt::format("{:02}", int32_t(curPlayTime));
    if (!isPulsing) return;
    ScaleTo(txtTime->Object(), Vector3::kOne * 1.2f, 0.15f, {.times = 2, .swings = true, .pace = Pace::Real});
    MoveTo(txtTime->Object(), {0, 8, 0}, 0.15f, {.delay = 0.3f, .times = 2, .swings = true, .pace = Pace::Real});
}

void TamerBattleGame::OnClickAction(TamerBattleActionType type) {
    // The choice stays open until the countdown sends it; later taps are ignored.
    if (!isStart || isInput) return;
    const int32_t cost = type == Action::Attack ? needAttackEnergy : type == Action::SpecialAttack ? SpecialCost() : 0;
    if (curEnergy < cost) return Toast(Text(StringId::Str_ToastMsgHammerBattle_NotenoughEnergy));
    actionType = type;
    SetBtnSelect(type, false);
}

void TamerBattleGame::SetBtnSelect(Action type, bool isNone) {
    getEnergyState->Apply(strBtnDefault);
    defendState->Apply(strBtnDefault);
    attackState->Apply(curEnergy < needAttackEnergy ? strBtnDisable : strBtnDefault);
    specialAttackState->Apply(curEnergy < SpecialCost() ? strBtnDisable : strBtnDefault);
    if (isNone) return;
    switch (type) {
        case Action::GetEnergy: return getEnergyState->Apply(strBtnSelected);
        case Action::Attack: return attackState->Apply(strBtnSelected);
        case Action::Defend: return defendState->Apply(strBtnSelected);
        case Action::SpecialAttack: return specialAttackState->Apply(strBtnSelected);
        default: return;
    }
}

Routine TamerBattleGame::SendAction(Action type) {
    // Guards against a second sending in the same round, as the timer may call again on its next
    // tick.
    if (!isStart || isInput) co_return;
    // Both are set before the wait: the server's push can overtake the answer, and OnAction
    // ignores it unless _awaitsResult is true.
    isInput = _awaitsResult = true;
    SetBtnSelect(type, false);
    const auto answer = co_await Ask<PacketEnum::TamerBattleAction>(
        {.type = int32_t(type), .matchId = matchId, .targetUid = enemyProfileData.targetUid});
    // The duel may have ended during the wait; then no ping may start again.
    if (_isOver) co_return;
    if (!answer) {
        EndWithoutMatch();
        co_return;
    }
    _ping.Stop();
    _ping = StartRoutine(GamePing());
}

Routine TamerBattleGame::GamePing() {
    // It has no end of its own: stopping _ping is what ends it.
    while (true) {
        co_await RealSeconds(5);
        JGameServer::Instance()->SendAtOnce<PacketEnum::TamerBattleGamePing>({});
    }
}

// What the server says

void TamerBattleGame::OnAction(const Network::Socket::BasePacket&) {
    // The push is only a signal, its content isn't read.
    if (_awaitsResult && !_isOver) FetchRound();
}

void TamerBattleGame::FetchRound() {
    _timer.Stop();
    Hide(goEnemyWait);
    _result.Stop();
    StartRoutine(SendGetOnAction());
}

void TamerBattleGame::OnPause(bool isPaused) {
    // Pushes may have been missed in the background, so the outcome is asked for without regard to
    // _awaitsResult.
    if (!isPaused && !_isOver) StartRoutine(SendGetOnAction());
}

Routine TamerBattleGame::SendGetOnAction() {
    // Cleared before the wait, so that a push arriving meanwhile doesn't fetch the same round
    // twice.
    _awaitsResult = false;
    const auto answer = co_await Ask<PacketEnum::TamerBattleGetActionInfo>();
    TamerBattleActionInfo info;
    if (_isOver) co_return;
    // A failed request, an empty result and unreadable JSON all end the duel.
    if (!answer || answer->result.empty() || !FromJson(answer->result, info)) {
        EndWithoutMatch();
        co_return;
    }
    // Stopped here too, since OnPause comes straight to this routine and leaves the timer running.
    _timer.Stop();
    _result.Stop();
    _result = StartRoutine(TamerAction(info));
}

void TamerBattleGame::OnLeaveResult(const Network::Socket::ResTamerBattleLeaveResult& packet) {
    StopGameCortoutine();
    // Set before the view changes, so that requests still under way give up at their check.
    _isOver = true;
    _onChangeState(TamerBattleState::Result, std::make_shared<RenewResTamerBattleLeaveResult>(packet));
}

void TamerBattleGame::EndWithoutMatch() {
    _isOver = true;
    StopGameCortoutine();
    backLock->Release();
    const TamerBattlePacket standing = std::make_shared<RenewResTamerBattleInfo>(resTamerBattleInfo);
    // The closure holds a copy of the pointer, so the packet lives until the notice closes.
    const auto goBack = [this, standing] { _onChangeState(TamerBattleState::Matching, standing); };
    const auto notice = PopAlarm::Tell(Text(StringId::Str_ErrorString_WrongMatch));
    // If no notice opened, nothing would ever call back, so the way back is taken at once.
    if (!notice) return goBack();
    notice->OnClose.Add(this, goBack);
}

void TamerBattleGame::OnClickGiveUp() {
    if (!_isOver) StartRoutine(CR_AskToGiveUp());
}

Routine TamerBattleGame::CR_AskToGiveUp() {
    backLock->Release();  // the key closes the question
    const auto isSure = co_await Ask<PopAlarm>({.contentText = Text(StringId::Str_Event_HammerBattle_ForceQuit),
                                                .caption = Text(StringId::Str_Popup_BossGiveUp_Button),
                                                .isForGood = true});
    // The server may have ended the duel while the question was open; taking the lock again would
    // then hold the back key for a view that is gone.
    if (_isOver) co_return;
    backLock->Take();
    if (isSure) StartRoutine(CR_GiveUp());
}

/// The server's word ends the game. When it stays away, the player leaves all the same.
Routine TamerBattleGame::CR_GiveUp() {
    StopGameCortoutine();
    // From here a round's push is ignored; OnLeaveResult still works and leads to the result.
    _awaitsResult = false;
    co_await Ask<PacketEnum::TamerBattleLeave>();
    co_await RealSeconds(kSecondsToLeave);
    _isOver = true;
    backLock->Release();
    _onChangeState(TamerBattleState::Matching, std::make_shared<RenewResTamerBattleInfo>(resTamerBattleInfo));
}

// _intro isn't among them, so SetData stops it separately.
void TamerBattleGame::StopGameCortoutine() {
    _timer.Stop();
    _result.Stop();
    _ping.Stop();
}

// Gauges

void TamerBattleGame::SetHP(bool isMy, int32_t count) {
    if (isMy) curHp = count;
    (isMy ? txtMyHp : txtEnemyHp)->text = fmt::format("{}/{}", count, MaxHp());
    // The division is done in floats: 3 of 4 gives 0.75, where whole numbers would give 0.
    SetValue(isMy ? myHpGauge : enemyHpGauge, float(count) / float(MaxHp()), 0.1f, false);
}

void TamerBattleGame::SetEnergy(bool isMy, int32_t count) {
    if (isMy) curEnergy = count;
    const auto& pips = isMy ? imgMyEnergy : imgEnemyEnergy;
    // With a count of 2 the pips 0 and 1 show; a count above the number of pips lights all of
    // them.
    for (size_t i = 0; i < pips.size(); ++i) Show(pips[i], int32_t(i) < count);
}

void TamerBattleGame::SetRound(int32_t round) {
    curRound = round;
    txtRound->text = fmt::format("{:02}", round);
}
