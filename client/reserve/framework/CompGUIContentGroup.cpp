/*
 * Switches between bodies by id. A button or a caller goes through ShowContent, which finds the
 * item, lets its body name another or set the event look, and only then swaps the two. If no item
 * results, the one on show stays.
 */
#include "client/reserve/framework/CompGUIContentGroup.h"

#include <algorithm>

#include "client/ui/framework/Show.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/base/Log.h"
#include "engine/motion/Animator.h"
#include "engine/widgets/Button.h"

COMPONENT(CompGUIContentGroup);

void CompGUIContentGroup::ContentGroupItem::SetChosen(bool isChosen) const {
    Show(contentBody, isChosen);
    if (const Ref<Animator> animator = tabButton ? tabButton->GetComponent<Animator>() : nullptr)
        animator->Set("Active", isChosen);
}

void CompGUIContentGroup::OnAwake() {
    for (const ContentGroupItem& item : contentItemList) {
        // The handler keeps a reference into contentItemList, as _lastShowedItem keeps a pointer,
        // so the list must not grow or shrink afterwards.
        if (item.tabButton) item.tabButton->onClick.Add(this, [this, &item] { ShowContent(item.contentId); });
    }
}

void CompGUIContentGroup::ShowContent(std::string_view contentId) {
    const ContentGroupItem* item = Find(contentId);
    if (item) item = Enter(*item);
    if (!item) return;
    // Hiding comes first: if both are the same item, the reverse order would leave it hidden.
    if (_lastShowedItem) _lastShowedItem->SetChosen(false);
    _lastShowedItem = item;
    item->SetChosen(true);
}

const CompGUIContentGroup::ContentGroupItem* CompGUIContentGroup::Find(std::string_view contentId) const {
    const auto found = std::ranges::find(contentItemList, contentId, &ContentGroupItem::contentId);
    if (found != contentItemList.end()) return &*found;
    Log::Error("[CompGUIContentGroup] " + Object().Path() + " has no content " + std::string(contentId));
    return nullptr;
}

const CompGUIContentGroup::ContentGroupItem* CompGUIContentGroup::Enter(const ContentGroupItem& item) {
    const auto body = item.contentBody->GetComponent<IContentGroupInitializable>();
    if (!body) return &item;
    const std::string otherId = body->EnterContent(item.contentId), eventState = body->GetEventState();
    Show(eventCover, !eventState.empty());
    if (eventStateGroup && !eventState.empty()) eventStateGroup->Apply(eventState);
    // Followed once only: the other body isn't asked, so two that name each other can't loop.
    return otherId.empty() ? &item : Find(otherId);
}
