// The guardians of the lairs, and the giant of the season.

#include "localserver/battles/Bosses.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/tables/battles/SubTable_DailyBossAttribute.h"
#include "client/data/tables/battles/SubTable_DealBoss.h"
#include "client/data/tables/battles/SubTable_RankRange.h"
#include "client/data/tables/battles/SubTable_RankingSeason.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/net/commands/RankingCommands.h"
#include "engine/values/Numbers.h"
#include "localserver/battles/Fights.h"
#include "localserver/battles/Reach.h"
#include "localserver/people/Boards.h"
#include "localserver/people/Climbers.h"
#include "localserver/people/Friends.h"
#include "localserver/people/People.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr char kRewardsOfGiant[] = "DealBossRankRange";
constexpr size_t kHelpersInLair = 1, kHelpersOfGiant = 3;
constexpr double kGrowthOfDamage = 3.3;  // a team does to the giant about this power of the stage it is made for

// Lairs

/// The lair of that element is open today, wherever on earth he is.
bool IsOpenToday(const Account& account, std::string_view worldId) {
    const auto* lair = account.Tables().Get<SubTable_DailyBossAttribute>().Get_Item(WorldId::GetAttributeId(worldId));
    const DateTime now = account.realm->Now();
    // The offsets are the two ends of the world's time zones and the middle. On a Monday at 11:00
    // UTC it is still Sunday at -12 and already Tuesday at +14, so the lairs of all three days are
    // open.
    return lair && std::ranges::any_of(std::array{-12, 0, 14},
                                       [&](int32_t zone) { return lair->IsEnableDay(now.AddHours(zone).Weekday()); });
}

/// A key is used up only by a victory.
eStatus EnterLair(Account& account, const ReqClanBeginGame& request, ResBeginStage& answer) {
    if (!account.IsOpenContent(ContentId::DailyBoss) || !IsOpenToday(account, request.mode)) return eStatus::NotOpen;
    if (account.Count(AssetId::Asset_DailyBossTicket) < 1) return Lacks(AssetId::Asset_DailyBossTicket, answer);
    // The number of stages beaten is also the index of the next one. With 3 beaten, indexes 0 to 3
    // may be entered, which are the old ones again and one new.
    const int32_t next = account.user.gameInfo.clearStagesInfo.ValueOr(request.mode);
    return request.index >= 0 && request.index <= next ? eStatus::Success : eStatus::NotMatchStageIdx;
}

// A defeat succeeds without changing anything. For a victory all checks come before the key is
// taken, and the key before helpers and reward, so that a refused result neither costs nor gives
// anything.
eStatus LeaveLair(Account& account, const FightReport& report, ResFinishStage& answer) {
    if (!report.success) return eStatus::Success;
    const auto& stages = account.Tables().Get<SubTable_StageTable>();
    const auto* lair = stages.Get_Stage(report.mode, report.index);
    if (!lair) return eStatus::NotExistTable;
    // The claimed victory counts only if the player's team, with at most one helper, is within
    // reach of the power that the stage recommends.
    if (!Reach(account, report.helperUids, kHelpersInLair).IsWon(lair->recommendedPower)) return eStatus::InvalidState;
    if (!PayForFight(account, AssetId::Asset_DailyBossTicket)) return Lacks(AssetId::Asset_DailyBossTicket, answer);
    Borrow(account, report.helperUids, kHelpersInLair);
    answer.rewardAssets = account.Grant(lair->clearReward.assetID, lair->clearReward.value).items;
    int32_t& next = account.user.gameInfo.clearStagesInfo[report.mode];
    // Only the victory over the newest stage opens another. Beating index 2 again when 5 is next
    // leaves 5.
    if (report.index == next) ++next;
    account.Did(Deed::DailyDungeonClear);
    return eStatus::Success;
}
FIGHTS(DailyBoss, EnterLair, LeaveLair);

/// The hardest that he has beaten, once more for each key.
eStatus SweepLair(Account& account, const ReqSkipDailyBoss& request, ResSkipDealBoss& answer) {
    // With 3 stages beaten, the hardest of them has index 2.
    const int32_t beaten = account.user.gameInfo.clearStagesInfo.ValueOr(request.worldId);
    const auto* lair = account.Tables().Get<SubTable_StageTable>().Get_Stage(request.worldId, beaten - 1);
    // The client names the world, so its mode is checked here. Otherwise the stages of another
    // mode could be swept for lair keys.
    if (WorldId::GetModeId(request.worldId) != ModeId::DailyBoss || beaten < 1 || !lair) return eStatus::NotYet;
    // The count multiplies both the price and the reward, so it must be at least 1 before either
    // is worked out.
    if (request.count < 1) return eStatus::BadRequest;
    if (!IsOpenToday(account, request.worldId)) return eStatus::NotOpen;
    if (!PayForSweep(account, ModeId::DailyBoss, AssetId::Asset_DailyBossTicket, request.count))
        return Lacks(AssetId::Asset_DailyBossTicket, answer);
    // Widened before the multiplication, so that a large count does not overflow 32 bits.
    answer.rewardAssets =
        account.Grant(lair->clearReward.assetID, int64_t{lair->clearReward.value} * request.count).items;
    account.Did(Deed::DailyDungeonClear, request.count);
    return eStatus::Success;
}
ANSWERS(SkipDailyBoss, SweepLair);

