#include "engine/base/Ref.h"

uint32_t detail::lives[kPlaces];

namespace {

// Plain arrays, so that a static Tracked may come and go at any time.
uint32_t freePlaces[detail::kPlaces];
uint32_t freeCount = 0;
uint32_t firstUnused = 1;

uint32_t TakePlace() {
    if (freeCount > 0) return freePlaces[--freeCount];
    if (firstUnused == detail::kPlaces) throw std::length_error("too many tracked objects");
    return firstUnused++;
}

}  // namespace

void detail::ThrowMissing(const std::type_info& type, bool wasDestroyed) {
    throw MissingObject(TypeName(type) + (wasDestroyed ? " was destroyed" : " is not set"));
}

Tracked::Tracked() {
    _life.place = TakePlace();
    _life.number = detail::lives[_life.place];
}

Tracked::~Tracked() {
    EndLife();
    freePlaces[freeCount++] = _life.place;
}
