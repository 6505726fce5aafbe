#include "client/DOduradira/Services/JPool.h"

#include "bench/Bench.h"
#include "engine/World.h"

namespace {

/// A part of an actor: it has values, runs every frame, and begins anew with each spawn.
class PooledPart : public Component, public IJPoolObjectEvent {
public:
    void OnSpawnedBeforeEnable() override { _way = 0; }
    void OnDespawned() override { target = nullptr; }
    void OnFrame() override { _way += speed * Time::Delta(); }

private:
    float speed = 3, reach = 1;
    Ref<GameObject> target;
    float _way = 0;

    FIELDS(PooledPart, speed, reach, target);
};
COMPONENT(PooledPart);

BENCH(Pool) {
    constexpr int kCount = 100;
    World world;
    const Ref<GameObject> original = GameObject::Create("actor");
    original->AddComponent<JPoolObject>();
    for (int i = 1; i < 10; ++i) original->AddComponent<PooledPart>();
    const Ref<JPool> pool = JPool::Create();
    pool->Create_Pool(original->GetComponent<JPoolObject>(), kCount);

    std::array<Ref<JPoolObject>, kCount> spawned;
    std::array<Ref<GameObject>, kCount> copies;
    Compare(
        {"pooled object with ten components spawned and returned", 0.5, kCount},
        [&] {
            for (Ref<JPoolObject>& copy : spawned) copy = pool->Spawn("actor");
            for (const Ref<JPoolObject>& copy : spawned) pool->Despawn(copy->Id());
            world.Step(0.02);
        },
        [&] {
            for (Ref<GameObject>& copy : copies) copy = Instantiate(original);
            for (const Ref<GameObject>& copy : copies) DestroyNow(copy);
            world.Step(0.02);
        });
}

}  // namespace
