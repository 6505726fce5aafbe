/*
 * Lends out copies of templates, takes them back, and throws such copies in bursts as particles.
 * An entry stays in _copies while its object is lent, so DespawnAll and Clear reach it too. The
 * spawner takes a copy from the pool, places it and sets up a CompLocalPoolDespawner on it, which
 * counts the seconds and calls Despawn.
 */
#include "client/reserve/game/CompLocalPool.h"

#include <algorithm>

#include "client/reserve/motion/UIAnimations.h"
#include "client/ui/framework/Show.h"
#include "engine/values/Random.h"

COMPONENT(CompLocalPool);
COMPONENT(CompLocalPoolDespawner);
COMPONENT(CompUIParticleSpawner);

void CompLocalPool::OnAwake() {
    if (!container) container = Object();
    Hide(templateArray);
}

Ref<GameObject> CompLocalPool::Make(Ref<GameObject> original) {
    const Ref<GameObject> copy = Instantiate(original, container);
    copy->SetActive(false);
    return copy;
}

void CompLocalPool::CreatePool(Ref<GameObject> original, int32_t count) {
    for (int32_t i = 0; i < count; ++i) _copies.push_back({original, Make(original)});
}

Ref<GameObject> CompLocalPool::Spawn(Ref<GameObject> original, Ref<GameObject> parent, bool worldPositionStays) {
    // The search runs from the back, where Despawn puts what came back last. An entry whose object
    // is gone is passed over.
    const auto waits = [&](const Copy& copy) { return !copy.isOut && copy.original == original && copy.object; };
    const auto last = std::find_if(_copies.rbegin(), _copies.rend(), waits);
    const Ref<GameObject> object = last != _copies.rend() ? last->object : Make(original);
    if (last != _copies.rend())
        last->isOut = true;
    else
        _copies.push_back({original, object, true});
    // A waiting copy is already below the container, so only another parent needs a move. It is
    // activated after that, so its components start under the right parent.
    if (parent != container) object->SetParent(parent, worldPositionStays);
    object->SetActive(true);
    return object;
}

void CompLocalPool::TakeBack(Copy& copy) {
    copy.isOut = false;
    Hide(copy.object);
    if (copy.object && copy.object->Parent() != container) copy.object->SetParent(container, true);
}

void CompLocalPool::Despawn(Ref<GameObject> object) {
    Hide(object);
    // Only a lent entry matches, so a second Despawn of the same object leaves the list as it is.
    const auto own =
        std::ranges::find_if(_copies, [&](const Copy& copy) { return copy.isOut && copy.object == object; });
    if (own == _copies.end()) return;
    TakeBack(*own);
    // Moves the entry to the end: if B comes back in A, B, C, the list becomes A, C, B, and the
    // next Spawn of its template finds B first.
    std::rotate(own, own + 1, _copies.end());
}

// Entries keep their places here, since a rotation as in Despawn would shift the list under the
// loop.
void CompLocalPool::DespawnAll() {
    for (Copy& copy : _copies) {
        if (copy.isOut) TakeBack(copy);
    }
}

void CompLocalPool::Clear() {
    // The list is emptied before the first copy is destroyed, so code that runs meanwhile finds no
    // dying entry. Lent copies go too.
    for (const Copy& copy : std::exchange(_copies, {})) Destroy(copy.object);
}

// Bursts

void CompUIParticleSpawner::OnEnable() {
    delay.UpdateRandom();
    interval.UpdateRandom();
    count.UpdateRandom();
    _currentCycle = 0;
    // The clock starts short of one interval by the delay: interval 2 and delay 0.5 give 1.5, so
    // the first burst comes after 0.5 seconds. A delay of 0 bursts on the first frame.
    _elapsedTime = interval.Value() - delay.Value();
    _isPlaying = playOnEnable;
}

void CompUIParticleSpawner::OnFrame() {
    if (!_isPlaying) return;
    if (interval.Value() <= _elapsedTime) {
        // Subtracting keeps the overshoot, so a late frame does not shift the rhythm. It has to
        // use the interval just tested, before a new one is drawn.
        _elapsedTime -= interval.Value();
        Spawn();
        // Counted after the burst: a cycle of 3 stops with the third, and 0 still gives one.
        if (!isLoop && ++_currentCycle >= cycle) _isPlaying = false;
        interval.UpdateRandom();
    }
    _elapsedTime += Time::Delta();
}

void CompUIParticleSpawner::Spawn() {
    if (!prefab) return;
    for (int32_t i = 0; i < count.Value(); ++i) SpawnOne();
    count.UpdateRandom();
}

void CompUIParticleSpawner::SpawnOne() {
    Random& random = Random::Shared();
    Vector3 place = Object().Position();
    Quaternion turn = Object().Rotation();
    if (positionOption.enabled && positionOption.type == PositionType::Rect) {
        const Vector2 half = positionOption.size / 2;
        // A size of 4 by 2 gives -2 to 2 across and -1 to 1 up, turned with the object.
        place += turn * Vector3(random.NextFloat(-half.x, half.x), random.NextFloat(-half.y, half.y), 0);
    } else if (positionOption.enabled) {
        const Vector3 aside = random.InUnitSphere() * positionOption.radius;
        place = {place.x + aside.x, place.y + aside.y, 0};
    }
    if (rotationOption.enabled) {
        // Comes after the place is set, so the random angle turns the copy but does not move it.
        turn = turn * Quaternion::Euler({0, 0, random.NextFloat(rotationOption.minAngle, rotationOption.maxAngle)});
    }
    const Ref<GameObject> particle = _localPool->Spawn(prefab, parent ? parent : Ref<GameObject>(Object()));
    particle->SetPosition(place);
    particle->SetRotation(turn);
    particle->SetLocalScale(scaleOption.enabled ? Vector3::kOne * scaleOption.value.Value() : Object().LocalScale());
    if (const auto colors = particle->GetComponent<JUI_ColorAnimation>(); colors && colorAnimOption.enabled) {
        colors->duration = colorAnimOption.value.Value();
    }
    // Added on the first use and found again when the pool lends the same copy later.
    auto despawner = particle->GetComponent<CompLocalPoolDespawner>();
    if (!despawner) despawner = particle->AddComponent<CompLocalPoolDespawner>();
    despawner->localPool = _localPool;
    despawner->lifeTime = lifeTime.Value();
    despawner->elapsedTime = 0;
    // Drawn after use, for the copy that comes next, so the copies of one burst can differ.
    for (FloatVariable* value : {&scaleOption.value, &colorAnimOption.value, &lifeTime}) value->UpdateRandom();
}
