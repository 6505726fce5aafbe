/*
 * Runs the festival's main window: on entry it asks the server for the season's info, unless the
 * opener has just done so, and then shows the popups that are still news to the player. The labels
 * are drawn from Store(), whose OnChanged calls RefreshUI. A tick each second renews the remaining
 * times and asks again once a season's end has passed. Seasons already told are remembered in
 * Preferences. Before either game opens, its own data are requested, and whether it is closed is
 * checked before and after the wait.
 */
#include "client/ui/newyear/GUIWindow_NewyearEventMain.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/EventCommands.h"
#include "client/net/commands/NewYearCommands.h"
#include "client/net/commands/PassCommands.h"
#include "client/ui/events/EventUIUtil.h"
#include "client/ui/events/SeasonNotice.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/newyear/CompGUIPopNewyearTeamBattleIntro.h"
#include "client/ui/newyear/GUIWindow_NewyearLuckyPouch.h"
#include "client/ui/newyear/GUIWindow_NewyearTeamBattle.h"
#include "client/ui/newyear/NewYearUIUtil.h"
#include "client/ui/passes/CompGUIWindow_EventPass.h"
#include "client/ui/shop/CompGUIPopEventShop.h"
#include "engine/device/Preferences.h"
#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"

COMPONENT(GUIWindow_NewyearEventMain);

using namespace NewYearUIUtil;

namespace {

// The placeholder takes the player's uid, so accounts on one device don't share their marks; the
// season is the stored value, not a part of the key.
constexpr char kTeamKey[] = "NEWYEAR_TEAM_POPUP_SEASON_UID_{0}";
constexpr char kHistoryKey[] = "NEWYEAR_LAST_HISTORY_POPUP_SEASON_UID_{0}";

// Outside the class object because the opener sets it before the window is entered. Enter takes it
// and clears it in one step, so it holds for one entry only.
bool skipInitialInfoRequestOnce = false;

/// What the player has been told of a season, he is not told again.
bool IsNews(std::string_view key, int32_t season) {
    // A missing mark reads as -1, which no season above 0 equals. With 4 stored, season 4 is old
    // and 5 is news; 0 or less is never news.
    return season > 0 && Preferences::GetInt(Format(key, {MyPlayerData().uid}), -1) != season;
}
void MarkTold(std::string_view key, int32_t season) {
    Preferences::SetInt(Format(key, {MyPlayerData().uid}), season);
    Preferences::Save();
}

/// "isWin:true,team:2,seasonId:4,score:120,percent:64"
struct LastHistory {
    std::optional<bool> isWin;
    std::optional<int32_t> team, percent;
    int32_t seasonId = 0;
    int64_t score = -1;

    // Tolerant of bad input: a part without a colon or with nothing before it is skipped, unknown
    // keys are ignored, and a value that can't be parsed leaves the field at its default. Spaces
    // around key and value don't matter, so " team : 2 " gives team 2.
    explicit LastHistory(std::string_view text) {
        for (const std::string_view item : Split(text, ",")) {
            const size_t colon = item.find(':');
            if (colon == 0 || colon == std::string_view::npos) continue;
            const std::string_view key = Trim(item.substr(0, colon)), value = Trim(item.substr(colon + 1));
            if (key == "isWin" && EqualsIgnoringCase(value, "true")) isWin = true;
            if (key == "isWin" && EqualsIgnoringCase(value, "false")) isWin = false;
            if (int32_t number = 0; key == "team" && ParseValue(value, number)) team = number;
            if (int32_t number = 0; key == "seasonId" && ParseValue(value, number)) seasonId = number;
            if (int32_t number = 0; key == "percent" && ParseValue(value, number)) percent = number;
            if (int64_t number = 0; key == "score" && ParseValue(value, number)) score = number;
        }
    }
    bool IsWorthTelling(int32_t presentSeason) const {
        // A missing score stays at -1 and fails just as 0 does, and a missing seasonId stays at 0,
        // which IsNews refuses. The sample above passes in season 5 if season 4 isn't marked yet;
        // while season 4 is still the present one, it doesn't.
        return isWin && team && score > 0 && seasonId != presentSeason && IsNews(kHistoryKey, seasonId);
    }
};

// A template through its auto parameter, so it serves the info of both games. While settling, the
// count runs to seasonEndTimeMsUtc.
std::string RemainText(const auto* info) {
    return IsSettling(info) ? EventUIUtil::FormatRemainTimeMsUtcNoSettlement(info->seasonEndTimeMsUtc)
                            : SeasonRemainText(info);
}

std::string DayText(DateTime time) {
    const DateTime local = TimeUtil::GetDeviceTimeFromUtc(time);
    // Month and day are padded to two digits, so that March reads 03.
    return Format("{0}.{1:D2}.{2:D2}", {local.Year(), local.Month(), local.Day()});
}

}  // namespace

void GUIWindow_NewyearEventMain::SetSkipInitialInfoRequestOnce() { skipInitialInfoRequestOnce = true; }

