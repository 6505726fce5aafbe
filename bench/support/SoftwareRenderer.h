#pragma once

#include <memory>

struct SDL_Renderer;
struct SDL_Surface;

namespace detail {
class Renderer;
}

/// The limit of all filling: SDL's software renderer, with a screen of the size that `Draw` has.
class SoftwareRenderer {
public:
    SoftwareRenderer();
    ~SoftwareRenderer();

    /// Fills what has been drawn since the frame began, by SDL_RenderCopy and SDL_RenderGeometry.
    /// The first call makes the textures.
    void Replay();
    SDL_Renderer* Handle() const { return _handle; }

private:
    SDL_Surface* _screen;
    SDL_Renderer* _handle;
    std::unique_ptr<detail::Renderer> _renderer;
};
