/*
 * Takes the player's typing into a text. Select makes the field the one typist of Input; from then
 * on OnTyped and OnKey edit through Replace and Set, until End gives the place up after a submit,
 * the back key, a press elsewhere or a disabling. LineWidth and TypedStyle are shared by clicks,
 * cursor moves and drawing, so that all three mean the same spot in the text.
 */
#include "engine/widgets/InputField.h"

#include <algorithm>

#include "engine/canvas/Painter.h"
#include "engine/device/Clipboard.h"
#include "engine/draw/Text.h"
#include "engine/objects/Time.h"
#include "engine/widgets/Caption.h"

COMPONENT(InputField);

namespace {

constexpr float kCursorWidth = 2;

TextStyle TypedStyle(TextLook look = TextLook::Sentence) {
    TextStyle style = TextStyle::Of(look);
    style.hasMarkup = false;
    return style;
}

/// The byte after so many letters.
size_t AfterLetters(std::string_view text, int32_t count) {
    size_t position = 0;
    for (; count > 0 && position < text.size(); --count) position = Text::NextPosition(text, position);
    return position;
}

int32_t CountLetters(std::string_view text) {
    int32_t count = 0;
    for (size_t position = 0; position < text.size(); position = Text::NextPosition(text, position)) ++count;
    return count;
}

/// What is pasted may hold anything.
std::string WithoutControls(std::string_view typed, bool keepsLineFeeds) {
    std::string clean;
    for (const char byte : typed) {
        if (byte == '\n' || byte == '\t') clean += byte == '\n' && keepsLineFeeds ? '\n' : ' ';
        // Without the cast, a signed char would make the bytes of letters beyond ASCII negative,
        // and they would be lost. A carriage return falls away here.
        if (static_cast<unsigned char>(byte) >= ' ' && byte != 0x7f) clean += byte;
    }
    return clean;
}

}  // namespace

Ref<InputField> InputField::Selected() { return Input::PresentTypist().As<InputField>(); }

void InputField::Select() {
    if (IsSelected() || !IsRunning()) return;
    if (const Ref<InputField> other = Selected()) other->Deselect();
    if (Selected() || !IsRunning()) return;  // the handlers of the other have decided otherwise
    Input::SetTypist(*this);
    _textBefore = text;
    MoveCursorToEnd();
    const Pen pen = detail::Painter().PenFor(Object());
    Window::StartTextInput(pen.OnScreen(pen.Whole()));
    onSelect.Raise();
}

void InputField::End(bool isCancelled) {
    if (!IsSelected()) return;
    // The place is given up before any event, so a handler that disables or deselects the field
    // finds End with nothing left to do.
    Input::SetTypist(nullptr);
    Window::StopTextInput();
    if (isCancelled) Set(_textBefore);
    onEnd.Raise(isCancelled);
}

void InputField::Submit() {
    // Handlers still find the field selected; if one of them ends it, the End below does nothing.
    onSubmit.Raise(text);
    End(false);
}

void InputField::Set(std::string newText) {
    if (newText == text) return;
    text = std::move(newText);
    onChange.Raise(text);
}

size_t InputField::Cursor() const {
    // Text set by code may be shorter than the distance, which gives 0, or may put the cursor
    // within a letter; the loop then steps over the following bytes of UTF-8 to the next letter.
    size_t position = text.size() - std::min(_afterCursor, text.size());
    while (position < text.size() && (text[position] & 0xc0) == 0x80) ++position;
    return position;
}

void InputField::MoveCursor(size_t position) {
    _afterCursor = text.size() - position;
    _lastStroke = Time::Unscaled();
}

void InputField::MoveCursorByLines(float count) {
    const TextStyle style = TypedStyle();
    const Vector2 place = Text::CaretPlace(text, style, LineWidth(), Cursor());
    // Half a line is added to aim at the middle of a line: -1 gives half a line above the caret's
    // top, 1 gives one and a half below it.
    MoveCursor(
        Text::PositionAt(text, style, LineWidth(), place + Vector2{0, (count + 0.5f) * Text::LineHeight(style)}));
}

void InputField::Replace(size_t from, size_t to, std::string_view with) {
    // The bytes after the replaced part stay, so the cursor can be set first and is right when
    // onChange is raised: putting XY for the b of abcd keeps 2 bytes behind the cursor, which then
    // stands after aXY.
    MoveCursor(to);
    Set(std::string(text).replace(from, to - from, with));
}

void InputField::OnTyped(std::string_view typed) {
    if (!IsInteractable()) return;
    const size_t cursor = Cursor();
    std::string clean = WithoutControls(typed, lines == Lines::Many);
    if (limit > 0) {  // counted with what stands before it, since an accent joins its letter
        // With a limit of 5, xyz typed in the middle of abcd has 5 - 2 = 3 letters for ab and
        // itself, so only x stays. A text already over the limit takes nothing in and loses
        // nothing.
        const size_t end = AfterLetters(text.substr(0, cursor) + clean, limit - CountLetters(text.substr(cursor)));
        clean.resize(end > cursor ? end - cursor : 0);
    }
    Replace(cursor, cursor, clean);
}

