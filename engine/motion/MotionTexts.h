#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

namespace detail {

struct ClipText;
class EffectText;
class Rig;

/// What has been read of the content: once, and again after the content has changed. Nothing here is null.
struct MotionTexts {
    /// clips/NAME.txt; an empty text when there is none.
    static std::shared_ptr<const ClipText> Clips(std::string_view name);
    /// figures/NAME; a missing one is logged and replaced.
    static std::shared_ptr<const Rig> Figure(std::string_view name);
    static void FreeUnusedAtlases();  // of all figures
    /// fx/effects.txt
    static std::shared_ptr<const EffectText> Effects();

    /// Effects take their looks in turn.
    static uint32_t NextLook();
    /// At the end of the World.
    static void Forget();
};

}  // namespace detail
