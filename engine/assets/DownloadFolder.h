#pragma once

#include <map>

#include "engine/assets/CatalogFile.h"

namespace detail {

/// The downloads in the data folder, and the catalogue that they belong to. It is open, which means mounted, only while
/// every file in it is known to match that catalogue. Failures throw std::runtime_error.
class DownloadFolder {
public:
    /// Tells Content once, at its end, since readers then drop all that they have kept.
    class Changes {
    public:
        explicit Changes(const DownloadFolder& folder) : _folder(folder) {}
        Changes(const Changes&) = delete;
        ~Changes() { _folder.MountIfOpen(); }

    private:
        const DownloadFolder& _folder;
    };

    DownloadFolder() = default;
    DownloadFolder(const DownloadFolder&) = delete;
    ~DownloadFolder();

    // A catalogue is offered, then taken, which closes the folder; it opens when its last file has been checked.
    void Offer(std::string text);
    /// That of the last run. False when there is no sound one.
    bool OfferKeptCatalog();
    bool HasNewOffer() const { return _offered.text != _taken.text; }
    void TakeOffer();
    /// False when none is left.
    bool CheckNextFile();
    float CheckedShare() const { return float(_checkedCount) / float(_found.size()); }

    bool IsOpen() const { return _isOpen; }
    const CatalogFile& Catalog() const { return _taken.file; }
    bool Holds(const CatalogEntry& entry) const;
    /// Takes a file that has arrived, unless it is not what the catalogue says. Then it is gone.
    bool Accept(const CatalogEntry& entry, const std::string& arrived);
    void Delete(const std::string& path);

private:
    struct Edition {
        std::string text;
        CatalogFile file;
    };

    void MountIfOpen() const;

    Edition _offered, _taken;
    std::string _files;                          // the folder, with a closing slash
    std::vector<std::string> _found;             // what lay in it when the catalogue was taken
    size_t _checkedCount = 0;                    // of those
    std::map<std::string, std::string> _hashes;  // by path, of the files that were checked in this run
    bool _isOpen = false;
};

}  // namespace detail
