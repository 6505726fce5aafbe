/*
 * Runs the campaign's stages with a team for each element, and passes on to the tutorial what it
 * waits for. Start_Stage leads through CR_Campaign to CR_Start_Stage, which changes the team when
 * the element changes and then lets the base class run the stage. Beside that, SetTriggerTutorial
 * reports events and is tried again from OnFrame while something holds them back, and ChangeStep
 * sets how near the view is.
 */
#include "client/battle/control/CompBattleController_Campaign.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/QVTamer.h"
#include "client/battle/control/FirstTeam.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/battles/SubTable_RankingPVPSeason.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "engine/Motion.h"

COMPONENT(CompBattleController_Campaign, BattleOrder::kMode);

namespace {

/// The view comes nearer in the first steps of the tutorial.
constexpr int32_t kFirstWideRow = 100012;
struct View {
    float actors, halfHeight, seconds;
};
constexpr View kNear{1.3f, 17, 1}, kWide{1, 20, 3};

}  // namespace

void CompBattleController_Campaign::OnAwake() {
    // Listening begins before the base wakes and ends after the base is destroyed, so tutorial
    // events are heard during both.
    TutorialManager::AddListener(this);
    CompBattleController_Main::OnAwake();
}

void CompBattleController_Campaign::OnDestroy() {
    CompBattleController_Main::OnDestroy();
    TutorialManager::RemoveListener(this);
}

void CompBattleController_Campaign::Init(std::string_view world) {
    // Set before the base's Init, so the limit is already in place when that runs.
    stageTimeLimit = float(Tables().Get_ConfigInt(ConfigId::CampaignMode_TimeLimit));
    CompBattleController_Main::Init(world);
}

Routine CompBattleController_Campaign::CR_Campaign() {
    stageIndex = Progress().CampaignId();
    co_await CR_StartProcess();
    co_await CR_Start_Stage(FindStage());
}

Routine CompBattleController_Campaign::CR_Start_Stage(SharedStage stage) {
    // Read before the base starts the new stage, because the comparison needs the old one. The
    // team is brought in for the first stage or when the attribute differs; a null stage gives
    // element -1 and brings nobody.
    const SharedStage before = GetCurrentStageTable();
    const int32_t element = stage ? AttributeId::GetAttributeOrder(stage->attributeId) : -1;
    if (stage && (!before || before->attributeId != stage->attributeId)) co_await CR_BringTeam(worldId, element);
    ChangePlayerData().Get<SubPlayerData_GameInfo>().SetTeamPresetID(worldId, element);
    if (compBattleGoodPartySpawn) compBattleGoodPartySpawn->ResetSpawnFlag();
    co_await CompBattleController_Main::CR_Start_Stage(std::move(stage));
}

// The tutorial

bool CompBattleController_Campaign::SetTriggerTutorial() {
    // Only a hold sets the flag that makes OnFrame try again. An open window or a focused tutorial
    // also stops the events, but leaves no retry behind.
    _isTriggerDue = HoldTutorialTrigger();
    if (CompGUIWindowManager::Instance()->IsShow() || TutorialManager::IsFocusUI() || _isTriggerDue) return false;
    using enum eTutorialTrigger;
    TutorialManager::SetTriggerEvent(BeginStage, 0);
    TutorialManager::SetTriggerEvent(StarPoint, Progress().StarRoadGauge());
    const auto tellIfOpen = [](std::string_view contentId, eTutorialTrigger trigger) {
        if (Progress().IsOpenContent(contentId)) TutorialManager::SetTriggerEvent(trigger, 0);
    };
    tellIfOpen(ContentId::Social, SocialOpen);
    tellIfOpen(ContentId::DealBoss, DealBossDungeonOpen);
    tellIfOpen(ContentId::DailyBoss, DailyDungeonOpen);
    // The league needs a current season as well as being open.
    if (Tables().Get<SubTable_RankingPVPSeason>().GetCurrentSeasonData())
        tellIfOpen(ContentId::DragonLeague, RankingPvpOpen);
    return TutorialManager::IsPlaying() && TutorialManager::GetActionType() == eTutorialAction::SummonMon;
}

/// A newcomer's stage has no end before his lessons, so what has held them back must not hold them for ever.
void CompBattleController_Campaign::OnFrame() {
    CompBattleController_Main::OnFrame();
    // Each call sets the flag anew, so the retries stop with the first one that finds no hold.
    if (_isTriggerDue && IsPlaying()) SetTriggerTutorial();
}

void CompBattleController_Campaign::ChangeStep(int32_t index) {
    const bool isNear = index < kFirstWideRow;
    // Zooms only on a change. Index 100011 is near and 100012 wide; as the flag starts out false,
    // a first step that is already wide moves nothing.
    if (std::exchange(_isCameraZoomIn, isNear) != isNear) Zoom(isNear);
}

void CompBattleController_Campaign::Zoom(bool isIn) {
    const View& view = isIn ? kNear : kWide;
    CompActor::SetBASIC_SCALE(view.actors);
    for (CompActor* actor : CompActor::Enabled()) {
        const PartyMember& member = *actor->GetPartyMember();
        const float size = member.subTableItem->scale * view.actors;
        // Evil dragons are mirrored by a negative x. With a table scale of 1.5 in the near view
        // the size is 1.95, so they get (-1.95, 1.95, 1.95).
        const float side = member.myAlly == AllyFlagsType::Evil ? -size : size;
        ScaleTo(actor->Object(), {side, size, size}, view.seconds);
    }
    for (const Ref<QVTamer>& tamer : Tamers()) {
        // A place for a tamer may be empty.
        if (tamer) ScaleTo(tamer->Object(), Vector3::kOne * view.actors, view.seconds);
    }
    if (const auto camera = FieldCamera()) camera->SetBgCameraScale(view.halfHeight, view.seconds);
}
