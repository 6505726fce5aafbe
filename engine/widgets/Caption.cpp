#include "engine/widgets/Caption.h"

#include <algorithm>
#include <cctype>

#include "engine/draw/IconFor.h"
#include "engine/values/Unicode.h"

namespace {

constexpr std::string_view kSilentWords[] = {"btn",   "button",   "txt",   "text",   "label",  "img",    "image",
                                             "obj",   "object",   "list",  "comp",   "gui",    "ui",     "pop",
                                             "popup", "m",        "tmp",   "toggle", "slider", "gauge",  "input",
                                             "field", "dropdown", "group", "root",   "ob",     "window", "prefab"};

constexpr std::pair<std::string_view, std::string_view> kSpellings[] = {
    {"comfirm", "Confirm"}, {"cancle", "Cancel"}, {"recive", "Receive"}, {"frend", "Friend"}, {"ok", "OK"}};

}  // namespace

std::string CaptionFor(std::string_view name) {
    std::string caption;
    for (const std::string_view word : WordsOfName(name)) {
        const std::string small = ToLower(word);
        if (std::ranges::count(kSilentWords, small) > 0) continue;
        if (!caption.empty()) caption += ' ';
        const size_t first = caption.size();
        const auto mended = std::ranges::find(kSpellings, small, [](const auto& pair) { return pair.first; });
        caption += mended != std::end(kSpellings) ? mended->second : word;
        caption[first] = char(std::toupper(static_cast<unsigned char>(caption[first])));
    }
    return caption;
}
