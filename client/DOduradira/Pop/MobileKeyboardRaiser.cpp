#include "client/DOduradira/Pop/MobileKeyboardRaiser.h"

#include <cmath>

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Util/Scene/TransformExtension.h"
#include "engine/Widgets.h"
#include "engine/values/Format.h"

COMPONENT(MobileKeyboardRaiser);

namespace {

constexpr float kShareOfWayPerFrame = 0.25f;
constexpr float kNear = 0.5f;  // units
constexpr int32_t kStableFrames = 3;
constexpr Color kTooLong{1, 0.35f, 0.4f};  // a red that can be read on dark glass

}  // namespace

void MobileKeyboardRaiser::OnAwake() {
    CompGUIPop::OnAwake();
    if (!rootToMove) rootToMove = Object();
    _originPos = rootToMove->GetLayout().offset;
    ShowText("");
}

void MobileKeyboardRaiser::Set(Ref<InputField> inputField, int32_t maxByte, int32_t sortOrder) {
    if (_field) StopHearing(*_field);
    _field = inputField;
    _maxByte = maxByte;
    Object().GetComponentInParent<Canvas>(Search::AlsoInactive)->order = sortOrder;
    if (_field) {
        ShowText(_field->text);
        Hear(*_field);
    }
    _isSet = true;
    if (IsRunning()) OnEnable();
}

void MobileKeyboardRaiser::Init() {
    ShowText("");
    if (!_field) return;
    _field->onSelect.Clear();
    _field->onChange.Clear();
    _field->onSubmit.Clear();
    _field->onEnd.Clear();
    Hear(*_field);
}

void MobileKeyboardRaiser::Hear(InputField& field) {
    field.onSelect.Add(this, &MobileKeyboardRaiser::OnSelect);
    field.onChange.Add(this, &MobileKeyboardRaiser::OnChange);
    field.onEnd.Add(this, &MobileKeyboardRaiser::OnEndEdit);
}

/// Or its end, which comes when the next field is selected, would be taken for the end of that one.
void MobileKeyboardRaiser::StopHearing(InputField& field) {
    field.onSelect.Remove({this, &MobileKeyboardRaiser::OnSelect});
    field.onChange.Remove({this, &MobileKeyboardRaiser::OnChange});
    field.onEnd.Remove({this, &MobileKeyboardRaiser::OnEndEdit});
}

void MobileKeyboardRaiser::OnEnable() {
    if (!_isSet) return;
    _originPos = rootToMove->GetLayout().offset;
    if (!_lifting) _lifting = StartRoutine(CR_Lift());
}

void MobileKeyboardRaiser::OnDisable() {
    if (rootToMove) SetAnchoredPosition(rootToMove, _originPos);
    _forceLift = false;
    _cooldownEnd = 0;
    if (!JPop::IsNull()) JPop::Instance()->InitInputKeyBoardPop();
}

void MobileKeyboardRaiser::OnSelect() {
    if (!IsCoolingDown()) _forceLift = true;
}

/// Others who hear it may have changed the field since.
void MobileKeyboardRaiser::OnChange(const std::string&) { ShowText(_field->text); }

void MobileKeyboardRaiser::ShowText(const std::string& text) {
    inputText->text = text;
    inputTextByte->text = Format("{0}/{1} Byte", {int32_t(text.size()), _maxByte});
    inputTextByte->color = std::cmp_greater(text.size(), _maxByte) ? kTooLong : Color{};
}

void MobileKeyboardRaiser::OnEndEdit() {
    if (!_field || _field->lines == Lines::Many) return;
    CollapseKeyboardAndUnfocus();
    StartSelectCooldown();
}

void MobileKeyboardRaiser::CollapseKeyboardAndUnfocus() {
    _forceLift = false;
    if (_field) _field->Deselect();
}

/// Each time the panel has come to rest up there, the field is selected anew, which keeps the keyboard open.
Routine MobileKeyboardRaiser::CR_Lift() {
    for (int32_t stableFrames = 0;;) {
        co_await EndOfFrame();
        const bool isWanted = _forceLift || !onlyWhenInputSelected || InputField::Selected();
        const float wayLeft = MoveTowards(isWanted ? Screen::Size().y * 2 / 3 + padding : 0);
        stableFrames = isWanted && _field && wayLeft <= kNear ? stableFrames + 1 : 0;
        if (stableFrames < kStableFrames) continue;
        co_await NextFrame();
        if (_field && !IsCoolingDown()) {
            const bool wasSelected = _field->IsSelected();
            _field->Select();
            if (!wasSelected) _field->MoveCursorToEnd();
        }
        stableFrames = 0;
        _forceLift = false;
    }
}

float MobileKeyboardRaiser::MoveTowards(float targetY) {
    Vector2 place = rootToMove->GetLayout().offset;
    place += (Vector2{_originPos.x, targetY} - place) * kShareOfWayPerFrame;
    SetAnchoredPosition(rootToMove, place);
    return std::abs(targetY - place.y);
}
