/*
 * Reveals coin or dice pictures in turn. The subclasses turn results into sprite names and start
 * the shared routine, which hands the object back to the pool at the end.
 */
#include "client/ui/labels/LuckyChanceLabels.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/BattleTypes.h"
#include "engine/Widgets.h"

COMPONENT(LuckyChanceLabel);
COMPONENT(CompInGameGUIDragonCoinChance);
COMPONENT(CompInGameGUIDragonDiceChance);

Routine LuckyChanceLabel::ShowAync(std::vector<std::string> sprites) {
    constexpr float kBetween = 0.1f, kStaying = 1;  // seconds
    // A reused label may still show the pictures of its last use.
    for (const Ref<Image>& image : Images()) image->Object().SetActive(false);
    // Sprites beyond the number of images are dropped, and surplus images stay hidden.
    for (size_t i = 0; i < sprites.size() && i < Images().size(); ++i) {
        co_await Seconds(kBetween);
        Images()[i]->picture = sprites[i];
        Images()[i]->Object().SetActive(true);
    }
    // Three pictures take about 0.3 seconds to appear and stay 1.1 more, 1.4 in all.
    co_await Seconds(kBetween + kStaying);
    UnSpawn();
}

void LuckyChanceLabel::UnSpawn() {
    // Without a JPoolObject the label simply stays.
    if (const auto pooled = GetComponent<JPoolObject>()) JPool::Instance()->Despawn(pooled->Id());
}

void CompInGameGUIDragonCoinChance::Show(const std::vector<eLuckyCoinCondition>& coins) {
    std::vector<std::string> sprites;
    for (const eLuckyCoinCondition coin : coins)
        sprites.push_back(ResourceManager::Get_Sprite(coin == eLuckyCoinCondition::Back ? "coin_1" : "coin_0"));
    StartRoutine(ShowAync(std::move(sprites)));
}

void CompInGameGUIDragonDiceChance::Show(const std::vector<int32_t>& dices) {
    std::vector<std::string> sprites;
    // Sprites count from 0: a 1 shows dice_0 and a 6 shows dice_5.
    for (const int32_t dice : dices) sprites.push_back(ResourceManager::Get_Sprite("dice_" + std::to_string(dice - 1)));
    StartRoutine(ShowAync(std::move(sprites)));
}
