/*
 * Keeps the store classes sorted by name and numbers them in that order.
 */
#include "client/data/player/SubPlayerData.h"

#include <algorithm>

// A local static is there even when another source's static StoreClass registers first.
static std::vector<const StoreClass*>& TheClasses() {
    static std::vector<const StoreClass*> classes;
    return classes;
}

std::span<const StoreClass* const> StoreClass::All() { return TheClasses(); }

SubPlayerData* StoreClass::HeldBy(void* holder) { return static_cast<std::unique_ptr<SubPlayerData>*>(holder)->get(); }

void StoreClass::Register() {
    auto& classes = TheClasses();
    classes.insert(std::ranges::upper_bound(classes, name, {}, &StoreClass::name), this);
    // An insert shifts those behind it: B between A and C moves C from 1 to 2.
    for (size_t i = 0; i < classes.size(); ++i) classes[i]->_index = i;
}
