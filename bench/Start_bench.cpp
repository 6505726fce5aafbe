#include <algorithm>
#include <numeric>

#include "bench/Bench.h"
#include "bench/support/RichGame.h"
#include "engine/templates/Scene.h"

// By way of sign-in, download, tables and login, to a second in the main scene.
BENCH(Start) {
    RichGame game;
    std::vector<double> frames;
    for (int framesInMain = 0; framesInMain < 60; framesInMain += Scene::Name() == "GameMain") {
        if (frames.size() > 60 * 60) throw std::logic_error("The start has stuck");
        frames.push_back(game.Frame());
    }
    CompareTaken({"cold start to the main scene, main thread", 1}, {std::reduce(frames.begin(), frames.end())}, 1);
    CompareTaken({"its longest frame", 1}, {std::ranges::max(frames)}, 0.05);
}
