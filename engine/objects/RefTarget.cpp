#include "engine/objects/RefTarget.h"

void detail::RefTarget::Learn(Component& component, uint32_t index) const {
    if (index >= offsets.size()) offsets.resize(ComponentClass::All().size(), kUnknown);
    const auto* target = static_cast<std::byte*>(castSlowly(component));
    offsets[index] = target ? int32_t(target - reinterpret_cast<std::byte*>(&component)) : kNone;
}
