#pragma once

#include <memory>
#include <string>
#include <string_view>

/// An effect or a piece of music, or none. It holds its file as it is, which is decoded only while it is heard. Copies
/// are cheap and share the file. A missing or broken file gives a line in the log and a short silence.
class SoundClip {
public:
    SoundClip() = default;
    /// From a file that came another way than through Content.
    SoundClip(std::string name, std::string bytes);

    /// By the name of a file in sounds/, such as "1000.ogg". It is read once, until the content changes.
    static SoundClip Load(std::string_view name);

    explicit operator bool() const { return _file != nullptr; }
    bool operator==(const SoundClip& other) const { return Name() == other.Name(); }

    std::string_view Name() const;
    double Length() const;           // seconds; 0 for none
    std::string_view Bytes() const;  // empty for none and for a silence

    /// In a template a clip is its name.
    static bool Parse(std::string_view name, SoundClip& clip);
    std::string ToString() const { return std::string(Name()); }

private:
    struct File;

    std::shared_ptr<const File> _file;
};
