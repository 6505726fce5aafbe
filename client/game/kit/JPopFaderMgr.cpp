/*
 * Covers the screen with one fader at a time and keeps track of which fade is the latest.
 * CR_FadeIn picks the fader by type, places the canvas and waits; CR_FadeOut uncovers and then
 * clears _currentFader, on which the state queries rest. Both raise _fadeCount and compare it
 * after their wait, since a routine that somebody else awaits isn't held by _fadingIn or
 * _fadingOut and can't be stopped through them.
 */
#include "client/game/kit/JPopFaderMgr.h"

#include "client/DOduradira/Util/Scene/LayerType.h"
#include "client/game/kit/Faders.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "engine/canvas/Canvas.h"

COMPONENT(JPopFaderMgr);

namespace {

struct Place {
    LayerType layer;
    int32_t order;
};
constexpr Place kOverAll{LayerType::UITop, 100}, kBelowWindows{LayerType::UI, 59};

}  // namespace

bool JPopFaderMgr::IsFadeInComplete() const { return _currentFader && _currentFader->IsFadeInComplete(); }

void JPopFaderMgr::SetProfile(std::string_view nickName, const Profile& profile) {
    for (const Ref<CompGUIUserProfileItem>& item : profileItems) item->SetData(nickName, profile);
}

void JPopFaderMgr::FadeIn(eFadeType type) {
    if (!_fadingIn) _fadingIn = StartRoutine(CR_FadeIn(type));
}

void JPopFaderMgr::FadeOut() {
    if (!_fadingOut) _fadingOut = StartRoutine(CR_FadeOut());
}

Routine JPopFaderMgr::CR_FadeIn(eFadeType type, Depth depth) {
    const auto index = size_t(type);
    // Checked before anything changes, so a type without a fader leaves a running fade alone.
    if (index >= faderList.size()) co_return;
    _fadingOut.Stop();
    const int32_t fade = ++_fadeCount;

    _depth = depth;
    const Place& place = depth == Depth::OverAll ? kOverAll : kBelowWindows;
    Object().layer = int32_t(place.layer);
    GetComponent<Canvas>()->order = place.order;
    _currentFader = faderList[index];
    _currentFader->Object().SetActive(true);
    co_await _currentFader->FadeIn();
    if (fade == _fadeCount) HideAllBut(_currentFader);  // one that was there before has covered until now
}

Routine JPopFaderMgr::CR_FadeOut() {
    _fadingIn.Stop();
    if (!_currentFader) co_return;
    const int32_t fade = ++_fadeCount;

    // A fade-in that was cut short may have left an earlier fader active.
    HideAllBut(_currentFader);
    co_await _currentFader->FadeOut();
    // A fade that began during the wait now owns _currentFader, which must stay.
    if (fade != _fadeCount) co_return;
    _currentFader = nullptr;
    HideAllBut(nullptr);
}

void JPopFaderMgr::HideAllBut(Ref<FaderBasic> shown) {
    for (const Ref<FaderBasic>& fader : faderList) {
        if (fader != shown) fader->Object().SetActive(false);
    }
}
