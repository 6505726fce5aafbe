#pragma once

#include <cstdint>

namespace detail {

inline constinit uint32_t endedWorlds = 0;

}  // namespace detail

/// A static that is as new in each World, so that no test inherits it from the one before.
template <class T> class PerWorld {
public:
    T& operator*() {
        if (_world != detail::endedWorlds) {
            _value = T();
            _world = detail::endedWorlds;
        }
        return _value;
    }
    T* operator->() { return &**this; }

private:
    T _value{};
    uint32_t _world = 0;
};
