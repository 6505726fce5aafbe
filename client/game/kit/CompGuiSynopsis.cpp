/*
 * Plays the clips cut1 to cut21 in turn and waits for the player between two of them. CR_Show
 * drives it, while the button handlers signal _next, on which it waits. Skipping also sets
 * _isSkipped, which both the loop and the cut that is playing look at.
 */
#include "client/game/kit/CompGuiSynopsis.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/ui/framework/Show.h"
#include "engine/widgets/Button.h"

COMPONENT(CompGuiSynopsis);

namespace {

constexpr int32_t kCuts = 21;                                // cut1, cut2, …
constexpr double kBeforeFirstCut = 0.5, kBetweenCuts = 0.1;  // game seconds

}  // namespace

void CompGuiSynopsis::OnAwake() {
    if (nextButton) nextButton->onClick.Add(this, &CompGuiSynopsis::OnClickNext);
    if (skipButton) skipButton->onClick.Add(this, &CompGuiSynopsis::OnClickSkip);
    Hide(skipButton);
    SetTouchEnable(false);
}

void CompGuiSynopsis::Open() {
    // CR_Show plays no cut while this is true, so a replay has to clear it first.
    _isSkipped = false;
    Hide(skipButton);
    StartRoutine(CR_Show());
}

void CompGuiSynopsis::SetTouchEnable(bool flag) {
    _isTouchAwaited = flag;
    Show(toucnObj, flag);
}

void CompGuiSynopsis::OnClickNext() {
    if (_isTouchAwaited) _next.Signal();
}

void CompGuiSynopsis::OnClickSkip() {
    // A second press does nothing. The flag ends a cut that is playing, the signal a wait for a
    // touch.
    if (!std::exchange(_isSkipped, true)) _next.Signal();
}

Routine CompGuiSynopsis::CR_Show() {
    JAudio::Instance()->PlayBGM(SoundId::story);
    SetTouchEnable(false);
    co_await Seconds(kBeforeFirstCut);
    for (int32_t cut = 1; cut <= kCuts && !_isSkipped; ++cut) {
        co_await CR_PlayCut("cut" + std::to_string(cut));
        if (cut < kCuts && !_isSkipped) {
            SetTouchEnable(true);
            co_await _next.Wait();
            SetTouchEnable(false);
            co_await Seconds(kBetweenCuts);
        }
        // First reached after cut1 and the touch that follows it.
        Show(skipButton);
    }
}

Routine CompGuiSynopsis::CR_PlayCut(std::string cut) {
    const Playing playing = animator->Play(cut);
    co_await Until([&] { return !playing || _isSkipped; });
}
