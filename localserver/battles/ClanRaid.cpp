// The clans' raid: a week of fights against their boss. A player's place is that of his best fight, and his clan has
// the points of all fights for it.

#include "localserver/battles/ClanRaid.h"

#include <algorithm>
#include <map>

#include <fmt/core.h>

#include "client/DOduradira/SharedWithServer/Define/ContentId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/data/player/battles/SubPlayerData_ClanRaid.h"
#include "client/data/tables/battles/SubTable_ClanBoss.h"
#include "client/data/tables/battles/SubTable_ClanBossClanTier.h"
#include "client/data/tables/battles/SubTable_ClanBossSoloTier.h"
#include "client/data/tables/battles/SubTable_RankingSeason.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/net/commands/ClanCommands.h"
#include "localserver/battles/Fights.h"
#include "localserver/battles/Reach.h"
#include "localserver/people/Boards.h"
#include "localserver/people/Clan.h"
#include "localserver/people/Followers.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr int32_t kFightsADay = 3;
// The lists for the client are cut to this length only after ranks are given, so a player or clan
// further down still learns its place.
constexpr int64_t kListed = 100;        // places
constexpr int64_t kFightsOfRival = 20;  // in a season
constexpr int64_t kRivalsStart = 80;
constexpr double kRivalsPace = 0.5;

// One season of one player. Season 0 means that he has not fought in it, and the parts for clans
// can add up to less than the total, because fights finished without a clan count only for
// himself.
struct RaidScore {
    int32_t season = 0;
    int64_t best = 0, total = 0;
    OrderedMap<int64_t, int64_t> forClans;  // the total's parts
    int64_t clan = 0;  // the latest with a part of it, whose reward he shares, wherever he is at the end
    FIELDS(RaidScore, season, best, total, forClans, clan);
};

struct RaidLedger {
    RaidScore now, before;                  // in the latest two seasons in which he has fought
    int64_t day = 0;                        // on which the latest fight has begun
    int32_t fights = 0;                     // on that day
    std::optional<ClanRaidInfoDto> result;  // how a season has ended for him, until he has heard it

    const RaidScore& In(int32_t season) const {
        // Static, so that the reference returned for a season he did not fight in stays valid.
        // Such a season reads as all zeros.
        static const RaidScore kNone;
        return now.season == season ? now : before.season == season ? before : kNone;
    }
    void CatchUp(Account& account);
    FIELDS(RaidLedger, now, before, day, fights, result);
};
LEDGER(RaidLedger);

// The row's end is moved on by the counting time, so the raid still exists while results are
// counted. Settlement gives back the row's own end, after which no fight may begin.
struct Season : Period {
    explicit Season(const SubTableItem_RankingSeason& row) : Period(PeriodOf(row)) { end = end.AddSeconds(kCounting); }
    int32_t Id() const { return int32_t(number); }
    DateTime Settlement() const { return end.AddSeconds(-kCounting); }
};

std::optional<Season> RaidNow(const Realm& realm) {
    const auto* row =
        realm.Tables().Get<SubTable_RankingSeason>().GetCurrentSeasonData(TimeOfSeason<SubTable_RankingSeason>(realm));
    return row ? std::optional<Season>(*row) : std::nullopt;
}

// The places

struct Standings {
    std::vector<RankingUserInfo> players;
    std::vector<ClanRankerInfoDto> clans;

    // A clan that is not listed, and also clan 0, gives a blank entry, so callers need no test of
    // their own.
    ClanRankerInfoDto Of(int64_t clanId) const {
        const auto clan = std::ranges::find(clans, clanId, &ClanRankerInfoDto::clanId);
        return clan != clans.end() ? *clan : ClanRankerInfoDto();
    }
};

/// What players have won for each clan, also for one that they have left.
std::map<int64_t, BigInt> PointsOfPlayers(const Realm& realm, const Season& season) {
    std::map<int64_t, BigInt> points;
    for (const auto& [uid, player] : realm.accounts) {
        for (const auto& [clan, part] : player.Of<RaidLedger>().In(season.Id()).forClans) points[clan] += part;
    }
    return points;
}

