#pragma once

#include "client/DOduradira/Services/JPoolObject.h"
#include "client/game/motion/JPlayableMono.h"

/// Lets pooled objects appear one after the other, where it is itself.
class JPoolSpawner : public JPlayableMono, public IJPoolCreator {
public:
    struct SpawnInfo {
        Ref<JPoolObject> jPoolObject;  // a template
        std::string poolName;          // is that of the template once the pools are made
        float waitTime = 0;            // seconds of game time since the one before
        Ref<GameObject> spawnOrigin;   // none: the spawner
        Event<Ref<JPoolObject>> onSpawned;

        bool IsNullJPoolObject() const { return !jPoolObject; }
        FIELDS(SpawnInfo, jPoolObject, poolName, waitTime, spawnOrigin, onSpawned);
    };

    float startDelay = 0;  // seconds of game time
    bool useCreatePool = false;
    bool onEndSpawnEventWhenStop = false;
    std::vector<SpawnInfo> spawnInfo_List;

    Event<Ref<JPoolSpawner>> onEndSpawn;
    /// The handlers that code has added to it, and to those of the list, go when the spawner is disabled.
    Event<Ref<JPoolObject>> onCommonSpawned;

    bool IsSpawning() const { return isSpawning; }
    void Play() override;
    void Stop() override;
    /// The first at once, and all others so long after the one before.
    void Set_SpawnInterval(float seconds);
    // Without waiting. One whose pool is not there is passed over.
    void Spawn(int32_t index);
    void SpawnAll();

    void Create_Pool() override;
    void OnDisable() override;

private:
    Routine CR_Spawn();

    bool isSpawning = false;

    FIELDS(JPoolSpawner, startDelay, useCreatePool, onCommonSpawned, onEndSpawn, onEndSpawnEventWhenStop,
           spawnInfo_List);
};
