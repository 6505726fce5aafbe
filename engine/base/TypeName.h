#pragma once

#include <string>
#include <typeinfo>

/// Tells types apart, also those that are still incomplete.
template <class T> inline constexpr const std::type_info* kIdentity = &typeid(T*);

/// A type's name as the source spells it, for messages. Takes `typeid(T)` as well as `*kIdentity<T>`.
std::string TypeName(const std::type_info& type);