void InputField::OnKey(Key key) {
    // Back still works in a field that has been turned off, so that it can be left.
    if (key != Key::Back && !IsInteractable()) return;
    const size_t cursor = Cursor();
    switch (key) {
        case Key::Back: return End(true);
        case Key::Enter: return lines == Lines::Many ? OnTyped("\n") : Submit();
        case Key::Erase: return Replace(Text::PreviousPosition(text, cursor), cursor, "");
        case Key::Delete: return Replace(cursor, Text::NextPosition(text, cursor), "");
        case Key::Left: return MoveCursor(Text::PreviousPosition(text, cursor));
        case Key::Right: return MoveCursor(Text::NextPosition(text, cursor));
        case Key::Up: return MoveCursorByLines(-1);
        case Key::Down: return MoveCursorByLines(1);
        case Key::Home: return MoveCursor(0);
        case Key::End: return MoveCursorToEnd();
        case Key::Copy: return Clipboard::SetText(text);
        case Key::Cut: return Clipboard::SetText(text), Replace(0, text.size(), "");
        case Key::Paste: return OnTyped(Clipboard::Text());
        default: return;
    }
}

void InputField::OnPointerClick(const Pointer& pointer) {
    if (!IsInteractable()) return;
    if (!IsSelected()) return Select();
    MoveCursor(Text::PositionAt(text, TypedStyle(), LineWidth(), PlaceOf(pointer) - TextCorner()));
}

void InputField::OnAwake() {
    if (translateId) translateId(hint);
}

Vector2 InputField::WantedSize(float width) const {
    return {width > 0 ? width : 240, lines == Lines::One ? 48.f : 120.f};
}

Rect InputField::Room() const {
    const Rect room = Surfaces::ShapeOf("input").pad.Inside({0, 0, Object().Size().x, Object().Size().y});
    if (lines != Lines::One) return Borders{.top = 4, .bottom = 4}.Inside(room);
    const float height = Text::LineHeight(TypedStyle());
    return {room.x, room.Center().y - height / 2, room.width, height};
}

// A width of 0 means unbroken text, so a field of several lines keeps at least 1. The cursor's own
// width is left free at the end of a line.
float InputField::LineWidth() const { return lines == Lines::One ? 0 : std::max(Room().width - kCursorWidth, 1.f); }

Vector2 InputField::TextCorner() const { return Room().Corner() - _scrolled; }

void InputField::KeepCursorInSight() {
    const TextStyle style = TypedStyle();
    const Vector2 cursor = Text::CaretPlace(text, style, LineWidth(), Cursor());
    // The furthest scroll shows the end of the text, the least is the smallest that shows the
    // cursor. In a room of 100, a text of 150 with the cursor at its end scrolls to 52; moving the
    // cursor to 20 brings the scroll back to 20.
    const Vector2 furthest = Text::Measure(text, style, LineWidth()) + Vector2{kCursorWidth, 0} - Room().Size();
    const Vector2 least = cursor + Vector2{kCursorWidth, Text::LineHeight(style)} - Room().Size();
    _scrolled = {std::max({std::min({_scrolled.x, cursor.x, furthest.x}), least.x, 0.f}),
                 std::max({std::min({_scrolled.y, cursor.y, furthest.y}), least.y, 0.f})};
}

void InputField::Draw(const Pen& pen) {
    const bool isSelected = IsSelected();
    const TextStyle style = TypedStyle();
    const Rect room = Room();
    pen.Surface("input", pen.Whole(), LooksInteractable(pen) ? Color{} : Color::Hex(0xd9cfd4));
    if (text.empty())
        pen.Text(hint, TypedStyle(TextLook::Caption), room, lines == Lines::One ? Align::Left : Align::TopLeft);
    isSelected ? KeepCursorInSight() : void(_scrolled = {});

    const auto clipping = pen.Clip(Borders{-1, -4, -1, -4}.Inside(room));
    const Vector2 corner = TextCorner(), extent = Text::Measure(text, style, LineWidth());
    const bool isOneLine = lines == Lines::One;
    pen.Text(text, style, {corner.x, corner.y, isOneLine ? extent.x : LineWidth(), extent.y}, Align::TopLeft,
             isOneLine ? Fit::None : Fit::Lines);
    if (!isSelected || std::fmod(Time::Unscaled() - _lastStroke, 1) >= 0.6) return;
    const Vector2 cursor = corner + Text::CaretPlace(text, style, LineWidth(), Cursor());
    pen.Fill({cursor.x, cursor.y, kCursorWidth, Text::LineHeight(style)}, Color::Hex(0x4a2f4e));
}
