/*
 * Builds templates on the shelf and keeps them for reuse: models by their text, scenes by name,
 * and originals by name. Present ties all of this to one revision of the content. When that
 * changes, the old library destroys its models and scenes, while its originals move to a list and
 * stay alive until DropOutdated.
 */
#include "engine/templates/Library.h"

#include "engine/content/Content.h"
#include "engine/objects/ObjectTree.h"
#include "engine/templates/Templates.h"

namespace detail::templates {

namespace {

constexpr size_t kMostModels = 2000;  // texts that code puts together might never come again

struct Kept {
    std::unique_ptr<Library> library;
    uint32_t revision = 0;                  // of the content
    std::vector<Ref<GameObject>> outdated;  // originals
};

// No destructor runs for it at the end of the program; Forget is what empties it.
[[clang::no_destroy]] constinit Kept kept;

}  // namespace

void Model::CheckBelow(const GameObject* parent) const {
    for (const auto& [source, wire] : openWires) wire->CheckBelow(*source, parent);
}

Library& Library::Present() {
    if (kept.library && kept.revision == Content::Revision()) return *kept.library;
    if (kept.library) {
        for (const auto& [name, original] : kept.library->_originals) kept.outdated.push_back(original);
    }
    kept.library = std::make_unique<Library>();
    kept.revision = Content::Revision();
    return *kept.library;
}

void Library::Forget() { kept = {}; }

void Library::DropOutdated() {
    // Must come first: if the content has changed, the originals of the library that is replaced
    // here join the list.
    Present();
    for (const Ref<GameObject>& original : std::exchange(kept.outdated, {})) DestroyNow(original);
}

Library::~Library() {
    Discard(_byText);
    Discard(_scenes);
}

const Model& Library::ModelOfText(std::string_view text) {
    if (const auto found = _byText.find(text); found != _byText.end()) return found->second;
    // Empties the whole store, so a Model that was given out before must not be used after this.
    if (_byText.size() == kMostModels) Discard(_byText);
    const Line top = ReadTopLine(text, "template");
    // A quoted name is only a name and takes nothing from a stored text that is called the same.
    const Line* ownText = top.place[0].isQuoted ? nullptr : _texts.Find(top.Name());
    return _byText.emplace(text, Build(top, ownText)).first->second;
}

const Model& Library::ModelOfScene(std::string_view name) {
    if (const auto found = _scenes.find(name); found != _scenes.end()) return found->second;
    const std::string path = fmt::format("scenes/{}.txt", name);
    const std::optional<std::string> text = Content::Read(path);
    if (!text) throw TemplateError("there is no " + path);
    return _scenes.emplace(name, Build(ReadTopLine(*text, path), nullptr)).first->second;
}

GameObject& Library::Original(std::string_view name, const Where* asker) {
    for (const auto& [itsName, original] : _originals) {
        // One that was destroyed in the meantime is passed over and built anew.
        if (itsName == name && original) return *original;
    }
    const Line* top = _texts.Find(name);
    if (!top) {
        const std::string advice = fmt::format("there is no template {}{}", name, Suggest(name, _texts.Names()));
        if (asker) asker->Fail("{}", advice);
        throw TemplateError(advice);
    }
    GameObject& original = *Build(*top, nullptr, name).object;
    original.SetActive(false);
    return original;
}

// An original is known before its values are set, so texts may refer to each other, and to themselves.
Model Library::Build(const Line& top, const Line* ownText, std::string_view nameAsOriginal) {
    const Ref<GameObject> object = GameObject::CreateAsleep(top.Name(), ObjectTree::Shelf());
    const size_t originalsBefore = _originals.size();
    if (!nameAsOriginal.empty()) _originals.emplace_back(nameAsOriginal, object);
    try {
        return {object, CarryOut(Plan(_texts, *object, top, ownText))};
    } catch (...) {
        // If A has B built and then fails, B goes too, as it may refer to A. The newest go first.
        for (; _originals.size() > originalsBefore; _originals.pop_back()) DestroyNow(_originals.back().second);
        DestroyNow(object);
        throw;
    }
}

void Library::Discard(Models& models) {
    for (const auto& [key, model] : std::exchange(models, {})) DestroyNow(model.object);
}

}  // namespace detail::templates
