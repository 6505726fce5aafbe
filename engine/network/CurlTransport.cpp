// The real HttpTransport: all transfers on one thread, which keeps connections open between them.

#include <list>
#include <mutex>
#include <thread>
#include <utility>

#include <curl/curl.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>

#include "engine/network/HttpTransport.h"

namespace {

/// The library counts milliseconds in 32 bits, and refuses more. So much, 24 days, is as good as none.
long ToLimit(int32_t seconds) { return seconds > 0 && seconds < INT32_MAX / 1000 ? seconds : 0; }

// Seconds after which a line counts as dead: in which no connection stands, in which the other machine has not even
// confirmed what was sent, and between the questions whether it is still there. One that is slow to answer confirms.
constexpr int32_t kToConnect = 6;
constexpr long kUnconfirmed = 8, kBetweenProbes = 4;

// The library calls this for each new socket before it connects. With 8 * 1000 = 8000 milliseconds
// the system drops a connection whose data stays unconfirmed for so long. If the option can't be
// set, the transfer goes on without it.
int GiveUpOnDeadLines(void*, curl_socket_t socket, curlsocktype) {
    const unsigned milliseconds = kUnconfirmed * 1000;
    setsockopt(socket, IPPROTO_TCP, TCP_USER_TIMEOUT, &milliseconds, sizeof milliseconds);
    return CURL_SOCKOPT_OK;
}

// The library keeps pointers to this object and to its error text, so it must never move. That is
// why it can't be copied and lives in a std::list.
class Transfer {
public:
    // An option that fails marks the exchange as done while the remaining steps still run. Serve
    // then removes the transfer before Advance could send anything.
    Transfer(CURLM* all, std::shared_ptr<HttpExchange> exchange, const std::string& trusted)
        : _all(all), _exchange(std::move(exchange)) {
        SetAddress();
        SetContent();
        SetLimits();
        if (!trusted.empty()) Trust(trusted);
        Set(CURLOPT_WRITEFUNCTION, OnBytes);
        Set(CURLOPT_WRITEDATA, this);
        Set(CURLOPT_PRIVATE, this);
        Set(CURLOPT_ERRORBUFFER, _error);
        if (curl_multi_add_handle(_all, _one) != CURLM_OK) _exchange->Fail("The transfer could not begin");
    }

    Transfer(const Transfer&) = delete;

    // The handle has to leave the common one before it is freed, and the header list, which the
    // library does not copy, has to outlive the handle's use of it.
    ~Transfer() {
        curl_multi_remove_handle(_all, _one);
        curl_easy_cleanup(_one);
        curl_slist_free_all(_headers);
    }

    bool IsDone() const { return _exchange->IsDone(); }

    void End(CURLcode code) {
        // The error buffer says more than the general text for the code, but it is not filled for
        // every error. After a refusal by OnBytes the exchange is done already, and this changes
        // nothing.
        if (code != CURLE_OK) return _exchange->Fail(*_error ? _error : curl_easy_strerror(code));
        // An answer without a body never reaches OnBytes, so its status and headers are taken
        // here.
        Begin();
        _exchange->End();
    }

private:
    void Set(CURLoption option, auto value) {
        if (curl_easy_setopt(_one, option, value) != CURLE_OK) _exchange->Fail("The request can't be made here");
    }

    void SetAddress() {
        const HttpRequest& request = _exchange->request;
        const Url& url = _exchange->url;
        // The library copies this string, so the temporary may go at the end of the line.
        Set(CURLOPT_URL, (url.scheme + "://" + url.Authority() + url.Target()).c_str());
        // The library reads a long from its variable arguments, which is why the condition is
        // converted.
        Set(CURLOPT_FOLLOWLOCATION, long{request.method == HttpMethod::Get && request.headers.empty()});
        // A redirection may lead from http to https, but not back.
        Set(CURLOPT_REDIR_PROTOCOLS_STR, url.scheme == "https" ? "https" : "http,https");
        Set(CURLOPT_MAXREDIRS, 10L);
        if (url.IsLoopback()) Set(CURLOPT_PROXY, "");
    }

    void SetContent() {
        const HttpRequest& request = _exchange->request;
        _headers = curl_slist_append(_headers, "Expect:");  // or a long body would first wait for permission
        for (const auto& [name, value] : request.headers) {
            // To the library "Name:" means leaving a header out, and "Name;" sending it with an
            // empty value.
            _headers = curl_slist_append(_headers, (value.empty() ? name + ';' : name + ": " + value).c_str());
        }
        Set(CURLOPT_HTTPHEADER, _headers);
        // With 1000 bytes received this asks for "1000-", the 1001st byte and all behind it.
        // Packing is not offered then, because the range would count packed bytes while the file
        // holds unpacked ones.
        if (const int64_t received = _exchange->ReceivedBytes()) {
            Set(CURLOPT_RANGE, (std::to_string(received) + '-').c_str());
        } else {
            Set(CURLOPT_ACCEPT_ENCODING, "");  // all that the library can unpack
        }
        if (request.method != HttpMethod::Post) return;
        // The size is given so that a body may hold zero bytes. The library does not copy the
        // body, which stays valid because the exchange holds the request unchanged.
        Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t{std::ssize(request.body)});
        Set(CURLOPT_POSTFIELDS, request.body.data());
    }

