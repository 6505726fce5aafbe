#pragma once

#include <memory>

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/battle/actors/ActorRef.h"
#include "client/battle/actors/ActorTypes.h"
#include "client/battle/actors/MinMaxRandom.h"
#include "client/data/tables/dragons/Stat.h"
#include "engine/math/Vector.h"

class DataCharacter;
struct NetDataCharacter;
struct Profile;
struct SubTableItem_AvilityRate;
struct SubTableItem_Character;

/// One fighter: who it is, how strong, and how it fares. It exists before it has an actor on the field, and after.
/// Its party, its shots and result panels share it.
class PartyMember {
public:
    // Each makes one with full hit points. Null where the tables lack the character.

    static std::shared_ptr<PartyMember> Create(const NetDataCharacter& dragon);
    /// One of the player's own. Level 0 means its own, and so does no stat.
    static std::shared_ptr<PartyMember> Create(const DataCharacter& dragon, int32_t level = 0,
                                               const std::optional<Stat>& stat = {});
    static std::shared_ptr<PartyMember> Create_EvilPartyMember(std::string_view id,
                                                               const SubTableItem_AvilityRate& stageAvilityRate);

    static std::string GetActorModelResourceName(std::string_view charId);

    explicit PartyMember(const SubTableItem_Character& row);
    PartyMember(const PartyMember&) = delete;

    std::string_view EvoSetId() const;
    ::CharacterType CharacterType() const;
    bool IsDragon() const { return CharacterType() <= CharacterType::Uncommon; }

    /// Null while it has none.
    CompActor* GetCompActor() const { return aliveStatus == ::AliveStatus::None ? nullptr : _compActor.Get(); }
    void SetCompActor(ActorRef actor) { _compActor = actor; }

    /// Appearing or alive: all others count as down.
    bool IsStanding() const { return aliveStatus == AliveStatus::Appearing || aliveStatus == AliveStatus::Alive; }

    // How often other players have attacked it: a few times injure it, MaxAttackCount times knock it out.
    static int32_t MaxAttackCount();
    float WasAttacked_Nor() const { return float(wasAttackCount) / float(MaxAttackCount()); }
    bool IsDeathState() const { return wasAttackCount >= MaxAttackCount(); }
    bool IsInjuryState() const { return wasAttackCount > 0 && !IsDeathState(); }
    bool IsHealthy() const { return wasAttackCount <= 0; }

    // From 0 to 1
    float HpNormal() const { return ShareOf(hp, maxHp); }
    float StaggerHpNormal() const { return ShareOf(staggerHP, staggerMaxHP); }

    /// Heals it completely.
    void SetBasicStat(const Stat& stat);
    /// After a change of `conditonStat`.
    void RefreshCurrentStat();

    /// Forgets what it has done.
    void Reset_DPS();

    const PartyMemberUid uid;
    const std::string characterId;
    const std::shared_ptr<const SubTableItem_Character> subTableItem;  // keeps the tables
    int32_t formationIdx = 0;
    int32_t level = 0;
    int32_t evolution = 0;                      // stars
    Stat basicStat, conditonStat, currentStat;  // its own; what its conditions add; both together
    int32_t groupId = 0;                        // who fights whom
    int32_t wasAttackCount = 0;
    std::shared_ptr<const Profile> lastAttackerProfile;  // these two: own dragons only
    int64_t lastAttackerUid = 0;
    int32_t extraSkillLV = 0, synergyLV = 0;  // of its treasure
    int32_t cx = 0, cz = 0;                   // its place on the field, for another player's dragon
    bool isHelper = false;                    // lent by a friend
    int64_t JpoDragonDetailId = -1;           // the pool object of its open detail view
    AllyFlagsType myAlly = AllyFlagsType::Good, enemyAlly = AllyFlagsType::Evil;
    bool isSpawned = false;  // it has had an actor
    bool isUser = false;     // one of the player's own
    std::string modelResourceName, ActorPoolName;
    ActorRef master;  // whom its damage is credited to: that of clones and servants

    // Written by its actor
    ::AliveStatus aliveStatus = ::AliveStatus::None;
    double hp = 0, maxHp = 0, staggerHP = 0, staggerMaxHP = 0;
    MinMaxRandom attackDelay{3};  // seconds
    Vector3 position;
    float aliveDuration = 0;  // seconds

    // Sums over its hits: before the rules, after them, and what the targets lost
    double totalPureDamage = 0, totalFinalDamage = 0, totalRealDamage = 0;
    float powerAmount = 0;

private:
    static float ShareOf(double value, double max);

    ActorRef _compActor;
};
