/*
 * Plays an attack on another player's nest, in which the rival's dragons stand on the Good side
 * and one of them is chosen as the target. Start_Stage checks that there is a team,
 * OnInitEveryStage builds and spawns it, and OnStageBeginPlay starts the routine that zooms in and
 * shows a label on each dragon. A click on a label and the automatic choice both end in
 * ChooseTarget, where m_attackCoroutine lets only the first one through. The needle is a small
 * state machine on m_attackGaugeStep, which OnGaugeButton advances and UpdateGuage and
 * CR_MoveNeedle wait on.
 */
#include "client/battle/control/CompBattleController_Attack.h"

#include <cmath>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Util/Device/Vibration.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/DOduradira/Util/Scene/QVExtension.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/QVFormation.h"
#include "client/battle/actors/QVTamer.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompGroundFieldCamera.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/player/battles/TargetStores.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/game/settings/UserSettings.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/QVButtonAnimation.h"
#include "client/ui/labels/CompInGameGUIDragonDetail.h"
#include "client/ui/modes/CompGUIPop_AttackReward.h"
#include "client/ui/modes/CompGUIPop_Revenge.h"
#include "engine/Effect.h"
#include "engine/view/Camera.h"

COMPONENT(CompBattleController_Attack, BattleOrder::kMode);

namespace {

constexpr int32_t kFormations = 5;
constexpr Vector3 kBesideMachine{-4.6f, 0, -6.9f};  // where the view's middle lies, seen from the team
constexpr float kKeepersRoom = 8, kToFront = 7;     // metres to either side of the nest's middle, and before it

const SubPlayerData_AttackInfo& Nest() { return MyPlayerData().Get<SubPlayerData_AttackInfo>(); }

/// Between the front dragons: nobody hides him there, nor the plates above their heads.
Vector3 PlaceOfKeeper(Vector3 middle, const std::vector<Ref<GameObject>>& dragons) {
    // Tries 17 places, one metre apart, and keeps the one whose nearest front dragon is farthest
    // away along z. Front dragons at -8 and 8 from the middle leave no room at either end and 8
    // metres at the centre, so the centre wins.
    Vector3 best = middle;
    float widest = 0;
    for (float aside = -kKeepersRoom; aside <= kKeepersRoom; ++aside) {
        const Vector3 place = middle + Vector3{kToFront, 0, aside};
        float room = 2 * kKeepersRoom;
        for (const auto& dragon : dragons) {
            const Vector3 at = dragon->Position();
            // Only dragons in front of the middle count. With none there, room stays at its cap of
            // 16 and the first place tried is taken.
            if (at.x > middle.x) room = std::min(room, std::abs(at.z - place.z));
        }
        // Must compare before widest is raised in the next line. Being strict, it keeps the
        // earlier of two equal places.
        if (room > widest) best = place;
        widest = std::max(widest, room);
    }
    return best;
}

}  // namespace

CompBattleController_Plunder::Ways CompBattleController_Attack::AutoWays() const {
    return {ClanSkillEffectType::AutoAttack, UserSettings::useAttackAutoMode,
            StringId::Str_ToastMsg_AutoAttack_Activated, StringId::Str_ToastMsg_AutoAttack_Deactivated};
}
const TargetStore& CompBattleController_Attack::Target() const { return Nest(); }
// Null while no target is loaded, and also when the target carries no basic user data.
const NetDataUserBasic* CompBattleController_Attack::Rival() const {
    return Nest().Get() && Nest().Get()->userBasic ? &*Nest().Get()->userBasic : nullptr;
}

// Only the presence of an active effect counts here; its value is not read.
bool CompBattleController_Attack::IsAllDragonAttack() const {
    return MyPlayerData()
        .Get<SubPlayerData_ClanSkill>()
        .GetActiveSkillEffect(ClanSkillEffectType::AttackAll)
        .has_value();
}

// The nest's dragons are spawned on the Good side, so the tamer there wears the rival's cloth and
// not the player's own. The other side gets none.
const DataGoddessCloth* CompBattleController_Attack::GetTamerCloth(AllyFlagsType side) const {
    if (side != AllyFlagsType::Good || !Rival()) return nullptr;
    return MyPlayerData().Get<SubPlayerData_GoddessCloth>().Get_DataCloth(Rival()->equipTamer);
}

