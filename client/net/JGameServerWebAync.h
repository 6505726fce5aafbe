#pragma once

#include <memory>
#include <optional>

#include "engine/base/Callback.h"
#include "engine/base/Fields.h"
#include "engine/objects/Waits.h"

enum class HttpResult;
struct HttpAnswer;
struct HttpHeader;
struct HttpRequest;
struct IRequest;
struct ReqCommon;
struct ReqCommonDragon;
struct ResBasic;
enum class PacketEnum;

/// One command on its way. The sender shares it with whoever waits for it.
class JGameServerWebAync {
public:
    /// Writes the player's uid and the field's merges into a request that has a place for them. The merges are taken
    /// for good, whatever becomes of the command.
    template <class Record> JGameServerWebAync(PacketEnum packet, Record content) : JGameServerWebAync(packet) {
        FillIn(content);
        WriteBody(kType<Record>, &content);
        _request = std::make_shared<Record>(std::move(content));
        _timeOut = Record::kTimeOut;
        _retryCnt = Record::kRetryCnt;
    }

    PacketEnum GetPacketEnum() const { return _packetEnum; }
    std::string_view Api() const;
    const IRequest& Request() const { return *_request; }
    /// Of the command's class. Null unless an answer has come and could be read.
    const std::shared_ptr<const ResBasic>& Response() const { return _response; }
    /// Of the last attempt: Success also for an answer that could not be read.
    HttpResult Result() const { return _result; }
    const std::string& Error() const { return _error; }

    /// All attempts, which carry the same bytes. Nothing is answered before the next frame.
    Routine Send(std::string uri);
    /// With or without an answer. Whoever waits goes on later in this frame.
    void End();
    bool IsDone() const { return _isRequest; }
    void WakeAtEnd(Waker waiter) { _waiters.push_back(waiter); }

    /// In hexadecimal, with the secret "hmacKey". Throws std::runtime_error when that is not set.
    static std::string ComputeHmacSha1(std::string_view data);
    /// Shows the server who asks. Its value is empty before the login; never log it.
    static HttpHeader SessionHeader();

    Callback<const ResBasic&> OnResponse;  // only for a queued command, and only when there is a Response

private:
    explicit JGameServerWebAync(PacketEnum packet);

    static void FillIn(IRequest&) {}
    static void FillIn(ReqCommon& request);
    static void FillIn(ReqCommonDragon& request);
    void WriteBody(const Type& type, const void* request);
    std::optional<HttpRequest> SignedPost(const std::string& uri);
    void Read(const HttpAnswer& answer);

    PacketEnum _packetEnum;
    std::string _id;  // by which the server knows another attempt from another command
    std::shared_ptr<const IRequest> _request;
    std::string _body;  // never log it
    int32_t _timeOut = 0, _retryCnt = 0;

    std::shared_ptr<const ResBasic> _response;
    HttpResult _result;
    std::string _error;
    bool _isRequest = false;
    std::vector<Waker> _waiters;
};
