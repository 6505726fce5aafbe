/*
 * Draws a fighter's life and hides the bar some time after the last change. SetHp just stores the
 * value and raises a flag; OnLateFrame draws it and notes the time, from which OnFrame works out
 * when to hide.
 */
#include "client/ui/labels/CompInGameGUIHpBar.h"

#include "client/battle/control/InGameConfig.h"
#include "engine/Widgets.h"
#include "engine/math/Scalars.h"

COMPONENT(CompInGameGUIHpBar, 1000);  // when this frame's hits are over

void CompInGameGUIHpBar::Init(AllyFlagsType side, float maxHp, float hp) {
    _allyType = side;
    _maxHp = maxHp;
    _hp = hp;
    // Counts as long ago, so a bar that starts visible is soon hidden until the first change.
    _hpSetTime = 0;
    ShowHp();
    Refresh_AllyFillColor();
}

void CompInGameGUIHpBar::SetHp(float hp) {
    _hp = hp;
    needUpdateHp = true;
}

// A maximum of 0 gives an empty bar instead of a division by zero.
void CompInGameGUIHpBar::ShowHp() { _hpFill->fill = _maxHp > 0 ? Clamp01(_hp / _maxHp) : 0; }

void CompInGameGUIHpBar::Refresh_AllyFillColor() {
    const auto ofSide = [this](Color good, Color evil, Color neutral) {
        return _allyType == AllyFlagsType::Good ? good : _allyType == AllyFlagsType::Evil ? evil : neutral;
    };
    _hpFill->color = ofSide(_goodAllyFillColor, _evilAllyFillColor, _neutralAllyFillColor);
    _hpBg->color = ofSide(_goodAllyBgColor, _evilAllyBgColor, _neutralAllyBgColor);
}

void CompInGameGUIHpBar::OnFrame() {
    if (!_useShowDuration || !_hpSlider->IsActive()) return;
    // Looks about every 0.1 seconds, so the bar may stay that much longer than _showDuration.
    if (!_updateInterval.IsOnTime(float(Time::Game()))) return;
    if (Time::Game() >= _hpSetTime + _showDuration) _hpSlider->SetActive(false);
}

void CompInGameGUIHpBar::OnLateFrame() {
    if (!std::exchange(needUpdateHp, false)) return;
    ShowHp();
    // The fill is already up to date by now; just the showing is suppressed.
    if (InGameConfig::Instance().hideHpBar) return;
    _hpSetTime = Time::Game();
    if (_useShowDuration) _hpSlider->SetActive(true);
}
