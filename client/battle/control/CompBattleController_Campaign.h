#pragma once

#include "client/battle/control/CompBattleController_Main.h"
#include "client/game/tutorial/TutorialManager.h"

/// The campaign. It has a team for each element, and takes the one that fits the stage.
class CompBattleController_Campaign : public CompBattleController_Main, public ITutorialEventListener {
public:
    void Init(std::string_view world) override;
    void Start_Stage() override { StartRoutine(CR_Campaign()); }
    Routine CR_Start_Stage(SharedStage stage) override;
    /// Also when a window has closed.
    bool SetTriggerTutorial() override;
    void OnFrame() override;
    void ChangeStep(int32_t index) override;

    void OnAwake() override;
    void OnDestroy() override;

private:
    Routine CR_Campaign();
    void Zoom(bool isIn);

    bool _isCameraZoomIn = false;
    bool _isTriggerDue = false;  // something has held the tutorial back

    FIELDS(CompBattleController_Campaign);
};
