/*
 * Draws one step of a treasure, or a sum of stats, into one of three groups: stats, skill or
 * synergy. Each setter begins with Clear(), which hides the groups and unbinds the tooltip
 * buttons, and then shows the one it fills. So a Bind call has to follow the setter, or its action
 * is lost. SetLevel() and Set() pick the group from the level and the row.
 */
#include "client/ui/treasures/DragonTreasureEffectView.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/ui/framework/Show.h"
#include "client/ui/treasures/TreasureSteps.h"
#include "engine/values/Format.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

COMPONENT(DragonTreasureEffectView);

namespace {

using EffectView = DragonTreasureEffectView;
using Bonus = SubPlayerData_RuneInfo;

constexpr char kNone[] = "-";

void BindToolTipButton(const Ref<Button>& button, const Callback<>& onClick, bool visible) {
    if (!button) return;
    // Old actions go first, so binding again replaces rather than adds.
    button->onClick.Clear();
    Show(button, visible);
    button->interactable = visible && onClick;
    if (button->interactable) button->onClick.Add(onClick);
}

}  // namespace

std::string EffectView::FormatLevelText(int32_t level) { return LevelText(level); }

// Const though it writes: the struct holds refs, so the temporaries from Equip() and Hold() reach
// the real labels.
void EffectView::StatLabels::SetTexts(std::string nameText, std::string valueText) const {
    name->text = std::move(nameText);
    value->text = std::move(valueText);
}

void EffectView::StatLabels::Set(StatType type, float amount) const {
    // Zero and less count as no bonus.
    if (amount > 0)
        SetTexts(Bonus::GetStatName(type), Bonus::GetStatValueText(type, amount));
    else
        SetTexts(kNone, kNone);
}

/// The buttons first, since one of them is the group of stats.
void EffectView::Clear() {
    for (const Ref<Button>& button : {statToolTipButton, skillToolTipButton, synergyToolTipButton})
        BindToolTipButton(button, {}, false);
    levelText->text = skillLevelText->text = synergyLevelText->text = kNone;
    skillDescText->text = synergyDescText->text = "";
    for (const StatLabels& stat : {Equip(), Hold()}) {
        stat.SetTexts(kNone, kNone);
        // Shown again, since the summaries of a single stat hide the other half.
        Show(stat.object);
    }
    Hide(statObj, skillObj, synergyObj);
}

void EffectView::Set(const SubTableItem_TreasureEffect* row) {
    Clear();
    if (!row) return;
    // The first match wins: a row with a skill shows no synergy or stats, even if it has them.
    if (HasSkill(*row)) {
        SetSkillSummary(row->extraSkill, row->extraSkillDesc);
    } else if (HasSynergy(*row)) {
        SetSynergySummary(row->synergyLevel, row->synergyDesc);
    } else if (HasStat(*row)) {
        Show(statObj);
        Equip().Set(row->statType, row->statValue);
        Hold().Set(row->holdEffectStatType, row->holdEffectStatValue);
    }
    // Last, because the summaries above put their own level here: with step 5 and skill level 2,
    // this label ends at 5 and skillLevelText stays at 2.
    levelText->text = FormatLevelText(row->step);
}

void EffectView::SetLevel(const std::vector<const SubTableItem_TreasureEffect*>& steps, int32_t level) {
    // Level 0 has its own words; another level without a row gets dashes through Set().
    if (level == 0)
        SetNoneEffect(level);
    else
        Set(FindStepRow(steps, level));
}

void EffectView::SetNoneEffect(int32_t level) {
    Clear();
    levelText->text = FormatLevelText(level);
    Show(statObj);
    for (const StatLabels& stat : {Equip(), Hold()}) stat.SetTexts(Text(StringId::Str_UI_Word_NoneEffect), "");
}

void EffectView::SetSkillSummary(int32_t level, std::string_view descStringId) {
    Clear();
    levelText->text = skillLevelText->text = FormatLevelText(level);
    skillDescText->text = Text(descStringId);
    Show(skillObj);
}

void EffectView::SetSynergySummary(int32_t level, std::string_view descStringId) {
    Clear();
    levelText->text = synergyLevelText->text = FormatLevelText(level);
    synergyDescText->text = Text(descStringId);
    Show(synergyObj);
}

void EffectView::SetEquipStatSummary(StatType statType, float totalValue) {
    Clear();
    // A total belongs to no single step, so the dash from Clear() gives way to nothing.
    levelText->text = "";
    Show(statObj);
    Equip().Set(statType, totalValue);
    Hide(Hold().object);
}

void EffectView::SetHoldStatSummary(StatType statType, float totalValue) {
    Clear();
    levelText->text = "";
    Show(statObj);
    Hold().Set(statType, totalValue);
    Hide(Equip().object);
}

void EffectView::BindStatToolTipButton(const Callback<>& onClick, bool visible) const {
    BindToolTipButton(statToolTipButton, onClick, visible);
}
void EffectView::BindSkillToolTipButton(const Callback<>& onClick, bool visible) const {
    BindToolTipButton(skillToolTipButton, onClick, visible);
}
void EffectView::BindSynergyToolTipButton(const Callback<>& onClick, bool visible) const {
    BindToolTipButton(synergyToolTipButton, onClick, visible);
}