void CompBattleController_Attack::OnAwake() {
    CompBattleController_Plunder::OnAwake();
    JPool::Instance()->Create_Pool(ResourceManager::GetPoolName_GUIInGameDragonDetail(), 1, {}, Label());
    // All of these start hidden; the gauge and its button, for one, come back in UpdateGuage.
    Hide(m_targetingAttackUI, m_rewardPop, m_targetChangePop, m_gaugeAnimator, m_attackGaugeButton, m_ActionFeedback,
         acorn, m_goldEffs, m_gemEffs);
    m_targetChangeText->text = Text(StringId::Str_UI_PopupTargetChange_Title);
    m_TargetChangeButton->onClick.Add(this, [this] { OpenTargets(m_targetChangePop); });
    Show(m_TargetChangeButton, !Nest().IsTutorial() && !IsAutoMode());
    SetInformation(Text(StringId::Str_UI_BattleControllerAttack_WaitTargetSelect));
    m_attackGaugeButton->interactable = !IsAutoMode();
    // In auto mode the button is neither bound nor interactable, because UpdateGuage calls
    // OnGaugeButton itself and a tap must not advance the step as well.
    if (!IsAutoMode()) BindingButton(m_attackGaugeButton, {this, &CompBattleController_Attack::OnGaugeButton}, {});
}

void CompBattleController_Attack::SetInformation(std::string text) {
    Show(m_InfomationBack, !text.empty());
    m_InfomationText->text = std::move(text);
}

// The stage

void CompBattleController_Attack::Start_Stage() {
    stageIndex = Nest().StageIdx();
    const std::shared_ptr<const Table>& table = JTableManager::RootTable();
    const auto& stages = table->Get<SubTable_StageTable>();
    const auto* row = stages.Get_Stage(WorldId::Campaign, stageIndex);
    // Falls back to the first campaign row when the nest's index has none. stageIndex keeps the
    // nest's number even then.
    if (!row) row = stages.Get_Stage(WorldId::Campaign, 0);
    const bool hasTeam = Nest().Get() && !Nest().Get()->Get_NetDataCharacterList().empty();
    // The braces build a shared pointer that points at the row but shares ownership of the whole
    // table, so the row stays valid for the routine even if the root table is replaced meanwhile.
    StartRoutine(row && hasTeam ? CR_Start_Stage({table, row}) : CR_StageFail());
}

// Needs a loaded target, since Nest().Get() is used without a check; Start_Stage begins a stage
// only when there is one with a team.
void CompBattleController_Attack::OnInitEveryStage() {
    ShowRival(StringId::Str_UI_BattleControllerAttack_UserName);
    m_teamPower->text = Format("{0:n0}", {Nest().Get()->battlePowerAmount});
    Show(m_attackMachine);
    m_attackMachine->SetAnimationSpeed(UserSettings::GetGameSpeed());
    m_attackMachine->Play("attack_before");

    const std::shared_ptr<Party> party = Party::Create(Nest().Get()->netDataTeamPreset);
    int32_t group = 0;  // one for each, so that they leave each other alone
    for (const auto& member : party->partyMember_List) member->groupId = ++group;
    // OnStageBeginPlay takes the front party of this side, so the team has to be listed here
    // before play begins.
    Get_Ally(AllyFlagsType::Good)->party_List.push_back(party);
    Create_Pool(*party, 1, "Good");
    SpawnTeam(*party);

    const auto ground = View().GroundFieldCamera();
    for (const auto& effect : {m_hudCenterEffParti, m_hudScreenEffParti}) {
        if (!effect || !ground || ground->subCamera.empty()) continue;
        effect->SetParent(ground->subCamera.front()->Object());
        effect->SetLocalPosition({0, 0, 30});
    }
    // From here IsPlaying() holds, although nothing is attacked until a target has been chosen.
    SetStageStatus(StageStatusType::Playing);
}

/// Who finds no place stands beside the last one.
void CompBattleController_Attack::SpawnTeam(const Party& party) {
    const std::string name = Format("Formation7_{0}_Prefab", {QVCommon::Rand(0, kFormations)});
    const float middle = CompBattleGameCamera_SkyAndGround::AllayDragonLimmitPosition().Center().x;
    const Ref<GameObject> formation = JResources::Instance()->Load(name, Object());
    formation->SetLocalPosition({middle, 0, middle - 7});
    if (nest) nest->SetPosition(formation->Position());
    const auto& places = formation->GetComponent<QVFormation>()->Formations();
    // Done before the dragons spawn: the free place is worked out from the formation's places, not
    // from the actors, so a place counts even if nobody comes to fill it.
    for (const Ref<QVTamer>& keeper : Tamers()) {
        keeper->StopMove();
        keeper->Object().SetPosition(PlaceOfKeeper(formation->Position(), places));
    }

    Vector3 place = formation->Position();
    for (size_t i = 0; i < party.partyMember_List.size(); ++i) {
        // With five places, the sixth and seventh members stand 1 and 2 metres past the fifth
        // along z. The place is set before the spawn is tried, so a member whose pool gives
        // nothing still uses up his spot.
        place = i < places.size() ? places[i]->Position() : place + Vector3{0, 0, 1};
        const Ref<CompActor> actor = Spawn(party.partyMember_List[i], place, {}, Vector3::kOne);
        if (!actor) continue;
        // Multiplies the scale that Spawn left on the object, so any size set there is kept.
        actor->Object().SetLocalScale(actor->Object().LocalScale() * CompActor::BASIC_SCALE());
        actor->Play_Weapon();
    }
}

