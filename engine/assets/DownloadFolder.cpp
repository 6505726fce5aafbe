#include "engine/assets/DownloadFolder.h"

#include "engine/content/Content.h"
#include "engine/device/Application.h"
#include "engine/device/Files.h"

namespace detail {
namespace {

std::string Home() { return Application::DataFolder("assets"); }

}  // namespace

DownloadFolder::~DownloadFolder() {
    if (_isOpen) Content::Unmount(_files);
}

void DownloadFolder::Offer(std::string text) {
    if (const ReadResult read = CatalogFile::Read(text, _offered.file); !read) {
        throw std::runtime_error("The catalogue is damaged: " + read.error);
    }
    _offered.text = std::move(text);
}

bool DownloadFolder::OfferKeptCatalog() {
    auto text = Files::Read(Home() + CatalogFile::kName);
    if (!text || !CatalogFile::Read(*text, _offered.file)) return false;
    _offered.text = std::move(*text);
    return true;
}

void DownloadFolder::TakeOffer() {
    if (_offered.text.empty()) throw std::runtime_error("There is no catalogue");
    const std::string kept = Home() + CatalogFile::kName;
    if (Files::Read(kept) != _offered.text) Files::Write(kept, _offered.text);
    _files = Home() + CatalogFile::kFiles;
    _found = Files::ListAll(_files);
    _checkedCount = 0;
    _taken = _offered;
    _isOpen = false;
    Content::Unmount(_files);
}

bool DownloadFolder::CheckNextFile() {
    if (_checkedCount == _found.size()) {
        _isOpen = true;
        MountIfOpen();
        return false;
    }
    const std::string& path = _found[_checkedCount];
    const CatalogEntry* const entry = Catalog().Find(path);
    if (entry && (Holds(*entry) || entry->Describes(Files::Read(_files + path).value_or("")))) {
        _hashes[path] = entry->hash;
    } else {
        Delete(path);
    }
    ++_checkedCount;
    return true;
}

bool DownloadFolder::Holds(const CatalogEntry& entry) const {
    const auto found = _hashes.find(entry.path);
    return found != _hashes.end() && found->second == entry.hash;
}

bool DownloadFolder::Accept(const CatalogEntry& entry, const std::string& arrived) {
    const CatalogEntry* const present = Catalog().Find(entry.path);  // which an update may have changed meanwhile
    if (!present || !present->Describes(Files::Read(arrived).value_or(""))) {
        Files::Delete(arrived);
        return false;
    }
    Delete(entry.path);
    Files::CreateFolderOf(_files + entry.path);
    Files::Move(arrived, _files + entry.path);
    _hashes[entry.path] = present->hash;
    return true;
}

void DownloadFolder::Delete(const std::string& path) {
    const std::string file = _files + path;
    if (Files::FolderExists(file)) Files::DeleteFolder(file);  // which an earlier catalogue has left
    Files::Delete(file);
    _hashes.erase(path);
}

void DownloadFolder::MountIfOpen() const {
    if (_isOpen) Content::Mount(_files);
}

}  // namespace detail
