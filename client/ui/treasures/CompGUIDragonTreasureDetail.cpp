/*
 * Lists the steps of a dragon's treasure and sums up what the reached ones give. Set stores the
 * dragon and redraws only while the view runs. Refresh splits the rows into the full list and the
 * unlocked part, from which the summary takes stat totals, the last skill and the last synergy.
 * One tool tip serves the step buttons, and setting, closing, disabling or refreshing hides it.
 */
#include "client/ui/treasures/CompGUIDragonTreasureDetail.h"

#include "client/data/player/dragons/DataCharacter.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/treasures/DragonTreasureEffectView.h"
#include "client/ui/treasures/TreasureSteps.h"

COMPONENT(CompGUIDragonTreasureDetail);

namespace {

using Detail = CompGUIDragonTreasureDetail;
using StepRows = std::vector<const SubTableItem_TreasureEffect*>;

const SubTableItem_TreasureEffect* FindLastUnlockedRow(const StepRows& unlocked,
                                                       bool (*has)(const SubTableItem_TreasureEffect&)) {
    // Walks from the back, so the latest row with the wanted effect wins. The decrement sits in
    // the test because size_t can't go below 0: for 3 rows i takes 2, 1, 0, and an empty list is
    // skipped.
    for (size_t i = unlocked.size(); i-- > 0;) {
        if (has(*unlocked[i])) return unlocked[i];
    }
    return nullptr;
}

}  // namespace

// Sums either the equip or the hold effects by stat. Rows giving 5 of A, 3 of B and 2 of A become
// A 7, B 3; a value of 0 or less opens no entry.
std::vector<Detail::StatTotalEntry> Detail::BuildStatTotals(const StepRows& unlocked, bool isEquip) {
    std::vector<StatTotalEntry> totals;
    for (const auto* row : unlocked) {
        const StatType type = isEquip ? row->statType : row->holdEffectStatType;
        const float value = isEquip ? row->statValue : row->holdEffectStatValue;
        if (value <= 0) continue;
        auto total = std::ranges::find(totals, type, &StatTotalEntry::statType);
        if (total == totals.end()) total = totals.insert(total, {.statType = type});
        total->totalValue += value;
    }
    return totals;
}

void Detail::Set(const DataCharacter& dragon) {
    dataCharacter = dragon;
    ResetToolTip();
    if (IsRunning()) Refresh();
}

void Detail::Close() {
    ResetToolTip();
    Object().SetActive(false);
}

void Detail::OnDisable() {
    ResetToolTip();
    CompGUIView::OnDisable();
}

void Detail::Refresh() {
    ResetToolTip();
    // With no dragon the list is empty, so the test on TreasureLV below isn't run on a null
    // dataCharacter.
    StepRows rows = dataCharacter ? GetOrderedRows(*dataCharacter) : StepRows();
    std::erase_if(rows, [](const auto* row) { return row->step <= 0; });
    // Copied after step 0 is dropped and before rows is moved away. For steps 0 to 3 at level 2,
    // rows keeps 1, 2, 3 and unlocked keeps 1, 2.
    StepRows unlocked = rows;
    std::erase_if(unlocked, [this](const auto* row) { return row->step > dataCharacter->TreasureLV(); });
    const auto fill = [this](DragonTreasureEffectView& step, const SubTableItem_TreasureEffect* row) {
        ShowStep(step, row);
    };
    Fill(treasureGradeListRoot, std::move(rows), fill, {.isFromTop = true});
    RefreshCurrentLevelSummary(std::move(unlocked));
}

void Detail::ShowStep(DragonTreasureEffectView& step, const SubTableItem_TreasureEffect* row) {
    const bool isSkill = HasSkill(*row), isSynergy = HasSynergy(*row);
    step.Set(row);
    const bool isReached = row->step <= dataCharacter->TreasureLV();
    step.GetComponent<Image>()->picture = isReached ? "ui/card_on" : "ui/card";
    // The three buttons are bound whether their flags are true or false, so a view that showed
    // another step before doesn't keep its old state. The stat button, for a step with neither
    // skill nor synergy, only hides the tip.
    step.BindStatToolTipButton({this, &Detail::ResetToolTip}, !isSkill && !isSynergy);
    step.BindSkillToolTipButton({this, [this, row] { ToggleToolTip(true, row->extraSkill, row->extraSkillDesc); }},
                                isSkill);
    step.BindSynergyToolTipButton({this, [this, row] { ToggleToolTip(false, row->synergyLevel, row->synergyDesc); }},
                                  isSynergy);
}

void Detail::RefreshCurrentLevelSummary(StepRows unlocked) {
    const auto* lastSkill = FindLastUnlockedRow(unlocked, HasSkill);
    skill->SetSkillSummary(lastSkill ? lastSkill->extraSkill : 0, lastSkill ? lastSkill->extraSkillDesc : "");
    const auto* lastSynergy = FindLastUnlockedRow(unlocked, HasSynergy);
    synergy->SetSynergySummary(lastSynergy ? lastSynergy->synergyLevel : 0,
                               lastSynergy ? lastSynergy->synergyDesc : "");
    Fill(treasureEquipListRoot, BuildStatTotals(unlocked, true),
         [](DragonTreasureEffectView& line, const StatTotalEntry& total) {
             line.SetEquipStatSummary(total.statType, total.totalValue);
         });
    Fill(treasureHoldStatListRoot, BuildStatTotals(unlocked, false),
         [](DragonTreasureEffectView& line, const StatTotalEntry& total) {
             line.SetHoldStatSummary(total.statType, total.totalValue);
         });
}

// The tool tip

void Detail::ToggleToolTip(bool isSkill, int32_t level, std::string_view descStringId) {
    if (toolTipObj->IsActive()) return ResetToolTip();
    toolTipDragonNameText->text = dataCharacter->CharSubTableItem().CharacterName();
    toolTipLevelText->text = DragonTreasureEffectView::FormatLevelText(level);
    toolTipDescText->text = Text(descStringId);
    Show(toolTipObj);
    // Both are set on each opening, so the one left from an earlier tip goes away.
    Show(toolTipSkillObj, isSkill);
    Show(toolTipSynergyObj, !isSkill);
}

void Detail::ResetToolTip() { Hide(toolTipObj); }
