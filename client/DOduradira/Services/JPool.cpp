/*
 * Keeps pools of hidden copies and lends them out by id. Creating a pool makes a master from the
 * template and copies from the master; SpawnFrom takes an idle copy, gives it an id, places it and
 * wakes it, and Despawn finds it by that id and hands it back to its pool. Listeners run in the
 * middle of both and may spawn, despawn or delete pools, so loops go over snapshots and state is
 * checked again after each call to them. `_spawned` must stay sorted by id, since FindSpawned
 * searches it that way.
 */
#include "client/DOduradira/Services/JPool.h"

#include <algorithm>

#include "client/DOduradira/Services/JResources.h"
#include "engine/canvas/Canvas.h"
#include "engine/motion/Effect.h"
#include "engine/values/OrderedSet.h"

COMPONENT(JPool);

/// The copies of one template. One that was destroyed from outside stays in its lists.
class JPool::Pool : public Tracked {
public:
    Pool(JPoolObject& original, GameObject& parent)
        : name(original.poolName), mother(original), _container(GameObject::Create("")) {
        _container->isPlacedByHand = _container->keepsRevisions = true;  // no layout around it cares who is spawned
        _container->SetParent(parent, !Canvas::TopOf(parent));
        _master = Instantiate(original.Object(), _container);
        // Copies are made from a master that is switched off, so they start hidden and stay so
        // until OnSpawn shows them.
        _master->SetActive(false);
        _master->SetLocalPosition({});
        _master->SetLocalRotation({});
        _master->name = "[JPO]" + name;
        if (original.useInstanceParticleMaterial) MakeMaterials();
    }

    void AddCopies(int32_t count) {
        // Without its master a pool cannot grow, and the loop ends at once.
        for (int32_t i = 0; i < count && _master; ++i) {
            const Ref<JPoolObject> copy = Instantiate(_master, _container)->GetComponent<JPoolObject>();
            copy->_isOfPool = true;
            ShareMaterials(*copy);
            copy->Init();
            copies.push_back(copy);
            _available.push_back(copy);
            ++_initialCount;
        }
    }

    // After a first AddCopies(5) the count is 6 with the master, so ExtendTo(10) makes 4 more. A
    // smaller number than the count gives a negative one here and makes nothing. Destroyed copies
    // are not subtracted.
    void ExtendTo(int32_t count) { AddCopies(count - _initialCount); }

    Ref<JPoolObject> Take() {
        if (_available.empty()) AddCopies(1);
        // Still empty means that the master is gone.
        if (_available.empty()) return nullptr;
        const Ref<JPoolObject> copy = _available.back();
        _available.pop_back();
        return copy;
    }

    void TakeBack(Ref<JPoolObject> copy) { _available.push_back(copy); }

    /// Of a pool without spawned copies.
    void DestroyLastOnes(int32_t finalCount) {
        if (std::ssize(copies) < finalCount) return;
        // Goes backwards because DestroyCopy erases from the list it walks. With 8 copies and a
        // final count of 3, those at 7 down to 3 go.
        for (ptrdiff_t i = std::ssize(copies) - 1; i >= std::max(finalCount, 1); --i) {
            if (copies[i]) DestroyCopy(copies[i]);
        }
        _available = copies;
        std::erase_if(_available, [](const auto& copy) { return copy && copy->IsSpawned(); });  // by a listener
    }

    void DestroyIdleOnes(int32_t finalCount) {
        if (std::ssize(copies) < finalCount) return;
        std::vector<Ref<JPoolObject>> idle = copies;
        std::erase_if(idle, [](const auto& copy) { return !copy || copy->IsSpawned(); });
        // Spawned copies count towards the total but cannot be destroyed, so the surplus is capped
        // by the idle ones. Of 10 copies with 4 spawned, a final count of 8 destroys 2, and one of
        // 3 destroys all 6 idle ones and leaves 4.
        const auto surplus = std::clamp<ptrdiff_t>(std::ssize(copies) - std::max(finalCount, 1), 0, std::ssize(idle));
        for (ptrdiff_t i = 0; i < surplus; ++i) DestroyCopy(idle[i]);
        // Rebuilt from the survivors, as the old list still names the destroyed ones.
        _available.assign(idle.begin() + surplus, idle.end());
    }

