#pragma once

#include "engine/canvas/Widget.h"

/// One of several options. A tap opens their list over everything else.
class DropDown : public Control {
public:
    Event<int32_t> onChange;
    Event<> onOpen, onClose;  // before the list is made, and before it goes
    std::vector<std::string> options;
    std::vector<std::string> icons;     // of the options that have one
    std::vector<std::string> captions;  // on the field, for options that read otherwise there

    /// The index of an option; 0 when there is none.
    int32_t Value() const { return Allowed(value); }
    /// Tells onChange, if it differs, before it returns.
    void Set(int32_t index);
    void SetSilently(int32_t index) { value = Allowed(index); }

    /// The list is a canvas of its own called "DropDownList", with the buttons "option0", "option1" and so on.
    void Open();
    void Close();
    bool IsOpen() const { return bool(_list); }

    Vector2 WantedSize(float width = 0) const override;
    void Draw(const Pen& pen) override;
    void OnDisable() override { Close(); }
    void OnPointerClick(const Pointer& pointer) override;

private:
    int32_t Allowed(int32_t index) const;
    std::string_view IconOf(int32_t index) const;
    std::string_view CaptionOf(int32_t index) const;
    void FillOption(GameObject& cell, int32_t index);

    int32_t value = 0;
    Ref<GameObject> _list;

    FIELDS(DropDown, onChange, onOpen, onClose, options, icons, captions, value);
};
