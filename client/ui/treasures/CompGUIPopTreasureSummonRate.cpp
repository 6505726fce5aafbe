/*
 * Shows the chances of a treasure group's outcomes in percent, one tab per group.
 * SetInitialGroupId chooses the first tab and Open draws it; later taps change tabType and go
 * through RefreshPopup, which renders when RefreshTabs says so. BuildEntries merges outcomes for
 * the same dragon or item into one line.
 */
#include "client/ui/treasures/CompGUIPopTreasureSummonRate.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/summons/TreasureRules.h"
#include "client/ui/chances/GachaRateInfo.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"

COMPONENT(CompGUIPopTreasureSummonRate);

namespace {

using RatePopup = CompGUIPopTreasureSummonRate;

RatePopup::RateEntry EntryOf(const TreasureOutcome& outcome) {
    const std::string_view dragon = NormalizeTreasureDragonId(outcome.row->dragonId);
    // An outcome with a dragon becomes that dragon's line; otherwise its first item stands for it,
    // so such a row needs at least one item.
    if (!dragon.empty()) return {.evolutionSet = Tables().Get<SubTable_EvolutionSet>().Get_Item(dragon)};
    return {.itemTable = Tables().Get<SubTable_Item>().Get_Item(outcome.row->items[0].itemId)};
}

}  // namespace

std::vector<RatePopup::RateEntry> RatePopup::BuildEntries(int32_t groupId) {
    std::vector<RateEntry> entries;
    int64_t total = 0;
    for (const TreasureOutcome& outcome :
         TreasureOutcomes(Tables(), groupId, GUIWindow_TreasureSummon::Owns, JTimer::Instance()->Get_UTCNow())) {
        const RateEntry entry = EntryOf(outcome);
        auto same = std::ranges::find_if(entries, [&](const RateEntry& one) {
            return one.evolutionSet == entry.evolutionSet && one.itemTable == entry.itemTable;
        });
        if (same == entries.end()) same = entries.insert(same, entry);
        same->weight += outcome.weight;
        total += outcome.weight;
    }
    // Rates wait until total is complete. Weights 30 and 10 for one dragon and 60 for an item give
    // 40 and 60 percent; a total of 0 gives 0 instead of a division by zero.
    for (RateEntry& entry : entries) entry.rate = total > 0 ? float(double(entry.weight) * 100 / double(total)) : 0;
    return entries;
}

void RatePopup::SetInitialGroupId(int32_t groupId) {
    tabType = GUIWindow_TreasureSummon::GetTabType(groupId);
    initialGroupId = GUIWindow_TreasureSummon::GetGroupId(tabType);
    // Before Open only the choice is kept, as Open draws it.
    if (hasOpened && IsRunning()) RefreshPopup(true);
}

void RatePopup::Open() {
    hasOpened = true;
    RefreshPopup(true);
}

void RatePopup::OnDisable() {
    hasOpened = false;
    CompGUIPop::OnDisable();
}

void RatePopup::RefreshPopup(bool forceSelect) {
    if (forceSelect) tabType = GUIWindow_TreasureSummon::GetTabType(initialGroupId);
    const auto open = GUIWindow_TreasureSummon::GetVisibleGroupIds(MyPlayerData());
    if (GUIWindow_TreasureSummon::RefreshTabs(tabGroup, tabType, open, forceSelect)) RenderCurrentTab();
}

void RatePopup::RenderCurrentTab() {
    const auto fill = [](GachaRateInfo& line, const RateEntry& entry) {
        if (entry.evolutionSet)
            line.Set(entry.evolutionSet, entry.rate);
        else
            line.Set(entry.itemTable, entry.rate);
    };
    Fill(rtContent, BuildEntries(GUIWindow_TreasureSummon::GetGroupId(tabType)), fill, {.isFromTop = true});
}

void RatePopup::OnTabSelected(int32_t index) {
    // GroupId_5000 is the highest index accepted. Passing false below keeps the tab just chosen,
    // where true would go back to the initial one.
    if (index < 0 || index > int32_t(TabType::GroupId_5000)) return;
    tabType = TabType(index);
    RefreshPopup(false);
}
