#include "engine/draw/Renderer.h"

#include <SDL_render.h>

namespace detail {
namespace {

constexpr uint32_t kFramesKept = 120;

SDL_BlendMode MultipliedBlending() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                      SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

SDL_Rect RectOf(Box box) { return {box.left, box.top, box.Width(), box.Height()}; }

/// The two ends of a part in its texture. Half a pixel is given up towards neighbours, or they would shine in.
std::pair<float, float> EndsOf(int32_t first, int32_t end, int32_t whole) {
    return {(float(first) + (first > 0 ? 0.5f : 0)) / float(whole),
            (float(end) - (end < whole ? 0.5f : 0)) / float(whole)};
}

}  // namespace

Renderer::Renderer(SDL_Renderer* owned)
    : _renderer(owned), _takesMultipliedAlpha(SDL_SetRenderDrawBlendMode(owned, MultipliedBlending()) == 0) {
    SDL_SetRenderDrawBlendMode(_renderer, SDL_BLENDMODE_BLEND);
}

Renderer::~Renderer() { SDL_DestroyRenderer(_renderer); }

void Renderer::Render(std::span<const Command> commands) {
    if (++_frame % kFramesKept == 0) FreeUnusedFor(kFramesKept);
    SDL_SetRenderDrawColor(_renderer, 0, 0, 0, 255);
    SDL_RenderClear(_renderer);
    for (const Command& command : commands) {
        command.kind == Command::Kind::Fill ? RenderFill(command) : RenderPicture(command);
    }
    SDL_RenderFlush(_renderer);
}

void Renderer::Present() { SDL_RenderPresent(_renderer); }

void Renderer::ForgetTextures() { FreeUnusedFor(0); }

void Renderer::RenderFill(const Command& command) {
    const SDL_Rect place = RectOf(command.bounds);
    SDL_SetRenderDrawColor(_renderer, command.color.r, command.color.g, command.color.b, command.color.a);
    SDL_RenderFillRect(_renderer, &place);
}

void Renderer::RenderPicture(const Command& command) {
    Textures& textures = _textures[command.serial];
    textures.lastUse = _frame;
    if (!textures.plain) textures.plain = MakeTexture(command.bitmap->Finish(), false);
    const auto rest = uint8_t(255 - command.flash);
    const uint8_t dimming = _takesMultipliedAlpha ? command.color.a : 255;
    RenderTexture(textures.plain, command, command.color * Rgba{rest, rest, rest} * Rgba{dimming, dimming, dimming});
    if (command.flash == 0) return;
    if (!textures.white) textures.white = MakeTexture(*command.bitmap, true);
    RenderTexture(textures.white, command, Rgba{.a = command.color.a} * Rgba{.a = uint8_t(command.flash)});
}

void Renderer::RenderTexture(SDL_Texture* texture, const Command& command, Rgba color) {
    if (!texture) return;
    const Box part = command.part;
    if (command.kind == Command::Kind::Copy) {
        const Box seen =
            command.bounds.Moved(part.left - int32_t(command.origin.x), part.top - int32_t(command.origin.y));
        const SDL_Rect from = RectOf(seen), to = RectOf(command.bounds);
        SDL_SetTextureColorMod(texture, color.r, color.g, color.b);
        SDL_SetTextureAlphaMod(texture, color.a);
        SDL_RenderCopy(_renderer, texture, &from, &to);
        return;
    }
    const auto [left, right] = EndsOf(part.left, part.right, command.bitmap->Width());
    const auto [top, bottom] = EndsOf(part.top, part.bottom, command.bitmap->Height());
    const auto corner = [&](Vector2 away, float u, float v) {
        const Vector2 place = command.origin + away;
        return SDL_Vertex{{place.x, place.y}, {color.r, color.g, color.b, color.a}, {u, v}};
    };
    const SDL_Vertex corners[] = {corner({}, left, top), corner(command.across, right, top),
                                  corner(command.across + command.down, right, bottom),
                                  corner(command.down, left, bottom)};
    constexpr int kTriangles[] = {0, 1, 2, 0, 2, 3};
    const SDL_Rect clip = RectOf(command.bounds);
    if (command.isClipped) SDL_RenderSetClipRect(_renderer, &clip);
    SDL_RenderGeometry(_renderer, texture, corners, 4, kTriangles, 6);
    if (command.isClipped) SDL_RenderSetClipRect(_renderer, nullptr);
}

SDL_Texture* Renderer::MakeTexture(const Bitmap& bitmap, bool isWhite) const {
    const bool isAsItIs = _takesMultipliedAlpha && !isWhite;
    SDL_Texture* texture = SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC,
                                             bitmap.Width(), bitmap.Height());
    if (!texture) return nullptr;
    std::vector<Pixel> changed;
    if (!isAsItIs) changed.assign(bitmap.Row(0), bitmap.Row(bitmap.Height()));
    for (Pixel& pixel : changed) {
        const Rgba color = isWhite ? Rgba{} : ColorOf(pixel);
        pixel = (pixel & 0xff000000) | Pixel(color.r << 16 | color.g << 8 | color.b);
    }
    SDL_UpdateTexture(texture, nullptr, isAsItIs ? bitmap.Row(0) : changed.data(), bitmap.Stride() * 4);
    SDL_SetTextureBlendMode(texture, isWhite    ? SDL_BLENDMODE_ADD
                                     : isAsItIs ? MultipliedBlending()
                                                : SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return texture;
}

void Renderer::FreeUnusedFor(uint32_t frames) {
    std::erase_if(_textures, [&](const auto& entry) {
        const Textures& textures = entry.second;
        if (_frame - textures.lastUse < frames) return false;
        if (textures.plain) SDL_DestroyTexture(textures.plain);
        if (textures.white) SDL_DestroyTexture(textures.white);
        return true;
    });
}

}  // namespace detail
