#include "client/ui/shop/CompGUIWindow_RelayShop.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/account/NotiInfoId.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/tables/goods/SubTable_RelayShop.h"
#include "client/data/tables/goods/SubTable_RelayShopGroup.h"
#include "client/net/PacketEnum.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/shop/RelayShopGroup.h"

COMPONENT(CompGUIWindow_RelayShop);

namespace {

const SubTableItem_RelayShopGroup* GroupOf(const RelayEventInfo& info) {
    return Tables().Get<SubTable_RelayShopGroup>().Get_Item(info.group);
}

}  // namespace

void CompGUIWindow_RelayShop::SetData(int64_t eventId, std::vector<RelayEventInfo> eventInfos) {
    _eventId = eventId;
    _eventInfos = std::move(eventInfos);
}

void CompGUIWindow_RelayShop::Enter(bool /*isBack*/) {
    // It was unloaded since its opener has prepared it.
    if (_eventInfos.empty()) return BackWindow();
    Refresh();
    RefreshRemindTime();
}

/// Each week has trails of its own.
Routine CompGUIWindow_RelayShop::CR_BeginDay() {
    const auto offers = co_await Ask<PacketEnum::RelayShopInfo>({.eventId = _eventId});
    if (!offers || offers->eventInfo.empty()) co_return BackWindow();
    _eventInfos = offers->eventInfo;
    Refresh();
}

void CompGUIWindow_RelayShop::Refresh() {
    const auto tabs = tabGroup->Get_TabButton_List(int32_t(_eventInfos.size()));
    for (size_t i = 0; i < tabs.size(); ++i) {
        const auto* group = GroupOf(_eventInfos[i]);
        if (!group) continue;
        tabs[i]->SetTabName(Text(group->title));
        const auto dot = tabs[i]->Object().GetComponentInChildren<JNoti>(Search::AlsoInactive);
        if (dot) dot->SetNotiId(NotiInfoId::GetRelayShopGroup(group->id));
    }
    tabGroup->Select_Tab(0);
}

void CompGUIWindow_RelayShop::OnSelectTab(int32_t index) {
    if (index < 0 || index >= std::ssize(_eventInfos)) return;
    const RelayEventInfo& info = _eventInfos[size_t(index)];
    const auto* group = GroupOf(info);
    if (!group) return;
    for (size_t i = 0; i < shopTypeList.size(); ++i) {
        const bool isItsLook = group->type == int32_t(i) + 1;
        Show(shopTypeList[i], isItsLook);
        if (!isItsLook) continue;
        const auto steps = Tables().Get<SubTable_RelayShop>().Get_Item(info.group);
        shopTypeList[i]->SetData(_eventId, {steps.begin(), steps.end()}, info,
                                 {this, &CompGUIWindow_RelayShop::OnChangeEventInfo});
    }
}

void CompGUIWindow_RelayShop::OnChangeEventInfo(RelayEventInfo info) {
    const auto own = std::ranges::find(_eventInfos, info.group, &RelayEventInfo::group);
    if (own != _eventInfos.end()) *own = info;
}

// The time that is left

void CompGUIWindow_RelayShop::OnFrame() {
    if (_checkTime <= 0) return RefreshRemindTime();
    _checkTime -= Time::Delta();
}

void CompGUIWindow_RelayShop::RefreshRemindTime() {
    constexpr float kLongWait = 10, kShortWait = 1;
    const auto* event = MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(EventItemType::REALYSHOP);
    const TimeSpan left = event ? event->GetRemindTime(JTimer::Instance()->Get_UTCNow()) : TimeSpan();
    const bool isOpen = left > TimeSpan();
    _checkTime = isOpen ? kLongWait : kShortWait;
    eventRemindText->text = isOpen ? PlainHoursAndMinutes(left) : PlainMinutesAndSeconds(left);
}
