#pragma once

#include "client/DOduradira/Util/Extensions/EnumHelper.h"
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"

/// Small work that all of the client does: waits, chance, the maths of the battlefield, searches. Main thread only.
struct QVCommon {
    /// Its time begins when it is first asked.
    struct RealTimeWait {
        float seconds = 0;
        std::optional<double> end;

        bool IsDone();
    };

    static auto GetWaitForSeconds(float seconds) { return Seconds(seconds); }
    /// One for each duration, which this starts again for all who await it. RealSeconds is a wait of one's own.
    static RealTimeWait& GetWaitForRealTimeSeconds(float seconds);

    // Bounds may come in either order. An integer is never the larger one, unless they are equal; a float may be.
    static int32_t Rand(int32_t min, int32_t max);
    static int32_t Rand(int32_t max) { return Rand(0, max); }
    static float Rand(float min, float max);
    static float Rand(float max) { return Rand(0.f, max); }
    static bool RandRatio(double percent);
    template <NamedEnum Enum> static Enum RandomEnum() { return EnumHelper::Random<Enum>(); }
    /// Along the ground.
    static Vector3 GetRandomDirection();

    // Of length 1, or zero when the two count as one point.
    static Vector3 GetDirection3D(Vector3 from, Vector3 to) { return GetDirection(from, to, false); }
    static Vector3 GetDirection(Vector3 from, Vector3 to, bool ignoreY);
    // Along the ground.
    static float GetDistance(Vector3 from, Vector3 to);
    static float GetDistance(std::span<const Vector3> path);
    /// The heading in degrees, from -180 to 180: 0 along x, 90 along z.
    static float GetAngle(Vector3 from, Vector3 to);

    static constexpr bool IsBitOK(int32_t value, int32_t check) { return (value & check) != 0; }
    /// The position of a single bit. Any other value gives some position, too.
    static int32_t GetIndex(int32_t bit);

    /// Adds one where there is none.
    template <class T> static Ref<T> GetComponent(Ref<GameObject> object) { return AddComponentOnly<T>(object); }
    /// Also at what is inactive.
    template <class T> static Ref<T> GetComponentInParent(Ref<GameObject> object) {
        return object->GetComponentInParent<T>(Search::AlsoInactive);
    }
    static void LayoutUpdate(Ref<GameObject> object);

    /// The root or the first below it, depth first, that has this name.
    static Ref<GameObject> FindBone(Ref<GameObject> root, std::string_view boneName, bool includeHide);
    /// One for each name, empty where no active one has it.
    static std::vector<Ref<GameObject>> FindBones(Ref<GameObject> root, std::span<const std::string> names);
    /// A name or path, tried from the parent and then from each object below it, depth first.
    static Ref<GameObject> FindRecursive(Ref<GameObject> parent, std::string_view path);
    /// Of the root, and of those below it.
    static void ChangeLayer(Ref<GameObject> root, int32_t layer, bool includeInActive);

    /// The first IPv4 address of a wired or wireless interface that is up; empty when there is none.
    static std::string GetLocalIPAdress();
    /// With its parents. Throws FileError.
    static void CreateDirectory(const std::string& path);
};
