// What a client asks while it merely runs.

#include "client/net/commands/AccountCommands.h"
#include "client/net/commands/StatusCommands.h"
#include "localserver/account/Login.h"
#include "localserver/events/Attendance.h"
#include "localserver/people/Applicants.h"
#include "localserver/people/ChatLogs.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Friends.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Calendar.h"
#include "localserver/shop/Offers.h"
#include "localserver/shop/Shop.h"

namespace {

eStatus BeginDay(Account& account, const ReqDailyReset&, ResDailyChanged& answer) {
    answer.pruchaseHistory = PurchaseHistory(account);
    answer.attendance = AttendanceOf(account);
    answer.weeklyPackage = WeeklyOffers(account);
    // Yesterday's research is in force now.
    const auto clan = FindClan(*account.realm, account.profile.clanId);
    if (clan) answer.clanSkillInfo = SkillsOf(*account.realm, *clan);
    return eStatus::Success;
}
ANSWERS(DailyChanged, BeginDay);

/// Whatever tells others who he was. His dragons stay, since others may be about to meet them.
void Forget(Account& account) {
    account.profile.nick = account.user.nick = NameOfNobody(account);
    account.profile.country = account.profile.profileUrl = "";
    account.profile.attackComment = account.profile.goldComment = account.profile.eggComment = "";
    account.chat = {};
    account.mails.clear();
    account.plunderLogs.clear();
}

/// The publisher's player starts anew with his next login.
eStatus LeaveTheGame(Account& account, const ReqDeleteAccount&, ResBasic&) {
    LeaveClan(account);
    DropApplications(account);
    LeaveFriends(account);
    ForgetLinesOf(*account.realm, account.user.uid);
    Forget(account);
    account.formerPlayerId = std::exchange(account.user.playerid, 0);
    return eStatus::Success;
}
ANSWERS(DeleteAccount, LeaveTheGame);

eStatus SetAlarm(Account& account, const ReqSetAlarm& request, ResBasic&) {
    account.alarms[request.type] = request.isOn;
    return eStatus::Success;
}
ANSWERS(SetAlarm, SetAlarm);

/// The client asks for a review while the count that it is told is below four. He is asked four times at most, and not
/// within a week after he has refused.
struct ReviewLedger {
    int32_t refusals = 0;
    int64_t refusedAt = 0;  // 0: he may be asked, or has gone to write one

    void CatchUp(Account& account) {
        account.KeepWithin(0, refusedAt);
        if (refusedAt == 0 || account.Now() < refusedAt + 7 * kDay) return;
        account.user.gameInfo.reviewCount = refusals;
        refusedAt = 0;
    }
    FIELDS(ReviewLedger, refusals, refusedAt);
};
LEDGER(ReviewLedger);

eStatus CountReview(Account& account, const ReqReview& request, ResUpdateBasic&) {
    constexpr int32_t kAsksNoMore = 4;
    account.user.gameInfo.reviewCount = kAsksNoMore;
    auto& own = account.Of<ReviewLedger>();
    own.refusedAt = request.like ? 0 : account.Now();
    own.refusals += request.like ? 0 : 1;
    return eStatus::Success;
}
ANSWERS(Review, CountReview);

}  // namespace
