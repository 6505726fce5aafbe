// The summoning circle: three candidates, each of whom comes once, and the shop for the shards that they bring.

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/summons/SubTable_DragonSummon.h"
#include "client/data/tables/summons/SubTable_SummonShardShop.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/SummonCommands.h"
#include "localserver/dragons/Rolls.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Dice.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr size_t kCandidates = 3;
constexpr int32_t kDrawsForAWish = 20, kHighestMultiple = 10;
// Indexed by how many have been taken from the list, so it needs a price for each candidate.
constexpr const char* kPrices[] = {ConfigId::FirstSummonGemCost, ConfigId::SecondSummonGemCost,
                                   ConfigId::ThirdSummonGemCost};

// What the circle remembers for one player. Everything in taken is also in list, and an empty list
// means that none has been drawn yet.
struct SummonLedger {
    std::vector<int32_t> list, taken;  // summon ids
    int32_t draws = 0;                 // towards the dragon that he wishes for
    // Unlike list and taken, which hold summon ids; the two kinds of number are not
    // interchangeable.
    int32_t wish = 0;                  // its item number; 0 for none
    bool isGranted = false;            // draws have brought him into the list, as its first
    int32_t multiple = 1;
    int64_t drawnOn = 0;  // the number of the day
    bool isSeen = false;
    int64_t week = 0;                         // of what he has bought
    OrderedMap<std::string, int32_t> bought;  // by item number

    /// The end of the list that he knows: once it has passed, a new one waits.
    void Welcome(Account&, ResLogin& answer) const {
        answer.summonDragonNextResetTime = PeriodNumbered(Every::Day, drawnOn).end.UnixMilliseconds();
    }
    FIELDS(SummonLedger, list, taken, draws, wish, isGranted, multiple, drawnOn, isSeen, week, bought);
};
LEDGER(SummonLedger);

/// A wish that draws have brought stays until it comes, so that neither a hasty tap nor midnight takes it away.
void DrawList(Account& account) {
    SummonLedger& circle = account.Of<SummonLedger>();
    const auto& rows = account.Tables().Get<SubTable_DragonSummon>();
    const auto* wished = circle.wish != 0 ? rows.Get_ItemByItemId(circle.wish) : nullptr;
    // The front may be read because isGranted is set only together with an entry in the list. This
    // must happen before the list is cleared below.
    const int32_t granted = circle.isGranted ? circle.list.front() : 0;
    // A granted dragon is kept while the tables still have its row and he has not been summoned.
    const bool stays = rows.ContainsKey(granted) && std::ranges::count(circle.taken, granted) == 0;
    // While an earlier grant waits, no second one is made, and the draws go on adding up.
    const bool isDue = !stays && wished && circle.draws >= kDrawsForAWish;
    circle.list.clear();
    circle.taken.clear();
    circle.isSeen = false;
    circle.drawnOn = account.Today().number;
    circle.isGranted = stays || isDue;
    // The granted one goes in first, since the next call looks for him at the front.
    if (circle.isGranted) circle.list.push_back(stays ? granted : wished->id);
    // Only the price of the wish is taken off: 23 draws leave 3 towards the next. A grant that
    // merely stays costs nothing again.
    if (isDue) circle.draws -= kDrawsForAWish;
    Dice dice = account.Dice("circle");
    const RarityOdds odds = OddsOf(account, "Summon");
    // Rolls again for a dragon that is in the list already or has no row here, so the loop ends
    // only with three different ones. The tables must offer that many.
    while (circle.list.size() < kCandidates) {
        const auto itemId = int32_t(RollDragon(account, dice, odds, SharesOfSummon).evolutionSetNum);
        const auto* row = rows.Get_ItemByItemId(itemId);
        if (row && std::ranges::count(circle.list, row->id) == 0) circle.list.push_back(row->id);
    }
}

// Brings the ledger up to date before it fills the answer, so it also writes: a new day brings a
// new list, a new week clears the purchases. BuyForShards calls it for that alone.
void Answer(Account& account, ResDragonSummonInfo& answer) {
    SummonLedger& circle = account.Of<SummonLedger>();
    const Period today = account.Today(), week = PeriodOf(Every::Week, account.realm->Now());
    // A list drawn here by the clock doesn't count as a draw towards the wish; only Redraw counts.
    if (circle.list.empty() || circle.drawnOn != today.number) DrawList(account);
    // Stores the present week and compares the one that was there before, in one step.
    if (std::exchange(circle.week, week.number) != week.number) circle.bought.clear();
    answer.resetCnt = std::min(circle.draws, kDrawsForAWish);  // more are kept for the next wish
    answer.selectDragonId = circle.wish;
    answer.multiple = circle.multiple;
    answer.isReset = !circle.isSeen;
    answer.lastResetSlot = today.start.UnixMilliseconds();
    answer.nextResetAtMsUtc = today.end.UnixMilliseconds();
    answer.summonIdList = circle.list;
    answer.getList = circle.taken;
    // One zero for each candidate, so that it is as long as the list.
    answer.addFragment.assign(circle.list.size(), 0);
    answer.fragmentBuyCnt = circle.bought;
    // A point in time, the end of the week, and not a span.
    answer.weeklyResetRemainTime = week.end.UnixMilliseconds();
}

template <class Request> eStatus Show(Account& account, const Request&, ResDragonSummonInfo& answer) {
    Answer(account, answer);
    return eStatus::Success;
}
ANSWERS(DragonSummonInfo, Show<ReqCommon>);
ANSWERS(DragonSummonFragmentShopInfo, Show<ReqSummonReset>);

eStatus NoteSeen(Account& account, const ReqCommon&, ResBasic&) {
    account.Of<SummonLedger>().isSeen = true;
    return eStatus::Success;
}
ANSWERS(DragonSummonConfirm, NoteSeen);

