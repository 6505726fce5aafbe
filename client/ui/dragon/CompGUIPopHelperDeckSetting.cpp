/*
 * Keeps two lists, the candidates and those chosen from them, and redraws the places and the
 * scrolling list from both after each change. Set has to run first: it builds the candidates once,
 * and the click handlers after it edit just the chosen list and end in UpdateDeckInfo. Confirming
 * hands the chosen list to the callback, by way of a warning panel when nobody is chosen.
 */
#include "client/ui/dragon/CompGUIPopHelperDeckSetting.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/game/settings/UserSettings.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/dragon/CompGUIManageEvolSetItem.h"
#include "client/ui/dragon/HoldSpend.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "engine/Effect.h"
#include "engine/values/StableSort.h"

COMPONENT(CompGUIPopHelperDeckSetting);

namespace {

using Slot = CompGUIManageEvolSetItem::eState;

// A helper without a dragon, or whose dragon has no data, counts as 0.
int64_t PowerOf(const HelperFriendInfo& helper) {
    const auto& dragon = helper.helperDragon;
    return dragon && dragon->dataEvoSet ? dragon->dataEvoSet->TotalPower : 0;
}

}  // namespace

void CompGUIPopHelperDeckSetting::OnStart() {
    CompGUIPop::OnStart();
    buttonComfirm->onClick.Add(this, &CompGUIPopHelperDeckSetting::OnClickConfirm);
    buttonAutoSetting->onClick.Add(this, &CompGUIPopHelperDeckSetting::OnClickAuto);
    popupComfirmBtn->onClick.Add(this, &CompGUIPopHelperDeckSetting::OnClickGoAlone);
    popupCheckBtn->onClick.Add(this, &CompGUIPopHelperDeckSetting::OnClickDontWarn);
}

// The candidates are built before the last choice, because OnClickAuto picks from them. Both
// branches end in UpdateDeckInfo, so the popup is drawn once either way.
void CompGUIPopHelperDeckSetting::Set(Param opened, OnConfirm onComfirm) {
    _param = std::move(opened);
    _onComfirm = std::move(onComfirm);
    currentDeckInfo.clear();
    Hide(popHelperInfo);
    teamPowerText->text = CompGUINumberSimplyManager::ApplyNumberSimply(_param.teamPower);
    const TimeSpan untilReset = JTimer::Instance()->GetNextDay() - JTimer::Instance()->Get_UTCNow();
    remindTime->text = Text(StringId::Str_Format_RemainTimeHourMin2, untilReset.Hours(), untilReset.Minutes());
    SetDataEvoSet();
    _param.isLesson ? OnClickAuto() : UpdateDeckInfo();
    OnChangeNotifi();
}

/// Proposed ones first, then the rested, then the strong.
void CompGUIPopHelperDeckSetting::SetDataEvoSet() {
    currentFriendList = _param.friendList;
    currentFriendList.insert(currentFriendList.end(), _param.recommandFriendList.begin(),
                             _param.recommandFriendList.end());
    // This pass comes before the filter below, which drops whoever still has no dataEvoSet.
    for (HelperFriendInfo& helper : currentFriendList) {
        if (helper.helperDragon) helper.helperDragon->GetDataEvoSet(true);
    }
    // DrawSlot and DrawRow dereference helperDragon and dataEvoSet without a check, and rely on
    // this filter.
    std::erase_if(currentFriendList, [](const HelperFriendInfo& helper) {
        return !helper.helperDragon || !helper.helperDragon->dataEvoSet;
    });
    // False sorts before true, and power is negated to put the highest first. A proposed, rested
    // helper of power 100 has the key (0, 0, -100) and stands before a rested friend of power 900
    // with (1, 0, -900).
    StableSort(currentFriendList, [](const HelperFriendInfo& helper) {
        return std::tuple(!helper.recommandUser, helper.isUsing, -PowerOf(helper));
    });
    Show(isEmptyFriendObj, currentFriendList.empty());
    Show(scrollPoolingSimple, !currentFriendList.empty());
}

void CompGUIPopHelperDeckSetting::UpdateDeckInfo() {
    // The panel warns about going alone, which no longer applies once somebody is chosen.
    if (!currentDeckInfo.empty()) Hide(popHelperInfo);
    for (size_t i = 0; i < deckItemList.size(); ++i) DrawSlot(i);
    int64_t power = 0;
    for (const HelperFriendInfo& helper : currentDeckInfo) power += PowerOf(helper);
    helperTeamPowerText->text =
        Text(StringId::Str_PopupHelper_CP, CompGUINumberSimplyManager::ApplyNumberSimply(power));
    Fill(scrollPoolingSimple, currentFriendList,
         [this](CompGUIManageEvolSetItem& row, const HelperFriendInfo& helper) { DrawRow(row, helper); });
}

