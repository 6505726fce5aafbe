#pragma once

#include "engine/canvas/Widget.h"
#include "engine/input/Input.h"

enum class Lines {
    One,     // Enter submits
    Submit,  // the text breaks into lines, and Enter submits
    Many,    // Enter begins a line
};
NAMES(Lines, One, Submit, Many);

class InputField : public Control, public Typist {
public:
    Event<> onSelect;
    Event<std::string> onChange, onSubmit;  // onChange tells what the player does, and Set
    Event<bool> onEnd;                      // true: cancelled by the back key, which brings the old text back

    std::string text, hint;
    int32_t limit = 0;  // of letters that can be typed; 0: none
    Lines lines = Lines::One;

    /// Where the keyboard writes.
    static Ref<InputField> Selected();
    bool IsSelected() const { return Selected().Get() == this; }
    /// With the cursor at the end.
    void Select();
    void Deselect() { End(false); }

    /// Tells onChange, if it differs, before it returns.
    void Set(std::string newText);
    /// The byte before which the cursor stands.
    size_t Cursor() const;
    void MoveCursorToEnd() { MoveCursor(text.size()); }

    Vector2 WantedSize(float width = 0) const override;
    void OnAwake() override;
    void Draw(const Pen& pen) override;
    void OnDisable() override { End(false); }
    void OnPointerClick(const Pointer& pointer) override;
    void OnTyped(std::string_view typed) override;
    void OnKey(Key key) override;
    void OnPressElsewhere() override { End(false); }

    FIELDS(InputField, onSelect, onChange, onSubmit, onEnd, text, hint, limit, lines);

private:
    void End(bool isCancelled);
    void Submit();
    void Replace(size_t from, size_t to, std::string_view with);
    void MoveCursor(size_t position);
    void MoveCursorByLines(float count);
    Rect Room() const;
    float LineWidth() const;
    Vector2 TextCorner() const;
    void KeepCursorInSight();

    std::string _textBefore;
    size_t _afterCursor = 0;  // bytes; counted from the end, so that it stays there when code sets the text
    double _lastStroke = 0;   // the cursor blinks from then on
    Vector2 _scrolled;
};
