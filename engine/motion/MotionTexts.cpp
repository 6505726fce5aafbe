/*
 * Reads clip, figure and effect texts at the first request and hands out shared pointers to what
 * was parsed, with one shelf for each kind. A lookup first empties its shelf if the content has
 * changed, then reads only what is not there. The shelves lie in one global, which Forget
 * replaces; a caller that still holds a pointer keeps its old text alive.
 */
#include "engine/motion/MotionTexts.h"

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/motion/EffectText.h"
#include "engine/motion/Rig.h"

namespace detail {
namespace {

template <class T> class Shelf {
public:
    std::shared_ptr<const T> Find(std::string_view name, T (*read)(const std::string& name)) {
        if (_content.HasChanged()) _read.clear();
        if (const auto found = _read.find(name); found != _read.end()) return found->second;
        // The right side is evaluated before the entry is made, so a read that throws leaves no
        // null behind.
        return _read[std::string(name)] = std::make_shared<T>(read(std::string(name)));
    }

    const auto& All() const { return _read; }

private:
    std::map<std::string, std::shared_ptr<const T>, std::less<>> _read;
    ContentWatch _content;
};

struct Shelves {
    Shelf<ClipText> clips;
    Shelf<Rig> figures;
    Shelf<EffectText> effects;
    uint32_t looks = 0;
};

// Its destructor does not run at exit, so what it holds is let go by Forget.
[[clang::no_destroy]] Shelves shelves;

template <class Text> Text ReadText(const std::string& path) {
    return Text::Parse(Content::Read(path).value_or(""), path);
}

ClipText ReadClips(const std::string& name) { return ReadText<ClipText>("clips/" + name + ".txt"); }

Rig ReadFigure(const std::string& name) {
    const std::string folder = "figures/" + name;
    const std::optional<std::string> text = Content::Read(folder + "/figure.txt");
    if (!text) Log::Warning(folder + "/figure.txt is missing");
    Rig rig = text ? Rig::Parse(*text, folder) : Rig::Replacement(name);
    // The figure's own clips are read along with it, so both are renewed together when the shelf
    // is emptied.
    rig.ownClips = std::make_shared<ClipText>(ReadText<ClipText>(folder + "/clips.txt"));
    return rig;
}

}  // namespace

std::shared_ptr<const ClipText> MotionTexts::Clips(std::string_view name) {
    return shelves.clips.Find(name, ReadClips);
}

std::shared_ptr<const Rig> MotionTexts::Figure(std::string_view name) { return shelves.figures.Find(name, ReadFigure); }

void MotionTexts::FreeUnusedAtlases() {
    for (const auto& [name, rig] : shelves.figures.All()) rig->FreeUnusedAtlases();
}

std::shared_ptr<const EffectText> MotionTexts::Effects() {
    return shelves.effects.Find("fx/effects.txt", ReadText<EffectText>);
}

uint32_t MotionTexts::NextLook() { return shelves.looks++; }

void MotionTexts::Forget() { shelves = {}; }

}  // namespace detail
