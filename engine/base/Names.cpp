/*
 * Splits the text of a NAMES line into names paired with numbers, and searches them by either.
 */
#include "engine/base/Names.h"

#include <algorithm>

const EnumNames::Member* EnumNames::Find(std::string_view name) const {
    const auto found = std::ranges::find(_members, name, &Member::name);
    return found == _members.end() ? nullptr : &*found;
}

const EnumNames::Member* EnumNames::Find(int64_t number) const {
    // Where two members share a number, the first in the NAMES line wins.
    const auto found = std::ranges::find(_members, number, &Member::number);
    return found == _members.end() ? nullptr : &*found;
}

// Called once per value, in order: from ", Right_, Top" it stores "Right" and leaves ", Top".
void EnumNames::AddFirstOf(std::string_view& memberNames, int64_t number) {
    memberNames.remove_prefix(memberNames.find_first_not_of(", "));
    std::string_view name = memberNames.substr(0, memberNames.find_first_of(", "));
    memberNames.remove_prefix(name.size());
    if (name.ends_with('_')) name.remove_suffix(1);
    _members.push_back({name, number});
}
