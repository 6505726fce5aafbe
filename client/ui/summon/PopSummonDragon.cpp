/*
 * Lists the legendary lines open to the player and reports which one is tapped. Show stores the
 * choice and the callback first, because Refresh marks the chosen card while filling the list. A
 * tap then moves the mark on the existing cards and calls back, without a refill.
 */
#include "client/ui/summon/PopSummonDragon.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/summons/SubTable_DragonSummon.h"
#include "client/ui/framework/lists/Fill.h"
#include "client/ui/summon/CompGUIDragonSummon.h"

COMPONENT(PopSummonDragon);

void PopSummonDragon::Show(int32_t selectDragonId, Callback<int32_t> selectCallback) {
    _selectDragonId = selectDragonId;
    _selectCallBack = std::move(selectCallback);
    Refresh();
}

void PopSummonDragon::Refresh() {
    std::vector<int32_t> lines;
    const auto open = MyPlayerData().Get<SubPlayerData_Character>().GetIncludeGachaRate();
    const auto numberOf = [](const DataEvolutionSet* line) { return line->SubTableItem().evolutionSetNum; };
    for (const auto& row : Tables().Get<SubTable_DragonSummon>()) {
        const bool isLegend = row.DragonRarity == NameOf(RarityId::Legendary);
        // A row needs both legendary rarity and an itemId equal to the evolutionSetNum of a line
        // in open. Testing the count adds a row once even if two lines share the number.
        if (isLegend && std::ranges::count(open, row.itemId, numberOf) > 0) lines.push_back(row.itemId);
    }
    Fill(content, lines, [this](CompGUIDragonSummon& card, int32_t line) {
        card.SetUI(line, NameOf(RarityId::Legendary), line == _selectDragonId,
                   {this, &PopSummonDragon::OnCallBackSelectDragon});
    });
}

void PopSummonDragon::OnCallBackSelectDragon(int32_t id) {
    _selectDragonId = id;
    for (const auto& card : content->Get_Element_List<CompGUIDragonSummon>(false))
        card->SetSelected(card->ItemID() == id);
    _selectCallBack(id);
}
