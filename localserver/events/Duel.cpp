// The pillow duel of two keepers: players who look for one at the same moment, or a player and a rival whom the server
// plays.

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/tables/events/SubTable_TamerBattle.h"
#include "client/net/commands/ChallengeCommands.h"
#include "client/net/push/Packets.h"
#include "localserver/events/Events.h"
#include "localserver/people/People.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

enum Move : int32_t { kIdle, kWindUp, kStrike, kBlock, kWallop };
enum Outcome : int32_t { kGoesOn, kWon, kLost, kDeserted };

constexpr int32_t kMostEnergy = 5;
constexpr int32_t kWallopsBlow = 2;  // hit points; a strike takes one
constexpr double kSecondsToFind = 2, kSecondsToThink = 0.8;
constexpr int64_t kMillisecondsToMeet = 1500;  // before the rival's news leaves
// From that news on. A match that he has left before its first round waits only while it may still be on the way.
constexpr int64_t kMillisecondsToBegin = 60'000, kMillisecondsToHear = 5000;

struct Keeper {
    int32_t hp = 0, energy = 0;
    FIELDS(Keeper, hp, energy);
};

struct DuelLedger {
    int32_t wins = 0, losses = 0;
    int64_t day = 0;
    int32_t winsToday = 0;

    std::string match;     // empty while he is in none
    std::string unplayed;  // that he left before its first round
    int64_t rival = 0;
    int64_t toldAt = 0;               // in Unix milliseconds: when the news of his rival was last sent
    int64_t seeksUntil = 0;           // likewise: another player may still take the rival's place
    int32_t round = 0, move = kIdle;  // his own in this round, while another player thinks
    Keeper own, other;
    std::string result;  // of the last round, until he has fetched it
    /// How the last match has ended, until he leaves.
    int32_t outcome = 0, rewardId = 0, rewardValue = 0;

    /// Until his first win of the day.
    void Tell(const Account& account, ResUpdateBasic& answer) const;
    FIELDS(DuelLedger, wins, losses, day, winsToday, match, unplayed, rival, toldAt, seeksUntil, round, move, own,
           other, result, outcome, rewardId, rewardValue);
};
LEDGER(DuelLedger);

struct Choice {
    Move move;
    double weight;
    FIELDS(Choice, move, weight);
};

int32_t WinsToday(const Account& account) {
    const DuelLedger& duel = account.Of<DuelLedger>();
    return duel.day == account.Today().number ? duel.winsToday : 0;
}

void DuelLedger::Tell(const Account& account, ResUpdateBasic& answer) const {
    (*answer.redDotInfo)["TamerHammer"] = IsShownTo(account, eHotTime::TamerBattle) && WinsToday(account) == 0;
}

/// Also to who comes from a duel that was longer than the event.
eStatus ShowDuels(Account& account, const ReqCommon&, ResTamerBattleInfo& answer) {
    const DuelLedger& duel = account.Of<DuelLedger>();
    answer.gameInfo = {duel.wins, duel.losses};
    answer.todayWin = WinsToday(account);
    return eStatus::Success;
}
ANSWERS(TamerBattleInfo, ShowDuels);

/// One of those who have come about as far.
Person FindRival(Account& account) {
    constexpr size_t kNearest = 8;
    const auto own = FindPerson(*account.realm, account.user.uid);
    const auto rivals = RivalsAround(*account.realm, own->stage, account.realm->Now());
    return *FindPerson(*account.realm, account.Dice("duellist").Pick(Nearest(*account.realm, rivals, kNearest)).uid);
}

/// Who plays against him, if the server doesn't.
Account* OtherPlayer(const Account& account) {
    const DuelLedger& duel = account.Of<DuelLedger>();
    Account* other = duel.match.empty() ? nullptr : account.realm->accounts.Find(duel.rival);
    return other && other->Of<DuelLedger>().match == duel.match ? other : nullptr;
}

/// Another player whose rival is not on the way yet.
Account* FindSeeker(const Account& account) {
    const int64_t now = account.realm->Now().UnixMilliseconds();
    for (const auto& [uid, other] : account.realm->accounts) {
        if (uid != account.user.uid && other.Of<DuelLedger>().seeksUntil > now)
            return account.realm->accounts.Find(uid);
    }
    return nullptr;
}

void TellRival(Account& account, double delay) {
    DuelLedger& duel = account.Of<DuelLedger>();
    duel.toldAt = account.realm->Now().UnixMilliseconds();
    const Person rival = *FindPerson(*account.realm, duel.rival);
    const Account* player = account.realm->accounts.Look(duel.rival);
    Network::Socket::ResTamerBattleJoin packet;
    packet.cmd = PacketCmd::TamerBattleJoin;
    packet.uid = account.user.uid;
    packet.targetUid = duel.rival;
    packet.matchId = duel.match;
    packet.nick = rival.card.nick;
    packet.starRoad = rival.stars;
    packet.country = rival.card.country;
    packet.curFrameId = rival.card.currFrameId;
    packet.curProfileId = rival.card.currProfileId;
    packet.winCount = player ? player->Of<DuelLedger>().wins : rival.stage / 4;
    packet.loseCount = player ? player->Of<DuelLedger>().losses : rival.stage / 6;
    packet.tamerId = rival.tamer;
    packet.hp = duel.other.hp;
    packet.energy = duel.other.energy;
    account.realm->Push(account.user.uid, packet, delay);
}

