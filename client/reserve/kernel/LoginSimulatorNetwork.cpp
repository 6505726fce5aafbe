#include "client/reserve/kernel/LoginSimulatorNetwork.h"

#include "engine/objects/ObjectTree.h"
#include "engine/objects/PerWorld.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "engine/values/Unicode.h"

COMPONENT(LoginSimulatorNetwork);

namespace {

constexpr const char* kPathString[] = {"/game/auth/signin", "/game/auth/signinplayer"};  // by Path
constexpr char kCertificationKey[] = "orlix_certification_key", kAuthorization[] = "authorization";

PerWorld<bool> isLoggerEnabled;

void LogMissing(std::string_view key) { OrlixLogger::LogWarning(Format("Key {0} parse failed.", {key})); }

/// A number may come as a text, and a text as a number.
template <class T> void ReadKey(const JsonTree& object, std::string_view key, T& field) {
    T value = {};
    if (!object.Has(key) || !ParseValue(object[key].Flattened(), value)) return LogMissing(key);
    field = std::move(value);
}

std::string WithoutSecrets(const JsonTree& object) {
    JsonTree shown = JsonTree::Object();
    for (const auto& [key, value] : object.Members()) {
        shown.Set(key, key == kCertificationKey || EqualsIgnoringCase(key, kAuthorization) ? "" : value);
    }
    return shown.ToString();
}

std::optional<LoginSimulatorNetwork::BaseResponse> ReadAnswer(const HttpAnswer& answer) {
    JsonTree headers = JsonTree::Object();
    for (const auto& [name, value] : answer.headers) headers.Set(name, value);
    OrlixLogger::Log(WithoutSecrets(headers));
    OrlixLogger::Log(answer.body);

    const JsonTree body = JsonTree::Parse(answer.body);
    if (!body.IsObject()) {
        OrlixLogger::LogError(body.IsNull() ? "responseObject is null." : "responseDictionary is null.");
        return {};
    }
    LoginSimulatorNetwork::BaseResponse response{.headerDictionary = answer.headers, .bodyDictionary = body};
    ReadKey(body, "result_code", response.resultCode);
    ReadKey(body, "result_msg", response.resultMsg);
    return response;
}

}  // namespace

bool& OrlixLogger::isEnabled() { return *isLoggerEnabled; }

void OrlixLogger::Log(std::string_view message) {
    if (isEnabled()) ::Log::Info(message);
}

void OrlixLogger::LogWarning(std::string_view message) {
    if (isEnabled()) ::Log::Warning(message);
}

void OrlixLogger::LogError(std::string_view message) {
    if (isEnabled()) ::Log::Error(message);
}

// Answers

void LoginSimulatorNetwork::LinkResponse::ReadLink(const JsonTree& data) {
    ReadKey(data, "seq", seq);
    ReadKey(data, "player_id", playerId);
    ReadKey(data, "idp_user_id", idpUserId);
    ReadKey(data, "idp_index", idpIndex);
    ReadKey(data, "idp_id", idpId);
}

void LoginSimulatorNetwork::LinkResponse::debug() const {
    OrlixLogger::Log("resultCode = " + std::to_string(resultCode));
    OrlixLogger::Log("resultMsg = " + resultMsg);
    OrlixLogger::Log("seq = " + std::to_string(seq));
    OrlixLogger::Log("playerId = " + std::to_string(playerId));
    OrlixLogger::Log("idpUserId = " + idpUserId);
    OrlixLogger::Log("idpIndex = " + std::to_string(idpIndex));
    OrlixLogger::Log("idpId = " + idpId);
}

