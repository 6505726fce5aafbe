#pragma once

#include "client/battle/control/CompBattleController_Main.h"

/// Holds back what would disturb a merge, a spin or an egg, as long as it lives: a local of the routine that needs it.
/// It releases only its own label, however that routine ends.
///
///     const BattleHold hold("Merge", BattleHold::kStageChange | BattleHold::kAutoCombine);
class BattleHold {
public:
    enum What : uint32_t { kStageChange = 1, kAutoCombine = 2, kTutorialTrigger = 4, kSpecialPackageUI = 8 };

    BattleHold(std::string label, uint32_t what)
        : _battle(CompBattleController_Main::Instance()), _label(std::move(label)), _what(what) {
        if (!_battle) return;
        if (_what & kStageChange) _battle->Add_HoldChangeStageLabel(_label);
        if (_what & kAutoCombine) _battle->Add_HoldAutoCombineLabel(_label);
        if (_what & kTutorialTrigger) _battle->Add_HoldTutorialTriggerLabel(_label);
        if (_what & kSpecialPackageUI) _battle->Add_HoldSpecialPackteUI(_label);
    }
    BattleHold(const BattleHold&) = delete;
    ~BattleHold() {
        if (!_battle) return;
        if (_what & kStageChange) _battle->Remove_HoldChangeStageLabel(_label);
        if (_what & kAutoCombine) _battle->Remove_HoldAutoCombineLabel(_label);
        if (_what & kTutorialTrigger) _battle->Remove_HoldTutorialTriggerLabel(_label);
        if (_what & kSpecialPackageUI) _battle->Remove_HoldSpecialPackteUI(_label);
    }

private:
    Ref<CompBattleController_Main> _battle;
    std::string _label;
    uint32_t _what;
};

/// From the tap that asks the server for a fight elsewhere until GoOtherMode: meanwhile the idle battle neither ends a
/// stage nor begins one, and nothing else begins on the field. It goes on when the server refuses.
struct Departure : BattleHold {
    Departure() : BattleHold(CompBattleController_Main::kDeparture, kStageChange | kAutoCombine) {}
};
