#pragma once

#include "client/DOduradira/Util/UpdateInterval.h"
#include "client/battle/control/BattleListener.h"

/// Takes back the shots that have flown off the field.
class CompBattleBoundingBox : public BattleListener<BattleEventOrder::kLast>,
                              public IBattleControllerEvent_OnChangeFolderbleState {
public:
    Vector3 boundingBoxSize{80, 70, 100};

    /// Its surface is still inside.
    bool IsOutSide(Vector3 point) const;

    void OnChangeFolderbleState(int32_t) override { Calc_BoundingBox(); }
    void OnStart() override { Calc_BoundingBox(); }
    void OnFrame() override;

private:
    void Calc_BoundingBox();

    Vector3 boundingBoxCenter{0, 0, 15};
    UpdateInterval outSideCheckUpdateInterval{0.3f};

    FIELDS(CompBattleBoundingBox, boundingBoxSize);
};
