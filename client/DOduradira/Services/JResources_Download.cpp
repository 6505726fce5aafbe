#include <fmt/core.h>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/Services/JResources.h"

Routine JResources::Initialize(bool isEditor, int32_t cdnNum) {
    _hasFailed = false;
    _downloadSizes.clear();
    if (!isEditor) {
        _catalog = AssetCatalog(DOduradiraConfig::Instance().s3Url + "/{CdnNum}");
        _catalog.SetVariable("CdnNum", fmt::format("bundle{:05}", cdnNum));
        const AssetOperation opening = _catalog.Initialize();
        co_await opening;
        if (!opening.IsSuccess()) Log::Warning("[JResources] " + opening.Error());
        co_await NextFrame();
        co_await CR_FindMissing();
    }
    _isInitAddressable = true;
}

// When the host does not answer, the catalogue of the last run still says what should be here.
Routine JResources::CR_FindMissing() {
    const AssetOperation check = _catalog.CheckForUpdate();
    co_await check;
    const bool isOutdated = check.IsSuccess() && _catalog.HasUpdate();
    if (isOutdated) {
        const AssetOperation update = _catalog.Update();
        co_await update;
        if (!update.IsSuccess()) Fail(update.Error());
    }
    const std::string key = isOutdated ? AssetCatalog::kMissing : ASSET_ALL_LABEL;
    const std::optional<int64_t> size = _catalog.DownloadSize(key);
    if (!size) Fail("The size of the download is not known");
    if (size > 0) _downloadSizes[key] = *size;
}

int64_t JResources::GetTotalDownloadSize() const {
    int64_t total = 0;
    for (const auto& [key, size] : _downloadSizes) total += size;
    return total;
}

Routine JResources::Download(Callback<float> onProgress) {
    if (_downloadSizes.empty()) co_return;
    const auto total = float(GetTotalDownloadSize());
    float done = 0;
    onProgress(0);
    for (const auto& [key, size] : OrderedMap(_downloadSizes)) {
        const AssetOperation download = _catalog.Download(key);
        while (!download.IsDone()) {
            onProgress((done + float(size) * download.Progress()) / total);
            co_await NextFrame();
        }
        if (!download.IsSuccess()) Fail(download.Error());
        done += float(size);
    }
    onProgress(1);
}

void JResources::Fail(std::string_view reason) {
    _hasFailed = true;
    Log::Warning(fmt::format("[JResources] {}", reason));
}
