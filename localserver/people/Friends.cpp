/*
 * Keeps for each account a ledger of friends, open requests, gifts and lent dragons, and answers
 * the friend commands from it. CatchUp first settles what time has brought: answers, the day's
 * gifts of rivals, the first requests. A command then changes the ledger, and Answer describes its
 * whole state anew. Between two players each change is written on both sides, so that a friendship
 * stands in both ledgers and a request that has arrived is in asked on one side and in requests on
 * the other. Rivals have no account and so no ledger: for them the player's side and the clock
 * must do.
 */
#include "localserver/people/Friends.h"

#include <algorithm>
#include <ranges>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/rows.h"
#include "client/data/tables/dragons/Stat.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/people/SubTable_FriendLevel.h"
#include "client/data/tables/people/SubTable_Invite.h"
#include "client/net/commands/DeckCommands.h"
#include "client/net/commands/FriendCommands.h"
#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"
#include "localserver/people/People.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr int64_t kReflection = 10'000;  // milliseconds after which a rival accepts
// Counted from the time in asked, which RefuseOne sets anew, so the day begins with the refusal
// and not with the request.
constexpr int64_t kRefusalLasts = kDay;
// The last of these limits both how many a player may have asked and how many requests may wait
// for him.
constexpr size_t kRecommended = 5, kFirstRequests = 2, kMostRequests = 100;

// Each side keeps its own, so the points of two friends may differ: they grow with a gift sent and
// with a gift received. A day of 0 stands for no gift yet.
struct Friendship {
    int32_t points = 0;
    int64_t sentOn = 0, receivedOn = 0;  // the numbers of the last days with a gift
    FIELDS(Friendship, points, sentOn, receivedOn);
};

struct FriendLedger {
    OrderedMap<int64_t, Friendship> friends;  // by uid, as all below
    OrderedMap<int64_t, Friendship> former;   // those of today with whom he has exchanged gifts
    OrderedMap<int64_t, int64_t> asked;       // and when, or when they turned him away
    std::vector<int64_t> requests;            // from others
    int32_t invited = 0;                      // newcomers
    int64_t inviter = 0;                      // who has yet to be thanked for this player
    int64_t helpedOn = 0;                     // the number of the last day on which his dragon has helped others
    int32_t helped = 0;                       // how many on that day
    int64_t borrowedOn = 0;                   // the number of the last day on which others have lent him dragons
    std::vector<int64_t> lenders;             // on that day
    bool hasMet = false;                      // the first two rivals

    // A list from another day counts as empty, so nothing has to clear it at midnight.
    std::vector<int64_t> LendersOn(int64_t day) const { return day == borrowedOn ? lenders : std::vector<int64_t>(); }
    void CatchUp(Account& account);
    // The gift dot stays lit as long as one friend has had nothing today. A friend who is dropped
    // and added again on the same day doesn't light it, because Add brings sentOn back.
    void Tell(const Account& account, ResUpdateBasic& answer) const {
        const int64_t today = account.Today().number;
        (*answer.redDotInfo)["FriendAccept"] = !requests.empty();
        (*answer.redDotInfo)["FriendGift"] =
            std::ranges::any_of(friends, [=](const auto& one) { return one.second.sentOn != today; });
    }
    FIELDS(FriendLedger, friends, former, asked, requests, invited, helpedOn, helped, borrowedOn, lenders, hasMet,
           inviter);
};
LEDGER(FriendLedger);

int32_t MostFriends(const Account& account) { return account.Tables().Get_ConfigInt(ConfigId::MaxFriendCount); }

bool IsFull(const Account& account) { return std::ssize(account.Of<FriendLedger>().friends) >= MostFriends(account); }

// Looks into the ledger of the account that was asked; uid is the one who asks.
bool IsAskedBy(const Account& account, int64_t uid) {
    return std::ranges::count(account.Of<FriendLedger>().requests, uid) > 0;
}

