/*
 * Shows the chances of each dragon on three tabs, for merges, eggs and summons. The popup hides
 * all tabs and shows the selected one, which builds its lists on its first showing. Every list
 * comes from the lines open to the player, filtered by rarity and, for eggs, by egg group, and a
 * function from DragonOdds turns them into one share per line. The order of grades in
 * kGradesOfList ties titles, lists and chances together by index.
 */
#include "client/ui/chances/CompGUIPop_GachaRate.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/summons/DragonOdds.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/ui/chances/GachaRateInfo.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"

COMPONENT(GachaRateBasicItem);
COMPONENT(GachaRateMergeItem);
COMPONENT(GachaRateSummonItem);
COMPONENT(GachaRateEggInfo);
COMPONENT(GachaRateDragonEggItem);
COMPONENT(CompGUIPop_GachaRate);

namespace {

constexpr int32_t kEggGroupsShown = 6;

struct GradeOfList {
    RarityId rarity;
    const char *title, *configSuffix;
};
// The order is a contract: the title and list widgets, and the chances in GachaRateEggInfo::Set,
// are matched with it by index.
constexpr GradeOfList kGradesOfList[] = {
    {RarityId::Legendary, StringId::Str_UI_ProbNotice_LegendaryProb, "Legendary"},
    {RarityId::Epic, StringId::Str_UI_ProbNotice_EpicProb, "Epic"},
    {RarityId::Rare, StringId::Str_UI_ProbNotice_RareProb, "Rare"},
};

// An egg group of 0 means no filter, so lines of all groups are taken.
DragonLines LinesOf(RarityId rarity, int32_t eggGroup = 0) {
    DragonLines lines;
    for (const DataEvolutionSet* line : MyPlayerData().Get<SubPlayerData_Character>().GetIncludeGachaRate()) {
        const SubTableItem_EvolutionSet& row = line->SubTableItem();
        if (row.rarityId == rarity && (eggGroup == 0 || row.eggGroup == eggGroup)) lines.push_back(&row);
    }
    return lines;
}

void ShowShares(const Ref<CompElementGroup>& list, const DragonLines& lines, DragonShares sharesOf) {
    // The shares are worked out once, when the lambda is made, and are matched with the lines by
    // index. sharesOf must therefore return one share per line in the same order.
    const auto fill = [shares = sharesOf(Tables(), lines)](GachaRateInfo& info, const SubTableItem_EvolutionSet* row,
                                                           int32_t index) {
        info.Set(row, float(shares[size_t(index)]));
    };
    Fill(list, lines, fill);
}

/// The chances of the grades stand in the config, in hundredths of a percent.
void ShowGrades(const std::vector<Ref<Label>>& titles, const std::vector<Ref<CompElementGroup>>& lists,
                const std::string& event, DragonShares sharesOf) {
    // Both vectors need an entry for each grade, since they are indexed without a test.
    for (size_t i = 0; i < std::size(kGradesOfList); ++i) {
        const GradeOfList& grade = kGradesOfList[i];
        // The key is put together from event and grade, such as MergeRate_Legendary; a value of
        // 250 there becomes 2.5 percent.
        const float chance = float(Tables().Get_ConfigInt(event + "Rate_" + grade.configSuffix)) * 0.01f;
        titles[i]->text = Text(grade.title, chance);
        ShowShares(lists[i], LinesOf(grade.rarity), sharesOf);
    }
}

}  // namespace

void GachaRateBasicItem::Show() {
    // The flag is set before Set runs and isn't cleared here, so the lists are built once and
    // later showings keep them.
    if (!std::exchange(isInit, true)) Set();
    Object().SetActive(true);
}

void GachaRateMergeItem::Set() { ShowGrades(grades.gradeTitle, grades.elementGroupList, "Merge", SharesOfMerge); }
void GachaRateSummonItem::Set() { ShowGrades(grades.gradeTitle, grades.elementGroupList, "Summon", SharesOfSummon); }

void GachaRateEggInfo::Set(const SubTableItem_DragonEgg* egg) {
    eggName->text = egg->Name();
    // Follows the order of kGradesOfList. Unlike the config's values, these go into the title
    // without scaling.
    const std::array chances{egg->legendRate, egg->epicRate, egg->rairRate};
    for (size_t i = 0; i < chances.size(); ++i) {
        ::Show(gradeTitle[i], chances[i] > 0);
        ::Show(elementGroupList[i], chances[i] > 0);
        // A grade that the egg can't bring is hidden above and not filled.
        if (chances[i] <= 0) continue;
        gradeTitle[i]->text = Text(kGradesOfList[i].title, chances[i]);
        ShowShares(elementGroupList[i], LinesOf(kGradesOfList[i].rarity, egg->eggGroup), SharesOfEgg);
    }
}

/// The best ones first.
void GachaRateDragonEggItem::Set() {
    std::vector<const SubTableItem_DragonEgg*> eggs;
    for (const SubTableItem_DragonEgg& egg : Tables().Get<SubTable_DragonEgg>()) {
        if (egg.group < kEggGroupsShown) eggs.push_back(&egg);
    }
    // Eggs are collected in table order, so the last row comes out on top. The pointers refer to
    // the table's own rows.
    std::ranges::reverse(eggs);
    Fill(elementGroupList, std::move(eggs), &GachaRateEggInfo::Set);
}

void CompGUIPop_GachaRate::Open() { tabGroup->Select_Tab(int32_t(eTab::Merge)); }

void CompGUIPop_GachaRate::OnTabSelected(int32_t index) {
    // All tabs are hidden first, so just one is visible. at() throws for an index without a tab; a
    // negative one turns into a huge size_t and throws too.
    Hide(tabItems);
    tabItems.at(size_t(index))->Show();
}
