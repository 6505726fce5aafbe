#pragma once

#include <span>
#include <string>
#include <string_view>

#include <fmt/core.h>

namespace detail::templates {

/// The line that an error is blamed on.
struct Where {
    std::string file;
    int line = 0;

    /// Throws TemplateError.
    template <class... Args> [[noreturn]] void Fail(fmt::format_string<Args...> advice, Args&&... args) const {
        Throw(fmt::format(advice, std::forward<Args>(args)...));
    }

private:
    [[noreturn]] void Throw(std::string_view advice) const;
};

/// ": write title" if one of the known names is nearly the wrong one, else `otherwise`.
std::string Suggest(std::string_view wrong, std::span<const std::string_view> known, std::string otherwise = {});

}  // namespace detail::templates
