/*
 * Spawns the entries of a list from the shared pools, one after another with a wait before each,
 * or all at once. Create_Pool fills in the pool names by which Spawn looks them up, so with
 * useCreatePool it has to come first. Play starts the timed run and Stop breaks it off.
 */
#include "client/reserve/game/JPoolSpawner.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Util/EventUtil.h"

COMPONENT(JPoolSpawner);

void JPoolSpawner::Create_Pool() {
    if (!useCreatePool) return;
    for (SpawnInfo& entry : spawnInfo_List) {
        if (entry.IsNullJPoolObject()) continue;
        JPool::Instance()->Create_Pool(entry.jPoolObject, 1);
        entry.poolName = entry.jPoolObject->poolName;
    }
}

void JPoolSpawner::Play() {
    JPlayableMono::Play();
    isSpawning = true;
    StartRoutine(CR_Spawn());
}

Routine JPoolSpawner::CR_Spawn() {
    co_await Seconds(startDelay);
    // With a startDelay of 1 and waits of 0, 0.5 and 0.5, the entries come at 1, 1.5 and 2
    // seconds.
    for (int32_t i = 0; i < std::ssize(spawnInfo_List); ++i) {
        co_await Seconds(spawnInfo_List[i].waitTime);
        Spawn(i);
    }
    isSpawning = false;
    onEndSpawn.Raise(this);
}

void JPoolSpawner::Stop() {
    JPlayableMono::Stop();
    // Cleared before the event, so a listener already sees the spawning as over.
    isSpawning = false;
    StopAllRoutines();
    if (onEndSpawnEventWhenStop) onEndSpawn.Raise(this);
}

void JPoolSpawner::Set_SpawnInterval(float seconds) {
    float wait = 0;
    // The exchange hands 0 to the first entry and the interval to the others: 0.5 over three
    // entries gives 0, 0.5, 0.5.
    for (SpawnInfo& entry : spawnInfo_List) entry.waitTime = std::exchange(wait, seconds);
}

void JPoolSpawner::Spawn(int32_t index) {
    const SpawnInfo& entry = spawnInfo_List[index];
    const Ref<JPool> pools = JPool::Instance();
    // Without the pool service or a pool of that name the entry is skipped and no event is raised.
    if (!pools || !pools->IsPoolExists(entry.poolName)) return;
    const GameObject& origin = entry.spawnOrigin ? *entry.spawnOrigin : Object();
    const Ref<JPoolObject> spawned =
        pools->Spawn(entry.poolName, {origin.Position(), origin.Rotation(), origin.Scale()});
    onCommonSpawned.Raise(spawned);
    entry.onSpawned.Raise(spawned);
}

void JPoolSpawner::SpawnAll() {
    for (int32_t i = 0; i < std::ssize(spawnInfo_List); ++i) Spawn(i);
}

// Ends the spawning without onEndSpawn and clears the common event and that of each entry through
// EventUtil.
void JPoolSpawner::OnDisable() {
    isSpawning = false;
    EventUtil::ClearAdded(onCommonSpawned);
    for (SpawnInfo& entry : spawnInfo_List) EventUtil::ClearAdded(entry.onSpawned);
}
