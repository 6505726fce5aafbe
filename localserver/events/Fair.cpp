// The winter fair: its hub, and the tree that a group of players trims together.

#include "localserver/events/Fair.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/data/tables/events/SubTable_EventSchedule.h"
#include "client/data/tables/events/SubTable_SymbolPassReward.h"
#include "client/data/tables/events/SubTable_SymbolRankReward.h"
#include "engine/values/Numbers.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

// Keeps a player's baubles through a season of the tree and answers the fair's screens.
// HangBaubles raises the score in TreeLedger, Gathering::Board sets it beside the scores of the
// group, and the sum of that board decides which gauge steps PostSteps mails. When the season's
// number changes, TreeLedger::CatchUp settles the old season from the same board before it clears
// the counters. PostRankPrize also pays the places of the hunt and the festival.
constexpr int32_t kSettlingStatus = 2;
constexpr double kFullGroup = 30;  // a smaller one wins smaller prizes

struct TreeLedger {
    SeasonScore baubles;
    int64_t day = 0;
    int32_t hungToday = 0;
    bool hasSeen = false;   // in this season
    int32_t stepsPaid = 0;  // of the gauge, likewise

    void CatchUp(Account& account);
    FIELDS(TreeLedger, baubles, day, hungToday, hasSeen, stepsPaid);
};
LEDGER(TreeLedger);

// The count holds only together with its day: one left over from an earlier day reads as 0, so
// nothing has to reset it when the day turns.
int32_t HungToday(const Account& account) {
    const TreeLedger& tree = account.Of<TreeLedger>();
    return tree.day == account.Today().number ? tree.hungToday : 0;
}

constexpr Gathering kBaubles{
    "baubles", 10, 70, [](const Account& player) -> const SeasonScore& { return player.Of<TreeLedger>().baubles; }};

/// For each step of the gauge that the group has reached, once.
void PostSteps(Account& account, int64_t eventId, int64_t groupScore) {
    // The highest step paid so far. It moves up inside the loop, so the rows must come in rising
    // order, or a higher one would shut out those below it. With 2 paid and a score that covers
    // steps 3 and 4, two mails go out and it ends at 4; the same score sends nothing again.
    int32_t& paid = account.Of<TreeLedger>().stepsPaid;
    for (const auto& step : account.Tables().Get<SubTable_SymbolPassReward>()) {
        if (step.eventId != eventId || step.step <= paid || step.needPoint > groupScore) continue;
        account.Post(MailType::TreeStep, {account.Reward(step.itemId, step.rewardCount)});
        paid = step.step;
    }
}

void TreeLedger::CatchUp(Account& account) {
    // Names a season even between two fairs or while the event is closed, so the old one is
    // settled without waiting for the next to start.
    const EventSeason season = SeasonFrom(*account.realm, EventItemType::TREE, account.realm->Now());
    const std::string now = PrintValue(season.period.number);
    if (baubles.season == now) return;
    // Both flags describe the old season, so they are read before Enter and before hasSeen is
    // cleared.
    const bool hasHung = baubles.score > 0;
    const bool isOfGroup = hasHung || hasSeen;
    baubles.Enter(
        now,
        [&](std::string_view id) -> Realm::SeasonEnd {
            const auto last = SeasonOfFair(account, id);
            if (!last || !isOfGroup) return {};
            const auto board = kBaubles.Board(account, *last);
            // stepsPaid still holds the old season's count here. Cleared any earlier, it would let
            // the steps he already has go out again.
            PostSteps(account, season.event.eventId, SumOf(board));
            // Who only looked at the tree gets the steps of the group, but no place in the
            // ranking.
            return hasHung ? EndsOf(board).ValueOr(account.user.uid) : Realm::SeasonEnd();
        },
        [](int64_t) { return 0; });
    hasSeen = false;
    stepsPaid = 0;
    // Taking the rank out leaves 0 behind, so its prize is posted once.
    if (const int64_t rank = std::exchange(baubles.previousRank, 0)) {
        const int64_t players = baubles.previousTotal;
        // Twelve players bring 12 / 30 = 0.4 of the prizes, thirty or more the whole.
        PostRankPrize(account, MailType::TreeRank, season.event.eventId, rank, players,
                      std::min(double(players) / kFullGroup, 1.0));
    }
}

eStatus ShowFair(Account& account, const ReqCommon&, ResEventInfo& answer) {
    const Realm& realm = *account.realm;
    for (const EventItemType type : {EventItemType::TREE, EventItemType::RACE}) {
        const auto season = SeasonOf(realm, type);
        if (!season) continue;
        answer.infoList.push_back(SeasonInfoOf(*season, realm.Now()));
        if (type != EventItemType::TREE) continue;
        const auto board = kBaubles.Board(account, season->period);
        answer.treeMyRank = RankOn(board, account.user.uid);
    }
    answer.treeEarnEventItemCount = HungToday(account);
    return eStatus::Success;
}
ANSWERS(EventInfo, ShowFair);

