/*
 * Carries a league match from its decision to whatever comes next: the outcome is reported, the
 * result is shown with the new standing, and then another match starts or the player goes back to
 * the campaign. CR_End runs these steps in order and leaves early when the server gives no
 * standing. The steps share _retryGame, which the result's callback sets and CR_HealTeam may
 * withdraw. Both decks must be in SubPlayerData_RankingPVP before CR_End runs, since the report is
 * built from them.
 */
#include "client/battle/duels/CompBattleController_RankingPVP.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_league.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/actors/Ally.h"
#include "client/data/player/battles/SubPlayerData_RankingPVP.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/platform/publisher/JAnalytics.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/league/CompGUIWindow_RankingPVP.h"
#include "client/ui/league/DuelPanels.h"
#include "client/ui/league/LeagueWidgets.h"
#include "client/ui/views/PopAlarm.h"

COMPONENT(CompBattleController_RankingPVP, BattleOrder::kMode);

namespace {

constexpr float kNextMatchAfter = 8;  // game seconds

const SubPlayerData_RankingPVP& Match() { return MyPlayerData().Get<SubPlayerData_RankingPVP>(); }

}  // namespace

void CompBattleController_RankingPVP::GiveUp() {
    // While the result is up the fight is already decided, so the call goes to its timer and not
    // to the base class.
    result->IsRunning() ? result->timer->Leave() : CompBattleController_PVP::GiveUp();
}

std::string CompBattleController_RankingPVP::GiveUpMessage() const {
    return Text(StringId::Str_UI_RankingPvp_GiveUpMsg) + "\n" + Text(StringId::Str_UI_RankingPvp_GiveUpMsgSubRich);
}

ReqRankingPVP CompBattleController_RankingPVP::Report(bool isWin, bool isLesson) const {
    // A rival without userBasic is reported with the values of a default NetDataUserBasic.
    const NetDataUserBasic rival = Match().evilNetDataPVPDeck->userBasic.value_or(NetDataUserBasic());
    return {.teamPresetId = WorldId::RankingPVP,
            .playerUid = MyPlayerData().uid,
            .targetUid = rival.uid,
            .end = RankingBoard::kLastPlace,
            .isBot = rival.isBot,
            .rankingScore = rival.rankingScore,
            .resultType = isWin ? "Win" : "Lose",
            .isTutorial = isLesson};
}

/// A result that the server did not take leads back to the league, where the same rival mostly waits without a new
/// ticket.
Routine CompBattleController_RankingPVP::CR_End(bool isWin) {
    EndFight();
    // The last value is the rival's power minus the player's: 1200 against 1000 gives 200, so a
    // stronger rival counts as positive.
    JAnalytics::Instance()->RankingPVP(
        isWin, stageElapsedTime,
        Match().evilNetDataPVPDeck->battlePowerAmount - Match().goodNetDataPVPDeck->battlePowerAmount);
    // The lesson may have begun only as he left for the match.
    const bool isLesson = Match().isTutorial || TutorialManager::GetQuest() == eTutorialQuest::RankPvpClear;
    // isLesson is settled before ClearQuest below, so that the report, the timer and the way out
    // all go by the same answer.
    const auto answer = co_await Ask<PacketEnum::RankingPVPResult>(Report(isWin, isLesson));
    if (!answer || !answer->myRankingInfo) co_return Go_Campaign(WindowId::RankingPVP);

    const auto windows = CompGUIWindowManager::Instance();
    if (const auto league = windows->Get_Window<CompGUIWindow_RankingPVP>(WindowId::RankingPVP))
        league->TakeStanding(*answer);
    TutorialManager::SetNextStepPause(true);
    TutorialManager::ClearQuest(eTutorialQuest::RankPvpClear, 1);
    const RankingUserInfo standing = *answer->myRankingInfo;
    ShowResult(isWin, *answer, isLesson);
    co_await CR_ShowResult(result->Object());
    // CR_HealTeam can turn _retryGame off, hence the second check before the restart.
    if (_retryGame) co_await CR_HealTeam();
    if (_retryGame) co_return co_await CR_Go_Restart(standing);
    Go_Campaign(isLesson ? WindowId::Empty : WindowId::RankingPVP);
}

void CompBattleController_RankingPVP::ShowResult(bool isWin, const ResRankingPVPBasic& answer, bool isLesson) {
    result->Init(isWin, Get_Ally(AllyFlagsType::Good)->Get_PartyMember_List(),
                 Get_Ally(AllyFlagsType::Evil)->Get_PartyMember_List());
    result->ShowStanding(Match().ScoreBefore(), *answer.myRankingInfo, answer.rewardAssets, answer.isAchieveReward);
    // _retryGame is written before the result is hidden, because CR_End waits for the hiding and
    // reads the flag next.
    const auto onComplete = [this](bool isRetry) {
        _retryGame = isRetry;
        Hide(result);
    };
    const BigInt tickets = MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(AssetId::Asset_RankingPVPTicket);
    result->timer->SetTimer(kNextMatchAfter, !isLesson && tickets > 0, {this, onComplete});
}

/// His nest may have been attacked meanwhile. Who doesn't pay for that goes back to the league. He may also have left
/// the matches to themselves: then those who are well fight on.
Routine CompBattleController_RankingPVP::CR_HealTeam() {
    const auto team = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(WorldId::RankingPVP);
    // With three healthy dragons and two injured ones, a timer that ran out goes straight on,
    // while a retry chosen before that asks for recovery and is dropped if an injury remains.
    if (result->timer->HasRunOut()) {
        _retryGame = team->HasHealthyDragon();
        co_return;
    }
    if (!team->HasInjuryDragon()) co_return;
    team->RecoveryTeam({});
    // RecoveryTeam is not awaited, so its outcome is read from the team itself once no alarm is
    // open and no server call is pending.
    co_await Until([] { return !JPop::Instance()->IsOpenPopup<PopAlarm>() && !JGameServer::Instance()->IsWait(); });
    _retryGame = !team->HasInjuryDragon();
}

Routine CompBattleController_RankingPVP::CR_Go_Restart(RankingUserInfo standing) {
    const auto decks = co_await Ask<PacketEnum::RankingPVPNetDeck>(
        {.teamPresetId = WorldId::RankingPVP, .playerUid = MyPlayerData().uid});
    if (!decks || !decks->playerNetDeck || !decks->targetNetDeck) co_return Go_Campaign(WindowId::RankingPVP);
    // Begin has to come before the mode changes, because the next battle takes its teams from
    // there.
    ChangePlayerData().Get<SubPlayerData_RankingPVP>().Begin(*decks->playerNetDeck, *decks->targetNetDeck, standing);
    const auto change = [] {
        CompGameMain::Instance()->Change_Mode(ModeId::RankingPVP, {.woridId = WorldId::RankingPVP});
    };
    JPop::Instance()->PopLoading({.onDark = {this, change}, .text = Text(StringId::Str_UI_BattleMenu_RankingPvp)});
}
