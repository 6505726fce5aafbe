#pragma once

#include <array>
#include <string_view>

/// "fill_" and "leaf" as one name, without asking for memory in each frame. What is longer than any name is cut.
class JoinedName {
public:
    JoinedName(std::string_view first, std::string_view second) : _size(first.copy(_letters.data(), _letters.size())) {
        _size += second.copy(_letters.data() + _size, _letters.size() - _size);
    }
    operator std::string_view() const { return {_letters.data(), _size}; }

private:
    std::array<char, 128> _letters;
    size_t _size;
};
