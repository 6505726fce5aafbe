/*
 * Turns the short text of a state into typed lists of items, and applies those lists. ReadShort
 * cuts the text at its commas: an entry without a value shows or hides objects, and one with a
 * value becomes a Change for each object that its place names. Add then files the Change by its
 * property, trying the rectangle and the widget last, and fails at that place if nobody takes it.
 */
#include "client/ui/framework/states/GUIState.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Widget.h"
#include "engine/templates/ShortForm.h"

SHORT_FORM(GUIState);

namespace {

/// `price.color red`, for one of the objects that it names.
struct Change {
    Ref<GameObject> object;
    // Needed for failures only, so that the message points at the text that named the object.
    ShortForm place;
    // A view, so a Change must not outlive the text that is being read.
    std::string_view property;
    ShortForm value;

    template <class T> Ref<T> Target() const {
        const Ref<T> component = object->GetComponent<T>();
        if (!component) place.Fail("has no " + TypeName(typeid(T)));
        return component;
    }

    Ref<Component> NamedComponent() const {
        for (const auto& component : object->OwnedComponents()) {
            if (component->Class().Name() == value.Text()) return *component;
        }
        // Fail must not return, as there is no component to give back here.
        place.Fail("has no " + std::string(value.Text()));
    }
};

bool AddToRect(const Change& change, GUIState& state) {
    // Only the element that is written gets enabled, so Apply leaves the other two alone. A scale
    // and a rotation for one object become two items.
    RectTransformGUIStateItem item{change.object};
    if (change.property == "layout") {
        const auto layout = change.value.As<Layout>();
        item.positionElement = RectTransformGUIStateItem::PositionElement::Of(layout, layout.size);
    } else if (change.property == "rotation") {
        item.rotationElement = {true, change.value.As<Vector3>()};
    } else if (change.property == "scale") {
        item.scaleElement = {true, change.value.As(Vector3::kOne)};
    } else {
        return false;
    }
    state.rectTransformGUIStateItemArray.push_back(item);
    return true;
}

bool AddToGraphic(const Change& change, GUIState& state) {
    // useColor is true by default and has to be set outright, or a change of picture would also
    // repaint the widget. `picture` and `look` share one flag, since the kind of widget decides at
    // Apply which field receives the text.
    GraphicGUIStateItem item{.useColor = change.property == "color",
                             .useSprite = change.property == "picture" || change.property == "look",
                             .useFontSize = change.property == "letterSize"};
    // This comes before the search for a widget, so that an unknown property is reported as such
    // and not as a missing widget.
    if (!item.useColor && !item.useSprite && !item.useFontSize) return false;
    item.graphic = change.Target<Widget>();
    if (item.useColor) item.color = change.value.As<Color>();
    if (item.useSprite) item.sprite = change.value.As<std::string>();
    if (item.useFontSize) item.fontSize = change.value.As<int32_t>();
    state.graphicStateItemArray.push_back(item);
    return true;
}

void Add(const Change& change, GUIState& state) {
    if (change.property == "alpha") {
        state.canvasGroupStateItemArray.push_back({change.Target<CanvasGroup>(), change.value.As<float>()});
    } else if (change.property == "interactable") {
        state.selectableStateItemArray.push_back({change.Target<Control>(), change.value.As<bool>()});
    } else if (change.property == "enable" || change.property == "disable") {
        state.componentStateItemArray.push_back({change.NamedComponent(), change.property == "enable"});
    } else if (!AddToRect(change, state) && !AddToGraphic(change, state)) {
        change.place.Fail("has no " + std::string(change.property) + " that a state can set: see GUIState.h");
    }
}

}  // namespace

void GUIState::Apply() const {
    // Within a list the written order holds, so of two colors for one widget the later stays.
    for (const auto& item : gameObjectStateItemArray) item.Apply();
    for (const auto& item : rectTransformGUIStateItemArray) item.Apply();
    for (const auto& item : graphicStateItemArray) item.Apply();
    for (const auto& item : canvasGroupStateItemArray) item.Apply();
    for (const auto& item : selectableStateItemArray) item.Apply();
    for (const auto& item : componentStateItemArray) item.Apply();
}

void GUIState::ReadShort(const ShortForm& written) {
    *this = {};
    // The lists are already empty here, so `none` gives a state that changes nothing.
    if (written.Text() == "none") return;
    for (const ShortForm& one : written.Split(',')) {
        const auto [head, value] = one.CutAt(' ');
        const std::string_view name = head.Text();
        if (value.Text().empty()) {
            const bool hides = name.starts_with('-');
            // A true `hides` counts as 1, which drops the leading minus from the name.
            for (const Ref<GameObject>& object : head.With(name.substr(hides)).Objects()) {
                gameObjectStateItemArray.push_back({object, !hides});
            }
            continue;
        }
        // The last dot divides: `panel.icon.color` gives the place `panel.icon` and the property
        // `color`.
        const size_t dot = name.rfind('.');  // without one it speaks of the object that has the state
        const ShortForm place = head.With(dot == std::string_view::npos ? "." : name.substr(0, dot));
        // Without a dot, npos + 1 wraps to 0, so for `alpha 0.5` the whole name is the property.
        for (const Ref<GameObject>& object : place.Objects()) Add({object, place, name.substr(dot + 1), value}, *this);
    }
}
