/*
 * Turns PNG and JPEG bytes into Pixels and Pixels into PNG bytes, with SDL_image as the codec.
 * Incoming bytes first pass a look at their header, which finds the format and the claimed size;
 * after that the decoder runs, and TakePixels copies its surface into rows without gaps and frees
 * it. Saving encodes in memory first, so a picture that can't be encoded leaves no file behind.
 * Failure shows as empty Pixels, an empty string or false.
 */
#include "engine/draw/Png.h"

#include <cstdio>
#include <cstring>

#include <SDL_image.h>

#include "engine/draw/Bitmap.h"

namespace detail {
namespace {

constexpr int64_t kMostPixels = 4096 * 4096;

/// Highest byte first; 0 beyond the end.
int64_t NumberAt(std::string_view bytes, size_t first, size_t length) {
    if (first + length > bytes.size()) return 0;
    int64_t number = 0;
    for (const unsigned char byte : bytes.substr(first, length)) number = number << 8 | byte;
    return number;
}

// The sides come as 64 bits and are bounded before they are multiplied, so the product can't
// overflow. A header that ends early reads as 0 and fails here too.
bool IsPossible(int64_t width, int64_t height) {
    return std::min(width, height) > 0 && std::max(width, height) <= Bitmap::kLongestSide &&
           width * height <= kMostPixels;
}

// A few bytes can claim gigabytes, so the size is read before the decoder sees them.
bool IsPossiblePng(std::string_view bytes) {
    // A PNG has 8 bytes of signature and 4 of length before "IHDR", hence 12; width and height
    // follow it.
    return bytes.starts_with("\x89PNG") && bytes.find("IHDR") == 12 &&
           IsPossible(NumberAt(bytes, 16, 4), NumberAt(bytes, 20, 4));
}

bool IsPossibleJpeg(std::string_view bytes) {
    if (!bytes.starts_with("\xff\xd8")) return false;
    // Steps from segment to segment. The length counts its own two bytes but not the marker's: a
    // segment at 2 with length 16 leads to 2 + 2 + 16 = 20. Even a length of 0 moves on by 2, and
    // beyond the end NumberAt gives 0, so the loop ends.
    for (size_t at = 2; NumberAt(bytes, at, 1) == 0xff; at += 2 + size_t(NumberAt(bytes, at + 2, 2))) {
        const int64_t marker = NumberAt(bytes, at + 1, 1);
        // A frame header holds the height before the width, after two bytes of length and one of
        // precision.
        if (marker >= 0xc0 && marker <= 0xc2) return IsPossible(NumberAt(bytes, at + 7, 2), NumberAt(bytes, at + 5, 2));
        const bool isTableOrNote =
            marker == 0xc4 || marker == 0xdb || marker == 0xdd || (marker >= 0xe0 && marker < 0xff);
        if (!isTableOrNote) return false;
    }
    return false;
}

}  // namespace

Pixels DecodePngOrJpeg(std::string_view bytes) {
    const bool isPng = IsPossiblePng(bytes);
    if (!isPng && !IsPossibleJpeg(bytes)) return {};
    SDL_RWops* stream = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    if (!stream) return {};
    SDL_Surface* surface = isPng ? IMG_LoadPNG_RW(stream) : IMG_LoadJPG_RW(stream);
    SDL_RWclose(stream);
    return TakePixels(surface);
}

std::string EncodePng(const Pixels& pixels) {
    if (pixels.colors.empty()) return {};
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<Rgba*>(pixels.colors.data()), pixels.width, pixels.height, 32,
                                           pixels.width * 4, SDL_PIXELFORMAT_RGBA32);
    constexpr size_t kHeaders = 4096;
    // SDL can't enlarge this memory, so it must suffice from the start: 100 x 100 pixels get 50000
    // + 100 + 4096 bytes, where the raw rows with their filter bytes take 40100.
    std::string bytes(pixels.colors.size() * 5 + size_t(pixels.height) + kHeaders, '\0');  // more than it can take
    SDL_RWops* stream = SDL_RWFromMem(bytes.data(), int(bytes.size()));
    const bool isWritten = surface && stream && IMG_SavePNG_RW(surface, stream, 0) == 0;
    bytes.resize(isWritten ? size_t(SDL_RWtell(stream)) : 0);
    if (stream) SDL_RWclose(stream);
    SDL_FreeSurface(surface);
    return bytes;
}

bool SavePng(const Pixels& pixels, const std::string& path) {
    const std::string bytes = EncodePng(pixels);
    std::FILE* file = bytes.empty() ? nullptr : std::fopen(path.c_str(), "wb");
    if (!file) return false;
    const bool isWritten = std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
    // Closing writes out what is still buffered and can fail as well. It stands first so that the
    // file is closed even after a short write.
    return std::fclose(file) == 0 && isWritten;
}

Pixels TakePixels(SDL_Surface* surface) {
    SDL_Surface* plain = surface ? SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
    SDL_FreeSurface(surface);
    if (!plain) return {};
    const auto width = size_t(plain->w), height = size_t(plain->h);
    Pixels pixels{plain->w, plain->h, std::vector<Rgba>(width * height)};
    for (size_t y = 0; y < height; ++y) {
        // SDL may pad its rows, so the pitch can exceed four bytes per pixel of width, and each
        // row is copied on its own.
        const char* row = static_cast<const char*>(plain->pixels) + y * size_t(plain->pitch);
        std::memcpy(pixels.colors.data() + y * width, row, width * sizeof(Rgba));
    }
    SDL_FreeSurface(plain);
    return pixels;
}

}  // namespace detail
