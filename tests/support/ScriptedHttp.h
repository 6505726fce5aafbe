#pragma once

#include <functional>

#include "engine/device/Outside.h"
#include "engine/network/HttpTransport.h"

/// While it lives, it answers all requests: at once, by the latest rule whose text is in the address, and with a
/// connection error where there is none. Main thread only.
class ScriptedHttp final : private HttpTransport {
public:
    struct Reply {
        std::string body;
        int32_t status = 200;  // 0: no connection
        std::vector<HttpHeader> headers;
    };

    void On(std::string addressPart, std::function<Reply(const HttpRequest&)> reply);
    void On(std::string addressPart, std::string body, int32_t status = 200);

    /// A rule by which requests get no answer, until AnswerOpen gives the oldest one its own. False when there is none.
    void LeaveOpen(std::string addressPart) { On(std::move(addressPart), std::function<Reply(const HttpRequest&)>()); }
    bool AnswerOpen(std::string_view addressPart, const Reply& reply);

    /// From now on answers stop half-way, until Release.
    void Hold() { _isHolding = true; }
    void Release();

    std::vector<HttpRequest> requests;  // all that were sent

private:
    struct Rule {
        std::string addressPart;
        std::function<Reply(const HttpRequest&)> reply;
    };

    void Start(std::shared_ptr<HttpExchange> exchange) override;
    bool IsScripted() const override { return true; }
    void Answer(const std::shared_ptr<HttpExchange>& exchange, const Reply& reply);

    std::vector<Rule> _rules;
    std::vector<std::shared_ptr<HttpExchange>> _open;
    bool _isHolding = false;
    std::vector<std::function<void()>> _held;
    Replacement<HttpTransport> _replacement{*this};
};
