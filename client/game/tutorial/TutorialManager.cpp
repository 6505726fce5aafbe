/*
 * Keeps the player's place in the table of tutorials and answers questions about it. SetTutorial
 * puts the present row in _row, SetTriggerEvent starts the routine that runs it, and ClearQuest
 * then counts towards its goal. Listeners hear the row's id when it is put in place and again when
 * its trigger comes. The static questions can be asked without an instance and then give fixed
 * answers.
 */
#include "client/game/tutorial/TutorialManager.h"

#include <algorithm>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/game/settings/UserSettings.h"
#include "client/game/tutorial/CompGUIPopTutorial.h"
#include "client/game/tutorial/CompGUIPopTutorialQuest.h"
#include "client/game/tutorial/CompGUIPopTutorialSub.h"
#include "client/net/commands/DragonCommands.h"
#include "client/platform/publisher/sdk/Analytics.h"
#include "client/ui/framework/Show.h"

COMPONENT(TutorialManager);

// What has happened so far, and where the player stands. The steps themselves: TutorialManager_Steps.cpp

namespace {

// Added to the id when a tutorial has no such step left, so 100101 is followed by 100201.
constexpr int32_t kFromTutorialToTutorial = 100;  // between their ids
constexpr int32_t kFirstWithBossesByThemselves = 100101;

// A whole mode counts for the daily boss, but one single world for each of the other two.
// ClearQuest drops the report unless that very quest is counting.
void OnTeamFilled(std::string_view worldId) {
    if (WorldId::GetModeId(worldId) == ModeId::DailyBoss)
        TutorialManager::ClearQuest(eTutorialQuest::DailyDeckSetting, 1);
    else if (worldId == WorldId::DealBoss)
        TutorialManager::ClearQuest(eTutorialQuest::DealDeckSetting, 1);
    else if (worldId == WorldId::RankingPVP)
        TutorialManager::ClearQuest(eTutorialQuest::PvpDeckSetting, 1);
}

// Lives outside the manager, so a listener can join or leave while there is no instance. The
// pointers own nothing: a listener must leave before it is destroyed.
PerWorld<std::vector<ITutorialEventListener*>> listeners;

}  // namespace

// Questions

bool TutorialManager::IsPlaying() { return !IsNull() && Instance()->_isPlaying; }
bool TutorialManager::IsCheckQuest() { return !IsNull() && Instance()->_isCheckQuest; }
int32_t TutorialManager::GetCompleteCnt() { return IsNull() ? 0 : Instance()->_questCompleteCnt; }

eTutorialQuest TutorialManager::GetQuest() {
    // A row that still waits for its trigger gives None here, though GetQuestValue and
    // GetActionType already tell of it.
    return IsPlaying() && Instance()->_row ? Instance()->_row->quest : eQuest::None;
}

int32_t TutorialManager::GetQuestValue() { return IsNull() || !Instance()->_row ? 0 : Instance()->_row->questValue; }

eTutorialAction TutorialManager::GetActionType() {
    return IsNull() || !Instance()->_row ? eAction::None : Instance()->_row->actionType;
}

std::span<const int32_t> TutorialManager::GetActionValues() {
    return IsNull() || !Instance()->_row ? std::span<const int32_t>() : Instance()->_row->actionValue;
}

int32_t TutorialManager::GetTutorialTableIdx() {
    return IsNull() || !Instance()->_row ? INT32_MAX : Instance()->_row->id;
}

int32_t TutorialManager::GetTutorialIdx() {
    return IsNull() || !Instance()->_row ? INT32_MAX : Instance()->_row->tutorialId;
}

// Searches all steps of the tutorial, not just the present one, so it holds from the first step
// on.
bool TutorialManager::IsLeadingToAnotherFight() {
    constexpr eQuest kFights[] = {eQuest::DailyDungeonClear, eQuest::DealBossDungeonClear, eQuest::RankPvpClear};
    return IsPlaying() &&
           std::ranges::any_of(MyPlayerData().table->Get<SubTable_Tutorial>().Get_Item(GetTutorialIdx()),
                               [&](const auto* step) { return std::ranges::count(kFights, step->quest) > 0; });
}

bool TutorialManager::IsOpenTutorialUI() {
    return !IsNull() && std::ranges::any_of(Instance()->popups, [](const Ref<CompGUIPopTutorial>& popup) {
        return popup && popup->Object().IsActiveInHierarchy();
    });
}

bool TutorialManager::IsFocusUI() { return !IsNull() && Instance()->_isFocusUI; }

bool TutorialManager::IsTaskLeaving() {
    if (IsNull() || !Instance()->questUI || !Instance()->questUI->Object().IsActive()) return false;
    return GetQuest() != eQuest::None && GetCompleteCnt() >= GetQuestValue();
}

// Reports

