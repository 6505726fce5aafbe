/*
 * Builds parties from saved decks or lists of dragons, and answers questions about their members.
 * A party goes through its own members, and an ally passes most questions on to its parties and
 * joins the answers. Members are shared pointers, so the lists handed out refer to the same
 * members as the parties do. Totals are added up anew on each call, with nothing stored that could
 * go stale.
 */
#include "client/battle/actors/Ally.h"

#include <algorithm>

#include "client/DOduradira/JTableManager.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/tables/dragons/SubTable_CharacterGradeCommonStep.h"
#include "client/net/records/NetDataPVPDeck.h"

namespace {

// Serves lists of pointers and lists of records alike. The choice is made at compile time, since
// only one of the two calls fits a given element type.
template <class Dragons> std::shared_ptr<Party> PartyOf(const Dragons& dragons) {
    auto party = std::make_shared<Party>();
    for (const auto& dragon : dragons) {
        std::shared_ptr<PartyMember> member;
        if constexpr (std::is_pointer_v<std::decay_t<decltype(dragon)>>)
            member = PartyMember::Create(*dragon);
        else
            member = PartyMember::Create(dragon);
        // A dragon for which no member is made is skipped, so a party can be smaller than its
        // list. The loops elsewhere rely on there being no null members.
        if (member) party->partyMember_List.push_back(std::move(member));
    }
    return party;
}

/// The sum of one value over members or parties.
template <class List, class Value> auto SumOf(const List& list, Value value) {
    // The call to front() only names the type and is never run, so an empty list is allowed and
    // gives a zero value.
    std::decay_t<decltype(std::invoke(value, *list.front()))> sum{};
    // std::invoke lets the value be a field, a method or a lambda. The element type needs no more
    // than a "+".
    for (const auto& one : list) sum = sum + std::invoke(value, *one);
    return sum;
}

}  // namespace

std::shared_ptr<Party> Party::Create(const DataTeamPreset& deck) { return Create(deck.Get_DataCharacter_List()); }
std::shared_ptr<Party> Party::Create(std::span<const DataCharacter* const> dragons) { return PartyOf(dragons); }
std::shared_ptr<Party> Party::Create(const NetDataTeamPreset& deck) { return Create(deck.netDataCharacter_List); }
std::shared_ptr<Party> Party::Create(std::span<const NetDataCharacter> dragons) { return PartyOf(dragons); }

float Party::PowerAmount() const { return SumOf(partyMember_List, &PartyMember::powerAmount); }
double Party::TotalHp() const { return SumOf(partyMember_List, &PartyMember::hp); }
double Party::TotalMaxHp() const { return SumOf(partyMember_List, &PartyMember::maxHp); }
Stat Party::GetTotalBasicStat() const { return SumOf(partyMember_List, &PartyMember::basicStat); }
// A party without members counts as fallen too.
bool Party::IsAllDeath() const {
    // As designed: who waits for his revival counts as fallen, but not in IsAllActorDeath.
    return std::ranges::none_of(partyMember_List, [](const auto& member) { return member->IsStanding(); });
}

int32_t Party::Get_PartyMemberCount_ByCharacterType(CharacterType type) const {
    return int32_t(std::ranges::count_if(partyMember_List,
                                         [type](const auto& member) { return member->CharacterType() == type; }));
}

void Party::Get_PartyMemberList_ByCharacterId(std::string_view id, MemberList& list) const {
    // Appends without clearing, which lets an ally gather the matches of several parties in one
    // list.
    std::ranges::copy_if(partyMember_List, std::back_inserter(list),
                         [id](const auto& member) { return member->characterId == id; });
}

void Party::Get_PartyMemberList_ByCharacterType(CharacterType type, MemberList& list, bool onlyStanding) const {
    std::ranges::copy_if(partyMember_List, std::back_inserter(list), [&](const auto& member) {
        // Without `onlyStanding` the fallen are listed as well.
        return member->CharacterType() == type && (!onlyStanding || member->IsStanding());
    });
}

float Ally::PowerAmount() const { return SumOf(party_List, &Party::PowerAmount); }
double Ally::TotalHp() const { return SumOf(party_List, &Party::TotalHp); }
double Ally::TotalMaxHp() const { return SumOf(party_List, &Party::TotalMaxHp); }
Stat Ally::GetTotalBasicStat() const { return SumOf(party_List, &Party::GetTotalBasicStat); }
bool Ally::IsAllDeath() const {
    // An ally without parties counts as fallen.
    return std::ranges::all_of(party_List, [](const auto& party) { return party->IsAllDeath(); });
}

// Compares uids, not addresses, so another object with the same uid finds the party as well. A
// member that is in none gets the first party, and null comes back only when there are no parties,
// so a result does not prove membership.
std::shared_ptr<Party> Ally::GetMyParty(const PartyMember& member) const {
    for (const auto& party : party_List) {
        for (const auto& other : party->partyMember_List) {
            if (other->uid == member.uid) return party;
        }
    }
    return party_List.empty() ? nullptr : party_List.front();
}

MemberList Ally::Get_PartyMember_List() const {
    MemberList members;
    // Keeps the order of the parties, and of the members within each.
    for (const auto& party : party_List) std::ranges::copy(party->partyMember_List, std::back_inserter(members));
    return members;
}

int32_t Ally::Get_PartyMemberCount_ByCharacterType(CharacterType type) const {
    // The lambda binds the type, since SumOf passes nothing but the party.
    return SumOf(party_List, [type](const Party& party) { return party.Get_PartyMemberCount_ByCharacterType(type); });
}

bool Ally::Get_PartyMemberList_ByCharacterId(std::string_view id, MemberList& list) const {
    // Clearing first makes the result tell of this search alone, not of what the list held before.
    list.clear();
    for (const auto& party : party_List) party->Get_PartyMemberList_ByCharacterId(id, list);
    return !list.empty();
}

bool Ally::Get_PartyMemberList_ByCommonGrade(int32_t index, MemberList& list) const {
    // The table's row turns the index into a character id. The search by id then does the rest,
    // and so clears the list here too.
    const auto* grade = Tables().Get<SubTable_CharacterGradeCommonStep>().Get_Item(index);
    return Get_PartyMemberList_ByCharacterId(grade ? grade->CharacterID() : "", list);
}

void Ally::Get_PartyMemberList_ByCharacterType(CharacterType type, MemberList& list, bool onlyStanding) const {
    // Unlike the search by id, this keeps what the list already holds and adds to it, so a caller
    // who reuses a list has to clear it first.
    for (const auto& party : party_List) party->Get_PartyMemberList_ByCharacterType(type, list, onlyStanding);
}
