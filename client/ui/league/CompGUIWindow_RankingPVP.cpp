/*
 * Runs the league window around one shared answer, rankingRes. Enter shows it if it is filled, and
 * otherwise asks the server through Knock; both ways end in ShowAll, which draws the board, the
 * league and the last season's prize. The tab of the present season replaces rankingRes, while the
 * other tab just draws its list. The prizes, the records and the next match read from rankingRes,
 * so whatever writes it decides what they show. A match goes from the button through healing to
 * CR_Match, which fetches both decks and hands over to the battle.
 */
#include "client/ui/league/CompGUIWindow_RankingPVP.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_league.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/control/BattlePause.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/control/FirstTeam.h"
#include "client/data/player/battles/SubPlayerData_RankingPVP.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"
#include "client/data/tables/battles/SubTable_RankingPVPSeason.h"
#include "client/net/PacketEnum.h"
#include "client/ui/dragon/TeamPower.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/Waits.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/framework/widgets/CompGUITextAnim.h"
#include "client/ui/league/CompGUIPopDeckSettingPVP.h"
#include "client/ui/league/CompGUIPop_RankingReward_Receive.h"
#include "client/ui/league/LeagueWidgets.h"
#include "client/ui/league/Leagues.h"
#include "client/ui/modes/BattleEntry.h"
#include "client/ui/views/CompGUITeamPreset.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIWindow_RankingPVP);

namespace {

constexpr int32_t kLastSeasonTab = 1;

BattleEntry Entry() {
    return {.mode = ModeId::RankingPVP,
            .worldId = WorldId::RankingPVP,
            .ticketId = AssetId::Asset_RankingPVPTicket,
            .quests = {eTutorialQuest::RankPvpClear, eTutorialQuest::PvpDeckSetting}};
}

// The same question goes to the enter check and to both season lists, so a change here reaches all
// three.
ReqRankingPVP Question() {
    return {.teamPresetId = WorldId::RankingPVP,
            .playerUid = MyPlayerData().uid,
            .end = RankingBoard::kLastPlace,
            .isTutorial = Entry().IsLesson()};
}

// Without a season the span is a default one, so the label still gets a text.
std::string TimeLeft(const SubTableItem_RankingPVPSeason* season) {
    return DaysOrHours(season ? season->endTime - SeasonItem::Now() : TimeSpan());
}

}  // namespace

void CompGUIWindow_RankingPVP::TakeStanding(const ResRankingPVPBasic& answer) {
    // An answer that names a previous season is dropped for an empty one. Enter then finds no
    // users and asks the server again, which brings the prize of the season that has ended.
    rankingRes = answer.prevSeasonID.empty() ? answer : ResRankingPVPBasic();
    // AnnounceSeason hands these to the popup, so rewards left here would be shown a second time.
    rankingRes.rewardAssets.clear();
}

// What is seen

void CompGUIWindow_RankingPVP::OnEnable() {
    CompGUIWindow::OnEnable();
    // The season is looked up anew each second, so the label moves on by itself when another one
    // becomes current.
    StartRoutine(EverySecond(
        [this] { txtRemainTime->text = TimeLeft(Tables().Get<SubTable_RankingPVPSeason>().GetCurrentSeasonData()); }));
}

void CompGUIWindow_RankingPVP::Enter(bool) {
    // ReEnter comes through here too. With the flag down, a new day may ask the server again.
    _hasMatch = false;
    StartRoutine(CR_BringTeam(WorldId::RankingPVP));
    SetDeckInfo();
    // No users at all stands for "not answered yet"; a filled answer is shown without a request.
    rankingRes.totalUser == 0 ? Knock() : ShowAll();
}

/// The last season's prize is told only once.
void CompGUIWindow_RankingPVP::Knock() {
    // While one question is on its way a second call does nothing, or two answers would each
    // announce their prize.
    if (!_knock) _knock = StartRoutine(CR_Knock());
}

void CompGUIWindow_RankingPVP::BeginDay() {
    // Stopped by its name, so the text has to match the routine below. If a day begins while an
    // earlier call still waits for the popup, just one waiter is left.
    StopRoutines("CR_BeginDay");
    StartRoutine(CR_BeginDay());
}

/// Which may be a season's first. The question would take the last season's prize from under his eyes, and the next
/// match its ticket.
Routine CompGUIWindow_RankingPVP::CR_BeginDay() {
    co_await UntilHidden(popRankRewardReceive);
    // Read after the wait, because the flag may have changed during it.
    if (!_hasMatch) Knock();
}

