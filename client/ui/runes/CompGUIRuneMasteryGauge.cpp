/*
 * Shows the mastery level that the player's points reach, and the bonuses of that level. Set must
 * hand over the levels before UpdateLevel can find a place among them; until then the gauge shows
 * no level and empty texts.
 */
#include "client/ui/runes/CompGUIRuneMasteryGauge.h"

#include "client/DOduradira/Text.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"

COMPONENT(CompGUIRuneMasteryGauge);

void CompGUIRuneMasteryGauge::Set(std::vector<const SubTableItem_RuneMastery*> levels) {
    Hide(info_obj);
    _levels = std::move(levels);
}

void CompGUIRuneMasteryGauge::UpdateLevel(int32_t sumLv) {
    if (_levels.empty()) {
        ShowNoLevel();
        return UpdateMasteryTexts(nullptr);
    }
    // The place holds the index of the row reached, which serves for the level, the gauge and the
    // texts alike.
    const LevelPlace place = LevelPlace::Of(_levels, &SubTableItem_RuneMastery::needPoint, sumLv);
    const SubTableItem_RuneMastery& row = *_levels[place.row];
    ShowLevel(SubPlayerData_RuneInfo::GetRuneMasteryLevelValue(row, int32_t(place.row)), place);
    UpdateMasteryTexts(&row);
}

void CompGUIRuneMasteryGauge::UpdateMasteryTexts(const SubTableItem_RuneMastery* row) const {
    // StatType::Length stands for no stat and gives an empty text. The comma is set only between
    // two texts, so a level with one bonus shows it alone.
    const auto textOf = [](StatType type, float value) {
        return type == StatType::Length ? std::string() : SubPlayerData_RuneInfo::BuildStatText(type, value);
    };
    std::string bonuses = row ? textOf(row->statType_1, row->statValue_1) : "";
    const std::string second = row ? textOf(row->statType_2, row->statValue_2) : "";
    if (!bonuses.empty() && !second.empty()) bonuses += ", ";
    Write(runeMateryTitle, bonuses + second);
    Write(runeMateryDesc, row ? Text(row->desc) : "");
}