/// He has one in each part of the season, at a moment of his own, so that no clan leaps while nobody fights; and the
/// first at once.
int64_t FightsOfRival(const Season& season, double moment, DateTime until) {
    // Tested first because the lower bound of 1 below would otherwise give a fight to a time
    // before the season.
    if (until <= season.start) return 0;
    const double gone = (until - season.start).TotalSeconds() / (season.end - season.start).TotalSeconds();
    // The moment, a fraction below 1, shifts when each whole number is reached. Halfway through,
    // 20 * 0.5 + 0.7 gives 10 fights, and the next comes when the share gone is 0.515. The share
    // is capped at 1, so the count stops at 20.
    return std::max<int64_t>(int64_t(kFightsOfRival * std::min(gone, 1.0) + moment), 1);
}

/// What its raiders have won for it: players, and rivals while they were there.
int64_t PointsOf(const Realm& realm, const Clan& clan, const Season& season, const std::vector<RankingUserInfo>& board,
                 BigInt points) {
    const int64_t now = realm.Now().UnixMilliseconds();
    for (const Clan::Stay& stay : StaysIn(clan)) {
        // Rolled by rival and season and not by clan, so he keeps one moment wherever he goes, and
        // a move neither loses a fight nor counts it twice.
        const double moment = realm.Dice(fmt::format("raid/moment/{}", stay.rival), season.number).NextDouble();
        const auto fightsBy = [&](int64_t time) {
            return FightsOfRival(season, moment, DateTime::FromUnixMilliseconds(time));
        };
        const int64_t last = stay.until != 0 ? stay.until : now;
        const int64_t first = std::min(stay.since, last);  // the clock may have been set back
        // A rival without a place on the board adds nothing. The numbers are multiplied as BigInt
        // and narrowed only at the end.
        if (const RankingUserInfo* place = PlaceOf(board, stay.rival))
            points += BigInt(fightsBy(last) - fightsBy(first)) * place->score;
    }
    return points.ToInt64();
}

/// Also those that their last member has left, if players have raided for them: nobody's fights are undone.
std::vector<Clan> ClansWhoRaid(const Realm& realm, const std::map<int64_t, BigInt>& ofPlayers) {
    std::vector<Clan> clans = AllClans(realm);
    for (const auto& [id, clan] : realm.clans) {
        // A leader of 0 marks a clan that nobody is in any more.
        if (clan.info.leaderUid == 0 && ofPlayers.contains(id)) clans.push_back(clan);
    }
    return clans;
}

/// Also those who have lost their clan since.
std::set<int64_t> RivalsWhoRaid(const std::vector<Clan>& clans, const Season& season) {
    std::set<int64_t> rivals;
    for (const Clan& clan : clans) {
        for (const Clan::Stay& stay : StaysIn(clan)) {
            // A stay that ended by the start of the season has no fights in it. An until of 0
            // means that he is still there.
            if (stay.until == 0 || stay.until > season.start.UnixMilliseconds()) rivals.insert(stay.rival);
        }
    }
    return rivals;
}

