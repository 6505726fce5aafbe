#pragma once

#include "engine/templates/Building.h"

namespace detail::templates {

/// A template that has been built once, on the shelf. Every later building is a copy of it.
struct Model {
    Ref<GameObject> object;
    std::vector<OpenWire> openWires;

    /// Throws unless its wires find their actions below this parent, which may be null.
    void CheckBelow(const GameObject* parent) const;
};

/// All that is kept of the content's templates.
class Library {
public:
    /// A new one whenever the content has changed. Originals outlive theirs, since pools hold them.
    static Library& Present();
    static void Forget();
    /// Destroys the originals of earlier ones.
    static void DropOutdated();

    ~Library();

    bool Has(std::string_view name) const { return _texts.Has(name); }
    const Model& ModelOfText(std::string_view text);
    const Model& ModelOfScene(std::string_view name);
    /// `asker` is blamed when there is no such text.
    GameObject& Original(std::string_view name, const Where* asker = nullptr);

private:
    using Models = std::map<std::string, Model, std::less<>>;

    Model Build(const Line& top, const Line* ownText, std::string_view nameAsOriginal = {});
    static void Discard(Models& models);

    Texts _texts;
    Models _byText, _scenes;
    std::vector<std::pair<std::string, Ref<GameObject>>> _originals;  // in the order of their making
};

}  // namespace detail::templates
