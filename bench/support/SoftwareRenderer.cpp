/*
 * Draws the current frame's list of commands once more, with SDL's software renderer on a surface
 * in memory.
 */
#include "bench/support/SoftwareRenderer.h"

#include <SDL_render.h>

#include "engine/draw/Display.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Renderer.h"

// The members are initialized in the order of their declaration, and each needs the one before it.
SoftwareRenderer::SoftwareRenderer()
    : _screen(SDL_CreateRGBSurfaceWithFormat(0, int(Draw::ScreenSize().x), int(Draw::ScreenSize().y), 32,
                                             SDL_PIXELFORMAT_XRGB8888)),
      _handle(SDL_CreateSoftwareRenderer(_screen)),
      _renderer(std::make_unique<detail::Renderer>(_handle)) {}

SoftwareRenderer::~SoftwareRenderer() {
    _renderer.reset();
    SDL_FreeSurface(_screen);
}

void SoftwareRenderer::Replay() { _renderer->Render(detail::CommandsOfFrame()); }
