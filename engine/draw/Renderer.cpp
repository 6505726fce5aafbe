/*
 * Carries out a list of commands in their order through an SDL renderer that it owns. Fills go out
 * as plain rectangles; pictures go through textures, made on first use, found by the picture's
 * serial and stamped with the current frame so that stale ones can be freed. A copy maps whole
 * pixels one to one, while other pictures become a grid of 16 corners that may lie at any slant.
 * Whether the renderer accepts blending for multiplied alpha is found out once, and decides how
 * textures are filled, how colours are dimmed and which triangles are used. Render only draws;
 * showing the result takes a call of Present.
 */
#include "engine/draw/Renderer.h"

#include <array>

#include <SDL_render.h>

namespace detail {
namespace {

// Both the pause between two sweeps and the age at which a texture goes, so an unused one stays
// for 120 to 239 frames.
constexpr uint32_t kFramesKept = 120;

// The source is added as it is, and the ground is weakened by the source's alpha. This suits
// colours that already contain their alpha.
SDL_BlendMode MultipliedBlending() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                      SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

SDL_Rect RectOf(Box box) { return {box.left, box.top, box.Width(), box.Height()}; }

/// One of the lines by which a quad is cut: where it lies in the quad and in the texture, each from 0 to 1.
struct Cut {
    float share, inTexture;
};

/// Towards a neighbour in the texture, a part's last half pixel repeats its edge, or the neighbour would shine in.
std::array<Cut, 4> CutsOf(int32_t first, int32_t end, int32_t whole) {
    // Pixels 10 to 20 of 40 give texture places 10.5 / 40 = 0.2625 and 19.5 / 40 = 0.4875, and
    // cuts at 0, 0.05, 0.95 and 1. Both outer strips keep one texture place across their width.
    // Where the part reaches the texture's own edge, the strip has no width.
    const float before = first > 0 ? 0.5f : 0, after = end < whole ? 0.5f : 0, length = float(end - first);
    const float from = (float(first) + before) / float(whole), to = (float(end) - after) / float(whole);
    return {{{0, from}, {before / length, from}, {1 - after / length, to}, {1, to}}};
}

/// Two for each of the nine fields between four times four corners.
constexpr auto kTriangles = [] {
    std::array<int, 9 * 6> corners{};
    auto next = corners.begin();
    for (int field = 0; field < 9; ++field) {
        // Corners count row by row, four to a row. Field 4, the middle one, starts at corner 4 + 1
        // = 5 and gives the triangles 5, 6, 10 and 5, 10, 9.
        for (const int step : {0, 1, 5, 0, 5, 4}) *next++ = field / 3 * 4 + field % 3 + step;
    }
    return corners;
}();
/// For the software renderer, which mixes no neighbours.
constexpr std::array kWholeTriangles{0, 3, 15, 0, 15, 12};

}  // namespace

// Setting the blend mode is the test itself: SDL refuses one that the renderer can't do. The body
// then sets the mode that fills need, as their colours are not multiplied.
Renderer::Renderer(SDL_Renderer* owned)
    : _renderer(owned), _takesMultipliedAlpha(SDL_SetRenderDrawBlendMode(owned, MultipliedBlending()) == 0) {
    SDL_SetRenderDrawBlendMode(_renderer, SDL_BLENDMODE_BLEND);
}

// SDL frees a renderer's textures along with it, so the entries need no freeing of their own.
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

// No unsigned age is below 0, so every entry goes, and the next Render makes the textures it needs
// anew.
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
    // A flash takes from the picture what it adds in white: at 55 the colours keep 200 / 255, and
    // white adds 55 / 255. The alpha is left alone, so the picture still covers its ground.
    const auto rest = uint8_t(255 - command.flash);
    // Multiplied colours must fade together with the alpha, or a faint picture would shine: with
    // alpha 128, a tint of 200 becomes 100. Ordinary blending does this itself.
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
        // The visible bounds, moved into the texture. With the part's left at 40, the origin at
        // 100 and the bounds starting at 110, reading starts at 50, so what is cut off on screen
        // is skipped in the texture too.
        const Box seen =
            command.bounds.Moved(part.left - int32_t(command.origin.x), part.top - int32_t(command.origin.y));
        const SDL_Rect from = RectOf(seen), to = RectOf(command.bounds);
        SDL_SetTextureColorMod(texture, color.r, color.g, color.b);
        SDL_SetTextureAlphaMod(texture, color.a);
        SDL_RenderCopy(_renderer, texture, &from, &to);
        return;
    }
    std::array<SDL_Vertex, 16> corners;
    // Rows outside and columns inside, as the corner numbers of the triangles expect.
    for (auto next = corners.begin(); const Cut row : CutsOf(part.top, part.bottom, command.bitmap->Height())) {
        for (const Cut column : CutsOf(part.left, part.right, command.bitmap->Width())) {
            const Vector2 place = command.origin + command.across * column.share + command.down * row.share;
            *next++ = {{place.x, place.y}, {color.r, color.g, color.b, color.a}, {column.inTexture, row.inTexture}};
        }
    }
    const auto triangles = _takesMultipliedAlpha ? std::span<const int>(kTriangles) : kWholeTriangles;
    const SDL_Rect clip = RectOf(command.bounds);
    // The clip belongs to this command alone and is lifted again, or it would cut the following
    // ones.
    if (command.isClipped) SDL_RenderSetClipRect(_renderer, &clip);
    SDL_RenderGeometry(_renderer, texture, corners.data(), corners.size(), triangles.data(), int(triangles.size()));
    if (command.isClipped) SDL_RenderSetClipRect(_renderer, nullptr);
}

SDL_Texture* Renderer::MakeTexture(const Bitmap& bitmap, bool isWhite) const {
    const bool isAsItIs = _takesMultipliedAlpha && !isWhite;
    SDL_Texture* texture = SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC,
                                             bitmap.Width(), bitmap.Height());
    if (!texture) return nullptr;
    std::vector<Pixel> changed;
    // The copy includes whatever the stride adds to each row, so both sources can be uploaded with
    // the same pitch.
    if (!isAsItIs) changed.assign(bitmap.Row(0), bitmap.Row(bitmap.Height()));
    for (Pixel& pixel : changed) {
        // The white texture keeps nothing but the alpha, and with it the outline. Otherwise the
        // colour is stored without its alpha, which ordinary blending multiplies in itself.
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
        // Unsigned subtraction gives the right age even after the frame counter has wrapped
        // around.
        if (_frame - textures.lastUse < frames) return false;
        if (textures.plain) SDL_DestroyTexture(textures.plain);
        if (textures.white) SDL_DestroyTexture(textures.white);
        return true;
    });
}

}  // namespace detail