LoginSimulatorNetwork::SignInResponse::SignInResponse(const BaseResponse& answer) : LinkResponse{answer} {
    if (headerDictionary.empty()) {
        OrlixLogger::LogError("SignInResponse headerDictionary is null.");
        return;
    }
    const std::optional<std::string> token = HttpHeader::Find(headerDictionary, kAuthorization);
    if (!token) LogMissing("Authorization");
    authorization = token.value_or("");

    if (bodyDictionary.IsNull()) OrlixLogger::LogError("SignInResponse bodyDictionary is null.");
    if (!bodyDictionary.Has("data")) return;
    if (!bodyDictionary["data"].IsObject()) {
        OrlixLogger::LogError("SignInResponse dataDictionary is null.");
        return;
    }
    dataDictionary = bodyDictionary["data"];
    ReadKey(dataDictionary, "did", did);
    ReadLink(dataDictionary);
}

void LoginSimulatorNetwork::SignInResponse::debug() const {
    LinkResponse::debug();
    OrlixLogger::Log("did = " + std::to_string(did));
}

LoginSimulatorNetwork::SignInPlayerResponse::SignInPlayerResponse(const BaseResponse& answer) : LinkResponse{answer} {
    if (bodyDictionary.IsNull()) OrlixLogger::LogError("SignInPlayerResponse bodyDictionary is null.");
    if (!bodyDictionary.Has("data")) return;
    if (!bodyDictionary["data"].IsList()) OrlixLogger::LogError("SignInPlayerResponse dataList is null.");
    for (const JsonTree& link : bodyDictionary["data"].Items()) {
        dataDictionaryList.push_back(link.IsObject() ? link : nullptr);
        if (link.IsObject()) ReadLink(link);
    }
}

// Requests

Ref<LoginSimulatorNetwork> LoginSimulatorNetwork::Instance() {
    if (const auto found = ObjectTree::Top().GetComponentInChildren<LoginSimulatorNetwork>()) return found;
    return GameObject::Create("LoginSimulatorNetwork")->AddComponent<LoginSimulatorNetwork>();
}

int64_t LoginSimulatorNetwork::createRandomDid() {
    const int64_t did = Random::Shared().NextInt64(1'000'000'000, 2'000'000'000);
    OrlixLogger::Log("created random did = " + std::to_string(did));
    return did;
}

void LoginSimulatorNetwork::requestSignIn(std::string_view appId, std::string_view certificationKey,
                                          RequestSignInCallback handler) {
    const JsonTree body =
        JsonTree::Object({{"appid", appId}, {kCertificationKey, certificationKey}, {"did", createRandomDid()}});
    const auto tell = [handler](const BaseResponse& answer) { handler(SignInResponse(answer)); };
    StartRoutine(request(Path::gameSignIn, {}, body, {this, tell}));
}

void LoginSimulatorNetwork::requestSignInPlayer(std::string_view appId, int64_t playerId, std::string authorization,
                                                RequestSignInPlayerCallback handler) {
    const JsonTree body = JsonTree::Object({{"appid", appId}, {"player_id", playerId}});
    const auto tell = [handler](const BaseResponse& answer) { handler(SignInPlayerResponse(answer)); };
    StartRoutine(request(Path::gameSignInPlayer, {{kAuthorization, std::move(authorization)}}, body, {this, tell}));
}

Routine LoginSimulatorNetwork::request(Path path, std::vector<HttpHeader> headers, JsonTree body,
                                       RequestCallback handler) {
    const std::string address = host + kPathString[size_t(path)];
    OrlixLogger::Log("LoginSimulatorNetwork Send URL = " + address);
    OrlixLogger::Log("LoginSimulatorNetwork SendData = " + WithoutSecrets(body));

    headers.insert(headers.begin(), {{"Content-Type", "application/json"}, {"ISCRYPT", "0"}});
    const HttpTransfer transfer =
        Http::Send({.url = address, .method = HttpMethod::Post, .headers = headers, .body = body.ToString()});
    co_await transfer;
    if (!transfer.Answer().IsSuccess()) {
        co_return OrlixLogger::LogError(
            Format("isDone = {0}, error = {1}", {transfer.IsDone(), transfer.Answer().error}));
    }
    if (const auto response = ReadAnswer(transfer.Answer())) handler(*response);
}