/// Whether both have room for one more friend.
eStatus RoomFor(const Account& account, int64_t uid) {
    // Nobody is found for a rival, who therefore has room without end. The player's own limit is
    // tested first, so that is what he hears when both are full.
    const Account* other = account.realm->accounts.Look(uid);
    if (IsFull(account)) return eStatus::FriendLimitReached;
    return other && IsFull(*other) ? eStatus::TargetLimitReached : eStatus::Success;
}

/// Who was a friend before begins anew, but with no second gift on that day.
void Add(FriendLedger& own, int64_t uid) {
    // For somebody who isn't in former, ValueOr gives zeros. Points are left out on purpose: they
    // start again at 0, while the two days come back.
    const Friendship former = own.former.ValueOr(uid);
    own.friends.Add(uid, {.sentOn = former.sentOn, .receivedOn = former.receivedOn});
    own.asked.Remove(uid);
    std::erase(own.requests, uid);
}

void Drop(FriendLedger& own, int64_t uid) {
    // Copied before the entry goes, as the pointer leads into it. Without the copy, dropping and
    // adding a friend would allow a second gift on the same day. Nothing happens when they were no
    // friends.
    if (const Friendship* friendship = own.friends.Find(uid)) own.former[uid] = *friendship;
    own.friends.Remove(uid);
}

/// Both sides, of which a rival has none to keep.
void Befriend(Account& account, int64_t uid) {
    Add(account.Of<FriendLedger>(), uid);
    if (Account* other = account.realm->accounts.Find(uid)) Add(other->Of<FriendLedger>(), account.user.uid);
}

/// The highest that so many points reach.
const SubTableItem_FriendLevel& LevelOf(const Account& account, int32_t points) {
    // The last row that fits wins, so the rows must stand by rising needPoint. If they began at 0,
    // 10 and 30, 12 points would reach the second. Whoever has too few for all rows gets the
    // first, so the table must have one.
    const auto& levels = account.Tables().Get<SubTable_FriendLevel>();
    const SubTableItem_FriendLevel* reached = &*levels.begin();
    for (const auto& level : levels) {
        if (level.needPoint <= points) reached = &level;
    }
    return *reached;
}

void PostSpins(Account& account, const MailInfo& letter, int32_t spins) {
    const auto* ticket = account.Tables().Get_AssetSubTableItem(AssetId::Asset_SlotTicket);
    // Nothing is mailed for 0 spins, or when the tables know no such ticket.
    if (spins > 0 && ticket) account.Post(letter, {{ticket->itemId, spins}});
}

int64_t GiftsOf(const FriendLedger& own, int64_t today) {
    // Former friends count as well: else a player at his limit could drop those who have given and
    // take on others who haven't yet.
    const auto isOfToday = [=](const auto& one) { return one.second.receivedOn == today; };
    return std::ranges::count_if(own.friends, isOfToday) + std::ranges::count_if(own.former, isOfToday);
}

/// By mail, the more the better they know each other. Changing friends brings no more gifts a day than keeping them.
void Receive(Account& account, int64_t from, int64_t today) {
    FriendLedger& own = account.Of<FriendLedger>();
    // Counted before this gift is entered. With a limit of 50 and 49 gifts so far, this one still
    // brings a mail; entered first, it would count itself and be refused.
    const bool hasHadAll = GiftsOf(own, today) >= MostFriends(account);
    // The sender must already be a friend here, since the brackets would otherwise make an entry
    // for him.
    Friendship& friendship = own.friends[from];
    // Entered even if no mail follows, so that a rival isn't met again on each later call of that
    // day.
    friendship.receivedOn = today;
    if (hasHadAll) return;
    const auto sender = FindPerson(*account.realm, from);
    if (!sender) return;
    // The point is added before the level is looked up, so a gift that reaches a new level is
    // already paid by it.
    PostSpins(account,
              {.typeId = int32_t(MailType::Letter),
               .title = fmt::format("{}\t{}", StringId::Str_UI_MailTitle_FriendNamed, sender->card.nick),
               .msg = StringId::Str_UI_MailDesc_FriendNamed},
              LevelOf(account, ++friendship.points).sendItemIdCount);
}

