#pragma once

// For widgets that a template may leave out: each of these skips one that isn't there.

#include "client/ui/framework/Show.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

inline void Write(const Ref<Label>& label, std::string text) {
    if (label) label->text = std::move(text);
}
inline void Draw(const Ref<Image>& image, std::string_view picture) {
    if (image) image->picture = picture;
}
inline void Apply(const Ref<CompGUIStateGroup>& look, std::string_view state) {
    if (look) look->Apply(state);
}
