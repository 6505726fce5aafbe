/*
 * Carries out the single changes of a state on their targets, and converts between a layout and a
 * recorded position. Of records an axis in both ways, as margins and as place and size, and
 * LayoutWithin picks one of them by the anchors. The parts of an item have their own flags, so an
 * Apply touches only what was recorded for it.
 */
#include "client/ui/framework/states/GUIStateItems.h"

#include "client/DOduradira/Services/JResources.h"
#include "engine/Widgets.h"

using PositionElement = RectTransformGUIStateItem::PositionElement;

void GameObjectGUIStateItem::Apply() const {
    if (go) go->SetActive(isActive);
}

PositionElement PositionElement::Of(const Layout& layout, Vector2 size) {
    // The offset is where the pivot lies. With offset 5, size -30 and pivot 0.5 the corners are 20
    // and -10; right and top are negated to count inwards, which makes the margins 20 and 10.
    const Vector2 lowerLeft = layout.offset - layout.size * layout.pivot, upperRight = lowerLeft + layout.size;
    return {.enabled = true,
            .left = lowerLeft.x,
            .right = -upperRight.x,
            .top = -upperRight.y,
            .bottom = lowerLeft.y,
            .posX = layout.offset.x,
            .posY = layout.offset.y,
            .width = size.x,
            .height = size.y,
            .anchorMin = layout.anchors.Corner(),
            .anchorMax = layout.anchors.Corner() + layout.anchors.Size(),
            .pivot = layout.pivot};
}

Layout PositionElement::LayoutWithin(Vector2 parentSize) const {
    const Vector2 span = anchorMax - anchorMin;
    Layout layout{{anchorMin.x, anchorMin.y, span.x, span.y}, {posX, posY}, {width, height}, pivot};
    // The recorded width is the full one, but a layout's size is what comes on top of the anchored
    // part. In a parent 400 wide with a span of 0.5, a width of 250 leaves 50.
    layout.size -= parentSize * span;
    if (IsStretchedHorizontally()) {
        // Reverses Of: the margins 20 and 10 give the size -30 and, with pivot 0.5, the offset 5.
        layout.size.x = -left - right;
        layout.offset.x = left + layout.size.x * pivot.x;
    }
    if (IsStretchedVertically()) {
        layout.size.y = -bottom - top;
        layout.offset.y = bottom + layout.size.y * pivot.y;
    }
    return layout;
}

void PositionElement::SetMode(Mode mode) {
    // A number outside the enum leaves the anchors as they are.
    if (mode < Mode::Point || mode > Mode::Stretch) return;
    // Rests on the order of Mode, as GetMode does: Vertical is 2 and Stretch is 3, so both are
    // tall.
    const bool isWide = mode == Mode::Horizontal || mode == Mode::Stretch, isTall = mode >= Mode::Vertical;
    anchorMin = {isWide ? 0 : 0.5f, isTall ? 0 : 0.5f};
    anchorMax = Vector2{1, 1} - anchorMin;
}

void RectTransformGUIStateItem::GetPositionElement() {
    // Of switches the element on, so the flag is kept and put back: taking the rectangle does not
    // decide whether it is applied.
    const bool isEnabled = positionElement.enabled;
    positionElement = PositionElement::Of(rectTransform->GetLayout(), rectTransform->Size());
    positionElement.enabled = isEnabled;
}

void RectTransformGUIStateItem::Apply() const {
    if (!rectTransform) return;
    if (positionElement.enabled) {
        // The parent is measured now and not when recording, so the width and height come out
        // right in a parent that has changed its size.
        const Ref<GameObject> parent = rectTransform->Parent();
        rectTransform->SetLayout(positionElement.LayoutWithin(parent ? parent->Size() : Vector2()));
        rectTransform->isPlacedByHand = true;
    }
    if (rotationElement.enabled) rectTransform->SetLocalRotation(Quaternion::Euler(rotationElement.euler));
    if (scaleElement.enabled) rectTransform->SetLocalScale(scaleElement.localScale);
}

void GraphicGUIStateItem::Apply() const {
    if (!graphic) return;
    // T is deduced from the field alone, and the value converts to it. A widget of another kind is
    // skipped, which lets the calls below try one kind after another.
    const auto set = [this]<class Kind, class T>(bool isUsed, T Kind::* field, const std::type_identity_t<T>& value) {
        Kind* widget = graphic->As<Kind>();
        if (!isUsed || !widget) return;
        widget->*field = value;
        widget->MarkGiven(&(widget->*field));  // so the automatic layout suggests nothing else
    };
    set(useColor, &Image::color, color);
    set(useColor, &RawImage::color, color);
    set(useColor, &Label::color, color);
    set(useColor, &Button::color, color);
    set(useSprite, &Image::picture, sprite);
    set(useSprite, &Button::look, sprite);
    set(useFontSize, &Label::letterSize, float(fontSize));
    if (RawImage* image = graphic->As<RawImage>(); image && useSprite) image->ShowNamed(sprite);
}

void CanvasGroupStateItem::Apply() const {
    if (canvasGroup) canvasGroup->alpha = alpha;
}

void SelectableGUIStateItem::Apply() const {
    if (selectable) selectable->interactable = interactable;
}

void ComponentGUIStateItem::Apply() const {
    if (component) component->SetEnabled(enabled);
}

void RawImageStateItem::Apply() const {
    if (!graphic) return;
    // The old name has to be read before ShowNamed replaces it.
    JResources::Instance()->Release(graphic->ShownName());
    graphic->ShowNamed(JResources::LoadTexture(name));
}