    void DestroyAll() {
        for (const Ref<JPoolObject>& copy : copies) {
            if (!copy) continue;
            copy->_isOfPool = false;  // its id may soon be another's
            Destroy(copy->Object());  // wherever it was moved
        }
        // The master still lies in here and goes with it.
        Destroy(_container);
    }

    const std::string name;
    const Ref<JPoolObject> mother;
    std::string resourcePath;  // empty unless it was loaded for this pool
    OrderedSet<std::string> labels;
    std::vector<Ref<JPoolObject>> copies;  // in the order of their making

private:
    static std::vector<Ref<Effect>> EffectsOf(const GameObject& object) {
        return object.GetComponentsInChildren<Effect>(Search::AlsoInactive);
    }

    void MakeMaterials() {
        // An effect without a material gets a default one, so that the indices of both lists stay
        // in step.
        for (const Ref<Effect>& effect : EffectsOf(*_master))
            _materials.push_back(std::make_shared<Material>(effect->material ? *effect->material : Material()));
    }

    void ShareMaterials(JPoolObject& copy) const {
        if (_materials.empty()) return;
        copy.instancedParticleMaterial_List = _materials;
        const std::vector<Ref<Effect>> effects = EffectsOf(copy.Object());
        // Pairing by index works because the copy is fresh from the master and has the same
        // effects in the same order.
        for (size_t i = 0; i < effects.size(); ++i) effects[i]->material = _materials[i];
    }

    // The Ref comes by value: one that pointed into `copies` would change under the erase.
    void DestroyCopy(Ref<JPoolObject> copy) {
        Destroy(copy->Object());
        std::erase(copies, copy);
    }

    Ref<GameObject> _container, _master;
    std::vector<std::shared_ptr<Material>> _materials;  // of the effects, if they have their own
    std::vector<Ref<JPoolObject>> _available;           // the last is taken first
    int32_t _initialCount = 1;                          // the master, and all copies that were ever made
};

void JPool::OnCreated() { _defaultContainer = GameObject::Create("PoolContainer", Object()); }

std::vector<JPool::SharedPool> JPool::AllPools() const {
    // The snapshot shares ownership, so callers can loop over it while listeners add or delete
    // pools.
    std::vector<SharedPool> all;
    for (const auto& [name, pool] : _pools) all.push_back(pool);
    return all;
}

int32_t JPool::Get_TotalPoolObjectCount() const {
    size_t count = 0;
    for (const auto& [name, pool] : _pools) count += pool->copies.size();
    return int32_t(count);
}

// Making pools

void JPool::Create_Pool(Ref<JPoolObject> original, int32_t initialCount, Ref<GameObject> parent,
                        std::string_view label) {
    if (IsCreated() && original) CreateOrExtend(*original, initialCount, parent, label);
}

void JPool::Create_Pool(std::string_view path, int32_t initialCount, Ref<GameObject> parent, std::string_view label) {
    // A known path needs no second load; the template that its pool remembers will do.
    if (const SharedPool pool = _poolsByPath.ValueOr(path))
        return Create_Pool(pool->mother, initialCount, parent, label);
    const Ref<JPoolObject> original = LoadOriginal(path);
    if (!original) return;
    const SharedPool pool = CreateOrExtend(*original, initialCount, parent, label);
    if (!pool->resourcePath.empty()) return JResources::Instance()->Release(path);  // it holds another path's load
    // A pool made straight from a template holds no load yet, so it takes over this one, and
    // Delete_Pool releases it.
    pool->resourcePath = path;
    _poolsByPath[path] = pool;
}

Ref<JPoolObject> JPool::LoadOriginal(std::string_view path) {
    const Ref<GameObject> object = JResources::Instance()->LoadOBJ(path);
    const Ref<JPoolObject> original = object ? object->GetComponent<JPoolObject>() : nullptr;
    // A template without a name takes its path, so that a later Spawn with the same string finds
    // the pool.
    if (original && original->poolName.empty()) original->poolName = path;
    return original;
}

