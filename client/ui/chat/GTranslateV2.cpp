/*
 * Sends texts to a web translation service and hands back what it answers through callbacks. Both
 * routines build their request with RequestFor, wait for the transfer and let OutcomeOf turn the
 * answer into either texts or an error. After that one of the two callbacks is called, never both.
 * ReadAnswer does the parsing and reports bad JSON by throwing, which OutcomeOf catches.
 */
#include "client/ui/chat/GTranslateV2.h"

#include <stdexcept>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/Util/TextUtil.h"
#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/formats/Hash.h"
#include "engine/formats/Hex.h"
#include "engine/formats/Html.h"
#include "engine/formats/Json.h"
#include "engine/network/Http.h"
#include "engine/objects/Waits.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"

namespace {

constexpr int32_t kLongestSilence = 30;  // seconds
// 256 KiB, or 262144 bytes.
constexpr int64_t kMostAnswerBytes = 256 << 10;

// The field names are the JSON keys that are sent, so renaming one changes the request.
struct TranslateRequest {
    std::vector<std::string> q;
    std::string target, source, format = "text";
    FIELDS(TranslateRequest, q, target, source, format);
};

struct TranslationItem {
    std::string translatedText;
    FIELDS(TranslationItem, translatedText);
};

struct TranslationData {
    std::vector<TranslationItem> translations;
    FIELDS(TranslationData, translations);
};

// The three types mirror the nesting of the answer, as in {"data": {"translations":
// [{"translatedText": "Hola"}]}}.
struct TranslateResponse {
    TranslationData data;
    FIELDS(TranslateResponse, data);
};

/// Its address holds the key, and must not be logged.
HttpRequest RequestFor(const std::string& apiKey, const TranslateRequest& body) {
    HttpRequest request{.url = DOduradiraConfig::Instance().translationUrl + "/language/translate/v2?key=" + apiKey,
                        .method = HttpMethod::Post,
                        .headers = {{"Content-Type", "application/json; charset=utf-8"}},
                        .body = ToJson(body),
                        .silenceSeconds = kLongestSilence,
                        .mostBytes = kMostAnswerBytes};
    Attestation::AddHeaders(request);
    return request;
}

/// The service may repeat what it was asked, and no player's line reaches the log.
void LogFailure(const HttpAnswer& answer, const std::string& text) {
    // The body is JSON, so the text has to be looked for in its escaped form: a line break stands
    // there as a backslash and an n. ToJson gives that form, and substr takes off the quotes
    // around it.
    const std::string quoted = ToJson(text), body = ReplaceAll(answer.body, quoted.substr(1, quoted.size() - 2), "…");
    Log::Error(Format("[GTranslateV2] HTTP {0} : {1}\n{2}", {answer.status, answer.error, body}));
}

/// The texts, or why there are none.
struct Outcome {
    std::vector<std::string> texts;
    std::string error;
};

Outcome OutcomeOf(const HttpAnswer& answer) {
    if (!answer.IsSuccess()) return {.error = Format("HTTP {0}: {1}", {answer.status, answer.error})};
    // An exception must not leave this function, or the routine would end without calling either
    // callback.
    try {
        std::vector<std::string> texts = GTranslateV2::ReadAnswer(answer.body);
        // Thanks to this, an Outcome without an error has at least one text, which Translate
        // relies on for texts[0].
        if (texts.empty()) return {.error = "Empty translation"};
        return {.texts = std::move(texts)};
    } catch (const std::exception& error) {
        return {.error = std::string("Parse error: ") + error.what()};
    }
}

}  // namespace

std::vector<std::string> GTranslateV2::ReadAnswer(std::string_view json) {
    TranslateResponse response;
    if (const ReadResult read = FromJson(json, response); !read) throw std::runtime_error(read.error);
    std::vector<std::string> texts;
    // Entities are decoded before tags are removed. "&lt;b&gt;" turns into a tag only by decoding,
    // and in the opposite order it would stay in the text.
    for (const TranslationItem& item : response.data.translations)
        texts.push_back(TextUtil::WithoutTags(DecodeHtml(item.translatedText)));
    return texts;
}

Routine GTranslateV2::Translate(std::string apiKey, std::string text, std::string target,
                                Callback<std::string> onSuccess, Callback<std::string> onError, std::string source) {
    const HttpTransfer transfer = Http::Send(RequestFor(apiKey, {{text}, target, source}));
    co_await transfer;
    Outcome outcome = OutcomeOf(transfer.Answer());
    if (!transfer.Answer().IsSuccess()) LogFailure(transfer.Answer(), text);
    // The error is tested first, since texts is empty when there is one. A single translation
    // without words counts as a failure, whereas TranslateBatch passes on an empty text among its
    // others.
    if (outcome.error.empty() && outcome.texts[0].empty()) outcome.error = "Empty translation";
    outcome.error.empty() ? onSuccess(outcome.texts[0]) : onError(outcome.error);
}

Routine GTranslateV2::TranslateBatch(std::string apiKey, std::vector<std::string> texts, std::string target,
                                     Callback<std::vector<std::string>> onSuccess, Callback<std::string> onError,
                                     std::string source) {
    const HttpTransfer transfer = Http::Send(RequestFor(apiKey, {std::move(texts), target, source}));
    co_await transfer;
    const Outcome outcome = OutcomeOf(transfer.Answer());
    outcome.error.empty() ? onSuccess(outcome.texts) : onError(outcome.error);
}

// Google's services compare these two headers with the app that a key is restricted to. A value
// that the device doesn't give is left out instead of being sent empty.
void Attestation::AddHeaders(HttpRequest& request) {
    const auto add = [&](const char* name, std::string value) {
        if (!value.empty()) request.headers.push_back({name, std::move(value)});
    };
    add("X-Android-Package", Application::Info().identifier);
    add("X-Android-Cert", GetSigningCertSha1_NoColonUpper());
}

std::string Attestation::GetSigningCertSha1_NoColonUpper() {
    const std::string certificate = Device::Ids().signingCertificate;
    // SHA-1 gives 20 bytes, so this is 40 capital hex digits without colons, or nothing if there
    // is no certificate; hashing nothing would still give a digest that looks real.
    return certificate.empty() ? "" : ToUpper(ToHex(Sha1(certificate)));
}
