#include "engine/view/Visual.h"

#include <algorithm>
#include <bit>

#include "engine/base/Ahead.h"
#include "engine/base/Log.h"
#include "engine/objects/PerWorld.h"
#include "engine/objects/Time.h"
#include "engine/view/Camera.h"
#include "engine/view/Overlay.h"

/// One visual as the present camera sees it.
struct Visual::Shown {
    Visual* visual;
    int32_t order;
    float depth;
    uint64_t serial;
    Vector2 origin;
    float pixelsPerUnit;

    static std::vector<Shown> all;

    /// Grows with the order, then with the nearness.
    uint64_t Rank() const {
        constexpr uint32_t kSign = 1u << 31;
        const auto bits = std::bit_cast<uint32_t>(depth);
        const uint32_t rising = bits & kSign ? ~bits : bits | kSign;
        return uint64_t{uint32_t(order) ^ kSign} << 32 | ~rising;
    }

    void Call(void (Visual::*draw)(Vector2, float, Rgba)) const {
        try {
            (visual->*draw)(origin, pixelsPerUnit, visual->Tint());
        } catch (...) {
            Log::Caught(visual->_self ? visual->_self->Class().Name() : "Visual", "OnDraw");
        }
    }
};

[[clang::no_destroy]] constinit std::vector<Visual::Shown> Visual::Shown::all;

/// Light to move about while all are sorted.
struct Visual::Ranked {
    uint64_t rank, serial;
    const Shown* shown;

    static std::vector<Ranked> all;
};

[[clang::no_destroy]] constinit std::vector<Visual::Ranked> Visual::Ranked::all;

/// What stands in the world while a frame is drawn, for all its cameras and canvases.
struct Visual::Standing {
    Visual* visual;
    Stand stand;

    struct OfFrame {
        int frame = -1;
        std::vector<Standing> seenByCameras, guests;
        uint32_t layers = 0;  // of the former
    };
    static const OfFrame& Now();
};

namespace {

/// Those of a hidden object are passed over without a look at themselves: of a pool that are most.
struct Known {
    Visual* visual;
    const GameObject* object = nullptr;  // once it has been asked, if it is a component
};

[[clang::no_destroy]] constinit std::vector<Known> visuals;

constinit uint64_t lastSerial = 0;
constinit const Sight* drawing = nullptr;

}  // namespace

Visual::Visual() : _slot(uint32_t(visuals.size())), _serial(++lastSerial) { visuals.push_back({this}); }

Visual::~Visual() {
    visuals[_slot] = visuals.back();
    visuals[_slot].visual->_slot = _slot;
    visuals.pop_back();
}

const Visual::Standing::OfFrame& Visual::Standing::Now() {
    static PerWorld<OfFrame> latest;
    if (std::exchange(latest->frame, Time::Frame()) == Time::Frame()) return *latest;
    latest->seenByCameras.clear();
    latest->guests.clear();
    latest->layers = 0;
    uint32_t layers = 0;
    for (const Camera* camera : Camera::Running()) layers |= camera->layers;
    for (size_t i = 0; i < visuals.size(); ++i) {
        const Known& known = visuals[i];
        const GameObject* object = known.object;
        if (i + kStepsAhead < visuals.size()) FetchAhead<64>(visuals[i + kStepsAhead].object);
        if (object && !(object->IsActiveInHierarchy() && layers >> (object->layer & 31) & 1)) continue;
        const std::optional<Stand> stand = known.visual->Stands();
        if (!stand) continue;
        (stand->host ? latest->guests : latest->seenByCameras).push_back({known.visual, *stand});
        if (!stand->host) latest->layers |= 1u << (stand->layer & 31);
    }
    return *latest;
}

float Visual::SizeStep(float size) {
    constexpr float kStep = 1.2f, kSlack = 0.001f;
    return std::pow(kStep, std::ceil(std::log(size) / std::log(kStep) - kSlack));
}

