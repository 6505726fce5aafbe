#pragma once

#include <optional>
#include <span>

#include "engine/draw/Picture.h"
#include "engine/motion/ClipText.h"
#include "engine/objects/Time.h"

namespace detail {

/// A folder of figures/: its parts, and their pictures.
class Rig {
public:
    static constexpr size_t kMostParts = 96;
    static constexpr int32_t kRoot = -1;

    struct Part {
        std::string name, picture;
        PartKey key;      // of the tracks that it follows
        float delay = 0;  // seconds by which a copy follows them later
        int32_t parent = kRoot;
        Vector2 pivot;
        Rect place;
        bool isHidden = false;
    };

    /// A broken text gives a replacement.
    static Rig Parse(std::string_view text, const std::string& folder);
    /// Of one part, which is the icon that the name speaks of.
    static Rig Replacement(std::string_view name);

    Rig() = default;
    Rig(Rig&&) = default;
    ~Rig();

    std::string weight;
    float size = 1;
    std::vector<Part> parts;            // in drawing order
    std::vector<int32_t> parentsFirst;  // their numbers
    std::shared_ptr<const ClipText> ownClips;
    float height = 0, reach = 0, footWidth = 0;  // units, without `size`; nothing is further from its feet than `reach`

    /// None when it has no such part.
    std::optional<int32_t> Find(std::string_view part) const;
    /// One for each part, all of them pieces of one picture. Good until the next call.
    std::span<const Picture> PicturesFor(float pixelsPerUnit) const;
    /// Those that have not been drawn for a minute or so.
    void FreeUnusedAtlases() const;

private:
    struct Atlas {
        float pixelsPerUnit;
        Picture whole;
        std::vector<Picture> parts;
        int lastFrame = Time::Frame();
    };

    void Measure();
    Atlas MakeAtlas(float pixelsPerUnit) const;

    mutable std::vector<Atlas> _atlases;
};

}  // namespace detail
