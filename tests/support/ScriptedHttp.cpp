#include "tests/support/ScriptedHttp.h"

#include <utility>

void ScriptedHttp::On(std::string addressPart, std::function<Reply(const HttpRequest&)> reply) {
    _rules.insert(_rules.begin(), {std::move(addressPart), std::move(reply)});
}

void ScriptedHttp::On(std::string addressPart, std::string body, int32_t status) {
    On(std::move(addressPart), [reply = Reply{std::move(body), status}](const HttpRequest&) { return reply; });
}

void ScriptedHttp::Release() {
    _isHolding = false;
    for (const auto& finish : std::exchange(_held, {})) finish();
}

void ScriptedHttp::Start(std::shared_ptr<HttpExchange> exchange) {
    requests.push_back(exchange->request);
    const Reply reply = ReplyTo(exchange->request);
    const size_t half = reply.body.size() / 2;
    exchange->Begin(reply.status, reply.headers, std::ssize(reply.body));
    exchange->Receive(reply.body.substr(0, half));
    _held.push_back([=] {
        if (reply.status == 0) return exchange->Fail("Nobody answers");
        exchange->Receive(reply.body.substr(half));
        exchange->End();
    });
    if (!_isHolding) Release();
}

ScriptedHttp::Reply ScriptedHttp::ReplyTo(const HttpRequest& request) const {
    for (const Rule& rule : _rules) {
        if (request.url.find(rule.addressPart) != std::string::npos) return rule.reply(request);
    }
    return {.status = 0};
}
