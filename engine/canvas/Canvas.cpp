/*
 * Keeps the running canvases, lets their arrangers work and draws them in between the cameras. A
 * canvas enters `running` when enabled and leaves it when disabled, and all of Canvases works from
 * that list. For each frame, Draw turns it into sorted sheets, each of which knows how many
 * cameras come before it, and then steps through cameras and sheets together. The outermost canvas
 * of a tree is the one that is fitted to the screen and whose layer decides among the cameras.
 */
#include "engine/canvas/Canvas.h"

#include <algorithm>

#include "engine/canvas/Arranger.h"
#include "engine/canvas/FadesAway.h"
#include "engine/canvas/Painter.h"
#include "engine/canvas/Sightings.h"
#include "engine/draw/Draw.h"
#include "engine/input/Touchables.h"
#include "engine/view/Camera.h"

COMPONENT(Canvas);
COMPONENT(CanvasGroup);

namespace {

/// A canvas that is drawn by itself, or what fades away over those of its order.
struct Sheet {
    // A count, not an index: 0 puts the sheet before every camera, the number of running cameras
    // after them all.
    size_t camerasBefore;
    int32_t order;
    const Canvas* canvas;
    const detail::Leaving* leaving = nullptr;
};

// Plain pointers, so a canvas must be taken out before it goes. As the list is never destroyed,
// that still works while the program's statics are torn down.
[[clang::no_destroy]] constinit std::vector<Canvas*> running;
[[clang::no_destroy]] constinit std::vector<Sheet> sheets;  // of one frame; kept for its memory

/// What one arranger does may make another due.
constexpr int kMostRounds = 4;

bool IsTop(const Canvas& canvas) { return Canvas::TopOf(canvas.Object()).Get() == &canvas; }

/// Switching a canvas off hides those within it too.
bool IsWithinDisabled(const Canvas& canvas) {
    for (Ref<GameObject> above = canvas.Object().Parent(); above; above = above->Parent()) {
        const Ref<Canvas> outer = above->GetComponent<Canvas>();
        if (outer && !outer->IsEnabled()) return true;
    }
    return false;
}

// Order in the tree: an object comes before what lies within it. Otherwise both climb until they
// are siblings, and the lower index comes first: for A/B/x and A/C/y, B is compared with C.
bool StandsBefore(const GameObject& one, const GameObject& other) {
    if (one.IsWithin(other)) return false;
    if (other.IsWithin(one)) return true;
    const GameObject *mine = &one, *theirs = &other;
    while (mine->Parent() && !other.IsWithin(*mine->Parent())) mine = mine->Parent().Get();
    while (theirs->Parent() != mine->Parent()) theirs = theirs->Parent().Get();
    return mine->SiblingIndex() < theirs->SiblingIndex();
}

bool IsDrawnBefore(const Sheet& one, const Sheet& other) {
    if (one.camerasBefore != other.camerasBefore) return one.camerasBefore < other.camerasBefore;
    if (one.order != other.order) return one.order < other.order;
    // What fades away lies over the canvases of its order. Two such sheets compare as equal, since
    // a sort must not hear that each comes before the other.
    if (one.leaving || other.leaving) return !one.leaving;
    return StandsBefore(one.canvas->Object(), other.canvas->Object());
}

// Searches from the last camera down. If the second of three is the last to show the layer on the
// screen, the count is 2 and the sheet follows right after it. A layer that no such camera shows
// comes after all of them.
size_t CountCamerasBefore(int32_t layer) {
    const std::span<Camera* const> cameras = Camera::Running();
    for (size_t count = cameras.size(); count > 0; --count) {
        const Camera& camera = *cameras[count - 1];
        if (camera.Shows(layer) && !camera.DrawsIntoPicture()) return count;
    }
    return cameras.size();
}

void DrawSheet(const detail::Painter& painter, const Sheet& sheet) {
    if (sheet.leaving) return sheet.leaving->Draw();
    detail::Afterimages::BeginCanvas(Canvas::TopOf(sheet.canvas->Object())->Object().layer, sheet.order);
    painter.Paint(*sheet.canvas);
}

void SortSheets() {
    sheets.clear();
    for (const Canvas* canvas : running) {
        const Canvas& top = *Canvas::TopOf(canvas->Object());
        // Within another canvas, order 0 means no sheet of its own; a top canvas has one whatever
        // its order.
        if ((canvas->order == 0 && canvas != &top) || IsWithinDisabled(*canvas)) continue;
        sheets.push_back({CountCamerasBefore(top.Object().layer), canvas->order, canvas});
    }
    if (!detail::Sightings::present) {
        for (const detail::Leaving& one : detail::Afterimages::Present())
            sheets.push_back({CountCamerasBefore(one.layer), one.order, nullptr, &one});
    }
    std::ranges::sort(sheets, IsDrawnBefore);
}

}  // namespace

