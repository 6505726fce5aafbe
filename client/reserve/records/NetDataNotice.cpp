/*
 * Looks up a notice's text by language code and encodes it. EncodeMessage goes through GetMessage,
 * so a language without a text gives the encoded placeholder, not an error.
 */
#include "client/reserve/records/NetDataNotice.h"

#include "client/reserve/records/JEncoderExecutor.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"

std::string NetDataNotice::GetMessage(std::string_view language) const {
    const std::string* text = dic.Find(language);
    return text ? *text : "Loading...";
}

std::optional<std::string> NetDataNotice::CheckMyLanguage(std::string_view language) const {
    // Ask here first to tell a real text from the placeholder, which GetMessage returns as an
    // ordinary string.
    if (!dic.Contains(language)) return {};
    return std::string(language);
}

std::string NetDataNotice::EncodeMessage(std::string_view language) const {
    const std::string text = ReplaceAll(GetMessage(language), "\r\n", "\n");
    return EncodeUtil::Encode(text, JEncoderExecutor::JENCODER_DEFAULT_PASSWORD(),
                              JEncoderExecutor::JENCODER_DEFAULT_PHASE(), true);
}

std::string NetDataNotice::ToString() const {
    return Format("[[ NetDataNotice ]]\nnoticeId: {0}\nupdatedUtcTime: {1}\ndic.Count: {2}",
                  {noticeId, updatedUtcTime, dic.size()});
}
