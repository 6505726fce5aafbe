/*
 * Demangles a type's name and shortens it to what the source would say.
 */
#include "engine/base/TypeName.h"

#include <cstdlib>
#include <memory>
#include <string_view>
#include <utility>

#include <cxxabi.h>

namespace {

constexpr std::pair<std::string_view, std::string_view> kSpellings[] = {
    {"(anonymous namespace)::", ""},
    {"std::__cxx11::basic_string<char, std::char_traits<char>, std::allocator<char> >", "std::string"},
    {"std::basic_string_view<char, std::char_traits<char> >", "std::string_view"},
};

}  // namespace

std::string TypeName(const std::type_info& type) {
    // The demangler allocates with malloc, so the text is released with free. Null means failure,
    // and the raw name is used.
    const std::unique_ptr<char, decltype(&std::free)> spelled(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
    std::string name = spelled ? spelled.get() : type.name();
    // kIdentity<T> describes T*, so one star is dropped.
    if (name.ends_with('*')) name.pop_back();
    for (const auto& [inFull, inSource] : kSpellings) {
        // Ends because no replacement contains the spelling it replaces.
        for (size_t at; (at = name.find(inFull)) != std::string::npos;) name.replace(at, inFull.size(), inSource);
    }
    return name;
}
