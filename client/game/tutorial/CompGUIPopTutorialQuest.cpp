/*
 * Shows a tutorial quest with its count and keeps that count up to date. Show has to come first,
 * as it sets the row that the other methods read. From then on OnLateFrame compares the manager's
 * count with the one displayed, until Close lets go of the manager.
 */
#include "client/game/tutorial/CompGUIPopTutorialQuest.h"

#include "client/DOduradira/Text.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/ui/framework/Show.h"
#include "engine/Motion.h"
#include "engine/widgets/Gauge.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIPopTutorialQuest);

/// Contents are open or not.
bool CompGUIPopTutorialQuest::IsCounting() const { return tableItem->quest != eTutorialQuest::ContentsOpen; }

void CompGUIPopTutorialQuest::Show(Ref<TutorialManager> counting, std::shared_ptr<const SubTableItem_Tutorial> row) {
    manager = counting;
    tableItem = std::move(row);
    desc->text = Text(tableItem->desc);
    ::Show(counter, IsCounting());
    // Starting from 0 makes OnLateFrame notice whatever is counted already, and set it with a
    // bounce.
    if (IsCounting()) UpdateCount(0);
    _isHidden = false;
    Object().SetActive(true);
}

void CompGUIPopTutorialQuest::UpdateCount(int32_t cnt) {
    currentCount = cnt;
    currentText->text = Format("{0}/{1}", {cnt, tableItem->questValue});
}

void CompGUIPopTutorialQuest::OnLateFrame() {
    if (!manager || !IsCounting() || TutorialManager::GetCompleteCnt() == currentCount) return;
    UpdateCount(TutorialManager::GetCompleteCnt());
    ScaleTo(currentText->Object(), Vector3::kOne * 1.25f, 0.12f, {.times = 2, .swings = true});
}

void CompGUIPopTutorialQuest::SetHide(bool flag) {
    // Asking again for the present state plays nothing.
    if (std::exchange(_isHidden, flag) != flag) animator->Play(flag ? "Close" : "Open").Finish();
}

Routine CompGUIPopTutorialQuest::Close() {
    // Without a manager OnLateFrame leaves the count alone while the closing animation runs.
    manager = nullptr;
    if (!_isHidden) co_await animator->Play("Close");
    Object().SetActive(false);
}
