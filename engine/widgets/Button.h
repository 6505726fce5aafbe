#pragma once

#include "engine/canvas/Widget.h"

class Button : public Control {
public:
    Event<> onClick;
    Event<> onRefused;  // a tap while it is not interactable, so that somebody can say why

    /// Before the onClick of each that has a sound, for whoever plays it.
    static const Event<>& OnAnySounds();

    /// Without one: the words of its name, if it is no list's item. An id is replaced as a label's text is.
    std::string caption;
    float letterSize = 0;  // of the caption; 0: as the look says
    std::string icon;
    std::string look = "button_cream";  // a surface; "" draws nothing, and a round one only the icon
    Color color;
    bool hasCaption = true, hasSound = true;
    float secondLine = 0;  // the height that the caption leaves to its children, below it

    /// A finger has gone down on it and is still over it.
    bool IsPressed() const { return _isHeld && _isUnderFinger && interactable; }

    /// The words that it shows.
    const std::string& ShownCaption() const;

    Vector2 WantedSize(float width = 0) const override;
    void Draw(const Pen& pen) override;
    void OnAwake() override;
    void OnLateFrame() override;
    void OnDisable() override;
    void OnPointerDown(const Pointer& pointer) override;
    void OnPointerUp(const Pointer& pointer) override;
    void OnPointerEnter(const Pointer& pointer) override;
    void OnPointerExit(const Pointer& pointer) override;
    void OnPointerClick(const Pointer& pointer) override;

    FIELDS(Button, onClick, onRefused, caption, letterSize, icon, look, color, hasCaption, hasSound, secondLine);

private:
    TextStyle StyleOn(std::string_view surface) const;
    void DrawContent(const Pen& pen, Rect room, std::string_view surface) const;

    bool _isHeld = false, _isUnderFinger = false;
    int32_t _finger = 0;
    float _sunk = 0;    // of the way down, in time
    float _rising = 0;  // what is left of the way up, in time
    mutable std::string _name, _wordsOfName;
};
