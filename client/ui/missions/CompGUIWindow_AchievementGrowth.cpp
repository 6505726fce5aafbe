/*
 * Shows one group of growth achievements and keeps it in step with the player's data. Enter picks
 * the group and listens for rewards taken; the listener only marks the window stale, and
 * OnLateFrame redraws it. A level-up redraws its own part directly. Exit ends the listening, so
 * Enter and Exit have to come in pairs.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/actions/Actions_Quest.h"
#include "client/data/player/events/SubPlayerData_AchievementGrowth.h"
#include "client/data/tables/events/SubTable_AchievementGrowthGroup.h"
#include "client/game/main/JAction.h"
#include "client/ui/framework/CompGUIWindow.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/missions/GrowthPanels.h"
#include "client/ui/missions/TakeAll.h"

/// The first group of the growth achievements: its level, and what leads to the next.
class CompGUIWindow_AchievementGrowth : public CompGUIWindow {
public:
    void Enter(bool /*isBack*/) override {
        const auto& groups = Tables().Get<SubTable_AchievementGrowthGroup>();
        // An empty table leaves an empty id. The refreshers draw nothing for an id that has no
        // group.
        _groupId = groups.empty() ? "" : groups.Rows().front().id;
        Growth().OnAppliedGroupItemTakeReward.Add(this, [this] { _isStale = true; });
        RefreshGroupItems();
        RefreshGroupInfo();
    }

    void Exit() override {
        // Undoes the Add of Enter; otherwise a window that was left would still be marked stale,
        // and each new visit would add one more handler. The popup is hidden too, so that it does
        // not stand open at the next visit.
        Growth().OnAppliedGroupItemTakeReward.RemoveAllOf(this);
        Hide(popShowAppliedStat);
    }

    /// Once a frame, however many rewards were taken in it.
    void OnLateFrame() override {
        // Reads the flag and clears it in one step, before the redraw: a reward taken during the
        // redraw marks the window again and is shown a frame later.
        if (!std::exchange(_isStale, false)) return;
        RefreshGroupItems();
        RefreshGroupInfo();
    }

private:
    static const SubPlayerData_AchievementGrowth& Growth() {
        return MyPlayerData().Get<SubPlayerData_AchievementGrowth>();
    }

    void RefreshGroupItems() const {
        if (const auto* group = Growth().GetDataGroup(_groupId)) {
            Fill(groupItemElementGroup, group->groupItemList, &CompGUIAchievementGrowthGroupItem::Set);
        }
    }

    void RefreshGroupInfo() const {
        const auto* group = Growth().GetDataGroup(_groupId);
        if (!group) return;
        const int32_t need = Growth().GetNeedPoint(_groupId), level = group->CurLevelForDisplay();
        levelText->text = Text(StringId::Str_Word_LevelShort, level);
        levelUpRewardText->text = Text(StringId::Str_UI_AchivementGrow_LevelReward, level + 1);
        curPointText->text = FormatValue(group->curPoint, "n0");
        needPointText->text = FormatValue(need, "n0");
        // 30 points of 120 fill a quarter of the bar. A need of 0 counts as fulfilled and fills
        // it, which also avoids the division by zero.
        progressBar->SetShare(need > 0 ? float(group->curPoint) / float(need) : 1);

        const bool isAtMaximum = Growth().IsMaxGroupLevel(_groupId);
        // The maximum is asked first, because there the points no longer decide anything. Below
        // it, 80 points of 120 give "Normal" and 120 of 120 give "CanLevelUp".
        levelStateGroup->Apply(isAtMaximum ? "MaxLevel" : group->curPoint < need ? "Normal" : "CanLevelUp");
        growthUpButtonText->text = Text(
            isAtMaximum ? StringId::Str_UI_PlayerInfor_MaxLevel : StringId::Str_UI_AchivementGrow_LevelUpButtonText,
            level + 1);
    }

    void OnGroupLevelUpButtonClicked() {
        ActionItem_AchievementGrowth_GroupLevelUp levelUp;
        levelUp.groupId = _groupId;
        // When the action does not go through, the window stays as it is. After a success only the
        // level part is drawn again; the rows of achievements are left alone.
        if (JAction::Run(levelUp)) RefreshGroupInfo();
    }

    void OnShowAppliedStatButtonClicked() {
        // Filled before it is shown, so that it opens with the present state of the group.
        popShowAppliedStat->Set(_groupId);
        Show(popShowAppliedStat);
    }

    // A routine, since taking all may have to wait over several frames.
    void OnTakeAllGroupItemRewardButtonClicked() { StartRoutine(CR_TakeAll(takeAllRewardButtonPanel)); }

    Ref<GameObject> takeAllRewardButtonPanel;  // its template shows it once there is something to take
    Ref<CompGUIStateGroup> levelStateGroup;    // "Normal", "CanLevelUp", "MaxLevel"
    Ref<CompElementGroup> groupItemElementGroup;
    Ref<Label> levelText, needPointText, curPointText, levelUpRewardText, growthUpButtonText;
    Ref<Slider> progressBar;
    Ref<CompGUIPopShowAchievementGrowthAppliedStat> popShowAppliedStat;
    std::string _groupId;
    bool _isStale = false;

    FIELDS(CompGUIWindow_AchievementGrowth, takeAllRewardButtonPanel, levelStateGroup, groupItemElementGroup, levelText,
           needPointText, curPointText, levelUpRewardText, growthUpButtonText, progressBar, popShowAppliedStat);
    ACTIONS(CompGUIWindow_AchievementGrowth, OnGroupLevelUpButtonClicked, OnShowAppliedStatButtonClicked,
            OnTakeAllGroupItemRewardButtonClicked);
};
COMPONENT(CompGUIWindow_AchievementGrowth);
