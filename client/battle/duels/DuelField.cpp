/*
 * Works out where the members of a duel team stand and brings them there, clears the field of the
 * fallen and of shots, and marks beaten teams. PlacesOf yields the places, and Bring takes one of
 * them for one member, gliding a living actor or spawning a newcomer. Nothing is remembered here
 * between calls.
 */
#include "client/battle/duels/DuelField.h"

#include "client/DOduradira/Services/JResources.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/QVFormation.h"
#include "client/battle/shots/CompShot.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/ui/framework/Parts.h"
#include "engine/math/Scalars.h"
#include "engine/objects/Time.h"

namespace {

constexpr char kGround[] = "BG_PVP";

// The share comes from the time since the start, not from summed frames: 0.5 of 2 seconds gives a
// quarter of the way. It is capped at 1, so the actor ends exactly on `to`, and the loop stops
// early if he is gone.
Routine CR_Move(ActorRef actor, Vector3 from, Vector3 to, float seconds) {
    const double start = Time::Game();
    for (float share = 0; share < 1 && actor; co_await NextFrame()) {
        share = seconds > 0 ? std::min(float(Time::Game() - start) / seconds, 1.f) : 1;
        actor->Object().SetPosition(from + (to - from) * share);
    }
}

}  // namespace

std::vector<DuelField::Place> DuelField::PlacesOf(const std::string& formation, Vector3 position, Quaternion rotation,
                                                  size_t count, const Ref<GameObject>& owner) {
    std::vector<Place> places;
    if (const Ref<GameObject> object = JResources::Instance()->Load(formation, owner)) {
        object->SetPosition(position);
        object->SetRotation(rotation);
        // The slots are read after the template was moved and turned, so they follow its
        // placement.
        for (const Ref<GameObject>& slot : object->GetComponent<QVFormation>()->Formations())
            places.push_back({slot->Position(), slot->Rotation()});
        Destroy(object);
    }
    if (places.empty()) places.push_back({position, rotation});
    // Three slots for a count of five put the fourth and fifth 1 and 2 further along x than the
    // third. Surplus slots are kept, so the list can be longer than count.
    while (places.size() < count) {
        places.push_back(places.back());
        places.back().position.x += 1;
    }
    return places;
}

void DuelField::Bring(CompBattleController& battle, const std::shared_ptr<PartyMember>& member, const Place& to,
                      Vector3 from, float seconds) {
    if (CompActor* there = member->GetCompActor()) {
        if (there->IsAlive())
            there->StartRoutine(CR_Move(ActorRef(there), there->Object().Position(), to.position, seconds));
        return;
    }
    // A member who was spawned before and has no actor now does not enter again.
    if (member->isSpawned) return;
    const Ref<CompActor> actor = battle.Spawn(member, from, to.rotation, Vector3::kOne);
    if (!actor) return;
    actor->useAppearingPositionTween = true;
    actor->appearingStartedPosition = from;
    actor->appearingTargetPosition = to.position;
    actor->aliveDelay = seconds;
    battle.Invoke_OnCompActorSpawned(*actor);
}

void DuelField::Clear() {
    // Collected first, since despawning may change the list being walked.
    std::vector<ActorRef> fallen;
    for (CompActor* actor : CompActor::Enabled()) {
        if (!actor->IsAlive()) fallen.emplace_back(actor);
    }
    for (const ActorRef& actor : fallen) {
        if (actor) actor->Despawn();
    }
    CompShot::DespawnAll_ShotTag();
}

void DuelField::ShowPoints(const std::vector<Ref<CompGUIStateGroup>>& points, int32_t fallen) {
    for (int32_t i = 0; i < std::ssize(points); ++i) Apply(points[size_t(i)], i < fallen ? "Off" : "On");
}

SharedStage DuelField::MakeStage(int32_t music) {
    auto stage = std::make_shared<SubTableItem_StageData>();
    stage->map = kGround;
    stage->bgmIdx = music;
    return stage;
}
