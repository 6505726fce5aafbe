/*
 * Measures how long two dragon windows take to appear for a player who owns all dragons. Each
 * measurement covers the call that opens the window and the one frame after it. CompareOpening
 * takes the first opening by itself, then closes and reopens the window 15 times.
 */
#include "bench/Bench.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/ui/dragon/CompGUIWindow_DragonDetailNew.h"
#include "client/ui/dragon/CompGUIWindow_UncommonDragonManage.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "engine/World.h"
#include "engine/drive/Drive.h"
#include "engine/templates/Scene.h"
#include "tests/RichPlayer.h"
#include "tests/support/TestDevice.h"

namespace {

/// The frame in which a player who owns all dragons sees it.
double SecondsToOpen(World& world, const std::function<void()>& open) {
    const double start = SecondsOfThisThread();
    open();
    world.Step(1. / 60);
    return SecondsOfThisThread() - start;
}

void CompareOpening(const std::string& name, World& world, const std::function<void()>& open) {
    // A window can be opened for the first time only once, so there is a single sample here, and
    // this line must come before the loop.
    CompareTaken({name + " opened for the first time", 1}, {SecondsToOpen(world, open)}, 0.033);
    std::vector<double> again;
    for (int i = 0; i < 15; ++i) {
        // Closing gets a frame of its own before the clock starts, so its cost does not fall on
        // the reopening.
        CompGUIWindowManager::Instance()->Close_Window();
        world.Step(1. / 60);
        again.push_back(SecondsToOpen(world, open));
    }
    CompareTaken({name + " opened again", 1}, again, 0.008);
}

}  // namespace

BENCH(DragonWindows) {
    TestDevice device;
    World world;
    Scene::Load("Launch");
    Drive(world, "wait scene JGameStarter");
    LogInRichPlayer();
    CompGUIWindowManager::Create();
    Drive(world, "advance 1");
    CompareOpening("list of all dragons", world, [] { ShowWindow<CompGUIWindow_UncommonDragonManage>(); });
    CompareOpening("dragon's page", world, [] {
        const auto windows = CompGUIWindowManager::Instance();
        // The search for the dragon happens inside the timed call and belongs to the result. Init
        // tells the page which dragon to show before the manager changes to it.
        const auto* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet("uncommon_035");
        windows->Get_Window<CompGUIWindow_DragonDetailNew>(WindowId::DragonDetail)
            ->Init({}, line->Get_BestDataCharacter()->characterId);
        windows->Change_Window(WindowId::DragonDetail);
    });
}
