/*
 * Keeps the registry of hittable targets and turns it into lists for each side once a frame.
 * OnFrame clears both sides, lets List add the living targets with their circles, and then sorts
 * the circles into columns. Searches run over the homing list of the asked side, filter it with
 * Fits, and either draw at random or take the lowest rating. Registration may change after the
 * lists are built, so searches test each target again.
 */
#include "client/battle/shots/CompBeHittableManager.h"

#include <algorithm>
#include <limits>

#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/control/BattleOrder.h"
#include "client/battle/shots/CompBeHittable.h"
#include "client/battle/shots/CompCollider.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "engine/objects/PerWorld.h"

COMPONENT(CompBeHittableManager, BattleOrder::kHitTargets);

namespace {

constinit PerWorld<Ref<CompBeHittableManager>> hitTargetManager;

// Nothing is less than infinity, so FindBeHittable can never choose a target with this rating.
constexpr double kUnfit = std::numeric_limits<double>::infinity();

bool Fits(const CompBeHittable& target, const TargetQuery& query) {
    // A target that has left the registry since the lists were built has no uid, and drops out
    // here.
    return target.Uid() != CompBeHittableUid::None && !query.excluded.Contains(target.Uid()) &&
           std::ranges::count(query.ignored, target.Actor().GetPartyMember()->CharacterType()) == 0 &&
           (query.group == 0 || query.group == target.GroupId);
}

double SquaredDistance(const CompBeHittable& target, Vector3 from) {
    // Measured to the centre of the nearest circle, leaving its radius out. A target without
    // circles stays unfit.
    double nearest = kUnfit;
    for (const Ref<CompCollider>& collider : target.Get_CompCollider_List()) {
        if (collider) nearest = std::min<double>(nearest, (collider->Object().Position() - from).SquaredLength());
    }
    return nearest;
}

/// The least is chosen.
double Rate(const CompBeHittable& target, const TargetQuery& query) {
    if (query.type == TargetFindType::Closest) return SquaredDistance(target, query.from);
    const PartyMember& member = *target.Actor().GetPartyMember();
    // From here on common dragons are out; only the closest and random searches can find them.
    if (member.CharacterType() == CharacterType::Common) return kUnfit;
    if (query.type == TargetFindType::LowHP) return member.hp;
    // 300 of 400 is 0.75 and 500 of 1000 is 0.5, so this picks the second, where LowHP picks the
    // first.
    if (query.type == TargetFindType::LowHPRatio) return member.hp / member.maxHp;
    // For the element searches: among targets of the wanted element, the nearest one wins.
    if (member.subTableItem->mainAttributeId != AttributeOf(query.type)) return kUnfit;
    return (target.Object().Position() - query.from).SquaredLength();
}

/// Any other goes before a common dragon.
CompBeHittable* FindRandomBeHittable(const CompBeHittableManager::TargetList& targets, const TargetQuery& query) {
    CompBeHittable* chosen = nullptr;
    // Starts as true, so that common dragons are accepted until the first other one turns up.
    bool isCommon = true;
    int32_t count = 0;
    for (const Ref<CompBeHittable>& target : targets) {
        if (!target || !Fits(*target, query)) continue;
        const bool isAlsoCommon = target->Actor().GetPartyMember()->CharacterType() == CharacterType::Common;
        if (isAlsoCommon && !isCommon) continue;
        // The first target that isn't common restarts the draw. Its count becomes 1, so it surely
        // replaces a common dragon chosen before.
        if (isAlsoCommon != isCommon) count = 0;
        isCommon = isAlsoCommon;
        // Draws evenly in one pass, without a list of candidates. The n-th replaces the choice
        // with a chance of 1 in n: of three, the first stays with 1/2 * 2/3 = 1/3, as likely as
        // the others.
        if (QVCommon::Rand(++count) == 0) chosen = target.Get();
    }
    return chosen;
}

}  // namespace

