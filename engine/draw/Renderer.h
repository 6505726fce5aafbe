#pragma once

#include <unordered_map>

#include "engine/draw/DrawList.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace detail {

/// Draws a list through one of SDL's renderers, and keeps textures of the pictures that are in use.
class Renderer {
public:
    explicit Renderer(SDL_Renderer* owned);
    Renderer(const Renderer&) = delete;
    ~Renderer();

    /// The whole list, on a black ground.
    void Render(std::span<const Command> commands);
    void Present();
    /// For a graphics processor that has lost them.
    void ForgetTextures();

private:
    struct Textures {
        SDL_Texture* plain = nullptr;
        SDL_Texture* white = nullptr;  // its outline, which a flash adds
        uint32_t lastUse = 0;
    };

    void RenderFill(const Command& command);
    void RenderPicture(const Command& command);
    void RenderTexture(SDL_Texture* texture, const Command& command, Rgba color);
    SDL_Texture* MakeTexture(const Bitmap& bitmap, bool isWhite) const;
    void FreeUnusedFor(uint32_t frames);

    SDL_Renderer* _renderer;
    bool _takesMultipliedAlpha;                        // the software renderer does not
    std::unordered_map<uint32_t, Textures> _textures;  // by the serial of their picture
    uint32_t _frame = 0;
};

}  // namespace detail
