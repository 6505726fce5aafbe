/*
 * Shows the state of the clan's raid and leads into its fight. OnEnable draws everything once,
 * after which changes of the raid's data redraw the standings and a routine redraws the times each
 * second. The two teams come from the player's presets and are drawn again when the deck popup
 * confirms a change. The start button checks the teams, offers healing where it makes sense, and
 * then runs CR_Begin, which asks the server before the battle is entered.
 */
#include "client/ui/raid/ClanRaid.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_clans.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/control/BattleHold.h"
#include "client/data/player/battles/SubPlayerData_ClanRaid.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/battles/SubTable_ClanBossClanTier.h"
#include "client/data/tables/battles/SubTable_ClanBossSoloTier.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StageCommands.h"
#include "client/ui/dragon/CompGUIPopDeckSetting.h"
#include "client/ui/events/EventUIUtil.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/raid/CompGUIPopClanRaidRanking.h"
#include "client/ui/raid/CompGUIPopClanRaidScore.h"
#include "client/ui/views/CompGUITeamPreset.h"
#include "client/ui/views/PopAlarm.h"
#include "engine/device/Preferences.h"

COMPONENT(ClanRaid);

namespace {

// Holds 1 once the info panel has been opened; with another value OnEnable opens it unasked.
constexpr char INFO_PANEL_TUTORIAL_KEY[] = "ClanRaid_InfoPanel_Seen";

const SubPlayerData_ClanRaid& Raid() { return MyPlayerData().Get<SubPlayerData_ClanRaid>(); }

std::shared_ptr<const DataTeamPreset> Team(int32_t index) {
    return MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(WorldId::ClanBoss, index);
}

/// As far as he has heard. The server decides.
bool MayFight() {
    // Without raid info the answer is no. With a playMax of 3, a playCnt of 2 still allows a fight
    // and 3 does not, and the time must lie before the settlement.
    const ClanRaidInfoDto* info = Raid().RaidInfo();
    return info && info->playCnt < info->playMax &&
           EventUIUtil::GetNowUnixMs() < EventUIUtil::NormalizeUnixMs(info->settlementTimeMsUtc);
}

}  // namespace

void ClanRaid::OnEnable() {
    Listen(Raid().OnChanged, &ClanRaid::OnClanRaidInfoChanged);
    // A panel that was left open goes through here too, which puts it back on its first page.
    if (info_obj->IsActive() || Preferences::GetInt(INFO_PANEL_TUTORIAL_KEY) != 1) OnClickInfoOpen();
    RefreshTeams();
    // Called directly, so that what is known now is drawn without waiting for a change.
    OnClanRaidInfoChanged();
    StartRoutine(EverySecond([this] { RefreshTimeUi(); }));
}

// How they stand

void ClanRaid::OnClanRaidInfoChanged() const {
    ShowOnly(bossInfos, Raid().StageIdx());
    ShowOnly(recommendDragonInfos, Raid().StageIdx());
    const ClanRaidInfoDto info = Raid().HasRaidInfo() ? *Raid().RaidInfo() : ClanRaidInfoDto();
    // The tier follows from the best score, and so does whether he has fought at all, while the
    // points shown beside it are myScore.
    const auto* tier = Tables().Get<SubTable_ClanBossSoloTier>().FindSoloTierWithLowestFallback(info.myBestScore);
    const auto* clanTier = Tables().Get<SubTable_ClanBossClanTier>().FindClanTierWithNeedRankDemotionAndLowestFallback(
        info.clanScore, info.clanRank);
    const bool hasFought = info.myBestScore > 0, hasClanFought = info.clanScore > 0;
    hasFought ? my.Show(tier ? tier->tier : "", info.myRank, FormatValue(info.myScore, "N0") + "P")
              : my.Show("", 0, "-");
    // Held at 0 from below: 4 fights counted against a maximum of 3 show 0, not -1.
    fightsText->text = Text(StringId::Str_Caption_FightsLeft, std::max<int64_t>(info.playMax - info.playCnt, 0));
    myBestScoreText->text = hasFought ? FormatValue(info.myBestScore, "N0") : "-";
    hasClanFought ? clan.Show(clanTier ? clanTier->tier : "", info.clanRank, FormatValue(info.clanScore, "N0") + "P")
                  : clan.Show("", 0, "-");
}

// Its times

void ClanRaid::RefreshTimeUi() {
    const ClanRaidInfoDto* info = Raid().RaidInfo();
    const int64_t now = EventUIUtil::GetNowUnixMs();
    const int64_t settlement = info ? EventUIUtil::NormalizeUnixMs(info->settlementTimeMsUtc) : 0;
    const int64_t end = info ? EventUIUtil::NormalizeUnixMs(info->seasonEndTimeMsUtc) : 0;
    // Settling runs from the settlement time up to, but not including, the season's end. With
    // settlement at 10000 ms, end at 40000 and now at 25000, SettlementTimeText counts the 15
    // seconds to the end; before the settlement it gets a span of zero. Without raid info both
    // times are 0 and this is false.
    const bool isSettling = settlement > 0 && settlement <= now && now < end;
    // The flag is only ever added to here, so reaching the season's end doesn't bring the running
    // time back; ResetSettlementPin does that.
    _settlementPinned |= isSettling;
    const auto until = [=](int64_t time) {
        return PlainHoursToSeconds(TimeSpan::FromMilliseconds(double(time - now)));
    };
    remainTimeText->text = until(settlement);
    SettlementTimeText->text = until(isSettling ? end : now);
    Show(settlement_obj, _settlementPinned);
    Show(timeGroup_obj, !_settlementPinned);
}

