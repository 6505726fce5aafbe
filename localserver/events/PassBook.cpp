/*
 * Turns table rows and a player's book into the steps, missions and prizes of a pass, and hands
 * those prizes out. PassView only reads: it finds the season, loads steps and products for the id,
 * and derives states from points, taken bits and purchases. Pass adds a writable pointer to the
 * same book, so what it marks shows at once in the view's answers. CatchUp settles ended days,
 * weeks and seasons before it stamps the books with the present ones. Closed books of event passes
 * are kept for payments that arrive late.
 */
#include "localserver/events/PassBook.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/EventId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_events.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/rows.h"
#include "client/data/tables/events/SubTable_DragonPass.h"
#include "client/data/tables/events/SubTable_EventList.h"
#include "client/data/tables/events/SubTable_EventPass.h"
#include "client/data/tables/events/SubTable_EventPassInfo.h"
#include "client/data/tables/events/SubTable_EventPassReward.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/net/commands/PassCommands.h"
#include "localserver/events/Events.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"
#include "localserver/shop/Shop.h"

namespace {

constexpr int64_t kPaymentTakes = 60'000;  // milliseconds: whoever pays later has seen the next season

struct PassLedger {
    OrderedMap<int64_t, PassBook> books;   // by pass
    OrderedMap<int64_t, PassBook> closed;  // the last season of each event pass, for receipts that come late
    int64_t lastVisit = 0;

    void CatchUp(Account& account) {
        // Settling has to come before OpenBooks, which overwrites start and end with the present
        // season. The other way round an ended season would no longer be seen as over, and its
        // points would run on into the next. The exchange hands over the previous visit while it
        // stores this one.
        Pass::Settle(account, DateTime::FromUnixMilliseconds(std::exchange(lastVisit, account.Now())));
        Pass::OpenBooks(account);
    }
    FIELDS(PassLedger, books, closed, lastVisit);
};
LEDGER(PassLedger);

Period SeasonOf(const PassBook& book) {
    return {0, DateTime::FromUnixMilliseconds(book.start), DateTime::FromUnixMilliseconds(book.end)};
}

/// Those for newcomers and for who has come back last as long as he is one.
std::optional<Period> SeasonOfOwn(const Account& account, eHotTime kind) {
    const auto open = OpenHotTimes(account);
    const HotTimeEventInfo* own = open.Find(int64_t(kind));
    if (!own) return std::nullopt;
    // The start is counted back from the end, so IsBought accepts purchases from the last
    // kDaysOfWelcome days before it.
    const DateTime end = DateTime::FromUnixMilliseconds(own->end);
    return Period{1, end.AddDays(-kDaysOfWelcome), end};
}

std::optional<Period> SeasonOfPass(const Account& account, int64_t id) {
    const DateTime now = account.realm->Now();
    // There is a month at any time, so the dragon pass has a season whenever it is asked for, and
    // callers may rely on that.
    if (id == kDragonPass) return PeriodOf(Every::Month, now);
    if (id == kSingleEventPass) {
        const auto season = SeasonOf(*account.realm, EventItemType::PASS);
        return season ? std::optional(season->period) : std::nullopt;
    }
    if (id == EventId::PassForNewUsers) return SeasonOfOwn(account, eHotTime::NewUserPackage);
    if (id == EventId::PassForReturningUsers) return SeasonOfOwn(account, eHotTime::ReturUserPackage);
    const auto* row = account.Tables().Get<SubTable_EventPassInfo>().Get_Item(int32_t(id));
    if (!row) return std::nullopt;
    const Period season{1, DateTime::FromUnixMilliseconds(row->startTime),
                        DateTime::FromUnixMilliseconds(row->endTime)};
    return season.Contains(now) ? std::optional(season) : std::nullopt;
}

/// The menu has a door to the dragon pass, and its list of events says what opens each other one.
bool IsShownTo(const Account& account, int64_t id) {
    if (id == kDragonPass) return account.IsOpenContent(ContentId::DragonPass);
    const auto* row =
        account.Tables().Get<SubTable_EventList>().Get_ItemByEvent(SubTableItem_EventList::kPass, int32_t(id));
    return account.IsOpenContent(row ? row->conditionContent : ContentId::GameEvent);
}

/// Those of a week turn on Sunday.
Period PeriodOfMissions(ePassMissionType kind, DateTime time) {
    if (kind != ePassMissionType::Weekly) return PeriodOf(Every::Day, time);
    // The calendar's week starts on Monday, so the time moves a day ahead and the result a day
    // back. A Sunday is looked up as the Monday after it: it gets the number of that week, and the
    // period starts on this Sunday.
    const Period week = PeriodOf(Every::Week, time.AddDays(1));
    return {week.number, week.start.AddDays(-1), week.end.AddDays(-1)};
}

int64_t ProductOf(const Account& account, eProductCategory category) {
    const auto* row = account.Tables().Get<SubTable_Product>().Get_ItemByCategory(category);
    return row ? row->id : 0;
}

}  // namespace

