#pragma once

#include <cstdint>

class GameObject;

/// A component whose object's children show items, each in a copy of a hidden original. Scripts count such rows by
/// their items, and without the original.
class HasRows {
public:
    /// Whose item a part of a row shows; -1 for all else.
    virtual int32_t IndexOf(const GameObject& inRow) const = 0;

protected:
    ~HasRows() = default;
};
