/*
 * Implements the shared helpers: timed waits, random draws, directions and distances on the
 * ground, and searches through object trees. Most keep nothing between calls; the exceptions are
 * the waits, held in one map by duration, and the shared random generator that the draws advance.
 * The searches and ChangeLayer go down the tree by recursion or FindBelow.
 */
#include "client/DOduradira/Util/Scene/QVCommon.h"

#include <algorithm>
#include <unordered_map>

#include "client/DOduradira/Util/Extensions/Vector3Extension.h"
#include "engine/canvas/Arranger.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"

namespace {

/// Each single bit has another one, from 0 to 31.
constexpr uint32_t DeBruijnSlot(uint32_t bit) { return bit * 0x077CB531u >> 27; }

// The inverse of DeBruijnSlot: bit 4 falls in slot 3, so slot 3 holds position 2.
constexpr auto kBitPositions = [] {
    std::array<int8_t, 32> positions{};
    for (int8_t position = 0; position < 32; ++position) positions[DeBruijnSlot(1u << position)] = position;
    return positions;
}();

}  // namespace

bool QVCommon::RealTimeWait::IsDone() {
    // A wait of 2 first asked at 10.5 is done from 12.5 on.
    if (!end) end = Time::Real() + seconds;
    return Time::Real() >= *end;
}

QVCommon::RealTimeWait& QVCommon::GetWaitForRealTimeSeconds(float seconds) {
    static std::unordered_map<float, RealTimeWait> waits;
    // The assignment clears the end, so the next IsDone starts the time anew. References into this
    // map stay valid as it grows.
    return waits[seconds] = {seconds};
}

int32_t QVCommon::Rand(int32_t min, int32_t max) {
    // Equal bounds return at once, as the range without its upper end would be empty.
    return min == max ? min : Random::Shared().NextInt(std::min(min, max), std::max(min, max));
}

float QVCommon::Rand(float min, float max) {
    return min == max ? min : Random::Shared().NextFloat(std::min(min, max), std::max(min, max));
}

// In hundredths of a percent: 25 becomes 2500 against a draw from 0 to 10000. Zero never succeeds,
// since even a draw of 0 is not below it.
bool QVCommon::RandRatio(double percent) { return percent * 100 > Rand(10000.f); }

// The height is dropped before the length is set to 1, or the result would be shorter.
Vector3 QVCommon::GetRandomDirection() { return Normalized(WithoutY(Random::Shared().InUnitSphere())); }

Vector3 QVCommon::GetDirection(Vector3 from, Vector3 to, bool ignoreY) {
    return ignoreY ? GetDirectionIgnoreY(from, to) : ::GetDirection(from, to);
}

float QVCommon::GetDistance(Vector3 from, Vector3 to) { return GetDistanceIgnoreY(from, to); }

float QVCommon::GetDistance(std::span<const Vector3> path) {
    float sum = 0;
    // A path of fewer than two points has length 0.
    for (size_t i = 1; i < path.size(); ++i) sum += GetDistance(path[i - 1], path[i]);
    return sum;
}

float QVCommon::GetAngle(Vector3 from, Vector3 to) {
    const Vector3 direction = GetDirectionIgnoreY(from, to);
    // The factor turns radians into degrees. Two points at one place give 0.
    return std::atan2(direction.z, direction.x) * 57.29578f;
}

// Unsigned, so that the sign bit gives 31. Zero gives 0, just as 1 does.
int32_t QVCommon::GetIndex(int32_t bit) { return kBitPositions[DeBruijnSlot(uint32_t(bit))]; }

void QVCommon::LayoutUpdate(Ref<GameObject> object) { ArrangeNow(*object); }

Ref<GameObject> QVCommon::FindBone(Ref<GameObject> root, std::string_view boneName, bool includeHide) {
    if (!root->IsActive() && !includeHide) return nullptr;
    if (root->name == boneName) return root;
    return root->FindBelow(boneName, includeHide ? Search::AlsoInactive : Search::ActiveOnly);
}

std::vector<Ref<GameObject>> QVCommon::FindBones(Ref<GameObject> root, std::span<const std::string> names) {
    std::vector<Ref<GameObject>> bones;
    // Names that aren't found keep their empty place, so results match the names by index.
    for (const std::string& name : names) bones.push_back(FindBone(root, name, false));
    return bones;
}

Ref<GameObject> QVCommon::FindRecursive(Ref<GameObject> parent, std::string_view path) {
    // A match from the parent itself wins over one from deeper down.
    if (const Ref<GameObject> found = parent->Find(path)) return found;
    for (const auto& child : parent->OwnedChildren()) {
        if (const Ref<GameObject> found = FindRecursive(*child, path)) return found;
    }
    return nullptr;
}

void QVCommon::ChangeLayer(Ref<GameObject> root, int32_t layer, bool includeInActive) {
    root->layer = layer;
    for (const auto& child : root->OwnedChildren()) {
        // Without includeInActive, an inactive child ends its whole branch. The root has been
        // changed by then in either case.
        if (includeInActive || child->IsActiveInHierarchy()) ChangeLayer(*child, layer, includeInActive);
    }
}

std::string QVCommon::GetLocalIPAdress() {
    using Kind = NetworkInterface::Kind;
    for (const NetworkInterface& link : Device::NetworkInterfaces()) {
        if (!link.isUp || (link.kind != Kind::Ethernet && link.kind != Kind::Wireless)) continue;
        for (const NetworkInterface::Address& address : link.addresses) {
            // An interface with no IPv4 address is passed over for the next.
            if (address.isVersion4) return address.text;
        }
    }
    return "";
}

void QVCommon::CreateDirectory(const std::string& path) { Files::CreateFolder(path); }
