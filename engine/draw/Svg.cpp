/*
 * Reads the size of an SVG from its opening tag and draws it at any size in pixels. Render first
 * looks for the finished pixels on disk; failing that, it lets SDL_image rasterise a copy of the
 * text with a changed opening tag, writes the result to the bitmap and keeps it. The files are
 * named by a hash of the text and the size, so a changed picture finds no old result. Each also
 * begins with a hash of its pixels, by which damage is noticed.
 */
#include "engine/draw/Svg.h"

#include <charconv>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <span>

#include <SDL_image.h>
#include <fmt/core.h>
#include <unistd.h>

#include "engine/content/Content.h"
#include "engine/draw/Png.h"

namespace detail {
namespace {

namespace fs = std::filesystem;

constexpr uintmax_t kMostKeptBytes = 1 << 30;

/// As many as the attribute has; the others stay as they are.
void ReadNumbers(std::string_view tag, std::string_view attribute, std::initializer_list<float*> numbers) {
    size_t at = tag.find(attribute, 1);
    while (at != tag.npos && tag[at - 1] > ' ') at = tag.find(attribute, at + 1);
    if (at == tag.npos) return;
    const char *next = tag.data() + at + attribute.size(), *end = tag.data() + tag.size();
    for (float* number : numbers) {
        next = std::find_if(next, end, [](char letter) { return letter > ' ' && !std::strchr("\"',", letter); });
        float value = 0;
        const auto [after, error] = std::from_chars(next, end, value);
        // A percentage says nothing about size by itself, so width="100%" leaves the number as it
        // was. A unit is passed over: "24px" gives 24.
        if (error != std::errc() || (after != end && *after == '%')) return;
        *number = value;
        next = after;
    }
}

// NaN fails these comparisons as well.
bool IsSize(Vector2 size) { return size.x > 1e-3f && size.y > 1e-3f && size.x < 1e6f && size.y < 1e6f; }

std::span<char> BytesOf(Bitmap& bitmap) {
    return {reinterpret_cast<char*>(bitmap.Row(0)), reinterpret_cast<char*>(bitmap.Row(bitmap.Height()))};
}

size_t HashOf(std::span<const char> bytes) { return std::hash<std::string_view>()({bytes.data(), bytes.size()}); }

bool ReadKept(const fs::path& path, std::span<char> bytes) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return false;
    size_t hash = 0;
    file.read(reinterpret_cast<char*>(&hash), sizeof hash).read(bytes.data(), std::ssize(bytes));
    if (file && hash == HashOf(bytes)) return true;
    // A failed read may have filled part of the bitmap, and the rasterised picture should start
    // from an empty one.
    std::ranges::fill(bytes, 0);
    return false;
}

/// Each size of a window leaves its own pictures behind, so a folder that has grown too large begins anew.
bool EmptyIfTooLarge(const fs::path& folder) {
    std::error_code error;
    uintmax_t bytes = 0;
    for (fs::directory_iterator file(folder, error); file != fs::directory_iterator(); file.increment(error)) {
        if (const uintmax_t size = file->file_size(error); !error) bytes += size;
    }
    return bytes > kMostKeptBytes && fs::remove_all(folder, error);
}

/// Nobody sees half a file. What can't be written is made again next time.
void Keep(const fs::path& path, std::span<const char> bytes) {
    // Runs once per process, before the first picture is kept. It has to precede
    // create_directories, as it may remove the folder itself.
    [[maybe_unused]] static const bool once = EmptyIfTooLarge(path.parent_path());
    std::error_code error;
    fs::create_directories(path.parent_path(), error);
    // The process number keeps two processes from writing to the same draft; the rename then puts
    // the complete file in place.
    const fs::path draft = fmt::format("{}.{}", path.native(), getpid());
    const size_t hash = HashOf(bytes);
    std::ofstream file(draft, std::ios::binary);
    file.write(reinterpret_cast<const char*>(&hash), sizeof hash).write(bytes.data(), std::ssize(bytes));
    // Closing writes out the rest, so only afterwards does the stream's state tell whether
    // everything arrived.
    file.close();
    if (file) fs::rename(draft, path, error);
    if (!file || error) fs::remove(draft, error);
}

}  // namespace

std::optional<Svg> Svg::Parse(std::string text) {
    Svg svg;
    const size_t root = text.find("<svg");
    svg._rootEnd = text.find('>', root);
    // One check for all three searches: without "<svg" or ">" the position is npos, and a search
    // from there finds nothing either.
    if (text.find("</svg>", svg._rootEnd) == text.npos) return std::nullopt;
    const std::string_view tag = std::string_view(text).substr(root, svg._rootEnd - root);
    ReadNumbers(tag, "viewBox=", {&svg._view.x, &svg._view.y, &svg._view.width, &svg._view.height});
    // The view gives the size unless width or height say otherwise: a viewBox of 0 0 24 24 with
    // width="48" alone makes 48 x 24. Without a usable view, the size becomes the view further
    // down.
    svg._size = svg._view.Size();
    ReadNumbers(tag, "width=", {&svg._size.x});
    ReadNumbers(tag, "height=", {&svg._size.y});
    if (!IsSize(svg._size)) return std::nullopt;
    if (!IsSize(svg._view.Size())) svg._view = {0, 0, svg._size.x, svg._size.y};
    // Last, because the tag looks into this text.
    svg._text = std::move(text);
    return svg;
}

bool Svg::Render(Bitmap& bitmap) const {
    const fs::path path = KeptPath(bitmap.Width(), bitmap.Height());
    if (ReadKept(path, BytesOf(bitmap))) return true;
    const std::string text = Resized(bitmap.Width(), bitmap.Height());
    // The stream reads from the text without copying it, so the text must live until the stream is
    // closed.
    SDL_RWops* stream = SDL_RWFromConstMem(text.data(), int(text.size()));
    if (!stream) return false;
    const Pixels pixels = TakePixels(IMG_LoadSVG_RW(stream));
    SDL_RWclose(stream);
    if (pixels.colors.empty()) return false;
    bitmap.Write(pixels);
    Keep(path, BytesOf(bitmap));
    return true;
}

std::string Svg::KeptPath(int32_t width, int32_t height) const {
    return Content::InProject(fmt::format("build/rasters/{:016x}-{}x{}", HashOf(_text), width, height));
}

// Of an attribute that is there twice, the rasteriser takes the later.
std::string Svg::Resized(int32_t width, int32_t height) const {
    // Added just before the ">", these come after the tag's own attributes and so prevail. Without
    // an aspect ratio to preserve, the view fills both directions, even at 96 x 20 for a square
    // picture.
    return std::string(_text).insert(
        _rootEnd, fmt::format(R"( width="{}" height="{}" viewBox="{} {} {} {}" preserveAspectRatio="none")", width,
                              height, _view.x, _view.y, _view.width, _view.height));
}

}  // namespace detail
