#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "client/data/tables/system/SubTable_Tutorial.h"

class CompGUIPopTutorial;
class CompGUIPopTutorialQuest;
class CompGUIPopTutorialSub;
class CompTutorialGuideSetter;

struct ITutorialEventListener {
    virtual ~ITutorialEventListener() = default;
    /// With the id of the row that runs now, or waits for its trigger.
    virtual void ChangeStep(int32_t index) = 0;
};

/// Leads a new player through the game, step by step, as the table of tutorials says. A tutorial waits for its trigger;
/// then its steps follow each other. The server keeps how far he has come.
///
/// Outside the main scene all questions have the answers of a player who has learned everything.
class TutorialManager : public JCoreSingleton<TutorialManager> {
public:
    using eQuest = eTutorialQuest;
    using eTriggerType = eTutorialTrigger;
    using eAction = eTutorialAction;

    static constexpr char TUTORIAL_KEY[] = "TutorialMgr";  // its lock on input
    static constexpr char HOLD_KEY[] = "Tutorial";         // and on the battle's buttons

    // Where the player stands

    /// A step runs, from the trigger until the last step of its tutorial has ended.
    static bool IsPlaying();
    /// The running step counts what the player does.
    static bool IsCheckQuest();
    static int32_t GetCompleteCnt();
    /// That of the running step; None while no tutorial plays.
    static eQuest GetQuest();
    static int32_t GetQuestValue();
    static eAction GetActionType();
    static std::span<const int32_t> GetActionValues();
    /// The id of the present row, and of its tutorial; INT32_MAX when none is left.
    static int32_t GetTutorialTableIdx();
    static int32_t GetTutorialIdx();
    /// The tutorial that plays ends in a fight elsewhere, for which the player leaves the stage.
    static bool IsLeadingToAnotherFight();
    /// It is telling something, and the game stands still.
    static bool IsOpenTutorialUI();
    /// It points at a widget.
    static bool IsFocusUI();
    /// The scroll of a task that is done still lies where the stage's results will.
    static bool IsTaskLeaving();

    // What others report

    /// The player has done this so many times.
    static void ClearQuest(eQuest quest, int32_t count);
    /// A tutorial that waits for this begins.
    static void SetTriggerEvent(eTriggerType trigger, int32_t value);
    /// While it is set no step begins.
    static void SetNextStepPause(bool isPaused);

    /// The next of the results that the step has in store, which `isRemoved` then drops; 0 for none.
    static int32_t GetActionIdx(bool isRemoved);
    /// Takes out any of them.
    static int32_t GetActionRandomIdx();

    static void AddListener(ITutorialEventListener* listener);
    static void RemoveListener(const ITutorialEventListener* listener);

    // What it may point at. All but the first two are for its own popups.

    static void AddGuideSetter(CompTutorialGuideSetter& setter);
    static void RemoveGuideSetter(CompTutorialGuideSetter& setter);
    /// Forgets them all: another battle begins.
    static void ResetGuiderSetter();

    /// Stands at this step, or at the first of the next tutorial that has one. It waits for its trigger there.
    void SetTutorial(int32_t index, int32_t step);
    void StopTutorial();

    void OnStart() override;
    void OnLateFrame() override;

private:
    using SharedStep = std::shared_ptr<const SubTableItem_Tutorial>;

    void OnCreated() override;
    void InitLoginTutorialResetData();
    void InvokeTutorialEvent();

    // A step
    Routine CR_Tutorial();
    bool GoesOnAfter(const SubTableItem_Tutorial& step) const;
    Routine CR_Begin(SharedStep step);
    Routine CR_Tell(SharedStep step);
    Routine CR_EndTalk(SharedStep step);
    Routine CR_Quest(SharedStep step);
    Routine CheckTutorialComplete(SharedStep step);
    static Routine CR_Save(SharedStep step);
    void OnProcessBeforeAction();
    bool HasKilledEnough();
    Ref<CompGUIPopTutorial> PopupOf(const SubTableItem_Tutorial& step) const;
    static void SetButtonLock(bool flag, std::span<const eButtonLock> buttons);
    static void GoOn();

    // The guide
    void Focus();
    bool UpdateFocusUI();
    void RefreshSetterAlpha();
    bool IsOfUse(const GameObject& target) const;

    std::vector<Ref<CompGUIPopTutorial>> popups;  // for talk, and for hints from the side
    Ref<CompGUIPopTutorialSub> arrowGuide;
    Ref<CompGUIPopTutorialQuest> questUI;
    Ref<GameObject> mergeObj, greatMergeObj;  // show how to merge, the second one those of the last grade

    int32_t _index = 0, _step = 0;  // where he stands
    int32_t _questCompleteCnt = 0;
    eTriggerType _triggerType = eTriggerType::None;
    int32_t _triggerCondition = 0;
    bool _isPlaying = false, _isCheckQuest = false, _isPaused = false, _isFocusUI = false;
    SharedStep _row;
    std::vector<int32_t> _actionQueue;
    std::vector<Ref<CompTutorialGuideSetter>> _setters;
    RoutineHandle _run;
    double _foesSeenAt = 0;  // game seconds

    FIELDS(TutorialManager, popups, arrowGuide, questUI, mergeObj, greatMergeObj);
};