/// Nobody has asked before: it is entered anew after a match whose result was lost, or through the way back.
Routine CompGUIWindow_RankingPVP::CR_Knock() {
    const auto standing = co_await ::Ask<PacketEnum::RankingPVPCheckEnter>(Question());
    // With no answer there is nothing to draw, so the window goes back instead of standing empty.
    if (!standing) co_return BackWindow();
    rankingRes = *standing;
    ShowAll();
}

// Needs a filled rankingRes, either kept from before or fresh from CR_Knock. The tab returns to
// the present season, since that is the one rankingRes describes.
void CompGUIWindow_RankingPVP::ShowAll() {
    tabGroup->Select_Tab(0, false);
    ShowBoard(rankingRes);
    ShowLeague();
    AnnounceSeason();
}

// Takes the ranking as a parameter because the last season's list is drawn without being stored.
// The lines get an empty worldId; showTeam supplies the league's own when a player's team is asked
// for.
void CompGUIWindow_RankingPVP::ShowBoard(const ResRankingPVPBasic& ranking) {
    const auto showTeam = [](CompGUIUserRankItem::Data player) {
        return CR_ShowTeamOf(std::move(player), WorldId::RankingPVP);
    };
    board.Show(ranking, {}, {this, showTeam});
}

void CompGUIWindow_RankingPVP::ShowLeague() const {
    const auto& leagues = Tables().Get<SubTable_RankingPVPLeague>();
    const int64_t score = rankingRes.myRankingInfo ? rankingRes.myRankingInfo->score : 0;
    currentScore->text = FormatValue(score, "N0");
    // The first name is the group of this score and the last one the group ahead. At the top both
    // are the same, which is how isHighest is told.
    const auto trophies = leagues.GetTargetTrophyNames(score);
    Draw(imgStartTrophy, trophies.empty() ? "" : TrophyOf(trophies.front()));
    Draw(imgNextTrophy, trophies.empty() ? "" : TrophyOf(trophies.back()));
    const bool isHighest = !trophies.empty() && trophies.front() == trophies.back();  // no marks lie ahead
    const auto marks = leagues.GetTargetScores(score);
    // Bounded by both sizes, so a layout with fewer labels than marks, or the reverse, stays
    // within range. With three labels, the highest group shows the first mark and blanks the other
    // two, and the bars below are full.
    for (size_t i = 0; i < txtTargetScores.size() && i < marks.size(); ++i)
        txtTargetScores[i]->text = i > 0 && isHighest ? "" : FormatValue(marks[i], "N0");
    const auto ways = leagues.GetProgressBarAmounts(score);
    for (size_t i = 0; i < imgProgressBars.size() && i < ways.size(); ++i)
        imgProgressBars[i]->fill = isHighest ? 1 : ways[i];
    // front() may not be called on an empty list. The name and the grade then stay as they were.
    if (trophies.empty()) return;
    txtLeagueName->text = NameOfLeagueGroup(trophies.front());
    Draw(imgGrade, TierOf(leagues.GetLeagueTypeByScore(score)));
}

void CompGUIWindow_RankingPVP::SetDeckInfo() const {
    const auto team = Entry().Team();
    // One verdict drives both the hint and the colour of the power, so the two agree.
    const bool isWeak = IsMuchWeaker(*team, ModeId::RankingPVP, "");
    teamPresetName->text = team->name;
    Show(notTheBest, isWeak);
    teamPresetPower->SetValue(team->Get_TotalPowerAmount());
    teamPresetPower->GetComponent<Label>()->color = ColorOfPower(isWeak);
    compGUITeamPreset->Set(ModeId::RankingPVP, WorldId::RankingPVP);
    compGUITeamPreset->Refresh();
}

/// Once for each answer.
void CompGUIWindow_RankingPVP::AnnounceSeason() {
    // No row is found for an unknown id; the popup then gets the earliest possible date as the
    // season's start.
    const auto* season = Tables().Get<SubTable_RankingPVPSeason>().GetSeasonData(rankingRes.prevSeasonID);
    popRankRewardReceive->Announce(WorldId::RankingPVP, Text(StringId::Str_UI_RankingPvp_Title), rankingRes,
                                   season ? season->startTime : DateTime::kMin);
    // rankingRes outlives this call and is shown again at the next Enter, which must not bring the
    // same prize back.
    rankingRes.rewardAssets.clear();
}

