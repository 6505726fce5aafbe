#pragma once

#include "engine/Component.h"

struct InsertDraonEnterInfo;

/// Runs the battle of one mode.
class CompBattleController : public Component {
public:
    /// The one that runs; empty outside a battle.
    static Ref<CompBattleController> Instance();

    /// `onPaused` is called at once, or, while a stage is being set up, when that is done.
    void PauseGame(bool pause, Callback<> onPaused = {});

    /// The stats of the player's dragons have been computed anew.
    virtual void ReflashAllyStat() {}

    /// Only the main mode brings it onto the field.
    virtual void EnterBattleDragon(const InsertDraonEnterInfo&) {}

    FIELDS(CompBattleController);
};
