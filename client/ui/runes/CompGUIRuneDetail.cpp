/*
 * Shows one rune with its costs, stats and buttons, and lets the player take levels ahead of the
 * server. While the level button repeats, OnClickLevelUp takes one level at a time, spends its
 * cost locally and counts it in _pending. OnRequestLevelUp then sends the level reached in a
 * single request. A new selection, a change in the rune data or disabling the view gives up what
 * is not sent yet, through ResetPendingLevelUp.
 */
#include "client/ui/runes/CompGUIRuneDetail.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/ui/dragon/HoldSpend.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/framework/widgets/JRepeatButton.h"
#include "client/ui/runes/CompGUIRuneItem.h"
#include "client/ui/runes/CompGUIRuneList.h"
#include "client/ui/runes/CompGUIRuneManage.h"
#include "client/ui/runes/CompGUIRuneSystemMain.h"
#include "engine/Effect.h"

COMPONENT(CompGUIRuneDetail);

namespace {

constexpr std::string_view kLacking = "<color=#FF6464>{0}</color>";

// A configured value of 0 or less would put every rune at its highest level, so kDefault takes its
// place.
int32_t GetRuneMaxLevel() {
    constexpr int32_t kDefault = 200;
    const int32_t level = Tables().Get_ConfigInt(ConfigId::RuneMaxLevel);
    return level > 0 ? level : kDefault;
}

/// Less what was spent on levels that are not sent yet.
BigInt HoldingOf(std::string_view assetId) {
    return MyPlayerData().Get<SubPlayerData_Asset>().GetAssetBigIntegerValue(assetId);
}

}  // namespace

void CompGUIRuneDetail::OnAwake() {
    // The list is looked up through _manage, so this line comes first. Inactive objects are
    // searched too, as the views around this one may not be shown yet.
    _manage = Object().GetComponentInParent<CompGUIRuneManage>(Search::AlsoInactive);
    _runeList = _manage->Object().GetComponentInChildren<CompGUIRuneList>(Search::AlsoInactive);
    _main = Object().GetComponentInParent<CompGUIRuneSystemMain>(Search::AlsoInactive);
    currentRuneItem->SetUseEquipStateGroup(true);
}

void CompGUIRuneDetail::OnEnable() {
    Listen(_runeList->OnSelectionChanged, &CompGUIRuneDetail::OnSelectionChanged);
    Listen(MyRunes().OnChanged, &CompGUIRuneDetail::OnRuneInfoChanged);
    // Listening draws nothing until the next change, so the present state is drawn here.
    Refresh();
}

void CompGUIRuneDetail::OnDisable() {
    // Levels taken but not sent are given back, not sent, when the view goes away.
    ResetPendingLevelUp();
    SetActionButtonsVisible(false, false);
}

/// Shards come in all the time.
void CompGUIRuneDetail::OnFrame() {
    constexpr float kLevelUpCostInterval = 1;
    _sinceCost += Time::Delta();
    if (_sinceCost < kLevelUpCostInterval) return;
    _sinceCost = 0;
    UpdateLevelUpCost();
}

// The rune

/// The lowest of the slot that he owns; 0 for none.
int64_t CompGUIRuneDetail::GetFirstRuneForSlot() const {
    int64_t first = 0;
    for (const RuneItemDto& rune : MyRunes().RuneList()) {
        // The list isn't taken to be sorted, and 0 stands for nothing found yet, so the first
        // match counts whatever its id.
        if (IsRuneOfSlot(rune.id, _runeList->GetSelectedSlotIndex()) && (first == 0 || rune.id < first))
            first = rune.id;
    }
    return first;
}

void CompGUIRuneDetail::Refresh() {
    const int64_t equipped = _runeList->GetEquippedRuneId();
    if (_runeList->SelectedRuneId() < 1 && equipped < 1) _runeList->SetSelectedRuneId(GetFirstRuneForSlot(), false);
    // The selected rune goes before the equipped one. If he has neither and owns none of the slot,
    // shown stays 0.
    const int64_t selected = _runeList->SelectedRuneId(), shown = selected > 0 ? selected : equipped;
    const SubTableItem_Rune* row = FindRuneRow(shown);
    if (!row) return ShowNothing();
    const RuneItemDto* rune = FindMyRune(shown);
    // A rune that he doesn't own is drawn from its table row alone, and the missing record also
    // hides the buttons below.
    if (rune)
        currentRuneItem->Set({.runeId = rune->id, .runeLv = rune->lv, .runeCount = rune->count});
    else
        currentRuneItem->Set(*row);
    currentRuneItem->SetState(shown == selected, shown == equipped);
    SetActionButtonsVisible(rune, shown == equipped);
    UpdateLevelUpCost();
}

