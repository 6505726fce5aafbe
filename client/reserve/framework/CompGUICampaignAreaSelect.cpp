/*
 * Turns the pages of the campaign panel and unfolds its areas. The arrow buttons go through
 * TurnPage, which moves both the index and the scroll and then refreshes; OnLevelSnap takes over a
 * page index and refreshes, while SelectSnapItem sets the index and starts a snap. A tap on an
 * area folds the others, then toggles it or shows a toast if it may not be entered.
 */
#include "client/reserve/framework/CompGUICampaignAreaSelect.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/reserve/framework/SnapCarousel.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/motion/Animator.h"

COMPONENT(CompGUICampaignChapterItem);
COMPONENT(CompGUICampaignAreaGroup);
COMPONENT(CompGUICampaignAreaItem);
COMPONENT(CompGUICampaignAreaGroupItem);
COMPONENT(CompGUICampaignAreaSelect);

// An item that isn't in the list gives the list's size, one past the last index.
template <class T> static int32_t IndexIn(const std::vector<Ref<T>>& items, const Ref<T>& item) {
    return int32_t(std::ranges::find(items, item) - items.begin());
}

void CompGUICampaignChapterItem::Set(std::string newAreaId, std::string newChapterId) {
    areaId = std::move(newAreaId);
    chapterId = std::move(newChapterId);
}

void CompGUICampaignAreaItem::SelectState(bool isSelect) { selectStateGroup->Apply(isSelect ? "Select" : "UnSelect"); }

void CompGUICampaignAreaItem::SetOpen(bool isOpen) {
    _isOpen = isOpen;
    SelectState(isOpen);
    isOpen ? compAreaGroup->Open() : compAreaGroup->Close();
}

void CompGUICampaignAreaGroupItem::SelectState(int32_t currentPage) {
    dockStateGroup->Apply(pageIndex == currentPage ? "Select" : "UnSelect");
}

void CompGUICampaignAreaSelect::Refresh() {
    Show(areaItemList);
    for (const auto& page : snapScroll->GetItemList())
        page->GetComponent<CompGUICampaignAreaGroupItem>()->SelectState(currPageIndex);
    openAnimator->Play("Opening");
}

void CompGUICampaignAreaSelect::TurnPage(int32_t by) {
    // With 3 pages, page 2 can't go forward and page 0 can't go back. The total limits forward
    // turns only.
    if (currPageIndex + by < 0 || (by > 0 && currPageIndex + by >= totalPageCount)) return;
    AllCloseAreaGroup();
    currPageIndex += by;
    snapScroll->PlaySnap(currPageIndex, false);  // else its next snap would turn the page back
    Refresh();
}

void CompGUICampaignAreaSelect::OnLevelSnap(int32_t pageIndex) {
    currPageIndex = pageIndex;
    Refresh();
}

void CompGUICampaignAreaSelect::SelectSnapItem(Ref<CompGUISnapItem> item) {
    currPageIndex = IndexIn(snapScroll->GetItemList(), item);
    snapScroll->PlaySnap(currPageIndex, true);
}

void CompGUICampaignAreaSelect::SelectAreaItemButtonClicked(Ref<CompGUICampaignAreaItem> item) {
    // Must come before AllCloseAreaGroup, which spares this index: if the tapped area were folded
    // there, ActiveAreaGroup would open it again and a second tap could never fold it.
    currSelectAreaItemIndex = IndexIn(areaItemList, item);
    AllCloseAreaGroup();
    if (item->isActiveArea)
        item->ActiveAreaGroup();
    else
        Toast(Text(StringId::Str_UI_StageRepeat_FailMsgNeedPreviousAreaClear), ToastLook::Fail);
    GuideStateGroup(item->IsOpen());
}

void CompGUICampaignAreaSelect::AllCloseAreaGroup() {
    for (size_t i = 0; i < areaItemList.size(); ++i) {
        if (int32_t(i) != currSelectAreaItemIndex) areaItemList[i]->CloseAreaGroup();
    }
}

// The guide says what the next tap does.
void CompGUICampaignAreaSelect::GuideStateGroup(bool isOpen) { guideTextStateGroup->Apply(isOpen ? "Close" : "Open"); }