void BeginMatch(Account& account, const std::string& match, int64_t rival) {
    DuelLedger& duel = account.Of<DuelLedger>();
    duel.match = match;
    duel.rival = rival;
    duel.seeksUntil = duel.round = duel.outcome = 0;
    duel.move = kIdle;
    duel.own = duel.other = {account.Tables().Get_ConfigInt(ConfigId::HammerBattleHP), 1};
    duel.result.clear();
}

/// Before the first round nothing counts. Each win of a day that the table names pays once.
void EndMatch(Account& account, Outcome outcome) {
    DuelLedger& duel = account.Of<DuelLedger>();
    duel.match.clear();
    duel.outcome = outcome;
    duel.rewardId = duel.rewardValue = 0;
    if (duel.round > 0) ++(outcome == kLost ? duel.losses : duel.wins);
    if (duel.round == 0 || outcome == kLost) return;
    duel.winsToday = WinsToday(account) + 1;
    duel.day = account.Today().number;
    const auto* prize =
        account.Tables().Get<SubTable_TamerBattle>().Find(&SubTableItem_TamerBattle::needWinCount, duel.winsToday);
    if (!prize) return;
    account.Grant(prize->rewardId, prize->rewardValue);
    duel.rewardId = prize->rewardId;
    duel.rewardValue = prize->rewardValue;
}

void TellEnd(Account& account) {
    DuelLedger& duel = account.Of<DuelLedger>();
    Network::Socket::ResTamerBattleLeaveResult packet;
    packet.cmd = PacketCmd::TamerBattleLeaveResult;
    packet.uid = account.user.uid;
    packet.resultType = std::exchange(duel.outcome, kGoesOn);
    packet.winCount = duel.wins;
    packet.loseCount = duel.losses;
    packet.rewardId = duel.rewardId;
    packet.rewardValue = duel.rewardValue;
    account.realm->Push(account.user.uid, packet);
}

void Desert(Account& account) {
    DuelLedger& duel = account.Of<DuelLedger>();
    duel.seeksUntil = 0;
    if (duel.match.empty()) return;
    if (Account* other = OtherPlayer(account)) {
        EndMatch(*other, kDeserted);
        TellEnd(*other);
    } else if (duel.round == 0) {
        duel.unplayed = duel.match;
    }
    EndMatch(account, kLost);
}

/// Who soon asks again before the first round meets the same rival. Two players who have missed each other then meet.
eStatus Enqueue(Account& account, const ReqCommon&, ResBasic&) {
    if (!IsOpen(account, eHotTime::TamerBattle)) return eStatus::NotOpen;
    DuelLedger& duel = account.Of<DuelLedger>();
    const int64_t age = account.realm->Now().UnixMilliseconds() - duel.toldAt;
    if (duel.round > 0 || age > kMillisecondsToBegin) Desert(account);
    if (age > kMillisecondsToHear) duel.unplayed.clear();
    const std::string known = duel.match.empty() ? std::exchange(duel.unplayed, "") : duel.match;
    if (!known.empty() && FindPerson(*account.realm, duel.rival)) {
        if (duel.match.empty()) BeginMatch(account, known, duel.rival);
        TellRival(account, kSecondsToFind);
        return eStatus::Success;
    }
    Account* other = FindSeeker(account);
    BeginMatch(account, account.NewId("duel"), other ? other->user.uid : FindRival(account).card.uid);
    if (other) {
        BeginMatch(*other, duel.match, account.user.uid);
        TellRival(*other, 0);
    } else {
        duel.seeksUntil = account.realm->Now().UnixMilliseconds() + kMillisecondsToMeet;
    }
    TellRival(account, other ? 0 : kSecondsToFind);
    return eStatus::Success;
}
ANSWERS(TamerBattleEnqueue, Enqueue);

/// Also while the last round is played out.
eStatus LeaveDuel(Account& account, const ReqCommon&, ResBasic&) {
    Desert(account);
    if (account.Of<DuelLedger>().outcome != kGoesOn) TellEnd(account);
    return eStatus::Success;
}
ANSWERS(TamerBattleLeave, LeaveDuel);

// A round

