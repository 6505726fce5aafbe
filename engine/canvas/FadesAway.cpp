/*
 * Remembers which commands of a frame drew an object, and when the object is disabled makes a
 * picture of them that fades until its time is over. The first Begin and the DrawOver enclose that
 * range, so the drawing of all children falls in between. BeginFrame has to come before a frame's
 * drawing and BeginCanvas before each canvas, since both set the shared values that DrawOver and
 * WasSeen read.
 */
#include "engine/canvas/FadesAway.h"

#include "engine/draw/Display.h"
#include "engine/draw/Draw.h"
#include "engine/objects/PerWorld.h"
#include "engine/objects/Time.h"

COMPONENT(FadesAway);

using detail::Afterimages;
using detail::Leaving;

namespace {

PerWorld<std::vector<Leaving>> leaving;

/// Counts on over all Worlds, so that nothing takes the frame of another one for its own.
int drawnFrames = 0;
int32_t presentLayer = 0, presentOrder = 0;

}  // namespace

void FadesAway::Begin() {
    // Only the first call in a frame sets the start; a later one, such as Draw's after another
    // widget's, leaves it.
    if (std::exchange(_begun, drawnFrames) != drawnFrames) _first = detail::CommandsOfFrame().size();
}

void FadesAway::DrawOver(const Pen&) {
    _drawn = drawnFrames;
    _end = detail::CommandsOfFrame().size();
    _layer = presentLayer;
    _order = presentOrder;
}

bool FadesAway::WasSeen() const {
    return _drawn == drawnFrames && _first < _end && _end <= detail::CommandsOfFrame().size();
}

void FadesAway::OnDisable() {
    if (!WasSeen()) return;
    const PlacedPicture shown = detail::PictureOfFrame(_first, _end);
    if (shown.picture) leaving->push_back({shown, seconds, smallest, veil, _layer, _order});
}

float Leaving::Share() const { return since > 0 ? float(Time::Real() - since) / seconds : 0; }

void Leaving::Draw() const {
    // Squared, it starts slowly: at half the time `gone` is 0.25, so with a smallest of 0.8 the
    // scale is 0.95.
    const float gone = Share() * Share(), scale = 1 + (smallest - 1) * gone;
    const Vector2 screen = ::Draw::ScreenSize(), size = shown.place.Size() * scale;
    const Vector2 corner = shown.place.Center() - size / 2;
    ::Draw::Fill({0, 0, screen.x, screen.y}, Rgba::Of(veil).Faded(1 - gone));
    ::Draw::Copy(shown.picture, {corner.x, corner.y, size.x, size.y}, Rgba{}.Faded(1 - gone));
}

void Afterimages::BeginFrame() {
    ++drawnFrames;
    std::erase_if(*leaving, [](const Leaving& one) { return one.Share() >= 1; });
    for (Leaving& one : *leaving) {
        // The clock starts only here, so a new one has a share of 0 and outlives the erasing
        // above.
        if (one.since == 0) one.since = Time::Real();
    }
}

void Afterimages::BeginCanvas(int32_t layer, int32_t order) {
    presentLayer = layer;
    presentOrder = order;
}

std::span<const Leaving> Afterimages::Present() { return *leaving; }
