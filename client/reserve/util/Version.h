#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Compares versions such as "1.2.10", number by number.
struct Version {
    /// None unless both are made of the same count of 32-bit integers.
    static std::optional<bool> IsEqualOrHigher(std::string_view version, std::string_view other);
    /// The last of the highest. Empty when two can't be compared; a single one is answered unchecked.
    static std::string Get_HighestVersion(const std::vector<std::string>& versions);
};
