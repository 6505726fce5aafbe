/*
 * Runs the whole client against a server in this process and moves it on frame by frame.
 * Everything rests on Frame, which times one frame and then presses the title's buttons;
 * LongestFrame repeats it, and EnterBattle uses both to get from the title into a fight.
 */
#include "bench/support/RichGame.h"

#include <algorithm>
#include <cstdlib>
#include <thread>

#include "bench/Bench.h"
#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/battle/control/CompBattleController.h"
#include "client/net/JGameServer.h"
#include "engine/drive/Drive.h"
#include "engine/drive/Frames.h"
#include "engine/drive/Shown.h"
#include "engine/templates/Scene.h"
#include "engine/widgets/Button.h"

RichGame::RichGame() : _server({.newPlayer = NewPlayer::Rich}) {
    setenv(DOduradiraConfig::kLocalServer, _server.Address().c_str(), 1);
    Scene::Load("Launch");
}

double RichGame::Frame() {
    // The pause gives the server's thread time to work, and lies before the clock is read.
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
    const double start = SecondsOfThisThread();
    ScriptedFrames::Next(_world);
    const double seconds = SecondsOfThisThread() - start;
    for (const char* name : {"downloadButton", "tapToStartButton"}) {
        for (const auto& button : AllShownAt(name)) button->GetComponent<Button>()->onClick.Raise();
    }
    return seconds;
}

double RichGame::LongestFrame(int32_t count) {
    double longest = 0;
    // A pending answer prolongs the loop beyond the count, without a limit.
    for (int32_t i = 0; i < count || JGameServer::Instance()->IsWait(); ++i) longest = std::max(longest, Frame());
    return longest;
}

void RichGame::EnterBattle() {
    for (int32_t frames = 0; !CompBattleController::IsStagePlaying(); ++frames) {
        // That is 3,600 frames, after which a game that is stuck ends in an exception.
        if (frames > 60 * 60) throw std::logic_error("No battle begins");
        Frame();
        if (Scene::Name() != "GameMain") continue;
        JPop::Instance()->ClosePopupAll();
        if (AllShownAt("PopSynopsis").empty()) continue;
        for (const char* onWithTheStory : {"tap 640 360", "tap 1160 646"}) Drive(_world, onWithTheStory);
    }
    // Notices may follow one another, so ten rounds of at least 30 frames each close what has come
    // up meanwhile.
    for (int32_t notices = 0; notices < 10; ++notices) {
        LongestFrame(30);
        JPop::Instance()->ClosePopupAll();
    }
}