// The rules

PassView::PassView(const Account& account, int64_t id, const Period& season, const PassBook& book)
    : _account(&account), _id(id), _season(season), _book(&book) {
    if (id == kDragonPass) {
        ReadDragonPass();
    } else if (id == kSingleEventPass) {
        ReadEventPass();
    } else {
        ReadOneOfMany();
    }
}

/// The groups of its steps take turns.
void PassView::ReadDragonPass() {
    const auto& rows = _account->Tables().Get<SubTable_DragonPass>();
    int32_t groups = 1;
    for (const auto& row : rows) groups = std::max(groups, row.group);
    const int64_t month = PeriodOf(Every::Month, _season.start).number;
    // With 4 groups, month number 10 gives 10 % 4 + 1 = 3, number 11 gives 4, and number 12 gives
    // 1 again. The month is that of the season's start and not of now, so a season settled after
    // its end still gets its own steps.
    _group = int32_t(month % groups) + 1;
    for (const auto& row : rows) {
        if (row.group != _group) continue;
        _steps.push_back({row.requirePoint,
                          {{{row.normalReward, row.normalRewardCount}, {row.premiumReward, row.premiumRewardCount}}},
                          row.costType,
                          row.cost});
    }
    // Each group has its own, but a receipt may come only when the next season has begun. Then it opens that one.
    for (const auto& row : _account->Tables().Get<SubTable_Product>()) {
        // Only the first list is filled. The second stays empty, so IsBought answers false for
        // track 2.
        if (row.category == eProductCategory::dragonpass) _products[0].push_back(row.id);
    }
}

void PassView::ReadEventPass() {
    _name = StringId::Str_UI_PassSeason_Title;
    for (const auto& row : _account->Tables().Get<SubTable_EventPass>()) _steps.push_back(row.Step());
    _products = {
        {{ProductOf(*_account, eProductCategory::eventpass0)}, {ProductOf(*_account, eProductCategory::eventpass1)}}};
}

void PassView::ReadOneOfMany() {
    const auto* pass = _account->Tables().Get<SubTable_EventPassInfo>().Get_Item(int32_t(_id));
    // A book may be settled when the table has no row for it. Without steps OpenSteps is 0, and
    // CollectOpen finds nothing.
    if (!pass) return;
    _group = pass->group;
    _name = pass->passName;
    _products = {{{pass->product_id_pass1}, {pass->product_id_pass2}}};
    for (const auto& row : _account->Tables().Get<SubTable_EventPassReward>()) {
        if (row.group == _group) _steps.push_back(row.Step());
    }
}

std::optional<PassView> PassView::Find(const Account& account, int64_t id) {
    // For a player who has no book yet, so that reading creates none. It is static because the
    // view keeps a pointer to it.
    static const PassBook kEmpty;
    // Whether the pass is shown to him is not asked here, unlike in Pass::Find. HasPrize and
    // HasMissionPrize ask it themselves.
    const auto season = SeasonOfPass(account, id);
    if (!season) return std::nullopt;
    const PassBook* book = account.Of<PassLedger>().books.Find(id);
    return PassView(account, id, *season, book ? *book : kEmpty);
}

