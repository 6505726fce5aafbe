#include "client/DOduradira/Util/Extensions/EnumHelper.h"

#include <algorithm>

std::vector<uint64_t> EnumHelper::SortedNumbers(const EnumNames& names) {
    std::vector<uint64_t> numbers;
    for (const EnumNames::Member& member : names.Members()) numbers.push_back(static_cast<uint64_t>(member.number));
    std::ranges::sort(numbers);
    return numbers;
}
