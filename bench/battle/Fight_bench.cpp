#include <algorithm>
#include <chrono>

#include "bench/Bench.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/battle/shots/CompShot.h"
#include "engine/World.h"
#include "tests/battle/Battlefield.h"

namespace {

constexpr double kFrame = 1.0 / 60;

/// After 25 seconds, of a fight in which nobody falls.
struct CrowdedFight {
    explicit CrowdedFight(int32_t times, bool isSeen) : field(7, isSeen) {
        field.MusterCrowd(times);
        for (int frame = 0; frame < 1500; ++frame) {
            if (frame == 60) Battlefield::FanOutShots();
            world.Step(kFrame);
        }
    }

    double SecondsOfFrame(const std::function<void()>& before = [] {}) {
        const auto start = std::chrono::steady_clock::now();
        before();
        world.Step(kFrame);
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    }

    /// Of each frame of the next 10 seconds, which are longer than the waves in which all attack.
    std::vector<double> Seconds() {
        std::vector<double> seconds(600);
        for (double& one : seconds) {
            one = SecondsOfFrame();
            shots += static_cast<double>(CompShot::EnabledCompShots().size()) / 600;
        }
        return seconds;
    }

    World world;
    Battlefield field;
    double shots = 0;  // in the air, on average
};

double Median(std::vector<double> values) {
    std::ranges::nth_element(values, values.begin() + std::ssize(values) / 2);
    return values[values.size() / 2];
}

}  // namespace

BENCH(FightSeen) {
    CompareTaken({"fight of 144 with up to 1,000 shots, against a frame", 0.3}, CrowdedFight(4, true).Seconds(),
                 kFrame);
}

BENCH(FightUnseen) {
    double perShot;  // the rules of a quarter of the fight
    {
        CrowdedFight quarter(1, false);
        perShot = Median(quarter.Seconds()) / quarter.shots;
    }
    CrowdedFight whole(4, false);
    const std::vector<double> seconds = whole.Seconds();
    CompareTaken({"the same unseen, but for its numbers, against a frame", 0.15}, seconds, kFrame);
    CompareTaken({"the same for each shot, against a quarter of the fight", 1.8, whole.shots}, seconds,
                 perShot * whole.shots);
}

/// The worst of the second that follows.
BENCH(FightPeaks) {
    CrowdedFight fight(4, true);
    const double steady = Median(fight.Seconds());
    const auto worstAfter = [&](const std::function<void()>& event) {
        double worst = fight.SecondsOfFrame(event);
        for (int frame = 0; frame < 60; ++frame) worst = std::max(worst, fight.SecondsOfFrame());
        return std::vector{worst};
    };
    const std::vector<double> fall = worstAfter([&] {
        fight.field.evil.ForEachMember(
            [](const PartyMember& foe) { foe.GetCompActor()->OnDamage({.finalDamage = foe.hp}, false); });
    });
    CompareTaken({"all 52 foes fall at once, against a steady frame", 5}, fall, steady);
    const std::vector<double> restart = worstAfter([&] {
        JPool::Instance()->DespawnAll();
        fight.field.MusterCrowd(4);
    });
    CompareTaken({"everybody leaves and comes anew, against a steady frame", 5}, restart, steady);
}