void CompGUIPopHelperDeckSetting::DrawSlot(size_t position) {
    CompGUIManageEvolSetItem& slot = *deckItemList[position];
    // With openSlotCount 2, positions 0 and 1 are shown and the rest are hidden.
    slot.Object().SetActive(int32_t(position) < _param.openSlotCount);
    Hide(slot.teamMark);
    const HelperFriendInfo* helper = position < currentDeckInfo.size() ? &currentDeckInfo[position] : nullptr;
    // This reads the state from the last drawing, so it must stay above SetState. The effect then
    // plays when an empty place is taken, and not when a filled one is redrawn.
    if (helper && slot.CurrentState() == Slot::Empty) Replay({equipFxList[position]});
    if (helper) slot.compEvolSet->Set(*helper->helperDragon->dataEvoSet, _param.attributeId, false);
    slot.SetHelper(helper);
    slot.SetState(helper ? Slot::Normal : Slot::Empty);
}

void CompGUIPopHelperDeckSetting::DrawRow(CompGUIManageEvolSetItem& row, const HelperFriendInfo& helper) const {
    row.SetHelper(&helper);
    row.compEvolSet->Set(*helper.helperDragon->dataEvoSet, _param.attributeId, false);
    Show(row.selectMark, IsChosen(helper));
    Show(row.teamMark, IsChosen(helper));
    row.SetState(Slot::Normal);
}

// Who comes along

bool CompGUIPopHelperDeckSetting::IsChosen(const HelperFriendInfo& helper) const {
    // Compared by uid, since the chosen list holds copies.
    return std::ranges::count(currentDeckInfo, helper.uid, &HelperFriendInfo::uid) > 0;
}

// The one gate for both clicking and automatic choice: the helper is rested, a place is free, and
// the same uid is not in yet.
bool CompGUIPopHelperDeckSetting::CanJoin(const HelperFriendInfo& helper) const {
    return !helper.isUsing && std::ssize(currentDeckInfo) < _param.openSlotCount && !IsChosen(helper);
}

void CompGUIPopHelperDeckSetting::OnClickInventoryItem(Ref<CompGUIManageEvolSetItem> row) {
    const HelperFriendInfo helper = ItemOf<HelperFriendInfo>(*row);
    if (!CanJoin(helper)) return;
    currentDeckInfo.push_back(helper);
    JAudio::Instance()->PlaySFX(SoundId::place);
    UpdateDeckInfo();
}

void CompGUIPopHelperDeckSetting::OnClickDeckItem(Ref<CompGUIManageEvolSetItem> slot) {
    // An empty place lies past the end of the chosen list: with two chosen, a click on position 2
    // does nothing.
    const auto position = std::ranges::find(deckItemList, slot) - deckItemList.begin();
    if (position >= std::ssize(currentDeckInfo)) return;
    // Those behind it move up, so the chosen ones fill the places from the first without gaps.
    currentDeckInfo.erase(currentDeckInfo.begin() + position);
    UpdateDeckInfo();
}

void CompGUIPopHelperDeckSetting::OnClickAuto() {
    currentDeckInfo.clear();
    // Sorted as a copy, which leaves the order on screen alone. Here power alone decides, and
    // being proposed gives no advantage. With two places and powers 900 (in use), 700 and 400, the
    // choice is 700 and 400.
    std::vector<HelperFriendInfo> strongest = currentFriendList;
    StableSort(strongest, [](const HelperFriendInfo& helper) { return -PowerOf(helper); });
    for (const HelperFriendInfo& helper : strongest) {
        if (CanJoin(helper)) currentDeckInfo.push_back(helper);
    }
    UpdateDeckInfo();
}

void CompGUIPopHelperDeckSetting::OnClickConfirm() {
    // With nobody chosen and the setting off, the callback waits until the player confirms in the
    // panel, which then passes the empty list.
    if (currentDeckInfo.empty() && !UserSettings::userNotificationHelper.Value()) return Show(popHelperInfo);
    _onComfirm(currentDeckInfo);
}

void CompGUIPopHelperDeckSetting::OnClickStay() { Hide(popHelperInfo); }

void CompGUIPopHelperDeckSetting::OnClickDontWarn() {
    // A toggle, so a second click brings the warning back.
    UserSettings::userNotificationHelper.SetValue(!UserSettings::userNotificationHelper.Value());
    OnChangeNotifi();
}

void CompGUIPopHelperDeckSetting::OnChangeNotifi() {
    popupCheckState->Apply(UserSettings::userNotificationHelper.Value() ? "On" : "Off");
}
