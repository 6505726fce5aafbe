/*
 * Drives the panels that tell how a stage ended: lost, advice after a loss, won, and the move to
 * another stage. The panels built on CompGUIStageResultBasic share one course: Show plays the
 * opening clip, the delay or a call of Hide plays the closing one, and OnDisable runs the caller's
 * callback, so being hidden from elsewhere counts as completion too. CompGUIStageResultMove stands
 * apart: it keeps a flag and plays clips, but has no delay and no callback.
 */
#include "client/ui/results/CompGUIStageResult.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/TimeUtil.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/results/StageAdvice.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/Motion.h"
#include "engine/Widgets.h"

COMPONENT(CompGUIStageResultBasic);
COMPONENT(CompGUIStageResultFail);
COMPONENT(CompGUIStageResultFailGuide);
COMPONENT(CompGUIStageResultSuccess);
COMPONENT(CompGUIStageResultMove);

void CompGUIStageResultBasic::Show(Callback<> onCompleted) {
    // The callback of such a call is dropped with it, neither stored nor run.
    if (_isShow) return;
    Object().SetActive(true);
    // An object that does not run although it was activated could not play its clip. It is
    // switched off again and reported as complete at once, so nobody waits for it.
    if (!IsRunning()) {  // a window covers the battle
        Object().SetActive(false);
        return onCompleted();
    }
    // Stored only after the check above, so that switching the object off there cannot run this
    // callback a second time.
    onComplete = std::move(onCompleted);
    _isShow = true;
    StopAllRoutines();
    if (anim) StartRoutine(CR_Show());
}

Routine CompGUIStageResultBasic::CR_Show() {
    co_await anim->Play("Show");
    if (delay <= 0) co_return;
    co_await Seconds(delay);
    // Hide stops all routines, this one included, so nothing may come after it.
    Hide();
}

void CompGUIStageResultBasic::Hide() {
    if (!_isShow) return;
    // The flag falls before the clip begins: IsShow is false while the panel is still leaving, and
    // a second Hide does nothing.
    _isShow = false;
    if (!anim) return;
    StopAllRoutines();
    StartRoutine(CR_Hide());
}

Routine CompGUIStageResultBasic::CR_Hide() {
    co_await anim->Play("Hide");
    // This leads to OnDisable, and only there does the caller learn that the panel is done.
    Object().SetActive(false);
}

void CompGUIStageResultBasic::OnDisable() {
    _isShow = false;
    Object().SetActive(false);  // it does not come back with what has hidden it
    // The member is emptied before the call, so a callback that shows the panel again can leave a
    // new one in it.
    std::exchange(onComplete, {})();
}

/// None where the clock has stood still all along.
static void ShowTime(Label& label, float seconds) {
    label.text = TimeUtil::Get_TimeString(seconds, TimeUtil::GetTimeStringType::MinSec_F1);
    label.Object().Parent()->SetActive(seconds > 0);
}

void CompGUIStageResultFail::Set_Message(std::string_view message) { messageText->text = message; }
void CompGUIStageResultFail::Set_Time(float seconds) { ShowTime(*timeText, seconds); }

void CompGUIStageResultFailGuide::OnEnable() {
    const auto battle = CompBattleController::Instance();
    const auto stage = battle ? battle->GetCurrentStageTable() : nullptr;
    // Without a battle or a stage the element counts as Neutral.
    const std::string_view element = stage ? stage->attributeId : std::string_view(AttributeId::Neutral);
    std::string_view better = AttributeId::GetRecessive(element);
    // Where GetRecessive names no counterpart, Neutral is what the player is advised to use.
    if (better.empty()) better = AttributeId::Neutral;
    attributeImg->picture = ResourceManager::GetSprite_AttributeIcon(better);
    const auto* row = Tables().Get<SubTable_Attribute>().Get_Item(better);
    if (!row) return;
    const std::string world = battle ? battle->worldId : WorldId::Campaign;
    const auto team = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(world);
    desc->text = Text(AdviceFor(*team, WorldId::GetModeId(world), element, better), row->AttributeName1());
}

void CompGUIStageResultSuccess::Set_Time(float seconds) { ShowTime(*timeText, seconds); }
void CompGUIStageResultSuccess::SetIncome(std::string_view assetId) {
    coin->picture = ResourceManager::GetSprite_AssetIcon(assetId);
}
void CompGUIStageResultSuccess::SetReward(std::vector<ItemInfo> items) {
    // Has to be asked before the items are moved away in the next line. An empty list means that
    // the note takes the place of a reward.
    rewardTaken->SetActive(items.empty());
    rewardGroup->Set(std::move(items));
}

void CompGUIStageResultSuccess::SetStageInfo(const SubTableItem_StageData& currStageInfo,
                                             const SubTableItem_StageData& nextStageInfo) {
    beforeGpsText->text = Format("{0:F2}", {currStageInfo.goldPerSec});
    nextGpsText->text = Text(StringId::Str_Caption_GoldRate, nextStageInfo.goldPerSec);
    beforeStageText->text = Text(StringId::Str_Word_Stage, currStageInfo.stage);
    nextStageText->text = Text(StringId::Str_Word_Stage, nextStageInfo.stage);
    gain->SetActive(nextStageInfo.goldPerSec > currStageInfo.goldPerSec);
    // The running number over all stages tells how far it goes: from 40 to 41 only the way is
    // shown, from 40 to 43 also the sign for stages leapt over, and from 40 to 40 the ending.
    const int32_t steps = nextStageInfo.totalStage - currStageInfo.totalStage;
    way->SetActive(steps != 0);
    ending->SetActive(steps == 0);
    fastClearRoot->SetActive(steps > 1);
}

void CompGUIStageResultMove::Set_Message(int32_t, std::string_view stateGroupId) {
    if (stateGroup) stateGroup->Apply(stateGroupId);
}

void CompGUIStageResultMove::SetBoss(const SubTableItem_Character& boss) {
    if (stageText) stageText->text = Text(StringId::Str_Caption_BossBeaten, boss.CharacterName());
    if (bossFace) bossFace->picture = ResourceManager::Get_Sprite(boss.iconName);
}

void CompGUIStageResultMove::SetShown(bool isShown) {
    // The object stays active here, and the flag changes at once, before the clip is through.
    _isShow = isShown;
    if (anim) anim->Play(isShown ? "Show" : "Hide");
}
