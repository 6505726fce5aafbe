/*
 * Translates lists of texts, and offers the banned words as a tab-separated table that is
 * compressed and then enciphered. Nothing is kept between requests: BundleInfo tells the size and
 * hash of the table, WordFile sends it, and both build it afresh from the realm's tables with the
 * same function.
 */
#include "localserver/host/WordServices.h"

#include "client/data/tables/system/SubTable_ProhibitedWord.h"
#include "engine/device/Outside.h"
#include "engine/device/Secrets.h"
#include "engine/formats/Aes.h"
#include "engine/formats/Gzip.h"
#include "engine/formats/Hash.h"
#include "engine/formats/Hex.h"
#include "engine/formats/JsonTree.h"
#include "engine/values/Strings.h"
#include "localserver/people/Chatter.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr size_t kMostTexts = 100;  // of one request, since all others wait meanwhile
constexpr int32_t kRevision = 1, kSuccess = 100, kLogicalError = 500;

/// As such services write their texts.
std::string InHtml(std::string text) {
    // The ampersand has to come first, or it would spoil the references put in after it: "a<b"
    // would turn into "a&lt;b" and then into "a&amp;lt;b".
    constexpr std::pair<std::string_view, std::string_view> kSigns[] = {{"&", "&amp;"}, {"<", "&lt;"}, {"'", "&#39;"}};
    for (const auto& [sign, reference] : kSigns) text = ReplaceAll(text, sign, reference);
    return text;
}

// Two calls on the same tables have to give the same bytes, or the size and hash that BundleInfo
// has told would not fit the file that WordFile sends later.
std::string EncipheredWords(const Table& tables) {
    std::string words = "word\tlang\tcountry\tusage\n";
    for (const auto& row : tables.Get<SubTable_ProhibitedWord>()) words.append(row.id).append("\tall\tall\tall\n");
    const std::string vector(16, '\0');
    return Aes::Encrypt(ToZlib(words), Outside<Secrets>().Get("wordFileKey"), vector).value();
}

}  // namespace

HttpHost::Answer WordServices::Translate(const HttpHost::Request& request) const {
    const JsonTree wanted = JsonTree::Parse(request.body);
    const auto& texts = wanted["q"].Items();
    if (texts.empty() || texts.size() > kMostTexts) return {.status = 400};
    JsonTree translations = JsonTree::List();
    // The answers stand in the order of the texts and carry no other mark of which belongs to
    // which, so none may be skipped.
    for (const JsonTree& text : texts) {
        translations.Add(
            JsonTree::Object({{"translatedText", InHtml(Translated(text.AsText(), wanted["target"].AsText()))}}));
    }
    const JsonTree answer = JsonTree::Object({{"data", JsonTree::Object({{"translations", translations}})}});
    return {.body = answer.ToString()};
}

HttpHost::Answer WordServices::BundleInfo(const HttpHost::Request& request, const std::string& address) const {
    const JsonTree wanted = JsonTree::Parse(request.body);
    if (wanted["type"].AsText() != "RequestWordfilterGetBundleInfo")
        return {.body = JsonTree::Object({{"resultCode", kLogicalError}}).ToString()};
    const std::string file = EncipheredWords(realm.Tables());
    // Any other revision, a higher one too, counts as out of date. The address, size and hash are
    // sent in both cases, and only resultType tells them apart.
    const bool isUpToDate = wanted["revision"].AsInt() == kRevision;
    const JsonTree bundle = JsonTree::Object({{"url", "http://" + address + "/bannedwords"},
                                              {"resultType", isUpToDate ? 0 : 1},
                                              {"change", JsonTree::Object()},
                                              {"fileSize", file.size()},
                                              {"md5", ToHex(Md5(file))},
                                              {"revision", kRevision}});
    return {.body = JsonTree::Object({{"resultCode", kSuccess}, {"bundleInfo", bundle}}).ToString()};
}

HttpHost::Answer WordServices::WordFile() const {
    return {.contentType = "application/octet-stream", .body = EncipheredWords(realm.Tables())};
}
