#include "client/ui/framework/Screen.h"

void Toast(std::string text, ToastLook look, float seconds) {
    JPop::Instance()->PopMessageRise({.message = std::move(text), .bgType = look, .lifeTime = seconds});
}

InputHold::InputHold(std::string label) : _label(std::move(label)), _waiting(JPop::Instance()->Waiting()) {
    _waiting->Hold(_label);
}

InputHold::~InputHold() {
    if (_waiting && _waiting->IsRunning()) _waiting->Release(_label);
}
