#pragma once

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/battle/control/CompBattleController.h"
#include "client/game/main/CompGameMain.h"
#include "engine/device/ThreadPool.h"
#include "tests/ScreenTest.h"
#include "tests/support/ScriptedSockets.h"

/// The main scene with an open push channel. The server answers at once whatever a test does not take over.
class GameMainTest : public ScreenTest {
protected:
    GameMainTest() {
        DOduradiraConfig::Instance().serverItemList = {{eServerType::Local, TestServer::kUri, "ws://game.test/"}};
        server.http.On(TestServer::kUri, "{}");
    }

    /// Until its first stage is played. He reads none of the notices before it.
    void Enter() {
        Do("load GameMain\nadvance 0.1");
        sockets.links.at(0)->Opened();
        for (int frame = 0; frame < 3000 && !CompBattleController::IsStagePlaying(); ++frame) {
            JPop::Instance()->ClosePopupAll();
            Step();
        }
        ASSERT_TRUE(CompBattleController::IsStagePlaying());
    }

    /// And some frames, for the commands that follow.
    void Push(std::string frame) {
        sockets.links.back()->Received(std::move(frame));
        ASSERT_TRUE(ThreadPool::WaitUntilIdle(10));
        Step(10);
    }

    int64_t TimesSent(std::string_view path) const {
        return std::ranges::count_if(server.http.requests,
                                     [&](const HttpRequest& sent) { return sent.url.ends_with(path); });
    }

    /// "title: message" of the toast that has come down from the top.
    std::string Notice() {
        if (!IsShown("lines/title")) return {};
        return TextOf("lines/title") + ": " + TextOf("jPopMessage/jPopMessageItem_List/lines/message");
    }

    /// In long frames, which the device's clock follows.
    void Pass(int seconds) {
        for (int step = 0; step < 4 * seconds; ++step) {
            device.clock.Advance(0.25);
            world.Step(0.25);
        }
    }

    ScriptedSockets sockets;
};
