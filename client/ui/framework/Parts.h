#pragma once

// For widgets that a template may leave out: each of these skips one that isn't there.

#include "client/ui/framework/Show.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

inline void Write(const Ref<Label>& label, std::string text) {
    if (label) label->text = std::move(text);
}
/// An empty text hides it.
inline void WriteOrHide(const Ref<Label>& label, std::string text) {
    Show(label, !text.empty());
    Write(label, std::move(text));
}
inline void Draw(const Ref<Image>& image, std::string_view picture) {
    if (image) image->picture = picture;
}
/// Of the first places in a ranking, and hides it for all others. True when there is one.
inline bool DrawMedal(const Ref<Image>& image, const std::vector<std::string>& medals, int64_t rank) {
    const bool hasMedal = image && rank > 0 && rank <= std::ssize(medals);
    Show(image, hasMedal);
    if (hasMedal) Draw(image, medals[size_t(rank - 1)]);
    return hasMedal;
}
inline void Apply(const Ref<CompGUIStateGroup>& look, std::string_view state) {
    if (look) look->Apply(state);
}
