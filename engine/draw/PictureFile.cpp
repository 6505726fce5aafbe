/*
 * Finds the file for a picture's name and renders it to the size of a bitmap. Find asks a memo,
 * then reads the file, and takes a replacement if that fails, so a bad name still gives a picture.
 * Reading keeps the parsed SVG or the encoded bytes together with the size, and pixels are written
 * to a bitmap only by Render. A picture that keeps its form is fitted and centred there, any other
 * is stretched.
 */
#include "engine/draw/PictureFile.h"

#include <fmt/core.h>

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/draw/IconFor.h"
#include "engine/draw/Memo.h"
#include "engine/draw/Png.h"

namespace detail {
namespace {

/// For a content without any pictures.
constexpr std::string_view kLastResort = R"(<svg width="128" height="128">
<path d="M64 12Q70 58 116 64Q70 70 64 116Q58 70 12 64Q58 58 64 12Z" fill="#ffb938" stroke="#3b2440" stroke-width="7"
stroke-linejoin="round"/></svg>)";

Memo<std::shared_ptr<const PictureFile>, 0> files;
// The optional tells a name that was not looked up yet from one that is known to be missing.
Memo<std::optional<bool>, 0> existing;

/// Empty if there is no such file.
std::string PathOf(std::string_view name) {
    // A name with an ending is taken as a full path, any other is sought in "pictures/", where an
    // SVG wins over a PNG.
    if (name.ends_with(".svg") || name.ends_with(".png")) return Content::Has(name) ? std::string(name) : "";
    for (const char* ending : {"svg", "png"}) {
        if (std::string path = fmt::format("pictures/{}.{}", name, ending); Content::Has(path)) return path;
    }
    return {};
}

/// A dragon is an egg of its element, all else the icon that its name speaks of.
std::string StandInFor(std::string_view name) {
    const std::string icon = IconFor(name);
    if (icon != "dragon" && FirstIconFor(name) != "dragon") return "icon/" + icon;
    // Each word is tried as the element: "figure/dragon-fire" comes to "figure/dragon-fire-egg"
    // after trying "figure" and "dragon" in vain.
    for (const std::string_view word : WordsOfName(name)) {
        std::string egg = fmt::format("{}/dragon-{}-egg", name.starts_with("face/") ? "face" : "figure", word);
        // A broken file exists too, so without the first test a broken egg would stand in for
        // itself.
        if (egg != name && PictureFile::Exists(egg)) return egg;
    }
    return "icon/" + (icon == "dragon" ? "egg" : icon);
}

/// Where a new pixel takes from, along one axis: all that it covers, or its two neighbours if it is smaller than they.
struct Taps {
    int32_t first, last;
    float middle, reach;

    Taps(int32_t index, int32_t count, int32_t sourceCount) {
        const float step = float(sourceCount) / float(count);
        middle = (float(index) + 0.5f) * step - 0.5f;
        // Halving 4 pixels gives index 0 the middle 0.5 and the reach 1.5, so pixels 0 and 1 weigh
        // 1 and pixel 2 weighs 0. Doubling 2 pixels gives index 1 the middle 0.25 and the reach 1,
        // so its neighbours weigh 0.75 and 0.25.
        reach = (std::max(step, 1.f) + 1) / 2;
        first = std::max(Ceil(middle - reach), 0);
        last = std::min(Floor(middle + reach), sourceCount - 1);
    }
    float WeightOf(int32_t index) const { return std::clamp(reach - std::abs(float(index) - middle), 0.f, 1.f); }
};

Pixel Average(const Bitmap& source, const Taps& columns, const Taps& rows) {
    float sums[4] = {}, total = 0;
    for (int32_t y = rows.first; y <= rows.last; ++y) {
        for (int32_t x = columns.first; x <= columns.last; ++x) {
            const float weight = rows.WeightOf(y) * columns.WeightOf(x);
            for (int i = 0; i < 4; ++i) sums[i] += weight * float(source.Row(y)[x] >> 8 * i & 255);
            total += weight;
        }
    }
    Pixel average = 0;
    // At an edge some taps fall outside the source and are left out. Dividing by the weight that
    // was really added keeps the border from fading.
    for (int i = 0; i < 4; ++i) average |= Pixel(sums[i] / total + 0.5f) << 8 * i;
    return average;
}

void Resample(const Pixels& pixels, Bitmap& target) {
    if (pixels.width == target.Width() && pixels.height == target.Height()) return target.Write(pixels);
    Bitmap source(pixels.width, pixels.height);
    source.Finish().Write(pixels);
    for (int32_t y = 0; y < target.Height(); ++y) {
        const Taps rows(y, target.Height(), source.Height());
        for (int32_t x = 0; x < target.Width(); ++x) {
            target.Row(y)[x] = Average(source, Taps(x, target.Width(), source.Width()), rows);
        }
    }
}

}  // namespace

