#pragma once

#include "engine/Component.h"

struct InsertDraonEnterInfo;
struct ReasonDetail;

/// Runs the battle of one mode.
class CompBattleController : public Component {
public:
    /// The one that runs; empty outside a battle.
    static Ref<CompBattleController> Instance();
    /// There is one, and its stage is under way.
    static bool IsStagePlaying();

    /// `onPaused` is called at once, or, while a stage is being set up, when that is done.
    void PauseGame(bool pause, Callback<> onPaused = {});

    /// The stats of the player's dragons have been computed anew.
    virtual void ReflashAllyStat() {}
    /// Another player has attacked the dragons. Only the main idle mode plays it.
    virtual void ProcessDragonAttacked(const ReasonDetail&) {}

    /// Only the main mode brings it onto the field.
    virtual void EnterBattleDragon(const InsertDraonEnterInfo&) {}

    FIELDS(CompBattleController);
};