void GUIWindow_NewyearEventMain::OnEnable() {
    CompGUIWindow::OnEnable();
    Listen(Store().OnChanged, &GUIWindow_NewyearEventMain::RefreshUI);
    // A request cut off during its wait never gets to clear this flag, and RequestNewyearInfo
    // would then return at once for good.
    _isAsking = false;
    _askedAtEnd = 0;
    RefreshUI();
}

void GUIWindow_NewyearEventMain::Enter(bool isBack) {
    // The popups need the info, so they start directly only if it has just been fetched; otherwise
    // RequestNewyearInfo starts them after the answer.
    if (std::exchange(skipInitialInfoRequestOnce, false)) {
        _entryPopups = StartRoutine(CR_EntryPopups(isBack));
    } else {
        StartRoutine(RequestNewyearInfo(isBack));
    }
    StartRoutine(EverySecond([this] {
        UpdateRemainTexts();
        TryRefreshInfoAfterSettlementEnd();
    }));
}

Routine GUIWindow_NewyearEventMain::RequestNewyearInfo(bool isBack) {
    // Sets the flag and tests its old value in one step: a call made while another one waits ends
    // here.
    if (std::exchange(_isAsking, true)) co_return;
    Store().NotifyNewYearAction(NewYearActionType::Info, ActionPhase::BeforeSend);
    const bool isAnswered = bool(co_await Ask<PacketEnum::NewyearInfo>());
    // Cleared before the answer is judged, so that a failure doesn't block later requests.
    _isAsking = false;
    if (!isAnswered) co_return;
    RefreshUI();
    // An earlier run may still wait at a popup; without the stop, two runs could tell the same
    // news.
    _entryPopups.Stop();
    _entryPopups = StartRoutine(CR_EntryPopups(isBack));
}

/// Once for each season that ends while it is open.
void GUIWindow_NewyearEventMain::TryRefreshInfoAfterSettlementEnd() {
    for (const int64_t end : {SeasonEndOf(Store().TeamBattleInfo()), SeasonEndOf(Store().BagInfo())}) {
        // An end below 1 means there is none. With ends at 1000 and 2000, a tick at 1500 asks for
        // the first and stores 1000; the next request comes at 2000. A running request is tested
        // here as well, or the end would be marked although RequestNewyearInfo returned at once.
        if (end < 1 || end <= _askedAtEnd || EventUIUtil::GetNowUnixMs() < end || _isAsking) continue;
        // Marked before the answer, so a failed request isn't repeated with each tick.
        _askedAtEnd = end;
        StartRoutine(RequestNewyearInfo(false));
    }
}

Routine GUIWindow_NewyearEventMain::CR_EntryPopups(bool isBack) {
    const NewYearTeamBattleInfo* info = Store().TeamBattleInfo();
    if (!info) co_return;
    // Season, side and history are copied out now, since the store may change while a popup is
    // open; info isn't used after the first wait.
    const int32_t season = info->seasonId;
    const NewYearTeamType team = info->myTeam;
    const bool isRunning = info->code == 0;
    const LastHistory last(info->lastHistory);
    if (last.IsWorthTelling(season)) {
        co_await Ask<CompGUIPopNewyearTeamBattleIntro>({NewYearTeamType(*last.team), *last.isWin, last.percent});
        // Marked only once the popup has been answered, so news that was cut short is told again
        // at the next entry.
        MarkTold(kHistoryKey, last.seasonId);
    }
    if (isRunning && team != NewYearTeamType::None && IsNews(kTeamKey, season)) {
        // hasWon is left empty, which makes the popup a welcome.
        co_await Ask<CompGUIPopNewyearTeamBattleIntro>({.team = team});
        MarkTold(kTeamKey, season);
    }
    // Read from the store anew, because the popups may have been open for long.
    const bool isOver = SeasonEndOf(Store().TeamBattleInfo()) == 0 && SeasonEndOf(Store().BagInfo()) == 0;
    if (isOver && isBack) co_return BackWindow();  // a stall has told him
    if (isOver) LeaveAtSeasonEnd(*this, EventUIUtil::GetNowUnixMs(), StringId::Str_Pop_EventList_EndEvent);
}

// What is shown

void GUIWindow_NewyearEventMain::RefreshUI() {
    if (const DataEventItem* event = EventUIUtil::GetOpenEvent(EventItemType::LUCKY_POUCH)) {
        eventRangeText->text = DayText(event->startTime) + " ~ " + DayText(event->endTime);
    }
    UpdateTeamSummary(Store().TeamBattleInfo());
    UpdateBagSummary(Store().BagInfo());
    UpdateRemainTexts();
}

void GUIWindow_NewyearEventMain::UpdateTeamSummary(const NewYearTeamBattleInfo* info) const {
    const bool isKnown = info && info->code == 0;
    // An unknown score is drawn as a tie. The other side gets the rest, so both add up to 100: a
    // share of 64 gives 64 and 36, the slider 0.64 and the other image 0.36.
    const int32_t share = isKnown ? std::clamp(Store().GetTeamScorePercent(NewYearTeamType::TeamA), 0, 100) : 50;
    teamPercentAText->text = PercentText(share);
    teamPercentBText->text = PercentText(100 - share);
    teamProgressSlider->Set(float(share) / 100);
    teamRestImage->fill = 1 - float(share) / 100;
    teamMyRankText->text = RankText(isKnown ? info->myRank : 0);
    seasonText->text = isKnown && info->seasonId > 0 ? Text(StringId::Str_UI_TreeEvent_Round, info->seasonId) : "";
    // Needs only a known side, not code 0 as the figures above do.
    if (info && info->myTeam != NewYearTeamType::None) myTeamStateGroup->Apply(NameOf(info->myTeam));
}

