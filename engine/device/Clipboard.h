#pragma once

#include <string>
#include <string_view>

/// Main thread only.
struct Clipboard {
    static std::string Text();
    static void SetText(std::string_view text);
};

/// As it is, a clipboard that only this program sees. A window puts the system's in its place.
class ClipboardSource {
public:
    static ClipboardSource& Real();
    virtual ~ClipboardSource() = default;
    virtual std::string Text() { return _text; }
    virtual void SetText(std::string_view text) { _text = text; }

private:
    std::string _text;
};
