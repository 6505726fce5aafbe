/*
 * Hands a request to the transport that was in place before, then holds up the calling thread
 * until the answer is there. Answers to POST requests are also read for their status, which feeds
 * the refusals and the short list of last answers.
 */
#include "tests/support/PromptHttp.h"

#include <chrono>
#include <thread>

#include <fmt/format.h>

#include "client/net/JsonInText.h"
#include "client/net/Records.h"

void PromptHttp::Start(std::shared_ptr<HttpExchange> exchange) {
    constexpr std::chrono::microseconds kBreath(100);
    constexpr std::chrono::seconds kLongest(20);  // a busy machine shall not lead the player another way
    constexpr size_t kRemembered = 5;
    const bool isAwaited = !isSlow || !isSlow(exchange->url);
    _slower.Start(exchange);
    if (!isAwaited) return;
    for (std::chrono::microseconds waited{}; waited < kLongest && !exchange->IsDone(); waited += kBreath)
        std::this_thread::sleep_for(kBreath);
    // After 20 seconds without an answer the frames go on, and nothing is noted.
    if (!exchange->IsDone() || exchange->request.method != HttpMethod::Post) return;
    const auto status = ReadJsonInText<ResBasic>(exchange->Answer().body).GetResult();
    _lastAnswers.push_back(fmt::format("{}: {}", exchange->url.path, NameOf(status)));
    if (_lastAnswers.size() > kRemembered) _lastAnswers.pop_front();
    if (status != eStatus::Success) _refusals.push_back(_lastAnswers.back());
}
