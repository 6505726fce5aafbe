/*
 * Shows the chances of what a merge may bring, by grade and by dragon, and beside them what the
 * server has counted. Data flows downwards: a chart works out its items from the tables, Refresh
 * copies each into its grade's section, and the section fills one line per dragon. A report, where
 * there is one, travels the same way as a pointer, and null means chances only. The last class
 * starts all charts and carries their open or shut states over from one showing to the next.
 */
#include "client/reserve/screens/MergeChances.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/data/tables/summons/DragonOdds.h"
#include "client/reserve/records/NetDataServerCharacterCombineStats.h"
#include "client/ui/framework/Parts.h"

COMPONENT(CompCharacterChanceResultInfo);
COMPONENT(CompDragonChanceResultInfo);
COMPONENT(CompCharacterChanceRarityTitle);
COMPONENT(CompCharacterChanceChartTitle);
COMPONENT(CompGUICharacterChanceServerResult);

namespace {

// The state group itself holds whether a part is open; no flag is kept beside it. Any state other
// than "Pressed" therefore counts as shut.
constexpr char kOpen[] = "Pressed", kShut[] = "Normal";
// A dragon gets up to three decimals and a grade two, since a dragon's chance is only a part of
// its grade's.
constexpr char kOfDragon[] = "#,0.###", kOfGrade[] = "#,0.##";
constexpr size_t kChartsOpenAtFirst = 2;

// One chart's folds, with its grades in the order of dataItemSetArray.
struct ActiveContent {
    bool isActiveChart = false;
    std::vector<bool> isActiveRarity;
};

// One list for the whole program, so it outlives the screen that filled it. It is empty until a
// screen with isToggleOption is first disabled.
std::vector<ActiveContent>& RememberedFolds() {
    static std::vector<ActiveContent> folds;
    return folds;
}

void SetOpen(const Ref<CompGUIStateGroup>& state, bool isOpen) { state->Apply(isOpen ? kOpen : kShut); }
bool IsOpen(const Ref<CompGUIStateGroup>& state) { return state->SelectedId() == kOpen; }

void WriteCount(const Ref<Label>& label, int64_t count) { Write(label, Text(StringId::Str_Word_Count, count)); }

}  // namespace

// One dragon

void CompCharacterChanceResultInfo::Init() {
    Write(chartNameText, chartName);
    Write(chancePerText, PercentText(combineChancePer, kOfDragon));
}

// Reads charId, which must be set before the call, to find this dragon's figures in the report.
void CompCharacterChanceResultInfo::Init(const ReportInfo& report) {
    Init();
    WriteCount(resultCountText, report.charCountDic.ValueOr(charId));
    Write(currentChancePerText, PercentText(float(report.charChanceDic.ValueOr(charId)), kOfDragon));
}

void CompDragonChanceResultInfo::Refresh() const {
    // The wording comes from the template's format strings, where {0} takes the percent value just
    // as it is.
    WriteCount(resultCountText, combineCount);
    Write(chartNameText, chartName);
    Write(chancePerText, Format(chanceFormat, {combineChancePer}));
    Write(currentChancePerText, Format(currentChanceFormat, {currentCombineChancePer}));
}

// One grade

void CompCharacterChanceRarityTitle::FillLines(const ReportInfo* report) {
    Fill(compElementGroup, dataItem.dragonChanceDataList,
         [report](CompCharacterChanceResultInfo& line, const DragonChanceData& data) {
             // A dragon that the table lacks keeps its line and its chance, but with an empty
             // name.
             const auto* dragon = Tables().Get<SubTable_Character>().Get_Item(data.charId);
             line.chartName = dragon ? dragon->CharacterName() : "";
             line.charId = data.charId;
             line.combineChancePer = data.chance;
             // The fields above must be set first, as both forms of Init write them out at once.
             report ? line.Init(*report) : line.Init();
         });
}

// Leaves the counted figures alone, so they read 0 until a report has been given.
void CompCharacterChanceRarityTitle::Init() {
    FillLines(nullptr);
    Refresh();
}

void CompCharacterChanceRarityTitle::Init(const ReportInfo& report) {
    FillLines(&report);
    combineCount = report.rarityCountDic.ValueOr(dataItem.rarityId);
    currentCombineChancePer = float(report.rarityChanceDic.ValueOr(dataItem.rarityId));
    Refresh();
}

void CompCharacterChanceRarityTitle::Refresh() {
    Write(rarityNameText, dataItem.rarityName);
    WriteCount(resultCountText, combineCount);
    Write(chancePerText, PercentText(dataItem.rarityChance, kOfGrade));
    Write(currentChancePerText, PercentText(currentCombineChancePer, kOfGrade));
}

void CompCharacterChanceRarityTitle::OnCategoryButtonClicked() {
    SetOpen(compGUIStateGroup, !IsOpen(compGUIStateGroup));
}

// One chart

