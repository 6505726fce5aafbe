#pragma once

#include "client/DOduradira/JCoreSingleton.h"
#include "client/DOduradira/Services/JPoolObject.h"
#include "engine/values/OrderedMap.h"

/// Where a spawned copy stands.
struct SpawnPlace {
    Vector3 position;  // in the world
    Quaternion rotation;
    Vector3 scale = Vector3::kOne;
    bool isLocalRotation = false;
};

/// Lends out copies of templates that have a JPoolObject, and takes them back. Labels group the pools, so that a battle
/// can drop those of the stage before. A name, id or template that is not there does nothing and gives none.
class JPool : public JCoreSingleton<JPool> {
public:
    static constexpr char Label_Current[] = "Current", Label_Previous[] = "Previous", Label_MyDragon[] = "MyDragon";

    /// A pool that exists gets the label, and grows until it has had so many copies, its hidden master among them.
    /// Without a parent the copies lie below this service; without a label it is Label_Current.
    void Create_Pool(Ref<JPoolObject> original, int32_t initialCount, Ref<GameObject> parent = {},
                     std::string_view label = {});
    /// The template is loaded through JResources, and released with the pool.
    void Create_Pool(std::string_view path, int32_t initialCount, Ref<GameObject> parent = {},
                     std::string_view label = {});

    /// The copy that came back last, or a new one. A name without a pool is taken as that of a template.
    Ref<JPoolObject> Spawn(std::string_view poolName, const SpawnPlace& place = {});
    Ref<JPoolObject> Spawn(Ref<JPoolObject> original, const SpawnPlace& place = {});

    void Despawn(int64_t id);
    void DespawnAll();
    void Despawn_ByLabel(std::string_view label);
    void Despawn_All_IfDontHasLabel(std::string_view label);
    void Despawn_All_ByTag(std::string_view tag);

    void Add_Label(std::string_view poolName, std::string_view label);
    void Change_Label(std::string_view label, std::string_view newLabel);

    // Both keep one copy for a count of 0.
    void DespawnAll_And_DestroyToCount(std::string_view ignoreLabel, int32_t finalCount);
    /// Destroys only copies that are not spawned.
    void DespawnAll_UnusedObject(std::string_view label, int32_t finalCount);

    /// Deletes the pools that have no other label, and takes it from the others.
    void Delete_PoolByLabelOnly(std::string_view label);
    void Delete_Pool(std::string_view name);
    /// Ids begin at 0 again.
    void Delete_PoolAll();

    bool IsPoolExists(std::string_view name) const { return _pools.Contains(name); }
    bool CheckHasPool(std::string_view name) const { return IsPoolExists(name); }
    int32_t Get_TotalPoolCount() const { return int32_t(_pools.size()); }
    int32_t Get_TotalPoolObjectCount() const;  // without the masters

private:
    friend class JPoolObject;
    class Pool;
    using SharedPool = std::shared_ptr<Pool>;  // a listener may delete the pool that is calling it

    struct Spawned {
        int64_t id;
        Ref<JPoolObject> copy;  // empty once it has come back
        Ref<Pool> pool;
    };

    void OnCreated() override;
    Ref<JPoolObject> LoadOriginal(std::string_view path);
    SharedPool CreateOrExtend(JPoolObject& original, int32_t count, Ref<GameObject> parent, std::string_view label);
    Ref<JPoolObject> SpawnFrom(Ref<Pool> pool, const SpawnPlace& place);
    void NoteSpawned(const Spawned& spawned);
    Spawned* FindSpawned(int64_t id);
    void DespawnFrom(const Pool& pool, std::optional<std::string_view> tag = {});
    std::vector<SharedPool> AllPools() const;
    int64_t TakeId() { return _totalSpawnedCount++; }

    Ref<GameObject> _defaultContainer;
    OrderedMap<std::string, SharedPool> _pools, _poolsByPath;
    std::vector<Spawned> _spawned;  // in the order of their ids; unlike a map it allocates nothing for a spawn
    int64_t _totalSpawnedCount = 0;

    FIELDS(JPool);
};
