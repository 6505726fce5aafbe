// Small components that only templates use: each runs by itself.

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/reserve/motion/JFormation.h"
#include "engine/Figure.h"
#include "engine/Motion.h"
#include "engine/input/Pointer.h"
#include "engine/values/Random.h"
#include "engine/widgets/Image.h"

namespace {

// Time

class CompTimer : public Component {
public:
    void OnEnable() override {
        invokeTime = Time::Game() + delay;
        isInvoked = false;
    }
    void OnFrame() override {
        if (isInvoked || Time::Game() <= invokeTime) return;
        isInvoked = true;
        onTime.Raise();
    }

private:
    float delay = 1;  // seconds of game time
    Event<> onTime;   // once, each time that it is enabled
    bool isInvoked = false;
    double invokeTime = 0;
    FIELDS(CompTimer, delay, onTime);
};
COMPONENT(CompTimer);

/// Hides its object after a while.
class CompDeactivator : public Component {
public:
    void OnEnable() override { timer = 0; }
    void OnFrame() override {
        if (timer >= lifeTime) return Object().SetActive(false);
        timer += isUnscaledTime ? Time::UnscaledDelta() : Time::Delta();
    }

private:
    float lifeTime = 1;  // seconds
    bool isUnscaledTime = false;
    float timer = 0;
    FIELDS(CompDeactivator, lifeTime, isUnscaledTime);
};
COMPONENT(CompDeactivator);

class CompDestroyer : public Component {
public:
    void OnStart() override { destroyTime = Time::Game() + delay; }
    void OnFrame() override {
        if (useDelay && Time::Game() > destroyTime) Destroy();
    }

private:
    void Destroy() { ::Destroy(Object()); }

    bool useDelay = true;
    float delay = 1;  // seconds of game time
    double destroyTime = 0;
    FIELDS(CompDestroyer, useDelay, delay);
    ACTIONS(CompDestroyer, Destroy);
};
COMPONENT(CompDestroyer);

/// Another trail each time.
class CompFireFX : public Component {
public:
    void OnEnable() override {
        for (const Ref<GameObject>& trail : trails) trail->SetActive(false);
        if (!trails.empty()) trails[size_t(Random::Shared().NextInt(0, int32_t(trails.size())))]->SetActive(true);
    }

private:
    std::vector<Ref<GameObject>> trails;
    FIELDS(CompFireFX, trails);
};
COMPONENT(CompFireFX);

// Places

struct BoolVector3 {
    bool x = false, y = false, z = false;
    FIELDS(BoolVector3, x, y, z);

    Vector3 Choose(Vector3 chosen, Vector3 other) const {
        return {x ? chosen.x : other.x, y ? chosen.y : other.y, z ? chosen.z : other.z};
    }
};

class CompSyncTransform : public Component {
public:
    void OnLateFrame() override {
        if (!target) return;
        GameObject& own = Object();
        own.SetPosition(syncPosition.Choose(target->Position(), own.Position()));
        own.SetRotation(
            Quaternion::Euler(syncRotation.Choose(target->Rotation().EulerAngles(), own.Rotation().EulerAngles())));
    }

private:
    Ref<GameObject> target;
    BoolVector3 syncPosition, syncRotation;
    FIELDS(CompSyncTransform, target, syncPosition, syncRotation);
};
COMPONENT(CompSyncTransform);

/// Lies where another rectangle does.
class CompSyncRectTransform : public Component {
public:
    void OnLateFrame() override {
        if (!target || (isOnce && _isFirstSync)) return;
        Object().SetLayout(target->GetLayout());
        Object().SetPosition(target->Position());
        _isFirstSync = true;
    }

private:
    Ref<GameObject> target;
    bool isOnce = false, _isFirstSync = false;
    FIELDS(CompSyncRectTransform, target, isOnce);
};
COMPONENT(CompSyncRectTransform);

class CompSiblingIndexSetter : public Component {
    void SetSiblingIndex() { Object().SetSiblingIndex(index); }
    void PlusSiblingIndex() { Object().SetSiblingIndex(Object().SiblingIndex() + 1); }
    void MinusSiblingIndex() { Object().SetSiblingIndex(std::max(0, Object().SiblingIndex() - 1)); }

