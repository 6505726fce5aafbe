#pragma once

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/Start/JGameStarter.h"
#include "engine/content/Content.h"
#include "localserver/LocalServer.h"
#include "tests/Game.h"
#include "tests/support/HeardLog.h"
#include "tests/support/ScriptedHttp.h"
#include "tests/support/ScriptedSockets.h"

/// The real title, with hosts that are well until a test says otherwise.
class TitleTest : public GameTest {
protected:
    TitleTest() { HostsAreWell(); }

    void HostsAreWell() {
        http.On("/connectInfo/", R"({"connectType":"Local","cdnNum":1})");
        http.On("/complete_ive_campaign", "{}");
        http.On("/user/alive", "{}");
        http.On("/user/login", R"({"user":{"uid":1,"gameInfo":{}}})");
        http.On("/bundle00001/", [](const HttpRequest& request) {
            const std::string path = request.url.substr(request.url.find("/bundle00001/") + 12);
            return ScriptedHttp::Reply{Files::Read(LocalServerSettings::MadeDownloads() + path).value()};
        });
    }

    /// With these lines at the end of its scene.
    void Launch(const std::string& moreLines = {}) {
        Content::Put("scenes/JGameStarter.txt", *Content::Read("scenes/JGameStarter.txt") + moreLines);
        StartClient();
        DOduradiraConfig& config = DOduradiraConfig::Instance();
        config.s3Url = "http://storage.test";
        config.campaignUrl = "https://campaign.test";
        config.serverItemList = {{eServerType::Local, "http://local.test", "ws://local.test/"},
                                 {eServerType::Dev, ""},
                                 {eServerType::Live, "http://live.test"}};
    }

    /// When it has opened, as a player would.
    void Press(const std::string& button) { Do("wait " + button + "\nadvance 0.4\nclick " + button); }

    ScriptedHttp http;
    ScriptedSockets sockets;
};
