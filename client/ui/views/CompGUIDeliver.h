#pragma once

#include "client/ui/views/ISet.h"

/// Keeps the datum that a list has handed to its element, for the handler of the element's button.
class CompGUIDeliver : public Component, public ISet<std::any> {
public:
    void Set(std::any datum) override { _paramObject = std::move(datum); }

    /// `Get_Object<const SubTableItem_FAQ*>()`: null, or empty, unless it was handed exactly such a one.
    template <class T> T Get_Object() const {
        const T* datum = std::any_cast<T>(&_paramObject);
        return datum ? *datum : T();
    }

private:
    std::any _paramObject;

    FIELDS(CompGUIDeliver);
};
