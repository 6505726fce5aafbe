#include <cstdlib>

#include "engine/World.h"
#include "engine/content/Content.h"
#include "fuzz/Fuzz.h"
#include "tests/engine/templates/Stalls.h"

// Up to a zero byte the input is the text that is built, behind it the text of a class.
FUZZ(Template) {
    Log::SetEnabled(false);
    const std::vector<std::string_view> texts = Split(input, std::string_view("\0", 1));
    Content::Reset();
    for (const char* folder : {"build/made/builtin", "content/builtin"}) Content::Unmount(Content::InProject(folder));
    if (texts.size() > 1) Content::Put("templates/Stall.txt", std::string(texts[1]));

    const World world;
    try {
        BuildObject(texts[0]);
    } catch (const TemplateError&) {
        if (ObjectTree::Top().ChildCount() > 0) std::abort();
    }
}
