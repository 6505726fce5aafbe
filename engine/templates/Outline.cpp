/*
 * Builds the tree of objects that a text describes and lays an inner text under it. Of turns a
 * Line into an Outline with one child per counted object; BeginAs builds such a tree for the inner
 * text and merges the old one into it. Merge goes down both trees, matching children by name.
 * Mentions keep pointers to the Line and the Use, so both must outlive the Outline.
 */
#include "engine/templates/Outline.h"

#include <algorithm>
#include <utility>

namespace detail::templates {

namespace {

// Holds parent and index, not a pointer to the child, because Recount inserts into and erases from
// the vector that the child lies in.
struct Match {
    Outline* parent;
    size_t index;

    Outline& Object() const { return parent->children[index]; }
    auto Position() const { return parent->children.begin() + ptrdiff_t(index); }
};

/// The nearest objects of this name that the text has.
std::vector<Match> FindIn(Outline& top, const Use& text, std::string_view name) {
    std::vector<Match> matches;
    for (std::vector<Outline*> level{&top}; matches.empty() && !level.empty();) {
        for (Outline* parent : std::exchange(level, {})) {
            for (size_t i = 0; i < parent->children.size(); ++i) {
                Outline& child = parent->children[i];
                // The front mention is the innermost. A child whose front mention comes from
                // another text is passed over, together with all below it.
                if (child.mentions.front().use != &text) continue;
                if (child.name == name) matches.push_back({parent, i});
                level.push_back(&child);
            }
        }
    }
    return matches;
}

/// More objects begin like the last one; of fewer, the last ones go.
void Recount(std::vector<Match>& matches, size_t count) {
    while (matches.size() < count) {
        const Match last = matches.back();
        last.parent->children.insert(last.Position() + 1, Outline(last.Object()));
        matches.push_back({last.parent, last.index + 1});
    }
    // From the back, so that the indices of the remaining matches stay right.
    for (; matches.size() > count; matches.pop_back()) matches.back().parent->children.erase(matches.back().Position());
}

void Merge(Outline& inner, const Use& text, const Outline& outer);

/// One line without a count speaks of all that match; several objects are paired with them in order.
void MergeNamesakes(std::vector<Match> matches, const Use& text, std::span<const Outline* const> namesakes) {
    const auto hasCount = [](const Mention& mention) { return mention.line->count.has_value(); };
    const bool isCounted = std::ranges::any_of(namesakes[0]->mentions, hasCount);
    // With three matches, two uncounted namesakes leave the third alone, while a count of 2
    // removes it.
    if (isCounted || namesakes.size() > matches.size()) Recount(matches, namesakes.size());
    const bool isForAll = namesakes.size() == 1;
    for (size_t i = 0; i < (isForAll ? matches.size() : namesakes.size()); ++i) {
        Merge(matches[i].Object(), text, *namesakes[isForAll ? 0 : i]);
    }
}

void Merge(Outline& inner, const Use& text, const Outline& outer) {
    inner.mentions.insert(inner.mentions.end(), outer.mentions.begin(), outer.mentions.end());
    std::vector<std::string_view> merged;
    for (const Outline& child : outer.children) {
        if (std::ranges::count(merged, child.name) > 0) continue;
        std::vector<Match> matches = FindIn(inner, text, child.name);
        if (matches.empty()) {
            // The copy keeps the outer use in front, so FindIn skips it and a second namesake is
            // added beside it.
            inner.children.push_back(child);
            continue;
        }
        std::vector<const Outline*> namesakes;
        for (const Outline& other : outer.children) {
            if (other.name == child.name) namesakes.push_back(&other);
        }
        MergeNamesakes(std::move(matches), text, namesakes);
        merged.push_back(child.name);
    }
}

}  // namespace

Outline Outline::Of(const Line& line, const Use& use) {
    Outline outline{line.Name(), {{&line, &use}}};
    for (const Line& below : line.below) {
        if (below.kind != Line::Kind::Object) continue;
        outline.children.insert(outline.children.end(), below.count.value_or(1), Of(below, use));
    }
    return outline;
}

void Outline::BeginAs(const Line& top, const Use& use) {
    Outline inner = Of(top, use);
    inner.name = name;
    Merge(inner, use, *this);
    *this = std::move(inner);
}

}  // namespace detail::templates
