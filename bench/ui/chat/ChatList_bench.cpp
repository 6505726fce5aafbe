/*
 * Measures the chat's window with a scripted socket in place of a real server. CrowdedChat logs
 * in, connects and opens the window; Hear then delivers lines as the server would, and
 * SecondsOfAFrame times single frames. ChatList asks whether scrolling 10,000 lines costs much
 * more than scrolling 100, and ChatFlood looks for the worst frame while lines pour in.
 */
#include <algorithm>
#include <chrono>
#include <cmath>
#include <functional>

#include "bench/Bench.h"
#include "client/DOduradira/DOduradiraConfig.h"
#include "client/net/JGameServer.h"
#include "client/net/push/JGameServerSocket.h"
#include "client/ui/chat/ChatController.h"
#include "client/ui/chat/ChatPop.h"
#include "client/ui/chat/VirtualizedChat.h"
#include "engine/World.h"
#include "engine/content/Content.h"
#include "engine/device/ThreadPool.h"
#include "engine/drive/Drive.h"
#include "engine/formats/Json.h"
#include "engine/templates/Scene.h"
#include "tests/RichPlayer.h"
#include "tests/support/ScriptedSockets.h"
#include "tests/support/TestDevice.h"

namespace {

constexpr double kFrame = 1. / 60;
constexpr int32_t kFew = 100, kMany = 10'000, kFrames = 300;

/// The chat's window over nothing, and its server.
class CrowdedChat {
public:
    CrowdedChat() {
        // The replacement must be in place before the launch scene leads on to this one.
        Content::Put("scenes/JGameStarter.txt", "NoTitle");
        Scene::Load("Launch");
        Drive(world, "wait scene JGameStarter");
        LogInRichPlayer();
        // The address has to be known before the socket connects. The test then plays the server's
        // part and declares the newest link open.
        DOduradiraConfig::Instance().serverItemList = {{eServerType::Local, "", "ws://push.test/of/"}};
        JGameServer::Instance()->socket->Connect();
        sockets.links.back()->Opened();
        world.Step(kFrame);
        ShowPopup<ChatPop>();
        for (int32_t i = 0; i < 60; ++i) world.Step(kFrame);
    }

    VirtualizedChat& List() const {
        return *ChatController::Instance()->chatPop->Object().FindBelow("chat")->GetComponent<VirtualizedChat>();
    }
    // Each line gets its own number, so no two texts are alike. Waiting for the thread pool at the
    // end keeps its work on these lines out of a frame that is timed afterwards.
    void Hear(int32_t lines) {
        for (int32_t i = 0; i < lines; ++i) {
            Network::Socket::ChatMessage line{{PacketCmd::ChatSend, 4711}, "ch7"};
            line.text = "Is dragon number " + std::to_string(++_said) + " any good at the lake?";
            line.nick = "Wren";
            sockets.links.back()->Received(ToJson(line));
        }
        ThreadPool::WaitUntilIdle(10);
    }
    // What is passed as `before` runs after the clock has started and so counts as part of the
    // frame.
    double SecondsOfAFrame(const std::function<void()>& before = [] {}) {
        const auto start = std::chrono::steady_clock::now();  // the device's own clock stands still
        before();
        world.Step(kFrame);
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    }
    // The number is a total and not an addition: after 100 lines, a call with 10,000 sends 9,900
    // more. They come in batches of at most 500 with a frame between them. Then frames run on
    // until the controller holds them all, so it must be able to keep that many.
    void HearUpTo(int32_t lines) {
        while (_said < lines) Hear(std::min(500, lines - _said)), world.Step(kFrame);
        while (std::cmp_less(ChatController::Instance()->LinesOf(ChatTab::Global).size(), lines)) world.Step(kFrame);
    }
    std::vector<double> Scroll() {
        std::vector<double> seconds;
        const float end = List().End().y, line = 80;  // so that each frame has a new one
        for (int32_t frame = 0; frame < kFrames; ++frame) {
            // Past the end the position wraps round: with an end of 5000, frame 63 gives 5040 and
            // so 40.
            const float position = std::fmod(line * float(frame), end);
            seconds.push_back(SecondsOfAFrame([&] { List().SetPosition({0, position}); }));
        }
        return seconds;
    }

    TestDevice device;
    World world;
    ScriptedSockets sockets;

private:
    int32_t _said = 0;
};

}  // namespace

BENCH(ChatList) {
    CrowdedChat chat;
    chat.HearUpTo(kFew);
    // The first pass is thrown away, here and after the second filling, so that first-time work
    // does not distort the comparison.
    chat.Scroll();
    const double few = Median(chat.Scroll());
    chat.HearUpTo(kMany);
    chat.Scroll();
    CompareTaken({"frame that scrolls 10,000 lines, against 100", 1.5}, chat.Scroll(), few);
}

BENCH(ChatFlood) {
    CrowdedChat chat;
    chat.HearUpTo(kFew);
    double worst = 0;
    for (int32_t frame = 0; frame < kFrames; ++frame) {
        // Three frames bring 16 + 17 + 17 = 50 lines, which makes 1,000 in 60 frames.
        chat.Hear(frame % 3 == 0 ? 16 : 17);
        worst = std::max(worst, chat.SecondsOfAFrame());
    }
    CompareTaken({"worst frame while 1,000 lines come each second", 1}, {worst}, 0.016);
}
