#pragma once

#include <atomic>

#include "engine/device/Files.h"
#include "engine/network/Http.h"
#include "engine/network/Url.h"

/// One request and its answer, between the caller's thread and a transport's. It decides the result, so that all
/// transports give the same.
class HttpExchange {
public:
    HttpExchange(HttpRequest sent, Url address) : request(std::move(sent)), url(std::move(address)) {}

    const HttpRequest request;
    const Url url;

    /// Takes up what an earlier one has received, before the transport starts.
    void GoOn();

    // For the transport, which asks for the bytes behind those received: Begin, Receive for each piece, End; or Fail at
    // any time. Once it is done they change nothing.
    void Begin(int32_t status, std::vector<HttpHeader> headers, int64_t expectedBytes);  // 0 or less: unknown
    void Receive(std::string_view bytes);
    void End();
    void Fail(std::string error, HttpResult result = HttpResult::ConnectionError);

    // For any thread.
    bool IsDone() const { return _state != State::Running; }
    const HttpAnswer& Answer() const;
    int64_t ReceivedBytes() const { return _receivedBytes; }
    float Progress() const;
    void Cancel() { Become(State::Cancelled); }

private:
    enum class State { Running, Answered, Cancelled };

    void Become(State state);
    bool HasGoodStatus() const { return _answer.status / 100 == 2; }
    bool IsSaved() const { return HasGoodStatus() && !request.saveTo.empty(); }
    FileWriter& File();

    std::atomic<State> _state = State::Running;
    std::atomic<int64_t> _receivedBytes = 0, _expectedBytes = 0;
    HttpAnswer _answer;  // the transport's alone until it is answered
    std::optional<FileWriter> _file;
};

class HttpTransport {
public:
    static HttpTransport& Real();
    /// Another real one, which trusts these certificates (PEM) in place of the system's.
    static std::unique_ptr<HttpTransport> Trusting(std::string certificates);

    virtual ~HttpTransport() = default;
    /// Returns at once, and lets go of the exchange when that is done.
    virtual void Start(std::shared_ptr<HttpExchange> exchange) = 0;
    /// Whether its answers take no real time, since a test gives them.
    virtual bool IsScripted() const { return false; }
};