void CompBattleController_Attack::OnStagePlayBeforeFadeIn(bool) {
    JAudio::Instance()->PlaySFX(SoundId::battle_start);
    if (const auto ground = View().GroundFieldCamera()) ground->Set_Speed(0);
}

void CompBattleController_Attack::OnStageBeginPlay() {
    if (const auto ground = View().GroundFieldCamera()) ground->Set_Speed(0);
    // Runs as a routine of its own, so this call returns at once while the opening goes on for
    // some seconds.
    StartRoutine(CR_BeginAnimation(Get_Ally(AllyFlagsType::Good)->party_List.front()));
}

// The choice

void CompBattleController_Attack::Zoom(Vector3 place, float ratio, float seconds) {
    View().SetZoom(place, ratio, seconds);
}

// Averages over every enabled actor, whatever its side. With nobody enabled the sum is returned as
// it is, which avoids dividing by zero.
Vector3 CompBattleController_Attack::MiddleOfTeam() const {
    Vector3 sum;
    float count = 0;
    for (const CompActor* actor : CompActor::Enabled()) {
        sum = sum + actor->Object().Position();
        ++count;
    }
    return count > 0 ? sum * (1 / count) : sum;
}

// Takes the shared pointer by value, so the party outlives the waits. The zoom starts after 1
// second, the UI appears after 2 and the labels begin at 2.5.
Routine CompBattleController_Attack::CR_BeginAnimation(std::shared_ptr<Party> party) {
    if (m_beginAnimator) m_beginAnimator->Play("begin");
    co_await Seconds(1);
    Zoom(MiddleOfTeam() + kBesideMachine, 0.35f, 1);
    co_await Seconds(1);
    SetActive_UI(true, false);
    co_await Seconds(0.5);
    co_await CR_ShowLabels(party);
    if (!IsAutoMode()) co_return;
    // The automatic choice waits until all labels are out, then takes the member with the lowest
    // powerAmount, the first of them if several are equal.
    const auto weakest = std::ranges::min_element(party->partyMember_List, {}, &PartyMember::powerAmount);
    if (weakest != party->partyMember_List.end() && (*weakest)->GetCompActor())
        ChooseTarget(*(*weakest)->GetCompActor());
}

Routine CompBattleController_Attack::CR_ShowLabels(std::shared_ptr<Party> party) {
    // A copy that lives in the routine's frame, so the list does not shift under the loop while it
    // waits between labels. For a bot it stays empty, and no label gets an attacker's profile.
    const std::vector<Profile> attackers = Rival()->isBot ? std::vector<Profile>() : Nest().Get()->attackerProfileList;
    for (const auto& member : party->partyMember_List) {
        // Asked anew for each dragon, because labels can be clicked from the moment they appear,
        // while the later ones are still to come.
        if (m_attackCoroutine) co_return;  // he has chosen already
        CompActor* actor = member->GetCompActor();
        if (!actor) continue;
        const auto attacker = std::ranges::find(attackers, member->EvoSetId(), &Profile::evoSetId);
        const auto label = ShowDragonLabel(*actor, DragonLabelState::Attack, false,
                                           attacker != attackers.end() ? &*attacker : nullptr);
        if (!label) continue;
        attackDetailInfoUIList.emplace_back(label);
        if (!IsAutoMode()) {
            label->GetComponent<CompInGameGUIDragonDetail>()->OnClickEvent.Add(
                this, &CompBattleController_Attack::ChooseTarget);
        }
        co_await Seconds(0.1);
    }
}

// The first choice wins; while m_attackCoroutine is set, further clicks do nothing.
void CompBattleController_Attack::ChooseTarget(CompActor& actor) {
    if (!m_attackCoroutine) m_attackCoroutine = StartRoutine(CR_Attack(&actor));
}

