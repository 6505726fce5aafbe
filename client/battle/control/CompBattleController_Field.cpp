/*
 * Handles everything that stands on the battlefield: it finds and counts actors by side, arms,
 * stops or kills them, spawns them from pools, and looks after the tamers and the bars over
 * dragons. Most questions about a side are answered from the list of enabled actors, not from the
 * parties. Spawn needs a pool made earlier by Create_Pool; it then initialises the actor and
 * connects its events to the Invoke methods, through which deaths and revivals reach the battle
 * modes. Bars are kept by actor id in detailInfoUIList, at most one for each.
 */
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompAI.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/QVTamer.h"
#include "client/battle/animation/QVCompController.h"
#include "client/battle/control/CompBattleController.h"
#include "client/battle/field/CompBattleEvilPartySpawn.h"
#include "client/battle/field/CompBattleGameCamera.h"
#include "client/battle/shots/CompBeHittable.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "client/ui/labels/CompInGameGUIDragonDetail.h"

namespace {

/// All on the field whom `isMeant` picks. A copy, since some leave while it is walked.
std::vector<ActorRef> ActorsWhere(auto isMeant) {
    std::vector<ActorRef> actors;
    for (CompActor* actor : CompActor::Enabled()) {
        // Held as ActorRef rather than as plain pointers, so a loop can ask whether an actor is
        // still there, as Kill_Ally does.
        if (isMeant(*actor->GetPartyMember())) actors.emplace_back(actor);
    }
    return actors;
}

std::vector<ActorRef> ActorsOf(AllyFlagsType side) {
    return ActorsWhere([side](const PartyMember& member) { return member.myAlly == side; });
}

}  // namespace

// The sides

Ally* CompBattleController::Get_Ally(AllyFlagsType side) {
    // The position in the list is fixed by side: 0 for Good, 1 for Evil, 2 for Neutral. Any other
    // value gets nullptr.
    switch (side) {
        case AllyFlagsType::Good: return _ally_List[0].get();
        case AllyFlagsType::Evil: return _ally_List[1].get();
        case AllyFlagsType::Neutral: return _ally_List[2].get();
    }
    return nullptr;
}

std::vector<ActorRef> CompBattleController::GetCompActorList(AllyFlagsType side, CharacterType kind) const {
    return ActorsWhere(
        [=](const PartyMember& member) { return member.myAlly == side && member.CharacterType() == kind; });
}

// Answers by how the actors left, not just whether they did. Anyone appearing, alive or ready to
// revive means no, and so does anyone gone for a reason other than Hit or Attacked.
bool CompBattleController::IsAllActorDeath(AllyFlagsType side) const {
    int32_t fallen = 0, hurt = 0;
    for (const CompActor* actor : CompActor::Enabled()) {
        if (actor->GetPartyMember()->myAlly != side) continue;
        const AliveStatus status = actor->AliveStatus();
        if (status == AliveStatus::Appearing || status == AliveStatus::Alive || status == AliveStatus::ReviveReady)
            return false;
        switch (actor->disappearedReasonType) {
            case DisappearedReasonType::Hit: ++fallen; break;
            case DisappearedReasonType::Attacked: ++hurt; break;
            default: return false;
        }
    }
    // One actor gone by Hit is enough for yes: 1 Hit and 3 Attacked give true, while 3 Attacked
    // alone give false. A side with no actors at all has 0 and 0 and counts as dead.
    return fallen > 0 || hurt == 0;
}

// Not the exact opposite of IsAllActorDeath: an actor who is still appearing or waiting to revive
// keeps that one false, while here IsAlive alone decides. An empty side gives false.
bool CompBattleController::IsAtLeastOne_CompActor(AllyFlagsType side) const {
    return std::ranges::any_of(CompActor::Enabled(), [side](const CompActor* actor) {
        return actor->GetPartyMember()->myAlly == side && actor->IsAlive();
    });
}

bool CompBattleController::Remove_GoodAllyPartyMember(const PartyMember& member) {
    for (const auto& party : Get_Ally(member.myAlly)->party_List) {
        // Compares addresses, so an equal-looking member stays. The party gives up its share here;
        // a caller who still needs the member must hold one of its own.
        if (std::erase_if(party->partyMember_List, [&](const auto& other) { return other.get() == &member; }))
            return true;
    }
    return false;
}

void CompBattleController::Stop_AllWeapon() {
    for (CompActor* actor : CompActor::Enabled()) actor->Stop_Weapon();
}
void CompBattleController::Stop_AllWeapon(AllyFlagsType side) {
    for (const ActorRef& actor : ActorsOf(side)) actor->Stop_Weapon();
}
void CompBattleController::Play_AllWeapon(AllyFlagsType side) {
    for (const ActorRef& actor : ActorsOf(side)) actor->Play_Weapon();
}

