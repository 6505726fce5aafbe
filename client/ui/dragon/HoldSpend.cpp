/*
 * Pays for the steps of a held button on the client before the server knows of them, and puts
 * things right afterwards. PayStep books each cost locally, SettleSteps drops those bookings, and
 * TakeBackSteps undoes the dragon's growth.
 */
#include "client/ui/dragon/HoldSpend.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "engine/Effect.h"

bool PayStep(const HeldStep& step, const HeldSteps& before) {
    auto& wealth = ChangePlayerData().Get<SubPlayerData_Asset>();
    const bool isEnough = wealth.IsEnoughAsset(step.cost.get());
    if (isEnough && !step.isAtMaximum) {
        wealth.ConsumeAsset(step.cost.get());
        CompGUIAssetItem::RefreshAll();
        return true;
    }
    // With 250 owned and steps at 100, two are paid and the third ends the press silently, as
    // count is 2 by then.
    if (before.count > 0) return false;
    // Enough wealth at this point means that the maximum was the obstacle.
    if (isEnough) {
        JPop::Instance()->PopMessageRise(step.refusal);
    } else {
        // As designed: who can't pay has done his lesson.
        TutorialManager::ClearQuest(step.quest, 100);
        JPop::Instance()->PopMessageRise(eStatus::NotEnoughAsset, step.cost->assetId);
    }
    return false;
}

void SettleSteps() {
    ChangePlayerData().Get<SubPlayerData_Asset>().ResetConsume();
    CompGUIAssetItem::RefreshAll();
}

void TakeBackSteps(std::string_view lineId) {
    DataEvolutionSet* line = ChangePlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(lineId);
    if (!line) return;
    line->Apply_Refusal();
    // Comes after the refusal, so that the stats are worked out from the restored line.
    CompCharStatManager::ReflashDragonStat();
}

void Replay(const std::vector<Ref<Effect>>& effects) {
    for (const Ref<Effect>& effect : effects) effect->Play();
}
