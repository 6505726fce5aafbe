#include "engine/assets/Fetch.h"

#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Files.h"
#include "engine/formats/Guid.h"
#include "engine/values/Strings.h"

namespace detail {
namespace {

constexpr int32_t kSilenceSeconds = 30;

std::string WaitingFolder() { return Application::DataFolder("assets/incoming"); }

}  // namespace

Fetch::Fetch(const std::string& base, std::string path, int64_t mostBytes)
    : _path(std::move(path)), _waitingFile(WaitingFolder() + '/' + Guid::Random().ToDigits()) {
    if (base.find("://") != std::string::npos) {
        _transfer = Http::Send({.url = base + ReplaceAll(EscapeUrl(_path), "%2F", "/"),
                                .silenceSeconds = kSilenceSeconds,
                                .mostBytes = mostBytes,
                                .saveTo = _waitingFile});
    } else if (const auto bytes = Files::Read(base + _path)) {
        Files::Write(_waitingFile, *bytes);
    }
}

Fetch::~Fetch() {
    _transfer.reset();
    try {
        Files::Delete(_waitingFile);
    } catch (const FileError&) {
        Log::Caught("Fetch");
    }
}

void Fetch::ClearLeftovers() { Files::DeleteFolder(WaitingFolder()); }

std::string Fetch::Bytes() const {
    if (_transfer && !_transfer->Answer().IsSuccess())
        throw std::runtime_error(_path + ": " + _transfer->Answer().error);
    auto bytes = Files::Read(_waitingFile);
    if (!bytes) throw std::runtime_error(_path + ": There is no such file");
    return std::move(*bytes);
}

void Fetch::MoveTo(const std::string& file) const {
    Files::CreateFolderOf(file);
    Files::Move(_waitingFile, file);
}

}  // namespace detail
