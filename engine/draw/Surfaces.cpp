/*
 * Draws named grounds at any size by cutting their picture into nine parts, so that corners keep
 * their form and the middle stretches. The shapes come from a table that is read again when the
 * content changes; a name without a row gets the replacement's row and picture. Load keeps each
 * composed picture under its name, size and scale. Bar goes through Load as well, but asks for a
 * width that doesn't depend on its own, and leaves the stretching to whoever draws its three
 * pieces.
 */
#include "engine/draw/Surfaces.h"

#include <sstream>
#include <unordered_map>
#include <utility>

#include <fmt/core.h>

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/draw/Bitmaps.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Memo.h"

using namespace detail;

namespace {

// With is_transparent here and equal_to<> in the table, a string_view can be looked up without
// building a string.
struct NameHash : std::hash<std::string_view> {
    using is_transparent = void;
};

using Table = std::unordered_map<std::string, SurfaceShape, NameHash, std::equal_to<>>;

constexpr std::string_view kFolder = "ui/", kReplacement = "panel";

Memo<Picture, 3> composed;
Memo<bool, 0> missed;

std::istream& operator>>(std::istream& words, Borders& borders) {
    return words >> borders.left >> borders.top >> borders.right >> borders.bottom;
}

// Borders must leave something between them: 24 and 24 of 64 leave 16, while 40 and 30 would
// overlap.
bool IsPossible(const SurfaceShape& shape) {
    const Borders cut = shape.cut;
    return std::min({cut.left, cut.top, cut.right, cut.bottom}) >= 0 &&
           !cut.Inside({0, 0, shape.size.x, shape.size.y}).IsEmpty();
}

Table ReadTable() {
    Table table;
    std::istringstream lines(Content::Read("pictures/ui.txt").value_or(""));
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string name;
        if (!(words >> name) || name.starts_with('#')) continue;
        // A row needs ten numbers after its name: two for the size, four for the cut, four for the
        // pad. One that is absent or unreadable fails the whole chain. Of two good rows with the
        // same name, the later one wins.
        if (SurfaceShape shape; words >> shape.size.x >> shape.size.y >> shape.cut >> shape.pad && IsPossible(shape)) {
            table[name] = shape;
        } else {
            Log::Warning(fmt::format("[Surfaces] The row of {} in pictures/ui.txt is broken.", name));
        }
    }
    return table;
}

// The pointer leads into the table and holds until a later call finds changed content and replaces
// it, so it must not be stored.
const Table::value_type* FindRow(std::string_view name) {
    static Table table;
    static ContentWatch content;
    if (content.HasChanged()) table = ReadTable();
    const auto found = table.find(name.starts_with(kFolder) ? name.substr(kFolder.size()) : name);
    return found == table.end() ? nullptr : &*found;
}

const Table::value_type& RowOrReplacement(std::string_view name) {
    static const Table::value_type kWithoutTable{kReplacement, SurfaceShape{.size = {64, 64}}};
    if (const auto* row = FindRow(name)) return *row;
    // The mark is set in the same step that reads it, so a name that is already marked is not
    // logged again.
    if (!std::exchange(missed.At(name, {}), true)) Log::Warning(fmt::format("[Surfaces] {} is missing.", name));
    const auto* row = FindRow(kReplacement);
    return row ? *row : kWithoutTable;
}

/// Three lengths in a row: two borders, and what lies between.
struct Thirds {
    int32_t first, middle, last;

    Thirds(float firstCut, float whole, float lastCut, float scale)
        : first(Round(firstCut * scale)), last(Round(lastCut * scale)) {
        // At least one pixel, so that there is always something to stretch. Borders of 12 in 64
        // units at scale 1.5 give 18, 60 and 18.
        middle = std::max(Round(whole * scale) - first - last, 1);
    }

    int32_t Sum() const { return first + middle + last; }
    int32_t Start(size_t index) const { return std::array{0, first, first + middle}[index]; }
    int32_t Length(size_t index) const { return std::array{first, middle, last}[index]; }

