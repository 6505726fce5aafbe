// The pedlar's trail: each offer that is taken uncovers the next, and after the last some of them come again.

#include "localserver/shop/Relay.h"

#include <algorithm>

#include "client/data/tables/goods/SubTable_Product.h"
#include "client/data/tables/goods/SubTable_RelayShop.h"
#include "client/data/tables/goods/SubTable_RelayShopGroup.h"
#include "client/net/commands/EventCommands.h"
#include "localserver/events/Events.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Realm.h"
#include "localserver/shop/Shop.h"

namespace {

using Step = SubTableItem_RelayShop;

// How far the account has come on each trail in the present season. NextStep reads it, and Take
// moves it on.
struct RelayLedger {
    /// What a step has brought.
    struct Taken {
        // Empty unless the step's points filled the bar and brought a reward.
        std::optional<ItemInfo> bonus;
        std::vector<ItemInfo> goods;
        FIELDS(Taken, bonus, goods);
    };

    // The season that groups belongs to; CatchUp compares it with the one now running.
    int64_t season = 0;
    OrderedMap<int32_t, RelayEventInfo> groups;
    /// The latest of each step, by its product. The client asks for it once more.
    OrderedMap<int64_t, Taken> paidInStore;

    // Makes the entry on first use. The group is set each time because a new entry does not know
    // its own, and NextStep and AddPoints look up their rows by it.
    RelayEventInfo& Of(int32_t group) {
        RelayEventInfo& info = groups[group];
        info.group = group;
        return info;
    }
    void CatchUp(Account& account);
    void Tell(const Account& account, ResUpdateBasic& answer) const;
    FIELDS(RelayLedger, season, groups, paidInStore);
};
LEDGER(RelayLedger);

// Throws for an unknown group, so NextStep and AddPoints can rely on the row.
const SubTableItem_RelayShopGroup& GroupOf(const Account& account, int32_t group) {
    const auto* row = account.Tables().Get<SubTable_RelayShopGroup>().Get_Item(group);
    if (!row) throw TableError("There is no relay shop " + std::to_string(group));
    return *row;
}

const Step* NextStep(const Account& account, const RelayEventInfo& info) {
    const auto steps = account.Tables().Get<SubTable_RelayShop>().Get_Item(info.group);
    // Looks first beyond the last step taken, then again from repeatStep. With steps 1 to 5 and
    // repeatStep 3, step 2 is followed by 3, and step 5 finds no 6 and goes back to 3. Asking for
    // "at least" bridges gaps in the numbers, but needs the table to give the steps in rising
    // order. Null when neither search finds one.
    for (const int32_t first : {info.step + 1, GroupOf(account, info.group).repeatStep}) {
        const auto next = std::ranges::find_if(steps, [&](const Step* step) { return step->step >= first; });
        if (next != steps.end()) return *next;
    }
    return nullptr;
}

/// Each season begins the trails anew.
void RelayLedger::CatchUp(Account& account) {
    const auto now = SeasonOf(*account.realm, EventItemType::REALYSHOP);
    // Between seasons nothing is cleared; that happens once a season with another number runs.
    // What was paid in the store is carried over, so a client that asks late still gets its
    // answer.
    if (now && season != now->period.number)
        *this = {.season = now->period.number, .paidInStore = std::move(paidInStore)};
}

/// A red dot while the next step of a trail costs nothing.
void RelayLedger::Tell(const Account& account, ResUpdateBasic& answer) const {
    const auto isFree = [&](const SubTableItem_RelayShopGroup& group) {
        // Works on a copy, as the ledger is const here. A trail not yet begun has no entry, so the
        // copy needs its group set before NextStep can use it.
        RelayEventInfo info = groups.ValueOr(group.id);
        info.group = group.id;
        const Step* next = NextStep(account, info);
        const auto* product = next ? account.Tables().Get<SubTable_Product>().Get_Item(next->productId) : nullptr;
        return product && product->priceType == "Free";
    };
    const bool isOpen = SeasonOf(*account.realm, EventItemType::REALYSHOP).has_value();
    (*answer.redDotInfo)["RelayShop"] = isOpen && account.Tables().Get<SubTable_RelayShopGroup>().FindIf(isFree);
}

// Adds a step's points and grants at most one reward. With maxPoint 100, 80 points and 30 more
// make 110: the next reward is granted and 10 points stay. Once all rewards are given, the points
// stop at 100.
std::optional<ItemInfo> AddPoints(Account& account, RelayEventInfo& info, int32_t points) {
    const auto& group = GroupOf(account, info.group);
    const auto rewards = int32_t(group.rewards.size());
    info.point += points;
    if (info.point < group.maxPoint) return std::nullopt;
    if (info.pointRewardCount >= rewards) {
        info.point = group.maxPoint;
        return std::nullopt;
    }
    info.point -= group.maxPoint;
    const ItemInfo& reward = group.rewards[size_t(info.pointRewardCount++)];
    const Gains gains = account.Grant(reward.itemId, reward.cnt);
    // If the grant reports no items, the table's reward is told instead.
    return gains.items.empty() ? reward : gains.items.front();
}

// Hands over the goods and, given a step, moves its trail on and adds the points. With a null step
// the trail stays where it is.
RelayLedger::Taken Take(Account& account, const SubTableItem_Product& product, const Step* step) {
    RelayLedger::Taken taken{.goods = HandOver(account, product, 1)};
    if (!step) return taken;
    RelayEventInfo& info = account.Of<RelayLedger>().Of(step->group);
    info.step = step->step;
    taken.bonus = AddPoints(account, info, step->point);
    return taken;
}

eStatus ShowTrail(Account& account, const ReqRelayShopInfo& request, ResRelayShopInfo& answer) {
    const auto season = SeasonOf(*account.realm, EventItemType::REALYSHOP);
    if (!season || season->event.eventId != request.eventId) return eStatus::NotOpen;
    for (const auto& group : account.Tables().Get<SubTable_RelayShopGroup>()) {
        // Of makes the missing entries, so trails that were never begun are listed too.
        answer.eventInfo.push_back(account.Of<RelayLedger>().Of(group.id));
    }
    return eStatus::Success;
}
ANSWERS(RelayShopInfo, ShowTrail);

/// A step of the store has been taken when its receipt came, and is only told of here.
eStatus TakeStep(Account& account, const ReqRelayShopBuy& request, ResRelayShopBuy& answer) {
    const auto season = SeasonOf(*account.realm, EventItemType::REALYSHOP);
    if (!season || season->event.eventId != request.eventId) return eStatus::NotOpen;
    auto& ledger = account.Of<RelayLedger>();
    const Step* step = account.Tables().Get<SubTable_RelayShop>().FindIf(
        [&](const Step& row) { return row.group == request.group && row.step == request.step; });
    const auto* product = step ? account.Tables().Get<SubTable_Product>().Get_Item(step->productId) : nullptr;
    if (!product) return eStatus::InvalidProduct;

    RelayLedger::Taken taken;
    if (IsForMoney(*product)) {
        // Only reads what TakePaidStep has stored, so asking again gives the same answer and moves
        // nothing. Until the receipt has come there is no entry.
        const auto* paid = ledger.paidInStore.Find(product->id);
        if (!paid) return eStatus::NotExistReceipt;
        taken = *paid;
    } else {
        // Both pointers lead to rows of the same table, so comparing them is enough. The check
        // comes before the payment, so a step out of turn costs nothing.
        if (step != NextStep(account, ledger.Of(step->group))) return eStatus::NotYet;
        if (!PayFor(account, *product, 1)) return Lacks(product->priceType, answer);
        taken = Take(account, *product, step);
    }
    answer.eventInfo = ledger.Of(step->group);
    answer.bonusReward = std::move(taken.bonus);
    answer.rewardItems = std::move(taken.goods);
    return eStatus::Success;
}
ANSWERS(BuyRelayShop, TakeStep);

}  // namespace

bool TakePaidStep(Account& account, const SubTableItem_Product& product) {
    const Step* step = account.Tables().Get<SubTable_RelayShop>().Get_ItemByProductId(product.id);
    // The caller then has to deliver the goods itself.
    if (!step) return false;
    auto& ledger = account.Of<RelayLedger>();
    // Who has paid for another one gets its goods all the same.
    const bool isOpen = SeasonOf(*account.realm, EventItemType::REALYSHOP).has_value();
    // The season is asked first, so outside of it no trail can move. A paid step out of turn goes
    // to Take as null: goods, but neither points nor progress.
    const bool isNext = isOpen && step == NextStep(account, ledger.Of(step->group));
    // Replaces what an earlier purchase of the same product left here. The right side runs first,
    // so the entry is written only after Take has finished.
    ledger.paidInStore[product.id] = Take(account, product, isNext ? step : nullptr);
    return true;
}
