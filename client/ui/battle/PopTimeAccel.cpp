/*
 * Lets the player choose one of two kinds of speed ticket and a count, and asks the server to use
 * them. InitInfo picks the kind to start with, the buttons change curTicketId and curTicketCount,
 * and SetCount redraws all that depends on the two. A ticket that already runs fixes the kind, so
 * that only more of the same can be added. CR_Apply checks the choice once more before it sends
 * it, with isReq barring a second request meanwhile.
 */
#include "client/ui/battle/PopTimeAccel.h"

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_battles.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StatusCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"

COMPONENT(PopTimeAccel);

namespace {

// Names of the states in the two state groups; they must match those set up there.
constexpr char kDefault[] = "Default", kApplied[] = "Applied", kLock[] = "Lock", kDisable[] = "Disable";
constexpr const char *kDouble = AssetId::Asset_TimeAccelTicket, *kFaster = AssetId::Asset_TimeAccelTicket_2_5;

int32_t ItemOfTicket(const char* assetId) {
    const auto* row = Tables().Get_AssetSubTableItem(assetId);
    // 0 for a missing row is also the value that curTicketId uses for no ticket.
    return row ? row->itemId : 0;
}

/// The faster one for any other item.
const char* TicketOf(int32_t itemId) { return itemId == ItemOfTicket(kDouble) ? kDouble : kFaster; }

int32_t HeldTickets(const char* assetId) {
    return int32_t(MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(assetId));
}

/// 0 while none runs.
int32_t AppliedTicketId() {
    const auto& progress = MyPlayerData().Get<SubPlayerData_GameInfo>();
    return progress.IsActiveGameSpeedUp() ? progress.ActiveSpeedTicketIdx() : 0;
}

}  // namespace

void PopTimeAccel::OnAwake() {
    CompGUIPop::OnAwake();
    // Gives the labels a valid text before Set has chosen a ticket; InitInfo repeats it with the
    // right one.
    SetCount(1);
    // The item id is looked up at the click, not when the handler is added.
    btnSpeedTicket->onClick.Add(this, [this] { OnClickTimeTicket(ItemOfTicket(kDouble)); });
    btnSpeedTicket_2_5->onClick.Add(this, [this] { OnClickTimeTicket(ItemOfTicket(kFaster)); });
    btnMin->onClick.Add(this, [this] { OnClickMinus(true); });
    btnMinus->onClick.Add(this, [this] { OnClickMinus(false); });
    btnPlus->onClick.Add(this, [this] { OnClickPlus(false); });
    btnMax->onClick.Add(this, [this] { OnClickPlus(true); });
    btnAccept->onClick.Add(this, &PopTimeAccel::OnClickApply);
}

void PopTimeAccel::Set(Callback<> callBack) {
    onCallBack = std::move(callBack);
    InitInfo();
}

// Chooses the kind in order: the running one, then the double one if any is held, then the faster
// one, then none. With 0 double and 2 faster tickets and nothing running, the faster one is
// chosen.
void PopTimeAccel::InitInfo() {
    using enum TimeTicketStateType;
    isReq = false;
    curTicketId = AppliedTicketId();
    if (curTicketId == 0) {
        const char* held = HeldTickets(kDouble) > 0 ? kDouble : HeldTickets(kFaster) > 0 ? kFaster : nullptr;
        curTicketId = held ? ItemOfTicket(held) : 0;
        if (!held) SetStateGroup(Lock);
    }
    // If none is held, curTicketId is 0 and matches neither kind as long as both have non-zero
    // item ids, so the Lock state set above stays.
    if (curTicketId == ItemOfTicket(kDouble)) SetStateGroup(TimeAccelTicket);
    if (curTicketId == ItemOfTicket(kFaster)) SetStateGroup(TimeAccelTicket_2_5);
    SetCount(1);
}