void CompGUIRuneDetail::ShowNothing() {
    currentRuneItem->ClearView();
    SetActionButtonsVisible(false, false);
    Write(txtLevelUpCost, "0/0");
    for (const auto& text : {txtGradeCount, txtEquipStat, txtHoldStat}) Write(text, "");
    for (const auto& image : {imgLevelUpCostAsset, imgGradeCount}) Draw(image, "");
    Apply(maxLevelStateGroup, "normal");
}

void CompGUIRuneDetail::SetActionButtonsVisible(bool isVisible, bool isEquipped) const {
    Show(btnUpgrade, isVisible);
    Show(btnRuneEquip, isVisible && !isEquipped);
    Show(btnRuneLevelUp, isVisible);
}

void CompGUIRuneDetail::UpdateLevelUpCost() const {
    const SubTableItem_Rune* row = currentRuneItem->Data();
    // OnFrame comes here every second, whether or not a rune is shown.
    if (!row) return;
    Apply(gradeStateGroup, GetRarityStateName(row->rarity));
    const int64_t copies = currentRuneItem->Count();
    const std::string copiesText = FormatValue(copies);
    // With an advanceCount of 0 there is no merge: the copies aren't marked as lacking, yet the
    // button below stays off.
    const bool isLacking = copies < row->advanceCount;
    Write(txtGradeCount, MergeText(isLacking ? Format(kLacking, {copiesText}) : copiesText, *row));
    Draw(imgGradeCount, ResourceManager::Get_Sprite(row->iconName));
    btnUpgrade->look = row->advanceCount > 0 && copies >= row->advanceCount ? "button_lilac" : "button_off";

    const std::string_view assetId = GetCostAssetId(row->costAssetItemId);
    Draw(imgLevelUpCostAsset, ResourceManager::GetSprite_AssetIcon(assetId));
    // A level below 1 is priced as level 1, so such a rune shows what the step from 1 to 2 costs.
    const int32_t level = std::max(currentRuneItem->Level(), 1);
    const bool isHighest = level >= GetRuneMaxLevel();
    Apply(maxLevelStateGroup, isHighest ? "max" : "normal");
    // 0 stands for no price, at the highest level or when the calculation gives less than 0. It is
    // written as "-" and turns the button off.
    const int64_t cost =
        isHighest ? 0 : std::max<int64_t>(CompGUIRuneManage::CalcLevelUpCost(row->id, level, level + 1), 0);
    const BigInt holding = HoldingOf(assetId);
    const std::string have = CompGUINumberSimplyManager::ApplyNumberSimply(holding);
    Write(txtLevelUpCost, Format("{0}/{1}", {holding < cost ? Format(kLacking, {have}) : have,
                                             cost > 0 ? CompGUINumberSimplyManager::ApplyNumberSimply(cost) : "-"}));
    btnRuneLevelUp->look = cost > 0 && holding >= cost ? "button_honey" : "button_off";
    UpdateStatTexts(*row);
}

void CompGUIRuneDetail::UpdateStatTexts(const SubTableItem_Rune& row) const {
    // Reads the level of the shown item, so the stats also follow levels that aren't sent yet.
    const auto textOf = [this](StatType type, float start, float add) {
        const int32_t level = currentRuneItem->Level();
        return SubPlayerData_RuneInfo::BuildStatText(type,
                                                     SubPlayerData_RuneInfo::CalcRuneStatValue(start, add, level));
    };
    Write(txtEquipStat, textOf(row.equipStatType, row.equipStatStartValue, row.equipStatAddValue));
    Write(txtHoldStat, textOf(row.holdEffectStatType, row.holdEffectStatStartValue, row.holdEffectStatAddValue));
}

// Its level

void CompGUIRuneDetail::OnClickLevelUp() {
    const int64_t runeId = currentRuneItem->RuneSlot().runeId;
    // Once a batch has gone out during a hold, further repeats are ignored until the lock is
    // lifted.
    if (_lockLevelUpUntilRelease || runeId < 1) return;
    // Levels of another rune can't go into the same batch, so they are given back first.
    if (_pending.runeId != runeId) ResetPendingLevelUp();
    // Sends at once when no further level can be taken, or when the one just taken was the last.
    // If nothing was collected, SendLevelUpRequest returns without setting the lock.
    if (!TakeLevel() || currentRuneItem->Level() >= GetRuneMaxLevel()) SendLevelUpRequest(true);
}