std::optional<Pass> Pass::Find(Account& account, int64_t id) {
    const auto season = SeasonOfPass(account, id);
    if (!season || !IsShownTo(account, id)) return std::nullopt;
    // Creates the book on first use, and writes the season anew each time. An ended season must
    // have been settled before, or its points and taken steps would count for this one.
    PassBook& book = account.Of<PassLedger>().books[id];
    book.start = season->start.UnixMilliseconds();
    book.end = season->end.UnixMilliseconds();
    return Pass(account, id, *season, book);
}

void Pass::Settle(Account& account, DateTime lastVisit) {
    // Within one day no period of missions has ended, so books whose season still runs can be
    // skipped.
    const bool isNewDay = !account.Today().Contains(lastVisit);
    Unclaimed missions;
    for (auto& [id, book] : account.Of<PassLedger>().books) {
        const bool isOver = book.end <= account.Now();
        if (book.end == 0 || (!isOver && !isNewDay)) continue;
        // Built from the times in the book, as Find would give the present season or none.
        Pass pass(account, id, SeasonOf(book), book);
        // Missions go first, because their points may open further steps for CollectOpen below.
        pass.SettleMissions(lastVisit, missions);
        if (!isOver) continue;
        pass.Send(pass.LetterOfSteps(), pass.CollectOpen());
        // Copied after CollectOpen has set its bits, so SendLate finds only what was not sent
        // here. The dragon pass needs no copy, as a late receipt opens the season that is then
        // running.
        if (id != kDragonPass) account.Of<PassLedger>().closed[id] = book;
        book = {.missions = std::move(book.missions)};  // a week goes on when the month turns
    }
    for (const auto& [type, prizes] : missions) account.Post(type, SummedByItem(prizes));
}

void Pass::SendLate(Account& account) {
    for (auto& [id, book] : account.Of<PassLedger>().closed) {
        // IsBought only asks whether the last purchase came after the start of the old season, so
        // a payment for a newer one would count as well. The test below shuts that out. A season
        // that ended at 12:00:00 is looked at until just before 12:01:00; a newcomer's or
        // returning player's pass, as long as no new one is open to him.
        const bool isOwn = id == EventId::PassForNewUsers || id == EventId::PassForReturningUsers;
        // He has come back once more, and has paid for this week; or for the next season, which this opens in any case.
        if (isOwn ? SeasonOfPass(account, id).has_value() : account.Now() >= book.end + kPaymentTakes) continue;
        Pass pass(account, id, SeasonOf(book), book);
        pass.Send(pass.LetterOfSteps(), pass.CollectOpen());
    }
}

void Pass::OpenBooks(Account& account) {
    Find(account, kDragonPass);
    Find(account, kSingleEventPass);
    for (const auto& row : account.Tables().Get<SubTable_EventPassInfo>()) Find(account, row.id);
}

// The steps

/// The first is open from the start, and each other when the points of the one before are reached.
size_t PassView::OpenSteps() const {
    // Relies on rows in rising order of requirePoint. With 100, 250 and 400, and 120 points, one
    // is reached, so steps 0 and 1 are open. The last requirement opens nothing more, hence the
    // cap.
    const auto reached =
        std::ranges::count_if(_steps, [&](const PassStep& step) { return step.requirePoint <= _book->points; });
    return std::min(_steps.size(), size_t(reached) + 1);
}

bool PassView::IsTaken(size_t step, size_t track) const {
    // A value of 5 means that tracks 0 and 2 are taken: 5 >> 1 & 1 is 0, 5 >> 2 & 1 is 1.
    return (_book->taken.ValueOr(int32_t(step)) >> track & 1) != 0;
}

bool PassView::IsBought(size_t track) const {
    // Track 1 looks at the first list of products, track 2 at the second. A purchase from before
    // the season's start does not count; there is no upper bound.
    return track == 0 || std::ranges::any_of(_products[track - 1], [this](int64_t product) {
               return _account->purchases.ValueOr(product).latest >= _season.start.UnixMilliseconds();
           });
}

