#pragma once

#include "client/battle/control/BattleListener.h"

class JPoolObject;
class Party;
class PartyMember;
struct SubTableItem_AvilityRate;

/// A party of enemies that may come out.
struct EvilPartySpawnInfo {
    std::shared_ptr<Party> party;
    std::string partySpawnerId;  // the pool of its formation
    float burstInterval = 60;    // seconds; nobody reads it
    float spawnInterval = 0.1f;  // seconds between two pairs of its members

    /// None for a group that the tables lack.
    static std::optional<EvilPartySpawnInfo> Create(int32_t monsterGroup, const SubTableItem_AvilityRate& rate);
};

/// Sends the enemies of a stage, one party after the other, until the boss is called; then the boss. The field is won
/// when that has fallen.
class CompBattleEvilPartySpawn : public BattleListener<BattleEventOrder::kField>,
                                 public IBattleControllerEvent_OnInitEveryStage,
                                 public IBattleControllerEvent_OnSceneChangedAfter,
                                 public IBattleControllerEvent_OnStageEvilSpawnStart,
                                 public IBattleControllerEvent_OnBeforeStageDespawnAll,
                                 public IBattleControllerEvent_OnStageStop {
public:
    static constexpr char ENEMY_SPAWN_FX[] = "eff_enemy_spawn";

    /// It is to come out, or has done so.
    bool IsSummonBoss() const { return summonBoss; }
    bool IsSpawning() const { return bool(_spawnCoroutine); }
    bool IsSpawnStarted() const { return _isSpawnStarted; }
    const std::string& WorldID() const { return _worldID; }

    /// The first of the boss's party; null until a stage has named one.
    const PartyMember* Boss() const;
    /// With the next step of the spawning.
    void SpawnBoss() { summonBoss = true; }
    /// Takes the enemies off the field, and begins anew.
    void Spawn();
    void Clear();
    void RemoveBeforeParty();

    /// Chooses the boss of the stage.
    void ReflashStageMonster(bool spawn);
    /// Only this group comes, and once, until the next stage.
    void SetTutorialMonsterSpawnInfo(int32_t index);

    Event<CompActor&> OnCompActorSpawned;

    void OnInitEveryStage() override { ReflashStageMonster(false); }
    Routine OnSceneChangedAfter() override;
    void OnStageEvilSpawnStart(std::string_view worldId) override;
    void OnBeforeStageDespawnAll() override { Clear(); }
    void OnStageStop() override { Clear(); }

private:
    Routine SpawnAsnc(float time);
    Routine CR_Boss();
    Routine CR_Send(EvilPartySpawnInfo entry, bool isBoss);
    void Send(const std::shared_ptr<PartyMember>& member, const GameObject& slot, bool isBoss);
    void OnSpawnedByJPoolSpawner(JPoolObject& spawned, const std::shared_ptr<PartyMember>& member, bool appear);

    std::vector<EvilPartySpawnInfo> evilPartySpawnInfo_List, tutorialEvilPartySpawnInfo_List;
    EvilPartySpawnInfo bossSpawinInfo;
    bool summonBoss = false, _isSpawnStarted = false;
    std::string _worldID;
    RoutineHandle _spawnCoroutine;

    FIELDS(CompBattleEvilPartySpawn);
};
