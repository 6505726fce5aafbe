#include <cstdlib>

#include "engine/device/PreferenceStore.h"
#include "fuzz/Fuzz.h"

FUZZ(Preferences) {
    const auto values = PreferenceStore::Parse(input);
    if (values && !PreferenceStore::Parse(PreferenceStore::Print(*values))) std::abort();
}
