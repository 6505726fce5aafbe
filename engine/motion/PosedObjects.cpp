/*
 * Applies an animator's poses to the objects that its clips name. When the run differs from the
 * last one, Show lets Add look up parts that are still unknown; then each living object gets the
 * pose of its key. Only channels that differ from the last pose shown are written.
 */
#include "engine/motion/PosedObjects.h"

#include <algorithm>

#include "engine/canvas/Canvas.h"
#include "engine/math/Scalars.h"
#include "engine/view/Overlay.h"
#include "engine/view/Visual.h"

namespace detail {
namespace {

// Searches breadth first, so of two equal names the one nearer to the root wins. The root itself
// is not compared. The list grows during the walk, hence the index.
Ref<GameObject> NearestBelow(GameObject& root, std::string_view name) {
    std::vector<GameObject*> byDepth{&root};
    for (size_t i = 0; i < byDepth.size(); ++i) {
        for (const std::unique_ptr<GameObject>& child : byDepth[i]->OwnedChildren()) {
            if (child->name == name) return *child;
            byDepth.push_back(child.get());
        }
    }
    return nullptr;
}

Ref<float> AlphaOf(GameObject& object) {
    if (Overlay::Above(object)) {
        Ref<CanvasGroup> group = object.GetComponent<CanvasGroup>();
        if (!group) group = object.AddComponent<CanvasGroup>();
        return {group->alpha, *group};
    }
    const Ref<Visual> visual = object.GetComponent<Visual>();
    return visual ? Ref<float>(visual->color.a, *visual.As<Component>()) : nullptr;
}

}  // namespace

void PosedObjects::Add(const Clip& clip, GameObject& root) {
    // An entry whose object is gone is dropped, so that its name can be looked up afresh.
    std::erase_if(_posed, [](const Posed& posed) { return !posed.object; });
    for (const Clip::Part& part : clip.parts) {
        auto posed = std::ranges::find(_posed, part.key, &Posed::key);
        if (posed == _posed.end()) {
            const Ref<GameObject> object = part.name == "root" ? root : NearestBelow(root, part.name);
            if (!object) continue;
            posed = _posed.insert(posed, {part.key, object, Overlay::Above(*object) ? 1 : 1 / Sight::kUnitsPerMetre,
                                          object->LocalPosition(), object->LocalScale(), object->LocalRotation()});
        }
        if (posed->alpha || std::ranges::count(part.tracks, &Pose::alpha, &Track::channel) == 0) continue;
        posed->alpha = AlphaOf(*posed->object);
        // The present alpha counts as shown already, so a pose that leaves it as it is writes
        // nothing.
        if (posed->alpha) posed->shown.alpha = posed->restingAlpha = *posed->alpha;
    }
}

void PosedObjects::Show(const Posing& posing, const Playing& run, GameObject& root) {
    if (std::exchange(_run, run) != run && posing.now.clip) Add(*posing.now.clip, root);
    for (Posed& posed : _posed) {
        if (posed.object) posed.Show(posing.Of(posed.key, posed.restingAlpha));
    }
}

void PosedObjects::Posed::Show(const Pose& pose) {
    if (pose.x != shown.x || pose.y != shown.y) {
        // With a rest of 10, a unit of 1 and a pose of 5, x becomes 15. If it is still 15 when the
        // pose is 8, it becomes 18; if someone has set it to 20 meanwhile, that is the new rest
        // and it becomes 28. A positive y of the pose lowers the object.
        position.written = position.From(object->LocalPosition()) + Vector3{pose.x, -pose.y, 0} * unit;
        object->SetLocalPosition(position.written);
    }
    if (pose.wide != shown.wide || pose.tall != shown.tall) {
        scale.written = scale.From(object->LocalScale()) * Vector3{pose.wide, pose.tall, 1};
        object->SetLocalScale(scale.written);
    }
    if (pose.turn != shown.turn) {
        rotation.written =
            rotation.From(object->LocalRotation()) * Quaternion::AngleAxis(-pose.turn, Vector3::kForward);
        object->SetLocalRotation(rotation.written);
    }
    // Alpha is written as it stands, not as an offset from a rest.
    if (pose.alpha != shown.alpha && alpha) *alpha = Clamp01(pose.alpha);
    shown = pose;
}

}  // namespace detail