void TutorialManager::ClearQuest(eQuest quest, int32_t count) {
    // Reports that come before the step counts, or for another quest, are lost and not kept for
    // later.
    if (!IsCheckQuest() || GetQuest() != quest) return;
    // Stops at the goal: 2 done and 5 more reported with a goal of 3 gives 3.
    Instance()->_questCompleteCnt = std::min(Instance()->_questCompleteCnt + count, GetQuestValue());
}

void TutorialManager::SetNextStepPause(bool isPaused) {
    if (!IsNull()) Instance()->_isPaused = isPaused;
}

/// A run that still saves the end of the tutorial before would put away the popups of the next.
void TutorialManager::SetTriggerEvent(eTriggerType trigger, int32_t value) {
    if (IsNull()) return;
    TutorialManager& self = *Instance();
    // The value need only reach the condition: with 5 asked, 5 and 7 start the tutorial and 4 does
    // not.
    if (!self._row || self._isPlaying || self._run || trigger != self._triggerType || value < self._triggerCondition)
        return;
    JPop::Instance()->PopWindowClose();
    JPop::Instance()->ClosePopup(JPopupEnum::Review);  // the teacher would stand before it; another moment asks again
    self.InvokeTutorialEvent();
    // Taken before the routine runs, as its steps move both on. Tutorial 100101 at step 1 is
    // reported as 100102.
    const int32_t begun = self._index + self._step;
    self._run = self.StartRoutine(self.CR_Tutorial());
    if (DOduradiraConfig::isEditor()) return;
    AnalyticsAttributes attributes;
    attributes.AddCustomAttribute("index", begun);
    Analytics::sendEventWithAttributes("TutorialComplete", attributes);
}

int32_t TutorialManager::GetActionIdx(bool isRemoved) {
    if (IsNull() || Instance()->_actionQueue.empty()) return 0;
    std::vector<int32_t>& queue = Instance()->_actionQueue;
    const int32_t first = queue.front();
    if (isRemoved) queue.erase(queue.begin());
    return first;
}

int32_t TutorialManager::GetActionRandomIdx() {
    if (IsNull() || Instance()->_actionQueue.empty()) return 0;
    return SelectRandomDequeue(Instance()->_actionQueue);
}

void TutorialManager::AddListener(ITutorialEventListener* listener) { listeners->push_back(listener); }

void TutorialManager::RemoveListener(const ITutorialEventListener* listener) {
    const auto found = std::ranges::find(*listeners, listener);
    if (found != listeners->end()) listeners->erase(found);
}

void TutorialManager::InvokeTutorialEvent() {
    if (!_row) return;
    // Goes through a copy, because a listener may add or remove others in ChangeStep. One that was
    // removed meanwhile is skipped, as it may be gone.
    for (ITutorialEventListener* listener : std::vector(*listeners)) {
        if (std::ranges::count(*listeners, listener) > 0) listener->ChangeStep(_row->id);
    }
}

// The player's place

void TutorialManager::OnCreated() {
    Hide(popups, questUI);
    if (JPlayerDataManager::IsNull()) return;
    const auto& progress = MyPlayerData().Get<SubPlayerData_GameInfo>();
    // The progress names the last step that was saved, so he goes on with the one after it.
    SetTutorial(progress.TutorialIdx(), progress.TutorialStep() + 1);
    // Needs the _row and _index that SetTutorial has just set.
    InitLoginTutorialResetData();
    MyPlayerData().Get<SubPlayerData_Character>().OnTeamFilled.Add(this, OnTeamFilled);
    OnHealRequested().Add(
        this, [](ReqDragonHeal& request) { request.isTutorial = GetQuest() == eQuest::DealBossDungeonClear; });
}

void TutorialManager::OnStart() { Hide(popups, mergeObj, greatMergeObj); }

void TutorialManager::InitLoginTutorialResetData() {
    if (_row && _index < kFirstWithBossesByThemselves) UserSettings::autoChallangeBoss.SetValue(false);
}

void TutorialManager::SetTutorial(int32_t index, int32_t step) {
    const std::shared_ptr<const Table>& table = MyPlayerData().table;
    for (;; index += kFromTutorialToTutorial, step = 1) {
        _index = index;
        _step = step;
        _questCompleteCnt = 0;
        _isPlaying = _isCheckQuest = false;
        const auto rows = table->Get<SubTable_Tutorial>().Get_Item(index);
        // No tutorial has this id, so the search ends here. After a round that found no step, _row
        // is already null.
        if (rows.empty()) return;
        // The trigger comes from the tutorial's first row, so a player who returns at step 3 waits
        // for the same one.
        _triggerType = rows.front()->trigger;
        _triggerCondition = rows.front()->triggerCondition;
        const auto found = std::ranges::find(rows, step, &SubTableItem_Tutorial::tutorialStep);
        // Points at the row but shares ownership of the whole table, so a routine can hold its
        // step even when the player's table is replaced.
        _row = found == rows.end() ? nullptr : SharedStep(table, *found);
        InvokeTutorialEvent();
        if (!_row) continue;
        // A copy, as GetActionIdx takes values out while GetActionValues must still show them all.
        _actionQueue = _row->actionValue;
        return;
    }
}
