/*
 * Fetches a small JSON configuration, copies it into the client's configuration and the lasting
 * market facts, and points the game server at the address that belongs to the server type
 * received. The step ends once that address is set; a failed transfer, unreadable or empty content
 * and an unknown address all go to ShowConnectFailure instead.
 */
#include <algorithm>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Start/JGameStarter.h"
#include "client/DOduradira/Text.h"
#include "client/net/JGameServer.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "engine/formats/Json.h"
#include "engine/network/Http.h"

/// Asks the storage which server this client belongs to, which downloads, and which is the newest.
class JGameStarterStep_ServerInfo : public JGameStarterStepBase {
    static constexpr int32_t kSilenceSeconds = 30;
    static constexpr double kSlow = 4;  // real seconds, after which he reads that it is being tried

    struct ConnectInfo {
        eServerType connectType = eServerType::Local;
        int32_t cdnNum = 0;
        bool isQa = false;
        std::string newestClientVersion, marketUrl;  // what the store offers
        FIELDS(ConnectInfo, connectType, cdnNum, isQa, newestClientVersion, marketUrl);
    };

    Routine CR_Do_Step() override {
        // Started here and awaited later, so that the same request can be watched. If 4 seconds
        // pass without an end, the message appears and the request simply goes on.
        const HttpTransfer transfer =
            Http::Send({.url = DOduradiraConfig::Instance().GetConnectConfigUrl(), .silenceSeconds = kSilenceSeconds});
        if (!co_await UntilOrTimeOut([&] { return transfer.IsDone(); }, kSlow)) {
            jGameStarter->UpdateDownLoadState(Text(StringId::Str_System_Server_Slow));
            co_await transfer;
            jGameStarter->UpdateDownLoadState("");
        }
        if (!transfer.Answer().IsSuccess()) co_return ShowConnectFailure(transfer.Answer().error);

        ConnectInfo info;
        const ReadResult read = FromJson(transfer.Answer().body, info);
        if (!read) co_return ShowConnectFailure(read.error);
        // Empty content is no reading error, but it would leave the initial values in place and
        // make this a client of the Local server.
        if (read.isEmpty) co_return ShowConnectFailure("The connect configuration is empty");
        Apply(info);
    }

    // The configuration is written before the address is looked up, so the new values stay even
    // when the lookup fails.
    void Apply(const ConnectInfo& info) {
        DOduradiraConfig& config = DOduradiraConfig::Instance();
        config.cdnNum = info.cdnNum;
        config.connectType = info.connectType;
        config.isQA = info.isQa;
        JMarketPlatform::Lasting().newestClientVersion = info.newestClientVersion;
        JMarketPlatform::Lasting().marketUrl = info.marketUrl;

        const auto server =
            std::ranges::find(config.serverItemList, info.connectType, &DOduradiraConfig::ServerList::type);
        // An entry without an address counts as none. The test against end() must come first,
        // since there is no entry to look into otherwise.
        if (server == config.serverItemList.end() || server->url.empty()) {
            return ShowConnectFailure("No address is known for the server " + PrintValue(info.connectType));
        }
        // Before End_Step, so that the steps which wait for this one find the server's address
        // set.
        JGameServer::Instance()->Init(server->url);
        End_Step();
    }

    FIELDS(JGameStarterStep_ServerInfo);
};
COMPONENT(JGameStarterStep_ServerInfo);