// The teams

void ClanRaid::RefreshTeams() const {
    int64_t power = 0;
    // A view's position is also its team's index, so there must be a preset for each view in the
    // list.
    for (int32_t index = 0; index < std::ssize(compGUITeamPreset); ++index) {
        compGUITeamPreset[size_t(index)]->Show(*Team(index));
        power += Team(index)->Get_TotalPowerAmount();
    }
    teamPowerText->text = CompGUINumberSimplyManager::ApplyNumberSimply(power);
}

/// A dragon is in one of them.
void ClanRaid::OnClickedOpenDeckPopup(int32_t index) {
    const auto editor = ShowPopup<CompGUIPopDeckSetting>();
    if (!editor) return;
    const auto onComfirm = [this, editor](const DataTeamPreset&) {
        RefreshTeams();
        editor->Close();
    };
    // With teams 0 and 1, 1 - index is the other team. Editing team 0 bars the dragons of team 1,
    // and the message names team B.
    editor->Set({.modeId = ModeId::ClanBoss,
                 .teamPresetId = WorldId::ClanBoss,
                 .currentDeckIndex = index,
                 .unusableEvolSetIds = Team(1 - index)->GetEvoSetIdList(),
                 .unusableMessageStrId =
                     index == 0 ? StringId::Str_UI_ClanRaid_AlreadyTeamB : StringId::Str_UI_ClanRaid_AlreadyTeamA},
                {this, onComfirm});
}

/// He need not pay for healing while somebody is well.
void ClanRaid::OnGameStartButtonClicked() {
    // Both teams need at least one dragon, whatever the raid's state.
    if (Team(0)->Count() == 0 || Team(1)->Count() == 0)
        return Toast(Text(StringId::Str_UI_DailyBoss_NotEnoughTeamPreset));
    const Callback<> begin(this, [this] { StartRoutine(CR_Begin()); });
    // The second team is merged into a clone, so that asking about both at once leaves the saved
    // first team as it is.
    DataTeamPreset both = Team(0)->Clone();
    for (const std::string& id : Team(1)->GetEvoSetIdList()) both.Apply_Add(id, -1, 0, 0);
    // Goes on at once when no one is injured, or when the fight looks impossible anyway; in that
    // case the server's answer settles it.
    if (!MayFight() || !both.HasInjuryDragon()) return begin();  // who is refused shall not have paid
    both.RecoveryTeam(begin);
    // Looked up only after RecoveryTeam, because the question sought is one which that call may
    // have opened. The way without healing is added only if a healthy dragon is left, and both
    // ways end in begin.
    const auto question = JPop::Instance()->GetOpenPopup(PopAlarm::kPopup).As<PopAlarm>();
    if (question && both.HasHealthyDragon()) question->OfferInstead(Text(StringId::Str_Caption_WithoutThem), begin);
}

/// The server knows whether he may.
Routine ClanRaid::CR_Begin() {
    ReqClanBeginGame request;
    request.mode = WorldId::ClanBoss;
    request.seasonId = Raid().SeasonId();
    // Lives until the routine ends, so it spans both the wait for the answer and the change of
    // mode.
    const Departure departure;
    const auto answer = co_await Ask<PacketEnum::BeginStage>(std::move(request));
    const auto battle = CompBattleController_Main::Instance();
    // Without an answer or a battle controller, the mode isn't changed.
    if (answer && battle) battle->GoOtherMode(ModeId::ClanBoss, {.woridId = WorldId::ClanBoss});
}

void ClanRaid::OnClickScore() const { ShowPopup<CompGUIPopClanRaidScore>(); }
void ClanRaid::OnClickRanking() const { ShowPopup<CompGUIPopClanRaidRanking>(); }

// How to fight

void ClanRaid::ShowInfoPage(int32_t page) const {
    // Page 0 offers only the way right, page 1 only the way left.
    infoStateGroup->Apply(page > 0 ? "Page1" : "Page0");
    Show(btnInfoLeft, page > 0);
    Show(btnInfoRight, page == 0);
}

void ClanRaid::OnClickInfoOpen() const {
    Show(info_obj);
    ShowInfoPage(0);
    // Noted on opening rather than on closing, and saved at once, so the panel counts as seen
    // however it is left.
    Preferences::SetInt(INFO_PANEL_TUTORIAL_KEY, 1);
    Preferences::Save();
}
