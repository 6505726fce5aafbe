#pragma once

#include "engine/Component.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Widget.h"

class RawImage;

// What a GUIState is made of: each has Apply, which does nothing once its target is gone.

struct GameObjectGUIStateItem {
    Ref<GameObject> go;
    bool isActive = true;

    void Apply() const;
    FIELDS(GameObjectGUIStateItem, go, isActive);
};

struct RectTransformGUIStateItem {
    /// Along an axis whose anchors span the whole parent its margins count, along any other its place and size.
    struct PositionElement {
        enum class Mode { Point, Horizontal, Vertical, Stretch };  // what is stretched

        bool enabled = false;
        float left = 0, right = 0, top = 0, bottom = 0;
        float posX = 0, posY = 0, width = 0, height = 0;
        Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};

        static PositionElement Of(const Layout& layout, Vector2 size);
        Layout LayoutWithin(Vector2 parentSize) const;

        bool IsStretchedHorizontally() const { return anchorMin.x == 0 && anchorMax.x == 1; }
        bool IsStretchedVertically() const { return anchorMin.y == 0 && anchorMax.y == 1; }
        Mode GetMode() const { return Mode(IsStretchedHorizontally() + 2 * IsStretchedVertically()); }
        void SetMode(Mode mode);

        FIELDS(PositionElement, enabled, left, right, top, bottom, posX, posY, width, height, anchorMin, anchorMax,
               pivot);
    };
    struct RotationElement {
        bool enabled = false;
        Vector3 euler;  // degrees
        FIELDS(RotationElement, enabled, euler);
    };
    struct ScaleElement {
        bool enabled = false;
        Vector3 localScale = Vector3::kOne;
        FIELDS(ScaleElement, enabled, localScale);
    };

    Ref<GameObject> rectTransform;
    PositionElement positionElement;
    RotationElement rotationElement;
    ScaleElement scaleElement;

    /// Takes the rectangle as it is now.
    void GetPositionElement();
    void Apply() const;
    FIELDS(RectTransformGUIStateItem, rectTransform, positionElement, rotationElement, scaleElement);
};

struct GraphicGUIStateItem {
    Ref<Widget> graphic;
    bool useColor = true;
    Color color;
    bool useSprite = false;
    std::string sprite;  // an image's picture, or a button's look; "" is none
    bool useFontSize = false;
    int32_t fontSize = 24;

    void Apply() const;
    FIELDS(GraphicGUIStateItem, graphic, useColor, color, useSprite, sprite, useFontSize, fontSize);
};

struct CanvasGroupStateItem {
    Ref<CanvasGroup> canvasGroup;
    float alpha = 1;

    void Apply() const;
    FIELDS(CanvasGroupStateItem, canvasGroup, alpha);
};

struct SelectableGUIStateItem {
    Ref<Control> selectable;
    bool interactable = true;

    void Apply() const;
    FIELDS(SelectableGUIStateItem, selectable, interactable);
};

struct ComponentGUIStateItem {
    Ref<Component> component;
    bool enabled = true;

    void Apply() const;
    FIELDS(ComponentGUIStateItem, component, enabled);
};

/// Loads a picture in place of the one that it releases. No GUIState holds these.
struct RawImageStateItem {
    Ref<RawImage> graphic;
    std::string name;

    void Apply() const;
    FIELDS(RawImageStateItem, graphic, name);
};
