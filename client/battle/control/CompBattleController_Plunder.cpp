/*
 * Carries what a visit to another player's nest needs besides the fight itself: the auto mode, the
 * rival's name plate, the revenge popup, coin and gem effects, and the way out. Derived
 * controllers supply the particulars through AutoWays, Target and Rival, and this code works only
 * with those. Success and failure leave by the same road: CR_LeaveAfter waits for the reward, then
 * runs CR_StageFail, which fades out and lets Go_Campaign pick the mode. Burst lends out emitters
 * by hiding and showing them, so an inactive emitter is a free one.
 */
#include "client/battle/control/CompBattleController_Plunder.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompSkyFieldCamera.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/battles/TargetStores.h"
#include "client/data/tables/Table.h"
#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "client/game/main/CompGameMain.h"
#include "client/game/settings/UserSettings.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/Waits.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "client/ui/modes/CompGUIPop_AttackReward.h"
#include "client/ui/modes/CompGUIPop_Revenge.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "engine/Effect.h"

COMPONENT(CompBattleController_Plunder, BattleOrder::kMode);

namespace {

constexpr float kLookAtReward = 5;  // seconds

}  // namespace

void CompBattleController_Plunder::OnAwake() {
    CompBattleController::OnAwake();
    stageTimeLimit = float(Tables().Get_ConfigInt(ConfigId::CampaignMode_TimeLimit));
    CompGUIHUD::Instance()->AddHideTag(Label());

    // The preference is read only afterwards, so m_usingAutoMode still has its initial true here.
    // The object's visibility therefore hangs on the clan skill alone, and a player who has
    // switched the mode off still gets to see it.
    Show(m_usingAutoAttack, IsAutoMode());
    m_usingAutoMode = AutoWays().isWanted.Value();
    // Set before OnAutoChanged is attached, so that filling in the stored value neither writes it
    // back nor raises a toast.
    m_usingAutoBtn->SetSilently(m_usingAutoMode);
    m_usingAutoBtn->onChange.Add(this, &CompBattleController_Plunder::OnAutoChanged);
}

void CompBattleController_Plunder::OnDestroy() {
    // The HUD may be gone already when the scene is torn down, hence the check that OnAwake does
    // without.
    if (const auto wealth = CompGUIHUD::Instance()) wealth->RemoveHideTag(Label());
    CompBattleController::OnDestroy();
}

// What plays by itself

bool CompBattleController_Plunder::IsAutoMode() const {
    // The wish is the one copied in OnAwake, while the clan skill is asked for anew at each call.
    return m_usingAutoMode && MyPlayerData().Get<SubPlayerData_ClanSkill>().GetActiveSkillEffect(AutoWays().skill);
}

/// From the next time on.
void CompBattleController_Plunder::OnAutoChanged(bool isWanted) {
    // Although ways is const, isWanted is a reference, so SetValue reaches the stored preference.
    // m_usingAutoMode stays as it is, which keeps the mode of the current visit unchanged.
    const Ways ways = AutoWays();
    ways.isWanted.SetValue(isWanted);
    Toast(Text(isWanted ? ways.onText : ways.offText));
}

// The other player

void CompBattleController_Plunder::ShowRival(std::string_view titleId) {
    const NetDataUserBasic* rival = Rival();
    if (!rival) return;
    const std::string title = Text(titleId, rival->nickname);
    m_attackName->text = title;
    profileItem->SetData(title, rival->profile, WorldId::Campaign, rival->isBot);
}

void CompBattleController_Plunder::OpenTargets(const Ref<CompGUIPop_Revenge>& popup) {
    Show(popup);
    popup->Init();
}

// The end

void CompBattleController_Plunder::CountAsPlayed() const {
    auto& progress = ChangePlayerData().Get<SubPlayerData_GameInfo>();
    progress.ResetRunSlotInfo();
    // An empty id means that this visit avenges nothing, so there is no entry to update.
    if (!Target().RevengeId().empty()) progress.Update_PlanderInfoRevenge(Target().RevengeId());
}

Routine CompBattleController_Plunder::CR_LeaveAfter(Ref<CompGUIPop_AttackReward> reward) {
    // With auto mode on nobody may be there to close the popup, so a fixed time replaces the wait
    // for it.
    if (IsAutoMode())
        co_await Seconds(kLookAtReward);
    else
        co_await UntilHidden(reward);
    UserSettings::slotMachineMultipleBackUp.SetValue(0);
    co_await CR_StageFail();
}

Routine CompBattleController_Plunder::CR_StageFail() {
    // The fade is awaited before the mode changes, so that the swap happens behind the clouds.
    co_await JPop::Instance()->CR_PopFaderFadeIn(JPopFaderMgr::eFadeType::Cloud);
    Go_Campaign();
}

void CompBattleController_Plunder::Go_Campaign() const {
    const std::string& world = Target().WorldId();
    // A target without a world counts as one from the campaign; any other id goes along to the
    // ruin mode, so that it opens the same world again.
    if (world.empty() || world == WorldId::Campaign)
        CompGameMain::Instance()->Change_Mode(ModeId::Campaign, {});
    else
        CompGameMain::Instance()->Change_Mode(ModeId::AncientRuin, {.woridId = world});
}

// Coins and gems

CompBattleGameCamera_SkyAndGround& CompBattleController_Plunder::View() const {
    return *GetComponent<CompBattleGameCamera_SkyAndGround>();
}

void CompBattleController_Plunder::CameraShake(float p_Multiply) const {
    // The strength is scaled by the player's setting: at 0.5, a call with 15 shakes with 7.5.
    View().SkyFieldCamera()->Shake(UserSettings::cameraShakeAmount.Value() * p_Multiply);
}

Ref<Effect> CompBattleController_Plunder::GetUnUsedParticle(const std::vector<Ref<Effect>>& emitters) {
    const auto free = std::ranges::find_if(emitters, [](const auto& emitter) { return !emitter->Object().IsActive(); });
    // When all are busy the first one is taken over, which cuts its effect short. Null comes back
    // only for an empty list.
    return free != emitters.end() ? *free : emitters.empty() ? nullptr : emitters.front();
}

Playing CompBattleController_Plunder::Burst(const std::vector<Ref<Effect>>& emitters, std::string_view effect,
                                            Vector3 place) {
    const Ref<Effect> emitter = GetUnUsedParticle(emitters);
    if (!emitter) return {};
    // Hidden while effect and place change, so that an emitter taken over in the middle of its
    // work isn't seen jumping.
    Hide(emitter);
    emitter->effect = effect;
    Layout layout = emitter->Object().GetLayout();
    layout.offset = JUI_WorldToCanvasCoord::WorldToCanvsCoord(place);
    emitter->Object().SetLayout(layout);
    Show(emitter);
    const Playing playing = emitter->Now();
    StartRoutine(CR_HideAfter(emitter, playing));
    return playing;
}

/// Unless it plays something else by now.
Routine CompBattleController_Plunder::CR_HideAfter(Ref<Effect> emitter, Playing playing) {
    co_await playing;
    // If a later Burst has taken the emitter over, Now() belongs to that one and its own
    // CR_HideAfter will hide it. Hiding here would cut the newer effect off. The emitter itself
    // may also have been destroyed during the wait.
    if (emitter && !emitter->Now()) Hide(emitter);
}
