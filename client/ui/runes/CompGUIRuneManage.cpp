/*
 * Sends the player's wishes about runes to the server and shows what came of them. The list owns
 * the selection; this panel listens to it and shows either the detail or its replacement. Each
 * request runs as a routine that waits for the answer, then plays sounds and effects on the list,
 * the detail and the main screen. The new rune data isn't written here: the list hears of it by
 * itself.
 */
#include "client/ui/runes/CompGUIRuneManage.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/dragons/SubPlayerData_RuneInfo.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/summons/SubTable_Rune.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/RuneCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/runes/CompGUIRuneDetail.h"
#include "client/ui/runes/CompGUIRuneList.h"
#include "client/ui/runes/CompGUIRuneSystemMain.h"

COMPONENT(CompGUIRuneManage);

namespace {

/// Whatever the answer is, the player has what the server says, also when he has left the screen.
Routine CR_RaiseLevel(ReqRuneLevelUp request, std::string costAssetId, Callback<> onAnswer) {
    // The result isn't looked at: the steps below are the same for success and failure. Resetting
    // the consumed amount and redrawing the asset items must wait until the answer is in.
    co_await Ask<PacketEnum::RuneLevelUp>(std::move(request));
    if (auto* shards = ChangePlayerData().Get<SubPlayerData_Asset>().Find(costAssetId)) shards->ResetConsume();
    CompGUIAssetItem::RefreshAll();
    onAnswer();
}

}  // namespace

void CompGUIRuneManage::OnAwake() {
    _main = Object().GetComponentInParent<CompGUIRuneSystemMain>(Search::AlsoInactive);
}

// The list raises this at the end of every Refresh as well, so the choice between the detail and
// its replacement is made anew each time.
void CompGUIRuneManage::OnEnable() { Listen(runeList->OnSelectionChanged, &CompGUIRuneManage::OnRuneSelectionChanged); }

/// The panels hear of the selection that the list makes.
void CompGUIRuneManage::Refresh() { runeList->Refresh(); }

/// There is something to show: a rune of this slot that he owns, has set or has selected.
void CompGUIRuneManage::UpdateRuneDetailActive() const {
    const int32_t slot = runeList->GetSelectedSlotIndex();
    const auto isOfSlot = [slot](int64_t runeId) { return IsRuneOfSlot(runeId, slot); };
    const bool hasAny = runeList->GetEquippedRuneId() > 0 || isOfSlot(runeList->SelectedRuneId()) ||
                        std::ranges::any_of(MyRunes().RuneList(), isOfSlot, &RuneItemDto::id);
    Show(runeDetail, hasAny);
    Show(noRuneYet, !hasAny);
}

int64_t CompGUIRuneManage::CalcLevelUpCost(int64_t runeId, int32_t startLevel, int32_t endLevel) {
    const SubTableItem_Rune* row = FindRuneRow(runeId);
    return row ? row->Get_LevelUpCost(startLevel, endLevel) : -1;
}

void CompGUIRuneManage::OnClose() { _main->ChangeState(CompGUIRuneSystemMain::State::Normal); }

// What the server is asked

void CompGUIRuneManage::RequestEquip() {
    const int64_t runeId = runeList->SelectedRuneId();
    // A rune that he lacks, or that is already set in this socket, sends nothing.
    if (FindMyRune(runeId) && runeId != runeList->GetEquippedRuneId()) StartRoutine(CR_Equip(runeId));
}

Routine CompGUIRuneManage::CR_Equip(int64_t runeId) {
    // On failure it ends here, without sound or message of its own.
    if (!co_await Ask<PacketEnum::RuneEquip>({.runeId = runeId})) co_return;
    JAudio::Instance()->PlaySFX(SoundId::place);
    Toast(Text(StringId::Str_ToastMsg_RuneEquip));
}

void CompGUIRuneManage::OnRuneLevelUp(int64_t runeId, int32_t targetLevel) {
    const SubTableItem_Rune* row = FindRuneRow(runeId);
    const RuneItemDto* rune = FindMyRune(runeId);
    // Only a rise is sent: for a rune at level 5, a target of 5 is dropped and one of 6 goes out.
    if (!row || targetLevel < 1 || (rune && rune->lv >= targetLevel)) return;
    ReqRuneLevelUp request;
    request.runeId = runeId;
    request.level = targetLevel;
    // Runs after the answer, good or bad. Clearing the preview brings the cell back to the level
    // in the list, which after a failure is the old one. The detail is refreshed only while it is
    // running.
    const auto settle = [this, runeId] {
        runeList->ClearPreviewLevel(runeId);
        _main->UpdateMasteryGauge(MyMasteryPoints());
        if (runeDetail->IsRunning()) runeDetail->Refresh();
    };
    // Started on JPop and not on this panel, so that the wait for the answer doesn't end with the
    // panel. The asset id is copied into a string for the same reason.
    JPop::Instance()->StartRoutine(
        CR_RaiseLevel(std::move(request), std::string(GetCostAssetId(row->costAssetItemId)), {this, settle}));
}

void CompGUIRuneManage::OnRuneUpgrade(int64_t runeId) {
    if (runeId > 0) StartRoutine(CR_Upgrade(runeId));
}

/// The merged rune glows, and so do those of which he has more now.
Routine CompGUIRuneManage::CR_Upgrade(int64_t runeId) {
    // Copied before the wait, since the player's own records may already hold the new counts when
    // the answer comes.
    OrderedMap<int64_t, int64_t> before;
    for (const RuneItemDto& rune : MyRunes().RuneList()) before[rune.id] = rune.count;
    const auto answer = co_await Ask<PacketEnum::RuneUpgrade>({.runeId = runeId});
    if (!answer) co_return;
    JAudio::Instance()->PlaySFX(SoundId::merge_done);
    _main->PlaySlotEffectIfEquipped(runeId, false);
    // Both are told, because the same rune may show in the list and in the detail at once.
    const auto glow = [this](int64_t id) {
        runeList->PlayGradeUpEffect(id);
        runeDetail->PlayGradeUpEffect(id);
    };
    glow(runeId);
    if (!answer->runeItemInfo) co_return;
    for (const RuneItemDto& rune : answer->runeItemInfo->runeList) {
        // A rune that wasn't there before counts as 0, so a first copy glows. One that went from 2
        // to 3 glows, one that went from 4 to 1 doesn't. The merged rune is left out, as it has
        // had its glow above.
        if (rune.id != runeId && rune.count > before.ValueOr(rune.id)) glow(rune.id);
    }
}

void CompGUIRuneManage::OnRuneUpgradeAll(int32_t slotIndex) { StartRoutine(CR_UpgradeAll(slotIndex)); }

// The cells' glow isn't started here; the list does that when the new counts reach it. After a
// failure the noted counts must be cancelled, or the next change of runes would be taken for the
// result of this merge.
Routine CompGUIRuneManage::CR_UpgradeAll(int32_t slotIndex) {
    if (co_await Ask<PacketEnum::RuneUpgradeAll>({.slotIndex = slotIndex})) {
        JAudio::Instance()->PlaySFX(SoundId::merge_done);
        _main->PlaySlotGradeUpEffectBySlotIndex(slotIndex);
        co_return;
    }
    runeList->CancelUpgradeAllEffect();
    Toast(Text(StringId::Str_ToastMsg_CannotRuneMerge));
}
