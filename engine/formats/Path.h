#pragma once

#include <array>
#include <string>
#include <string_view>

namespace detail {

/// Where a reader or writer stands within nested values. It bounds their depth, and after a throw still knows the
/// place.
class Path {
public:
    /// Throws when that is too deep.
    void Enter() {
        if (_depth == _steps.size()) ThrowTooDeep();
        _steps[_depth++] = {};
    }
    void MoveTo(std::string_view name) { _steps[_depth - 1] = {name.data(), name.size()}; }
    void MoveTo(size_t index) { _steps[_depth - 1] = {nullptr, index + 1}; }
    void Leave() { --_depth; }
    size_t Depth() const { return _depth; }

    /// "user.dragons[3].level: trouble"
    std::string Describe(std::string_view trouble) const;

private:
    struct Step {
        const char* name;
        size_t number;  // the length of the name; without one, which item this is, counted from 1
    };

    [[noreturn]] static void ThrowTooDeep();

    std::array<Step, 128> _steps;
    size_t _depth = 0;
};

}  // namespace detail