// The giant

struct GiantLedger {
    SeasonScore score;
    int32_t phase = -1;            // the best of the season; -1 for none
    std::vector<int64_t> helpers;  // who lent him dragons for his best score

    void CatchUp(Account& account);
    FIELDS(GiantLedger, score, phase, helpers);
};
LEDGER(GiantLedger);

const SubTableItem_RankingSeason* SeasonIn(const Realm& realm) {
    return realm.Tables().Get<SubTable_RankingSeason>().GetCurrentSeasonData(
        TimeOfSeason<SubTable_RankingSeason>(realm));
}
const SubTableItem_RankingSeason* SeasonNow(const Account& account) { return SeasonIn(*account.realm); }

// The season is given by its id and need not be the current one, because the same board serves to
// settle a season that is over. A season that the tables lack has an empty board.
std::vector<RankingUserInfo> BoardOfGiant(const Realm& realm, std::string_view seasonId) {
    const auto* season = realm.Tables().Get<SubTable_RankingSeason>().GetSeasonData(seasonId);
    if (!season) return {};
    return Board(realm, {.kind = "giant",
                         .season = PeriodOf(*season),
                         .scoreOf = [&](const Account& player) { return player.Of<GiantLedger>().score.In(seasonId); },
                         .rivalsGrowth = kGrowthOfDamage,
                         .rivalsFirst = kFirstFight});
}

// Tells the shared ranking code which season runs now, which one a player's score belongs to, and
// how a season has ended for everyone. An empty id stands for no season.
constexpr Ranking kGiant{
    "giant",
    [](const Realm& realm) {
        const auto* season = SeasonIn(realm);
        return season ? std::string(season->id) : "";
    },
    [](const Account& player) { return player.Of<GiantLedger>().score.season; },
    [](const Realm& realm, std::string_view season) { return EndsOf(BoardOfGiant(realm, season)); }};

// Only the ranking is settled here. The player's own score moves on later, in EnterSeasonOfGiant,
// when he next fights, sweeps or looks at the board.
void GiantLedger::CatchUp(Account& account) { kGiant.Settle(*account.realm); }

// Must run before the ledger is read or written for the current season, since until then it may
// still hold the last one. It does nothing between seasons or when he is already in this one, so
// it can be called again freely.
void EnterSeasonOfGiant(Account& account) {
    const auto* season = SeasonNow(account);
    GiantLedger& ledger = account.Of<GiantLedger>();
    if (!season || ledger.score.season == season->id) return;
    // Phase and helpers are not part of the score that enters the season, so they have to be
    // cleared by hand.
    ledger.phase = -1;
    ledger.helpers.clear();
    ledger.score.Enter(season->id, [&](std::string_view) { return kGiant.EndFor(account); }, [](int64_t) { return 0; });
}

/// He is paid by how often it has fallen.
std::vector<ItemInfo> PayForGiant(Account& account, int32_t phase, int32_t times) {
    const auto& lives = account.Tables().Get<SubTable_DealBoss>();
    const auto* stage =
        account.Tables().Get<SubTable_StageTable>().Get_Stage(WorldId::DealBoss, SeasonNow(account)->dealBosdId);
    const auto* life = lives.Get_Item(phase);
    if (!stage || !life) throw TableError("The giant has no reward");
    account.Did(Deed::DealBossDungeonClear, times);
    return account.Grant(stage->clearReward.assetID, int64_t{life->rewardValue} * times).items;
}

/// A ticket is used up only by a result that counts.
eStatus ChallengeGiant(Account& account, const ReqClanBeginGame&, ResBeginStage& answer) {
    if (!account.IsOpenContent(ContentId::DealBoss) || !SeasonNow(account)) return eStatus::NotOpen;
    if (MustWaitForNext<SubTable_RankingSeason>(account, WorldId::DealBoss)) return eStatus::NotYet;
    return account.Count(AssetId::Asset_DealBossTicket) < 1 ? Lacks(AssetId::Asset_DealBossTicket, answer)
                                                            : eStatus::Success;
}

