/*
 * Holds a label with the touch input while enabled. The object's name is stored at that moment, so
 * a later rename cannot keep the label from being removed.
 */
#include "client/reserve/game/JDisallowUIInput.h"

#include <algorithm>

#include "client/DOduradira/Services/JTouchInput.h"

COMPONENT(JDisallowUIInput);

void JDisallowUIInput::OnEnable() {
    _label = Object().name;
    if (!JTouchInput::IsNull()) JTouchInput::Instance()->Add_DisallowUIInputLabel(_label);
}

void JDisallowUIInput::OnDisable() {
    if (!JTouchInput::IsNull()) JTouchInput::Instance()->Remove_DisallowUIInputLabel(_label);
}
