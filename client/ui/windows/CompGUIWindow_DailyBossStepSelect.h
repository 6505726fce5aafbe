#pragma once

#include "client/ui/framework/CompGUIWindow.h"

/// The steps of one daily boss.
class CompGUIWindow_DailyBossStepSelect : public CompGUIWindow {
public:
    static constexpr WindowId kWindow = WindowId::DailyBossStepSelect;

    std::string worldId;

    void Enter(bool isBack) override;

    FIELDS(CompGUIWindow_DailyBossStepSelect);
};
