#pragma once

#include "engine/Component.h"

class Button;
class Label;

/// The one panel in which all tool tips are shown, beside what is pressed, on the first side where it fits.
class CompToolTipManager : public Component {
public:
    enum class Location { Top, Mid, Bottom };
    enum class Direction { Left, Mid, Right };

    struct EdgeInfo {
        Location location = Location::Top;
        Direction direction = Direction::Mid;
        Vector2 offset;
        FIELDS(EdgeInfo, location, direction, offset);
    };

    /// Makes it when the scene has none.
    static Ref<CompToolTipManager> Instance();

    /// An item that the table lacks leaves the texts as they were. While it is open, the button's clicks go nowhere.
    void OpenTooltip(Ref<Button> button, int32_t itemId, Ref<GameObject> icon, bool delay);
    void OpenTooltip(std::string_view nameId, std::string_view descId, Ref<GameObject> icon);
    /// Opens the last one again, or closes it.
    void SetActiveToolTip(bool isActive);

    void OnAwake() override;
    void OnFrame() override;
    void OnDisable() override { GiveClickBack(); }

private:
    void Open(Ref<Button> button, Ref<GameObject> icon, bool delay);
    void GiveClickBack();
    Routine CR_Show();
    void SetToolTipPos() const;

    Ref<GameObject> toolTip;  // with a CanvasGroup, and its pivot in the middle
    std::vector<EdgeInfo> edgeInfos;
    Ref<Label> itemNameText, itemDescText;
    Ref<GameObject> itemDescGo;
    float delayTime = 1.25f;  // real seconds

    Ref<GameObject> _icon;
    bool _delay = false;
    std::optional<double> _activeTime;  // of the opening that is still to come
    Ref<Button> _itemButton;
    std::optional<Event<>> _itemButtonEvent;  // its click, while that is taken away

    FIELDS(CompToolTipManager, toolTip, edgeInfos, itemNameText, itemDescText, itemDescGo, delayTime);
};
NAMES(CompToolTipManager::Location, Top, Mid, Bottom);
NAMES(CompToolTipManager::Direction, Left, Mid, Right);
