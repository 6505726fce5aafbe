/*
 * Draws the rows and the popup of the growth achievements from the player's data and the tables.
 * The parts keep no copy of what they show, so Set has to be called again after a change.
 */
#include "client/ui/missions/GrowthPanels.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/data/player/events/SubPlayerData_AchievementGrowth.h"
#include "client/data/tables/dragons/SubTable_PureStat.h"
#include "client/data/tables/events/SubTable_AchievementGrowthGroup.h"
#include "client/data/tables/events/SubTable_AchievementGrowthItem.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"

COMPONENT(CompGUIAchievementGrowthGroupItem);
COMPONENT(CompGUIPopShowAchievementGrowthAppliedStatItem);
COMPONENT(CompGUIPopShowAchievementGrowthAppliedStat);

void CompGUIAchievementGrowthGroupItem::Set(const DataAchievementGrowthItem* item) {
    const int32_t steps = item->subTableItem->maxStepIndex;
    const auto& growth = MyPlayerData().Get<SubPlayerData_AchievementGrowth>();
    // One id decides both the description, as the end of its text key, and the look of the row.
    const std::string_view terms = growth.GetCurDataTermsId(item->id);
    Write(termsDescText, Text(Format("Str_Achievement_{0}", {terms})));
    Apply(stategroup, terms);
    Write(stepText, Text(StringId::Str_Word_LevelShort, item->CurStepForDisplay()));
    Write(curCountText, FormatValue(item->curStepIndex, "n0"));
    Write(targetCountText, FormatValue(steps, "n0"));
    Write(rewardPointText, Format("+{0}", {growth.GetStepRewardPoint(item->id)}));
    // 3 steps of 12 give a quarter. An achievement without steps counts as done and fills the bar
    // instead of dividing by zero.
    if (progress) progress->SetShare(steps > 0 ? float(item->curStepIndex) / float(steps) : 1);
    if (assetItem) assetItem->SetAndRefresh(item->subTableItem->rewardAssetId, 1);
}

void CompGUIPopShowAchievementGrowthAppliedStatItem::Set(int32_t level, std::string_view statId, bool isReached) {
    levelText->text = Text(StringId::Str_Word_LevelShort, level);
    const auto* stat = Tables().Get<SubTable_PureStat>().Get_Item(statId);
    // A stat that the table lacks leaves its line in place, with the level but without a
    // description.
    abilityText->text = stat ? stat->Desc() : "";
    Apply(stateGroup, isReached ? "Active" : "Waiting");
}

void CompGUIPopShowAchievementGrowthAppliedStat::Set(const std::string& groupId) {
    const auto* group = MyPlayerData().Get<SubPlayerData_AchievementGrowth>().GetDataGroup(groupId);
    // Without a group or its table row, the popup keeps its former lines and state.
    if (!group || !group->subTableItem) return;
    Apply(activeStateGroup, "Active");
    // The first stat of the list belongs to level 2, hence index + 2 below. With a levelIndex of
    // 2, the lines at 0 and 1, for levels 2 and 3, are "Active", and those from level 4 on are
    // "Waiting".
    const auto& stats = group->subTableItem->rewardStatIdList;
    // The first level is where everybody begins.
    Fill(levelStatElementGroup, std::vector(stats.begin(), stats.end()),
         [reached = group->levelIndex](CompGUIPopShowAchievementGrowthAppliedStatItem& line, std::string_view stat,
                                       int32_t index) { line.Set(index + 2, stat, index < reached); });
}
