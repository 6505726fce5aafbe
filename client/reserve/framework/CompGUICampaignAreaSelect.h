/*
 * The panel holds the area items of one page and the scroll of pages. An area item keeps the open
 * flag and passes it on to its group of chapters, while a page item compares its own index with
 * the current page to choose its look.
 */
#pragma once

#include "engine/objects/Component.h"

class Animator;
class CompGUISnapItem;
class CompGUISnapScroll;
class CompGUIStateGroup;
class Image;
class Label;

// The panel in which an area of the campaign is chosen. Its items show what their template says: no data is bound.

class CompGUICampaignChapterItem : public Component {
public:
    std::string areaId, chapterId;

    // Stores the ids only; no label or state changes.
    void Set(std::string newAreaId, std::string newChapterId);

private:
    Ref<CompGUIStateGroup> activeStateGroup, locationStateGroup;
    Ref<Label> chapterTitleText, chapterCountText, chapterProgressText;

    FIELDS(CompGUICampaignChapterItem, activeStateGroup, locationStateGroup, chapterTitleText, chapterCountText,
           chapterProgressText, areaId, chapterId);
};

/// The chapters that an area unfolds.
class CompGUICampaignAreaGroup : public Component {
public:
    // Being unfolded is the object's active state alone; the flag is kept by the area item.
    void Open() { Object().SetActive(true); }
    void Close() { Object().SetActive(false); }

private:
    std::vector<Ref<CompGUICampaignChapterItem>> chapterItemList;

    FIELDS(CompGUICampaignAreaGroup, chapterItemList);
};

class CompGUICampaignAreaItem : public Component {
public:
    // While false, a tap brings a toast instead of the chapters.
    bool isActiveArea = false;  // the player may enter it

    bool IsOpen() const { return _isOpen; }
    /// Unfolds its chapters, or folds them again.
    void ActiveAreaGroup() { SetOpen(!_isOpen); }
    void CloseAreaGroup() { SetOpen(false); }
    // Changes the look alone: the flag and the chapters stay as they are.
    void SelectState(bool isSelect);

private:
    // Moves the flag, the look and the chapters together; both folding calls above come through
    // here.
    void SetOpen(bool isOpen);

    Ref<CompGUIStateGroup> selectStateGroup, activeStateGroup, locationStateGroup;
    Ref<Label> areaNameText, areaStageText, progressStageText;
    Ref<CompGUICampaignAreaGroup> compAreaGroup;
    bool _isOpen = false;

    FIELDS(CompGUICampaignAreaItem, selectStateGroup, activeStateGroup, locationStateGroup, areaNameText, areaStageText,
           progressStageText, compAreaGroup, isActiveArea);
};

/// Stands for one page in the snapping scroll.
class CompGUICampaignAreaGroupItem : public Component {
public:
    void SelectState(int32_t currentPage);

private:
    Ref<CompGUIStateGroup> dockStateGroup, progressStateGroup, locationStateGroup;
    Ref<Image> areaGroupImage;
    Ref<Label> waveText, titleText;
    // Should equal the item's place in the scroll's list, since SelectSnapItem takes the current
    // page from that place and SelectState compares it with this.
    int32_t pageIndex = 0;

    FIELDS(CompGUICampaignAreaGroupItem, dockStateGroup, progressStateGroup, locationStateGroup, areaGroupImage,
           waveText, titleText, pageIndex);
};

class CompGUICampaignAreaSelect : public Component {
public:
    void Refresh();
    /// All but that of the area which was tapped last.
    void AllCloseAreaGroup();
    void GuideStateGroup(bool isOpen);

private:
    void PrevPageButtonClicked() { TurnPage(-1); }
    void NextPageButtonClicked() { TurnPage(1); }
    void SelectAreaItemButtonClicked(Ref<CompGUICampaignAreaItem> item);
    void OnLevelSnap(int32_t pageIndex);
    void SelectSnapItem(Ref<CompGUISnapItem> item);
    // A turn past either end is ignored before anything is folded or refreshed.
    void TurnPage(int32_t by);

    Ref<CompGUIStateGroup> guideTextStateGroup;
    // Pages count from 0, so the last is totalPageCount - 1.
    int32_t currPageIndex = 0, totalPageCount = 0;
    std::vector<Ref<CompGUICampaignAreaItem>> areaItemList;  // of one page
    Ref<CompGUISnapScroll> snapScroll;
    Ref<Animator> openAnimator;
    // The item that AllCloseAreaGroup spares; until a tap sets it, that is the first unless the
    // template says otherwise.
    int32_t currSelectAreaItemIndex = 0;

    FIELDS(CompGUICampaignAreaSelect, guideTextStateGroup, currPageIndex, totalPageCount, areaItemList, snapScroll,
           openAnimator, currSelectAreaItemIndex);
    ACTIONS(CompGUICampaignAreaSelect, PrevPageButtonClicked, NextPageButtonClicked, SelectAreaItemButtonClicked,
            OnLevelSnap, SelectSnapItem);
};
