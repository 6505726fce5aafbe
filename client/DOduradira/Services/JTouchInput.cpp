#include "client/DOduradira/Services/JTouchInput.h"

#include <algorithm>

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/Pop/JPop.h"
#include "engine/device/Application.h"
#include "engine/values/Strings.h"
#include "engine/view/Camera.h"

COMPONENT(JTouchInput, -100);  // before those who read the fingers

JTouchInput::JTouchInput() : emulatesTouches(Application::IsEditor()) {}

void JTouchInput::OnCreated() {
    Input::SetCanvasInput(true);  // a reset turns it off
    Set_RayHitLayer(raycastHitLayer);
    _lastAnyInputRealTime = Time::Real();
    Refresh_UIInput();
}

void JTouchInput::OnFrame() {
    if (Input::WasReleased(Key::Back)) HandleBackKey();
    if (!std::exchange(_isSkipThisFrame, false)) UpdateFingers();
}

// Locks

void JTouchInput::Refresh_UIInput() { blockUI->SetActive(!AllowUIInput()); }

void JTouchInput::Add_DisallowUIInputLabel(std::string_view label) {
    _disallowUILabels.Add(label);
    Refresh_UIInput();
}

void JTouchInput::Remove_DisallowUIInputLabel(std::string_view label) {
    _disallowUILabels.Remove(label);
    Refresh_UIInput();
}

void JTouchInput::ClearAll_DisallowUIInputLabel() {
    _disallowUILabels.clear();
    Refresh_UIInput();
}

void JTouchInput::Add_ForceAllowUIInputLabel(std::string_view label) {
    _forceAllowUILabels.Add(label);
    Refresh_UIInput();
}

void JTouchInput::Remove_ForceAllowUIInputLabel(std::string_view label) {
    _forceAllowUILabels.Remove(label);
    Refresh_UIInput();
}

void JTouchInput::ClearAll_ForceAllowUIInputLabel() {
    _forceAllowUILabels.clear();
    Refresh_UIInput();
}

void JTouchInput::Add_DisallowRayInputLabel(std::string_view label) {
    if (_disallowRayLabels.Add(label)) _isSkipThisFrame = true;
}

void JTouchInput::Remove_DisallowRayInputLabel(std::string_view label) {
    _disallowRayLabels.Remove(label);
    _isSkipThisFrame = true;
}

void JTouchInput::ClearAll_DisallowRayInputLabel() {
    _disallowRayLabels.clear();
    _isSkipThisFrame = true;
}

std::vector<std::string> JTouchInput::DisallowUIInputArray() const {
    return {_disallowUILabels.begin(), _disallowUILabels.end()};
}

std::string JTouchInput::HeldBy() const { return Join(_disallowUILabels, ", "); }

std::vector<std::string> JTouchInput::DisallowRayInputArray() const {
    return {_disallowRayLabels.begin(), _disallowRayLabels.end()};
}

// The back key

void JTouchInput::Remove_OnBackButtonClickedEvent(const Callback<>& handler) {
    if (const auto found = std::ranges::find(_backHandlers, handler); found != _backHandlers.end()) {
        _backHandlers.erase(found);
    }
}

void JTouchInput::HandleBackKey() {
    if (OfferBackKeyToPopups()) return;
    std::erase_if(_backHandlers, [](const Callback<>& handler) { return !handler; });
    const bool canAsk = JKernel::Instance() && !JPop::IsNull();  // not after a start that has failed
    if (_backHandlers.empty() && canAsk) return JKernel::Instance()->GameQuitPopWindow();
    if (_backHandlers.empty() || !AllowUIInput()) return;

    const Callback<> handler = _backHandlers.back();
    try {
        handler();
    } catch (const std::exception&) {
        // As designed: the next one is asked from now on, and nobody is told.
        Remove_OnBackButtonClickedEvent(handler);
    }
}

bool JTouchInput::OfferBackKeyToPopups() const {
    const Ref<JPop> pop = JPop::Instance();
    if (!pop) return false;
    if (pop->IsPopWindowShow()) {
        if (AllowUIInput()) pop->PopWindowCloseByCancel();
    } else if (pop->IsPopInputShow()) {
        pop->PopInputCloseByCancel();
    } else {
        return pop->ClosePopup();
    }
    return true;
}