    int32_t index = 0;
    FIELDS(CompSiblingIndexSetter, index);
    ACTIONS(CompSiblingIndexSetter, SetSiblingIndex, PlusSiblingIndex, MinusSiblingIndex);
};
COMPONENT(CompSiblingIndexSetter);

/// Stays at a part of a figure, as far from it as it was.
class UIBoneFollower : public Component {
public:
    void OnAwake() override { offset = Object().LocalPosition(); }
    void OnLateFrame() override {
        const Ref<GameObject> bone = skeletonGraphic ? skeletonGraphic->Part(boneName) : nullptr;
        if (bone) Object().SetPosition(bone->Position() + offset);
    }

private:
    Ref<Figure> skeletonGraphic;
    std::string boneName = "ob";
    Vector3 offset;
    FIELDS(UIBoneFollower, skeletonGraphic, boneName);
};
COMPONENT(UIBoneFollower);

/// Grows with the distance between two points.
class CompLineDistanceToScale : public Component {
public:
    void OnFrame() override {
        const float distance = (endPoint->Position() - startPoint->Position()).Length();
        const Vector3 old = Object().LocalScale(), grown = multiplyScale * distance;
        Object().SetLocalScale({useScaleX ? grown.x : old.x, useScaleY ? grown.y : old.y, useScaleZ ? grown.z : old.z});
    }

private:
    Ref<GameObject> startPoint, endPoint;
    bool useScaleX = true, useScaleY = true, useScaleZ = true;
    Vector3 multiplyScale = Vector3::kOne;
    FIELDS(CompLineDistanceToScale, startPoint, endPoint, useScaleX, useScaleY, useScaleZ, multiplyScale);
};
COMPONENT(CompLineDistanceToScale);

/// Tells the distance between two points, and a little more or less, in the first frame in which it runs.
class CompSetDistanceToProperty : public Component {
public:
    void OnEnable() override { isRefresh = false; }
    void OnFrame() override {
        if (std::exchange(isRefresh, true) || !startPoint || !endPoint) return;
        const float distance = (endPoint->Position() - startPoint->Position()).Length();
        setDistanceEvent.Raise(distance + Random::Shared().NextFloat(offsetMin, offsetMax));
    }

private:
    Ref<GameObject> startPoint, endPoint;
    float offsetMin = 0, offsetMax = 0;
    Event<float> setDistanceEvent;
    bool isRefresh = false;
    FIELDS(CompSetDistanceToProperty, startPoint, endPoint, offsetMin, offsetMax, setDistanceEvent);
};
COMPONENT(CompSetDistanceToProperty);

/// Touches go through the clear parts of the picture beside it, unless that comes from an atlas.
class CompIgnoreRaycastByAlpha : public Component {
public:
    void OnStart() override {
        const Ref<Image> image = GetComponent<Image>();
        if (image && !ResourceManager::IsInAtlas(image->picture)) image->leastTouchedAlpha = alpha;
    }

private:
    float alpha = 0.1f;
    FIELDS(CompIgnoreRaycastByAlpha, alpha);
};
COMPONENT(CompIgnoreRaycastByAlpha);

/// A panel that follows the finger.
class CompGUIFloatableRectTransform : public Component {
public:
    void OnDragBegin(const Pointer& pointer) override {
        dragStartDeltaPosition = pointer.start - rt->GetLayout().offset;
    }
    void OnDrag(const Pointer& pointer) override {
        Layout place = rt->GetLayout();
        place.offset = pointer.place - dragStartDeltaPosition;
        rt->SetLayout(place);
    }

private:
    Ref<GameObject> rt;
    Vector2 dragStartDeltaPosition;
    FIELDS(CompGUIFloatableRectTransform, rt);
};
COMPONENT(CompGUIFloatableRectTransform);

/// Once those who follow a path have come, it moves them sideways until their formation stands in the middle.
class CompPartySpawnerPositionTuner : public Component {
public:
    void OnEnable() override { _slide.Stop(); }

private:
    void Init() {
        _slide.Stop();
        _slide = StartRoutine(CR_Slide());
    }
    Routine CR_Slide() {
        const float shift = jFormation->Object().Position().x;
        const Vector3 start = Object().Position(), end = start - Vector3{shift, 0, 0};
        const float duration = std::abs(shift / speed);
        co_await Seconds(delay + pathDuration);
        for (float t = 0; t < duration; t += Time::Delta()) {
            Object().SetPosition(start + (end - start) * (t / duration));
            co_await NextFrame();
        }
        Object().SetPosition(end);
    }

    float speed = 1, delay = 3;  // metres a second; seconds
    Ref<JFormation> jFormation;
    float pathDuration = 0;  // seconds in which they arrive
    RoutineHandle _slide;
    FIELDS(CompPartySpawnerPositionTuner, speed, delay, jFormation, pathDuration);
    ACTIONS(CompPartySpawnerPositionTuner, Init);
};
COMPONENT(CompPartySpawnerPositionTuner);

// In a state of an animation

/// While a clip plays, and after a delay, it sets parameters of the Animator beside it in every frame.
class DelayedParamSetter : public Component {
public:
    void OnFrame() override {
        const Ref<Animator> animator = GetComponent<Animator>();
        if (!animator || animator->Clip() != clip) {
            timer = 0;
            return;
        }
        if (delay <= timer) {
            for (const Param& param : paramList) animator->Set(param.name, param.value);
        }
        timer += Time::Delta();
    }

private:
    struct Param {
        std::string name;
        float value = 1;  // of a flag 1 or 0; a trigger needs no other
        FIELDS(Param, name, value);
    };

    std::string clip;
    float delay = 1, timer = 0;  // seconds of game time
    std::vector<Param> paramList;
    FIELDS(DelayedParamSetter, clip, delay, paramList);
};
COMPONENT(DelayedParamSetter);

}  // namespace
