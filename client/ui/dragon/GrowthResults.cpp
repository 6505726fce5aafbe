/*
 * Fills two popups that compare a dragon before and after it has grown. One sets its present stage
 * against the previous stage of the same evolution set, the other sets its awakening against one
 * step less. Both compute two full stats and pass them through GrowthLabels, which writes the old
 * value, the new one and the gap.
 */
#include "client/ui/dragon/GrowthResults.h"

#include <cmath>

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"

COMPONENT(CompGUIPopEvolutionResult);
COMPONENT(CompGUIPopAwakenResult);

namespace {

struct GrowthLabels {
    Ref<Label> before, after, gap;

    /// Whole ones, so that their difference is the one which is seen.
    void ShowAmounts(double was, double is) const {
        // From 10.2 to 12.9 the labels read 10 and 12 with a gap of 2; the untruncated gap would
        // be 2.7.
        was = std::trunc(was), is = std::trunc(is);
        before->text = CompGUINumberSimplyManager::ApplyNumberSimply(was);
        after->text = CompGUINumberSimplyManager::ApplyNumberSimply(is);
        gap->text = "+" + CompGUINumberSimplyManager::ApplyNumberSimply(is - was);
    }
    // Takes fractions: 0.125 and 0.15 become 12.50 and 15.00 percent, with a gap of 2.50 points.
    // Nothing is truncated here.
    void ShowShares(double was, double is) const {
        before->text = PercentText(was * 100, "F2");
        after->text = PercentText(is * 100, "F2");
        gap->text = "+ " + PercentText((is - was) * 100, "F2");
    }
};

}  // namespace

void CompGUIPopEvolutionResult::Set(const DataCharacter* dragon) {
    Object().SetActive(true);
    const SubTableItem_Character& row = dragon->CharSubTableItem();
    const DataCharacter* previous = dragon->DataEvolSet()->Get_DataCharacter(row.IndexInEvolutionSet - 1);
    // Without an earlier stage there is nothing to compare, and stars and labels stay as they
    // were.
    if (!previous) return;
    beforeStar->picture = ResourceManager::GetSprite_Star(previous->CharSubTableItem(), true);
    currentStar->picture = ResourceManager::GetSprite_Star(row, true);
    // Both stages use the same awakening argument, so the gap comes from the stage alone.
    const Stat was = CompCharStatManager::Get_FinalStat(*previous, DataCharacter::kOwnAwaken);
    const Stat is = CompCharStatManager::Get_FinalStat(*dragon, DataCharacter::kOwnAwaken);
    const auto labels = [this](size_t i) {
        return GrowthLabels{stats[i].beforeText, stats[i].afterText, stats[i].gapText};
    };
    labels(0).ShowAmounts(was.Attack, is.Attack);
    labels(1).ShowAmounts(was.MaxHp, is.MaxHp);
    labels(2).ShowShares(was.CriticalChance, is.CriticalChance);
    labels(3).ShowShares(was.CriticalDamage, is.CriticalDamage);
}

void CompGUIPopAwakenResult::Set(const DataCharacter* dragon) {
    Object().SetActive(true);
    // Read after the awakening has been counted: at 4, the labels read +3 and +4.
    const int32_t awaken = dragon->Awaken();
    beforeAwakeText->text = Format("+{0}", {awaken - 1});
    afterAwakeText->text = Format("+{0}", {awaken});
    const Stat was = CompCharStatManager::Get_FinalStat(*dragon, awaken - 1);
    const Stat is = CompCharStatManager::Get_FinalStat(*dragon, awaken);
    GrowthLabels{beforeAtkText, afterAtkText, gapAtkText}.ShowAmounts(was.Attack, is.Attack);
    GrowthLabels{beforeHpText, afterHpText, gapHpText}.ShowAmounts(was.MaxHp, is.MaxHp);
}
