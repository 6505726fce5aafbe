#pragma once

#include "client/data/tables/system/SubTable_Tutorial.h"
#include "engine/Component.h"

struct ITutorialEventListener {
    virtual ~ITutorialEventListener() = default;
    /// With the id of the row that runs now.
    virtual void ChangeStep(int32_t index) = 0;
};

/// Leads a new player through the game, step by step.
class TutorialManager : public Component {
public:
    using eQuest = eTutorialQuest;

    /// Loads how far the player has come.
    static void Create();
    static void Clear();

    static bool IsPlaying();
    /// It points at a widget.
    static bool IsFocusUI();
    /// Its id; INT32_MAX when none is left.
    static int32_t GetTutorialTableIdx();
    /// The id of the running step; 0 while none runs.
    static int32_t GetTutorialIdx();
    /// The next of the things that the step asks for, which `isRemoved` then drops; 0 for none.
    static int32_t GetActionIdx(bool isRemoved);
    static eTutorialAction GetActionType();
    /// That of the running step; None while no tutorial plays.
    static eQuest GetQuest();
    /// The running step counts what the player does.
    static bool IsCheckQuest();
    /// Takes out any of the results that the running step has in store for the server; 0 without one.
    static int32_t GetActionRandomIdx();
    /// The player has done this so many times.
    static void ClearQuest(eQuest quest, int32_t count);
    /// A tutorial that waits for this begins.
    static void SetTriggerEvent(eTutorialTrigger trigger, int32_t value);
    /// While it is set no step begins.
    static void SetNextStepPause(bool isPaused);

    /// Once each.
    static void AddListener(ITutorialEventListener* listener);
    static void RemoveListener(const ITutorialEventListener* listener);

    FIELDS(TutorialManager);
};
