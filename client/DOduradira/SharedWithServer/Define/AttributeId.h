#pragma once

#include <cstdint>
#include <string_view>

/// The elements: fire beats tree, tree beats water, water beats fire.
namespace AttributeId {

inline constexpr char Neutral[] = "Neutral";
inline constexpr char Fire[] = "Fire";
inline constexpr char Water[] = "Water";
inline constexpr char Tree[] = "Tree";

/// 0 to 3, as they stand above; -1 for any other text.
int32_t GetAttributeOrder(std::string_view attributeId);
/// Empty for any other number.
std::string_view GetAttributeByOrderId(int32_t order);

/// The element that it beats, and the one that beats it. Empty for Neutral and any other text.
std::string_view GetDominate(std::string_view attributeId);
std::string_view GetRecessive(std::string_view attributeId);
/// Neutral beats only itself.
bool IsDominate(std::string_view attacker, std::string_view hit);

}  // namespace AttributeId
