#pragma once

#include "client/battle/control/CompBattleController_Main.h"

/// One of the four ruins: smaller fighters, a ground that scrolls until the boss comes, and no tutorial.
class CompBattleController_AncientRuin : public CompBattleController_Main {
public:
    bool UseBossAppearAnim() const override { return true; }

    void Init(std::string_view world) override;
    void Start_Stage() override { StartRoutine(CR_Ruin()); }

private:
    float BaseScale() const override { return 0.7f; }
    Routine CR_Ruin();

    FIELDS(CompBattleController_AncientRuin);
};