// The order is fixed by what each step needs: the players' points show which clans raid, the clans
// show which rivals do, the board gives those rivals scores, and only then can the clans' points
// be summed. All is worked out anew at each call, so one result should be reused where several
// places are wanted.
Standings StandingsIn(const Realm& realm, const Season& season) {
    auto ofPlayers = PointsOfPlayers(realm, season);
    const std::vector<Clan> clans = ClansWhoRaid(realm, ofPlayers);
    const auto bestOf = [&](const Account& player) {
        const int64_t best = player.Of<RaidLedger>().In(season.Id()).best;
        // Without a value the player is not on the board, so who has only fights of 0 points has
        // no place.
        return best > 0 ? std::optional(best) : std::nullopt;
    };
    // The set is built once, when the lambda is made, and not again for each rival.
    const auto startOf = [raiders = RivalsWhoRaid(clans, season)](const Person& rival) {
        return raiders.contains(rival.card.uid) ? std::optional(kRivalsStart) : std::nullopt;
    };
    Standings standings{.players = Board(realm, {.kind = "raid",
                                                 .season = season,
                                                 .scoreOf = bestOf,
                                                 .rivalsPace = kRivalsPace,
                                                 .rivalsFirst = kFirstFight,
                                                 .rivalsStart = startOf})};
    for (const Clan& clan : clans) {
        // The brackets add a 0 for a clan without points from players. That is harmless only
        // because ClansWhoRaid has already looked at which entries exist.
        const int64_t points = PointsOf(realm, clan, season, standings.players, ofPlayers[clan.info.clanId]);
        const auto id = int32_t(clan.info.clanId);
        if (points > 0) standings.clans.push_back({0, points, id, clan.info.name, clan.info.emblem});
    }
    // Most points first, and of equals the lower clan id. This leaves no ties, so the order is the
    // same each time and every clan has a place of its own.
    std::ranges::sort(standings.clans, {},
                      [](const ClanRankerInfoDto& clan) { return std::pair(-clan.score, clan.clanId); });
    int32_t place = 0;
    for (ClanRankerInfoDto& clan : standings.clans) clan.rank = ++place;
    return standings;
}

// The end of a season

std::vector<ItemInfo> Send(Account& player, MailType type, const std::vector<ItemInfo>& rewards) {
    std::vector<ItemInfo> sent;
    for (const ItemInfo& reward : rewards) sent.push_back(player.Reward(reward.itemId, reward.cnt));
    player.Post(type, sent);
    return sent;
}

// Adds to the players' places how the clan that each one shares in has ended. That is the clan
// noted in his score, not the one he is in now, and who did not fight gets blank values.
Realm::SeasonEnds EndsOfRaid(const Realm& realm, std::string_view seasonId) {
    const auto* row = realm.Tables().Get<SubTable_RankingSeason>().GetSeasonData(seasonId);
    if (!row) return {};
    const Season season(*row);
    const Standings standings = StandingsIn(realm, season);
    Realm::SeasonEnds ends = EndsOf(standings.players);
    for (const auto& [uid, player] : realm.accounts) {
        const ClanRankerInfoDto clan = standings.Of(player.Of<RaidLedger>().In(season.Id()).clan);
        ends[uid].clanRank = clan.rank;
        ends[uid].clanScore = clan.score;
    }
    return ends;
}

// The raid numbers its seasons while the shared ranking code names them by text, so the numbers
// are turned into strings here, with an empty one for season 0 or none.
constexpr Ranking kRaid{"raid",
                        [](const Realm& realm) {
                            const auto season = RaidNow(realm);
                            return season ? std::to_string(season->Id()) : "";
                        },
                        [](const Account& player) {
                            const int32_t season = player.Of<RaidLedger>().now.season;
                            return season != 0 ? std::to_string(season) : "";
                        },
                        EndsOfRaid};

// The player's own reward follows his best fight and not his total, which is only reported. The
// clan's reward follows its points and rank at the end.
ClanRaidInfoDto PayFor(Account& player, const RaidScore& score, const Realm::SeasonEnd& end) {
    ClanRaidInfoDto result{.prevClanRank = int32_t(end.clanRank),
                           .prevMyRank = int32_t(end.rank),
                           .prevClanScore = end.clanScore,
                           .prevMyScore = score.total,
                           .prevMyBestScore = score.best,
                           .isPrevSeasonInfoFlag = true};
    const auto& tiers = player.Tables().Get<SubTable_ClanBossSoloTier>();
    if (const auto* tier = tiers.FindSoloTierWithLowestFallback(score.best))
        result.userReward = Send(player, MailType::RaidPlayer, tier->Rewards());
    const auto& clanTiers = player.Tables().Get<SubTable_ClanBossClanTier>();
    const auto* clanTier =
        clanTiers.FindClanTierWithNeedRankDemotionAndLowestFallback(end.clanScore, result.prevClanRank);
    // Being in the clan is not enough: he must have won points for the very clan whose reward this
    // is, and a fight of 0 does not count.
    const bool hasHelped = end.clanScore > 0 && score.forClans.ValueOr(score.clan) > 0;
    if (hasHelped && clanTier) result.clanReward = Send(player, MailType::RaidClan, clanTier->Rewards());
    return result;
}

