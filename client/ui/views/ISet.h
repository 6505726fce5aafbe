#pragma once

/// A view that shows a datum of this type. A container hands the datum to all of them in an element, whichever they
/// are.
template <class T> class ISet {
public:
    virtual void Set(T datum) = 0;

protected:
    ~ISet() = default;
};