JPool::SharedPool JPool::CreateOrExtend(JPoolObject& original, int32_t count, Ref<GameObject> parent,
                                        std::string_view label) {
    if (original.poolName.empty()) original.GetPoolName();
    for (const auto& creator : original.Object().GetComponentsInChildren<IJPoolCreator>(Search::AlsoInactive)) {
        creator->Create_Pool();
    }
    // Looked up after the creators have run, since one of them may have made this very pool.
    SharedPool pool = _pools.ValueOr(original.poolName);
    if (pool) {
        pool->ExtendTo(count);
    } else {
        pool = std::make_shared<Pool>(original, parent ? *parent : *_defaultContainer);
        _pools[pool->name] = pool;
        pool->AddCopies(count);
    }
    // Labels add up: a pool asked for under a second label keeps the first, and then outlives the
    // deletion of either one alone.
    pool->labels.Add(label.empty() ? Label_Current : label);
    return pool;
}

// Lending

Ref<JPoolObject> JPool::Spawn(std::string_view poolName, const SpawnPlace& place) {
    const SharedPool* pool = _pools.Find(poolName);
    return pool ? SpawnFrom(**pool, place) : Spawn(LoadOriginal(poolName), place);
}

Ref<JPoolObject> JPool::Spawn(Ref<JPoolObject> original, const SpawnPlace& place) {
    if (!original) return nullptr;
    const SharedPool* pool = _pools.Find(original->poolName);
    return SpawnFrom(pool ? **pool : *CreateOrExtend(*original, 1, nullptr, Label_Current), place);
}

Ref<JPoolObject> JPool::SpawnFrom(Ref<Pool> pool, const SpawnPlace& place) {
    const Ref<JPoolObject> copy = pool->Take();
    if (!copy) return nullptr;
    // The id is set before OnSpawn, so that listeners can already read it.
    const int64_t id = copy->_id = TakeId();
    GameObject& object = copy->Object();
    // Placed while still hidden, so that nothing sees the copy awake at its last position.
    object.SetPosition(place.position);
    place.isLocalRotation ? object.SetLocalRotation(place.rotation) : object.SetRotation(place.rotation);
    object.SetLocalScale(place.scale);
    // Cleared before the listeners run, so a tag that they set stays.
    copy->stringTag.clear();
    copy->OnSpawn();
    // A listener may have destroyed the copy or deleted its pool; such a copy must leave no entry.
    if (copy && copy->_isOfPool) NoteSpawned({id, copy, pool});
    return copy;
}

void JPool::NoteSpawned(const Spawned& spawned) {
    // Entries that have come back are swept out just when the vector is full, which spreads the
    // cost over many spawns. If 20 of 64 are still out, 20 stay and the capacity is enough; if all
    // 64 are, it grows to 128.
    if (_spawned.size() == _spawned.capacity()) {
        std::erase_if(_spawned, [](const Spawned& one) { return !one.copy; });
        _spawned.reserve(2 * _spawned.size());
    }
    // If the copy with id 7 spawns id 8 from a listener, 8 is noted first, and 7 must then go in
    // before it.
    auto place = _spawned.end();
    while (place != _spawned.begin() && place[-1].id > spawned.id) --place;  // those that its listeners have spawned
    _spawned.insert(place, spawned);
}

JPool::Spawned* JPool::FindSpawned(int64_t id) {
    // This also guarantees that the search below stops at an entry, as the last id is not smaller
    // than the one sought.
    if (_spawned.empty() || id < _spawned.front().id || id > _spawned.back().id) return nullptr;
    // The young ones have no gaps between their ids.
    const auto earliest = _spawned.end() - std::min<int64_t>(_spawned.back().id - id + 1, std::ssize(_spawned));
    // Ids are unique and rising, so one that is 3 below the last lies at most 4 places from the
    // end. With 90, 95, 97 and 100, a search for 97 starts at 90, misses, and goes on by halving
    // within those four.
    if (earliest->id == id) return &*earliest;
    const auto found = std::ranges::lower_bound(earliest, _spawned.end(), id, {}, &Spawned::id);
    return found->id == id ? &*found : nullptr;
}

