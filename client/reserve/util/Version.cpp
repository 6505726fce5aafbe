/*
 * Splits versions at their dots and compares the parts as integers, so that 1.2.10 ranks above
 * 1.2.9, which a comparison of the texts would reverse.
 */
#include "client/reserve/util/Version.h"

#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"

static std::optional<std::vector<int32_t>> NumbersOf(std::string_view version) {
    std::vector<int32_t> numbers;
    for (const std::string_view part : Split(version, ".")) {
        const auto number = ParseNumber<int32_t>(part);
        if (!number) return std::nullopt;
        numbers.push_back(*number);
    }
    return numbers;
}

std::optional<bool> Version::IsEqualOrHigher(std::string_view version, std::string_view other) {
    const auto numbers = NumbersOf(version), otherNumbers = NumbersOf(other);
    // Without the size check the vectors would still compare, and 1.2.0 would rank above 1.2.
    if (!numbers || !otherNumbers || numbers->size() != otherNumbers->size()) return std::nullopt;
    return *numbers >= *otherNumbers;
}

std::string Version::Get_HighestVersion(const std::vector<std::string>& versions) {
    if (versions.empty()) return {};
    if (versions.size() == 1) return versions[0];
    // Starts from zeros with as many parts as the first version, "0.0" for "1.2", so that the
    // first round already checks that versions[0] can be parsed.
    std::string highest = Join(std::vector<std::string_view>(Split(versions[0], ".").size(), "0"), ".");
    for (const std::string& version : versions) {
        const auto isAsHigh = IsEqualOrHigher(version, highest);
        if (!isAsHigh) return {};
        if (*isAsHigh) highest = version;
    }
    return highest;
}
