#pragma once

#include <deque>
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/device/Outside.h"
#include "engine/network/HttpTransport.h"

/// Answers every request before the frame goes on, so that a test may count frames on any machine, and a seed repeats a
/// whole walk.
class PromptHttp final : private HttpTransport {
public:
    /// But for those whose address it names: the frames go on until their answers come.
    std::function<bool(const Url& address)> isSlow;

    /// What the game's server has refused since the last call: "dragon/levelup: NotEnoughAsset".
    std::vector<std::string> TakeRefusals() { return std::exchange(_refusals, {}); }
    /// The last few, in the same words.
    const std::deque<std::string>& LastAnswers() const { return _lastAnswers; }

private:
    void Start(std::shared_ptr<HttpExchange> exchange) override;

    HttpTransport& _slower = Outside<HttpTransport>();
    Replacement<HttpTransport> _replacement{*this};
    std::vector<std::string> _refusals;
    std::deque<std::string> _lastAnswers;
};
