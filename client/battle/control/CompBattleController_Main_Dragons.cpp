/*
 * Brings the player's dragons onto the field, keeps them in step with the player's data and takes
 * them off again. FollowDragons subscribes to that data, and its events lead to ReflashAllyDragon
 * for levels and wounds, to EnterBattleDragon for newcomers and to LimitFieldUnCommon09 for those
 * that are too many. Routines that wait hold an ActorRef and test it again afterwards, since the
 * actor may have left meanwhile. The label over a hurt dragon is remembered by its pool id in the
 * party member, and is cleared wherever it is despawned.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/SharedWithServer/Define/CharacterId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/Util/Device/Vibration.h"
#include "client/DOduradira/Util/Scene/DelayedCall.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/InsertDraonEnterInfo.h"
#include "client/battle/actors/QVTamer.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompDraggable.h"
#include "client/battle/field/CompSkyFieldCamera.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/Table.h"
#include "client/game/settings/UserSettings.h"
#include "client/net/records/PlunderLog.h"
#include "client/ui/battle/CompBattleUIGetDragon.h"
#include "engine/Effect.h"

namespace {

constexpr float kNoDamageAfterEntry = 15;  // seconds
constexpr float kNeverAlive = 15;          // longer than the second for which it is seen
constexpr float kNewsSeconds = 2.5f;
constexpr int32_t kPerfectAttackBullets = 10, kAttackBullets = 5;

bool IsOfPlayer(const CompActor& actor) { return actor.GetPartyMember()->myAlly == AllyFlagsType::Good; }
// Such dragons get protection on entering and a label when hurt, and don't depend on the star road
// for their weapon.
bool IsGreat(const CompActor& actor) { return actor.GetPartyMember()->CharacterType() == CharacterType::Uncommon; }

}  // namespace

// What the server says of them

void CompBattleController_Main::FollowDragons() {
    // OnAwake calls this once. From then on changes of the data reach the field through these
    // events, without anyone polling for them.
    const auto& dragons = MyPlayerData().Get<SubPlayerData_Character>();
    dragons.OnApplied_TeamSaved.Add(this, &CompBattleController_Main::OnDataTeamSaved);
    dragons.OnStatsRefreshed.Add(this, &CompBattleController_Main::ReflashAllyStat);
    dragons.OnHealed.Add(this, &CompBattleController_Main::OnDragonsHealed);
    dragons.OnCommonDragonsGiven.Add(this, &CompBattleController_Main::OnCommonDragonsGiven);
    dragons.OnTooManyMerged.Add(this, &CompBattleController_Main::LimitFieldUnCommon09);
}

void CompBattleController_Main::OnDragonsHealed(const std::vector<DragonInfo>& dragons) {
    // Must come before the loop: it gives hurt dragons their new life, and the bars set below have
    // to belong to that one.
    ReflashAllyDragon(eReason::Recovery, &dragons);
    for (const DragonInfo& healed : dragons) {
        // A healed line need not have a dragon on the field; then there is nothing to renew.
        CompActor* actor = CompActor::Find_CompActor(healed.evoSetId);
        if (!actor) continue;
        ReleaseDragonHpBar(actor->CompActorUid());  // it knows only of the life before
        // Bars are put back only while the boss is there.
        if (IsSummonBoss()) SetDragonHpBars(*actor);
        int64_t& label = actor->GetPartyMember()->JpoDragonDetailId;
        // The id is reset in the same step, so the same label can't be despawned twice.
        if (label != JPoolObject::kNoId) JPool::Instance()->Despawn(std::exchange(label, JPoolObject::kNoId));
    }
}

// Each one enters by itself at a random place: a count of 3 makes three entries, zero or less
// none.
void CompBattleController_Main::OnCommonDragonsGiven(const DataCharacter* dragon, int64_t count) {
    while (count-- > 0) EnterBattleDragon(InsertDraonEnterInfo::AtRandomPlace(dragon, true, true));
}

// Entering

Ref<CompActor> CompBattleController_Main::EnterBattleDragon(const InsertDraonEnterInfo& entering) {
    // Builds the party member from the data, sees that a pool exists for it and spawns from there;
    // if the member or the actor can't be made, the answer is null. When JoinBattle finds no
    // party, the actor returned has already been despawned.
    const std::shared_ptr<PartyMember> member = PartyMember::Create(*entering.dataCharacter);
    if (!member) return nullptr;
    // Without this mark ReflashAllyDragon would pass it over, and it would keep the stats it came
    // with.
    member->isUser = true;
    Create_Pool(*member, 1, JPool::Label_MyDragon);
    const Ref<CompActor> actor = Spawn(member, entering.spawnPosition, {}, Vector3::kOne);
    if (!actor) return nullptr;
    if (entering.isEnterBattle)
        JoinBattle(*actor, entering);
    else
        StartRoutine(CR_CompActorToInven_BecauseTeamIsFull(ActorRef(actor.Get())));
    // A kind the player didn't have is always news, an Uncommon one also when the caller wants it
    // shown each time. Even then the banner needs showPopupIfPossible.
    const bool isNews = entering.isNewChar || (entering.showPopAlwaysForUncommon && IsGreat(*actor));
    if (draonGetNoti && isNews && entering.showPopupIfPossible)
        draonGetNoti->Set(*entering.dataCharacter, kNewsSeconds);
    return actor;
}

bool CompBattleController_Main::IsAnnouncingDragon() const {
    return draonGetNoti && draonGetNoti->Object().IsActiveInHierarchy();
}

/// While the side has no party, between two stages, only the player's data keeps it; the next stage brings it.
void CompBattleController_Main::JoinBattle(CompActor& actor, const InsertDraonEnterInfo& entering) {
    const std::shared_ptr<PartyMember> member = actor.GetPartyMember();
    const auto& parties = Get_Ally(AllyFlagsType::Good)->party_List;
    if (parties.empty()) return actor.Despawn();
    // Newcomers join the first party, whatever others the side has.
    parties.front()->partyMember_List.push_back(member);
    if (IsGreat(actor)) {
        actor.useAliveNoDamage = true;
        actor.aliveNoDamageDuration = kNoDamageAfterEntry;
    }
    actor.aliveDelay = entering.setAliveDelay;
    if (IsGreat(actor)) MeterTeam();
    // Told last, so that listeners find the dragon in its party, with protection and delay already
    // set.
    Invoke_OnCompActorSpawned(actor);
    Invoke_OnGetNewDragonInBattle(actor.CompActorUid());
}

/// The party is full: it shows itself, and goes straight to the inventory.
Routine CompBattleController_Main::CR_CompActorToInven_BecauseTeamIsFull(ActorRef actor) {
    actor->aliveDelay = kNeverAlive;
    // For the second it is seen the player can't drag it.
    if (const auto draggable = actor->GetComponent<CompDraggable>()) draggable->SetEnabled(false);
    actor->ShowEffect_Reward(true);
    co_await NextFrame();  // whoever has brought it shows that on it
    // It may have been taken away during the frame that was waited for.
    if (!actor) co_return;
    // Noted while the actor is certainly there. After the wait only this number is needed, so it
    // doesn't matter what has become of the actor.
    const int64_t spawn = actor->GetComponent<JPoolObject>()->Id();
    actor->Unregister();
    co_await Seconds(1);
    JPool::Instance()->Despawn(spawn);
}

void CompBattleController_Main::OnCompActorSpawned(CompActor& actor) {
    ShowDragonStatusUI(actor);
    // Multiplies the present scale instead of setting it, so it may run only once per spawn: at a
    // BASIC_SCALE of 0.8 a second call would leave 0.64.
    actor.Object().SetLocalScale(actor.Object().LocalScale() * CompActor::BASIC_SCALE());
}

void CompBattleController_Main::OnCompActorAlive(ActorUid uid) {
    CompActor* actor = CompActor::Get_CompActor(uid);
    if (!actor) return;
    // Those that come alive before play begins stay unarmed here; OnStageBeginPlay arms the team
    // later.
    if (IsPlaying()) {
        if (IsOfPlayer(*actor) && !IsGreat(*actor))
            Check_And_PlayWeapon_CommonDragon(*actor);
        else
            actor->Play_Weapon();
    }
    // The player's dragons can't be hurt by the waves, only once the boss has spawned.
    if (IsOfPlayer(*actor)) actor->ForceNoDamage = !isBossSpawn;
}

/// A clone is one by its row only, and always fights for its master.
void CompBattleController_Main::Check_And_PlayWeapon_CommonDragon(CompActor& actor) {
    // The gauge has to be below the limit: with a limit of 80 a dragon still fights at 79 and
    // stops at 80. Since the weapon is stopped as well as started, the method can be called again
    // whenever the gauge has changed.
    const int32_t stop = Tables().Get_ConfigInt(ConfigId::CommondragonAttackStopStarRoad);
    if (actor.GetPartyMember()->master || MyPlayerData().Get<SubPlayerData_GameInfo>().StarRoadGauge() < stop)
        actor.Play_Weapon();
    else
        actor.Stop_Weapon();
}

void CompBattleController_Main::Check_And_PlayWeapon_CommonDragon() {
    for (const ActorRef& actor : GetCompActorList(AllyFlagsType::Good, CharacterType::Common)) {
        Check_And_PlayWeapon_CommonDragon(*actor);
    }
}

// In step with the player's data

void CompBattleController_Main::ReflashAllyStat() { ReflashAllyDragon(eReason::None); }

void CompBattleController_Main::ReflashAllyDragon(eReason reason, const std::vector<DragonInfo>* only) {
    // A copy, because a recovering dragon is initialised anew inside the loop, which must not
    // disturb the set being walked.
    const std::vector<CompActor*> actors(CompActor::Enabled().begin(), CompActor::Enabled().end());
    for (CompActor* actor : actors) {
        const PartyMember& member = *actor->GetPartyMember();
        // No list means everyone, whereas an empty list means nobody. Lines are matched by
        // evoSetId, so all dragons of a listed line are meant.
        const bool isMeant = !only || std::ranges::find(*only, member.EvoSetId(), &DragonInfo::evoSetId) != only->end();
        if (member.myAlly != AllyFlagsType::Evil && isMeant) ReflashAllyDragon(reason, *actor);
    }
}

/// One that is no dragon of the player, such as a clone, stays as it is.
void CompBattleController_Main::ReflashAllyDragon(eReason reason, CompActor& actor) {
    const std::shared_ptr<PartyMember> member = actor.GetPartyMember();
    if (!member->isUser || member->isHelper || member->master) return;
    const DataCharacter* dragon = MyPlayerData().Get<SubPlayerData_Character>().Get_DataCharacter(member->characterId);
    const DataEvolutionSet* line = dragon ? dragon->DataEvolSet() : nullptr;
    if (!line) return;

    // The old values are read before the data overwrites them; wounds, hit points and recovery are
    // all judged by the difference.
    const bool wasHurt = !member->IsHealthy();
    const int32_t woundsBefore = member->wasAttackCount;
    const double hpBefore = member->hp, maxBefore = member->maxHp;
    member->level = line->Level();
    member->wasAttackCount = line->wasAttackCount;
    member->lastAttackerProfile = dragon->LastAttackerProfile();
    member->lastAttackerUid = dragon->LastAttackerUid();
    member->SetBasicStat(line->TotalStat);
    // Hit points move by as much as the maximum does: 60 of 100 become 110 of 150. If the maximum
    // falls to 30 the sum is -10, and the dragon is left with 1, so new stats never kill. One at 0
    // isn't revived here. The inner max keeps the upper bound from dropping below the lower, which
    // std::clamp requires.
    if (hpBefore > 0) member->hp = std::clamp(hpBefore + member->maxHp - maxBefore, 1., std::max(1., member->maxHp));

    // For eReason::Attacked nothing is shown yet: CR_Attacked does that itself after the last
    // bullet.
    if (reason == eReason::None && member->wasAttackCount > woundsBefore) ShowWounds(actor);
    // A dragon that was healthy keeps its current life, even if it is on the list of the healed.
    if (reason != eReason::Recovery || !wasHurt) return;
    // It begins a new life without leaving the field, for which nobody listens to it yet.
    actor.Init(member, Tamers().front(), AliveStatus::Appearing);
    ContractEvent(actor);
    MeterTeam();
    // The same scaling as in OnCompActorSpawned, which this path doesn't go through.
    actor.Object().SetLocalScale(actor.Object().LocalScale() * CompActor::BASIC_SCALE());
    actor.Play_Weapon();
}

// Attacked by another player

void CompBattleController_Main::ProcessDragonAttacked(const ReasonDetail& detail) {
    for (const ReasonAttackInfo& attack : detail.attackInfos) {
        CompActor* actor = attack.attackedDragon.empty() ? nullptr : CompActor::Find_CompActor(attack.attackedDragon);
        if (!actor) continue;
        // The data is taken over at once, while the attack is still to be seen. Stats are
        // therefore right even if the routine finds no actor in the end.
        ReflashAllyDragon(eReason::Attacked, *actor);
        StartRoutine(CR_Attacked(actor, attack, detail.isPerfect ? kPerfectAttackBullets : kAttackBullets));
    }
}

// Takes its arguments by value, since the caller's loop is long over when the routine wakes up
// again.
Routine CompBattleController_Main::CR_Attacked(ActorRef actor, ReasonAttackInfo attack, int32_t bulletCount) {
    const auto show = [&](const std::string& effect, Vector3 aside = {}) {
        // Tested for each effect, because the dragon can vanish in any of the waits between them.
        if (actor && !effect.empty()) ShowEffect(effect, actor->Object(), {.offset = aside});
    };
    show(m_targetEff);
    co_await Seconds(1);
    if (attack.usingShield) {
        show(m_shieldFX);
        co_await Seconds(0.3);
    }
    for (int32_t bullet = 0; bullet < bulletCount; ++bullet) {
        show(attack.usingShield ? m_shieldFireFX : m_fireFX,
             QVCommon::GetRandomDirection() * float(QVCommon::Rand(3, 5)));
        // The jolt follows its own shot by 0.15 seconds without holding up the next. With 5
        // bullets the last is fired after 0.2 seconds and felt at 0.35, when the loop has ended at
        // 0.25.
        DelayedCall::Call(0.15f, {this, &CompBattleController_Main::FeelBullet});
        co_await Seconds(0.05);
    }
    JAudio::Instance()->PlaySFX(SoundId::blow);
    // The sound is heard in any case; only the wounds need a dragon that is still there.
    if (!actor) co_return;
    actor->disappearingDuration = 0;
    ShowWounds(*actor);
}

void CompBattleController_Main::ShowWounds(CompActor& actor) {
    ShowDragonStatusUI(actor);
    actor.ChangeState();
}

void CompBattleController_Main::FeelBullet() {
    QVVibration::Vibrate(10, 0.7f, 0.5f);
    CameraShake(1);
}

void CompBattleController_Main::CameraShake(float multiply) {
    const auto camera = FieldCamera();
    // With another kind of camera FieldCamera is empty and nothing shakes. The player's setting
    // scales the strength, so 0 turns it off.
    if (camera && camera->SkyFieldCamera())
        camera->SkyFieldCamera()->Shake(UserSettings::cameraShakeAmount.Value() * multiply);
}

void CompBattleController_Main::ShowDragonStatusUI(CompActor& actor) {
    if (!IsOfPlayer(actor) || !IsGreat(actor)) return;
    PartyMember& member = *actor.GetPartyMember();
    int64_t& label = member.JpoDragonDetailId;
    // The old label goes first, whatever the state is now. Repeated calls therefore never pile
    // labels up, and a dragon that is healthy again ends with none.
    if (label != JPoolObject::kNoId) JPool::Instance()->Despawn(std::exchange(label, JPoolObject::kNoId));
    if (member.IsHealthy()) return;
    // If no label could be shown the id stays kNoId, and the next call has nothing to despawn.
    if (const auto shown = ShowDragonLabel(actor, DragonLabelState::Recovery)) label = shown->Id();
}

// Leaving

void CompBattleController_Main::RemoveFieldUnCommon09() {
    const SubPlayerData_Character& dragons = MyPlayerData().Get<SubPlayerData_Character>();
    const DataEvolutionSet* line = dragons.Get_DataEvolutionSet(CharacterId::DragonCommon09);
    const int32_t room = dragons.GetGameIncludeEnableCount(CharacterId::DragonCommon09);
    // With 12 in the line and room for 10, all but 10 of those on the field are taken off. If they
    // fit, nobody leaves, but the count is announced all the same.
    if (line && room < line->count) LimitFieldUnCommon09(room);
    Invoke_OnRefrashCombActorCounting();
}

void CompBattleController_Main::LimitFieldUnCommon09(int32_t room) {
    for (const ActorRef& actor : GetCompActorList(AllyFlagsType::Good, CharacterType::Common)) {
        // Those that can't be merged now are neither taken off nor counted against the room.
        if (!actor->IsMergeEnable(false) || actor->GetPartyMember()->EvoSetId() != CharacterId::DragonCommon09)
            continue;
        // The first ones in the list stay. With room 2 and five candidates the tests see 2, 1, 0,
        // -1 and -2, so the third to fifth leave; with room 0 all do.
        if (room-- <= 0) TakeOffField(*actor);
    }
}

void CompBattleController_Main::TakeOffField(CompActor& actor) {
    // The reason is set before the status, so that whoever reacts to the change can already read
    // it. The actor isn't despawned here but goes by way of Disappearing.
    actor.disappearedReasonType = DisappearedReasonType::Extracted;
    actor.SetAliveStatus(AliveStatus::Disappearing);
    SpawnFx(despawnsFX, actor.Object().Position(), {}, {.scale = Vector3::kOne * actor.conditionEffectScale});
}

void CompBattleController_Main::DespawnMon() {
    // Gathered first, since despawning changes the set of enabled actors that is being walked.
    std::vector<ActorRef> enemies;
    for (CompActor* actor : CompActor::Enabled()) {
        // Whoever is not on the Good side counts as an enemy here, not just AllyFlagsType::Evil.
        if (!IsOfPlayer(*actor)) enemies.emplace_back(actor);
    }
    for (const ActorRef& enemy : enemies) {
        // One that has gone while the others were being despawned is passed over.
        if (!enemy) continue;
        enemy->Show_DieEffect();
        enemy->Despawn();
    }
}