std::string_view AttributeOf(TargetFindType type) {
    switch (type) {
        case TargetFindType::AttributeFire: return AttributeId::Fire;
        case TargetFindType::AttributeWater: return AttributeId::Water;
        case TargetFindType::AttributeTree: return AttributeId::Tree;
        case TargetFindType::AttributeNeutral: return AttributeId::Neutral;
        default: return {};
    }
}

Ref<CompBeHittableManager> CompBeHittableManager::Instance() { return *hitTargetManager; }

void CompBeHittableManager::OnAwake() {
    if (Instance()) return Destroy(Object());
    *hitTargetManager = this;
}

// The registry

void CompBeHittableManager::AddEnableCompBeHittableList(CompBeHittable& target) {
    // The counter only rises and new targets go to the back, which keeps the registry ordered by
    // uid. A target that registers again gets a new uid, so an old one never points to it.
    target._compBeHittableUid = CompBeHittableUid(_compBeHittableUidCounter++);
    _enabledCompBeHittable_Dic.push_back(target);
}

void CompBeHittableManager::RemoveBeHittableDic(CompBeHittable& target) {
    std::erase(_enabledCompBeHittable_Dic, Ref<CompBeHittable>(target));
    target._compBeHittableUid = CompBeHittableUid::None;
}

// The lists of a frame

const CompBeHittableManager::Side& CompBeHittableManager::GetSide(AllyFlagsType side) const {
    // Nothing is ever listed in _none, so callers get empty lists rather than a null.
    return side == AllyFlagsType::Good ? _good : side == AllyFlagsType::Evil ? _evil : _none;
}

void CompBeHittableManager::OnFrame() {
    // Clearing keeps the vectors' memory for the next frame.
    for (Side* side : {&_good, &_evil}) side->targets.clear(), side->homing.clear(), side->circles.clear();
    for (const Ref<CompBeHittable>& target : _enabledCompBeHittable_Dic) {
        if (target && target->Actor().IsAlive()) List(*target);
    }
    for (Side* side : {&_good, &_evil}) {
        // A second pass, because the columns need the final number of circles to size their rows.
        // The bit number is the circle's place in side->circles.
        side->columns.Reset(side->circles.size());
        for (uint32_t i = 0; i < side->circles.size(); ++i) {
            side->columns.Add(i, side->circles[i].position.z, side->circles[i].radius);
        }
    }
}

void CompBeHittableManager::List(CompBeHittable& target) {
    const AllyFlagsType ally = target.Actor().GetPartyMember()->myAlly;
    if (ally == AllyFlagsType::Neutral) return;
    Side& side = ally == AllyFlagsType::Good ? _good : _evil;
    // Taken before the push, so it is the place this target is about to get.
    const auto place = uint32_t(side.targets.size());
    side.targets.push_back(target);
    // Targets left out here can still be hit, as their circles are listed below; they just can't
    // be chosen.
    if (target.homingTarget && target.unfindableStack < 1) side.homing.push_back(target);
    uint32_t index = 0;
    for (const Ref<CompCollider>& collider : target.Get_CompCollider_List()) {
        if (collider) side.circles.push_back({collider->Object().Position(), collider->convertedRadius, place, index});
        // Counts empty references too, so the index matches the target's own collider list.
        ++index;
    }
}

// Finding

CompBeHittable* CompBeHittableManager::FindBeHittable(const TargetQuery& query) const {
    const TargetList& targets = GetHomingTargetList(query.side);
    if (query.type == TargetFindType::Random) return FindRandomBeHittable(targets, query);
    CompBeHittable* chosen = nullptr;
    double least = kUnfit;
    for (const Ref<CompBeHittable>& target : targets) {
        if (!target || !Fits(*target, query)) continue;
        const double rating = Rate(*target, query);
        // With equal ratings the earlier one in the list stays.
        if (rating < least) least = rating, chosen = target.Get();
    }
    return chosen;
}

SharedAgent CompBeHittableManager::Find(const TargetQuery& query) const {
    const CompBeHittable* found = FindBeHittable(query);
    return found && found->jTargetTransform ? found->jTargetTransform->Request_JTargetTransformAgent() : nullptr;
}