    /// The middle gives way first, then both borders alike.
    Thirds Over(int32_t length) const {
        // For a length of 100, 18, 60 and 18 become 18, 64 and 18. For 30, the borders share what
        // there is: 30 * 18 / 36 = 15 each, and no middle. The last takes the remainder, so the
        // sum is exact despite rounding.
        Thirds other = *this;
        if (first + last > length) {
            other.first = int32_t(int64_t(length) * first / (first + last));
            other.last = length - other.first;
        }
        other.middle = length - other.first - other.last;
        return other;
    }
};

/// Pixels for a unit, or fewer where two borders would not fit.
float ScaleWithin(int32_t length, float borders, float pixelsPerUnit) {
    // Borders of 24 units at 2 pixels each need 48; in a length of 30 the scale falls to 1.25.
    // Without borders the condition fails for any positive length, so nothing is divided by 0.
    return borders * pixelsPerUnit > float(length) ? float(length) / borders : pixelsPerUnit;
}

Picture Compose(std::string_view name, int32_t width, int32_t height, float pixelsPerUnit) {
    const auto& [found, shape] = RowOrReplacement(name);
    const std::string picture = std::string(kFolder) + found;
    const Borders cut = shape.cut;
    if (cut == Borders{}) return Draw::Load(picture, width, height);
    // One scale for both directions, the smaller, or corners would be distorted when only one side
    // is short of room.
    const float scale = std::min(ScaleWithin(width, cut.left + cut.right, pixelsPerUnit),
                                 ScaleWithin(height, cut.top + cut.bottom, pixelsPerUnit));
    const Thirds columns(cut.left, shape.size.x, cut.right, scale), rows(cut.top, shape.size.y, cut.bottom, scale);
    const Thirds wide = columns.Over(width), tall = rows.Over(height);
    // Drawn at its own proportions in that scale, so corners can be copied pixel for pixel and
    // stretching is left to the fields between them.
    const Picture source = Draw::Load(picture, columns.Sum(), rows.Sum());
    return Bitmaps::LetExpire(Draw::Paint(width, height, [&] {
        for (size_t y = 0; y < 3; ++y) {
            for (size_t x = 0; x < 3; ++x) {
                Draw::Copy(source.Part(columns.Start(x), rows.Start(y), columns.Length(x), rows.Length(y)),
                           {float(wide.Start(x)), float(tall.Start(y)), float(wide.Length(x)), float(tall.Length(y))});
            }
        }
    }));
}

}  // namespace

bool Surfaces::Has(std::string_view name) { return FindRow(name) != nullptr; }

SurfaceShape Surfaces::ShapeOf(std::string_view name) { return RowOrReplacement(name).second; }

Picture Surfaces::Load(std::string_view name, int32_t width, int32_t height, float pixelsPerUnit) {
    // Written as a negation so that NaN is refused too.
    if (name.empty() || width <= 0 || height <= 0 || !(pixelsPerUnit > 0)) return {};
    Picture& picture = composed.At(name, {Bits(width), Bits(height), Bits(pixelsPerUnit)});
    // A kept picture that Bitmaps::Use turns down is composed again into the same entry.
    if (Bitmaps::Use(picture)) return picture;
    return picture = Compose(name, std::min(width, Bitmap::kLongestSide), std::min(height, Bitmap::kLongestSide),
                             pixelsPerUnit);
}

std::array<PlacedPicture, 3> Surfaces::Bar(std::string_view name, int32_t width, int32_t height, float pixelsPerUnit) {
    if (name.empty() || width <= 0 || height <= 0 || !(pixelsPerUnit > 0)) return {};
    const auto [size, cut, pad] = ShapeOf(name);
    // The width has no say in this scale or in the source below, so a bar that grows finds the
    // same kept picture each time. With borders of 12 in 64 units at scale 1, a width of 200 gives
    // pieces of 12, 176 and 12.
    const float scale = ScaleWithin(height, cut.top + cut.bottom, pixelsPerUnit);
    const Thirds columns(cut.left, size.x, cut.right, scale), wide = columns.Over(width);
    const Picture source = Load(name, columns.Sum(), height, pixelsPerUnit);
    std::array<PlacedPicture, 3> pieces;
    for (size_t x = 0; x < 3; ++x) {
        pieces[x] = {source.Part(columns.Start(x), 0, columns.Length(x), height),
                     {float(wide.Start(x)), 0, float(wide.Length(x)), float(height)}};
    }
    return pieces;
}
