// The pillow duel of two keepers. The other one is always a rival, whom the server plays.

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
enum Outcome : int32_t { kGoesOn, kWon, kLost };

constexpr int32_t kMostEnergy = 5;
constexpr int32_t kWallopsBlow = 2;  // hit points; a strike takes one
constexpr double kSecondsToFind = 1, kSecondsToThink = 0.8;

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
    int32_t round = 0;
    Keeper own, other;
    std::string result;  // of the last round, until he has fetched it
    /// How the last match has ended, until he leaves.
    int32_t outcome = 0, rewardId = 0, rewardValue = 0;

    /// Until his first win of the day.
    void Tell(const Account& account, ResUpdateBasic& answer) const;
    FIELDS(DuelLedger, wins, losses, day, winsToday, match, unplayed, rival, round, own, other, result, outcome,
           rewardId, rewardValue);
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

eStatus ShowDuels(Account& account, const ReqCommon&, ResTamerBattleInfo& answer) {
    if (!IsOpen(account, eHotTime::TamerBattle)) return eStatus::NotOpen;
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

/// Before the first round it costs nothing, and his next match is the same: its news may still be on the way.
void LoseMatch(DuelLedger& duel) {
    if (!duel.match.empty()) duel.unplayed = duel.round == 0 ? duel.match : "";
    if (!duel.match.empty() && duel.round > 0) ++duel.losses;
    duel.match.clear();
    duel.outcome = duel.rewardId = duel.rewardValue = 0;
    duel.result.clear();
}

eStatus Enqueue(Account& account, const ReqCommon&, ResBasic&) {
    if (!IsOpen(account, eHotTime::TamerBattle)) return eStatus::NotOpen;
    DuelLedger& duel = account.Of<DuelLedger>();
    LoseMatch(duel);
    const auto known = duel.unplayed.empty() ? std::nullopt : FindPerson(*account.realm, duel.rival);
    const Person rival = known ? *known : FindRival(account);
    const int32_t hp = account.Tables().Get_ConfigInt(ConfigId::HammerBattleHP);
    const std::string unplayed = std::exchange(duel.unplayed, "");
    duel.match = known ? unplayed : account.NewId("duel");
    duel.rival = rival.card.uid;
    duel.round = 0;
    duel.own = duel.other = {hp, 1};

    Network::Socket::ResTamerBattleJoin packet;
    packet.cmd = PacketCmd::TamerBattleJoin;
    packet.uid = account.user.uid;
    packet.targetUid = rival.card.uid;
    packet.matchId = duel.match;
    packet.nick = rival.card.nick;
    packet.starRoad = rival.stars;
    packet.country = rival.card.country;
    packet.curFrameId = rival.card.currFrameId;
    packet.curProfileId = rival.card.currProfileId;
    packet.winCount = rival.stage / 4;
    packet.loseCount = rival.stage / 6;
    packet.tamerId = rival.tamer;
    packet.hp = hp;
    packet.energy = duel.other.energy;
    account.realm->Push(account.user.uid, packet, kSecondsToFind);
    return eStatus::Success;
}
ANSWERS(TamerBattleEnqueue, Enqueue);

eStatus LeaveDuel(Account& account, const ReqCommon&, ResBasic&) {
    DuelLedger& duel = account.Of<DuelLedger>();
    Network::Socket::ResTamerBattleLeaveResult packet;
    packet.cmd = PacketCmd::TamerBattleLeaveResult;
    packet.uid = account.user.uid;
    packet.resultType = duel.match.empty() ? duel.outcome : kLost;  // he may leave while the last round is played out
    packet.rewardId = duel.rewardId;
    packet.rewardValue = duel.rewardValue;
    LoseMatch(duel);
    if (packet.resultType == kGoesOn) return eStatus::Success;
    packet.winCount = duel.wins;
    packet.loseCount = duel.losses;
    account.realm->Push(account.user.uid, packet);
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

/// Each win of a day that the table names pays once.
void Conclude(Account& account, TamerBattleActionInfo& result) {
    DuelLedger& duel = account.Of<DuelLedger>();
    const bool hasWon = duel.other.hp <= 0;
    result.p1ResultType = hasWon ? kWon : kLost;
    result.p2ResultType = hasWon ? kLost : kWon;
    ++(hasWon ? duel.wins : duel.losses);
    duel.match.clear();
    duel.outcome = result.p1ResultType;
    if (!hasWon) return;
    duel.winsToday = WinsToday(account) + 1;
    duel.day = account.Today().number;
    const auto* prize =
        account.Tables().Get<SubTable_TamerBattle>().Find(&SubTableItem_TamerBattle::needWinCount, duel.winsToday);
    if (!prize) return;
    account.Grant(prize->rewardId, prize->rewardValue);
    result.rewardId = duel.rewardId = prize->rewardId;
    result.rewardValue = duel.rewardValue = prize->rewardValue;
}

eStatus ActInDuel(Account& account, const ReqTamerBattleAction& request, ResBasic&) {
    DuelLedger& duel = account.Of<DuelLedger>();
    if (duel.match.empty() || request.matchId != duel.match) return eStatus::InvalidTarget;
    const int32_t forWallop = account.Tables().Get_ConfigInt(ConfigId::HammerBattleSkillNeedPoint);
    const Move move{request.type};
    if (move < kWindUp || move > kWallop) return eStatus::BadRequest;
    if (duel.own.energy < (move == kStrike ? 1 : move == kWallop ? forWallop : 0)) return eStatus::NotEnough;

    const Move rivals = ChooseForRival(account);
    Spend(duel.own, move, forWallop);
    Spend(duel.other, rivals, forWallop);
    duel.own.hp = std::max(duel.own.hp - BlowOf(rivals, move), 0);
    duel.other.hp = std::max(duel.other.hp - BlowOf(move, rivals), 0);
    ++duel.round;

    TamerBattleActionInfo result;
    if (duel.own.hp <= 0 || duel.other.hp <= 0) Conclude(account, result);
    result.p1Uid = account.user.uid;
    result.p1Action = move;
    result.p1Hp = duel.own.hp;
    result.p1Energy = duel.own.energy;
    result.p2Uid = duel.rival;
    result.p2Action = rivals;
    result.p2Hp = duel.other.hp;
    result.p2Energy = duel.other.energy;
    result.p1WinCount = duel.wins;
    result.p1LoseCount = duel.losses;
    duel.result = ToJson(result);
    account.realm->Push(account.user.uid, Network::Socket::BasePacket{PacketCmd::TamerBattleAction, account.user.uid},
                        kSecondsToThink);
    return eStatus::Success;
}
ANSWERS(TamerBattleAction, ActInDuel);

/// Without a result the client ends the match by itself, and says why.
eStatus FetchRound(Account& account, const ReqCommon&, ResTamerBattleAction& answer) {
    answer.result = std::exchange(account.Of<DuelLedger>().result, "");
    return eStatus::Success;
}
ANSWERS(TamerBattleGetActionInfo, FetchRound);

}  // namespace
