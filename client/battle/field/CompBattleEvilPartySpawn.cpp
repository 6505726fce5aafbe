#include "client/battle/field/CompBattleEvilPartySpawn.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/QVFormation.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/data/tables/battles/SubTable_MonsterGroupTable.h"
#include "client/data/tables/battles/SubTable_StageTable.h"

COMPONENT(CompBattleEvilPartySpawn);

namespace {

constexpr int32_t kEnemySpawnFxCount = 10;
constexpr int32_t kEntriesPerFrame = 10;
constexpr float kBossAliveDelay = 2;  // seconds
constexpr float kBossStartsBeyondView = 10;

using View = CompBattleGameCamera_SkyAndGround;

/// The middle of the view's width, on the line where x is 0.
Vector3 FieldMiddle() { return {0, 0, View::Center().z}; }

}  // namespace

// What may come

std::optional<EvilPartySpawnInfo> EvilPartySpawnInfo::Create(int32_t monsterGroup,
                                                             const SubTableItem_AvilityRate& rate) {
    const SubTableItem_MonsterGroup* group = Tables().Get<SubTable_MonsterGroupTable>().Get_Item(monsterGroup);
    if (!group) return std::nullopt;
    const auto party = std::make_shared<Party>();
    for (int32_t slot = 0; slot < std::ssize(group->monsterList); ++slot) {
        if (group->monsterList[slot].empty()) continue;
        const auto member = PartyMember::Create_EvilPartyMember(group->monsterList[slot], rate);
        if (!member) continue;
        member->formationIdx = slot;
        party->partyMember_List.push_back(member);
    }
    return EvilPartySpawnInfo{party, std::string(group->formation)};
}

Routine CompBattleEvilPartySpawn::OnSceneChangedAfter() {
    evilPartySpawnInfo_List.clear();
    const auto stage = Battle()->GetCurrentStageTable();
    if (!stage) co_return;
    int32_t count = 0;
    for (const SubTableItem_MonsterSpawnInfo& spawned : stage->spawnInfo_List) {
        if (auto entry = EvilPartySpawnInfo::Create(spawned.id, stage->avilityRate))
            evilPartySpawnInfo_List.push_back(std::move(*entry));
        if (++count % kEntriesPerFrame == 0) co_await NextFrame();
    }
    Battle()->Create_Pool(evilPartySpawnInfo_List, 1, {});
}

void CompBattleEvilPartySpawn::ReflashStageMonster(bool spawn) {
    tutorialEvilPartySpawnInfo_List.clear();
    const auto stage = Battle()->GetCurrentStageTable();
    if (stage && !stage->bossList.empty()) {
        if (auto entry = EvilPartySpawnInfo::Create(SelectRandom(stage->bossList).id, stage->avilityRate))
            bossSpawinInfo = std::move(*entry);
    }
    if (bossSpawinInfo.party) Battle()->Create_Pool(bossSpawinInfo, 1, {});
    JPool::Instance()->Create_Pool(ENEMY_SPAWN_FX, kEnemySpawnFxCount);
    _isSpawnStarted = false;
    if (spawn) Spawn();
}

void CompBattleEvilPartySpawn::SetTutorialMonsterSpawnInfo(int32_t index) {
    tutorialEvilPartySpawnInfo_List.clear();
    if (auto entry = EvilPartySpawnInfo::Create(index, SubTableItem_AvilityRate::Default)) {
        Battle()->Create_Pool(*entry, 1, {});
        tutorialEvilPartySpawnInfo_List.push_back(std::move(*entry));
    }
    Spawn();
}

const PartyMember* CompBattleEvilPartySpawn::Boss() const {
    const Party* party = bossSpawinInfo.party.get();
    return party && !party->partyMember_List.empty() ? party->partyMember_List.front().get() : nullptr;
}

// The spawning

void CompBattleEvilPartySpawn::OnStageEvilSpawnStart(std::string_view worldId) {
    _isSpawnStarted = true;
    _worldID = worldId;
    Spawn();
}

void CompBattleEvilPartySpawn::Spawn() {
    _spawnCoroutine.Stop();
    RemoveBeforeParty();
    _spawnCoroutine = StartRoutine(SpawnAsnc(0));
}

void CompBattleEvilPartySpawn::Clear() {
    tutorialEvilPartySpawnInfo_List.clear();
    _spawnCoroutine.Stop();
    _spawnCoroutine = {};
    _isSpawnStarted = false;
}

