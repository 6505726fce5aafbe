/*
 * Paints commands into a bitmap, and after the first time only in the boxes that changed. An
 * update compares the new commands with those last shown, fills the boxes it finds and then
 * remembers the new list. Filling cuts the boxes into horizontal bands, which are shared out when
 * there are enough pixels, and looks in each piece for a late command that hides what is below it.
 */
#include "engine/draw/Framebuffer.h"

#include "engine/draw/Crew.h"
#include "engine/draw/Loops.h"

namespace detail {
namespace {

constexpr int32_t kBandHeight = 24;
constexpr int32_t kWidthWorthSplitting = 160;
constexpr int64_t kPixelsWorthSharing = 40'000;

void BlendAll(Bitmap& target, std::span<const Command> commands, Box box) {
    for (const Command& command : commands) {
        if (command.bounds.top >= box.bottom || command.bounds.bottom <= box.top) continue;
        if (const Box shared = command.bounds & box; !shared.IsEmpty()) Blend(target, command, shared);
    }
}

/// Begins with the last command that hides all below it, in the whole box or in a wide piece of it.
void FillBox(Bitmap& target, std::span<const Command> commands, Box box, Pixel ground) {
    if (box.IsEmpty()) return;
    const auto isWorthIt = [&](Box cover) {
        return cover.top <= box.top && cover.bottom >= box.bottom &&
               (cover & box).Width() >= std::min(box.Width(), kWidthWorthSplitting);
    };
    for (size_t i = commands.size(); i-- > 0;) {
        if (!isWorthIt(commands[i].bounds)) continue;
        const Box cover = CoverOf(commands[i]) & box;
        if (!isWorthIt(cover)) continue;
        // The command at `i` hides the ground and all earlier commands here, so neither is
        // painted.
        BlendAll(target, commands.subspan(i), cover);
        // Both sides are searched again from the last command. The cover is at least one pixel
        // wide, so each strip is narrower than its box and the recursion ends.
        FillBox(target, commands, {box.left, box.top, cover.left, box.bottom}, ground);
        FillBox(target, commands, {cover.right, box.top, box.right, box.bottom}, ground);
        return;
    }
    for (int32_t y = box.top; y < box.bottom; ++y) std::fill_n(target.Row(y) + box.left, box.Width(), ground);
    BlendAll(target, commands, box);
}

}  // namespace

void Fill(Bitmap& target, std::span<const Command> commands, std::span<const Box> boxes, Pixel ground) {
    if (boxes.empty()) return;
    // This comes before the bands, which read these pixels and may run at the same time.
    for (const Command& command : commands) {
        if (command.bitmap) command.bitmap->Finish();
    }
    Box around;
    int64_t pixels = 0;
    for (const Box box : boxes) {
        around = around | box;
        pixels += box.Area();
    }
    const auto fillBand = [&](int32_t number) {
        // No two bands share a row, as Blend requires of threads. Boxes from row 10 up to row 60
        // are 50 high and give (50 + 23) / 24 = 3 bands.
        const int32_t top = around.top + number * kBandHeight;
        const Box band{0, top, target.Width(), top + kBandHeight};
        for (const Box box : boxes) FillBox(target, commands, box & band, ground);
    };
    const int32_t bands = (around.Height() + kBandHeight - 1) / kBandHeight;
    if (pixels >= kPixelsWorthSharing) return Crew::Share(bands, std::cref(fillBand));
    for (int32_t number = 0; number < bands; ++number) fillBand(number);
}

// The result points into `_changes`, so it holds only until the next update.
std::span<const Box> Framebuffer::Update(std::span<const Command> commands) {
    if (_isKnown) {
        FindChanges(_shown, commands, _changes);
    } else {
        _changes.assign(1, _bitmap.Whole());
    }
    if (_changes.empty()) return {};
    Fill(_bitmap.Finish(), commands, _changes, kGround);
    _shown.assign(commands.begin(), commands.end());
    _isKnown = true;
    return _changes;
}

}  // namespace detail
