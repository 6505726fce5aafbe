// What a client asks while it merely runs.

#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "localserver/account/Login.h"
#include "localserver/events/Attendance.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Friends.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Calendar.h"
#include "localserver/shop/Offers.h"
#include "localserver/shop/Shop.h"

static eStatus BeginDay(Account& account, const ReqDailyReset&, ResDailyChanged& answer) {
    answer.pruchaseHistory = PurchaseHistory(account);
    answer.attendance = AttendanceOf(account);
    answer.weeklyPackage = WeeklyOffers(account);
    // Yesterday's research is in force now.
    const auto clan = FindClan(*account.realm, account.profile.clanId);
    if (clan) answer.clanSkillInfo = SkillsOf(*account.realm, *clan);
    return eStatus::Success;
}
ANSWERS(DailyChanged, BeginDay);

/// The publisher's player starts anew with his next login. What others keep of this one goes on to name him.
static eStatus LeaveTheGame(Account& account, const ReqDeleteAccount&, ResBasic&) {
    constexpr int64_t kLivesADay = 10;
    if (FormerLivesOf(*account.realm, account.user.playerid, account.Now() - kDay) >= kLivesADay)
        return eStatus::ExceedLimit;
    LeaveClan(account);
    DropApplications(account);
    LeaveFriends(account);
    account.formerPlayerId = std::exchange(account.user.playerid, 0);
    return eStatus::Success;
}
ANSWERS(DeleteAccount, LeaveTheGame);

static eStatus SetAlarm(Account& account, const ReqSetAlarm& request, ResBasic&) {
    account.alarms[request.type] = request.isOn;
    return eStatus::Success;
}
ANSWERS(SetAlarm, SetAlarm);

/// The client stops asking for a review after the fourth time, or as soon as he has gone to write one.
static eStatus CountReview(Account& account, const ReqReview& request, ResUpdateBasic&) {
    constexpr int32_t kMostTimes = 4;
    account.user.gameInfo.reviewCount += request.like ? kMostTimes : 1;
    return eStatus::Success;
}
ANSWERS(Review, CountReview);