std::vector<int32_t> PassView::StatesOf(size_t track) const {
    std::vector<int32_t> states(_steps.size(), kClosed);
    for (size_t step = 0; step < OpenSteps(); ++step) states[step] = IsTaken(step, track) ? kTaken : kOpen;
    return states;
}

bool PassView::HasPrize(size_t track) const {
    return IsShownTo(*_account, _id) && IsBought(track) && std::ranges::count(StatesOf(track), kOpen) > 0;
}

std::vector<ItemInfo> Pass::CollectOpen() {
    std::vector<ItemInfo> prizes;
    for (size_t step = 0; step < OpenSteps(); ++step) {
        for (size_t track = 0; track < _steps[step].prizes.size(); ++track) {
            const ItemInfo& prize = _steps[step].prizes[track];
            if (prize.itemId == 0 || prize.cnt < 1 || !IsBought(track) || IsTaken(step, track)) continue;
            // IsTaken reads the same book, so a second call does not collect this prize again. The
            // returned list is then the only trace of it, and the caller must send or hand over
            // all of it.
            _own->taken[int32_t(step)] |= 1 << track;
            prizes.push_back(_owner->Reward(prize.itemId, prize.cnt));
        }
    }
    return prizes;
}

eStatus Pass::TakeStep(int32_t step, int32_t type) {
    if (type == kAllOfPass) {
        const std::vector<ItemInfo> prizes = CollectOpen();
        for (const ItemInfo& prize : prizes) Hand(prize);
        return prizes.empty() ? eStatus::NotExist : eStatus::Success;
    }
    if (step < 0 || step >= std::ssize(_steps) || type < 1 || type > 3) return eStatus::BadRequest;
    const auto index = size_t(step), track = size_t(type - 1);
    if (index >= OpenSteps() || !IsBought(track)) return eStatus::NotYet;
    if (IsTaken(index, track)) return eStatus::AlreadyProcessed;
    _own->taken[step] |= 1 << track;
    const ItemInfo& prize = _steps[index].prizes[track];
    if (prize.cnt > 0) Hand(_owner->Reward(prize.itemId, prize.cnt));
    return eStatus::Success;
}

void Pass::Send(MailType type, const std::vector<ItemInfo>& prizes) const {
    _owner->Post({.typeId = int32_t(type),
                  .title = std::string(_name),
                  .msg = _name.empty() ? "" : StringId::Str_UI_MailDesc_EventReward},
                 prizes);
}

void Pass::Hand(const ItemInfo& prize) const {
    if (NeedsMailbox(*_owner, prize)) {
        Send(LetterOfSteps(), {prize});
    } else {
        _owner->Give(prize);
    }
}

eStatus Pass::BuyStep(ResBasic& answer) {
    const size_t open = OpenSteps();
    // Also catches a pass without steps, where open is 0. Below, open is at least 1, so open - 1
    // is a valid index.
    if (open >= _steps.size()) return eStatus::AlreadyProcessed;
    if (!_owner->Pay(_steps[open].costType, _steps[open].cost)) return Lacks(_steps[open].costType, answer);
    // Adds the whole distance between two requirements and not just what is missing, so points
    // already earned carry over. With 100, 250 and 400, and 120 points, two steps are open: 250 -
    // 100 = 150 makes 270, which opens the third and leaves 20 beyond 250.
    _own->points += _steps[open - 1].requirePoint - (open > 1 ? _steps[open - 2].requirePoint : 0);
    return eStatus::Success;
}

// The missions

std::vector<QuestInfo> PassView::Missions(ePassMissionType kind) const {
    return MissionsIn(kind, PeriodOfMissions(kind, _account->realm->Now()));
}

