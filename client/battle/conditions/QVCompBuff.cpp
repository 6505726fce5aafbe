/*
 * Puts a condition on chosen members of the caster's party and, when the caster's synergy level
 * has an option, a second condition on the same members. Apply passes through cooldown, need and
 * chance; FindTarget then filters and ranks the members, and only a search that finds somebody
 * starts the cooldown again. Init must have set the caster before, and Update must run for the
 * cooldown to end.
 */
#include "client/battle/conditions/QVCompBuff.h"

#include <algorithm>

#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/conditions/SynergyConditionObject.h"
#include "client/battle/control/CompBattleController.h"
#include "client/battle/shots/CompBeHittableManager.h"
#include "client/data/tables/dragons/SubTable_Character.h"

namespace {

/// The one that holds it, else the first of its side; null outside a battle.
std::shared_ptr<Party> PartyOf(const PartyMember& member) {
    const Ref<CompBattleController> controller = CompBattleController::Instance();
    const Ally* side = controller ? controller->Get_Ally(member.myAlly) : nullptr;
    return side ? side->GetMyParty(member) : nullptr;
}

}  // namespace

void QVCompBuff::Apply() {
    if (!conditionObj || !_masterActor || !IsReady()) return;
    const PartyMember& caster = *_masterActor->GetPartyMember();
    const std::shared_ptr<Party> party = PartyOf(caster);
    // A failed roll leaves the cooldown untouched, so the next attack may roll again at once.
    if (!party || !IsConditionOK(*party)) return;
    FindTarget(*party);
    if (_targetList.empty()) return;
    _currentCheckTime = coolTime;

    const int32_t level = caster.synergyLV;
    // Level 1 takes index 0. With two options, levels 1 and 2 are valid; 0 or 3 gives the main
    // condition alone.
    const bool hasSynergy = level > 0 && level <= std::ssize(synergyConditionOptions);
    for (const Target& target : _targetList) {
        if (target.actor) target.actor->AddCondition(_masterActor, *conditionObj);
    }
    // A second pass, so that every target has been given the main condition before the first
    // synergy condition is added.
    for (const Target& target : _targetList) {
        if (hasSynergy && target.actor) target.actor->AddCondition(_masterActor, *synergyConditionOptions[level - 1]);
    }
}

bool QVCompBuff::IsConditionOK(const Party& party) const {
    const auto share = [](const PartyMember& member) { return member.hp / member.maxHp; };
    // Without the test for hit points above 0, a fallen friend would count as in need.
    const auto isWounded = [&](const auto& member) { return member->hp > 0 && share(*member) < conditionValue; };
    if (conditionType == eConditionType::LowMyHp && share(*_masterActor->GetPartyMember()) > conditionValue)
        return false;
    if (conditionType == eConditionType::LowTeamHp && std::ranges::none_of(party.partyMember_List, isWounded))
        return false;
    // One number is both threshold and chance: LowTeamHp with 0.8 needs a living friend below 80
    // percent and then rolls with 80.
    return QVCommon::RandRatio(conditionValue * 100);
}

void QVCompBuff::FindTarget(const Party& party) {
    _targetList.clear();
    for (const std::shared_ptr<PartyMember>& member : party.partyMember_List) {
        // The rank is stored before sorting, so that a random one stays the same through all
        // comparisons.
        if (IsCandidate(*member)) _targetList.push_back({RankOf(*member), member->GetCompActor()});
    }
    std::ranges::sort(_targetList, {}, &Target::rank);
    // Five candidates and a count of 2 leave the two lowest ranks. A negative count is raised to
    // 0, which empties the list, since the iterator must not go before its beginning.
    if (std::ssize(_targetList) > targetCount)
        _targetList.erase(_targetList.begin() + std::max(targetCount, 0), _targetList.end());
}

bool QVCompBuff::IsCandidate(const PartyMember& member) const {
    const CompActor* actor = member.GetCompActor();
    if (!actor || !actor->IsAlive() || member.CharacterType() == CharacterType::Common) return false;
    // Compared by character, so another member with the caster's characterId is left out as well.
    if (!includeMe && member.characterId == _masterActor->GetPartyMember()->characterId) return false;
    if (excludeTarget == ExcludeTarget::CheckRevive && !actor->IsReviveEnable()) return false;
    const std::string_view attribute = AttributeOf(findTargetType);
    return attribute.empty() || member.subTableItem->mainAttributeId == attribute;
}

double QVCompBuff::RankOf(const PartyMember& member) const {
    switch (findTargetType) {
        case TargetFindType::Random: return QVCommon::Rand(1.f);
        case TargetFindType::LowHP: return member.hp;
        case TargetFindType::LowHPRatio: return member.HpNormal();
        // Every other type ranks by distance to the caster. The squared length sorts the same and
        // saves the root.
        default:
            return (member.GetCompActor()->Object().Position() - _masterActor->Object().Position()).SquaredLength();
    }
}