// Closes a season for this player once it is no longer the current one, counting time included.
// The realm must be settled first, because the payment reads his place from the ends that it
// stores.
void RaidLedger::CatchUp(Account& account) {
    kRaid.Settle(*account.realm);
    const auto season = RaidNow(*account.realm);
    const auto* ended = account.Tables().Get<SubTable_RankingSeason>().GetSeasonData(std::to_string(now.season));
    // Nothing is done while his season still runs or if the tables do not know it. Between seasons
    // there is no current one, and then it is closed too.
    if (!ended || (season && season->Id() == now.season)) return;
    result = PayFor(account, now, kRaid.EndFor(account));
    // Only after the payment, which still reads the score. Emptying it sets the season to 0, and
    // that is what keeps him from being paid twice.
    before = std::exchange(now, {});
}

// The fights

int32_t FightsOn(const Account& account, int64_t day) {
    const auto& raid = account.Of<RaidLedger>();
    // The count is valid only together with its day, so nothing has to be reset at midnight: on
    // another day it simply reads as 0.
    return raid.day == day ? raid.fights : 0;
}

int32_t FightsToday(const Account& account) { return FightsOn(account, account.Today().number); }

// The raid is fought with decks 0 and 1 at once, and both must hold at least one dragon.
bool HasBothTeams(const Account& account) {
    return std::ranges::all_of(std::array{0, 1}, [&](int32_t index) {
        const DeckInfo* deck = account.FindDeck(WorldId::ClanBoss, index);
        return deck && deck->deckSetting && !deck->deckSetting->empty();
    });
}

/// A fight counts as one of the day only with its result, and of that on which it has begun.
eStatus EnterRaid(Account& account, const ReqClanBeginGame& request, ResBeginStage& answer) {
    const auto season = RaidNow(*account.realm);
    if (!account.IsOpenContent(ContentId::Clan) || !season) return eStatus::NotOpen;
    if (account.profile.clanId == 0) return eStatus::NoPermission;
    // During the counting time the raid is still there to be looked at, but no new fight begins.
    if (account.realm->Now() >= season->Settlement()) return eStatus::EventSettlementing;
    if (request.seasonId != season->Id()) return eStatus::InvalidTime;
    if (!HasBothTeams(account)) return eStatus::NotEnoughTeamPreset;
    if (FightsToday(account) >= kFightsADay) return eStatus::ExceedLimit;
    // Tells the client which fight of the day this is: after 2 finished ones it is 3.
    answer.param = ToJson(ClanRaidStartInfo{WorldId::ClanBoss, std::to_string(season->Id()), FightsToday(account) + 1});
    return eStatus::Success;
}