/// So many friends have borrowed the dragon that he lends.
void Lend(Account& account, int32_t friends, int64_t today) {
    FriendLedger& own = account.Of<FriendLedger>();
    const int32_t before = own.helpedOn == today ? own.helped : 0;
    // Only what is left of the day's limit counts: with a limit of 50 and 48 already helped, 5
    // more bring 2 spins. On a new day the count starts from 0, as helpedOn no longer matches.
    friends = std::min(friends, MostFriends(account) - before);
    if (friends <= 0 || account.profile.helperDragonId.empty()) return;
    own.helped = before + friends;
    own.helpedOn = today;
    PostSpins(account, {.typeId = int32_t(MailType::Helper)}, friends);
}

/// The nearest, without those whom he has blocked or who are left out.
std::vector<Person> Strangers(const Account& account, const std::vector<int64_t>& leftOut = {}) {
    const FriendLedger& own = account.Of<FriendLedger>();
    // Needs an account that is in the realm, as the result is used without a test.
    const int32_t stars = FindPerson(*account.realm, account.user.uid)->stars;
    std::vector<Neighbour> others;
    for (const Person& person : Everybody(*account.realm)) {
        const int64_t uid = person.card.uid;
        const bool isKnown = uid == account.user.uid || own.friends.Contains(uid) || own.asked.Contains(uid) ||
                             std::ranges::count(own.requests, uid) > 0;
        const bool isLeftOut = HasBlocked(account, uid) || std::ranges::count(leftOut, uid) > 0;
        if (!isKnown && !isLeftOut) others.push_back({uid, std::abs(person.stars - stars)});
    }
    std::vector<int64_t> uids;
    // Everybody gives cards without a place on the board, so only the uids go on, and FindPeople
    // writes the cards of the few who are left, nearest first.
    for (const Neighbour& other : Nearest(*account.realm, std::move(others), kRecommended)) uids.push_back(other.uid);
    return FindPeople(*account.realm, uids);
}

void ThankInviter(const Account& account) {
    if (account.Of<FriendLedger>().inviter == 0) return;
    Realm& realm = *account.realm;
    Account& newcomer = *realm.accounts.Find(account.user.uid);  // so that both are written
    // The inviter is set to 0 as he is read, so he is thanked once, and nobody looks for him again
    // if he is gone.
    if (Account* inviter = realm.accounts.Find(std::exchange(newcomer.Of<FriendLedger>().inviter, 0)))
        CountInvited(*inviter);
}

/// Rivals accept after a while. Whom a player has turned away may ask him again after a day.
void HearAnswers(Account& account) {
    FriendLedger& own = account.Of<FriendLedger>();
    const Realm& realm = *account.realm;
    // Both lists are gathered first, because removing or befriending changes the map that the loop
    // goes through.
    std::vector<int64_t> accepted, refused;
    for (auto& [uid, time] : own.asked) {
        account.KeepWithin(0, time);
        const Account* other = realm.accounts.Look(uid);
        // Without an account it is a rival, who needs only time. A player has to accept by
        // himself, so his silence never makes a friend.
        if (!other && account.Now() >= time + kReflection) accepted.push_back(uid);
        // As long as the request still waits with the other, it stays open, however old. If it
        // isn't there, he has refused it or it never reached him because of a block; both look the
        // same to the one who asked.
        if (other && account.Now() >= time + kRefusalLasts && !IsAskedBy(*other, account.user.uid))
            refused.push_back(uid);
    }
    for (const int64_t uid : refused) own.asked.Remove(uid);
    for (const int64_t uid : accepted) {
        // The rest stay in asked and become friends at a later call, once there is room.
        if (IsFull(account)) break;
        IsThere(realm, uid) ? Befriend(account, uid) : void(own.asked.Remove(uid));
    }
}

