#include <algorithm>
#include <cstdlib>
#include <numeric>
#include <thread>

#include "bench/Bench.h"
#include "client/DOduradira/DOduradiraConfig.h"
#include "engine/World.h"
#include "engine/drive/Frames.h"
#include "engine/drive/Shown.h"
#include "engine/templates/Scene.h"
#include "engine/widgets/Button.h"
#include "localserver/LocalServer.h"
#include "tests/support/TestDevice.h"

// From the program's first frame, by way of sign-in, download, tables and login, to a second in the main scene. Frames
// are laid out and listed, but no pixel is filled. The server is another thread.
BENCH(Start) {
    const TestDevice device;
    const LocalServer server({.newPlayer = NewPlayer::Rich});
    World world;
    setenv(DOduradiraConfig::kLocalServer, server.Address().c_str(), 1);
    Scene::Load("Launch");

    std::vector<double> frames;
    for (int framesInMain = 0; framesInMain < 60; framesInMain += Scene::Name() == "GameMain") {
        if (frames.size() > 60 * 60) throw std::logic_error("The start has stuck");
        const double start = SecondsOfThisThread();
        ScriptedFrames::Next(world);
        frames.push_back(SecondsOfThisThread() - start);

        for (const char* name : {"downloadButton", "tapToStartButton"}) {
            for (const auto& button : AllShownAt(name)) button->GetComponent<Button>()->onClick.Raise();
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(4));
    }
    CompareTaken({"cold start to the main scene, main thread", 1}, {std::reduce(frames.begin(), frames.end())}, 1);
    CompareTaken({"its longest frame", 1}, {std::ranges::max(frames)}, 0.05);
}