Move ChooseForRival(Account& account) {
    const auto& [rival, own] = std::pair(account.Of<DuelLedger>().other, account.Of<DuelLedger>().own);
    const int32_t forWallop = account.Tables().Get_ConfigInt(ConfigId::HammerBattleSkillNeedPoint);
    const Choice choices[] = {{kWindUp, rival.energy >= kMostEnergy ? 0 : 4.0},
                              {kStrike, rival.energy < 1 ? 0 : 3.0},
                              {kBlock, own.energy < 1 ? 0.2 : 2.5},
                              {kWallop, rival.energy < forWallop ? 0 : 12.0}};
    return account.Dice("duel").Pick(choices, &Choice::weight).move;
}

/// What he takes from the other's move. Equal blows meet in the air, and a wallop sweeps a strike aside.
int32_t BlowOf(Move others, Move own) {
    if (others == own) return 0;
    if (others == kWallop) return own == kBlock ? 1 : kWallopsBlow;
    return others == kStrike && own == kWindUp ? 1 : 0;
}

void Spend(Keeper& keeper, Move move, int32_t forWallop) {
    const int32_t change = move == kWindUp ? 1 : move == kStrike ? -1 : move == kWallop ? -forWallop : 0;
    keeper.energy = std::clamp(keeper.energy + change, 0, kMostEnergy);
}

void EndRound(Account& account, Move others) {
    DuelLedger& duel = account.Of<DuelLedger>();
    const Move own{std::exchange(duel.move, kIdle)};
    const int32_t forWallop = account.Tables().Get_ConfigInt(ConfigId::HammerBattleSkillNeedPoint);
    Spend(duel.own, own, forWallop);
    Spend(duel.other, others, forWallop);
    duel.own.hp = std::max(duel.own.hp - BlowOf(others, own), 0);
    duel.other.hp = std::max(duel.other.hp - BlowOf(own, others), 0);
    ++duel.round;

    TamerBattleActionInfo result;
    if (duel.own.hp <= 0 || duel.other.hp <= 0) {
        const bool hasWon = duel.other.hp <= 0;
        EndMatch(account, hasWon ? kWon : kLost);
        result.p1ResultType = duel.outcome;
        result.p2ResultType = hasWon ? kLost : kWon;
        result.rewardId = duel.rewardId;
        result.rewardValue = duel.rewardValue;
    }
    result.p1Uid = account.user.uid;
    result.p1Action = own;
    result.p1Hp = duel.own.hp;
    result.p1Energy = duel.own.energy;
    result.p2Uid = duel.rival;
    result.p2Action = others;
    result.p2Hp = duel.other.hp;
    result.p2Energy = duel.other.energy;
    result.p1WinCount = duel.wins;
    result.p1LoseCount = duel.losses;
    duel.result = ToJson(result);
    account.realm->Push(account.user.uid, Network::Socket::BasePacket{PacketCmd::TamerBattleAction, account.user.uid},
                        kSecondsToThink);
}

void EndRound(Account& one, Account& other) {
    const Move move{one.Of<DuelLedger>().move}, others{other.Of<DuelLedger>().move};
    EndRound(one, others);
    EndRound(other, move);
}

eStatus ActInDuel(Account& account, const ReqTamerBattleAction& request, ResBasic&) {
    DuelLedger& duel = account.Of<DuelLedger>();
    if (duel.match.empty() || request.matchId != duel.match) return eStatus::InvalidTarget;
    const int32_t forWallop = account.Tables().Get_ConfigInt(ConfigId::HammerBattleSkillNeedPoint);
    const Move move{request.type};
    if (move < kWindUp || move > kWallop) return eStatus::BadRequest;
    if (duel.own.energy < (move == kStrike ? 1 : move == kWallop ? forWallop : 0)) return eStatus::NotEnough;

    duel.seeksUntil = 0;
    duel.move = move;
    Account* other = OtherPlayer(account);
    if (!other) {
        EndRound(account, ChooseForRival(account));
    } else if (other->Of<DuelLedger>().move != kIdle) {
        EndRound(account, *other);
    }
    return eStatus::Success;
}
ANSWERS(TamerBattleAction, ActInDuel);

/// It comes every five seconds after his own move. Another player who has not chosen by then winds up.
eStatus HurryOther(Account& account, const ReqCommon&, ResBasic&) {
    Account* other = account.Of<DuelLedger>().move != kIdle ? OtherPlayer(account) : nullptr;
    if (!other) return eStatus::Success;
    other->Of<DuelLedger>().move = kWindUp;
    EndRound(account, *other);
    return eStatus::Success;
}
ANSWERS(TamerBattleGamePing, HurryOther);

/// Without a result the client ends the match by itself, and says why.
eStatus FetchRound(Account& account, const ReqCommon&, ResTamerBattleAction& answer) {
    answer.result = std::exchange(account.Of<DuelLedger>().result, "");
    return eStatus::Success;
}
ANSWERS(TamerBattleGetActionInfo, FetchRound);

}  // namespace
