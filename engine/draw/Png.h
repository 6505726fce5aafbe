#pragma once

#include <string>
#include <string_view>

#include "engine/draw/Picture.h"

struct SDL_Surface;

namespace detail {

/// Empty for other formats, and for what is damaged or too large to be a picture.
Pixels DecodePngOrJpeg(std::string_view bytes);
/// Empty for no pixels.
std::string EncodePng(const Pixels& pixels);
bool SavePng(const Pixels& pixels, const std::string& path);

/// Frees the surface. Empty for null.
Pixels TakePixels(SDL_Surface* surface);

}  // namespace detail
