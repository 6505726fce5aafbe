#include "engine/draw/Draw.h"

#include <SDL_ttf.h>

#include "bench/Bench.h"
#include "bench/support/SoftwareRenderer.h"
#include "engine/draw/Surfaces.h"

namespace {

void DrawSurface(std::string_view name, Rect place) {
    Draw::Copy(Surfaces::Load(name, int32_t(place.width), int32_t(place.height)), place);
}

/// A full window over a veiled field.
void DrawShop() {
    Draw::Copy(Draw::Load("bg/valley_far", 1280, 720), {0, 0, 1280, 720});
    Draw::Fill({0, 0, 1280, 720}, Rgba::Hex(0x2b2350).Faded(0.65f));
    DrawSurface("window", {40, 50, 1200, 630});
    for (int i = 0; i < 60; ++i) {
        const Vector2 corner{float(80 + i % 12 * 94), float(100 + i / 12 * 108)};
        DrawSurface("card", {corner.x, corner.y, 88, 100});
        Draw::Copy(Draw::Load(i % 2 ? "icon/gem" : "icon/gold", 56), {corner.x + 16, corner.y + 8, 56, 56});
        Draw::Text(std::to_string(i * 125), TextStyle::Of(TextLook::Number), corner + Vector2{44, 78});
    }
}

void DrawTurnedIcons() {
    for (int i = 0; i < 1000; ++i) {
        const Vector2 corner{float(i * 37 % 1200 + 40), float(i * 53 % 640 + 40)};
        const Vector2 across = Vector2{std::cos(float(i)), std::sin(float(i))} * 48, down{-across.y, across.x};
        Draw::Quad(Draw::Load("icon/dragon", 48), {corner, corner + across, corner + across + down, corner + down});
    }
}

void CompareWholeFilling(const Comparison& comparison, void (*draw)(), int32_t threads) {
    SoftwareRenderer limit;
    Draw::BeginFrame();
    draw();
    Filling::SetThreads(threads);
    Compare(comparison, Filling::Whole, [&] { limit.Replay(); });
}

}  // namespace

BENCH(DrawFilling) {
    CompareWholeFilling({"a window of 183 pictures, filled whole by one thread", 0.24}, DrawShop, 1);
    CompareWholeFilling({"the same by four threads", 0.24}, DrawShop, 4);
    CompareWholeFilling({"1,000 turned pictures, filled by one thread", 0.2}, DrawTurnedIcons, 1);
    CompareWholeFilling({"the same by four threads", 0.09}, DrawTurnedIcons, 4);
}

BENCH(DrawText) {
    SoftwareRenderer limit;
    TTF_Init();
    TTF_Font* font = TTF_OpenFont("/usr/share/fonts/opentype/cherrybomb/CherryBomb-Regular.otf", 20);
    int32_t value = 1'000'000;
    const auto plainly = [&] {
        SDL_Surface* letters = TTF_RenderUTF8_Blended(font, std::to_string(++value).c_str(), {255, 255, 255, 255});
        SDL_Texture* texture = SDL_CreateTextureFromSurface(limit.Handle(), letters);
        const SDL_Rect place{600, 300, letters->w, letters->h};
        SDL_RenderCopy(limit.Handle(), texture, nullptr, &place);
        SDL_DestroyTexture(texture);
        SDL_FreeSurface(letters);
    };
    const auto count = [&](TextLook look) {
        Draw::BeginFrame();
        Draw::Text(std::to_string(++value), TextStyle::Of(look), {640, 320});
        Filling::Changes();
    };
    Compare({"one text changed and filled", 3.66}, [&] { count(TextLook::Value); }, plainly);
    Compare({"the same with an ink edge", 3.66}, [&] { count(TextLook::Number); }, plainly);
    TTF_CloseFont(font);
    TTF_Quit();
}
