/*
 * Aborts if a catalog that was read holds a path that isn't normal, such as a/../b, or leads
 * outside, or that Find takes to another entry, as with duplicates.
 */
#include <cstdlib>
#include <filesystem>

#include "engine/assets/CatalogFile.h"
#include "fuzz/Fuzz.h"

FUZZ(Catalog) {
    CatalogFile catalog;
    if (!CatalogFile::Read(input, catalog)) return;
    for (const CatalogEntry& entry : catalog.files) {
        const std::string place = (std::filesystem::path("/inside") / entry.path.c_str()).lexically_normal();
        if (place != "/inside/" + entry.path || catalog.Find(entry.path) != &entry) std::abort();
    }
}
