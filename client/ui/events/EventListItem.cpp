/*
 * Fills an event's banner from its table row and the player's event data, and keeps the remaining
 * time current. Set with an event copies it into data, runs the other Set for title, picture and
 * text, and then lays the event's own description over the row's. The Set for a bare row leaves
 * data untouched, so an item filled only that way has no clock, and OnFrame returns at once.
 */
#include "client/ui/events/EventListItem.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/account/NotiInfoId.h"
#include "client/data/tables/events/SubTable_EventList.h"
#include "client/ui/framework/Show.h"
#include "engine/objects/Time.h"
#include "engine/values/Format.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

COMPONENT(EventListItem);

namespace {

/// Entries of the other kinds are known by their row.
std::string_view KeyOfRow(int32_t id) {
    switch (id) {
        case 2: return NotiInfoId::DRAGON_CHALLANGE;
        case 3: return NotiInfoId::TAMER_HAMMER;
        case 6: return NotiInfoId::EVENTPASS;  // its door is there; the festival has no notice of its own
        case 7: return NotiInfoId::PAY_EVENT;
        default: return "";
    }
}

TimeSpan UntilEnd(const OpenEventUIInfo& event) { return event.eventEndTime - JTimer::Instance()->Get_UTCNow(); }

}  // namespace

void EventListItem::Set(const SubTableItem_EventList& entry, bool isBigImg) {
    titleText->text = Text(entry.title);
    bannerImg->ShowNamed(JResources::LoadTexture(isBigImg ? entry.thumbImgBig : entry.thumbImgSmall, Object()));
    Show(descObj, !entry.desc.empty());
    if (!descObj || entry.desc.empty()) return;
    descText->text = Text(entry.desc);
    descText->color = entry.descColor;
    if (descBGImg) descBGImg->color = entry.descBGColor;
}

void EventListItem::Set(const OpenEventUIInfo& event) {
    data = event;
    Set(*data.tableItem, true);
    // The event's own words win over the row's, and bring the text back if the row had none. The
    // colours are not touched here.
    if (descObj && !data.desc.empty()) {
        Show(descObj);
        descText->text = data.desc;
    }
    if (reddotNoti) reddotNoti->SetNotiId(GetReddotEventKey());
    Show(remindRoot, !data.IsLimmiteEvent());
    Hide(endEventObj);
    if (!data.IsLimmiteEvent()) UpdateRemindTime();
}

bool EventListItem::IsOver() const { return !data.IsLimmiteEvent() && UntilEnd(data) <= TimeSpan(); }

std::string EventListItem::GetReddotEventKey() const {
    if (!data.tableItem) return {};
    const auto& ids = data.tableItem->eventId;
    const int32_t first = ids.empty() ? 0 : ids.front();
    if (data.tableItem->type == SubTableItem_EventList::kPass) {
        // A pass id found for this player goes before the first id in the row. If neither is above
        // 0, the key is empty.
        const int64_t pass = data.resolvedPassId > 0 ? data.resolvedPassId : first;
        return pass > 0 ? NotiInfoId::GetMultiEventPass(pass) : "";
    }
    if (data.tableItem->type == SubTableItem_EventList::kAttendance)
        return first > 0 ? NotiInfoId::GetAttendanceId(first) : "";
    return std::string(KeyOfRow(data.tableItem->id));
}

void EventListItem::UpdateRemindTime() {
    const TimeSpan left = UntilEnd(data);
    Show(endEventObj, left < TimeSpan());
    remindTime->text = EventTimeText(left);
}

void EventListItem::OnFrame() {
    if (!data.tableItem || data.IsLimmiteEvent()) return;
    // The time is rewritten about once a second, not in each frame. Set has already written it, so
    // the countdown may begin at a full second.
    if (checkTime <= 0) {
        checkTime = 1;
        UpdateRemindTime();
    }
    checkTime -= Time::Delta();
}
