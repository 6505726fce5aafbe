#pragma once

#include "engine/Component.h"

struct Material;

// What the components on a pooled object and below it can hear, in hierarchy order.

struct IJPoolObjectEvent {
    virtual ~IJPoolObjectEvent() = default;
    virtual void OnSpawnedBeforeEnable() = 0;  // the first time also before OnAwake
    virtual void OnDespawned() = 0;            // it is hidden already
};

struct IJPoolObjectEventAfterEnable {
    virtual ~IJPoolObjectEventAfterEnable() = default;
    virtual void OnSpawnedAfterEnable() = 0;
};

struct IJPoolObjectEventOnLifeTimeEnd {
    virtual ~IJPoolObjectEventOnLifeTimeEnd() = default;
    virtual void OnLifeTimeEnd() = 0;  // before it is despawned
};

/// Is called on the template, which is not awake, whenever a pool is made or extended from that.
struct IJPoolCreator {
    virtual ~IJPoolCreator() = default;
    virtual void Create_Pool() = 0;  // those that its copies will need
};

enum class LifeTimeType { Const, Random };
NAMES(LifeTimeType, Const, Random);

/// Makes its object one that JPool can lend out. One that a scene has placed spawns itself, and belongs to no pool.
class JPoolObject : public Component {
public:
    static constexpr int64_t kNoId = -1;

    std::string poolName;                      // left out, it is that of its template
    std::string stringTag;                     // groups copies across pools; empty at each spawn
    bool useInstanceParticleMaterial = false;  // the pool's effects share materials of their own:
    std::vector<std::shared_ptr<Material>> instancedParticleMaterial_List;  // one for each effect, in hierarchy order

    // Thousands are asked for their end in each frame, so all that this reads lies together.
    bool hasLifeTime = false;  // at whose end it despawns itself
    LifeTimeType lifeTimeType = LifeTimeType::Const;
    float lifeTime = 0, lifeTimeMin = 0, lifeTimeMax = 0;  // seconds of game time
    bool useMinimumLiveFrameCount = false;
    int32_t minimumLiveFrameCount = 0;

    /// Of this spawn; kNoId in the pool.
    int64_t Id() const { return _id; }
    bool IsSpawned() const { return _isSpawned; }
    /// A Ref to one of its components that is empty from the next despawn on, whoever gets the object then.
    template <class T> Ref<T> Lend(T& component) const { return {component, _lease}; }

    /// From now on, in seconds; a negative one lets it stay until somebody despawns it.
    void SetLifeTime(float seconds);

    /// Names the pool after its object.
    const std::string& GetPoolName() { return poolName = Object().name; }

    void OnStart() override;
    void OnFrame() override;

private:
    friend class JPool;

    void Init();
    void OnSpawn();
    void OnDespawn();
    bool HasLivedOut() const;

    bool _isSpawned = false, _isOfPool = false;
    int _startedFrame = 0;
    double _despawnTime = 0;
    int64_t _id = kNoId;
    Ref<GameObject> _parent;  // at its spawn
    Lease _lease;
    std::vector<Ref<IJPoolObjectEvent>> _listeners;
    std::vector<Ref<IJPoolObjectEventAfterEnable>> _afterEnableListeners;
    std::vector<Ref<IJPoolObjectEventOnLifeTimeEnd>> _lifeTimeListeners;

    FIELDS(JPoolObject, hasLifeTime, lifeTimeType, lifeTime, lifeTimeMin, lifeTimeMax, useMinimumLiveFrameCount,
           minimumLiveFrameCount, poolName, useInstanceParticleMaterial);
};
