/*
 * Checks that preferences which were parsed print to text that parses again and prints the same.
 */
#include <cstdlib>

#include "engine/device/PreferenceStore.h"
#include "fuzz/Fuzz.h"

FUZZ(Preferences) {
    const auto values = PreferenceStore::Parse(input);
    if (!values) return;
    const std::string printed = PreferenceStore::Print(*values);
    const auto again = PreferenceStore::Parse(printed);
    if (!again || PreferenceStore::Print(*again) != printed) std::abort();
}
