/*
 * Watches the stage clock and puts up a countdown panel for its last ten seconds. The watcher
 * hands the remaining time over once; from then on the panel counts against its own end time, and
 * pulses when the whole number changes.
 */
#include "client/ui/battle/CompBattleUIHurryUp.h"

#include "client/ui/framework/Show.h"
#include "engine/Motion.h"
#include "engine/Widgets.h"
#include "engine/values/Format.h"

COMPONENT(CompGUIStageHurryUp);
COMPONENT(CompBattleUIHurryUp);

namespace {

constexpr float kHurryUpShowTime = 10;  // seconds
constexpr float kBeat = 1.35f;

}  // namespace

void CompGUIStageHurryUp::Show(float startCountdownTime) {
    _isShow = true;
    _end = Time::Game() + startCountdownTime;
    _shownSeconds = -1;
}

void CompGUIStageHurryUp::OnFrame() {
    if (!_isShow) return;
    // Rounded up, so 2.1 seconds left reads 3, and 0 comes only when the time is out.
    const auto left = std::max(0, int32_t(std::ceil(_end - Time::Game())));
    if (std::exchange(_shownSeconds, left) == left) return;
    timeText->text = FormatValue(left);
    Object().SetLocalScale(Vector3::kOne * kBeat);
    ScaleTo(Object(), Vector3::kOne, 0.35f);
}

void CompBattleUIHurryUp::OnFrame() {
    const auto battle = Battle();
    if (!battle || !battle->IsPlaying() || battle->stageTimeLimit <= 0) return;
    if (battle->stopStageTime) return Hide();  // it may be the golden machine that holds it
    if (battle->RemainingTime() < kHurryUpShowTime) Show();
}

void CompBattleUIHurryUp::Show() {
    // Until Hide, later frames stop here, so the end time is set once.
    if (std::exchange(_isShow, true)) return;
    ::Show(panel);
    panel->Show(Battle()->RemainingTime());
}

void CompBattleUIHurryUp::Hide() {
    _isShow = false;
    panel->Hide();
    ::Hide(panel);
}