Component& Visual::Self() {
    if (!_self) _self = &dynamic_cast<Component&>(*this);
    return *_self;
}

std::optional<Visual::Stand> Visual::Stands() {
    const GameObject& object = Self().Object();
    visuals[_slot].object = &object;
    if (!_self->IsRunning() || object.IsOnCanvas()) return std::nullopt;
    return Stand::Of(object);
}

Visual::Stand Visual::Stand::Of(const GameObject& object) {
    return {object.Position(), object.Rotation(), object.Scale(), object.layer};
}

bool Visual::Stand::IsMirroredFor(const Sight& sight) const {
    constexpr float kSideways = -1e-4f;  // a quarter turn is not yet around, whatever its last bits
    return Dot(rotation * (sight.right * scale), sight.right) < kSideways * Size();
}

float Visual::Stand::PixelsPerUnitFor(const Sight& sight) const {
    return sight.ZoomAt(sight.DistanceOf(position)) * sight.unit * (IsMirroredFor(sight) ? -Size() : Size());
}

std::optional<float> Visual::Depth(float distance, const Camera& camera) const {
    return distance >= camera.nearest && distance <= camera.furthest ? std::optional(distance) : std::nullopt;
}

Sight Visual::Seen() { return drawing ? *drawing : SightOf(Self().Object()).value_or(Sight()); }

void Visual::DrawFlat(Vector2 origin, float pixelsPerUnit, Rgba tint) {
    OnDrawGround(origin, pixelsPerUnit, tint * Tint());
    OnDraw(origin, pixelsPerUnit, tint * Tint());
}

void Visual::DrawAllFor(const Camera& camera) {
    const Standing::OfFrame& standing = Standing::Now();
    if (!(standing.layers & camera.layers)) return;  // most cameras are those of the interface
    const Sight sight = camera.Sees();
    for (const auto& [visual, stand] : standing.seenByCameras) {
        if (!camera.Shows(stand.layer)) continue;
        const std::optional<float> depth = visual->Depth(sight.DistanceOf(stand.position), camera);
        if (depth) visual->Note(stand, sight, *depth);
    }
    DrawShown(sight);
}

void Visual::DrawGuestsOf(const Overlay& overlay) {
    const std::vector<Standing>& guests = Standing::Now().guests;
    if (guests.empty()) return;
    const Sight sight = overlay.Sees();
    for (const auto& [visual, stand] : guests) {
        if (stand.host == &overlay) visual->Note(stand, sight, 0);
    }
    DrawShown(sight);
}

void Visual::Note(const Stand& stand, const Sight& sight, float depth) {
    Shown::all.push_back({this, order, depth, _serial, sight.ToPixel(stand.position), stand.PixelsPerUnitFor(sight)});
}

void Visual::DrawShown(const Sight& sight) {
    std::vector<Ranked>& ranked = Ranked::all;
    ranked.clear();
    for (const Shown& shown : Shown::all) ranked.push_back({shown.Rank(), shown.serial, &shown});
    std::ranges::sort(ranked, {}, [](const Ranked& one) { return std::tie(one.rank, one.serial); });
    drawing = &sight;
    for (auto first = ranked.begin(); first != ranked.end();) {
        const int32_t order = first->shown->order;
        const auto end = std::ranges::upper_bound(first, ranked.end(), order, {},
                                                  [](const Ranked& one) { return one.shown->order; });
        const auto drawAll = [&](void (Visual::*draw)(Vector2, float, Rgba)) {
            for (auto one = first; one != end; ++one) {
                if (end - one > ptrdiff_t{kStepsAhead}) FetchAhead<256>(one[kStepsAhead].shown->visual);
                one->shown->Call(draw);
            }
        };
        drawAll(&Visual::OnDrawGround);
        drawAll(&Visual::OnDraw);
        first = end;
    }
    drawing = nullptr;
    Shown::all.clear();
}
