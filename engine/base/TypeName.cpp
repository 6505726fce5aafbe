#include "engine/base/TypeName.h"

#include <cstdlib>
#include <memory>
#include <string_view>

#include <cxxabi.h>

std::string TypeName(const std::type_info& type) {
    const std::unique_ptr<char, decltype(&std::free)> spelled(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
    std::string name = spelled ? spelled.get() : type.name();
    if (name.ends_with('*')) name.pop_back();
    constexpr std::string_view kUnnamed = "(anonymous namespace)::";
    for (size_t at; (at = name.find(kUnnamed)) != std::string::npos;) name.erase(at, kUnnamed.size());
    return name;
}
