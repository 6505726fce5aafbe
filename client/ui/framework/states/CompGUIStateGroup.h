#pragma once

#include "client/ui/framework/states/GUIState.h"

/// A look that switches between named states. It takes any id, and one that it has no state for changes nothing, so a
/// screen works before its states are written.
///
///     items = Open: buyButton, price | SoldOut: soldMark, icon.color #888 | Locked
///
/// Behind the colon stands a GUIState. What one state shows, the others hide, unless they speak of it themselves. An id
/// alone shows the objects of its name; `None:` shows nothing.
class CompGUIStateGroup : public Component {
public:
    struct GUIStateItem {
        std::string id;
        GUIState state;
        bool showsAlone = false;  // the other states hide what this one shows

        void ReadShort(const ShortForm& written);
        FIELDS(GUIStateItem, id, state, showsAlone);
    };

    std::vector<GUIStateItem> items;  // of two with one id the first counts, and one without an id never

    /// Nothing for the id that is selected, whatever has become of the look meanwhile.
    void Apply(std::string_view id);
    void Refresh() const;

    const std::string& SelectedId() const { return selectedId; }
    bool HasState(std::string_view id) const { return Find(id) != nullptr; }
    std::vector<std::string> ItemIds() const;

    void OnAwake() override { Refresh(); }

private:
    const GUIState* Find(std::string_view id) const;
    void HideAllBut(const GUIState& selected) const;

    std::string selectedId;

    FIELDS(CompGUIStateGroup, selectedId, items);
};
