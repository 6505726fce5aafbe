#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"

namespace AttributeId {

constexpr std::string_view kInOrder[] = {Neutral, Fire, Water, Tree};

int32_t GetAttributeOrder(std::string_view attributeId) {
    for (int32_t order = 0; order < std::ssize(kInOrder); ++order) {
        if (kInOrder[order] == attributeId) return order;
    }
    return -1;
}

std::string_view GetAttributeByOrderId(int32_t order) {
    return order >= 0 && order < std::ssize(kInOrder) ? kInOrder[order] : "";
}

std::string_view GetDominate(std::string_view attributeId) {
    if (attributeId == Fire) return Tree;
    if (attributeId == Tree) return Water;
    if (attributeId == Water) return Fire;
    return "";
}

// In a ring of three, two steps forward are one step back.
std::string_view GetRecessive(std::string_view attributeId) { return GetDominate(GetDominate(attributeId)); }

bool IsDominate(std::string_view attacker, std::string_view hit) {
    return (attacker == Neutral && hit == Neutral) || GetDominate(attacker) == hit;
}

}  // namespace AttributeId