// The needle

void CompBattleController_Attack::OnGaugeButton() {
    // The first press takes the step from None to Move, the second from Move to Attack, and later
    // ones change nothing. This test has to stand before the step is set to Move below, or a
    // single press would start the needle and stop it at once.
    if (m_attackGaugeStep == eAttackGaugeStep::Move) m_attackGaugeStep = eAttackGaugeStep::Attack;
    if (m_attackGaugeStep != eAttackGaugeStep::None) return;
    m_attackGaugeStep = eAttackGaugeStep::Move;
    if (m_attackButtonAnimation) m_attackButtonAnimation->SetType(1);
}

// Gives the child's edges as shares of the parent's width, taking local x to be 0 at the parent's
// middle. A child 120 wide at x 100 in a parent 600 wide has its middle at 400, so its edges are
// 340/600 and 460/600, about 0.57 and 0.77.
std::pair<float, float> CompBattleController_Attack::GetChildLeftRight01(const GameObject& parent,
                                                                         const GameObject& child) {
    const float width = parent.Size().x, half = child.Size().x / 2;
    const float middle = parent.ToLocal(child.Position()).x + width / 2;
    return {(middle - half) / width, (middle + half) / width};
}

// The value is a share of the gauge's width, on the same scale as the edges from
// GetChildLeftRight01, so that the two can be compared directly.
void CompBattleController_Attack::SetGauge(float value) {
    _gaugeValue = value;
    Layout layout = needle->GetLayout();
    layout.anchors = {value, 0.5f, 0, 0};
    needle->SetLayout(layout);
}

Routine CompBattleController_Attack::UpdateGuage() {
    Show(m_gaugeAnimator);
    Show(m_attackGaugeButton);
    Layout zone = m_attackZone->GetLayout();
    // Shifts the zone by chance for each try. It must happen before the edges are measured below,
    // or the needle would be judged against the old position.
    zone.offset = {float(QVCommon::Rand(-200, 200)), 0};
    m_attackZone->SetLayout(zone);
    SetGauge(0);
    if (IsAutoMode()) {
        co_await Seconds(0.5);
        OnGaugeButton();
    }
    // Holds the needle at 0 until the first press, by the player or by the lines above.
    co_await Until([this] { return m_attackGaugeStep != eAttackGaugeStep::None; });
    const auto [left, right] = GetChildLeftRight01(*m_attackGauge, *m_attackZone);
    co_await CR_MoveNeedle(left, right);

    // Both edges count as hits. _gaugeValue is still what the last SetGauge drew, so the verdict
    // matches what the player saw when the needle stopped.
    m_isPerfectAttack = left <= _gaugeValue && _gaugeValue <= right;
    UserSettings::acornThrow.SetValue(m_isPerfectAttack ? AcornThrow::Perfect : AcornThrow::Good);
    Preferences::Save();
    m_isPerfectAttack ? QVVibration::Vibrate(20, 0.7f, 0.2f) : QVVibration::Vibrate(5, 0.7f, 0.5f);
    m_gaugeAnimator->Set("Out");
    MoveTo(m_attackGaugeButton->Object(), {0, -1000, 0}, 0.7f);
    co_await Seconds(0.2);
}

/// To and fro until it is stopped; what plays by itself stops it between these two.
Routine CompBattleController_Attack::CR_MoveNeedle(float left, float right) {
    // Time for one way, drawn anew for each try, so the rhythm cannot be learned by heart.
    const float duration = QVCommon::Rand(0.8f, 1.2f);
    float time = 0;
    for (bool isUp = true; m_attackGaugeStep == eAttackGaugeStep::Move; co_await NextFrame()) {
        // Real time, so the chosen game speed makes the needle neither faster nor slower.
        time += Time::UnscaledDelta();
        const float value = JCurve::Instance()->Get_EvaluatedValue(CurveType::EaseInOutSine, 0, duration, time);
        // The way back mirrors the curve: where the way out would show 0.2, it shows 0.8. The
        // needle therefore turns at the end without a jump.
        SetGauge(isUp ? value : 1 - value);
        if (time >= duration) {
            time = 0;
            isUp = !isUp;
        }
        // Looks only after the needle has been drawn, so it stops on a value inside the zone. If a
        // long frame carries it across the zone, it simply goes on to the next pass.
        if (IsAutoMode() && left <= _gaugeValue && _gaugeValue <= right) m_attackGaugeStep = eAttackGaugeStep::Attack;
    }
}
