/*
 * Answers requests from a list of rules, without a network. A request is recorded, matched against
 * the rules and then answered in two halves; the second half waits in a queue that is emptied at
 * once, or by Release when answers are held. Requests under a rule without a reply wait in a list
 * of their own for AnswerOpen.
 */
#include "tests/support/ScriptedHttp.h"

#include <algorithm>
#include <utility>

void ScriptedHttp::On(std::string addressPart, std::function<Reply(const HttpRequest&)> reply) {
    // The newest goes to the front, and Start takes the first that matches, so a test can override
    // an earlier rule.
    _rules.insert(_rules.begin(), {std::move(addressPart), std::move(reply)});
}

void ScriptedHttp::On(std::string addressPart, std::string body, int32_t status) {
    On(std::move(addressPart), [reply = Reply{std::move(body), status}](const HttpRequest&) { return reply; });
}

void ScriptedHttp::Release() {
    _isHolding = false;
    // The queue is emptied before it is run, so a request sent from within an answer can queue its
    // own second half without disturbing this loop.
    for (const auto& finish : std::exchange(_held, {})) finish();
}

void ScriptedHttp::Start(std::shared_ptr<HttpExchange> exchange) {
    requests.push_back(exchange->request);
    for (const Rule& rule : _rules) {
        if (exchange->request.url.find(rule.addressPart) == std::string::npos) continue;
        return rule.reply ? Answer(exchange, rule.reply(exchange->request)) : _open.push_back(exchange);
    }
    Answer(exchange, {.status = 0});
}

bool ScriptedHttp::AnswerOpen(std::string_view addressPart, const Reply& reply) {
    const auto isMeant = [&](const auto& open) { return open->request.url.find(addressPart) != std::string::npos; };
    const auto oldest = std::ranges::find_if(_open, isMeant);
    if (oldest == _open.end()) return false;
    Answer(*oldest, reply);
    _open.erase(oldest);
    return true;
}

void ScriptedHttp::Answer(const std::shared_ptr<HttpExchange>& exchange, const Reply& reply) {
    // Of 5 bytes, 2 come at once and 3 with the rest.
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