/// Who has summoned from a list may leave the rest of it for nothing. A redraw that the clock has asked for never
/// costs, and leaves a list of today as it is.
eStatus Redraw(Account& account, const ReqSummonReset& request, ResDragonSummonInfo& answer) {
    SummonLedger& circle = account.Of<SummonLedger>();
    // Free once something was taken from the list, or when the list is of another day.
    const bool isFree = !circle.taken.empty() || circle.drawnOn != account.Today().number;
    // Here pass marks the redraw that the clock asks for. With a list of today still untouched it
    // changes nothing and takes no payment.
    if (!isFree && request.pass) {
        Answer(account, answer);
        return eStatus::Success;
    }
    const int32_t price = account.Tables().Get_ConfigInt(ConfigId::SummonListUpdateGemCost);
    // The ticket is tried first, and gems are asked for only if it can't be paid.
    if (!isFree && !account.Pay(AssetId::Asset_SummonListChangeTicket, 1) && !account.Pay(AssetId::Asset_Gem, price)) {
        return Lacks(AssetId::Asset_Gem, answer);
    }
    // Counted before the list is drawn, so the twentieth draw itself can bring the wish.
    ++circle.draws;
    DrawList(account);
    // DrawList has set today's number, so this doesn't draw a second time.
    Answer(account, answer);
    return eStatus::Success;
}
ANSWERS(DragonSummonReset, Redraw);

eStatus RaiseMultiple(Account& account, const ReqCommon&, ResSummonIncMutiple& answer) {
    SummonLedger& circle = account.Of<SummonLedger>();
    // The multiple scales both price and gains, so it is fixed from the first summon until a new
    // list.
    if (!circle.taken.empty()) return eStatus::InvalidState;
    // Goes round from 1 to 10: 9 becomes 10, and 10 becomes 1.
    circle.multiple = circle.multiple % kHighestMultiple + 1;
    answer.multiple = circle.multiple;
    return eStatus::Success;
}
ANSWERS(DragonSummonIncMultiple, RaiseMultiple);

eStatus Summon(Account& account, const ReqDragonSummmon&, ResDragonSummon& answer) {
    SummonLedger& circle = account.Of<SummonLedger>();
    // Also keeps the index into the prices below within its range.
    if (circle.list.empty() || circle.taken.size() >= circle.list.size()) return eStatus::NoMore;
    // With one taken and a multiple of 3, this is three times the second price.
    const int32_t price = account.Tables().Get_ConfigInt(kPrices[circle.taken.size()]) * circle.multiple;
    if (!account.Pay(AssetId::Asset_Gem, price)) return Lacks(AssetId::Asset_Gem, answer);

    const auto& rows = account.Tables().Get<SubTable_DragonSummon>();
    std::vector<const SubTableItem_DragonSummon*> left;
    for (const int32_t id : circle.list) {
        if (std::ranges::count(circle.taken, id) == 0) left.push_back(rows.Get_Item(id));
    }
    Dice dice = account.Dice("summon");
    // The rates are weights among those left: of 50, 30 and 20, once the first is taken, the
    // others have 60 and 40 percent.
    const SubTableItem_DragonSummon& row = dice.Pick(left, &SubTableItem_DragonSummon::summonRate);
    Gains gains;
    // Both gifts go into the same gains, from which the answer below is taken.
    account.Give({row.itemId, int64_t{row.defaultCount} * circle.multiple}, gains);
    account.Grant(AssetId::Asset_SummonShard, int64_t{row.getSummonShardCount} * circle.multiple, gains);
    circle.taken.push_back(row.id);
    answer.getList = circle.taken;
    answer.summonId = row.id;
    answer.summonResult = gains.dragons.at(0);
    answer.awakenStoneHistory = std::move(gains.awakenStoneHistory);
    return eStatus::Success;
}
ANSWERS(DragonSummon, Summon);

eStatus Wish(Account& account, const ReqDragonSummmonSelect& request, ResBasic&) {
    const auto* row =
        account.Tables().Get<SubTable_DragonSummon>().Find(&SubTableItem_DragonSummon::itemId, int32_t(request.id));
    if (!row) return eStatus::InvalidDragon;
    // Kept as an item number, by which DrawList looks it up. The draws so far are kept, so they
    // count for the new wish too.
    account.Of<SummonLedger>().wish = row->itemId;
    return eStatus::Success;
}
ANSWERS(DragonSummonSelect, Wish);

/// What he buys for shards comes by mail.
eStatus BuyForShards(Account& account, const ReqDragonSummmonBuyEgg& request, ResDragonSummonBuyEgg& answer) {
    const auto itemId = int32_t(request.eggId);
    const auto* row =
        account.Tables().Get<SubTable_SummonShardShop>().Find(&SubTableItem_SummonShardShop::itemId, itemId);
    if (!row) return eStatus::InvalidProduct;
    ResDragonSummonInfo upToDate;
    // The answer itself is thrown away. The call is needed so that last week's purchases are gone
    // before the limit is checked.
    Answer(account, upToDate);
    // A first purchase creates the entry with 0. It is a reference, so raising it below changes
    // the ledger.
    int32_t& bought = account.Of<SummonLedger>().bought[std::to_string(itemId)];
    if (bought >= row->weeklyChargeCount) return eStatus::BuyLimit;
    if (!account.Pay(AssetId::Asset_SummonShard, row->buyCost)) return Lacks(AssetId::Asset_SummonShard, answer);
    ++bought;
    account.Post(MailType::Shop, {{itemId, 1}});
    answer.fragmentBuyCnt = account.Of<SummonLedger>().bought;
    return eStatus::Success;
}
ANSWERS(DragonSummonBuyEgg, BuyForShards);

}  // namespace
