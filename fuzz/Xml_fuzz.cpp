/*
 * Aborts when a sample read from XML changes by being written and read again.
 */
#include "engine/formats/Xml.h"

#include <cstdlib>

#include "fuzz/Fuzz.h"
#include "fuzz/Sample.h"

FUZZ(Xml) {
    Sample sample, again;
    if (!FromXml(input, sample)) return;
    if (!FromXml(ToXml(sample, {.isIndented = true}), again) || ToXml(again) != ToXml(sample)) std::abort();
}
