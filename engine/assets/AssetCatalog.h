#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/assets/AssetOperation.h"

namespace detail {
class DownloadFolder;
}

/// Keeps a folder of downloads equal to what a host offers, and shows it through Content. Nothing is shown before it
/// has been checked against the catalogue, in every run anew, nor after the catalogue has gone. Main thread only.
///
/// A key is a label, the path of one file, or kMissing.
class AssetCatalog {
public:
    /// All files that are not here: after an Update, those that it has changed too.
    static constexpr char kMissing[] = "*missing";

    /// An address of the web or a folder, in which "{Name}" stands for a variable: "https://host/{CdnNum}".
    explicit AssetCatalog(std::string address);

    void SetVariable(std::string name, std::string value);

    /// Takes the catalogue of the last run, or the host's if there is none, and checks the files that are here.
    AssetOperation Initialize();
    /// Asks the host for its catalogue, which HasUpdate then compares.
    AssetOperation CheckForUpdate();
    bool HasUpdate() const;
    /// Takes the catalogue that the check has found, and deletes the files that no longer match.
    AssetOperation Update();

    /// Whether Initialize or Update has succeeded, and neither is under way. Until then no key is known.
    bool IsReady() const;
    /// Whether the host offers that file, be it here or not.
    bool Has(std::string_view path) const;

    /// The bytes that Download would fetch. None for a key that is not known.
    std::optional<int64_t> DownloadSize(std::string_view key) const;
    /// Goes on from where a line breaks. Ends at the first file that comes wrong twice, or after a minute without a
    /// byte; what has come until then stays. Its progress counts bytes.
    AssetOperation Download(std::string key);
    /// Deletes its files.
    AssetOperation Clear(std::string key);

private:
    std::string Base() const;

    std::string _address;
    std::map<std::string, std::string> _variables;
    std::shared_ptr<detail::DownloadFolder> _folder;  // shared with the operations, which may outlive this
};
