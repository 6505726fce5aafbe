/*
 * Holds the list of enabled actors and the settings and events they have in common. Register hands
 * out rising uids and appends, so the list stays sorted without sorting and Get_CompActor can
 * search it by halves. Which sides still stand in each group is worked out on demand, at most once
 * a frame unless NoteStatusChange has made it stale.
 */
#include <algorithm>

#include "client/battle/actors/CompActor.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "engine/objects/PerWorld.h"

// What all actors share.

namespace {

struct Shared {
    std::vector<CompActor*> enabled;  // by their uids
    int64_t uidCounter = 0;
    float basicScale = 1;
    bool blockUpdateCondition = false;

    Event<CompActor&> onStaticAlive, onStaticDeath;
    Event<const DamageResultInfo&> onStaticBeHit;

    /// Which sides are alive in which group. All who are ready to attack ask for it, in the same frame.
    struct Standing {
        int32_t groupId;
        uint32_t sides;  // flags
    };
    std::vector<Standing> standing;
    int standingSince = -1;  // frame; -1: someone has come, gone or changed since
};

PerWorld<Shared> shared;

// One entry for each group, with the flags of its living members joined: sides 1 and 2 give 3. A
// group without anyone alive has no entry.
void NoteStanding(const PartyMember& member) {
    const auto side = uint32_t(member.myAlly);
    const auto known = std::ranges::find(shared->standing, member.groupId, &Shared::Standing::groupId);
    if (known == shared->standing.end())
        shared->standing.push_back({member.groupId, side});
    else
        known->sides |= side;
}

void FindStanding() {
    if (shared->standingSince == Time::Frame()) return;
    // Many may ask in one frame, but only the first goes through the actors.
    shared->standingSince = Time::Frame();
    shared->standing.clear();
    for (const CompActor* actor : shared->enabled) {
        // Whoever is alive must have a member here.
        if (actor->IsAlive()) NoteStanding(*actor->GetPartyMember());
    }
}

}  // namespace

void CompActor::Register() {
    // An actor that registers twice would otherwise be listed twice. It comes back with a new,
    // highest uid, which keeps the order.
    Unregister();
    _uid = static_cast<ActorUid>(shared->uidCounter++);
    shared->enabled.push_back(this);
}

void CompActor::Unregister() {
    // The uid also tells whether the actor is listed, so a second call does nothing.
    if (_uid == ActorUid::None) return;
    std::erase(shared->enabled, this);
    _uid = ActorUid::None;
    _life.End();
    NoteStatusChange();
}

// No frame has the number -1, so the next question counts again. Whatever changes who is alive has
// to call this.
void CompActor::NoteStatusChange() { shared->standingSince = -1; }

CompActor* CompActor::Get_CompActor(ActorUid uid) {
    const auto found = std::ranges::lower_bound(shared->enabled, uid, {}, &CompActor::CompActorUid);
    // The search stops at the first uid that is not smaller: among 3, 5 and 8, asking for 6 finds
    // 8, hence the comparison.
    return found != shared->enabled.end() && (*found)->_uid == uid ? *found : nullptr;
}

std::span<CompActor* const> CompActor::Enabled() { return shared->enabled; }

void CompActor::Clear_EnabledCompActor_Dic() {
    while (!shared->enabled.empty()) shared->enabled.back()->Unregister();
}

// Compares squared distances, which give the same order without a root. At equal distance the one
// registered earlier stays.
CompActor* CompActor::Find_ClosestCompActor(std::string_view characterId, Vector3 from, ActorUid exclude) {
    CompActor* closest = nullptr;
    float least = 0;
    for (CompActor* actor : shared->enabled) {
        if (actor->_uid == exclude || !actor->_partyMember || actor->_partyMember->characterId != characterId) continue;
        const float distance = (actor->Object().Position() - from).SquaredLength();
        // The first match is taken whatever its distance, so the 0 that least starts with never
        // competes.
        if (closest && distance >= least) continue;
        closest = actor;
        least = distance;
    }
    return closest;
}

// Of several matches it gives the one with the lowest uid, which registered first.
CompActor* CompActor::Find_CompActor(std::string_view evoSetId, ActorUid exclude) {
    for (CompActor* actor : shared->enabled) {
        if (actor->_uid != exclude && actor->_partyMember && actor->_partyMember->EvoSetId() == evoSetId) return actor;
    }
    return nullptr;
}

bool CompActor::IsEnemyAlive(AllyFlagsType ownSide, int32_t groupId) {
    FindStanding();
    const auto group = std::ranges::find(shared->standing, groupId, &Shared::Standing::groupId);
    // Removes the asker's own flags and looks at the rest: 3 without 1 leaves 2, an enemy. An
    // unknown group has none.
    return group != shared->standing.end() && (group->sides & ~uint32_t(ownSide)) != 0;
}

const Event<CompActor&>& CompActor::OnStaticAlive() { return shared->onStaticAlive; }
const Event<const DamageResultInfo&>& CompActor::OnStaticBeHit() { return shared->onStaticBeHit; }
const Event<CompActor&>& CompActor::OnStaticDeath() { return shared->onStaticDeath; }

float CompActor::BASIC_SCALE() { return shared->basicScale; }
void CompActor::SetBASIC_SCALE(float scale) { shared->basicScale = scale; }
bool CompActor::BlockUpdateCondition() { return shared->blockUpdateCondition; }
void CompActor::SetBlockUpdateCondition(bool isBlocked) { shared->blockUpdateCondition = isBlocked; }

// The actors, the uid counter and the listeners stay.
void CompActor::ResetSharedState() {
    SetBASIC_SCALE(1);
    SetBlockUpdateCondition(false);
}