void CompBattleEvilPartySpawn::RemoveBeforeParty() {
    // The parties keep their members, who may be sent again.
    for (const auto& party : std::exchange(Battle()->Get_Ally(AllyFlagsType::Evil)->party_List, {})) {
        for (const auto& member : party->partyMember_List) {
            CompActor* actor = member->GetCompActor();
            if (!actor || !member->IsStanding()) continue;  // whoever stayed would belong to no party, and never fall
            actor->Show_DieEffect();
            actor->Despawn();
        }
    }
}

Routine CompBattleEvilPartySpawn::SpawnAsnc(float time) {
    co_await Seconds(time);
    summonBoss = tutorialEvilPartySpawnInfo_List.empty() && evilPartySpawnInfo_List.empty();
    std::shared_ptr<Party> party;
    while (!summonBoss) {
        co_await Seconds(1);
        if (summonBoss) break;
        const bool isTutorial = !tutorialEvilPartySpawnInfo_List.empty();
        const EvilPartySpawnInfo entry =
            SelectRandom(isTutorial ? tutorialEvilPartySpawnInfo_List : evilPartySpawnInfo_List);
        party = entry.party;
        Battle()->Get_Ally(AllyFlagsType::Evil)->party_List = {party};
        co_await CR_Send(entry, false);
        co_await Until([&] { return !isTutorial && (summonBoss || party->IsAllDeath()); });
    }

    if (party && !party->partyMember_List.empty()) {
        for (const auto& member : party->partyMember_List) {
            if (member->GetCompActor() && member->IsStanding())
                member->GetCompActor()->SetAliveStatus(AliveStatus::Disappeared);
        }
        co_await Seconds(1.5);
    }
    co_await CR_Boss();
}

Routine CompBattleEvilPartySpawn::CR_Boss() {
    if (!bossSpawinInfo.party) {
        Log::Warning("[CompBattleEvilPartySpawn] no stage has named a boss yet");
        co_return;
    }
    Battle()->Invoke_OnStageEvilBossBattleBegin();
    co_await CR_Send(bossSpawinInfo, true);
    Battle()->stopStageTime = Battle()->isMachineGolden;
    co_await Until([boss = bossSpawinInfo.party] { return boss->IsAllDeath(); });
}

/// A boss is sent whole; others only as long as no boss is called.
Routine CompBattleEvilPartySpawn::CR_Send(EvilPartySpawnInfo entry, bool isBoss) {
    const Ref<JPoolObject> spawner = JPool::Instance()->Spawn(entry.partySpawnerId, {.position = FieldMiddle()});
    if (!spawner) co_return;
    const std::vector<Ref<GameObject>> slots = spawner->GetComponent<QVFormation>()->Formations();
    const MemberList members = entry.party->partyMember_List;

    int32_t count = 0;
    for (const auto& member : members) {
        if (CheckIndex(slots, member->formationIdx)) Send(member, *slots[member->formationIdx], isBoss);
        if (++count % 2 == 0 || isBoss) co_await Seconds(entry.spawnInterval);
        if (summonBoss && !isBoss) break;
    }
    if (spawner) JPool::Instance()->Despawn(spawner->Id());
}

void CompBattleEvilPartySpawn::Send(const std::shared_ptr<PartyMember>& member, const GameObject& slot, bool isBoss) {
    const SpawnPlace place{.position = slot.Position(), .rotation = slot.Rotation()};
    const Ref<JPoolObject> spawned = JPool::Instance()->Spawn(member->ActorPoolName, place);
    if (!spawned) return;
    // It may have fallen before: a party comes out more than once.
    member->hp = member->maxHp;
    member->staggerHP = member->staggerMaxHP;
    OnSpawnedByJPoolSpawner(*spawned, member, isBoss && Battle()->UseBossAppearAnim());
}

void CompBattleEvilPartySpawn::OnSpawnedByJPoolSpawner(JPoolObject& spawned, const std::shared_ptr<PartyMember>& member,
                                                       bool appear) {
    CompActor& actor = *spawned.GetComponent<CompActor>();
    actor.Init(member, nullptr, AliveStatus::Appearing);
    actor.aliveDelay = appear ? kBossAliveDelay : 0;
    const Vector3 place = actor.Object().Position();
    if (appear) {
        actor.useAppearingPositionTween = true;
        actor.appearingStartedPosition = {place.x, place.y, View::Right() + kBossStartsBeyondView};
        actor.appearingTargetPosition = place;
        actor.Object().SetPosition(actor.appearingStartedPosition);
    } else {
        SpawnFx(ENEMY_SPAWN_FX, place, {}, {.follow = actor.Object()});
    }
    Battle()->SetOption(actor);
    Battle()->ContractEvent(actor);
    OnCompActorSpawned.Raise(actor);
}