eStatus ShowTree(Account& account, const ReqPassEventInfo&, ResTreeEventInfo& answer) {
    const auto season = SeasonOf(*account.realm, EventItemType::TREE);
    if (!season) return eStatus::NotOpen;
    const auto board = kBaubles.Board(account, season->period);
    answer.groupScore = int32_t(SumOf(board));
    // Looking is enough to belong to the group: CatchUp then pays him the steps it reached after
    // his last visit, even if he hung nothing.
    account.Of<TreeLedger>().hasSeen = true;
    PostSteps(account, season->event.eventId, answer.groupScore);
    TellGroup(board, account.user.uid, answer);
    answer.eventInfo = SeasonInfoOf(*season, account.realm->Now());
    return eStatus::Success;
}
ANSWERS(EventTreeInfo, ShowTree);

}  // namespace

std::vector<RankingUserInfo> Gathering::Board(const Account& account, const Period& season) const {
    const Realm& realm = *account.realm;
    // Stops growing at the season's end, so a board drawn up later for the settlement has the
    // final scores. The season must have begun, or the days are negative.
    const double days = (std::min(realm.Now(), season.end) - season.start).TotalDays();
    const std::string id = PrintValue(season.number);
    const auto scoreOfPlayer = [&](const Account& player) { return scoreOf(player).In(id).value_or(0); };
    const auto scoreOfRival = [&](const Person& rival) {
        // The draw is keyed by name, rival and season, not by the time, so his zeal holds while
        // the days add up. A draw of 0.5 between 10 and 70 is 40 a day, which makes 100 after two
        // and a half days.
        Dice dice = realm.Dice(name, rival.card.uid + season.number);
        const double zeal = leastOfRivals + (mostOfRivals - leastOfRivals) * dice.NextDouble();
        return int64_t(zeal * days);
    };
    return BoardOfGroup(
        account,
        {.kind = name, .season = season, .scoreOf = scoreOfPlayer, .rivalsPace = 0, .rivalsStart = scoreOfRival});
}

std::optional<Period> SeasonOfFair(const Account& account, std::string_view id) {
    // Text that is not a number is looked up as 0. Without a row there is no season, and CatchUp
    // then settles nothing.
    const auto* season = account.Tables().Get<SubTable_EventSchedule>().Get_Item(ParseNumber<int64_t>(id).value_or(0));
    return season ? std::optional(ScheduledSeason(*season)) : std::nullopt;
}

EventSeasonInfo SeasonInfoOf(const EventSeason& season, DateTime now) {
    EventSeasonInfo info{season.event};
    info.seasonId = season.period.number;
    info.seasonStartTime = season.event.startTime;
    info.seasonEndTime = season.event.endTime;
    info.groupId = 1;
    info.seasonStatus = season.IsSettling(now) ? kSettlingStatus : 1;
    return info;
}

EventRaceRankerInfo RankerOf(const RankingUserInfo& place) { return {place.uid, double(place.score), RankOf(place)}; }

void PostRankPrize(Account& account, MailType type, int64_t eventId, int64_t rank, int64_t players, double share) {
    const auto* band = account.Tables().Get<SubTable_SymbolRankReward>().Get_ItemByRank(int32_t(eventId), rank);
    if (!band) return;
    std::vector<ItemInfo> prizes;
    for (const ItemInfo& prize : band->GetRewards()) {
        // Fractions are cut off, and what falls to 0 is left out: at a share of 0.4 a prize of 5
        // becomes 2, and a single one is dropped.
        const auto count = int64_t(double(prize.cnt) * share);
        if (count > 0) prizes.push_back(account.Reward(prize.itemId, count));
    }
    account.PostForPlace(type, rank, players, prizes);
}

void HangBaubles(Account& account, int32_t spins) {
    if (!account.IsOpenContent(ContentId::GameEvent)) return;
    const auto season = SeasonOf(*account.realm, EventItemType::TREE);
    if (!season || season->IsSettling(account.realm->Now())) return;
    // Must be read before the day is written below, or an old count would pass for today's.
    const int32_t before = HungToday(account);
    const int32_t limit = account.Tables().Get_ConfigInt(ConfigId::ChristmasTreeCoinDailyLimit);
    // With a limit of 30 and 28 already hung, five spins bring 2. At the limit this is 0 or less,
    // and nothing is written.
    const int32_t hung = std::min(spins, limit - before);
    if (hung <= 0) return;
    Gains gains;
    account.Grant(AssetId::Asset_ChristmasTreeCoin, hung, gains);
    TreeLedger& tree = account.Of<TreeLedger>();
    tree.day = account.Today().number;
    tree.hungToday = before + hung;
    // Coins and score rise by the same amount, and the check for settling above keeps the score
    // still in the last ten minutes.
    tree.baubles.score += hung;
}
