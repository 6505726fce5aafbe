// The stubborn statue: a day's game, in which each swing may crack it, and it comes back harder.

#include <algorithm>

#include "client/data/tables/events/SubTable_Minigame.h"
#include "client/net/commands/ChallengeCommands.h"
#include "localserver/events/Events.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr int64_t kMostSwings = 10;
// From none to all ten it takes 200 minutes.
constexpr int64_t kCharge = 20 * 60'000;  // milliseconds in which a swing comes back

// A level goes through these in order: SwingAtStatue sets the second, ClaimLevel the third. What
// still stands at the second when the day ends is mailed.
enum RewardState : int64_t { kNotReached, kToClaim, kClaimed };

// The day's game of one account. All of it starts anew with the day, except the paid swings.
struct StatueLedger {
    int64_t day = 0;
    int64_t cracked = 0;  // statues
    // The second is the moment from which the charge of the next free swing counts.
    int64_t swings = 0, chargedSince = 0;
    std::vector<int64_t> rewards;             // a RewardState for each level
    OrderedMap<int64_t, int32_t> paidSwings;  // that he has taken, by product

    void CatchUp(Account& account);
    void Tell(const Account& account, ResUpdateBasic& answer) const {
        const bool hasPrize = std::ranges::count(rewards, kToClaim) > 0;
        // Free swings light the dot only when all are charged and a statue is left to hit. A
        // single one does not.
        const bool canSwing = swings >= kMostSwings && cracked < std::ssize(rewards);
        (*answer.redDotInfo)["DragonChallenge"] =
            IsShownTo(account, eHotTime::DragonChallenge) && (hasPrize || canSwing);
    }
    FIELDS(StatueLedger, day, cracked, swings, chargedSince, rewards, paidSwings);
};
LEDGER(StatueLedger);

struct Swing {
    std::string outcome;
    double chance;
    FIELDS(Swing, outcome, chance);
};

/// What he has left unclaimed comes by mail.
void BeginStatueDay(Account& account, StatueLedger& statue, int64_t today) {
    const auto& levels = account.Tables().Get<SubTable_Minigame>();
    // Index 0 is level 1. In a new ledger the list is empty, so nothing is mailed.
    for (size_t i = 0; i < statue.rewards.size(); ++i) {
        const auto* level = levels.Get_Item(int32_t(i) + 1);
        if (statue.rewards[i] != kToClaim || !level) continue;
        account.Post(MailType::StatueLevel, {account.Reward(level->levelRewardId, level->levelRewardValue)});
    }
    // Fields not named here, such as the cracked statues, go back to 0. The paid swings must be
    // carried over, because BoughtSwings subtracts them from a count of purchases that is not the
    // day's: without them he would get the old ones again.
    statue = {.day = today,
              .swings = kMostSwings,
              .chargedSince = account.Now(),
              .rewards = std::vector<int64_t>(levels.size(), kNotReached),
              .paidSwings = std::move(statue.paidSwings)};
}

void StatueLedger::CatchUp(Account& account) {
    const int64_t now = account.Now(), today = account.Today().number;
    // First, since a new day fills the swings and sets the moment from which the charges below are
    // counted.
    if (day != today) BeginStatueDay(account, *this, today);
    // Only whole charges. With 4 swings and 50 minutes gone these are 2: he has 6, the start moves
    // on by 40 minutes, and the other 10 count towards the next.
    const int64_t charges = (now - chargedSince) / kCharge;
    // The outer maximum lets time only add swings, never take them, even if the clock has gone
    // back.
    swings = std::max(swings, std::min(swings + charges, kMostSwings));
    // At the full number no time is saved up, so the first swing after that takes its whole 20
    // minutes to come back.
    chargedSince = swings >= kMostSwings ? now : chargedSince + charges * kCharge;
}

// With 2 cracked he stands before level 3. Null once all are cracked.
const SubTableItem_Minigame* LevelOf(const Account& account) {
    const int64_t cracked = account.Of<StatueLedger>().cracked;
    return account.Tables().Get<SubTable_Minigame>().Get_Item(int32_t(cracked) + 1);
}