void CompCharacterChanceChartTitle::OverrideDataFromTable() {
    const auto all = MyPlayerData().Get<SubPlayerData_Character>().GetIncludeGachaRate();
    for (DataItemSet& set : dataItemSetArray) {
        auto& item = set.dataItem;
        const auto* rarity = Tables().Get<SubTable_Rarity>().Get_Item(item.rarityId);
        item.rarityName = rarity ? rarity->StrName() : "";
        // The table holds hundredths of a percent: 1255 becomes 12.55. The cast comes before the
        // division, as whole numbers would give 12.
        item.rarityChance =
            float(Tables().Get_ConfigInt(std::string("MergeRate_").append(NameOf(item.rarityId)))) / 100;
        item.dragonChanceDataList.clear();
        DragonLines lines;
        for (const DataEvolutionSet* line : all) {
            if (line->RarityId() == item.rarityId) lines.push_back(&line->SubTableItem());
        }
        // Worked out over all lines of the grade, and shares[i] belongs to lines[i]. A line
        // without a dragon is left out only afterwards, so the others keep their shares unchanged.
        const std::vector<double> shares = SharesOfMerge(Tables(), lines);
        for (size_t i = 0; i < lines.size(); ++i) {
            const auto* dragon = lines[i]->UnitCharItem();
            // Turns a share within the grade into a chance over all merges, both in percent: a
            // share of 25 in a grade of 10 gives 25 * 10 / 100 = 2.5.
            if (dragon)
                item.dragonChanceDataList.push_back(
                    {std::string(dragon->id), float(shares[i]) * item.rarityChance / 100});
        }
    }
    Refresh();
}

void CompCharacterChanceChartTitle::Fill(const ReportInfo* report) {
    // Must come before the sections' Init: it ends in Refresh, which hands each section the
    // dataItem that Init then reads.
    OverrideDataFromTable();
    for (const DataItemSet& set : dataItemSetArray) report ? set.rarityItem->Init(*report) : set.rarityItem->Init();
    Refresh();
}

void CompCharacterChanceChartTitle::Init(const NetDataServerCharacterCombineStats& stats) {
    const ReportInfo report = stats.GetReportInfo(Tables());
    // Set before Fill, whose Refresh writes the total.
    combineTotalCount = report.totalCount;
    Fill(&report);
}

void CompCharacterChanceChartTitle::Refresh() {
    for (const DataItemSet& set : dataItemSetArray) {
        // The section gets a copy, so a later change to the chart's item reaches it only through
        // another Refresh. A grade without dragons is hidden.
        set.rarityItem->dataItem = set.dataItem;
        Show(set.rarityItem, !set.dataItem.dragonChanceDataList.empty());
    }
    WriteCount(combineCountText, combineTotalCount);
}

void CompCharacterChanceChartTitle::Clear() {
    dataItemSetArray.clear();
    Refresh();
}

void CompCharacterChanceChartTitle::OnCategoryButtonClicked() {
    SetOpen(compGUIStateGroup, !IsOpen(compGUIStateGroup));
}

// All of them

void CompGUICharacterChanceServerResult::Set() {
    if (isToggleOption) SetToggleSetting();
    for (const Ref<CompCharacterChanceChartTitle>& chart : compChartItemList) chart->Init();
}

// Matches remembered folds to charts by position. A chart with no memory opens if it is one of the
// first two, so of three new charts the third starts shut.
void CompGUICharacterChanceServerResult::SetToggleSetting() {
    const std::vector<ActiveContent>& folds = RememberedFolds();
    for (size_t i = 0; i < compChartItemList.size(); ++i) {
        const bool isKnown = i < folds.size();
        SetOpen(compChartItemList[i]->compGUIStateGroup, isKnown ? folds[i].isActiveChart : i < kChartsOpenAtFirst);
        const auto& sections = compChartItemList[i]->dataItemSetArray;
        for (size_t j = 0; j < sections.size(); ++j) {
            // A grade is open unless it was remembered as shut. The order of the tests matters, as
            // the first two keep the last from reading past the end of either list.
            const bool isOpen = !isKnown || j >= folds[i].isActiveRarity.size() || folds[i].isActiveRarity[j];
            SetOpen(sections[j].rarityItem->compGUIStateGroup, isOpen);
        }
    }
}

// Reads the states back from the charts and replaces the whole memory at once, so the last screen
// to be disabled decides what the next one shows.
void CompGUICharacterChanceServerResult::OnDisable() {
    if (!isToggleOption) return;
    std::vector<ActiveContent> folds;
    for (const Ref<CompCharacterChanceChartTitle>& chart : compChartItemList) {
        ActiveContent& fold = folds.emplace_back();
        fold.isActiveChart = IsOpen(chart->compGUIStateGroup);
        for (const auto& section : chart->dataItemSetArray)
            fold.isActiveRarity.push_back(IsOpen(section.rarityItem->compGUIStateGroup));
    }
    RememberedFolds() = std::move(folds);
}