std::vector<QuestInfo> PassView::MissionsIn(ePassMissionType kind, const Period& period) const {
    std::vector<QuestInfo> missions;
    for (const auto& row : _account->Tables().Get<SubTable_DragonPassMission>()) {
        if (row.type != kind) continue;
        // Capped at what is asked: 7 deeds where 5 are needed show as 5, and the test for equality
        // below is enough.
        const int64_t done = std::min<int64_t>(_account->Done(Deed{row.condition}, period), row.conditionCnt);
        // The book holds the number of a day or week, so a mission can be earned again in the next
        // period with nothing to clear.
        const bool isTaken = _book->missions.ValueOr(row.id) == period.number;
        const auto state = isTaken                    ? eRewardStateType::Received
                           : done == row.conditionCnt ? eRewardStateType::Completed
                                                      : eRewardStateType::NotCompleted;
        missions.push_back({row.id, int32_t(kind), int32_t(done), int32_t(state)});
    }
    return missions;
}

bool PassView::HasMissionPrize(ePassMissionType kind) const {
    constexpr auto kCompleted = int32_t(eRewardStateType::Completed);
    return IsShownTo(*_account, _id) && std::ranges::count(Missions(kind), kCompleted, &QuestInfo::rewardStatus) > 0;
}

// The mission must be an id of the table, since its row is read at once. Both callers take it from
// MissionsIn.
std::vector<ItemInfo> Pass::Conclude(int32_t mission, const Period& period) {
    _own->missions[mission] = period.number;
    const auto* row = _owner->Tables().Get<SubTable_DragonPassMission>().Get_Item(mission);
    const int32_t points = _owner->Tables().Get_AssetSubTableItem(AssetId::Asset_ChristmasPassPoint)->itemId;
    std::vector<ItemInfo> prizes;
    for (const ItemInfo& prize :
         {ItemInfo{row->firstReward, row->firstRewardCount}, ItemInfo{row->secondReward, row->secondRewardCount}}) {
        if (prize.itemId == points) {
            // Points are not handed over as an item. They move the pass on, so a mission can open
            // steps.
            _own->points += prize.cnt;
        } else if (prize.itemId != 0 && prize.cnt > 0) {
            prizes.push_back(_owner->Reward(prize.itemId, prize.cnt));
        }
    }
    return prizes;
}

eStatus Pass::TakeMission(int32_t mission, ePassMissionType kind) {
    // One period serves the list and the mark, so Conclude stores the same number that was
    // checked.
    const Period period = PeriodOfMissions(kind, _owner->realm->Now());
    const auto missions = MissionsIn(kind, period);
    const auto found = std::ranges::find(missions, mission, &QuestInfo::qid);
    if (found == missions.end()) return eStatus::NotExist;
    if (found->rewardStatus != int32_t(eRewardStateType::Completed)) return eStatus::NotYet;
    for (const ItemInfo& prize : Conclude(mission, period)) _owner->Give(prize);
    return eStatus::Success;
}

eStatus Pass::TakeAllMissions(ePassMissionType kind) {
    eStatus result = eStatus::NotExist;
    for (const QuestInfo& mission : Missions(kind)) {
        if (TakeMission(mission.qid, kind) == eStatus::Success) result = eStatus::Success;
    }
    return result;
}

void Pass::SettleMissions(DateTime lastVisit, Unclaimed& prizes) {
    using enum ePassMissionType;
    struct Letter {
        ePassMissionType kind;
        MailType type;
        bool isOfDragonPass;
    };
    constexpr Letter kLetters[] = {{Daily, MailType::DailyMission, true},
                                   {Weekly, MailType::WeeklyMission, true},
                                   {EventDaily, MailType::DailyMission, false}};
    const DateTime now = _owner->realm->Now();
    for (const auto& [kind, type, isOfDragonPass] : kLetters) {
        // The period of the last visit and not today's, so missions completed then are found and
        // marked under their own day or week.
        const Period period = PeriodOfMissions(kind, lastVisit);
        // If a month ends on a Wednesday, completed weekly missions are settled with the ended
        // season although their week goes on, and their points still count for its steps.
        const bool goesOn = period.Contains(now) && Season().Contains(now);
        if (isOfDragonPass != (Id() == kDragonPass) || goesOn) continue;
        for (const QuestInfo& mission : MissionsIn(kind, period)) {
            if (mission.rewardStatus != int32_t(eRewardStateType::Completed)) continue;
            std::ranges::copy(Conclude(mission.qid, period), std::back_inserter(prizes[type]));
        }
    }
}
