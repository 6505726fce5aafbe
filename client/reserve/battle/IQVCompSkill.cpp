/*
 * Throws coins or dice for a skill and shows the outcome on a pooled label. UpdateLuckyChance
 * picks the routine by type; each takes a label, draws its results, waits a frame, shows them and
 * then reports them. The label is only for show: when none can be had, the result is still
 * reported.
 */
#include "client/reserve/battle/IQVCompSkill.h"

#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "client/ui/labels/LuckyChanceLabels.h"

namespace {

/// Beside the object; empty when its pool gives none.
template <class Label> Ref<Label> ShowLabel(eLuckyChanceType type, const Ref<GameObject>& root) {
    constexpr Vector3 kBeside{3, 0, 0};
    const Ref<JPoolObject> spawned = JPool::Instance()->Spawn(ResourceManager::GetPoolName_GUIDragunLuckyChance(type));
    if (!spawned) return nullptr;
    // Optional: a label without this component is still used, but not placed beside the object.
    if (const auto place = spawned->GetComponent<JUI_WorldToCanvasCoord>())
        place->Init(root, kBeside, JInGameGUICanvas::InGameGUILayerType::InGameGUI2);
    const Ref<Label> label = spawned->GetComponent<Label>();
    // The label belongs to the pooled object, so it is handed out through Lend rather than as a
    // plain reference.
    return label ? spawned->Lend(*label) : nullptr;
}

}  // namespace

Routine IQVCompSkill::UpdateCoinLuckyChance(Ref<GameObject> root, Ref<const QVDragonLuckyChance> luckyChance,
                                            OnThrown onComplete) {
    const Ref<CompInGameGUIDragonCoinChance> label =
        ShowLabel<CompInGameGUIDragonCoinChance>(eLuckyChanceType::Coin, root);
    LuckyChanceResult result;
    // One even toss for each count. A count of 0 gives an empty result, which is still shown and
    // reported.
    for (int32_t i = luckyChance->DrowCount(); i > 0; --i)
        result.coins.push_back(QVCommon::RandRatio(50) ? eLuckyCoinCondition::Front : eLuckyCoinCondition::Back);
    co_await NextFrame();
    // Checked after the wait, as the label may be missing or have gone in the meantime.
    if (label) label->Show(result.coins);
    onComplete(result);
}

Routine IQVCompSkill::UpdateDiceLuckyChance(Ref<GameObject> root, Ref<const QVDragonLuckyChance> luckyChance,
                                            OnThrown onComplete) {
    const Ref<CompInGameGUIDragonDiceChance> label =
        ShowLabel<CompInGameGUIDragonDiceChance>(eLuckyChanceType::Dice, root);
    LuckyChanceResult result;
    // The upper bound is left out, so the faces run from 1 to 6.
    for (int32_t i = luckyChance->DrowCount(); i > 0; --i) result.dices.push_back(QVCommon::Rand(1, 7));
    co_await NextFrame();
    if (label) label->Show(result.dices);
    onComplete(result);
}

Routine IQVCompSkill::UpdateLuckyChance(Ref<GameObject> root, Ref<const QVDragonLuckyChance> luckyChance,
                                        OnThrown onResult) {
    // Whatever is not Coin is thrown as dice.
    return luckyChance->Type() == eLuckyChanceType::Coin ? UpdateCoinLuckyChance(root, luckyChance, onResult)
                                                         : UpdateDiceLuckyChance(root, luckyChance, onResult);
}