/// Those that he has bought and not taken yet, while he stands before a statue that sells them.
int32_t BoughtSwings(const Account& account) {
    const auto* level = LevelOf(account);
    if (!level) return 0;
    const int32_t taken = account.Of<StatueLedger>().paidSwings.ValueOr(level->productId);
    // With 5 bought in all and 2 taken, 3 are left.
    return account.purchases.ValueOr(level->productId).everCount - taken;
}

// Free and bought swings are told as one number. The progress is a percentage of one charge: 5
// minutes of the 20 give 25.
DragonChallengeInfo StatueOf(const Account& account) {
    const StatueLedger& statue = account.Of<StatueLedger>();
    return {.bullet = statue.swings + BoughtSwings(account),
            .currProgress = (account.Now() - statue.chargedSince) * 100 / kCharge,
            .currStep = statue.cracked,
            .maxStep = std::ssize(statue.rewards),
            .rewards = statue.rewards};
}

eStatus ShowStatue(Account& account, const ReqCommon&, ResDragonChallenge& answer) {
    if (!IsOpen(account, eHotTime::DragonChallenge)) return eStatus::NotOpen;
    answer.dragonChallenge = StatueOf(account);
    return eStatus::Success;
}
ANSWERS(DragonChallengeInfo, ShowStatue);

/// A bought swing always cracks it.
bool TakeSwing(Account& account, const SubTableItem_Minigame& level, bool isPaid) {
    StatueLedger& statue = account.Of<StatueLedger>();
    if (isPaid) {
        // Only the count of those taken grows, while the purchases stay as they are. The free
        // swings are not touched.
        ++statue.paidSwings[level.productId];
        return true;
    }
    // The caller has made sure that there is at least one.
    --statue.swings;
    // The two chances add up to 1: with 0.3 for a crack, 0.7 is left for the bounce.
    const Swing swings[] = {{"crack", level.destroyProb}, {"bounce", 1 - level.destroyProb}};
    return account.Dice("statue").Pick(swings, &Swing::chance).outcome == "crack";
}

eStatus SwingAtStatue(Account& account, const ReqDragonChallengeAttack& request, ResDragonChallenge& answer) {
    StatueLedger& statue = account.Of<StatueLedger>();
    const auto* level = LevelOf(account);
    if (!IsOpen(account, eHotTime::DragonChallenge)) return eStatus::NotOpen;
    // The request names the statue it is meant for, so one that comes after that statue has
    // cracked does not hit the next.
    if (!level || request.lv != level->statueLevel) return eStatus::InvalidState;
    // Free swings go first unless he asks to pay. Without any, a bought one is taken unasked.
    const bool isPaid = request.isCash || statue.swings < 1;
    if (isPaid && BoughtSwings(account) < 1) return request.isCash ? eStatus::NotExistReceipt : eStatus::NotEnough;
    if (TakeSwing(account, *level, isPaid)) {
        // Cracking pays at once. The level's own reward is another one, which waits for ClaimLevel
        // or the mail.
        answer.rewardAssets = account.Grant(level->rewardId, level->rewardValue).items;
        // The old count is the index, and then it grows: with 2 cracked before, the third entry is
        // set and the count becomes 3.
        statue.rewards[size_t(statue.cracked++)] = kToClaim;
    }
    answer.dragonChallenge = StatueOf(account);
    return eStatus::Success;
}
ANSWERS(DragonChallengeAttack, SwingAtStatue);

eStatus ClaimLevel(Account& account, const ReqDragonChallengeGetReward& request, ResDragonChallenge& answer) {
    std::vector<int64_t>& rewards = account.Of<StatueLedger>().rewards;
    const auto* level = account.Tables().Get<SubTable_Minigame>().Get_Item(int32_t(request.lv));
    if (!level || request.lv < 1 || request.lv > std::ssize(rewards)) return eStatus::BadRequest;
    // A reference into the ledger, so setting it below is what keeps the level from being claimed
    // again, or mailed at the day's end.
    int64_t& state = rewards[size_t(request.lv - 1)];
    if (state != kToClaim) return state == kClaimed ? eStatus::AlreadyProcessed : eStatus::NotYet;
    state = kClaimed;
    answer.rewardAssets = account.Grant(level->levelRewardId, level->levelRewardValue).items;
    answer.dragonChallenge = StatueOf(account);
    return eStatus::Success;
}
ANSWERS(DragonChallengeGetReward, ClaimLevel);

}  // namespace