void CompBattleController::Arm(CompActor& actor) {
    actor.Play_Weapon();
    // Both sides get their weapons, but a bar appears only over the player's own dragons.
    if (actor.GetPartyMember()->myAlly == AllyFlagsType::Good) SetDragonHpBars(actor);
}

void CompBattleController::ArmAll() {
    // Walks a copy, because starting an actor may add to or remove from the list of enabled ones
    // and upset the loop.
    for (CompActor* actor : std::vector<CompActor*>(CompActor::Enabled().begin(), CompActor::Enabled().end())) {
        actor->BeginGame();
        Arm(*actor);
    }
}

void CompBattleController::Kill_Ally(AllyFlagsType side) {
    for (const ActorRef& actor : ActorsOf(side)) {
        // Someone may have left the field while the others were being killed, and those already
        // down are not sent off twice.
        if (!actor || !actor->GetPartyMember()->IsStanding()) continue;
        // Life goes to zero before the status changes, so whoever reacts to the status finds a
        // member with no life left.
        actor->GetPartyMember()->hp = 0;
        actor->SetAliveStatus(AliveStatus::Disappearing);
    }
}

void CompBattleController::LetTeamCheer() {
    for (const ActorRef& actor : ActorsOf(AllyFlagsType::Good)) {
        if (actor && actor->IsAlive() && actor->AnimationController())
            actor->AnimationController()->Play(QVCompController::winAniHash);
    }
}

void CompBattleController::Invoke_OnStageEvilBossBattleBegin() {
    isBossSpawn = true;
    // Lifts the protection from damage that the team may have had until now; from the boss on, it
    // can be hurt.
    for (const ActorRef& actor : ActorsOf(AllyFlagsType::Good)) actor->ForceNoDamage = false;
    if (compBattleGameCamera) compBattleGameCamera->MoveStop();
}

// Spawning

Ref<CompActor> CompBattleController::Spawn(const std::shared_ptr<PartyMember>& member, Vector3 position,
                                           Quaternion rotation, Vector3 scale) {
    const Ref<JPoolObject> spawned =
        JPool::Instance()->Spawn(member->ActorPoolName, {.position = position, .rotation = rotation, .scale = scale});
    const Ref<CompActor> actor = spawned ? spawned->GetComponent<CompActor>() : nullptr;
    // Callers must expect nullptr: the pool may give nothing, or an object without a CompActor.
    if (!actor) return nullptr;
    // There are two tamers for three sides: Good gets the first, and Evil and Neutral share the
    // second.
    actor->Init(member, _tamers[member->myAlly == AllyFlagsType::Good ? 0 : 1], AliveStatus::Appearing);
    SetOption(*actor);
    ContractEvent(*actor);
    return actor;
}

void CompBattleController::SetOption(CompActor& actor) {
    actor.SetEnableShadow(false);
    // An actor enters with its AI switched off, so it doesn't act on its own until something turns
    // it on.
    if (const auto mind = actor.GetComponent<CompAI>()) mind->SetEnabled(false);
}

// Without these links an actor's death would never reach OnCompActorDeath of a mode, and the fight
// could not be decided by it.
void CompBattleController::ContractEvent(CompActor& actor) {
    Listen(actor.OnDeath, &CompBattleController::Invoke_OnCompActorDeath);
    Listen(actor.OnAlive, &CompBattleController::Invoke_OnCompActorAlive);
    Listen(actor.OnDespawn, &CompBattleController::Invoke_OnCompActorDespawn);
}

void CompBattleController::Create_Pool(const PartyMember& member, int32_t initialCount, std::string_view label) {
    JPool::Instance()->Create_Pool(member.ActorPoolName, initialCount, {}, label);
}
void CompBattleController::Create_Pool(const Party& party, int32_t initialCount, std::string_view label) {
    for (const auto& member : party.partyMember_List) Create_Pool(*member, initialCount, label);
}
void CompBattleController::Create_Pool(const Ally& ally, int32_t initialCount, std::string_view label) {
    for (const auto& party : ally.party_List) Create_Pool(*party, initialCount, label);
}
void CompBattleController::Create_Pool(const EvilPartySpawnInfo& spawned, int32_t initialCount,
                                       std::string_view label) {
    // An enemy party needs a pool for its spawner besides those for its members.
    JPool::Instance()->Create_Pool(ResourceManager::GetPoolName_PartySpawner(spawned.partySpawnerId), initialCount, {},
                                   label);
    Create_Pool(*spawned.party, initialCount, label);
}
void CompBattleController::Create_Pool(const std::vector<EvilPartySpawnInfo>& spawned, int32_t initialCount,
                                       std::string_view label) {
    for (const EvilPartySpawnInfo& entry : spawned) Create_Pool(entry, initialCount, label);
}

