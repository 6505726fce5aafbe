/*
 * Measures a frame in which 400 damage numbers follow 136 moving fighters. The services, the
 * canvas and the camera are made first, then the numbers are spawned from the pool and tied to
 * their fighters. After that 300 frames are timed one by one.
 */
#include <chrono>

#include "bench/Bench.h"
#include "client/DOduradira/Services/JCamera.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "client/ui/labels/CompInGameGUIHitDamage.h"
#include "engine/World.h"

BENCH(BattleLabels) {
    constexpr double kFrame = 1.0 / 60;
    constexpr int32_t kFighters = 136, kNumbers = 400;
    World world;
    JResources::Create();
    JPool::Create();
    JCamera::Create();
    JTouchInput::Create();
    JInGameGUICanvas::Create();
    const auto view = GameObject::Create("battle")->AddComponent<CompBattleGameCamera_SkyAndGround>();
    view->OnBattleAwake();

    std::vector<Ref<GameObject>> fighters;
    for (int32_t i = 0; i < kFighters; ++i) fighters.push_back(GameObject::Create("fighter"));
    for (int32_t i = 0; i < kNumbers; ++i) {
        const auto number = JPool::Instance()->Spawn("GUIInGameDamageMasterNormal_Prefab");
        number->SetLifeTime(-1);
        number->GetComponent<CompInGameGUIHitDamage>()->Set_Damage(1000 + i);
        // The numbers go round the fighters: 400 is 2 * 136 + 128, so the first 128 fighters carry
        // three and the last 8 carry two.
        number->GetComponent<JUI_WorldToCanvasCoord>()->Init(fighters[i % kFighters], {},
                                                             JUI_WorldToCanvasCoord::InGameGUILayerType::InGameGUI2);
    }
    std::vector<double> seconds(300);
    for (double& one : seconds) {
        // Game time shifts all fighters along z, so no label can keep its old place. Fighter 20,
        // for example, stands at x = 3 - 10 = -7 and z = 10 plus the time.
        for (int32_t i = 0; i < kFighters; ++i)
            fighters[i]->SetPosition({float(i % 17) - 10, 0, float(i) / 2 + float(Time::Game())});
        // The clock starts after the fighters have been moved, so only the step is counted.
        const auto start = std::chrono::steady_clock::now();
        world.Step(kFrame);
        one = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    }
    CompareTaken({"400 numbers over 136 fighters that move, against a frame", 0.02}, seconds, kFrame);
}
