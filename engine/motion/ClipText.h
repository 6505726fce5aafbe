#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace detail {

/// How a part differs from how it was drawn.
struct Pose {
    float x = 0, y = 0;  // units, right and down
    float turn = 0;      // degrees, clockwise
    float wide = 1, tall = 1, alpha = 1;

    /// Only alpha is mixed for what one of the two does not show: closed eyes would be a line halfway.
    static Pose Mix(const Pose& from, const Pose& to, float share);
    bool operator==(const Pose&) const = default;
};

/// The name of a part, made quick to compare.
struct PartKey {
    size_t hash = 0;

    static PartKey Of(std::string_view name) { return {std::hash<std::string_view>()(name)}; }
    bool operator==(const PartKey&) const = default;
};

/// What a figure's class makes of a clip.
struct Weight {
    float time = 1, motion = 1;
};

struct Track {
    struct Key {
        float second, value;
        char mark;  // how it is reached
    };

    float Pose::* channel;
    bool isWeighted;
    std::vector<Key> keys;  // at least one, in order

    float At(float second) const;
};

struct Clip {
    static constexpr size_t kMostEvents = 64;

    struct Cue {
        float second;
        std::string name;
    };
    struct Part {
        PartKey key;
        std::string name;
        std::vector<Track> tracks;
    };

    std::string name, then;
    float length = 0;
    bool loops = false;
    std::vector<Cue> events;  // in order
    std::vector<Part> parts;

    /// Channels without a track stay as they are in `rest`.
    Pose PoseAt(PartKey part, float second, float motion, Pose rest) const;
};

/// A file of clips, as content/studio/figures/README.md describes it.
struct ClipText {
    /// What `when` says. Without a second clip it is a trigger.
    struct Switch {
        float least = 1;  // the value that plays `on`; a lower one plays `off`
        std::string on, off;
    };

    std::map<std::string, std::shared_ptr<const Clip>, std::less<>> clips;
    std::string firstClip;  // as they are written
    std::map<std::string, Weight, std::less<>> weights;
    std::map<std::string, Switch, std::less<>> switches;

    /// A clip with a broken line is left out, as if nobody had made it.
    static ClipText Parse(std::string_view text, std::string_view path);
};

}  // namespace detail
