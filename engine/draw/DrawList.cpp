/*
 * Notes drawing calls as commands, already clipped and greyed, and finds where two such lists may
 * differ. Each call cuts its bounds to the topmost clip and leaves out what would show nothing.
 * FindChanges walks two lists side by side, and the bounds of commands that it can't pair go
 * through Join into a few boxes. A pixel outside those boxes gets the same commands in the same
 * order, so it needs no new filling.
 */
#include "engine/draw/DrawList.h"

#include <cstring>

#include "engine/draw/Bitmaps.h"
#include "engine/draw/Filters.h"

namespace detail {
namespace {

constexpr size_t kMostBoxes = 24;
constexpr int64_t kPixelsWorthABox = 4096;
constexpr size_t kLookAhead = 8;

Box Rounded(Rect place) {
    // The edges are rounded, not the width, so neighbours meet without a gap: 0.4 to 1.6 becomes 0
    // to 2, and what begins at 1.6 begins at 2.
    return {Round(place.x), Round(place.y), Round(place.x + place.width), Round(place.y + place.height)};
}

Box BoxAround(Vector2 origin, Vector2 across, Vector2 down) {
    // The corners are the origin plus none, one or both of the edges. From 20 with across 10 and
    // down -4, x reaches from 16 to 30.
    const auto least = [](float one, float other) { return std::min(one, 0.f) + std::min(other, 0.f); };
    const auto most = [](float one, float other) { return std::max(one, 0.f) + std::max(other, 0.f); };
    return {Floor(origin.x + least(across.x, down.x)), Floor(origin.y + least(across.y, down.y)),
            Ceil(origin.x + most(across.x, down.x)), Ceil(origin.y + most(across.y, down.y))};
}

/// False also for what is no number, or so large that floats lose whole pixels.
bool HasArea(Vector2 origin, Vector2 across, Vector2 down) {
    const float reach = std::abs(origin.x) + std::abs(origin.y) + std::abs(across.x) + std::abs(across.y) +
                        std::abs(down.x) + std::abs(down.y);
    return reach < 1e7f && std::abs(across.x * down.y - across.y * down.x) > 1e-3f;
}

void Join(std::vector<Box>& boxes, Box box) {
    // Pixels that joining would add: a 100 x 100 box at 0 and a 10 x 10 one at x 110 waste 12000 -
    // 10100 = 1900 and are joined; at x 200 it is 10900, and they stay apart.
    const auto waste = [&](Box other) { return (box | other).Area() - box.Area() - other.Area(); };
    while (!boxes.empty()) {
        const auto best = std::ranges::min_element(boxes, {}, waste);
        // If some box holds the new one, the best does, as no waste can be smaller than minus the
        // new box's own area.
        if ((*best & box) == box) return;
        if (waste(*best) > kPixelsWorthABox && boxes.size() < kMostBoxes) break;
        // The grown box goes round again, for it may now lie close to others. With 24 boxes it
        // joins whatever the waste, so there are never more.
        box = box | *best;
        boxes.erase(best);
    }
    boxes.push_back(box);
}

/// How many commands of a list stand before this one, if it comes soon; else 0.
size_t CountBefore(const Command& wanted, std::span<const Command> list) {
    // The caller has compared the first ones already, so 0 is free to mean not found.
    for (size_t i = 1; i < std::min(list.size(), kLookAhead); ++i) {
        if (list[i].bounds == wanted.bounds && list[i] == wanted) return i;
    }
    return 0;
}

}  // namespace

bool Command::operator==(const Command& other) const {
    static_assert(sizeof(Command) == 80, "It must have no padding.");
    // Padding could hold chance bytes and make equal commands differ.
    return std::memcmp(this, &other, sizeof other) == 0;
}

void DrawList::Clear(Box whole) {
    _commands.clear();
    _clips.assign(1, whole);
}

void DrawList::Fill(Rect place, Rgba color) {
    if (_isGrey) color = Greyed(color);
    const Box bounds = Rounded(place) & _clips.back();
    if (color.a > 0 && !bounds.IsEmpty()) _commands.push_back({bounds, Command::Kind::Fill, color});
}

void DrawList::Copy(const Picture& picture, Rect place, Rgba color) {
    // At its own size it is never stretched, however its edges are rounded.
    Box box = Rounded(place);
    // At 2.4 with width 10.2, a picture 10 wide would get 2 to 13; this makes it 2 to 12.
    if (std::abs(place.width - float(picture.width)) < 1) box.right = box.left + picture.width;
    if (std::abs(place.height - float(picture.height)) < 1) box.bottom = box.top + picture.height;
    if (box.IsEmpty()) return;
    Quad(picture, {float(box.left), float(box.top)}, {float(box.Width()), 0}, {0, float(box.Height())}, color, 0);
}

void DrawList::Quad(const Picture& given, Vector2 origin, Vector2 across, Vector2 down, Rgba color, uint8_t flash) {
    if (color.a == 0 || !HasArea(origin, across, down)) return;
    const Picture picture = _isGrey ? Greyed(given) : given;
    if (_isGrey) color = Greyed(color);
    Bitmap* bitmap = Bitmaps::Use(picture);
    if (!bitmap) return;
    const Box around = BoxAround(origin, across, down);
    const Box bounds = around & _clips.back(), part = PartOf(picture) & bitmap->Whole();
    if (bounds.IsEmpty() || part.IsEmpty()) return;
    const bool isCopy = origin == Vector2{float(around.left), float(around.top)} &&
                        across == Vector2{float(part.Width()), 0} && down == Vector2{0, float(part.Height())};
    const auto kind = isCopy ? Command::Kind::Copy : Command::Kind::Quad;
    _commands.emplace_back(bounds, kind, color, flash, bounds != around, picture.serial, bitmap, part, origin, across,
                           down);
}

void DrawList::Clip(Rect place) { _clips.push_back(Rounded(place) & _clips.back()); }

void DrawList::Unclip() {
    if (_clips.size() > 1) _clips.pop_back();
}

void DrawList::DrawOutsideClip(const std::function<void()>& draw) {
    if (_clips.size() < 2) return draw();
    const Box clip = _clips.back(), all = _clips.end()[-2], hole = clip.IsEmpty() ? Box{} : clip;
    // The four sides don't overlap, so nothing see-through is drawn twice on one pixel. The
    // function runs once for each side, and must leave the clips as it found them.
    for (const Box side :
         {Box{all.left, all.top, all.right, hole.top}, Box{all.left, hole.bottom, all.right, all.bottom},
          Box{all.left, hole.top, hole.left, hole.bottom}, Box{hole.right, hole.top, all.right, hole.bottom}}) {
        _clips.back() = side & all;
        draw();
    }
    _clips.back() = clip;
}

// Commands that both lists have in the same order are passed over. A pixel that no other one touches is the same.
void FindChanges(std::span<const Command> before, std::span<const Command> after, std::vector<Box>& boxes) {
    const auto mark = [&](std::span<const Command>& list, size_t count) {
        for (const Command& command : list.first(count)) Join(boxes, command.bounds);
        list = list.subspan(count);
    };
    boxes.clear();
    boxes.reserve(kMostBoxes);
    while (!before.empty() && !after.empty() && before.back() == after.back()) {
        before = before.first(before.size() - 1);
        after = after.first(after.size() - 1);
    }
    while (!before.empty() && !after.empty()) {
        if (before.front() == after.front()) {
            before = before.subspan(1);
            after = after.subspan(1);
        } else if (const size_t added = CountBefore(before.front(), after)) {
            // With A B C before and X A B D after, A is found at 1, so X is marked, A and B are
            // passed over, and C and D are marked.
            mark(after, added);
        } else if (const size_t removed = CountBefore(after.front(), before)) {
            mark(before, removed);
        } else {
            mark(before, 1);
            mark(after, 1);
        }
    }
    mark(before, before.size());
    mark(after, after.size());
}

}  // namespace detail
