/*
 * Lists the summed stats of the player's runes, a cell for each total, and fills the list again
 * whenever the rune data change.
 */
#include "client/ui/runes/CompGUIRuneInfoAll.h"

#include "client/DOduradira/SharedWithServer/Define/StringId/interface_relics.h"
#include "client/DOduradira/Text.h"
#include "client/ui/framework/lists/Fill.h"

COMPONENT(CompGUIRuneInfoAll);
COMPONENT(CompGUIRuneStatItem);

void CompGUIRuneInfoAll::OnEnable() {
    // Set before the first Refresh, which may already find no totals.
    scrollPooling->emptyText = Text(StringId::Str_UI_EmptyRune_Desc);
    Listen(MyRunes().OnChanged, &CompGUIRuneInfoAll::Refresh);
    Refresh();
}

void CompGUIRuneInfoAll::Refresh() {
    const std::vector<RuneStatTotal>& totals = MyRunes().RuneStatTotals();
    Show(empty_obj, totals.empty());
    Fill(scrollPooling, totals, &CompGUIRuneStatItem::Set);
}

void CompGUIRuneStatItem::Set(const RuneStatTotal& total) {
    // Four kinds of stat have an icon, whose name is a field of the cell. Others get an empty
    // name, while their text and value are written as usual, so a new kind needs both a field and
    // a case here.
    const auto iconOf = [this](StatType type) -> std::string_view {
        switch (type) {
            case StatType::Damage: return damageIcon;
            case StatType::Defense: return defenseIcon;
            case StatType::Hp: return hpIcon;
            case StatType::IgnoreArmor: return ignoreArmorIcon;
            default: return "";
        }
    };
    Draw(imgStatIcon, iconOf(total.statType));
    Write(txtStat, SubPlayerData_RuneInfo::GetStatName(total.statType));
    Write(txtStatValue, SubPlayerData_RuneInfo::GetStatValueText(total.statType, total.value));
}
