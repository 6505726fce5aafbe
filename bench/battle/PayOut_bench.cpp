#include <algorithm>

#include "bench/Bench.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/game/settings/UserSettings.h"
#include "engine/draw/Draw.h"
#include "tests/Journey.h"

namespace {

/// At the slot machine, with a stake of 16 spins: three dragons pay 48.
class HighStake : public Journey {
public:
    HighStake() : Journey("bench") {
        EnterBattle();
        UserSettings::slotMachineMultiple.SetValue(4);
        Do("advance 3");
    }

    /// With all that a window would fill.
    std::vector<double> Seconds(int frames) {
        auto seconds = std::vector<double>(size_t(frames));
        for (double& one : seconds) {
            const double start = SecondsOfThisThread();
            Step();
            Filling::Changes();
            one = SecondsOfThisThread() - start;
        }
        return seconds;
    }

    /// From the press until two seconds after the machine is at rest.
    double WorstOfPayOut() {
        Order("next slot 10002");
        Tap("slotMachineButton");
        double worst = 0;
        const auto machine = CompBattleController_Main::Instance()->GetComponent<CompBattleEggSpawn>();
        for (int rest = 120; rest > 0; rest -= !machine->IsRunningSlot()) worst = std::max(worst, Seconds(1).front());
        return worst;
    }

private:
    void TestBody() override {}
    void TellDifference(const std::string&) override {}  // measured frames pass the server's clock by
};

}  // namespace

BENCH(PayOut) {
    Filling::SetThreads(1);
    HighStake player;
    player.WorstOfPayOut();
    const double steady = Median(player.Seconds(300));  // with those who stand on the field by now
    double worst = player.WorstOfPayOut();
    // The least of three, since what else the machine does may spoil the others.
    for (int more = 0; more < 2; ++more) worst = std::min(worst, player.WorstOfPayOut());
    CompareTaken({"worst frame while 48 more dragons fly out, against a steady one", 5}, {worst}, steady);
}