/// False at the highest level, and when it costs more than he has.
bool CompGUIRuneDetail::TakeLevel() {
    const SubTableItem_Rune* row = currentRuneItem->Data();
    const int32_t level = currentRuneItem->Level();
    if (!row || level >= GetRuneMaxLevel()) return false;
    const std::string assetId(GetCostAssetId(row->costAssetItemId));
    const int64_t cost = CompGUIRuneManage::CalcLevelUpCost(row->id, level, level + 1);
    auto& wealth = ChangePlayerData().Get<SubPlayerData_Asset>();
    if (cost < 1 || !wealth.IsEnoughAsset(assetId, cost)) return false;
    // Spent at once, so the next level is measured against what remains: with 100 shards and costs
    // of 30, 40 and 50, two levels are taken and the third fails at 30.
    wealth.ConsumeAsset(assetId, cost);
    CompGUIAssetItem::RefreshAll(assetId);
    // Must be up to date before ApplyPreviewLevel, which reads both the rune and the count from
    // it.
    _pending = {.runeId = row->id, .count = _pending.count + 1, .costAssetId = assetId};
    ApplyPreviewLevel(level + 1);
    return true;
}

void CompGUIRuneDetail::ApplyPreviewLevel(int32_t level) {
    // Set first, since UpdateLevelUpCost and the next TakeLevel work out their price from it.
    currentRuneItem->SetLevel(level);
    Replay(levelUpFxs);
    JAudio::Instance()->PlaySFX(SoundId::level_up_soft);
    _runeList->SetPreviewLevel(_pending.runeId, level);
    UpdateLevelUpCost();
    // Each level taken counts as one point on top of the known ones: 40 points and 3 levels show
    // 43.
    _main->UpdateMasteryGauge(MyMasteryPoints() + _pending.count);
    _main->PlaySlotEffectIfEquipped(_pending.runeId, true);
}

void CompGUIRuneDetail::OnRequestLevelUp() {
    // If the batch already went out during the hold, letting go only lifts the lock; otherwise
    // what was collected is sent now.
    if (!std::exchange(_lockLevelUpUntilRelease, false)) SendLevelUpRequest(false);
}

/// The shards stay spent until the answer is there.
void CompGUIRuneDetail::SendLevelUpRequest(bool lockAfterSend) {
    // Emptied before the request, so that a change in the rune data that follows doesn't give back
    // shards of levels already sent.
    const Levels levels = std::exchange(_pending, {});
    if (levels.count == 0) return;
    // Sends the level reached, not the number of levels: three taken from level 10 send 13.
    _manage->OnRuneLevelUp(levels.runeId, currentRuneItem->Level());
    _lockLevelUpUntilRelease = lockAfterSend;
}

void CompGUIRuneDetail::ResetPendingLevelUp() {
    // Lifted even when nothing is pending, so a change in the rune data also ends the wait for the
    // release.
    _lockLevelUpUntilRelease = false;
    const Levels levels = std::exchange(_pending, {});
    if (levels.count == 0) return;
    // From here on, what TakeLevel and ApplyPreviewLevel changed outside this view is taken back:
    // the shards, their display, the level in the list and the gauge. The shown item keeps its
    // level until the next Refresh.
    if (auto* shards = ChangePlayerData().Get<SubPlayerData_Asset>().Find(levels.costAssetId)) shards->ResetConsume();
    CompGUIAssetItem::RefreshAll(levels.costAssetId);
    _runeList->ClearPreviewLevel(levels.runeId);
    _main->UpdateMasteryGauge(MyMasteryPoints());
}

void CompGUIRuneDetail::OnRuneInfoChanged() {
    // Before Refresh, so that the costs are drawn against the full holding again.
    ResetPendingLevelUp();
    Refresh();
}

// What else he can do with it

void CompGUIRuneDetail::OnUpgrade() {
    const SubTableItem_Rune* row = currentRuneItem->Data();
    // The same condition as for the look of btnUpgrade in UpdateLevelUpCost; the two have to
    // change together.
    if (row && row->advanceCount > 0 && currentRuneItem->Count() >= row->advanceCount) {
        _manage->OnRuneUpgrade(currentRuneItem->RuneSlot().runeId);
    }
}

void CompGUIRuneDetail::OnRuneEquip() { _manage->RequestEquip(); }

void CompGUIRuneDetail::PlayGradeUpEffect(int64_t runeId) {
    // By the time this is called the player may have selected another rune, which must not play
    // the effect.
    if (currentRuneItem->RuneSlot().runeId == runeId) currentRuneItem->PlayGradeUpEffect();
}
