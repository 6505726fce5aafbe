#include "engine/templates/Templates.h"

#include "engine/templates/Library.h"

using detail::templates::Library;

Ref<GameObject> BuildObject(std::string_view templateText, Ref<GameObject> parent) {
    const detail::templates::Model& model = Library::Present().ModelOfText(templateText);
    model.CheckBelow(parent.Get());
    return Instantiate(model.object, parent);
}

bool Templates::Has(std::string_view name) { return Library::Present().Has(name); }

Ref<GameObject> Templates::Original(std::string_view name) { return Library::Present().Original(name); }

void Templates::DropOutdated() { Library::DropOutdated(); }