void ForgetFormerFriends(FriendLedger& own, int64_t today) {
    std::vector<int64_t> forgotten;
    for (const auto& [uid, friendship] : own.former) {
        // After the day of the last gift an entry has no more use, since its days would no longer
        // match today when Add copies them.
        if (friendship.sentOn != today && friendship.receivedOn != today) forgotten.push_back(uid);
    }
    for (const int64_t uid : forgotten) own.former.Remove(uid);
}

/// Each sends a gift and borrows his dragon, once a day.
void MeetRivalsAmongFriends(Account& account, int64_t today) {
    int32_t borrowers = 0;
    for (const auto& [uid, friendship] : account.Of<FriendLedger>().friends) {
        // Players are passed over, as their gifts come through SendGifts. The day in receivedOn
        // keeps a rival from giving twice.
        if (account.realm->accounts.Look(uid) || friendship.receivedOn == today) continue;
        // This changes the entry in hand but adds none, so the loop over the same map stays valid.
        Receive(account, uid, today);
        ++borrowers;
    }
    Lend(account, borrowers, today);
}

/// Two ask him, once.
void MeetFirstRivals(Account& account) {
    FriendLedger& own = account.Of<FriendLedger>();
    // Set before anybody is looked for, so it isn't tried again even if fewer than two rivals turn
    // up.
    if (std::exchange(own.hasMet, true)) return;
    // Of the five strangers at most two are players, as Nearest sees to, so three rivals are left
    // to choose from if there are enough of them.
    for (const Person& person : Strangers(account)) {
        if (person.rival && own.requests.size() < kFirstRequests) own.requests.push_back(person.card.uid);
    }
}

void FriendLedger::CatchUp(Account& account) {
    const bool isMet = account.IsOpenContent(ContentId::Social);  // others call at his nest
    if (isMet) ThankInviter(account);
    // Before the gifts, so that a rival who accepts now already gives today.
    HearAnswers(account);
    const int64_t today = account.Today().number;
    ForgetFormerFriends(*this, today);
    MeetRivalsAmongFriends(account, today);
    if (isMet) MeetFirstRivals(account);
}

std::vector<FriendInfo> Describe(const Account& account, const std::vector<int64_t>& uids) {
    const int64_t today = account.Today().number;
    std::vector<FriendInfo> infos;
    for (const int64_t uid : uids) {
        const auto person = FindPerson(*account.realm, uid);
        // Who can't be found is left out, so the result may be shorter than the list of uids. The
        // order stays.
        if (!person) continue;
        const Friendship* known = account.Of<FriendLedger>().friends.Find(uid);
        Profile card = person->card;
        card.score = person->stars;
        card.state = NameOf(StateOf(account, uid));
        // Only a friend has points and a gift to show; all others get 0 and no mark.
        infos.push_back({card.nick, uid, known && known->sentOn == today, "", card, known ? known->points : 0});
    }
    return infos;
}

void Answer(const Account& account, ResFriendInfo& answer) {
    const FriendLedger& own = account.Of<FriendLedger>();
    const Period today = account.Today();
    std::vector<int64_t> friends, strangers;
    for (const auto& [uid, friendship] : own.friends) {
        friends.push_back(uid);
        if (friendship.sentOn == today.number) answer.sendList.push_back(uid);
        answer.friendShip.push_back({uid, LevelOf(account, friendship.points).lv, friendship.points});
    }
    for (const Person& person : Strangers(account)) strangers.push_back(person.card.uid);
    answer.friendList = Describe(account, friends);
    answer.acceptFriendList = Describe(account, {own.requests.rbegin(), own.requests.rend()});  // the latest first
    answer.recommendFriend = Describe(account, strangers);
    answer.inviteCnt = own.invited;
    answer.receiveHelperRewardCnt = own.helpedOn == today.number ? own.helped : 0;
    // In seconds until the day ends, when the next gifts may be sent.
    answer.remainTime = int64_t((today.end - account.realm->Now()).TotalSeconds());
}

