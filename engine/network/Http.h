#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class HttpExchange;

enum class HttpMethod { Get, Post };

enum class HttpResult {
    InProgress,
    Success,
    ConnectionError,      // no whole answer: also a time-out, a refused certificate, a bad address
    ProtocolError,        // an answer with a status other than 2xx
    DataProcessingError,  // the answer is too long, or could not be saved
};

struct HttpHeader {
    /// The value of the first of that name, in whatever case.
    static std::optional<std::string> Find(const std::vector<HttpHeader>& headers, std::string_view name);
    /// A line break would let its value say anything to the server.
    bool CanBeSent() const;

    std::string name, value;  // an empty value is sent too
};

struct HttpRequest {
    std::string url;  // http or https
    HttpMethod method = HttpMethod::Get;
    std::vector<HttpHeader> headers;
    std::string body;
    int32_t timeoutSeconds = 0;  // for all of it; 0 is none
    /// For connecting, and for any time in which nothing arrives. 0 waits as long as the line stands.
    int32_t silenceSeconds = 0;
    int64_t mostBytes = 256 << 20;
    std::string saveTo;  // a file that takes the body of a success in place of the answer, whole or not at all
    /// Asks only for what the last such request for that file had not received when the line broke. Whether the parts
    /// belong together is the caller's to check.
    bool goesOn = false;
};

struct HttpAnswer {
    bool IsSuccess() const { return result == HttpResult::Success; }

    HttpResult result = HttpResult::InProgress;
    std::string error;   // for the log; empty after a success
    int32_t status = 0;  // 0 when none has come
    std::vector<HttpHeader> headers;
    std::string body;  // also that of a protocol error
};

/// A request on its way, to be polled or awaited. Copies share it, and it is cancelled when the last one goes.
class HttpTransfer {
public:
    bool IsDone() const;
    /// InProgress and empty until it is done.
    const HttpAnswer& Answer() const;
    /// With what earlier ones have received, if it goes on.
    int64_t ReceivedBytes() const;
    /// 0 to 1. It stays 0 until the end if the server has not named the length.
    float Progress() const;
    /// Ends it at once as a connection error, unless it is done.
    void Cancel();

private:
    friend struct Http;
    explicit HttpTransfer(const std::shared_ptr<HttpExchange>& exchange);

    std::shared_ptr<HttpExchange> _exchange;
};

/// Never blocks and never throws. Certificates are verified. Only a GET without headers follows redirections, so that
/// no key is carried to another host.
struct Http {
    [[nodiscard]] static HttpTransfer Send(HttpRequest request);
    [[nodiscard]] static HttpTransfer Get(std::string url) { return Send({.url = std::move(url)}); }
};