// Draws both kinds at once. Being chosen outranks being locked, so a running ticket of which none
// is left still shows as applied. With the double one running and 3 faster ones held, the groups
// get Applied and Disable; with nothing running and the double one chosen, Applied and Default.
void PopTimeAccel::SetStateGroup(TimeTicketStateType type) {
    const auto apply = [type](CompGUIStateGroup& group, TimeTicketStateType own, const char* ticket) {
        const char* idle = AppliedTicketId() ? kDisable : kDefault;
        const bool isLocked = type == TimeTicketStateType::Lock || HeldTickets(ticket) <= 0;
        group.Apply(type == own ? kApplied : isLocked ? kLock : idle);
    };
    apply(*stateGroupTicket, TimeTicketStateType::TimeAccelTicket, kDouble);
    apply(*stateGroupTicket_2_5, TimeTicketStateType::TimeAccelTicket_2_5, kFaster);
}

// How many of which

int32_t PopTimeAccel::Held() const { return HeldTickets(TicketOf(curTicketId)); }

void PopTimeAccel::OnClickTimeTicket(int32_t ticketID) {
    // While a ticket runs the kind can't be changed; the toast appears only for the other kind,
    // and a click on the running one does nothing.
    if (AppliedTicketId()) {
        if (ticketID != curTicketId) Toast(Text(StringId::Str_ToastMsg_TicketAlreadyActivated));
        return;
    }
    if (HeldTickets(TicketOf(ticketID)) <= 0) return;
    curTicketId = ticketID;
    SetStateGroup(ticketID == ItemOfTicket(kDouble) ? TimeTicketStateType::TimeAccelTicket
                                                    : TimeTicketStateType::TimeAccelTicket_2_5);
    // The count starts again at 1, because the old one may exceed what is held of the new kind.
    SetCount(1);
}

void PopTimeAccel::OnClickPlus(bool isMax) {
    // The limit is at least 1, so the count never falls to 0 even with no ticket held. With 3
    // held, plus goes from 2 to 3 and then stays there.
    const int32_t limit = std::max(1, Held());
    SetCount(isMax ? limit : std::min(curTicketCount + 1, limit));
}

void PopTimeAccel::OnClickMinus(bool isMin) { SetCount(isMin ? 1 : std::max(1, curTicketCount - 1)); }

// Takes the count as it is; the callers keep it in range. It must run after curTicketId changes,
// because the icon follows that.
void PopTimeAccel::SetCount(int32_t count) {
    curTicketCount = count;
    // The duration of one ticket is in seconds. If the config says 1800, a count of 3 makes 5400
    // seconds, shown as 1 hour and 30 minutes. Multiplying as double keeps large counts from
    // overflowing an int.
    const auto time = TimeSpan::FromSeconds(double(count) * Tables().Get_ConfigInt(ConfigId::TimeAccelTicketDuration));
    txtDesc->text = Text(StringId::Str_PopupTimeAccel_Desc_1,
                         Text(StringId::Str_Format_RemainTimeHourMin, time.Hours(), time.Minutes()));
    txtCount->text = txtCost->text = FormatValue(count);
    sprCost->picture = ResourceManager::GetSprite_AssetIcon(TicketOf(curTicketId));
}

// Using them

Routine PopTimeAccel::CR_Apply() {
    // A further press while the request is under way ends here, so tickets aren't spent twice.
    if (isReq) co_return;
    // Read anew, because a ticket may have started or run out since InitInfo chose the kind.
    const int32_t applied = AppliedTicketId();
    if (curTicketId < 1) {
        // As designed: these three are Korean for everybody.
        Toast("선택된 티켓이 없습니다.");
    } else if (applied && applied != curTicketId) {
        Toast("현재 적용중인 아이템과 다릅니다.");
    } else if (curTicketCount < 1) {
        Toast("1개 이상의 수량을 입력하세요.");
    } else if (Held() <= 0) {
        JPop::Instance()->PopMessageRise(eStatus::NotEnoughAsset, TicketOf(curTicketId));
    } else {
        // Raised before the wait and lowered straight after it, whether or not an answer came.
        isReq = true;
        ReqUsingTimeScaleTicket request;
        request.count = curTicketCount;
        request.itemId = curTicketId;
        const auto answer = co_await Ask<PacketEnum::UseTimeScaleTicket>(std::move(request));
        isReq = false;
        // The callback runs only when the tickets were used, but the popup closes either way.
        if (answer) onCallBack();
        Close();
    }
}
