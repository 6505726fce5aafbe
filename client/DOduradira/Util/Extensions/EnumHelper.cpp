/*
 * Holds the parts of EnumHelper that need no template: they work on an enum's names and plain
 * numbers, and the header casts the results back.
 */
#include "client/DOduradira/Util/Extensions/EnumHelper.h"

#include <algorithm>

#include "engine/values/Unicode.h"

std::vector<uint64_t> EnumHelper::SortedNumbers(const EnumNames& names) {
    std::vector<uint64_t> numbers;
    for (const EnumNames::Member& member : names.Members()) numbers.push_back(uint64_t(member.number));
    std::ranges::sort(numbers);
    return numbers;
}

int64_t EnumHelper::NumberOf(const EnumNames& names, std::string_view name) {
    for (const EnumNames::Member& member : names.Members()) {
        // The first match in member order wins.
        if (EqualsIgnoringCase(member.name, name)) return member.number;
    }
    return 0;
}
