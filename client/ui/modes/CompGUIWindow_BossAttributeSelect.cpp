/*
 * Shows the daily boss lairs, one button for each row of the attribute table, and leads from a
 * button to the window of its steps. Enter hands pointers to the table's rows to the group, which
 * has Set called for each button; BeginDay runs Enter again, so that what is open and the marked
 * day follow the new date. A button keeps only the world id of its row, and passes it on when
 * pressed.
 */
#include "client/ui/modes/CompGUIWindow_BossAttributeSelect.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/Util/Game/StringUtil.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/battles/SubTable_DailyBossAttribute.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/game/tutorial/CompTutorialGuideSetter.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/modes/CompGUIWindow_DailyBossStepSelect.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/values/Unicode.h"

COMPONENT(CompGUIDailyBossAttributeItem);
COMPONENT(CompGUIWindow_BossAttributeSelect);

void CompGUIWindow_BossAttributeSelect::Enter(bool) {
    Apply(rewardEventStateGroup, "NotInPeriod");  // no table has such an event
    std::vector<const SubTableItem_DailyBossAttribute*> lairs;
    for (const auto& row : Tables().Get<SubTable_DailyBossAttribute>().Rows()) lairs.push_back(&row);
    Fill(attributeButtonGroup, std::move(lairs), &CompGUIDailyBossAttributeItem::Set);
}

void CompGUIDailyBossAttributeItem::Set(const SubTableItem_DailyBossAttribute* row) {
    _worldId = row->worldId;
    // The day is the server's local one, not the device's, and the same value serves the open
    // state and the week below.
    const DayOfWeek today = JTimer::Instance()->Get_ServerLocalNow().Weekday();
    const bool isOpen = row->IsEnableDay(today);
    enterableStateGroup->Apply(isOpen ? "Enable" : "Disable");
    landStateGroup->Apply(row->attributeId);
    nameText->text = row->Name();
    mainIcon->picture = ResourceManager::Get_Sprite(row->listIconSpriteName);
    attributeIcon->picture = ResourceManager::GetSprite_AttributeIcon(row->attributeId);
    const auto names = row->delegateRewardName_Array();
    for (size_t i = 0; i < std::min(names.size(), rewardIconImage_Array.size()); ++i) {
        Image& icon = *rewardIconImage_Array[i];
        // An icon that has no picture yet is left blank; only those already bearing one are given
        // the reward's.
        if (!icon.picture.empty())
            icon.picture = ResourceManager::Get_Sprite(row->delegateRewardIconSpriteName_Array[i]);
    }
    for (size_t i = 0; i < std::min(names.size(), rewardNameText_Array.size()); ++i)
        rewardNameText_Array[i]->text = names[i];
    ShowDepth(*row);
    ShowWeek(*row, int32_t(today));
    // Only an open lair gets a guide key: the element "Fire" would give "daily_fire".
    if (tutorialSetter) tutorialSetter->SetTutorialKey(isOpen ? "daily_" + ToLower(row->attributeId) : "");
}

/// The last depth stands for those beyond it.
void CompGUIDailyBossAttributeItem::ShowDepth(const SubTableItem_DailyBossAttribute& row) const {
    const auto& stages = Tables().Get<SubTable_StageTable>();
    // Steps count from 0, so the number beaten is also the index of the next one. With three steps
    // all beaten, next is 3, which has no row, and step 2 is shown instead. If that is missing
    // too, the text and the reward stay as they were.
    const int32_t next = MyPlayerData().Get<SubPlayerData_GameInfo>().GetMaxClearStage(row.worldId);
    const auto* stage = stages.Get_Stage(row.worldId, next);
    if (!stage) stage = stages.Get_Stage(row.worldId, next - 1);
    if (!stage) return;
    currentStepText->text = Text(StringId::Str_UI_DailyBoss_Step, stage->totalStage);
    if (compAssetItem) compAssetItem->Set({stage->clearReward.assetID, stage->clearReward.value});
}

void CompGUIDailyBossAttributeItem::ShowWeek(const SubTableItem_DailyBossAttribute& row, int32_t today) const {
    for (size_t day = 0; day < std::min<size_t>(7, dayOfWeekText_Array.size()); ++day) {
        dayOfWeekText_Array[day]->text = StringUtil::Get_DayOfWeekName(DayOfWeek(day));
        dayOfWeekText_Array[day]->color = row.IsEnableDay(DayOfWeek(day)) ? enableDayColor : disableDayColor;
    }
    // As an unsigned number a negative day becomes huge, so this one test keeps the index in range
    // at both ends.
    if (!todayMarker || size_t(today) >= dayOfWeekText_Array.size()) return;
    Layout place = todayMarker->GetLayout();
    // Only x is taken from today's label; the marker keeps its own height.
    place.offset.x = dayOfWeekText_Array[size_t(today)]->Object().GetLayout().offset.x;
    todayMarker->SetLayout(place);
}

void CompGUIDailyBossAttributeItem::OnButtonClicked() {
    // The day is not checked here: a closed lair's steps may be looked at, and the next window
    // checks the day before a fight or a sweep.
    ShowWindow<CompGUIWindow_DailyBossStepSelect>([this](auto& steps) { steps.worldId = _worldId; });
}