eStatus ListFriends(Account& account, const ReqCommon&, ResFriendInfo& answer) {
    Answer(account, answer);
    return eStatus::Success;
}
ANSWERS(FrendInfo, ListFriends);

/// Who is turned away isn't told, and can't ask again before a day has passed.
eStatus RefuseOne(Account& account, int64_t uid) {
    // Only a request that was really there starts the day of waiting. Otherwise refusing somebody
    // who never asked would put an entry into his asked.
    const bool hasAsked = std::erase(account.Of<FriendLedger>().requests, uid) > 0;
    if (Account* other = hasAsked ? account.realm->accounts.Find(uid) : nullptr)
        other->Of<FriendLedger>().asked[account.user.uid] = account.Now();
    return eStatus::Success;
}

/// Also on a screen that is older than their friendship.
eStatus AcceptOne(Account& account, int64_t uid) {
    if (account.Of<FriendLedger>().friends.Contains(uid)) return eStatus::Success;
    if (!IsAskedBy(account, uid)) return eStatus::NotExistUser;
    // When there is no room the request stays in the list, so it can be accepted later.
    if (const eStatus room = RoomFor(account, uid); room != eStatus::Success) return room;
    Befriend(account, uid);
    account.Did(Deed::AcceptFriend);
    return eStatus::Success;
}

/// For the next one. The oldest request goes, and may be made again.
void MakeRoom(Account& account) {
    // There must be at least one. New requests go to the end, so the oldest is in front.
    std::vector<int64_t>& requests = account.Of<FriendLedger>().requests;
    if (Account* other = account.realm->accounts.Find(requests.front()))
        other->Of<FriendLedger>().asked.Remove(account.user.uid);
    requests.erase(requests.begin());
}

/// Whom the other has blocked asks in vain.
eStatus AskOne(Account& account, int64_t uid) {
    FriendLedger& own = account.Of<FriendLedger>();
    if (uid == account.user.uid || !IsThere(*account.realm, uid)) return eStatus::NotExistUser;
    // When each asks the other, the second request is an acceptance and they are friends at once.
    if (IsAskedBy(account, uid)) return AcceptOne(account, uid);
    if (own.friends.Contains(uid) || own.asked.Contains(uid)) return eStatus::AlreadyProcessed;
    if (const eStatus room = RoomFor(account, uid); room != eStatus::Success) return room;
    if (own.asked.size() >= kMostRequests) return eStatus::ExceedLimit;
    Account* other = account.realm->accounts.Find(uid);
    // A block keeps the request from the other's list, but below it is noted in asked all the
    // same, so the one who asks gets the same answer as ever.
    if (other && !HasBlocked(*other, account.user.uid)) {
        std::vector<int64_t>& requests = other->Of<FriendLedger>().requests;
        if (requests.size() >= kMostRequests) MakeRoom(*other);
        requests.push_back(account.user.uid);
    }
    // From this moment a rival takes ten seconds to accept.
    own.asked[uid] = account.Now();
    return eStatus::Success;
}

/// Also one who has dropped him first.
eStatus DropOne(Account& account, int64_t uid) {
    Drop(account.Of<FriendLedger>(), uid);
    if (Account* other = account.realm->accounts.Find(uid)) Drop(other->Of<FriendLedger>(), account.user.uid);
    return eStatus::Success;
}

