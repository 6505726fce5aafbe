/*
 * Decides whether the timed package offers are open to the player and opens their popups. An offer
 * needs an open hot-time event, whose data names the product category; those by user type also
 * need the right type and an end time that hasn't passed. Show checks all this through IsOpen,
 * while ShowEvent needs just the event.
 */
#include "client/ui/battle/UserPackages.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/Table.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/shop/CompGUIPopEventPackage.h"

static void ShowPackages(JPopupEnum popup, eHotTime hotTime, DateTime resetTime) {
    const DataHotTimeItem* offer = MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(hotTime);
    if (!offer) return;
    // Copied before the popup opens, so that Init doesn't depend on the event entry still being
    // there.
    const std::string category = offer->data;
    if (const auto packages = JPop::Instance()->ShowPopup(popup).As<CompGUIPopEventPackage>()) {
        packages->Init(category, resetTime);
    }
}

// Adds the configured days to the start date, which is in Unix milliseconds: with 7 days the end
// is exactly 168 hours after the start. No start date, a normal player or a limit of 0 days or
// less gives no end, which IsOpen takes as closed.
std::optional<DateTime> UserPackages::EndTime() {
    const auto& player = MyPlayerData().Get<SubPlayerData_GameInfo>();
    const UserType type = player.UserType();
    if (player.UserTypeStartDate() <= 0 || type == UserType::Normal) return std::nullopt;
    const int32_t days = Tables().Get_ConfigInt(type == UserType::New ? ConfigId::NewUserPackageLimitTime
                                                                      : ConfigId::ReturnUserPackageLimitTime);
    if (days <= 0) return std::nullopt;
    return DateTime::FromUnixMilliseconds(player.UserTypeStartDate()) + TimeSpan::FromDays(days);
}

bool UserPackages::IsOpen(UserType type, eHotTime hotTime) {
    if (MyPlayerData().Get<SubPlayerData_GameInfo>().UserType() != type) return false;
    if (!MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(hotTime)) return false;
    const std::optional<DateTime> end = EndTime();
    // The end itself is excluded: at that very moment the offer is closed.
    return end && JTimer::Instance()->Get_UTCNow() < *end;
}

// Tests neither the user type nor the end time, so it doesn't replace IsOpen.
bool UserPackages::HasAnyLeft(eHotTime hotTime) {
    const DataHotTimeItem* offer = MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(hotTime);
    if (!offer) return false;
    const eProductCategory category = CompGUIPopEventPackage::CategoryOf(offer->data);
    return !MyPlayerData().Get<SubPlayerData_Shop>().GetItemList(category).empty();
}

void UserPackages::Show(UserType type) {
    const bool isNew = type == UserType::New;
    const eHotTime hotTime = isNew ? eHotTime::NewUserPackage : eHotTime::ReturUserPackage;
    if (!IsOpen(type, hotTime)) return;
    ShowPackages(isNew ? JPopupEnum::PopEventPackage_NewUser : JPopupEnum::PopEventPackage_ReturnUser, hotTime,
                 EndTime().value_or(JTimer::Instance()->GetNextMondayFivePM()));
}

void UserPackages::ShowEvent() {
    ShowPackages(JPopupEnum::PopEventPackage, eHotTime::EventPackage, JTimer::Instance()->GetNextMondayFivePM());
}