/// Also of who was expelled meanwhile, but then only for himself.
eStatus LeaveRaid(Account& account, const FightReport& report, ResFinishStage& answer) {
    const auto season = RaidNow(*account.realm);
    const auto* stage = account.Tables().Get<SubTable_StageTable>().Get_Stage(report.mode, report.index);
    const Reach reach(account);
    const auto* phase =
        account.Tables().Get<SubTable_ClanBoss>().Get_Item(reach.LastLife<SubTable_ClanBoss>(report.phase));
    if (!season || report.seasonId != season->Id()) return eStatus::InvalidTime;
    // A fight that began on a day before the season's first one does not belong to it.
    if (DayOfFight(account) < PeriodOf(Every::Day, season->start).number) return eStatus::InvalidTime;
    if (!stage || !phase) return eStatus::NotExistTable;

    RaidLedger& raid = account.Of<RaidLedger>();
    // The damage in reach is first turned into points, since the reported score is in points as
    // well. The lower of the two counts.
    const int64_t most = SubPlayerData_ClanRaid::CalcScore(reach.MostDamage(), account.Tables());
    const int64_t score = std::min(report.score.ToInt64(), most);
    // Best and total are added to as they stand. This relies on CatchUp having moved a former
    // season out of the way, which leaves them at 0 for the first fight of a new one.
    raid.now.season = season->Id();
    raid.now.best = std::max(raid.now.best, score);
    raid.now.total += score;
    if (account.profile.clanId != 0) {
        raid.now.forClans[account.profile.clanId] += score;
        // A fight of 0 does not change whose reward he shares, unless he has no clan noted yet.
        // With 500 points for clan 7 and then 0 for clan 9, it stays 7.
        if (score > 0 || raid.now.clan == 0) raid.now.clan = account.profile.clanId;
    }
    // The count has to be set before the day. After 3 fights on day 10, the first of day 11 reads
    // 0 and becomes 1; with the day set first it would read 3 and become 4.
    raid.fights = FightsOn(account, DayOfFight(account)) + 1;
    raid.day = DayOfFight(account);
    // The stage names what is paid, and the phase that was reached says how much.
    answer.rewardAssets = account.Grant(stage->clearReward.assetID, phase->rewardValue).items;
    return eStatus::Success;
}
FIGHTS(ClanBoss, EnterRaid, LeaveRaid);

eStatus DescribeRaid(Account& account, const ReqClanBossRaidInfo&, ResClanBossRaidInfo& answer) {
    const auto season = RaidNow(*account.realm);
    if (account.profile.clanId == 0) return eStatus::NoPermission;
    if (!season) return eStatus::NotOpen;
    RaidLedger& raid = account.Of<RaidLedger>();
    Standings standings = StandingsIn(*account.realm, *season);
    // Copied before the list is cut and moved away below, so a clan at place 150 still gets its
    // own rank and points.
    const ClanRankerInfoDto clan = standings.Of(account.profile.clanId);

    // The result of the ended season is taken out of the ledger, so it is told only once. The
    // fields of the current season are then written over it, and those about the previous one
    // stay.
    ClanRaidInfoDto info = std::exchange(raid.result, std::nullopt).value_or(ClanRaidInfoDto());
    info.mode = WorldId::ClanBoss;
    info.seasonId = season->Id();
    info.startTimeMsUtc = info.seasonStartTimeMsUtc = season->start.UnixMilliseconds();
    // The end includes the counting time, while the settlement time is when fights stop.
    info.endTimeMsUtc = info.seasonEndTimeMsUtc = season->end.UnixMilliseconds();
    info.settlementTimeMsUtc = season->Settlement().UnixMilliseconds();
    info.playCnt = FightsToday(account);
    info.playMax = kFightsADay;
    info.myRank = RankOn(standings.players, account.user.uid);
    info.myScore = raid.now.total;
    info.myBestScore = raid.now.best;
    info.clanRank = clan.rank;
    info.clanScore = clan.score;
    standings.clans.resize(std::min(standings.clans.size(), size_t(kListed)));
    info.clanEntries = std::move(standings.clans);
    // The last place is included, so these are the places 0 to 99. Cards are fetched for them
    // alone and not for the whole board.
    const std::vector<RankingUserInfo> listed = Page(standings.players, 0, kListed - 1);
    for (const RankingUserInfo& place : listed) info.userEntries.push_back({place.uid, RankOf(place), place.score});
    info.userProfiles = CardsOf(*account.realm, listed);
    answer.clanRaidInfo = std::move(info);
    return eStatus::Success;
}
ANSWERS(ClanBossRaidInfo, DescribeRaid);

}  // namespace

// Clans for which players have fought in the current season, even without points, and none between
// seasons. Rivals' fights do not count here.
std::set<int64_t> ClansWhoseRaidCounts(const Realm& realm) {
    std::set<int64_t> clans;
    const auto season = RaidNow(realm);
    if (!season) return clans;
    for (const auto& [clan, points] : PointsOfPlayers(realm, *season)) clans.insert(clan);
    return clans;
}