/// Once a day to each friend; 0 is for all of them.
eStatus SendGifts(Account& account, int64_t target) {
    const int64_t today = account.Today().number;
    auto& friends = account.Of<FriendLedger>().friends;
    if (target != 0 && !friends.Contains(target)) return eStatus::NotExistUser;
    bool hasSent = false;
    for (auto& [uid, friendship] : friends) {
        // Friends who have had their gift are skipped without an error, so a gift to all reaches
        // those still left.
        if ((target != 0 && uid != target) || friendship.sentOn == today) continue;
        friendship.sentOn = today;
        ++friendship.points;
        hasSent = true;
        // A rival has no ledger in which to receive it; for him only the sender's points grow.
        if (Account* other = account.realm->accounts.Find(uid)) Receive(*other, account.user.uid, today);
    }
    // Nothing sent means that all have had theirs, or, when the gift was for all, that there are
    // no friends.
    return hasSent ? eStatus::Success : eStatus::GreetLimitReached;
}

/// Each of these answers how he stands with all of them then.
template <eStatus (*kAct)(Account&, int64_t uid)>
eStatus ActOn(Account& account, const ReqRequestFriend& request, ResFriendInfo& answer) {
    const eStatus status = kAct(account, request.targetUid);
    // Also after a refusal, so that an outdated screen is put right, and after the act, so that
    // its effect is in the answer.
    Answer(account, answer);
    return status;
}
ANSWERS(RequestFriend, ActOn<AskOne>);
ANSWERS(Accept, ActOn<AcceptOne>);
ANSWERS(Refuse, ActOn<RefuseOne>);
ANSWERS(Delete, ActOn<DropOne>);
ANSWERS(SendKey, ActOn<SendGifts>);

eStatus AskFriends(Account& account, const ReqRequestFriendList& request, ResFriendInfo& answer) {
    if (IsFull(account)) return eStatus::FriendLimitReached;
    // What becomes of each request is not told one by one; those that can't be made are passed
    // over and the others go on.
    for (const int64_t uid : request.targetUids) AskOne(account, uid);
    Answer(account, answer);
    return eStatus::Success;
}
ANSWERS(RequestFriendList, AskFriends);

eStatus FindFriend(Account& account, const ReqFindFriend& request, ResFriendInfo& answer) {
    const int64_t uid = UidOf(request.code);
    // The test must come first: Describe leaves out whoever is not there, and front() needs one
    // entry. An unknown code succeeds with nobody found.
    if (IsThere(*account.realm, uid)) answer.findFriend = Describe(account, {uid}).front();
    return eStatus::Success;
}
ANSWERS(Find, FindFriend);

/// The dragons that friends and a few others lend. Those of other strangers take the place of those that have helped,
/// so that nobody is ever without.
eStatus ListHelpers(Account& account, const ReqCommon&, ResHelperFriends& answer) {
    const std::vector<int64_t> lenders = account.Of<FriendLedger>().LendersOn(account.Today().number);
    const auto add = [&](const Person& person, bool isStranger, std::vector<HelperFriendInfo>& list) {
        const bool hasHelped = std::ranges::count(lenders, person.card.uid) > 0;
        // Who has no dragon to lend isn't listed.
        if (auto dragon = HelperFor(account, person)) {
            list.push_back({person.card.nick, person.card.uid, hasHelped, isStranger, std::move(dragon)});
        }
    };
    for (const auto& [uid, friendship] : account.Of<FriendLedger>().friends) {
        if (const auto person = FindPerson(*account.realm, uid)) add(*person, false, answer.friendList);
    }
    for (const Person& person : Strangers(account, lenders)) add(person, true, answer.recommandFriendList);
    return eStatus::Success;
}
ANSWERS(HelperFriendList, ListHelpers);

}  // namespace

eProfileState StateOf(const Account& account, int64_t uid) {
    const FriendLedger& own = account.Of<FriendLedger>();
    if (uid == account.user.uid) return eProfileState::Mine;
    if (own.friends.Contains(uid)) return eProfileState::Friend;
    // Before the test of asked, so if both have asked, the player is offered to accept.
    if (IsAskedBy(account, uid)) return eProfileState::Accept;
    if (own.asked.Contains(uid)) return eProfileState::Request;
    return IsFull(account) ? eProfileState::FriendMax : eProfileState::Default;
}