void JPool::Despawn(int64_t id) {
    Spawned* found = FindSpawned(id);
    if (!found || !found->copy) return;
    // Emptied before the listeners run, so a second Despawn of the same id from one of them does
    // nothing. The entry itself stays until the next sweep. Copy and pool are taken out now
    // because `found` may dangle once a listener has spawned something.
    const Ref<JPoolObject> copy = std::exchange(found->copy, nullptr);
    const Ref<Pool> pool = found->pool;
    copy->OnDespawn();
    // A listener may have destroyed it.
    if (!copy) return;
    copy->_id = JPoolObject::kNoId;
    // Given back last, so a listener that spawns from the same pool cannot get this copy while it
    // is still being put away. The pool is asked for again because it may be deleted by now.
    if (pool) pool->TakeBack(copy);
}

void JPool::DespawnFrom(const Pool& pool, std::optional<std::string_view> tag) {
    // Loops over a copy of the list, since a listener that spawns can make the pool grow.
    for (const Ref<JPoolObject>& copy : std::vector(pool.copies)) {
        // An idle copy has kNoId, for which Despawn finds nothing. If a listener deletes the pool
        // midway, DestroyAll clears `_isOfPool` and the rest is skipped.
        if (copy && copy->_isOfPool && (!tag || copy->stringTag == *tag)) Despawn(copy->Id());
    }
}

void JPool::DespawnAll() {
    for (const SharedPool& pool : AllPools()) DespawnFrom(*pool);
}

void JPool::Despawn_ByLabel(std::string_view label) {
    for (const SharedPool& pool : AllPools()) {
        if (pool->labels.Contains(label)) DespawnFrom(*pool);
    }
}

void JPool::Despawn_All_IfDontHasLabel(std::string_view label) {
    for (const SharedPool& pool : AllPools()) {
        if (!pool->labels.Contains(label)) DespawnFrom(*pool);
    }
}

void JPool::Despawn_All_ByTag(std::string_view tag) {
    for (const SharedPool& pool : AllPools()) DespawnFrom(*pool, tag);
}

// Labels

void JPool::Add_Label(std::string_view poolName, std::string_view label) {
    const SharedPool* pool = _pools.Find(poolName);
    if (pool && !label.empty()) (*pool)->labels.Add(label);
}

void JPool::Change_Label(std::string_view label, std::string_view newLabel) {
    if (newLabel.empty()) return;
    for (const auto& [name, pool] : _pools) {
        // A pool that has the new label already just loses the old one.
        if (pool->labels.Remove(label)) pool->labels.Add(newLabel);
    }
}

// Giving memory back

void JPool::DespawnAll_And_DestroyToCount(std::string_view ignoreLabel, int32_t finalCount) {
    for (const SharedPool& pool : AllPools()) {
        if (pool->labels.Contains(ignoreLabel)) continue;
        // Must come before the destruction, which picks copies by their position and not by
        // whether they are out.
        DespawnFrom(*pool);
        pool->DestroyLastOnes(finalCount);
    }
}

void JPool::DespawnAll_UnusedObject(std::string_view label, int32_t finalCount) {
    for (const auto& [name, pool] : _pools) {
        if (pool->labels.Contains(label)) pool->DestroyIdleOnes(finalCount);
    }
}

void JPool::Delete_PoolByLabelOnly(std::string_view label) {
    for (const SharedPool& pool : AllPools()) {
        // A pool with Current and MyDragon just loses Current; one with Current alone is deleted.
        if (pool->labels.Remove(label) && pool->labels.empty()) Delete_Pool(pool->name);
    }
}

void JPool::Delete_Pool(std::string_view name) {
    // Held here because removing it from the map may drop the last other owner, while its name and
    // path are still needed.
    const SharedPool pool = _pools.ValueOr(name);
    if (!pool) return;
    pool->DestroyAll();
    _pools.Remove(pool->name);
    // Without this, old ids would still find entries of a pool that is gone.
    std::erase_if(_spawned, [&](const Spawned& spawned) { return spawned.pool.Get() == pool.get(); });
    if (_poolsByPath.Remove(pool->resourcePath) && !JResources::IsNull()) {
        JResources::Instance()->Release(pool->resourcePath);
    }
}

void JPool::Delete_PoolAll() {
    _totalSpawnedCount = 0;
    // The old entries must go along with the counter, or an old and a new one could share an id.
    _spawned.clear();
    for (const SharedPool& pool : AllPools()) Delete_Pool(pool->name);
}
