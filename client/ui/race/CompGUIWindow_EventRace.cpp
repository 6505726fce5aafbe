/*
 * Runs a window of pages and popups that are kept in two lists and picked by their enum values.
 * Set stores the race's data, Enter hands the window to each page and popup and then opens the
 * first page, and ChangePage and OpenPopup do the switching from there on. The current page and
 * popup are remembered because BackWindow decides by them.
 */
#include "client/ui/race/CompGUIWindow_EventRace.h"

#include "client/data/tables/events/SubTable_RaceEvent.h"
#include "client/ui/events/SeasonNotice.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "engine/layout/LayoutRole.h"

COMPONENT(CompGUIEventRaceBasic);
COMPONENT(CompGUIWindow_EventRace);

namespace {

/// It only shows when races are run.
class CompGUIEventRaceSchedule : public CompGUIEventRaceBasic, public HasLayoutRole {
public:
    LayoutRole RoleInLayout() const override { return LayoutRole::Nothing; }

    FIELDS(CompGUIEventRaceSchedule);
};
COMPONENT(CompGUIEventRaceSchedule);

}  // namespace

void CompGUIWindow_EventRace::Set(ResEventRaceInfo info) {
    eventInfo = std::move(info);
    historyInfo.reset();  // another race may have been run
}

std::string CompGUIWindow_EventRace::NameOf(int32_t racer) {
    const auto* row = Tables().Get<SubTable_RaceEvent>().Get_Item(racer);
    return row ? Text(row->name) : "";
}

int64_t CompGUIWindow_EventRace::PointsOfWin(int32_t coins) {
    const auto places = Tables().Get<SubTable_RaceEvent>().GetRewardList();
    // The win is the second item of the first reward entry, times the coins: a count of 3 with 20
    // coins gives 60. Without such an item it is 0.
    const bool isPaid = !places.empty() && places.front()->itemInfos.size() > 1;
    return isPaid ? places.front()->itemInfos[1].cnt * coins : 0;
}

void CompGUIWindow_EventRace::OnAwake() {
    Hide(racePages);
    CompGUIWindow::OnAwake();
}

void CompGUIWindow_EventRace::Enter(bool) {
    for (const auto& pages : {racePages, popups}) {
        for (const auto& page : pages) page->Init(*this);
    }
    OpenPopup(ePopup::None);
    // The finished race is taken out of eventInfo, so the next Enter goes to Main unless Set has
    // brought another.
    if (const auto finished = std::exchange(eventInfo.lastHistory, std::nullopt))
        ChangePage(ePage::Play, *finished);
    else
        ChangePage(ePage::Main);
}

void CompGUIWindow_EventRace::Exit() {
    OpenPopup(ePopup::None);
    Hide(racePages);
}

/// A race is shown only once, so he sees it to its end.
void CompGUIWindow_EventRace::ChangePage(ePage page, const std::any& param) {
    currentPage = page;
    const bool isRaceShown = page == ePage::Play || page == ePage::Result;
    LeaveAtSeasonEnd(*this, eventInfo.eventInfo && !isRaceShown ? eventInfo.eventInfo->cyclePlayEndTime : 0);
    Show(title, page == ePage::Main);
    Show(raceCoin, page != ePage::Play);
    ShowOnly(racePages, int32_t(page));
    // This stays last: Open may call ChangePage again, and anything after it would act on the
    // older page.
    racePages.at(size_t(page))->Open(param);  // which may lead on to another
}

void CompGUIWindow_EventRace::OpenPopup(ePopup popup, const std::any& param) {
    currentPopup = popup;
    // None has no entry in popups, so it must return before the lookup.
    if (popup == ePopup::None) return Hide(popups);
    const auto& opened = popups.at(size_t(popup));
    Show(opened);
    opened->Open(param);
}

void CompGUIWindow_EventRace::BackWindow() {
    if (currentPopup != ePopup::None) return OpenPopup(ePopup::None);
    // Going back is ignored while the race plays.
    if (currentPage == ePage::Play) return;
    if (currentPage != ePage::Main) return ChangePage(ePage::Main);
    CompGUIWindow::BackWindow();
}