/// An F and the uid, also that of a rival.
int64_t UidOf(std::string_view friendCode) {
    int64_t uid = 0;
    // Typed as " f123 ", it becomes F123 and gives 123. Without the F the uid stays 0.
    const std::string code = ToUpper(Trim(friendCode));
    if (code.starts_with('F')) ParseValue(std::string_view(code).substr(1), uid);
    return uid;
}

std::vector<int64_t> FriendsOf(const Account& account) {
    std::vector<int64_t> uids;
    for (const auto& [uid, friendship] : account.Of<FriendLedger>().friends) uids.push_back(uid);
    return uids;
}

std::optional<NetDataCharacter> HelperFor(const Account& account, const Person& person) {
    std::optional<NetDataCharacter> dragon = HelperOf(*account.realm, person);
    if (!dragon) return dragon;
    // First brought down to what the borrower can have, then the penalty is taken from that. The
    // other way round, a very strong dragon could lose the penalty in the fitting.
    FitTo(account, *dragon);
    // A stranger has no entry and counts with 0 points, so he holds back as much as a friend who
    // has only begun.
    const Friendship friendship = account.Of<FriendLedger>().friends.ValueOr(person.card.uid);
    const float share = 1 - LevelOf(account, friendship.points).helperPenalty / 100;
    dragon->stats = Stat::FromList(dragon->stats, Stat::Zero).Merge(share).ToStat();
    return dragon;
}

void Borrow(Account& account, const std::vector<int64_t>& uids, size_t most) {
    FriendLedger& own = account.Of<FriendLedger>();
    const int64_t today = account.Today().number;
    // Before borrowedOn changes: LendersOn compares with it, and would otherwise pass yesterday's
    // lenders off as today's.
    own.lenders = own.LendersOn(today);
    own.borrowedOn = today;
    // The limit is on the uids given, not on those newly entered: of 7, 7 and 8 with a limit of 2,
    // only 7 is entered.
    for (const int64_t uid : uids | std::views::take(most)) {
        if (std::ranges::count(own.lenders, uid) > 0) continue;
        own.lenders.push_back(uid);
        // Strangers are entered as well, so that they aren't offered again today, but only a
        // friend with an account is thanked.
        Account* lender = own.friends.Contains(uid) ? account.realm->accounts.Find(uid) : nullptr;
        if (lender) Lend(*lender, 1, today);
    }
}

void LeaveFriends(Account& account) {
    // Taken out whole, so the loops below run over a copy that nothing else changes, and the
    // account is left with an empty ledger.
    const FriendLedger left = std::exchange(account.Of<FriendLedger>(), {});
    const auto tell = [&](int64_t uid, const auto& forget) {
        if (Account* other = account.realm->accounts.Find(uid)) forget(other->Of<FriendLedger>());
    };
    // Drop keeps the other's record of today's gifts, so a friend who leaves still counts towards
    // that player's daily limit.
    for (const auto& [uid, friendship] : left.friends)
        tell(uid, [&](FriendLedger& other) { Drop(other, account.user.uid); });
    for (const auto& [uid, time] : left.asked)
        tell(uid, [&](FriendLedger& other) { std::erase(other.requests, account.user.uid); });
    for (const int64_t uid : left.requests)
        tell(uid, [&](FriendLedger& other) { other.asked.Remove(account.user.uid); });
}

void ComeInvitedBy(Account& newcomer, int64_t inviter) { newcomer.Of<FriendLedger>().inviter = inviter; }

void CountInvited(Account& inviter) {
    const int32_t invited = ++inviter.Of<FriendLedger>().invited;
    for (const auto& step : inviter.Tables().Get<SubTable_Invite>()) {
        // The count rises by one at a time, so it meets each step exactly once. With steps at 1, 3
        // and 5, the third newcomer brings only the reward of the second step.
        if (step.needInviteCount == invited)
            inviter.Post(MailType::FriendInvite, {inviter.Reward(step.itemid, step.itemCount)});
    }
}
