/*
 * Checks a request, hands it to the transport and gives the caller a handle to poll. Send makes an
 * exchange even for a request that it refuses, so every failure arrives as an answer. The handle's
 * methods pass on to that exchange, which the transport fills from its own thread.
 */
#include "engine/network/Http.h"

#include <algorithm>

#include "engine/device/Outside.h"
#include "engine/network/HttpTransport.h"
#include "engine/network/Url.h"
#include "engine/values/Unicode.h"

std::optional<std::string> HttpHeader::Find(const std::vector<HttpHeader>& headers, std::string_view name) {
    for (const HttpHeader& header : headers) {
        if (EqualsIgnoringCase(header.name, name)) return header.value;
    }
    return std::nullopt;
}

bool HttpHeader::CanBeSent() const {
    using namespace std::string_view_literals;
    // The sv suffix keeps the zero byte in the set; a plain literal would end before it. "X-Key"
    // passes as a name, "X Key" does not.
    return !name.empty() && name.find_first_of(":; \r\n\0"sv) == std::string::npos &&
           value.find_first_of("\r\n\0"sv) == std::string::npos;
}

// The copies count among themselves, apart from the transport, which holds the exchange too.
HttpTransfer::HttpTransfer(const std::shared_ptr<HttpExchange>& exchange)
    : _exchange(exchange.get(), [exchange](HttpExchange*) { exchange->Cancel(); }) {}

bool HttpTransfer::IsDone() const { return _exchange->IsDone(); }
const HttpAnswer& HttpTransfer::Answer() const { return _exchange->Answer(); }
int64_t HttpTransfer::ReceivedBytes() const { return _exchange->ReceivedBytes(); }
float HttpTransfer::Progress() const { return _exchange->Progress(); }
void HttpTransfer::Cancel() { _exchange->Cancel(); }

HttpTransfer Http::Send(HttpRequest request) {
    const auto url = Url::Parse(request.url);
    const auto exchange = std::make_shared<HttpExchange>(std::move(request), url.value_or(Url()));
    if (!url || (url->scheme != "http" && url->scheme != "https")) {
        exchange->Fail("The address is not one of the web");
    } else if (!std::ranges::all_of(exchange->request.headers, &HttpHeader::CanBeSent)) {
        exchange->Fail("A header holds what can't be sent");
    } else {
        // This has to come before Start, as the transport builds its range from the received
        // bytes. If it fails, the transport gets an exchange that is done already.
        if (exchange->request.goesOn) exchange->GoOn();
        Outside<HttpTransport>().Start(exchange);
    }
    return HttpTransfer(exchange);
}
