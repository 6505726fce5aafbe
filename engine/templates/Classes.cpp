/*
 * Works out which component classes one object gets. Adding a class also adds the text of that
 * name, whose lines can name more classes, so Add, AddText and AddNamedBy call each other until
 * nothing new turns up. A name that is no class but has a text is a piece: it brings its lines and
 * the classes in them, without an entry of its own.
 */
#include "engine/templates/Classes.h"

#include <algorithm>

namespace detail::templates {

namespace {

const ComponentClass& ClassCalled(std::string_view name, const Where& where, const Texts* texts = nullptr) {
    if (const ComponentClass* found = ComponentClass::Find(name)) return *found;
    std::vector<std::string_view> known = texts ? texts->Names() : std::vector<std::string_view>();
    for (const ComponentClass* one : ComponentClass::All()) known.push_back(one->Name());
    where.Fail("there is no class {}{}", name, Suggest(name, known, ": its source needs a COMPONENT line"));
}

}  // namespace

Classes::Classes(GameObject& object, Outline& outline, Texts& texts, Uses& uses)
    : _object(object), _outline(outline), _texts(texts), _uses(uses) {
    // A copy, since adding texts changes the outline. Pieces are taken from the last mention back
    // to the second; those of the first have their turn in the loop below.
    const std::vector<Mention> mentions = outline.mentions;
    // A piece that a line further out names lies over the texts of the classes that this object has by itself.
    for (size_t outer = mentions.size(); outer > 1; --outer) AddPiecesOf(*mentions[outer - 1].line);
    for (const Mention& mention : mentions) AddNamedBy(*mention.line);
}

void Classes::AddText(const Line& top) {
    // Ends the circle when texts name each other or themselves; for that, BeginAs must come before
    // AddNamedBy.
    if (std::ranges::count(_outline.mentions, &top, &Mention::line) > 0) return;
    _outline.BeginAs(top, _uses.Add(_object));
    AddNamedBy(top);
}

void Classes::Require(const ComponentClass& required, const Where& where) {
    const auto fits = [&](const Entry& entry) { return entry.one->IsA(required); };
    if (std::ranges::none_of(_entries, fits)) Add({&required, &where});
    const auto entry = std::ranges::find_if(_entries, fits);
    // The others keep their order: A, B, C with C required becomes C, A, B.
    std::rotate(_entries.begin(), entry, entry + 1);
}

bool Classes::HasEvents() const {
    const auto isEvent = [](const Field& field) { return field.type->kind == Type::Kind::Event; };
    return std::ranges::any_of(
        _entries, [&](const Entry& entry) { return std::ranges::any_of(entry.one->Fields().fields, isEvent); });
}

const Line* Classes::FindPiece(std::string_view name) const {
    return ComponentClass::Find(name) ? nullptr : _texts.Find(name);
}

void Classes::AddPiecesOf(const Line& line) {
    for (const auto& [name, isOff] : line.classes) {
        if (const Line* piece = FindPiece(name)) AddText(*piece);
    }
}

void Classes::AddNamedBy(const Line& line) {
    const ComponentClass* byName = line.place[0].isQuoted ? nullptr : ComponentClass::Find(line.Name());
    if (byName) Add({byName, &line.where});
    for (const auto& [name, isOff] : line.classes) {
        const Line* piece = FindPiece(name);
        piece ? AddText(*piece) : Add({&ClassCalled(name, line.where, &_texts), &line.where, isOff});
    }
}

// A class and its subclass are one component.
void Classes::Add(const Entry& entry) {
    const auto kin = std::ranges::find_if(
        _entries, [&](const Entry& present) { return present.one->IsA(*entry.one) || entry.one->IsA(*present.one); });
    if (kin == _entries.end()) {
        _entries.push_back(entry);
    } else {
        // The subclass wins whichever is named first, and one isOff is enough for the merged
        // entry.
        if (entry.one->IsA(*kin->one)) kin->one = entry.one;
        kin->isOff |= entry.isOff;
    }
    // Comes last, because the text can add entries and so leave `kin` dangling.
    if (const Line* text = _texts.Find(entry.one->Name())) AddText(*text);
}

const ComponentClass& ButtonClass(const Where& where) { return ClassCalled("Button", where); }

}  // namespace detail::templates
