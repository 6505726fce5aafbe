#include "engine/formats/Path.h"

#include <span>
#include <stdexcept>

#include <fmt/core.h>

namespace detail {

std::string Path::Describe(std::string_view trouble) const {
    std::string place;
    for (const auto& [name, number] : std::span(_steps).first(_depth)) {
        if (name) {
            place.append(place.empty() ? "" : ".").append(name, number);
        } else if (number != 0) {
            place += fmt::format("[{}]", number - 1);
        }
    }
    return place.empty() ? std::string(trouble) : fmt::format("{}: {}", place, trouble);
}

void Path::ThrowTooDeep() { throw std::runtime_error("nested too deeply"); }

}  // namespace detail
