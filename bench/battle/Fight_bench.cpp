#include <algorithm>
#include <ctime>

#include "bench/Bench.h"
#include "client/DOduradira/Services/JInGameGUICanvas.h"
#include "client/DOduradira/Services/JPool.h"
#include "engine/World.h"
#include "engine/canvas/Canvas.h"
#include "engine/content/Content.h"
#include "engine/templates/Templates.h"
#include "tests/battle/Battlefield.h"

namespace {

constexpr double kFrame = 1.0 / 60;

/// Of this program's own work: whatever else the machine does in a frame doesn't count.
double SecondsOf(const std::function<void()>& work) {
    const std::clock_t start = std::clock();
    work();
    return double(std::clock() - start) / CLOCKS_PER_SEC;
}

/// A frame of as many figures, shots and numbers that follow no rules.
double SecondsOfBareBattle() {
    Content::Mount(Content::InProject("tests/gallery/content"));
    std::vector<double> seconds(600);
    {
        World world;
        BuildObject("HeavyBattle\n  shotCount = 1000\n  numberCount = 400");
        for (int frame = 0; frame < 600; ++frame) world.Step(kFrame);
        for (double& one : seconds) one = SecondsOf([&] { world.Step(kFrame); });
    }
    Content::Reset();
    return Median(seconds);
}

/// After 25 seconds, of a fight in which nobody falls.
struct CrowdedFight {
    explicit CrowdedFight(int32_t times, bool isSeen) : field(7, isSeen) {
        for (const LayerType layer : {LayerType::InGameGUI, LayerType::InGameGUI2})
            JInGameGUICanvas::Instance()->Get_Canvas_ByLayer(layer)->SetEnabled(isSeen);
        field.MusterCrowd(times);
        for (int frame = 0; frame < 1500; ++frame) {
            if (frame == 60) Battlefield::FanOutShots();
            world.Step(kFrame);
        }
    }

    double SecondsOfFrame(const std::function<void()>& before = [] {}) {
        return SecondsOf([&] {
            before();
            world.Step(kFrame);
        });
    }

    /// Of each frame of the next 10 seconds, which are longer than the waves in which all attack.
    std::vector<double> Seconds() {
        std::vector<double> seconds(600);
        for (double& one : seconds) one = SecondsOfFrame();
        return seconds;
    }

    World world;
    Battlefield field;
};

}  // namespace

/// In turns, so that none of them has the slow seconds of the machine to itself.
BENCH(Fights) {
    std::vector<double> bare, seen, rules, quarter;
    for (int turn = 0; turn < 5; ++turn) {
        bare.push_back(SecondsOfBareBattle());
        // A seen fight needs more memory than a core's caches hold, so what else the machine does there can triple its
        // time, while the bare battle keeps its own. Each turn has the same frames: the quickest of each counts.
        const std::vector<double> frames = CrowdedFight(4, true).Seconds();
        if (seen.empty()) seen = frames;
        std::ranges::transform(seen, frames, seen.begin(), std::ranges::min);
        rules.push_back(Median(CrowdedFight(4, false).Seconds()));
        quarter.push_back(Median(CrowdedFight(1, false).Seconds()));
    }
    CompareTaken({"fight of 144, seen, against as many that only move", 2.5}, seen, Median(bare));
    CompareTaken({"rules of a fight of 144, against as many that only move", 0.7}, rules, Median(bare));
    // Four times as many cost four times as much, and more where they no longer fit into the caches; 16 times if each
    // asked all others.
    CompareTaken({"rules of a fight of 144, against those of a quarter", 8}, rules, Median(quarter));
}

/// The worst frame of the second that follows. What else the machine does may spoil one of several fights.
BENCH(FightPeaks) {
    std::vector<double> steady, falls, restarts;
    for (int times = 0; times < 3; ++times) {
        CrowdedFight fight(4, true);
        steady.push_back(Median(fight.Seconds()));
        const auto worstAfter = [&](const std::function<void()>& event) {
            double worst = fight.SecondsOfFrame(event);
            for (int frame = 0; frame < 60; ++frame) worst = std::max(worst, fight.SecondsOfFrame());
            return worst;
        };
        falls.push_back(worstAfter([&] {
            fight.field.evil.ForEachMember(
                [](const PartyMember& foe) { foe.GetCompActor()->OnDamage({.finalDamage = foe.hp}, false); });
        }));
        restarts.push_back(worstAfter([&] {
            JPool::Instance()->DespawnAll();
            fight.field.MusterCrowd(4);
        }));
    }
    CompareTaken({"all 52 foes fall at once, against a steady frame", 5}, falls, Median(steady));
    CompareTaken({"everybody leaves and comes anew, against a steady frame", 5}, restarts, Median(steady));
}
