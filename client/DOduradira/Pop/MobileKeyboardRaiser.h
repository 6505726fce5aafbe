#pragma once

#include "client/ui/framework/CompGUIPop.h"
#include "engine/input/PassingCover.h"

class InputField;
class Label;

/// Shows a copy of what is typed, with its size in bytes, where the keyboard on the screen does not hide it.
class MobileKeyboardRaiser : public CompGUIPop, public PassingCover {
public:
    void Set(Ref<InputField> inputField, int32_t maxByte = 0, int32_t sortOrder = 1000);
    /// Becomes the only one who hears the field.
    void Init();
    /// For so many real seconds the field is not selected again.
    void StartSelectCooldown(float seconds = 0.25f) { _cooldownEnd = Time::Real() + seconds; }
    void CollapseKeyboardAndUnfocus();

    void OnAwake() override;
    // In place of the base's: it is in no list of open popups, takes no back key of its own and raises no OnClose.
    void OnEnable() override;
    void OnDisable() override;

private:
    void Hear(InputField& field);
    void StopHearing(InputField& field);
    void OnSelect();
    void OnChange(const std::string& typed);
    void ShowText(const std::string& text);
    void OnEndEdit();
    Routine CR_Lift();
    float MoveTowards(float targetY);
    bool IsCoolingDown() const { return Time::Real() < _cooldownEnd; }

    Ref<GameObject> rootToMove;
    float padding = 20;  // units above two thirds of the screen
    bool onlyWhenInputSelected = true;
    Ref<Label> inputText, inputTextByte;

    Ref<InputField> _field;
    int32_t _maxByte = 0;
    Vector2 _originPos;
    RoutineHandle _lifting;
    double _cooldownEnd = 0;
    bool _isSet = false, _forceLift = false;

    FIELDS(MobileKeyboardRaiser, rootToMove, padding, onlyWhenInputSelected, inputText, inputTextByte);
};
