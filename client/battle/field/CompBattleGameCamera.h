#pragma once

#include "client/battle/control/BattleListener.h"

/// Films a battle. The controller's object has one.
class CompBattleGameCamera : public BattleListener<BattleEventOrder::kCamera> {
public:
    virtual bool IsSettingComplete() const { return true; }

    // A cover over the field, without the interface. Both take seconds of game time.
    virtual void Show_InGameOverCover(float /*duration*/) {}
    virtual void Hide_InGameOverCover(float duration, Callback<> onComplete = {});

    /// Puts one of the player's dragons at the place in its group's area that is nearest to this one.
    virtual void Set_CompDraggablePositionInScreen(CompActor& actor, Vector3 newPosition, bool immediately) = 0;

    /// Metres of the field that the ground passes in a second, to the left.
    virtual float GroundSpeed() const { return 0; }
    /// That of the present battle. Whoever stands on such ground has to walk.
    static float PresentGroundSpeed();
    /// The ground comes to rest.
    virtual void MoveStop() {}

    bool IsOnAllCameras = false;

private:
    static Routine DelayCall(float time, Callback<> onComplete);

    FIELDS(CompBattleGameCamera);
};
