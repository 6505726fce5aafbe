#pragma once

#include "engine/motion/ClipRun.h"

namespace detail {

/// The objects that an animator's clips have named. A pose counts from where each rests, and who moves one meanwhile
/// moves its rest.
class PosedObjects {
public:
    /// With each new run it looks for those that it does not know yet.
    void Show(const Posing& posing, const Playing& run, GameObject& root);

private:
    template <class Value> struct Rest {
        Value value, written;

        Rest(Value present) : value(present), written(present) {}
        Value From(Value present) { return value = present == written ? value : present; }
    };

    struct Posed {
        PartKey key;
        Ref<GameObject> object;
        float unit;
        Rest<Vector3> position, scale;
        Rest<Quaternion> rotation;
        Ref<float> alpha;  // of its group or visual, once a track has named it
        float restingAlpha = 1;
        Pose shown;

        void Show(const Pose& pose);
    };

    void Add(const Clip& clip, GameObject& root);

    std::vector<Posed> _posed;
    Playing _run;
};

}  // namespace detail
