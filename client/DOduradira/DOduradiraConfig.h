#pragma once

#include <vector>

#include "client/DOduradira/JScriptableSingleton.h"
#include "client/platform/publisher/ORLIXLanguage.h"
#include "engine/base/Names.h"

enum class eLanguage;
enum class eServerType { Local, Dev, Qa, Live };
NAMES(eServerType, Local, Dev, Qa, Live);

/// How this build of the client is set up. A reset does not read it again.
class DOduradiraConfig : public JScriptableSingleton<DOduradiraConfig> {
public:
    using eServerType = ::eServerType;

    struct ServerList {
        eServerType type = eServerType::Local;
        std::string url;        // of the game's commands
        std::string socketUrl;  // of the push channel
        FIELDS(ServerList, type, url, socketUrl);
    };

    struct PageInfo {
        std::string serverCode, url;
        FIELDS(PageInfo, serverCode, url);
    };

    /// The variable of the environment that says where the local server listens: "127.0.0.1:40123". It takes the place
    /// of "{LOCAL_SERVER}" in the authored addresses; without it those are empty.
    static constexpr char kLocalServer[] = "LOCAL_SERVER";

    static bool isEditor();

    /// The player's: "Korean".
    static std::string Language();
    static eLanguage LanguageType();
    /// The player's language as the publisher names it, who takes English for those that he lacks.
    static std::string_view OrlixLanguageId();
    static ORLIXLanguage OrlixLanguage();
    /// A secret: never log it.
    static const std::string& OrlixCertKey();

    std::string GetConnectConfigUrl() const;
    /// The first page for a code that none has; empty without pages.
    std::string Get_HomePageUrl(std::string_view serverCode) const;

    // The test switches, which no content can turn on in a client that players have

    static constexpr bool DebugModeOnMobile() { return false; }
    static constexpr bool ShieldTest() { return false; }
    static constexpr bool SkipTutorial() { return false; }
    static constexpr bool AllContentsOpen() { return false; }
    static constexpr bool ForceAttack() { return false; }
    static constexpr bool ForceRaid() { return false; }
    static constexpr bool IsPlayerNoDamage() { return false; }
    static constexpr bool UseOverrideOrlixPlayerIdOnEditor() { return false; }
    static constexpr int32_t ForceSlotIdx() { return 0; }
    static constexpr int32_t IsMonsterOneKill() { return 0; }
    static constexpr int64_t OverrideOrlixPlayerIdOnEditor() { return 0; }
    /// What a speed-up multiplies.
    static constexpr float GameSpeed() { return 1; }
    static void OnChangedGameSpeed();

    std::string overrideCountryCodeOnEditor = "KR";
    std::vector<ServerList> serverItemList;  // the first of the connect type counts
    std::string s3Url;                       // of the connect configuration and the downloads
    std::string campaignUrl;                 // of the host that counts installations
    std::string translationUrl;              // of the service that translates the chat
    std::string wordFilterUrl;               // of the publisher's gateway, which has the banned words
    std::vector<std::string> pictureHosts;   // which may show players' photos: "127.0.0.1:40123"
    std::string clientVersion;

    // The connect configuration overwrites these three.
    eServerType connectType = eServerType::Local;
    int32_t cdnNum = 1;  // of the folder of downloads
    bool isQA = false;

    std::string googlePlayLeaderboardId, appleId;

    bool enableAD = true;
    std::string adxAndroid_AppId, admobAndroid_AppId, admobAndroid_RewardedVideo_AdUnitId;
    std::string adxIOS_AppId, admobIOS_AppId, admobIOS_RewardedVideo_AdUnitId;
    bool enableADXInspection = false;  // the test units below are used
    std::string adxTest_admobAndroid_RewardedVideo_AdUnitId, adxTest_admobIOS_RewardedVideo_AdUnitId;

    std::string emailAddress;             // of the support
    std::string termsSite, communityUrl;  // the publisher's pages of law; the game's board
    std::vector<PageInfo> homePageInfo_List;

private:
    void OnLoad() override;

    FIELDS(DOduradiraConfig, overrideCountryCodeOnEditor, serverItemList, s3Url, campaignUrl, translationUrl,
           wordFilterUrl, pictureHosts, connectType, cdnNum, isQA, clientVersion, googlePlayLeaderboardId, appleId,
           enableAD, adxAndroid_AppId, admobAndroid_AppId, admobAndroid_RewardedVideo_AdUnitId, adxIOS_AppId,
           admobIOS_AppId, admobIOS_RewardedVideo_AdUnitId, enableADXInspection,
           adxTest_admobAndroid_RewardedVideo_AdUnitId, adxTest_admobIOS_RewardedVideo_AdUnitId, emailAddress,
           termsSite, communityUrl, homePageInfo_List);
};
