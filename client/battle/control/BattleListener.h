#pragma once

#include "client/battle/control/CompBattleController.h"

/// What hears the events of a battle:
///
///     class CompBattleStatistics : public BattleListener<BattleEventOrder::kField>,
///                                  public IBattleControllerEvent_OnStageFail
///
/// A component that has another base derives from the events alone, and says its order itself.
template <int32_t kOrder> class BattleListener : public Component, public virtual IBattleControllerEvent {
public:
    int32_t OrderOfIBattleController() const override { return kOrder; }

protected:
    /// There is one in every event.
    static Ref<CompBattleController> Battle() { return CompBattleController::Instance(); }
};
