/*
 * Draws the main page of the rune window: the sockets, the gauges of summons and mastery, and the
 * move between its two states. Open resets all of it and draws once; later news of the runes comes
 * in through ApplyRuneInfo, which keeps the chosen socket. Each drawing also compares the summon
 * level with the last one seen, and a rise may lead to an offer in the shop.
 */
#include "client/ui/runes/CompGUIRuneSystemMain.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/tables/summons/SubTable_RuneSummonLevel.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ShopCommands.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/runes/CompGUIRuneInfoAll.h"
#include "client/ui/runes/CompGUIRuneManage.h"
#include "client/ui/runes/CompGUIRuneMasteryGauge.h"
#include "client/ui/runes/CompGUIRuneSlotItem.h"
#include "client/ui/runes/CompGUIRuneSummonGauge.h"
#include "client/ui/runes/CompGUIWindow_RuneSystem.h"
#include "client/ui/runes/Runes.h"

COMPONENT(CompGUIRuneSystemMain);

void CompGUIRuneSystemMain::Open() {
    // The window must have read its levels before it opens this page.
    runeSummonGauge->Set(manager->runeSummonLevels);
    runeMasteryGauge->Set(manager->runeMasteryLevels);
    _state = State::Normal;
    // A move left unfinished would still count as running, and ChangeState would refuse the next
    // one.
    _transition.Stop();
    animator->Play("Anim_RuneSystemPanel_Normal", {.blend = 0});
    // Forgotten before the first drawing, so that the level already reached is not taken for a
    // rise.
    _lastSummonLevel = -1;
    ApplyRuneInfo(true);
    Listen(manager->OnRuneSummonFestivalStateChanged, &CompGUIRuneSystemMain::ApplyFestivalObjectState);
    // The window raises its event at entry before this page listens, so the present state is read
    // here.
    ApplyFestivalObjectState(manager->IsRuneSummonFestivalActive());
}

void CompGUIRuneSystemMain::ApplyFestivalObjectState(bool isFestival) { Show(festival_obj, isFestival); }

// What it shows

void CompGUIRuneSystemMain::ApplyRuneInfo(bool resetSelection) {
    if (resetSelection) selectedSlotItem = nullptr;
    // Sockets that the list doesn't name stay null and are drawn empty. An index out of range is
    // dropped, and of two entries for one index the later wins.
    std::vector<const RuneSlotDto*> slots(runeSlotItems.size());
    for (const RuneSlotDto& slot : MyRunes().SlotList()) {
        if (slot.idx >= 0 && slot.idx < std::ssize(slots)) slots[size_t(slot.idx)] = &slot;
    }
    for (size_t i = 0; i < slots.size(); ++i) {
        if (slots[i])
            runeSlotItems[i]->Set(*slots[i]);
        else
            runeSlotItems[i]->SetNone();
        runeSlotItems[i]->ChangeState(runeSlotItems[i] == selectedSlotItem);
    }
    const int64_t summonCount = MyRunes().SummonCount();
    UpdateSummonLevel(summonCount);
    runeSummonGauge->UpdateLevel(summonCount);
    UpdateMasteryGauge(MyMasteryPoints());
}

void CompGUIRuneSystemMain::UpdateMasteryGauge(int32_t sumLv) const { runeMasteryGauge->UpdateLevel(sumLv); }

// The level of his summons, which opens an offer

int32_t CompGUIRuneSystemMain::GetSummonLevel(int64_t summonCount) const {
    const auto& levels = manager->runeSummonLevels;
    // SummonLevelAt needs at least one row, hence the test. It counts from 0 and this from 1, so
    // its level 4 becomes 5.
    return levels.empty() ? -1 : 1 + SummonLevelAt(levels, summonCount);
}

void CompGUIRuneSystemMain::UpdateSummonLevel(int64_t summonCount) {
    const int32_t newLevel = GetSummonLevel(summonCount);
    const int32_t lastLevel = std::exchange(_lastSummonLevel, newLevel);
    // From -1 to 4 nothing happens, since the first reading is no rise; from 4 to 5 the routine
    // starts.
    if (lastLevel >= 0 && newLevel > lastLevel) StartRoutine(OnSummonLevelUp(newLevel));
}

Routine CompGUIRuneSystemMain::OnSummonLevelUp(int32_t newLevel) {
    constexpr int32_t kFirstOffer = 5, kSecondOffer = 8;
    if (newLevel != kFirstOffer && newLevel != kSecondOffer) co_return;
    const auto offers =
        co_await Ask<PacketEnum::CheckPurchasableNormalPackage>({.type = newLevel == kFirstOffer ? "rune1" : "rune2"});
    if (!offers) co_return;
    // The answer is stored before the shop opens, so that the new offers are there to be read.
    ChangePlayerData().normalPackage = offers->timeLimitPackage;
    if (const auto menu = CompBattleUIMenu::OfMainMode()) menu->OpenLimitShop();
    ChangePlayerData().showRunePackage = true;
}

// The two states

void CompGUIRuneSystemMain::ChangeState(State next) {
    Hide(runeMasteryGauge->info_obj);
    // A call during a move is dropped, not queued, though the info above is hidden in any case.
    if (IsAnim()) return;
    // Changes at once, so state() already tells the goal while the animation is still on its way.
    _state = next;
    _transition = StartRoutine(CR_Transition(next));
}

Routine CompGUIRuneSystemMain::CR_Transition(State next) {
    const bool isManage = next == State::Manage;
    co_await animator->Play(isManage ? "Anim_RuneSystemPanel_NormalToManage" : "Anim_RuneSystemPanel_ManageToNormal");
    // The moving clip is followed without a blend by the resting one of the new state.
    animator->Play(isManage ? "Anim_RuneSystemPanel_Manage" : "Anim_RuneSystemPanel_Normal", {.blend = 0});
}

void CompGUIRuneSystemMain::OnShowSummon() {
    Hide(runeMasteryGauge->info_obj);
    manager->OpenPopup(CompGUIWindow_RuneSystem::ePopup::Summon);
}

// The sockets

void CompGUIRuneSystemMain::SelectSlot(Ref<CompGUIRuneSlotItem> slot) {
    // The old mark goes before the new one is set, so choosing the same socket again leaves it
    // marked.
    if (selectedSlotItem) selectedSlotItem->ChangeState(false);
    selectedSlotItem = slot;
    slot->ChangeState(true);
    if (runeManage->IsRunning()) runeManage->Refresh();
}

void CompGUIRuneSystemMain::SelectDefaultSlot() {
    // Looks for the socket that calls itself 0, wherever it stands in the list.
    const auto first = std::ranges::find(runeSlotItems, 0, [](const auto& slot) { return slot->SlotIndex(); });
    if (first != runeSlotItems.end()) SelectSlot(*first);
}

void CompGUIRuneSystemMain::PlaySlotEffectIfEquipped(int64_t runeId, bool isLevelUp) const {
    // An id below 1 stands for no rune and must not be matched with a socket.
    if (runeId < 1) return;
    const auto slot = std::ranges::find(runeSlotItems, runeId, [](const auto& item) { return item->RuneId(); });
    if (slot == runeSlotItems.end()) return;
    if (isLevelUp)
        (*slot)->OnLevelUp();
    else
        (*slot)->OnGradeUp();
}

void CompGUIRuneSystemMain::PlaySlotGradeUpEffectBySlotIndex(int32_t slotIndex) const {
    if (slotIndex >= 0 && slotIndex < std::ssize(runeSlotItems)) runeSlotItems[size_t(slotIndex)]->OnGradeUp();
}
