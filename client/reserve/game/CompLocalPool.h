#pragma once

#include "client/reserve/battle/Variables.h"
#include "engine/Component.h"

/// Keeps copies of some templates below one container, for one object's own use. Any other template gets its pool when
/// it is first needed.
class CompLocalPool : public Component {
public:
    Ref<GameObject> container;
    std::vector<Ref<GameObject>> templateArray;

    /// So many more copies that wait.
    void CreatePool(Ref<GameObject> original, int32_t count);
    /// The one that came back last, or a new one.
    Ref<GameObject> Spawn(Ref<GameObject> original, Ref<GameObject> parent, bool worldPositionStays = false);
    /// One that is not from here is only hidden.
    void Despawn(Ref<GameObject> object);
    void DespawnAll();
    /// Destroys all copies.
    void Clear();

    void OnAwake() override;

private:
    struct Copy {
        Ref<GameObject> original, object;
        bool isOut = false;
    };

    Ref<GameObject> Make(Ref<GameObject> original);
    void TakeBack(Copy& copy);

    std::vector<Copy> _copies;  // those that wait in the order in which they came back

    FIELDS(CompLocalPool, container, templateArray);
};

/// Returns its object to its pool after so many seconds.
class CompLocalPoolDespawner : public Component {
public:
    Ref<CompLocalPool> localPool;
    float lifeTime = 1, elapsedTime = 0;

    void OnEnable() override { elapsedTime = 0; }
    void OnFrame() override {
        if (localPool && (elapsedTime += Time::Delta()) >= lifeTime) localPool->Despawn(Object());
    }

    FIELDS(CompLocalPoolDespawner, localPool, lifeTime);
};

/// Bursts of short-lived copies at random places, angles and sizes, from the pool on the same object.
class CompUIParticleSpawner : public Component {
public:
    enum class PositionType { Circle, Rect };
    struct PositionOption {
        bool enabled = false;
        PositionType type = PositionType::Circle;
        float radius = 1;
        Vector2 size{1, 1};
        FIELDS(PositionOption, enabled, type, radius, size);
    };
    struct RotationOption {
        bool enabled = false;
        float minAngle = 0, maxAngle = 0;  // degrees
        FIELDS(RotationOption, enabled, minAngle, maxAngle);
    };
    struct VariableOption {
        bool enabled = false;
        FloatVariable value = FloatVariable::CreateConst(1);
        FIELDS(VariableOption, enabled, value);
    };

    /// One burst, now.
    void Spawn();

    void OnAwake() override { _localPool = GetComponent<CompLocalPool>(); }
    void OnEnable() override;
    void OnFrame() override;

private:
    void SpawnOne();

    bool playOnEnable = true, isLoop = false;
    int32_t cycle = 1;  // bursts, unless it loops
    FloatVariable delay = FloatVariable::CreateConst(0), interval = FloatVariable::CreateConst(1);  // seconds
    Ref<GameObject> prefab, parent;
    IntVariable count = IntVariable::CreateConst(1);
    FloatVariable lifeTime = FloatVariable::CreateConst(1);
    PositionOption positionOption;
    RotationOption rotationOption;
    VariableOption scaleOption, colorAnimOption;  // the second is the length of the copy's own change of colour

    Ref<CompLocalPool> _localPool;
    float _elapsedTime = 0;
    int32_t _currentCycle = 0;
    bool _isPlaying = false;

    FIELDS(CompUIParticleSpawner, playOnEnable, delay, isLoop, cycle, interval, prefab, parent, count, lifeTime,
           positionOption, rotationOption, scaleOption, colorAnimOption);
};
NAMES(CompUIParticleSpawner::PositionType, Circle, Rect);
