/*
 * Adds up the damage of each watched dragon and shows it as lines sorted by rank. Listen hooks
 * AccumulateDamage to an actor's attacks, which adds to its entry and to the total and marks the
 * lines as out of date. OnFrame then recalculates them at most once a frame and moves each line
 * towards the place of its rank. Lines and entries go together by index, while places go by rank.
 */
#include "client/ui/battle/CompGUIDamageMeter.h"

#include "client/DOduradira/Services/JResources.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/PartyMember.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/Widgets.h"
#include "engine/math/VectorMath.h"
#include "engine/values/Format.h"

COMPONENT(CompGUIDamageMeterInfo);
COMPONENT(CompGUIDamageMeter);

namespace {

constexpr size_t kLinesAlwaysShown = 6;

}  // namespace

// A line

void CompGUIDamageMeterInfo::ShowDragon(const PartyMember& dragon) {
    evolSetId = dragon.EvoSetId();
    iconImage->ShowNamed(JResources::LoadTexture(dragon.subTableItem->iconName, Object()));
    if (gradeStateGroup) gradeStateGroup->Apply(NameOf(dragon.subTableItem->rarityId));
    Show(helperIcon, dragon.isHelper);
}

void CompGUIDamageMeterInfo::ShowDamage(float share, float bar) {
    dealProgressImage->fill = bar;
    dealRatioText->text = Format("{0:F1}", {share * 100});
}

// Whom it counts

void CompGUIDamageMeter::Clear() {
    StopListening();
    _entries.clear();
    _totalDamage = 0;
    _needRefresh = true;
}

void CompGUIDamageMeter::Set(const std::vector<ActorRef>& actors) {
    if (actors.empty()) return;
    // Must come before entries are erased, since the actors to let go are reached through them.
    StopListening();
    const auto hasLeft = [&](const AccumulateDamageInfo& entry) {
        const bool stays = std::ranges::any_of(actors, [&](const ActorRef& actor) {
            return actor && actor->GetPartyMember()->EvoSetId() == entry.partyMember->EvoSetId();
        });
        // The total gives up the damage together with the entry, or the shares of those who stay
        // would no longer add up to 100.
        if (!stays) _totalDamage -= entry.totalDamage;
        return !stays;
    };
    std::erase_if(_entries, hasLeft);
    for (const ActorRef& actor : actors) {
        if (!actor) continue;
        // Whoever is counted already only needs his listener back, which StopListening has taken
        // away.
        if (std::ranges::count(_entries, actor->CompActorUid(), &AccumulateDamageInfo::uid) == 0)
            Add(*actor);
        else
            Listen(*actor);
    }
    Refresh();
}

// The dragon gets its line only with the next Refresh, which Set calls itself.
void CompGUIDamageMeter::Add(CompActor& actor) {
    _entries.push_back({.uid = actor.CompActorUid(), .compActor = actor, .partyMember = actor.GetPartyMember()});
    Listen(actor);
}

void CompGUIDamageMeter::StopListening() {
    for (const AccumulateDamageInfo& entry : _entries) {
        if (entry.compActor) entry.compActor->onAttack.RemoveAllOf(this);
    }
}

void CompGUIDamageMeter::Listen(CompActor& actor) {
    // Keeps one listener for each actor; with two, every hit would count twice.
    actor.onAttack.RemoveAllOf(this);
    actor.onAttack.Add(
        this, [this](CompActor& attacker, float damage) { AccumulateDamage(attacker.CompActorUid(), damage); });
}

void CompGUIDamageMeter::AccumulateDamage(ActorUid actor, float damage) {
    // A single NaN would spoil both sums for good, as adding to it gives NaN again.
    if (IgnoreAccumulateDamage || std::isnan(damage)) return;
    const auto entry = std::ranges::find(_entries, actor, &AccumulateDamageInfo::uid);
    if (entry == _entries.end()) return;
    entry->totalDamage += damage;
    _totalDamage += damage;
    _needRefresh = true;
}

// The lines

void CompGUIDamageMeter::Refresh() {
    for (size_t i = 0; i < itemList.size(); ++i) {
        Show(itemList[i], i < _entries.size());
        if (i < _entries.size()) itemList[i]->ShowDragon(*_entries[i].partyMember);
    }
    for (size_t i = 0; i < movePositionList.size(); ++i) {
        // Four dragons still show six places, and eight show eight, as far as the list has them.
        Show(movePositionList[i], i < std::max(kLinesAlwaysShown, _entries.size()));
    }
    RefreshItem();
}

void CompGUIDamageMeter::RefreshItem() {
    double most = 0;
    for (const AccumulateDamageInfo& entry : _entries) most = std::max(most, entry.totalDamage);
    for (size_t i = 0; i < std::min(itemList.size(), _entries.size()); ++i) {
        const double damage = _entries[i].totalDamage;
        itemList[i]->ShowDamage(_totalDamage > 0 ? float(damage / _totalDamage) : 0,
                                most > 0 ? float(damage / most) : 0);
        // The rank is the number of entries ahead, and equal damage goes by order in the list, so
        // no two lines share a place. Damages of 50, 80 and 50 give ranks 1, 0 and 2; the first
        // has a share of 50 / 180, shown as 27.8, and a bar of 50 / 80 = 0.625.
        int32_t rank = 0;
        for (size_t other = 0; other < _entries.size(); ++other) {
            const double others = _entries[other].totalDamage;
            rank += others > damage || (others == damage && other < i);
        }
        itemList[i]->rank = rank;
    }
    _needRefresh = false;
}

void CompGUIDamageMeter::OnFrame() {
    if (_needRefresh) RefreshItem();
    // At a speed of 5, a frame of 0.02 seconds covers a tenth of the way that is left. The limit
    // of 1 keeps a frame longer than 0.2 seconds from overshooting.
    const float step = std::clamp(moveSpeed * Time::Delta(), 0.f, 1.f);
    for (const Ref<CompGUIDamageMeterInfo>& line : itemList) {
        if (size_t(line->rank) >= movePositionList.size()) continue;
        const Vector3 goal = movePositionList[size_t(line->rank)]->Position(), place = line->Object().Position();
        if (place != goal) line->Object().SetPosition(Lerp(place, goal, step));
    }
}
