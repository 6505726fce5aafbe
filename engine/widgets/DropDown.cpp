#include "engine/widgets/DropDown.h"

#include <algorithm>

#include "engine/widgets/Button.h"
#include "engine/widgets/CellList.h"

COMPONENT(DropDown);

namespace {

constexpr float kOptionHeight = 52, kGap = 4, kPadding = 12, kScreenMargin = 8;
constexpr float kMostOptionsSeen = 5.5f;
constexpr float kArrowSize = 26;

/// Below the field, or above it where there is more room; as a Pen of the whole screen counts.
Rect PlaceOfList(Rect field, size_t optionCount) {
    const Vector2 screen = Screen::Size();
    const float wanted = std::min(float(optionCount), kMostOptionsSeen) * (kOptionHeight + kGap) - kGap + 2 * kPadding;
    const float below = field.y - kScreenMargin, above = screen.y - field.y - field.height - kScreenMargin;
    const bool opensDown = below >= wanted || below >= above;
    const float height = std::min(wanted, opensDown ? below : above), width = std::max(field.width, 200.f);
    const float top = opensDown ? screen.y - field.y : screen.y - field.y - field.height - height;
    return {std::max(std::min(field.x, screen.x - width), 0.f), top, width, height};
}

}  // namespace

int32_t DropDown::Allowed(int32_t index) const { return std::max(std::min(index, int32_t(options.size()) - 1), 0); }

std::string_view DropDown::IconOf(int32_t index) const {
    return size_t(index) < icons.size() ? std::string_view(icons[size_t(index)]) : "";
}

std::string_view DropDown::CaptionOf(int32_t index) const {
    return size_t(index) < captions.size() ? captions[size_t(index)] : options[size_t(index)];
}

void DropDown::Set(int32_t index) {
    const int32_t before = Value();
    SetSilently(index);
    if (value != before) onChange.Raise(value);
}

void DropDown::Open() {
    if (IsOpen() || options.empty() || !IsRunning()) return;
    onOpen.Raise();
    if (IsOpen() || !IsRunning()) return;
    _list = GameObject::Create("DropDownList");
    if (const Ref<Canvas> canvas = Canvas::TopOf(Object())) _list->layer = canvas->Object().layer;
    _list->AddComponent<Canvas>()->order = INT32_MAX;
    _list->AddComponent<PointerTrigger>()->onClick.Add(this, &DropDown::Close);

    const Ref<CellList> cells = GameObject::Create("options", _list)->AddComponent<CellList>();
    SetPlaceInParent(cells->Object(), PlaceOfList(Canvas::RectOf(Object()), options.size()));
    cells->look = "paper";
    cells->padding = kPadding;
    cells->gap = kGap;
    cells->cellSize = {0, kOptionHeight};
    cells->hasThumb = float(options.size()) > kMostOptionsSeen;
    const Ref<GameObject> option = GameObject::Create("option", cells->Object());
    option->AddComponent<Button>();
    cells->Show(option, int32_t(options.size()), [this](GameObject& cell, int32_t index) { FillOption(cell, index); });
    cells->ScrollTo(Value() - 2);
}

void DropDown::FillOption(GameObject& cell, int32_t index) {
    Button& button = *cell.GetComponent<Button>();
    cell.name = "option" + std::to_string(index);
    button.caption = size_t(index) < options.size() ? options[size_t(index)] : "";
    button.hasCaption = !button.caption.empty();
    button.icon = IconOf(index);
    button.look = index == Value() ? "card_on" : "card";
    button.onClick.Clear();
    button.onClick.Add(this, [this, index] {
        Close();
        Set(index);
    });
}

void DropDown::Close() {
    const Ref<GameObject> list = std::exchange(_list, nullptr);
    if (!list) return;
    onClose.RaiseGuarded();
    DestroyNow(list);
}

Vector2 DropDown::WantedSize(float width) const { return {width > 0 ? width : 240, 48}; }

void DropDown::Draw(const Pen& pen) {
    pen.Surface("input", pen.Whole(), LooksInteractable(pen) ? Color{} : Color::Hex(0xd9cfd4));
    Rect room = Surfaces::ShapeOf("input").pad.Inside(pen.Whole());
    room.width -= kArrowSize;
    pen.Icon(IsOpen() ? "arrow_up" : "arrow_down", {room.x + room.width, room.y, kArrowSize, room.height});
    if (options.empty()) return;
    if (const std::string_view icon = IconOf(Value()); !icon.empty()) {
        pen.Icon(icon, {room.x, room.y, kArrowSize, room.height});
        room = Borders{.left = kArrowSize + 6}.Inside(room);
    }
    pen.Text(CaptionOf(Value()), TextStyle::Of(TextLook::Sentence), room, Align::Left);
}

void DropDown::OnPointerClick(const Pointer&) {
    if (IsInteractable()) Open();
}
