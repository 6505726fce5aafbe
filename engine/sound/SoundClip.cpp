#include "engine/sound/SoundClip.h"

#include <map>

#include <fmt/core.h>

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/sound/SoundReader.h"

namespace {

constexpr double kSilence = 0.1;  // seconds

std::map<std::string, SoundClip, std::less<>>& LoadedClips() {
    static std::map<std::string, SoundClip, std::less<>> clips;
    static ContentWatch content;
    if (content.HasChanged()) clips.clear();
    return clips;
}

}  // namespace

struct SoundClip::File {
    std::string name, bytes;
    double length = kSilence;
};

SoundClip::SoundClip(std::string name, std::string bytes) {
    File file{std::move(name)};
    if (const auto reader = detail::SoundReader::Open(bytes)) {
        file.length = double(reader->SampleCount()) / reader->Rate();
    } else {
        Log::Warning(fmt::format("[Sound] {} is {}", file.name, bytes.empty() ? "missing" : "broken"));
        bytes.clear();
    }
    file.bytes = std::move(bytes);
    _file = std::make_shared<File>(std::move(file));
}

SoundClip SoundClip::Load(std::string_view name) {
    auto& clips = LoadedClips();
    if (const auto found = clips.find(name); found != clips.end()) return found->second;
    const SoundClip clip(std::string(name), Content::Read(fmt::format("sounds/{}", name)).value_or(""));
    clips.emplace(name, clip);
    return clip;
}

std::string_view SoundClip::Name() const { return _file ? _file->name : std::string_view(); }
double SoundClip::Length() const { return _file ? _file->length : 0; }
std::string_view SoundClip::Bytes() const { return _file ? _file->bytes : std::string_view(); }

bool SoundClip::Parse(std::string_view name, SoundClip& clip) {
    clip = name.empty() ? SoundClip() : Load(name);
    return true;
}