eStatus LeaveGiant(Account& account, const FightReport& report, ResFinishStage& answer) {
    // Comes first because PayForGiant needs a season, and by then the ticket would be gone.
    if (!SeasonNow(account)) return eStatus::NotOpen;
    if (!PayForFight(account, AssetId::Asset_DealBossTicket)) return Lacks(AssetId::Asset_DealBossTicket, answer);
    // Before the scores are compared, or this fight would have to beat the best of last season.
    EnterSeasonOfGiant(account);
    GiantLedger& ledger = account.Of<GiantLedger>();
    const Reach reach(account, report.helperUids, kHelpersOfGiant);
    Borrow(account, report.helperUids, kHelpersOfGiant);
    // A reported score counts only up to the most damage that the team and its helpers can do: 900
    // reported with 700 in reach is 700.
    const int64_t score = std::min(report.score.ToInt64(), reach.MostDamage());
    // An equal score keeps the earlier helpers. The list is cut to three, as many as Reach and
    // Borrow take into account.
    if (score > ledger.score.score) {
        ledger.score.score = score;
        ledger.helpers = report.helperUids;
        ledger.helpers.resize(std::min(ledger.helpers.size(), kHelpersOfGiant));
    }
    const int32_t phase = reach.LastLife<SubTable_DealBoss>(report.phase);
    // Kept for later sweeps, which pay by the best phase of the season. This fight is paid by its
    // own phase, even if that is lower.
    ledger.phase = std::max(ledger.phase, phase);
    account.user.gameInfo.clearStagesInfo[WorldId::DealBoss] = 1;  // he knows the giant
    answer.rewardAssets = PayForGiant(account, phase, 1);
    return eStatus::Success;
}
FIGHTS(DealBoss, ChallengeGiant, LeaveGiant);

eStatus SweepGiant(Account& account, const ReqSkipDealBoss& request, ResSkipDealBoss& answer) {
    // A new season sets the phase back to -1, so he must fight once in it before he can sweep.
    // Between seasons the old phase stays, and the test for a season below refuses him.
    EnterSeasonOfGiant(account);
    const int32_t phase = account.Of<GiantLedger>().phase;
    if (phase < 0 || !SeasonNow(account)) return eStatus::NotYet;
    if (request.count < 1) return eStatus::BadRequest;
    if (!PayForSweep(account, ModeId::DealBoss, AssetId::Asset_DealBossTicket, request.count))
        return Lacks(AssetId::Asset_DealBossTicket, answer);
    answer.rewardAssets = PayForGiant(account, phase, request.count);
    return eStatus::Success;
}
ANSWERS(SkipDealBoss, SweepGiant);

/// The first visit of a season pays for the place in the last one.
eStatus RankGiantSlayers(Account& account, const ReqRanking& request, ResRankingBasic& answer) {
    // The same request also asks for the boards of the climbed modes, which are answered
    // elsewhere.
    if (IsClimbed(request.mode)) return RankClimbers(account, request, answer);
    // Has to come before the board is drawn, since the season in the score chooses which board
    // that is.
    EnterSeasonOfGiant(account);
    SeasonScore& score = account.Of<GiantLedger>().score;
    const auto board = BoardOfGiant(*account.realm, score.season);
    TellBoard(board, account.user.uid, request.start, request.end, answer);
    // Without a score this season he is told of no place of his own.
    if (score.score == 0) answer.myRankingInfo.reset();
    // A rank of 0 means that there is nothing to pay for, and the answer holds the board alone.
    const int64_t rank = TellLastSeason(account, score, answer);
    if (rank == 0) return eStatus::Success;

    const auto* rewards = account.Tables().Get<SubTable_RankRange>().Get_Item(kRewardsOfGiant);
    // The row depends on his rank and on how many were ranked with him. A season that he ended
    // with a score of 0 earns nothing.
    const auto* row =
        rewards && score.previousScore > 0 ? rewards->Get_SatisfiedRow(rank, score.previousTotal) : nullptr;
    if (!row) return eStatus::Success;
    Gains gains;
    account.Grant(row->itemId, row->itemValue, gains);
    if (row->clanAssetValue > 0) account.Grant(row->clanAssetId, row->clanAssetValue, gains);
    answer.rewardAssets = std::move(gains.items);
    return eStatus::Success;
}
ANSWERS(RankingCurrentSeasonList, RankGiantSlayers);

}  // namespace

std::vector<HelperFriendInfo> HelpersAgainstGiant(const Account& player) {
    std::vector<HelperFriendInfo> helpers;
    for (const Person& person : FindPeople(*player.realm, player.Of<GiantLedger>().helpers)) {
        // Someone who has no dragon to show is left out, so the list can be shorter than the
        // helpers in the ledger.
        auto dragon = HelperFor(player, person);
        if (dragon) helpers.push_back({person.card.nick, person.card.uid, false, false, std::move(dragon)});
    }
    return helpers;
}