std::shared_ptr<const PictureFile> PictureFile::Find(std::string_view name) {
    // The reference holds only until the next call of `files.At`, so nothing below may call Find
    // before the answer is stored. Exists uses the other memo and may be called.
    std::shared_ptr<const PictureFile>& kept = files.At(name, {});
    if (kept) return kept;
    std::optional<PictureFile> file = Read(name);
    if (!file) Log::Warning(fmt::format("[Draw] The picture {} is {}.", name, Exists(name) ? "broken" : "missing"));
    return kept = std::make_shared<PictureFile>(file ? std::move(*file) : ReplacementFor(name));
}

bool PictureFile::Exists(std::string_view name) {
    std::optional<bool>& exists = existing.At(name, {});
    if (!exists) exists = !PathOf(name).empty();
    return *exists;
}

void PictureFile::Render(Bitmap& bitmap) const {
    if (!_keepsForm) return RenderStretched(bitmap);
    const float scale = std::min(float(bitmap.Width()) / _size.x, float(bitmap.Height()) / _size.y);
    // An icon of 128 x 128 in a bitmap of 200 x 100 is scaled by 0.78 to 100 x 100 and starts at
    // column 50. The outer minimum keeps rounding from making it larger than the bitmap, which the
    // copy below would overrun.
    Bitmap icon(std::min(Round(_size.x * scale), bitmap.Width()), std::min(Round(_size.y * scale), bitmap.Height()));
    RenderStretched(icon.Finish());
    const int32_t left = (bitmap.Width() - icon.Width()) / 2, top = (bitmap.Height() - icon.Height()) / 2;
    for (int32_t y = 0; y < icon.Height(); ++y) std::copy_n(icon.Row(y), icon.Width(), bitmap.Row(top + y) + left);
}

std::optional<PictureFile> PictureFile::Read(std::string_view name) {
    const std::string path = PathOf(name);
    std::optional<std::string> bytes = Content::Read(path);
    if (!bytes) return std::nullopt;
    PictureFile file;
    if (path.ends_with(".svg")) {
        file._svg = Svg::Parse(std::move(*bytes));
        if (file._svg) file._size = file._svg->Size();
    } else {
        // Decoded here only to learn the size and whether it can be read. The smaller encoded
        // bytes are kept, and each rendering decodes them again.
        const Pixels pixels = DecodePngOrJpeg(*bytes);
        file._size = {float(pixels.width), float(pixels.height)};
        file._png = std::move(*bytes);
    }
    return file._size.x > 0 ? std::optional(std::move(file)) : std::nullopt;
}

// Tries ever more general pictures, the last of them built in. It uses Read and not Find, which
// would look for replacements of replacements. A background returns early, before `_keepsForm` is
// set, while icons and eggs keep their proportions.
PictureFile PictureFile::ReplacementFor(std::string_view name) {
    if (name.starts_with("bg/")) {
        if (std::optional<PictureFile> stage = Read("bg/stage")) return std::move(*stage);
    }
    std::optional<PictureFile> file = Read(StandInFor(name));
    if (!file) file = Read("icon/spark");
    if (!file) {
        file.emplace()._svg = Svg::Parse(std::string(kLastResort));
        file->_size = file->_svg->Size();
    }
    file->_keepsForm = true;
    return std::move(*file);
}

void PictureFile::RenderStretched(Bitmap& bitmap) const {
    if (!_svg) return Resample(DecodePngOrJpeg(_png), bitmap);
    // An SVG can be parsed and still fail to render, so the built-in shape is drawn into the same
    // bitmap instead.
    if (_svg->Render(bitmap)) return;
    Log::Warning("[Draw] A picture could not be rasterised.");
    Svg::Parse(std::string(kLastResort))->Render(bitmap);
}

}  // namespace detail
