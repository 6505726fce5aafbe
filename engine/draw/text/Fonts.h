#pragma once

#include <optional>
#include <span>

#include "engine/draw/TextStyle.h"
#include "engine/draw/text/Font.h"

namespace detail {

/// Knows which font writes what, and opens each when it is first needed.
class Fonts {
public:
    /// Those of the present content and language. Whoever keeps a Font keeps these.
    static std::shared_ptr<Fonts> Current();
    /// True if that changes a font.
    static bool SetLanguage(std::string_view code);

    /// The font of each unit. A run of one script takes the first font of its chain that has all its letters.
    /// What no font has is changed to U+FFFD; null only if there are no fonts at all.
    std::vector<Font*> Choose(std::u16string& units, Face face);
    /// The one for digits and signs.
    Font* Main(Face face);

    enum class Id : uint8_t;

private:
    Font* Get(Id id);
    Font* FirstWith(std::span<const Id> chain, std::span<const char32_t> letters);
    Font* ForLetter(char32_t letter, Font* likely, Face face);

    std::array<std::optional<std::unique_ptr<Font>>, 10> _fonts;
    uint32_t _revision = 0;
    int32_t _hanIndex = 0;
};

}  // namespace detail
