#pragma once

#include "client/battle/control/BattleListener.h"

class Label;

/// Counts the last seconds of a stage, with a beat for each.
class CompGUIStageHurryUp : public Component {
public:
    void Show(float startCountdownTime);
    void Hide() { _isShow = false; }

    void OnFrame() override;

private:
    Ref<Label> timeText;
    double _end = 0;  // in game time, which goes on while a window hides this
    int32_t _shownSeconds = -1;
    bool _isShow = false;

    FIELDS(CompGUIStageHurryUp, timeText);
};

/// Shows that panel as soon as less than ten seconds are left.
class CompBattleUIHurryUp : public BattleListener<BattleEventOrder::kField>,
                            public IBattleControllerEvent_OnAwake,
                            public IBattleControllerEvent_OnStageStop,
                            public IBattleControllerEvent_OnBeforeStageDespawnAll {
public:
    void Show();
    void Hide();

    void OnBattleAwake() override { Hide(); }
    void OnStageStop() override { Hide(); }
    void OnBeforeStageDespawnAll() override { Hide(); }
    void OnFrame() override;

private:
    Ref<CompGUIStageHurryUp> panel;
    bool _isShow = false;

    FIELDS(CompBattleUIHurryUp, panel);
};
