/*
 * Splits an address with the library's parser and joins the parts again for a request. Parse
 * escapes path and query, so that Target can join them as they are. The scheme is left for the
 * callers to check.
 */
#include "engine/network/Url.h"

#include <memory>

#include <arpa/inet.h>
#include <curl/curl.h>
#include <fmt/core.h>

namespace {

/// Unlike EscapeUrl it leaves alone what has a meaning in an address, and what is escaped already.
std::string MakeSendable(std::string_view text) {
    std::string sendable;
    for (const char letter : text) {
        // "a b" becomes "a%20b", while "%20" stays. Bytes above 0x7F fail one of the two tests,
        // whether char is signed or not.
        const bool isPlain = letter > ' ' && letter < 0x7F;
        sendable += isPlain ? std::string(1, letter) : fmt::format("%{:02X}", static_cast<unsigned char>(letter));
    }
    return sendable;
}

std::string PartOf(CURLU* url, CURLUPart which) {
    char* text = nullptr;
    // A part that the address lacks gives an empty string.
    if (curl_url_get(url, which, &text, 0) != CURLUE_OK) return {};
    std::string part = text;
    curl_free(text);
    return part;
}

}  // namespace

std::optional<Url> Url::Parse(const std::string& address) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
    // Schemes that the library itself can't serve, which may include ws and wss, are let through.
    // Spaces are too, as MakeSendable escapes them.
    const unsigned leniency = CURLU_NON_SUPPORT_SCHEME | CURLU_ALLOW_SPACE;
    if (curl_url_set(url.get(), CURLUPART_URL, address.c_str(), leniency) != CURLUE_OK) return std::nullopt;
    const std::string host = PartOf(url.get(), CURLUPART_HOST);
    return Url{.scheme = PartOf(url.get(), CURLUPART_SCHEME),
               .host = host.starts_with('[') ? host.substr(1, host.size() - 2) : host,
               .port = PartOf(url.get(), CURLUPART_PORT),
               .path = MakeSendable(PartOf(url.get(), CURLUPART_PATH)),
               .query = MakeSendable(PartOf(url.get(), CURLUPART_QUERY))};
}

bool Url::IsLoopback() const {
    in_addr number{};
    if (inet_pton(AF_INET, host.c_str(), &number) == 1) return ntohl(number.s_addr) >> 24 == IN_LOOPBACKNET;
    return host == "localhost" || host == "::1";
}

std::string Url::Authority() const {
    // Only an IPv6 address holds a colon: "::1" with port 8080 becomes "[::1]:8080".
    const std::string name = host.find(':') == std::string::npos ? host : '[' + host + ']';
    return port.empty() ? name : name + ':' + port;
}

std::string Url::Target() const { return query.empty() ? path : path + '?' + query; }
