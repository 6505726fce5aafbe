#include "engine/assets/AssetCatalog.h"

#include <algorithm>
#include <list>

#include "engine/assets/DownloadFolder.h"
#include "engine/assets/Fetch.h"
#include "engine/device/Application.h"
#include "engine/device/Files.h"
#include "engine/formats/Guid.h"
#include "engine/formats/Hash.h"
#include "engine/formats/Hex.h"
#include "engine/values/Strings.h"

using detail::DownloadFolder;
using detail::Fetch;

namespace {

using Step = AssetOperation::Step;
using Shared = std::shared_ptr<DownloadFolder>;

constexpr int64_t kLargestCatalog = 32 << 20;
constexpr size_t kFetchesAtOnce = 6;
constexpr double kLongestSilence = 60;  // seconds

int64_t SizeOf(const std::vector<CatalogEntry>& entries) {
    int64_t size = 0;
    for (const CatalogEntry& entry : entries) size += entry.size;
    return size;
}

/// None for a key that is not known.
std::optional<std::vector<CatalogEntry>> EntriesOf(const DownloadFolder& folder, std::string_view key) {
    if (!folder.IsOpen()) return std::nullopt;
    const bool isMissing = key == AssetCatalog::kMissing;
    std::vector<CatalogEntry> entries;
    for (const CatalogEntry& entry : folder.Catalog().files) {
        if (isMissing ? !folder.Holds(entry) : entry.path == key || std::ranges::count(entry.labels, key) > 0) {
            entries.push_back(entry);
        }
    }
    if (entries.empty() && !isMissing) return std::nullopt;
    return entries;
}

std::optional<std::vector<CatalogEntry>> MissingOf(const DownloadFolder& folder, std::string_view key) {
    auto entries = EntriesOf(folder, key);
    if (entries) std::erase_if(*entries, [&](const CatalogEntry& entry) { return folder.Holds(entry); });
    return entries;
}

std::vector<CatalogEntry> Known(std::optional<std::vector<CatalogEntry>> entries, const std::string& key) {
    if (!entries) throw std::runtime_error("The catalogue does not know " + key);
    return std::move(*entries);
}

/// What is on its way. It stays there when the run ends, and the next one goes on from it.
std::string WaitingFolder() { return Application::DataFolder("assets/incoming"); }

/// Throws what it has failed with.
bool HasSucceeded(const AssetOperation& part) {
    if (!part.IsDone()) return false;
    if (!part.IsSuccess()) throw std::runtime_error(part.Error());
    return true;
}

AssetOperation FetchOffer(Shared folder, std::string base) {
    const std::string waiting = WaitingFolder() + '/' + Guid::Random().ToDigits();  // the host may have another by now
    const AssetOperation fetch = Fetch(base, CatalogFile::kName, waiting, kLargestCatalog, 0);
    while (!HasSucceeded(fetch)) co_yield Step{.isWaiting = true};
    std::string text = Files::Read(waiting).value_or("");
    Files::Delete(waiting);
    folder->Offer(std::move(text));
}

AssetOperation OpenFolder(Shared folder, std::string base) {
    if (!folder->OfferKeptCatalog()) {
        const AssetOperation offer = FetchOffer(folder, base);
        while (!HasSucceeded(offer)) co_yield Step{.isWaiting = true};
    }
    folder->TakeOffer();
    while (folder->CheckNextFile()) co_yield Step{folder->CheckedShare()};
    if (MissingOf(*folder, AssetCatalog::kMissing)->empty()) Files::DeleteFolder(WaitingFolder());
}

/// Unless it has come in an earlier run, which had no frame left to take it. What doesn't come right is fetched once
/// more.
AssetOperation FetchFile(Shared folder, std::string base, CatalogEntry entry) {
    const std::string waiting = WaitingFolder() + '/' + ToHex(Sha256(entry.path + entry.hash));
    if (Files::Size(waiting) == entry.size && folder->Accept(entry, waiting)) co_return;
    for (int tries = 0; tries < 2; ++tries) {
        const AssetOperation fetch =
            Fetch(base, CatalogFile::kFiles + entry.path, waiting, entry.size, kLongestSilence);
        while (!HasSucceeded(fetch)) co_yield Step{fetch.Progress(), true};
        if (folder->Accept(entry, waiting)) co_return;
    }
    throw std::runtime_error(entry.path + " is not what the catalogue says");
}

/// The few files of a download that are on their way.
class Fetches {
public:
    bool HasRoom() const { return _running.size() < kFetchesAtOnce; }
    bool IsEmpty() const { return _running.empty(); }
    void Add(const Shared& folder, const std::string& base, const CatalogEntry& entry) {
        _running.push_back({entry.size, FetchFile(folder, base, entry)});
    }

