/*
 * Reads named states and switches between them. Apply stores the id, and Refresh finds its state,
 * hides what the other states show alone and then applies the state itself.
 */
#include "client/ui/framework/states/CompGUIStateGroup.h"

#include <algorithm>

#include "engine/templates/ShortForm.h"

COMPONENT(CompGUIStateGroup);
SHORT_FORM(CompGUIStateGroup::GUIStateItem);

void CompGUIStateGroup::GUIStateItem::ReadShort(const ShortForm& written) {
    const auto [name, changes] = written.CutAt(':');
    id = name.As<std::string>();
    // For `Locked` the name is the whole text, so the state is read from the name. For `None:` the
    // two differ, so the state is read from the part behind the colon.
    state.ReadShort(name.Text() == written.Text() ? name : changes);
    showsAlone = true;
}

void CompGUIStateGroup::Apply(std::string_view id) {
    if (id == selectedId) return;
    // The id is stored even if no state has it, so a Refresh after adding that state applies it.
    selectedId = id;
    Refresh();
}

void CompGUIStateGroup::Refresh() const {
    const GUIState* selected = Find(selectedId);
    if (!selected) return;
    HideAllBut(*selected);
    selected->Apply();
}

std::vector<std::string> CompGUIStateGroup::ItemIds() const {
    std::vector<std::string> ids;
    for (const GUIStateItem& item : items) ids.push_back(item.id);
    return ids;
}

const GUIState* CompGUIStateGroup::Find(std::string_view id) const {
    const auto found = std::ranges::find(items, id, &GUIStateItem::id);
    return id.empty() || found == items.end() ? nullptr : &found->state;
}

void CompGUIStateGroup::HideAllBut(const GUIState& selected) const {
    for (const GUIStateItem& item : items) {
        if (!item.showsAlone) continue;
        for (const auto& [object, isShown] : item.state.gameObjectStateItemArray) {
            // A mention as hidden counts too: such an object is left to the state's own Apply.
            const bool isSpokenOf =
                std::ranges::count(selected.gameObjectStateItemArray, object, &GameObjectGUIStateItem::go);
            if (object && isShown && !isSpokenOf) object->SetActive(false);
        }
    }
}
