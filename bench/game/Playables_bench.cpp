#include "bench/Bench.h"
#include "client/game/motion/JTargetTransformFollower.h"
#include "client/game/motion/JTransNormalTimeTwoPts.h"
#include "engine/World.h"

namespace {

constexpr int kCount = 2000;

/// Frames of a world with so many such components, against moving as many objects by hand.
template <class T> void CompareFrames(std::string name, double allowed, auto setUp) {
    World world;
    const auto target = GameObject::Create("target")->AddComponent<JTargetTransform>();
    target->Object().SetPosition({10, 0, 5});
    std::vector<Ref<GameObject>> objects;
    for (int i = 0; i < kCount; ++i) {
        objects.push_back(GameObject::Create("shot"));
        setUp(*objects.back()->AddComponent<T>(), target);
    }
    Compare(
        {std::move(name), allowed, kCount}, [&] { world.Step(0.02); },
        [&] {
            for (const Ref<GameObject>& object : objects) object->SetPosition(object->Position() + Vector3::kRight);
        });
}

BENCH(Playables) {
    using Target = Ref<JTargetTransform>;
    CompareFrames<JTrans_PositionTwoPoints>("idle mover", 0.3, [](JPlayableMono&, Target) {});
    CompareFrames<JTrans_PositionTwoPoints>("flying mover", 6, [](JTrans_PositionTwoPoints& mover, Target target) {
        mover.endTransform = target->Object();
        mover.loop = true;
        mover.Play();
    });
    CompareFrames<JTargetTransformFollower>("follower", 6, [](JTargetTransformFollower& follower, Target target) {
        follower.jTargetTransform = target;
        follower.Play();
    });
}

}  // namespace
