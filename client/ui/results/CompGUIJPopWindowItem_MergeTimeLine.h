#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"

class Animator;

/// The film of a merge. It fills the screen, and signals when that is white and the result may open.
class CompGUIJPopWindowItem_MergeTimeLine : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::DragonMergeTimeLine;

    // The films
    static constexpr int32_t kFewDragons = 3, kManyDragons = 4;  // of a merge of several; before them, one per rarity
    static constexpr int32_t kMany = 10;

    /// Opens it. It closes itself at the film's end if `autodestory` is set. Empty when it can't open.
    static Ref<CompGUIJPopWindowItem_MergeTimeLine> ShowTimeLine(int32_t index, bool autodestory);
    /// Both in one: goes on at the signal, or at once when there is nothing to see.
    static Routine CR_UntilResult(int32_t index);

    /// One that is missing ends in the next frame.
    void Show(int32_t index);

    Callback<> onComplete;    // at the film's end
    Callback<> onNotication;  // at its signal; without one, when it ends or is closed

    void OnAwake() override;
    void OnDisable() override;

private:
    void OnReceveSignalEvent();
    void SignalAtLeastOnce();
    Routine CR_Watch(Ref<Animator> film);

    std::vector<Ref<Animator>> timeLines;
    bool autoDestory = false;
    bool _hasSignalled = false;

    FIELDS(CompGUIJPopWindowItem_MergeTimeLine, timeLines, autoDestory);
};
