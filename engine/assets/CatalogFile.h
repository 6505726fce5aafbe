#pragma once

#include <span>

#include "engine/base/Fields.h"
#include "engine/formats/ReadResult.h"

/// One file that can be downloaded.
struct CatalogEntry {
    static CatalogEntry Of(std::string path, std::string_view bytes, std::vector<std::string> labels);
    bool Describes(std::string_view bytes) const;

    std::string path;  // as Content knows it
    int64_t size = 0;
    std::string hash;  // SHA-256 in hexadecimal, which serves as its version
    std::vector<std::string> labels;

    FIELDS(CatalogEntry, path, size, hash, labels);
};

/// What a download host offers. It lies there as "catalog.json", beside the folder "files".
struct CatalogFile {
    static constexpr char kName[] = "/catalog.json", kFiles[] = "/files/";
    static constexpr int32_t kFormat = 1;

    /// Refuses all of it if one entry is unsound, such as one whose path would lead out of the folder.
    static ReadResult Read(std::string_view text, CatalogFile& catalog);
    /// Makes `target` the folder that a host serves, from folders of which later ones hide earlier ones. Each file gets
    /// `label` and the name of its top folder. Writes only what has changed, the catalogue last. Throws FileError.
    static void Pack(std::span<const std::string> folders, const std::string& label, const std::string& target);

    /// Null when there is none.
    const CatalogEntry* Find(std::string_view path) const;

    int32_t format = 0;
    std::vector<CatalogEntry> files;  // sorted by path

    FIELDS(CatalogFile, format, files);
};
