/*
 * Runs the life of one pooled object: OnSpawn sets its deadline and shows it, OnFrame watches the
 * deadline, and OnDespawn hides it and ends its lease. JPool calls Init once for each copy, then
 * OnSpawn and OnDespawn in turn. An object outside a pool does all this for itself from OnStart.
 */
#include "client/DOduradira/Services/JPoolObject.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"

COMPONENT(JPoolObject);

namespace {

/// One that fails must not leave the object half in its pool.
template <auto kOperation, class Listener> void Tell(const std::vector<Ref<Listener>>& listeners) {
    for (const Ref<Listener>& listener : listeners) {
        try {
            if (listener) (listener.Get()->*kOperation)();
        } catch (...) {
            Log::Caught("JPoolObject");
        }
    }
}

}  // namespace

void JPoolObject::Init() {
    _listeners = Object().GetComponentsInChildren<IJPoolObjectEvent>(Search::AlsoInactive);
    _afterEnableListeners = Object().GetComponentsInChildren<IJPoolObjectEventAfterEnable>(Search::AlsoInactive);
    _lifeTimeListeners = Object().GetComponentsInChildren<IJPoolObjectEventOnLifeTimeEnd>(Search::AlsoInactive);
}

void JPoolObject::OnStart() {
    const Ref<JPool> pools = JPool::Instance();
    if (_isSpawned || _isOfPool || (pools && pools->IsPoolExists(poolName))) return;
    // Drawn from the same counter as the ids of pooled copies, so they do not clash. JPool keeps
    // no entry for it.
    if (pools) _id = pools->TakeId();
    Init();
    OnSpawn();
}

void JPoolObject::OnSpawn() {
    _parent = Object().Parent();
    _isSpawned = true;
    _startedFrame = Time::Frame();
    // Set before the listeners run, so a SetLifeTime from one of them wins.
    if (hasLifeTime) {
        const bool isRandom = lifeTimeType == LifeTimeType::Random;
        _despawnTime = Time::Game() + (isRandom ? QVCommon::Rand(lifeTimeMin, lifeTimeMax) : lifeTime);
    }
    Tell<&IJPoolObjectEvent::OnSpawnedBeforeEnable>(_listeners);
    Object().SetActive(true);
    Tell<&IJPoolObjectEventAfterEnable::OnSpawnedAfterEnable>(_afterEnableListeners);
}

void JPoolObject::OnDespawn() {
    _isSpawned = false;
    // Goes back to where it was at its spawn, even if it was moved since.
    Object().SetParent(_parent, true);
    Object().SetActive(false);
    Tell<&IJPoolObjectEvent::OnDespawned>(_listeners);
    // Ended last, so that lent Refs still work inside OnDespawned.
    _lease.End();
}

void JPoolObject::SetLifeTime(float seconds) {
    hasLifeTime = seconds >= 0;
    lifeTimeType = LifeTimeType::Const;
    lifeTime = seconds;
    _despawnTime = Time::Game() + seconds;
}

bool JPoolObject::HasLivedOut() const {
    // Spawned in frame 100 with a minimum of 3, it can end in frame 104 at the earliest.
    if (useMinimumLiveFrameCount && Time::Frame() <= _startedFrame + minimumLiveFrameCount) return false;
    return Time::Game() >= _despawnTime;
}

void JPoolObject::OnFrame() {
    if (!hasLifeTime || !_isSpawned || !HasLivedOut()) return;
    // Becomes empty once a listener despawns the object, so a new life that began meanwhile is not
    // cut short.
    const Ref<JPoolObject> thisLife = Lend(*this);
    Tell<&IJPoolObjectEventOnLifeTimeEnd::OnLifeTimeEnd>(_lifeTimeListeners);
    if (thisLife && _isOfPool && !JPool::IsNull()) JPool::Instance()->Despawn(_id);
    if (thisLife) OnDespawn();  // no pool has taken it back
}
