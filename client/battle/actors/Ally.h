#pragma once

#include <span>

#include "client/battle/actors/PartyMember.h"

class DataTeamPreset;
struct NetDataTeamPreset;

using MemberList = std::vector<std::shared_ptr<PartyMember>>;

/// A group on one side of the battle.
class Party {
public:
    // Who has no character row is left out.
    static std::shared_ptr<Party> Create(const DataTeamPreset& deck);  // of the player's own
    static std::shared_ptr<Party> Create(std::span<const DataCharacter* const> dragons);
    static std::shared_ptr<Party> Create(const NetDataTeamPreset& deck);
    static std::shared_ptr<Party> Create(std::span<const NetDataCharacter> dragons);

    float PowerAmount() const;
    double TotalHp() const;
    double TotalMaxHp() const;
    /// Nobody stands; so also when it is empty.
    bool IsAllDeath() const;
    Stat GetTotalBasicStat() const;

    int32_t Get_PartyMemberCount_ByCharacterType(CharacterType type) const;
    // These add to the list.
    void Get_PartyMemberList_ByCharacterId(std::string_view id, MemberList& list) const;
    void Get_PartyMemberList_ByCharacterType(CharacterType type, MemberList& list, bool onlyStanding) const;

    MemberList partyMember_List;
};

/// One side of the battle.
class Ally {
public:
    float PowerAmount() const;
    double TotalHp() const;
    double TotalMaxHp() const;
    bool IsAllDeath() const;
    Stat GetTotalBasicStat() const;

    /// The one that has this member, else the first; null without any.
    std::shared_ptr<Party> GetMyParty(const PartyMember& member) const;
    /// Party by party. `ForEachMember` makes no list.
    MemberList Get_PartyMember_List() const;
    template <class F> void ForEachMember(F visit) const {
        for (const std::shared_ptr<Party>& party : party_List) {
            for (const std::shared_ptr<PartyMember>& member : party->partyMember_List) visit(*member);
        }
    }

    int32_t Get_PartyMemberCount_ByCharacterType(CharacterType type) const;
    // These two write a new list, and answer whether there is anyone in it.
    bool Get_PartyMemberList_ByCharacterId(std::string_view id, MemberList& list) const;
    /// Of the common dragon of this grade.
    bool Get_PartyMemberList_ByCommonGrade(int32_t index, MemberList& list) const;
    /// Adds to the list.
    void Get_PartyMemberList_ByCharacterType(CharacterType type, MemberList& list, bool onlyStanding) const;

    std::vector<std::shared_ptr<Party>> party_List;
};
