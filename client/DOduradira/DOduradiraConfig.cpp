/*
 * Answers what the client asks about its set-up: addresses, pages, and the player's language in
 * the publisher's terms. The language is read from the user settings at each call, so a change
 * shows at once. The addresses are authored with a placeholder for a local server, which loading
 * replaces once, before others read them.
 */
#include "client/DOduradira/DOduradiraConfig.h"

#include <algorithm>
#include <cstdlib>

#include "client/game/settings/UserSettings.h"
#include "engine/device/Application.h"
#include "engine/device/Outside.h"
#include "engine/device/Secrets.h"
#include "engine/values/Strings.h"

namespace {

struct PublisherLanguage {
    eLanguage ours;
    std::string_view id;
    ORLIXLanguage theirs;
};

constexpr PublisherLanguage kLanguages[] = {
    {eLanguage::English, "en", ORLIXLanguage::ORLIXLanguageEN},
    {eLanguage::German, "de", ORLIXLanguage::ORLIXLanguageDE},
    {eLanguage::ChineseSimplified, "zh-hans", ORLIXLanguage::ORLIXLanguageZHS},
    {eLanguage::Thai, "th", ORLIXLanguage::ORLIXLanguageTH},
    {eLanguage::ChineseTraditional, "zh-hant", ORLIXLanguage::ORLIXLanguageZHT},
    {eLanguage::French, "fr", ORLIXLanguage::ORLIXLanguageFR},
    {eLanguage::Japanese, "ja", ORLIXLanguage::ORLIXLanguageJA},
    {eLanguage::Korean, "ko", ORLIXLanguage::ORLIXLanguageKO},
    {eLanguage::Spanish, "es", ORLIXLanguage::ORLIXLanguageES},
    {eLanguage::Portuguese, "pt", ORLIXLanguage::ORLIXLanguagePT},
};

// A language without a row falls back to the first one, so English has to stay at the top of the
// table.
const PublisherLanguage& ChosenLanguage() {
    const auto found = std::ranges::find(kLanguages, DOduradiraConfig::LanguageType(), &PublisherLanguage::ours);
    return found != std::end(kLanguages) ? *found : kLanguages[0];
}

// With the variable set to "box:80", "{LOCAL_SERVER}/files" becomes "box:80/files". If it is unset
// or empty, the whole address is emptied, not just the placeholder, so no broken remainder is
// left. An address without the placeholder stays as it is.
void FillInLocalServer(std::string& address) {
    const std::string place = std::string("{") + DOduradiraConfig::kLocalServer + "}";
    if (address.find(place) == std::string::npos) return;
    const char* const server = std::getenv(DOduradiraConfig::kLocalServer);
    address = server && *server ? ReplaceAll(address, place, server) : "";
}

}  // namespace

bool DOduradiraConfig::isEditor() { return Application::IsEditor(); }

std::string DOduradiraConfig::Language() { return PrintValue(LanguageType()); }
eLanguage DOduradiraConfig::LanguageType() { return UserSettings::languageType.Value(); }
std::string_view DOduradiraConfig::OrlixLanguageId() { return ChosenLanguage().id; }
ORLIXLanguage DOduradiraConfig::OrlixLanguage() { return ChosenLanguage().theirs; }
const std::string& DOduradiraConfig::OrlixCertKey() { return Outside<Secrets>().Get("orlixCertKey"); }

// The slash after the base address comes from here, so s3Url is authored without one at its end.
// Version "1.2.0" asks for "1.2.0.txt".
std::string DOduradiraConfig::GetConnectConfigUrl() const {
    return s3Url + "/connectInfo/android/" + clientVersion + ".txt";
}

std::string DOduradiraConfig::Get_HomePageUrl(std::string_view serverCode) const {
    if (homePageInfo_List.empty()) return {};
    const auto found = std::ranges::find(homePageInfo_List, serverCode, &PageInfo::serverCode);
    return found != homePageInfo_List.end() ? found->url : homePageInfo_List.front().url;
}

void DOduradiraConfig::OnChangedGameSpeed() { UserSettings::SetGameSpeed(1); }

// Only the fields named here get the local server. A new address that may hold the placeholder has
// to be added, or the placeholder stays in it as plain text.
void DOduradiraConfig::OnLoad() {
    FillInLocalServer(s3Url);
    FillInLocalServer(campaignUrl);
    FillInLocalServer(translationUrl);
    FillInLocalServer(wordFilterUrl);
    for (std::string& host : pictureHosts) FillInLocalServer(host);
    for (ServerList& server : serverItemList) {
        FillInLocalServer(server.url);
        FillInLocalServer(server.socketUrl);
    }
}