void GUIWindow_NewyearEventMain::UpdateBagSummary(const NewYearBagInfo* info) const {
    const bool isKnown = info && info->code == 0;
    bagStepText->text = isKnown ? GetLuckyPouchName(std::max(info->step, 1)) : "";
    bagPercentText->text = isKnown ? GaugeText(info->gaugePercent) : "-";
    // The gauge is in percent and the slider runs from 0 to 1: 37.5 becomes 0.375, and 120 stops
    // at 1.
    bagProgressSlider->Set(isKnown ? std::clamp(info->gaugePercent / 100, 0.f, 1.f) : 0);
    bagActionCountText->text = FormatValue(isKnown ? info->actionCount : 0, "N0");
    bagMyRankText->text = RankText(isKnown ? info->myRank : 0);
    // Steps count from 1 and the list from 0. With five sprites, step 3 takes index 2, step 0 or
    // an unknown one takes 0, and step 9 takes 4. The size is made signed first, so an empty list
    // gives -1 and the name stays empty.
    const int32_t last = int32_t(luckyPouchSprites.size()) - 1, step = isKnown ? info->step : 0;
    imgPouch->ShowNamed(last < 0 ? "" : luckyPouchSprites[size_t(std::clamp(step - 1, 0, last))]);
}

// Runs with each tick as well as from RefreshUI, so the change from Ongoing to Settlement appears
// without a new answer.
void GUIWindow_NewyearEventMain::UpdateRemainTexts() const {
    const NewYearTeamBattleInfo* sides = Store().TeamBattleInfo();
    const NewYearBagInfo* pouch = Store().BagInfo();
    teamStateGroup->Apply(IsSettling(sides) ? "Settlement" : "Ongoing");
    bagStateGroup->Apply(IsSettling(pouch) ? "Settlement" : "Ongoing");
    teamRemainTimeText->text = RemainText(sides);
    bagRemainTimeText->text = RemainText(pouch);
    const DataEventItem* pass = EventUIUtil::GetOpenEvent(EventItemType::PASS);
    passRemainTimeText->text = pass ? EventUIUtil::FormatRemainTimeMsUtc(pass->endTime.UnixMilliseconds()) : "";
}

// The stalls

Routine GUIWindow_NewyearEventMain::OnClickLuckyPouch() {
    // Asked twice, as settlement can begin or the event can end during the wait; each call reads
    // the store and the clock anew.
    const auto isClosed = [] {
        return IsSettling(Store().BagInfo()) || !EventUIUtil::GetOpenEvent(EventItemType::LUCKY_POUCH);
    };
    if (isClosed()) co_return ShowSettlementMessage();
    Store().NotifyNewYearAction(NewYearActionType::LuckyPouchInfo, ActionPhase::BeforeSend);
    if (!co_await Ask<PacketEnum::NewyearLuckyPouchInfo>()) co_return;
    if (isClosed()) co_return ShowSettlementMessage();
    ShowWindow<GUIWindow_NewyearLuckyPouch>();
}

Routine GUIWindow_NewyearEventMain::OnClickTeamBattle() {
    // The same two checks as for the pouch, but on the contest's own season and event, so one game
    // can be closed while the other is open.
    const auto isClosed = [] {
        return IsSettling(Store().TeamBattleInfo()) || !EventUIUtil::GetOpenEvent(EventItemType::TEAM_MATCH);
    };
    if (isClosed()) co_return ShowSettlementMessage();
    Store().NotifyNewYearAction(NewYearActionType::TeamMatchInfo, ActionPhase::BeforeSend);
    if (!co_await Ask<PacketEnum::NewyearTeamMatchInfo>()) co_return;
    if (isClosed()) co_return ShowSettlementMessage();
    ShowWindow<GUIWindow_NewyearTeamBattle>();
}

Routine GUIWindow_NewyearEventMain::OnClickDragonPass() {
    const DataEventItem* event = EventUIUtil::GetOpenEvent(EventItemType::PASS);
    if (!event) co_return;
    const auto pass = co_await Ask<PacketEnum::EventPassInfo>({.eventId = event->eventId});
    // The window gets the pass from this answer; without one it isn't opened.
    if (pass) ShowWindow<CompGUIWindow_EventPass>([&](auto& window) { window.Set(*pass); });
}

void GUIWindow_NewyearEventMain::OnClickShop() {
    // The shop is set up only if the popup could be shown.
    if (const auto shop = ShowPopup<CompGUIPopEventShop>()) {
        shop->Init(eProductCategory::lunarcoinshop, AssetId::Asset_LunarLuckCoin);
    }
}