Ref<Canvas> Canvas::TopOf(const GameObject& object) {
    Ref<Canvas> top = object.GetComponent<Canvas>();
    // Goes on to the root instead of stopping at the first canvas found, so the outermost one
    // wins. Null if there is none.
    for (Ref<GameObject> above = object.Parent(); above; above = above->Parent()) {
        if (const Ref<Canvas> canvas = above->GetComponent<Canvas>()) top = canvas;
    }
    return top;
}

Rect Canvas::RectOf(const GameObject& object) {
    const Pen pen = detail::Painter().PenFor(object);
    const Rect pixels = pen.OnScreen(pen.Whole());
    // Pixels count from the top, units from the bottom: on a screen 1000 pixels high, a rectangle
    // at y = 100 with height 200 has its lower edge at 700.
    const Vector2 corner = Screen::ToUnits({pixels.x, Draw::ScreenSize().y - pixels.y - pixels.height});
    const Vector2 size = Screen::ToUnits(pixels.Size());
    return {corner.x, corner.y, size.x, size.y};
}

Sight Canvas::Sees() const {
    const Vector2 pixels = Draw::ScreenSize(), middle = Screen::Size() / 2;
    return {.area{0, 0, pixels.x, pixels.y}, .eye{middle.x, middle.y, 0}, .zoom = Screen::PixelsPerUnit(), .unit = 1};
}

void Canvas::OnEnable() {
    running.push_back(this);
    CoverScreen();
}

void Canvas::OnDisable() { std::erase(running, this); }

// Setters mark all below as moved, so they are called only for a real difference.
void Canvas::CoverScreen() {
    if (!IsTop(*this)) return;
    GameObject& object = Object();
    // Compares squares, so anything up to a distance of 0.001 passes as equal.
    const auto differs = [](Vector3 one, Vector3 other) { return (one - other).SquaredLength() > 1e-6f; };
    const Vector2 size = Screen::Size();
    object.SetLayout({.size = size});
    // Forward alone would miss a turn around the forward axis, so up is compared too.
    if (differs(object.Forward(), Vector3::kForward) || differs(object.Rotation() * Vector3::kUp, Vector3::kUp)) {
        object.SetRotation({});
    }
    const Vector3 above = object.Parent() ? object.Parent()->Scale() : Vector3::kOne;
    // The local scale undoes the parent's: under a scale of 2 it becomes 0.5. A parent flattened
    // to 0 on some axis can't be undone, and dividing by it must be avoided.
    if (differs(object.Scale(), Vector3::kOne) && above.x * above.y * above.z != 0) {
        object.SetLocalScale({1 / above.x, 1 / above.y, 1 / above.z});
    }
    if (const Vector3 middle{size.x / 2, size.y / 2, 0}; differs(object.Position(), middle)) object.SetPosition(middle);
}

void Canvases::CoverScreen() {
    for (Canvas* canvas : running) canvas->CoverScreen();
}

bool Canvases::Arrange() {
    int rounds = 0;
    // Only a round in which something was arranged counts, so the result is true if there was at
    // least one. The limit stops arrangers that keep making each other due.
    for (bool hasArranged = true; hasArranged && rounds < kMostRounds; rounds += hasArranged) {
        hasArranged = false;
        for (size_t i = 0; i < running.size(); ++i) {  // arrangers may show and hide canvases
            if (IsTop(*running[i])) hasArranged |= Arranger::ArrangeBelow(running[i]->Object(), true);
        }
    }
    return rounds > 0;
}

void Canvases::Draw() {
    detail::Afterimages::BeginFrame();
    SortSheets();
    detail::Touchables::Clear();
    if (detail::Sightings* seen = detail::Sightings::present) seen->Clear();
    ::Draw::BeginFrame();
    const detail::Painter painter;
    const std::span<Camera* const> cameras = Camera::Running();
    auto sheet = sheets.begin();
    // `shown` is the number of cameras done. With three cameras and sheets at 2 and 3, the first
    // two cameras are shown, then a sheet, the third camera and the last sheet. This relies on the
    // sorting, and on ShowNext returning at least 1 and no more than it was handed; at 0 the loop
    // would never end.
    for (size_t shown = 0;;) {
        for (; sheet != sheets.end() && sheet->camerasBefore == shown; ++sheet) DrawSheet(painter, *sheet);
        // Asked after the sheets, so that those behind the last camera are still drawn, also when
        // there is no camera at all.
        if (shown == cameras.size()) break;
        const size_t end = sheet == sheets.end() ? cameras.size() : sheet->camerasBefore;
        shown += Camera::ShowNext(cameras.subspan(shown, end - shown));
    }
    // Last, since widgets hold the picture that these give up for a new one.
    for (Camera* camera : cameras) {
        if (camera->DrawsIntoPicture()) camera->Show();
    }
    ::Draw::Show();
}