// The ranking

void CompGUIWindow_RankingPVP::OnTabSelected(int32_t index) { StartRoutine(CR_Ranking(index == kLastSeasonTab)); }

/// Prizes and the next match go by the present season, whichever is looked at.
Routine CompGUIWindow_RankingPVP::CR_Ranking(bool ofLastSeason) {
    // Lives in the routine's frame, so it lasts through the question and ends on either way out,
    // the failed one included.
    const BattlePause pause;
    const auto ranking = ofLastSeason ? co_await ::Ask<PacketEnum::RankingPVPPrevSeasonList>(Question())
                                      : co_await ::Ask<PacketEnum::RankingPVPCurrentSeasonList>(Question());
    // On failure the board keeps its former lines and rankingRes is untouched.
    if (!ranking) co_return Toast(Text(StringId::Str_UI_RankingPvp_NoRankingPvpData), ToastLook::Fail);
    if (!ofLastSeason) rankingRes = *ranking;
    ShowBoard(*ranking);
}

// The panels

void CompGUIWindow_RankingPVP::OnCoinShopButtonClicked() const { popPVPCoin->Show(); }

void CompGUIWindow_RankingPVP::OnRankRewardInfoButtonClicked() const {
    popRankReward->Show(rankingRes.myRankingInfo ? rankingRes.myRankingInfo->score : 0);
}

void CompGUIWindow_RankingPVP::SetActivePopBattleRecord(bool active) const {
    Show(popBattleRecord, active);
    if (!active) return;
    // Filled at each opening, since rankingRes may have been replaced while the panel was closed.
    Fill(recordList, rankingRes.battleRecords, &CompGUIBattleRecordItem::Set, {.isFromTop = true});
}

/// Its own button says the same, and closes it.
void CompGUIWindow_RankingPVP::OnOpenLeagueInfoButtonClicked() const {
    Show(popLeagueInfo, !popLeagueInfo->IsActive());
}

void CompGUIWindow_RankingPVP::OnGetRankRewardButtonClicked() const { Hide(popRankRewardReceive); }

void CompGUIWindow_RankingPVP::OnTeamEditButtonClicked() {
    // This callback refreshes the team and closes the popup; the other one handed over below
    // refreshes it and leaves the popup open.
    const auto onComfirm = [this] {
        SetDeckInfo();
        Hide(deckSettingPopup);
    };
    deckSettingPopup->Set({.modeId = ModeId::RankingPVP, .teamPresetId = WorldId::RankingPVP}, {this, onComfirm},
                          {this, &CompGUIWindow_RankingPVP::SetDeckInfo});
}

// The next match

void CompGUIWindow_RankingPVP::OnChallengeButtonClicked() {
    if (!Entry().HasTicket() || !Entry().HasTeam()) return;
    // Nothing is asked of the server until HealThen calls back.
    Entry().HealThen({this, [this] { StartRoutine(CR_Match()); }});
}

Routine CompGUIWindow_RankingPVP::CR_Match() {
    // Optional, unlike the pause in CR_Ranking, because it has to end before the routine does: the
    // battle must not be held when it is told to change its mode.
    std::optional<BattlePause> pause(std::in_place);
    // Raised before the wait, so that a day beginning meanwhile does not send its own question. If
    // the match falls through, the flag is lowered below and the question is allowed again.
    _hasMatch = true;
    const auto decks = co_await ::Ask<PacketEnum::RankingPVPNetDeck>(
        {.teamPresetId = WorldId::RankingPVP, .playerUid = MyPlayerData().uid});
    pause.reset();
    const auto battle = CompBattleController_Main::Instance();
    // The answer, both decks and the battle itself must be there. The battle is looked up after
    // the wait, not kept across it.
    _hasMatch = decks && decks->playerNetDeck && decks->targetNetDeck && battle;
    if (!_hasMatch) co_return;
    // The decks and the present standing are stored before the mode changes, so they are in place
    // when the battle goes over to the league.
    ChangePlayerData().Get<SubPlayerData_RankingPVP>().Begin(*decks->playerNetDeck, *decks->targetNetDeck,
                                                             rankingRes.myRankingInfo, Entry().IsLesson());
    battle->GoOtherMode(ModeId::RankingPVP, {.woridId = WorldId::RankingPVP});
}
