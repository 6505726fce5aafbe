/*
 * Switches one popup between its three views: matching, game and result. SetData stores the
 * server's info and opens matching; from then on the views call OnChangeState through the callback
 * they are given, handing over a packet with what the next one needs.
 */
#include "client/ui/duel/PopTamerBattle.h"

#include "client/ui/duel/TamerBattleGame.h"
#include "client/ui/duel/TamerBattleMatching.h"
#include "client/ui/duel/TamerBattleResult.h"
#include "client/ui/framework/Show.h"

COMPONENT(PopTamerBattle);

void PopTamerBattle::OnAwake() {
    CompGUIPop::OnAwake();
    // One lock for all three, so whichever view has taken it, OnDisable here can release it.
    matching->backLock = game->backLock = result->backLock = _backLock;
}

/// Whatever has closed it, the back key serves the others again.
void PopTamerBattle::OnDisable() {
    _backLock->Release();
    CompGUIPop::OnDisable();
}

void PopTamerBattle::SetData(ResTamerBattleInfo resData) {
    resTamerBattleInfo = std::move(resData);
    // Without this, data set while matching is already open would stop at the check for an
    // unchanged state.
    curState = State::None;
    OnChangeState(State::Matching, nullptr);
}

void PopTamerBattle::OnChangeState(State state, TamerBattlePacket packet) {
    if (state == curState) return;
    curState = state;
    Hide(matching, game, result);
    const OnTamerBattleState change{this, &PopTamerBattle::OnChangeState};
    if (state == State::Result) {
        Show(result);
        result->SetData(change, packet);
    } else if (state == State::Game && packet) {
        Show(game);
        game->SetData(resTamerBattleInfo, change, packet);
    } else if (state == State::Matching) {
        // A packet of another kind, or none, leaves the stored info as it is.
        if (const auto renewed = std::dynamic_pointer_cast<const RenewResTamerBattleInfo>(packet)) {
            resTamerBattleInfo.gameInfo = renewed->message.gameInfo;
            resTamerBattleInfo.todayWin = renewed->message.todayWin;
        }
        Show(matching);
        matching->SetData(resTamerBattleInfo, change);
    }
}

void PopTamerBattle::OnClickClose() {
    switch (curState) {
        case State::None: return CompGUIPop::Close();
        case State::Matching: return matching->OnClose({this, [this] { CompGUIPop::Close(); }});
        case State::Game: return game->OnClickGiveUp();
        case State::Result: return result->OnClickClose();
    }
}
