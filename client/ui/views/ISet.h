#pragma once

#include <any>

#include "engine/objects/Component.h"

/// A view that shows a datum of this type. A container hands the datum to all of them in an element, whichever they
/// are. Records and rows come as `const DataCharacter*`, assets as `SharedAsset`, and `std::any` takes whatever comes.
template <class T> class ISet {
public:
    virtual void Set(T datum) = 0;

protected:
    ~ISet() = default;
};

/// To the views on the object itself that take this type.
template <class T> void HandTo(const GameObject& object, const std::type_identity_t<T>& datum) {
    for (const Ref<ISet<T>>& view : object.GetComponents<ISet<T>>()) view->Set(datum);
}

/// `Bind<ItemInfo>(*row, reward)` reaches the views on the element's own object, not those of its children: first all
/// that take this type, then those that take any.
template <class T> void Bind(const GameObject& element, const std::type_identity_t<T>& datum) {
    HandTo<T>(element, datum);
    HandTo<std::any>(element, datum);
}

/// Element i gets datum i, as far as both go.
template <class T> void BindEach(std::span<const Ref<GameObject>> elements, const std::vector<T>& data) {
    for (size_t i = 0; i < elements.size() && i < data.size(); ++i) Bind<T>(*elements[i], data[i]);
}