OrderedMap<std::string, std::vector<double>> CompBattleController::GetUnCommonDragonStat() const {
    OrderedMap<std::string, std::vector<double>> stats;
    for (const ActorRef& actor : GetCompActorList(AllyFlagsType::Good, CharacterType::Uncommon)) {
        const PartyMember& member = *actor->GetPartyMember();
        // Dragons with a master and borrowed helpers are left out. If two dragons share an
        // evolution set, the later one replaces the stats of the earlier.
        if (!member.master && !member.isHelper) stats[std::string(member.EvoSetId())] = member.basicStat.ToStat();
    }
    return stats;
}

// Tamers

const DataGoddessCloth* CompBattleController::GetTamerCloth(AllyFlagsType side) const {
    // Only the player's side has an outfit here; for the others ReloadTamer falls back to a plain
    // tamer.
    if (side != AllyFlagsType::Good) return nullptr;
    return MyPlayerData().Get<SubPlayerData_GoddessCloth>().DressedDataCloth();
}

void CompBattleController::LoadTamer() {
    RemoveTamer();
    ReloadTamer(AllyFlagsType::Good);
    ReloadTamer(AllyFlagsType::Evil);
}

void CompBattleController::ReloadTamer(AllyFlagsType side) {
    Ref<QVTamer>& tamer = _tamers[side == AllyFlagsType::Good ? 0 : 1];
    // The old tamer goes first, so a reload in the middle of a battle doesn't leave two of them
    // standing.
    if (tamer) Destroy(tamer->Object());
    const DataGoddessCloth* outfit = GetTamerCloth(side);
    const Ref<GameObject> dressed =
        outfit ? JResources::Instance()->LoadIfThere(std::string(outfit->SubTableItem->prefabPath) + "_InGame")
               : nullptr;
    tamer = dressed ? dressed->GetComponent<QVTamer>() : nullptr;
    // Reached without an outfit, without an in-game prefab for it, or when that prefab has no
    // QVTamer. A bare object stands in, so actors of this side still have a tamer to refer to.
    if (!tamer) tamer = GameObject::Create("Tamer_" + std::string(NameOf(side)))->AddComponent<QVTamer>();
    tamer->Init(side);
    tamer->Play();
}

void CompBattleController::RemoveTamer() {
    for (Ref<QVTamer>& tamer : _tamers) {
        if (tamer) Destroy(tamer->Object());
        // Emptied as well, so that ReloadTamer doesn't destroy the same object a second time.
        tamer = nullptr;
    }
}

// Labels over the player's dragons

Ref<JPoolObject> CompBattleController::ShowDragonLabel(CompActor& actor, DragonLabelState state, bool showDetail,
                                                       const Profile* attackProfile) {
    const Ref<JPoolObject> label = JPool::Instance()->Spawn(ResourceManager::GetPoolName_GUIInGameDragonDetail());
    if (!label) return nullptr;
    const auto place = label->GetComponent<JUI_WorldToCanvasCoord>();
    if (place && !actor.BeHittables().empty()) {
        const CompBeHittable& body = *actor.BeHittables().front();
        // The label hangs on the first hittable body. The height offset is applied negated and
        // along x: 2 becomes {-2, 0, 0}.
        place->Init(body.Object(), {-body.hpBarYOffset, 0, 0}, JInGameGUICanvas::InGameGUILayerType::InGameGUI2);
    }
    if (state == DragonLabelState::Normal) label->Object().SetSiblingIndex(0);  // never over a neighbour's button
    label->GetComponent<CompInGameGUIDragonDetail>()->Init(actor, state, attackProfile, showDetail);
    return label;
}

void CompBattleController::SetDragonHpBars(CompActor& actor) {
    // An actor may be armed more than once, on coming alive and again by ArmAll, but keeps its
    // first bar.
    if (detailInfoUIList.Contains(actor.CompActorUid())) return;
    const FxRef bar(ShowDragonLabel(actor, DragonLabelState::Normal));
    if (!bar) return;
    const bool isOfRival = actor.GetPartyMember()->myAlly == AllyFlagsType::Evil;
    if (isOfRival) bar->Object().SetLocalScale({-1, 1, 1});  // both sides' bars drain away from the enemy
    detailInfoUIList[actor.CompActorUid()] = bar;
}

void CompBattleController::ReleaseDragonHpBar(ActorUid actor) {
    // The bar must go back before its entry is removed, since the entry is how it is found.
    if (FxRef* const bar = detailInfoUIList.Find(actor)) bar->Release();
    detailInfoUIList.Remove(actor);
}

void CompBattleController::ReleaseDragonHpBars() {
    for (auto& [actor, bar] : detailInfoUIList) bar.Release();
    // Once the list is empty, a despawn that follows finds no entry and releases nothing twice.
    detailInfoUIList.clear();
}
