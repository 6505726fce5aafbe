#include "client/ui/framework/lists/CompElementGroup.h"

#include <algorithm>

#include "client/ui/framework/Show.h"

COMPONENT(CompElementGroup);

void CompElementGroup::OnAwake() {
    if (std::ranges::find(element_List, template_) == element_List.end()) Hide(template_);
}

void CompElementGroup::ForgetDestroyed() {
    std::erase_if(element_List, [](const Ref<GameObject>& element) { return !element; });
}

int32_t CompElementGroup::ElementCount() const {
    return int32_t(std::ranges::count_if(element_List, [](const Ref<GameObject>& element) { return bool(element); }));
}

void CompElementGroup::ShowItems(std::unique_ptr<AnyItems> items) {
    const std::shared_ptr<const AnyItems> shown = _items = std::move(items);
    const Elements elements = Get_Element_List(shown->Count(), false, true);
    for (size_t i = 0; i < elements.size() && _items == shown; ++i) {
        if (elements[i]) shown->FillRow(*elements[i], int32_t(i));
    }
}

int32_t CompElementGroup::IndexOf(const GameObject& inRow) const {
    const auto found = std::ranges::find_if(
        element_List, [&](const Ref<GameObject>& element) { return element && inRow.IsWithin(*element); });
    return found != element_List.end() ? int32_t(found - element_List.begin()) : -1;
}

Ref<GameObject> CompElementGroup::Add(bool isActive) {
    if (!template_) return {};
    ForgetDestroyed();
    const Ref<GameObject> element = Instantiate(template_, Object());
    element->SetActive(isActive);
    const int32_t index = int32_t(element_List.size());
    for (const Ref<IIndexer>& indexer : element->GetComponents<IIndexer>()) indexer->SetIndex(index);
    if (isSiblingFirst) element->SetSiblingIndex(index);
    element_List.push_back(element);
    return element;
}

CompElementGroup::Elements CompElementGroup::CreateIfNotEnough(int32_t count, bool isActive) {
    Elements made;
    for (int32_t index = ElementCount(); index < count && template_; ++index) made.push_back(Add(isActive));
    return made;
}

Ref<GameObject> CompElementGroup::Get_Element(int32_t index, bool isActive) {
    ForgetDestroyed();
    if (index >= std::ssize(element_List)) return Add(isActive);
    const Ref<GameObject> element = element_List.at(size_t(index));
    element->SetActive(isActive);
    return element;
}

CompElementGroup::Elements CompElementGroup::Get_Element_List(bool includeDeactive) const {
    Elements elements = element_List;
    std::erase_if(elements, [&](const Ref<GameObject>& one) { return !one || !(includeDeactive || one->IsActive()); });
    return elements;
}

CompElementGroup::Elements CompElementGroup::Get_Element_List(int32_t needCount, bool useDestroy, bool useCreate) {
    ForgetDestroyed();
    if (useCreate) CreateIfNotEnough(needCount, true);
    Elements elements = element_List;
    const size_t needed = std::min(size_t(std::max(needCount, 0)), elements.size());
    if (useDestroy) element_List.resize(needed);
    for (size_t i = 0; i < elements.size(); ++i) {
        Show(elements[i], i < needed);
        if (useDestroy && i >= needed) Destroy(elements[i]);
    }
    elements.resize(needed);
    return elements;
}

void CompElementGroup::Clear() {
    _items.reset();
    for (const Ref<GameObject>& element : std::exchange(element_List, {})) DestroyNow(element);
}
