/*
 * Sets two levels of rune mastery side by side: the levels, both bonuses and what each has gained.
 * Open takes the pending level-up out of the player data and passes the old and the new row to
 * ApplyStat once for each bonus. With nothing pending, the current level stands on both sides.
 */
#include "client/ui/runes/CompGUIPopRuneMateryResult.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/tables/summons/SubTable_RuneMastery.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/runes/Runes.h"

COMPONENT(CompGUIPopRuneMateryResult);

namespace {

/// Whichever of its two bonuses it is; 0 for neither.
float GetStatValue(const SubTableItem_RuneMastery* row, StatType type) {
    // StatType::Length stands for no bonus here and must not match a column.
    if (!row || type == StatType::Length) return 0;
    return row->statType_1 == type ? row->statValue_1 : row->statType_2 == type ? row->statValue_2 : 0;
}

std::string FormatStatValue(StatType type, float value, bool showPlus) {
    if (type == StatType::Length) return "0";
    const std::string text = SubPlayerData_RuneInfo::GetStatValueText(type, value);
    // Only the gain keeps its sign: a text of "+12" becomes "12" for the values before and after.
    return !showPlus && text.starts_with("+") ? text.substr(1) : text;
}

}  // namespace

void CompGUIPopRuneMateryResult::Open() {
    auto& runes = ChangePlayerData().Get<SubPlayerData_RuneInfo>();
    const RuneMasteryLevelUp levelUp = runes.TryConsumePendingMasteryLevelUp().value_or(
        RuneMasteryLevelUp{runes.RuneMasteryLevel(), runes.RuneMasteryLevel(), runes.CurrentRuneMasteryItem()});
    const auto* before = Tables().Get<SubTable_RuneMastery>().Get_Item(FormatValue(levelUp.oldLevel));
    beforeLevelText->text = LevelText(levelUp.oldLevel);
    afterLevelText->text = LevelText(levelUp.newLevel);
    const SubTableItem_RuneMastery* after = levelUp.item;
    // The new row decides which stat is shown. The old value is then sought by that type and not
    // by its column, so it is found even if the two rows list their stats in a different order.
    ApplyStat({beforeAtkText, afterAtkText, addtiveAtkText}, after ? after->statType_1 : StatType::Length, before,
              after);
    ApplyStat({beforeHpText, afterHpText, addtiveHpText}, after ? after->statType_2 : StatType::Length, before, after);
}

void CompGUIPopRuneMateryResult::ApplyStat(const Line& line, StatType type, const SubTableItem_RuneMastery* before,
                                           const SubTableItem_RuneMastery* after) {
    const float was = GetStatValue(before, type), is = GetStatValue(after, type);
    line.before->text = FormatStatValue(type, was, false);
    line.after->text = FormatStatValue(type, is, false);
    // From 5 to 8 the gain is 3. A stat that the old row lacks counts as 0 there, so its whole new
    // value is the gain.
    line.gain->text = FormatStatValue(type, is - was, true);
}
