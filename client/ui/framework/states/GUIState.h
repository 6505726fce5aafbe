#pragma once

#include "client/ui/framework/states/GUIStateItems.h"

class ShortForm;

/// A recorded look of some objects. A template writes it as changes with commas between them. A name means the nearest
/// objects that have it, seen from the state's own object; without one it is that object:
///
///     lackState = lockIcon, -buyButton, price.color #e8566b, frame.picture ui/card_on
///
///     name, -name                                    shown, hidden
///     name.color, .picture, .letterSize              of its widget; `.look` for a button's picture
///     name.alpha, .interactable                      of its CanvasGroup; of its control
///     name.scale, .rotation, .layout                 the last is anchors, offset, size and pivot
///     name.enable Class, name.disable Class          its component of that class
struct GUIState {
    std::vector<GameObjectGUIStateItem> gameObjectStateItemArray;
    std::vector<RectTransformGUIStateItem> rectTransformGUIStateItemArray;
    std::vector<GraphicGUIStateItem> graphicStateItemArray;
    std::vector<CanvasGroupStateItem> canvasGroupStateItemArray;
    std::vector<SelectableGUIStateItem> selectableStateItemArray;
    std::vector<ComponentGUIStateItem> componentStateItemArray;

    /// List by list, in the order above.
    void Apply() const;
    void ReadShort(const ShortForm& written);

    FIELDS(GUIState, gameObjectStateItemArray, rectTransformGUIStateItemArray, graphicStateItemArray,
           canvasGroupStateItemArray, selectableStateItemArray, componentStateItemArray);
};
