/*
 * Turns the pieces that a transport delivers into one answer, in memory or in a file. The status
 * from Begin decides where Receive puts the bytes and which result End gives. Each way out first
 * fills the answer and then calls Become, which lets only the first outcome count, so a
 * cancellation and an answer can't both win.
 */
#include "engine/network/HttpTransport.h"

#include <algorithm>

void HttpExchange::GoOn() try {
    if (File().Size() >= request.mostBytes) File().Clear();  // what is whole, but was not taken, is of no use
    _receivedBytes = File().Size();
} catch (const FileError& error) {
    Fail(error.what(), HttpResult::DataProcessingError);
}

void HttpExchange::Begin(int32_t status, std::vector<HttpHeader> headers, int64_t expectedBytes) try {
    constexpr int32_t kPartialContent = 206;
    if (IsDone()) return;
    _answer.status = status;
    _answer.headers = std::move(headers);
    // Any status but 206 means that the body starts from its first byte, so the earlier part no
    // longer counts.
    if (status != kPartialContent) _receivedBytes = 0;
    // After an error status the file keeps its earlier part.
    if (_file && HasGoodStatus() && _receivedBytes == 0) _file->Clear();
    // The length covers only what is still to come: 1000 bytes received and 500 announced make
    // 1500.
    if (expectedBytes > 0) _expectedBytes = _receivedBytes + expectedBytes;
} catch (const FileError& error) {
    Fail(error.what(), HttpResult::DataProcessingError);
}

void HttpExchange::Receive(std::string_view bytes) try {
    if (IsDone()) return;
    _receivedBytes += std::ssize(bytes);
    // The page of an error may well be longer than what was asked for, and shall not hide its status.
    if (_receivedBytes > request.mostBytes)
        return HasGoodStatus() ? Fail("The answer is too long", HttpResult::DataProcessingError) : End();
    if (IsSaved()) {
        File().Append(bytes);
    } else {
        _answer.body += bytes;
    }
} catch (const FileError& error) {
    Fail(error.what(), HttpResult::DataProcessingError);
}

void HttpExchange::End() try {
    if (IsDone()) return;
    // The file has to be complete before the state changes, since the caller may open it as soon
    // as IsDone says so.
    if (IsSaved()) File().Commit();
    _answer.result = HasGoodStatus() ? HttpResult::Success : HttpResult::ProtocolError;
    if (!HasGoodStatus()) _answer.error = "HTTP status " + std::to_string(_answer.status);
    Become(State::Answered);
} catch (const FileError& error) {
    Fail(error.what(), HttpResult::DataProcessingError);
}

void HttpExchange::Fail(std::string error, HttpResult result) {
    if (IsDone()) return;
    _file.reset();
    _answer.body.clear();
    _answer.result = result;
    _answer.error = std::move(error);
    Become(State::Answered);
}

const HttpAnswer& HttpExchange::Answer() const {
    static const HttpAnswer kRunning, kCancelled{.result = HttpResult::ConnectionError, .error = "Cancelled"};
    // Read once, so that a change in between can't mix two cases. The answer itself is handed out
    // only when the transport no longer writes to it.
    const State state = _state;
    return state == State::Answered ? _answer : state == State::Running ? kRunning : kCancelled;
}

float HttpExchange::Progress() const {
    if (Answer().IsSuccess()) return 1;
    const int64_t expected = _expectedBytes;
    // 500 of 2000 bytes give 0.25. Unpacked bytes may outnumber the announced packed ones, hence
    // the limit of 1.
    return expected > 0 ? std::min(1.f, float(_receivedBytes) / float(expected)) : 0;
}

void HttpExchange::Become(State state) {
    State running = State::Running;
    _state.compare_exchange_strong(running, state);
}

FileWriter& HttpExchange::File() { return _file ? *_file : _file.emplace(request.saveTo, request.goesOn); }