    /// False when none has arrived.
    bool FinishOne() {
        const auto arrived = std::ranges::find_if(_running, HasSucceeded, &Running::fetch);
        if (arrived == _running.end()) return false;
        _finishedBytes += arrived->size;
        _running.erase(arrived);
        return true;
    }

    double ReceivedBytes() const {
        double bytes = double(_finishedBytes);
        for (const Running& running : _running) bytes += double(running.size) * running.fetch.Progress();
        return bytes;
    }

private:
    struct Running {
        int64_t size;
        AssetOperation fetch;
    };

    std::list<Running> _running;
    int64_t _finishedBytes = 0;
};

AssetOperation TakeOffer(Shared folder) {
    folder->TakeOffer();
    while (folder->CheckNextFile()) co_yield Step{folder->CheckedShare()};
}

AssetOperation FetchFiles(Shared folder, std::string base, std::string key) {
    const std::vector<CatalogEntry> wanted = Known(MissingOf(*folder, key), key);
    const double wholeSize = std::max(1., double(SizeOf(wanted)));
    const DownloadFolder::Changes changes(*folder);
    Fetches fetches;
    for (auto next = wanted.begin(); next != wanted.end() || !fetches.IsEmpty();) {
        const bool mayBegin = next != wanted.end() && fetches.HasRoom();
        if (mayBegin) fetches.Add(folder, base, *next++);
        const bool isWaiting = !mayBegin && !fetches.FinishOne();
        co_yield Step{float(fetches.ReceivedBytes() / wholeSize), isWaiting};
    }
}

AssetOperation DeleteFiles(Shared folder, std::string key) {
    const DownloadFolder::Changes changes(*folder);
    for (const CatalogEntry& entry : Known(EntriesOf(*folder, key), key)) {
        folder->Delete(entry.path);
        co_yield Step{};
    }
}

}  // namespace

AssetCatalog::AssetCatalog(std::string address)
    : _address(std::move(address)), _folder(std::make_shared<DownloadFolder>()) {}

void AssetCatalog::SetVariable(std::string name, std::string value) { _variables[std::move(name)] = std::move(value); }

AssetOperation AssetCatalog::Initialize() { return OpenFolder(_folder, Base()); }
AssetOperation AssetCatalog::CheckForUpdate() { return FetchOffer(_folder, Base()); }
bool AssetCatalog::HasUpdate() const { return _folder->HasNewOffer(); }
AssetOperation AssetCatalog::Update() { return TakeOffer(_folder); }

bool AssetCatalog::IsReady() const { return _folder->IsOpen(); }
bool AssetCatalog::Has(std::string_view path) const { return IsReady() && _folder->Catalog().Find(path); }

std::optional<int64_t> AssetCatalog::DownloadSize(std::string_view key) const {
    const auto missing = MissingOf(*_folder, key);
    return missing ? std::optional(SizeOf(*missing)) : std::nullopt;
}

AssetOperation AssetCatalog::Download(std::string key) { return FetchFiles(_folder, Base(), std::move(key)); }
AssetOperation AssetCatalog::Clear(std::string key) { return DeleteFiles(_folder, std::move(key)); }

std::string AssetCatalog::Base() const {
    std::string base = _address;
    for (const auto& [name, value] : _variables) base = ReplaceAll(base, '{' + name + '}', value);
    if (base.ends_with('/')) base.pop_back();
    return base;
}
