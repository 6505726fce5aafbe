/*
 * Keeps one list per world of the views that run, which OnEnable and OnDisable maintain and
 * RefreshAll walks.
 */
#include "client/ui/views/CompGUIView.h"

#include "client/ui/views/CompGUIDeliver.h"
#include "engine/objects/PerWorld.h"

COMPONENT(CompGUIView);
COMPONENT(CompGUIDeliver);

static PerWorld<std::vector<Ref<CompGUIView>>> enabledViews;

std::vector<Ref<CompGUIView>> CompGUIView::EnabledView_List() { return *enabledViews; }

void CompGUIView::RefreshAll() {
    // Goes by index and reads the size anew at each turn, since a Refresh may enable another view,
    // and push_back can then move the storage.
    for (size_t i = 0; i < enabledViews->size(); ++i) (*enabledViews)[i]->Refresh();
}

void CompGUIView::OnEnable() {
    enabledViews->push_back(this);
    Refresh();
}

// Erases by value, so the others keep their order.
void CompGUIView::OnDisable() { std::erase(*enabledViews, Ref<CompGUIView>(this)); }
