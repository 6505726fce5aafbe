#include "client/DOduradira/Pop/JPopWaiting.h"

#include <algorithm>

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Pop/PopLocks.h"
#include "client/DOduradira/Pop/PopParts.h"
#include "engine/canvas/Canvas.h"

COMPONENT(JPopWaiting);

namespace {

constexpr float kFadeDuration = 0.15f;  // real seconds
/// Before his eyes: neither in the background nor by the game's clock, which stands still behind some windows.
constexpr double kUnseenTime = 1;
constexpr PopLocks kLocks{.blocksWorld = true, .blocksUI = true};

}  // namespace

void JPopWaiting::Show(Request request) {
    kLocks.Set(Class().Name());
    StopAllRoutines();
    const float duration = request.immediately || _isShow ? 0 : kFadeDuration;
    _isShow = true;
    _isClosing = false;
    nestedCanvasGroup->alpha = bgImage->color.a = 0;
    bgImage->catchesTouch = request.blockRaycasts;
    WaitingGo->SetActive(true);
    StartRoutine(CR_Show(std::move(request), duration));
}

Routine JPopWaiting::CR_Show(Request request, float duration) {
    const auto darken = [&](float share) {
        if (request.showLodingProgress) nestedCanvasGroup->alpha = share;
        bgImage->color.a = share * request.bgAlpha;
    };
    const double shown = Time::Unscaled();
    co_await Until([=] { return Time::Unscaled() >= shown + kUnseenTime; });
    const double start = Time::Real();
    while (Time::Real() < start + duration) {
        darken(float(Time::Real() - start) / duration);
        co_await NextFrame();
    }
    darken(1);
    co_await NextFrame();
    co_await NextFrame();
    request.onDark();
}

void JPopWaiting::Close(bool isImmediate) {
    PopLocks::Release(Class().Name());
    _closesWithHolds = false;
    if (!_isShow || (_isClosing && !isImmediate)) return;
    StopAllRoutines();
    if (isImmediate) return Vanish();
    _isClosing = true;
    StartRoutine(CR_Close());
}

Routine JPopWaiting::CR_Close() {
    const float sign = nestedCanvasGroup->alpha, darkness = bgImage->color.a;
    for (const double end = Time::Real() + kFadeDuration; Time::Real() < end; co_await NextFrame()) {
        const float left = float(end - Time::Real()) / kFadeDuration;
        nestedCanvasGroup->alpha = sign * left;
        bgImage->color.a = darkness * left;
    }
    Vanish();
}

void JPopWaiting::Vanish() {
    nestedCanvasGroup->alpha = bgImage->color.a = 0;
    WaitingGo->SetActive(false);
    _isShow = false;
}

void JPopWaiting::Hold(const std::string& label) {
    _holds.push_back(label);
    kLocks.Set(label);
    if (_isShow && !_isClosing) return;
    Show({});
    _closesWithHolds = true;
}

void JPopWaiting::Release(const std::string& label) {
    _holds.erase(std::ranges::find(_holds, label));
    if (std::ranges::count(_holds, label) == 0) PopLocks::Release(label);
    if (_holds.empty() && _closesWithHolds) Close();
}

InputHold::InputHold(std::string label) : _label(std::move(label)), _waiting(JPop::Instance()->Waiting()) {
    _waiting->Hold(_label);
}

InputHold::~InputHold() {
    if (_waiting && _waiting->IsRunning()) _waiting->Release(_label);
}
