#include "engine/assets/Fetch.h"

#include <algorithm>
#include <stdexcept>

#include "engine/device/Files.h"
#include "engine/device/Stopwatch.h"
#include "engine/network/Http.h"
#include "engine/values/Strings.h"

namespace detail {
namespace {

constexpr int32_t kSilenceOfAConnection = 10;  // seconds, after which a new one may do better
constexpr double kPause = 0.5;

}  // namespace

AssetOperation Fetch(std::string base, std::string path, std::string target, int64_t mostBytes, double patience) {
    if (base.find("://") == std::string::npos) {
        const auto bytes = Files::Read(base + path);
        if (!bytes) throw std::runtime_error(path + ": There is no such file");
        Files::Write(target, *bytes);
        co_return;
    }
    const std::string address = base + ReplaceAll(EscapeUrl(path), "%2F", "/");
    for (Stopwatch silence;;) {
        const HttpTransfer transfer = Http::Send({.url = address,
                                                  .silenceSeconds = kSilenceOfAConnection,
                                                  .mostBytes = mostBytes,
                                                  .saveTo = target,
                                                  .goesOn = true});
        const auto waiting = [&] {
            const float whole = float(std::max<int64_t>(mostBytes, 1));
            return AssetOperation::Step{.progress = float(transfer.ReceivedBytes()) / whole, .isWaiting = true};
        };
        const int64_t earlierBytes = transfer.ReceivedBytes();
        while (!transfer.IsDone()) co_yield waiting();
        if (transfer.Answer().IsSuccess()) co_return;
        const bool hasMoved = transfer.ReceivedBytes() != earlierBytes;
        if (hasMoved) silence.Restart();
        const bool hasBroken = transfer.Answer().result == HttpResult::ConnectionError;
        if (!hasBroken || (!hasMoved && silence.ElapsedSeconds() > patience)) {
            throw std::runtime_error(path + ": " + transfer.Answer().error);
        }
        for (const Stopwatch pause; pause.ElapsedSeconds() < kPause;) co_yield waiting();
    }
}

}  // namespace detail