    void SetLimits() {
        const HttpRequest& request = _exchange->request;
        Set(CURLOPT_TIMEOUT, ToLimit(request.timeoutSeconds));
        // With silenceSeconds at 10 connecting may take 10 seconds, with 0 it may take kToConnect,
        // 6 seconds.
        Set(CURLOPT_CONNECTTIMEOUT, ToLimit(request.silenceSeconds > 0 ? request.silenceSeconds : kToConnect));
        Set(CURLOPT_TCP_KEEPALIVE, 1L);
        Set(CURLOPT_TCP_KEEPIDLE, kBetweenProbes);
        Set(CURLOPT_TCP_KEEPINTVL, kBetweenProbes);
        Set(CURLOPT_SOCKOPTFUNCTION, GiveUpOnDeadLines);
        // Less than one byte a second for this long ends the transfer. A time of 0 turns the check
        // off.
        Set(CURLOPT_LOW_SPEED_TIME, ToLimit(request.silenceSeconds));
        Set(CURLOPT_LOW_SPEED_LIMIT, 1L);
        // Time-outs must not use signals, since these would hit the whole process with its other
        // threads.
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_QUICK_EXIT, 1L);  // or giving up on a slow name server would hold up all other transfers
    }

    void Trust(const std::string& certificates) {
        curl_blob blob{const_cast<char*>(certificates.data()), certificates.size(), CURL_BLOB_COPY};
        Set(CURLOPT_CAINFO_BLOB, &blob);
        // Otherwise the system's directory of certificates would count in addition to the given
        // ones.
        Set(CURLOPT_CAPATH, nullptr);
    }

    void Begin() {
        // Called from the first piece and again from End, but the exchange may hear of the answer
        // only once.
        if (std::exchange(_hasBegun, true)) return;
        long status = 0;
        curl_off_t length = 0;
        curl_easy_getinfo(_one, CURLINFO_RESPONSE_CODE, &status);
        curl_easy_getinfo(_one, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        std::vector<HttpHeader> headers;
        // The -1 stands for the last request, so after redirections only the final answer's
        // headers are taken.
        for (curl_header* header = nullptr; (header = curl_easy_nextheader(_one, CURLH_HEADER, -1, header));) {
            headers.push_back({header->name, header->value});
        }
        _exchange->Begin(int32_t(status), std::move(headers), length);
    }

    // The library's second argument is always 1, so count alone is the length. Once the exchange
    // is done, be it cancelled or too long, the error value makes the library give up the
    // transfer.
    static size_t OnBytes(char* bytes, size_t, size_t count, void* self) {
        Transfer& transfer = *static_cast<Transfer*>(self);
        transfer.Begin();
        transfer._exchange->Receive({bytes, count});
        return transfer.IsDone() ? CURL_WRITEFUNC_ERROR : count;
    }

    CURLM* _all;
    std::shared_ptr<HttpExchange> _exchange;
    CURL* _one = curl_easy_init();
    curl_slist* _headers = nullptr;
    char _error[CURL_ERROR_SIZE] = {};
    bool _hasBegun = false;
};

// Start leaves exchanges in _arrived, and the thread takes them from there. Everything else on
// _all happens on that thread while it runs, except the wake-up, which the library allows from any
// thread.
class CurlTransport final : public HttpTransport {
public:
    explicit CurlTransport(std::string trusted) : _trusted(std::move(trusted)) {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        _all = curl_multi_init();
        _thread = std::thread([this] { Serve(); });
    }

    ~CurlTransport() override {
        // The flag has to be set before the wake-up, or the thread could look at it too early and
        // sleep on. Serve destroys its transfers before the join returns, so _all is empty when it
        // is cleaned up.
        _shallStop = true;
        curl_multi_wakeup(_all);
        _thread.join();
        curl_multi_cleanup(_all);
    }

    void Start(std::shared_ptr<HttpExchange> exchange) override {
        const std::lock_guard lock(_mutex);
        _arrived.push_back(std::move(exchange));
        // A wake-up that comes while nobody polls is kept for the next poll, so none is lost.
        curl_multi_wakeup(_all);
    }

private:
    void Serve() {
        constexpr int kBusyMilliseconds = 50;  // after which a cancelled transfer is noticed
        std::list<Transfer> running;
        while (!_shallStop) {
            for (auto& exchange : TakeArrived()) running.emplace_back(_all, std::move(exchange), _trusted);
            running.remove_if([](const Transfer& transfer) { return transfer.IsDone(); });
            Advance();
            // Cancelling does not wake the thread, so it looks every 50 milliseconds while
            // anything runs. When idle it sleeps until Start or the destructor wakes it.
            curl_multi_poll(_all, nullptr, 0, running.empty() ? INT32_MAX : kBusyMilliseconds, nullptr);
        }
    }

    std::vector<std::shared_ptr<HttpExchange>> TakeArrived() {
        const std::lock_guard lock(_mutex);
        // Taking the whole list at once keeps the lock short: the transfers are built without it.
        return std::exchange(_arrived, {});
    }

    void Advance() {
        int count = 0;
        curl_multi_perform(_all, &count);
        while (const CURLMsg* ended = curl_multi_info_read(_all, &count)) {
            Transfer* transfer = nullptr;
            curl_easy_getinfo(ended->easy_handle, CURLINFO_PRIVATE, &transfer);
            // This only completes the exchange. The transfer itself is removed in the next round
            // of Serve, when the library's message is no longer in use.
            transfer->End(ended->data.result);
        }
    }

    const std::string _trusted;  // empty: the system's
    CURLM* _all = nullptr;
    std::mutex _mutex;  // guards _arrived
    std::vector<std::shared_ptr<HttpExchange>> _arrived;
    std::atomic<bool> _shallStop = false;
    std::thread _thread;
};

}  // namespace

HttpTransport& HttpTransport::Real() {
    static CurlTransport transport("");
    return transport;
}

std::unique_ptr<HttpTransport> HttpTransport::Trusting(std::string certificates) {
    return std::make_unique<CurlTransport>(std::move(certificates));
}
