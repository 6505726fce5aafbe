/*
 * Lets the player choose a world and moves the running battle there. OnAwake wires the buttons,
 * Open starts with the world now fought in, and Select redraws everything for a new choice. A
 * choice moves nothing yet: ChangeMode asks first, then goes to the campaign directly, or to a
 * ruin through CR_EnterRuin, which sees to the team.
 */
#include "client/ui/modes/CompGUIPopModeChange.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_items.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_places.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/control/FirstTeam.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/battles/SubTable_Chapter.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"

COMPONENT(CompGUIPopModeChange);

namespace {

constexpr int32_t kChapters = 12;  // then they begin again, harder

const SubPlayerData_GameInfo& Progress() { return MyPlayerData().Get<SubPlayerData_GameInfo>(); }

/// The one that the player fights there. Null for one that the tables lack.
const SubTableItem_StageData* StageIn(std::string_view world) {
    return Tables().Get<SubTable_StageTable>().Get_Stage(world, Progress().GetMaxClearStage(world));
}

std::string TitleOf(const SubTableItem_StageData* stage) {
    // Chapters are counted from 1, so 1 is taken off before the remainder and added after it:
    // chapter 12 stays 12, and chapter 13 reads as 1 again. A plain remainder would turn 12 into
    // 0.
    return stage ? Text(stage->title, (stage->chapter - 1) % kChapters + 1, stage->stage, stage->diffcult) : "";
}

std::string IncomeOf(const SubTableItem_StageData* stage) {
    // A stage that the tables lack reads as an income of 0.
    return Text(StringId::Str_UI_Asset_Persec, stage ? int32_t(stage->goldPerSec) : 0);
}

std::string RunningWorld() {
    const auto battle = CompBattleController::Instance();
    // With no battle running, the campaign counts as the running world: Open then selects it, and
    // ChangeMode refuses to go there.
    return battle ? battle->worldId : WorldId::Campaign;
}

void Go(ModeId mode, std::string_view world) {
    const auto battle = CompBattleController_Main::Instance();
    // Without a main battle nothing happens, and the player is not told.
    if (battle) battle->GoOtherMode(mode, {.woridId = std::string(world)});
}

}  // namespace

void CompGUIPopModeChange::OnAwake() {
    buttonModeChange->onClick.Add(this, &CompGUIPopModeChange::ChangeMode);
    campaignBtn->onClick.Add(this, [this] { Select(WorldId::Campaign); });
    const auto openRanking = [](const Ref<Button>& button, std::string world) {
        // The button itself is the owner of the handler, which needs only its copy of the world
        // and nothing of this popup.
        button->onClick.Add(button, [world] { JPop::Instance()->ShowLeaderBoard(world); });
    };
    openRanking(campaignRankingBtn, WorldId::Campaign);
    openRanking(ancientRankingBtn, WorldId::TotalAncientStage);
    for (const AncientRuinInfo& ruin : ancientRuins) {
        ruin.button->onClick.Add(this, [this, world = ruin.worldId] {
            // The lock is asked at each tap, not once here, so a ruin unlocked later needs no new
            // wiring. The ranking of a ruin opens without this check.
            if (CompGUIWindowManager::Check_ContentUnlock(ContentId::AncientDungeon)) Select(world);
        });
        openRanking(ruin.rankingButton, ruin.worldId);
    }
    CompGUIPop::OnAwake();
}

void CompGUIPopModeChange::Open() {
    ancientRuinStarPointText->text = FormatValue(Progress().AncientRoadGauge(), "N0");
    Select(RunningWorld());
    TutorialManager::ClearQuest(eTutorialQuest::OpenPopup, 1);
}

// Taken by value, so the choice does not depend on the caller's string, which may belong to a
// handler or a temporary.
void CompGUIPopModeChange::Select(std::string worldId) {
    selectedWorldId = std::move(worldId);
    ShowCampaign();
    // Every ruin is drawn again, not just the chosen one, because the mark on the former choice
    // has to go out.
    for (const AncientRuinInfo& ruin : ancientRuins) ShowRuin(ruin);
}

void CompGUIPopModeChange::ShowCampaign() const {
    const auto* stage = StageIn(WorldId::Campaign);
    Show(selectedCampaign, selectedWorldId == WorldId::Campaign);
    campaignStageText->text = TitleOf(stage);
    campaignStarPointText->text = FormatValue(Progress().StarRoadGauge(), "N0");
    campaignGpsText->text = IncomeOf(stage);
    const auto* chapter = stage ? Tables().Get<SubTable_Chapter>().Get_Item(stage->chapter) : nullptr;
    // The texts are already written by now; only the element and the background stay as they were
    // when there is no chapter.
    if (!chapter) return;
    attributeState->Apply(chapter->attributeId);
    ShowOnly(chapterBGList, chapter->mapIdx);
}

void CompGUIPopModeChange::ShowRuin(const AncientRuinInfo& ruin) const {
    // Shows the step after the last one cleared: with 4 cleared it says 5.
    ruin.stepText->text = Text(StringId::Str_Word_StepFormat, Progress().GetMaxClearStage(ruin.worldId) + 1);
    ruin.chipIcon->picture = ResourceManager::GetSprite_AssetIcon(SubPlayerData_GameInfo::IncomeAsset(ruin.worldId));
    ruin.gpsText->text = IncomeOf(StageIn(ruin.worldId));
    Show(ruin.selectedObj, selectedWorldId == ruin.worldId);
}

// The way there

void CompGUIPopModeChange::ChangeMode() {
    // The world already fought in gets only a short message, and the popup stays open.
    if (RunningWorld() == selectedWorldId) return Toast(Text(StringId::Str_ToastMsg_ModeChange));
    // The world is copied when the question is asked, so the answer leads to the world that was
    // named in it, even if the selection has changed since.
    const auto go = [this, world = selectedWorldId] {
        if (world == WorldId::Campaign) return Go(ModeId::Campaign, world);
        StartRoutine(CR_EnterRuin(world));
    };
    JPop::Instance()->ShowAlarm(Text(StringId::Str_PopModeChange_ConfirmDesc, TitleOf(StageIn(selectedWorldId))),
                                {this, go});
}

/// Who has no team for it yet takes the one that fights now.
Routine CompGUIPopModeChange::CR_EnterRuin(std::string worldId) {
    // The team has to be there before Go, or the ruin would be entered without one. The running
    // world is read here, while it is still the old one.
    co_await CR_BringTeam(worldId, RunningWorld());
    Go(ModeId::AncientRuin, worldId);
}
