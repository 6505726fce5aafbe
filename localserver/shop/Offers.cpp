/*
 * Decides which limited offers an account sees and until when. Some are called up by a request or
 * by raising a dragon: a fixed table of rules names them, and the account's ledger keeps the
 * moment each one ends. Weekly and festival offers have no ledger entry and are worked out anew
 * from the product table at each call. Both kinds are turned into answers by OfferOf, which adds
 * what was bought in the product's present term.
 */
#include "localserver/shop/Offers.h"

#include <algorithm>

#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/net/commands/LoginCommands.h"
#include "client/net/commands/ShopCommands.h"
#include "localserver/events/Events.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Realm.h"
#include "localserver/shop/Shop.h"

namespace {

enum class Pack { TimeLimit, Normal, Jumping };

/// An offer that something he does calls up, once a day at most.
struct Rule {
    // The key of the ledger's ends, and what a request must name to call the offer up.
    std::string_view type;
    int64_t productId;
    Pack pack;
    int32_t hours;
};

// The order matters to OfferGrowth, which stops at the first jumping rule that fits and can be
// called. WeeklyOffers leaves out the products listed here.
constexpr Rule kRules[] = {
    {"no_key", 1130, Pack::TimeLimit, 2},    {"no_gem", 1131, Pack::TimeLimit, 2},
    {"rune1", 1143, Pack::Normal, 24},       {"rune2", 1144, Pack::Normal, 24},
    {"dragon_id_3", 1132, Pack::Jumping, 4}, {"dragon_id_5", 1134, Pack::Jumping, 4},
    {"dragon_id_1", 1133, Pack::Jumping, 4},
};

// In the unit of the ledger's ends, which are compared with Unix milliseconds.
int64_t LengthOf(const Rule& rule) { return rule.hours * kHour; }

/// So many stars of the road are walked before the shop has anything for a week.
constexpr int32_t kStarsForTheWeek = 20;

// Throws for an id that the table lacks, so callers may use the row without a check.
const SubTableItem_Product& ProductOf(const Account& account, int64_t productId) {
    const auto* product = account.Tables().Get<SubTable_Product>().Get_Item(productId);
    if (!product) throw TableError("There is no product " + std::to_string(productId));
    return *product;
}

int64_t EndOfWeek(const Account& account) { return PeriodOf(Every::Week, account.realm->Now()).end.UnixMilliseconds(); }

SpecialProduct OfferOf(const Account& account, const SubTableItem_Product& product, std::string type, int64_t end) {
    const int32_t bought = BoughtInTerm(account, product.id);
    // A limit of 0 means none here, so such an offer never shows as complete. With a limit of 2,
    // the second purchase completes it.
    const bool isSoldOut = product.max_buy_count > 0 && bought >= product.max_buy_count;
    return {.productId = product.id,
            .type = std::move(type),
            .buyCnt = bought,
            .maxBuyCnt = product.max_buy_count,
            .openingSec = end,
            .state = int32_t(isSoldOut ? SpecialProduct::eState::Complete : SpecialProduct::eState::Progress)};
}

struct OfferLedger {
    // The start is not kept; Call works it out as the end less the rule's length. An old end stays
    // after the offer has run out, since Call needs it.
    OrderedMap<std::string, int64_t> ends;  // of those called up last, by type
    // Set by OfferGrowth, read by Tell and emptied by CatchUp. No rule has an empty type, so while
    // this is empty Tell adds nothing.
    std::string justCalled;                 // a jumping one that no answer has told of

    SpecialProducts Open(const Account& account, Pack pack) const {
        SpecialProducts offers;
        for (const Rule& rule : kRules) {
            const int64_t end = ends.ValueOr(rule.type);
            // A type that was never called up has the end 0 and so counts as over.
            if (rule.pack != pack || end <= account.Now()) continue;
            offers[rule.productId] = OfferOf(account, ProductOf(account, rule.productId), std::string(rule.type), end);
        }
        return offers;
    }

    /// False when it is sold out, or was there today already.
    bool Call(const Account& account, const Rule& rule) {
        const int64_t length = LengthOf(rule), last = ends.ValueOr(rule.type);
        // Compares the start of the last call with the start of today. If days begin at 00:00, a
        // two-hour offer called at 23:00 ends at 01:00; less two hours that is yesterday, so it
        // may be called again today. One called at 10:00 today may not.
        const bool wasCalledToday = last > 0 && last - length >= account.Today().start.UnixMilliseconds();
        const SubTableItem_Product& product = ProductOf(account, rule.productId);
        if (wasCalledToday || BoughtInTerm(account, product.id) >= product.max_buy_count) return false;
        ends[std::string(rule.type)] = account.Now() + length;
        return true;
    }

    void CatchUp(Account& account) {
        justCalled.clear();
        for (const Rule& rule : kRules) {
            // Looked up with Find, so a type that was never called up gets no entry here.
            if (int64_t* end = ends.Find(rule.type)) account.KeepWithin(LengthOf(rule), *end);
        }
    }

    void Welcome(Account& account, ResLogin& answer) const {
        answer.timeLimitPackage = Open(account, Pack::TimeLimit);
        answer.jumpingPackage = Open(account, Pack::Jumping);
        answer.normalPackage = Open(account, Pack::Normal);
        answer.weeklyPackage = WeeklyOffers(account);
        answer.summonFestivalPackage = FestivalOffers(account);
    }

    // Adds to the answer only after a jumping offer was called up. All open jumping offers go
    // along, and the key names the new one.
    void Tell(const Account& account, ResUpdateBasic& answer) const {
        const Rule* rule = std::ranges::find(kRules, justCalled, &Rule::type);
        if (rule == std::end(kRules)) return;
        answer.jumpingPackage = Open(account, Pack::Jumping);
        answer.jumpingPackageKey = rule->productId;
    }

    FIELDS(OfferLedger, ends, justCalled);
};
LEDGER(OfferLedger);

template <Pack kPack>
eStatus CallUp(Account& account, const ReqCanBuyProduct& request, ResCanBuyTimeLimitPackage& answer) {
    const Rule* rule = std::ranges::find(kRules, request.type, &Rule::type);
    // A type of another pack is refused like an unknown one, so neither command can call up a
    // jumping offer.
    if (rule == std::end(kRules) || rule->pack != kPack) return eStatus::InvalidType;
    auto& ledger = account.Of<OfferLedger>();
    const SubTableItem_Product& product = ProductOf(account, rule->productId);
    // Of these two the product says from which star on.
    const bool hasComeFar = kPack != Pack::TimeLimit || account.user.gameInfo.starRoadPoint >= product.feature_value_1;
    // The result is not needed: if the call is refused, an offer still running from earlier is
    // answered all the same.
    if (hasComeFar) ledger.Call(account, *rule);
    // Normal offers travel in this field as well, since both commands share the answer type.
    answer.timeLimitPackage = ledger.Open(account, kPack);
    return eStatus::Success;
}
ANSWERS(CanBuyTimeLimitPackage, CallUp<Pack::TimeLimit>);
ANSWERS(CheckPurchasableNormalPackage, CallUp<Pack::Normal>);

}  // namespace

SpecialProducts WeeklyOffers(const Account& account) {
    SpecialProducts offers;
    const int32_t stars = account.user.gameInfo.starRoadPoint;
    if (stars < kStarsForTheWeek) return offers;
    for (const auto* product :
         account.Tables().Get<SubTable_Product>().Get_ItemList(eProductCategory::timelimitpackage)) {
        // A product that a rule calls up would otherwise stand here all week without having been
        // called.
        const bool isCalledUp = std::ranges::count(kRules, product->id, &Rule::productId) > 0;
        const bool isOfUse = stars >= product->openConditionValue;
        if (isOfUse && !isCalledUp) offers[product->id] = OfferOf(account, *product, "weekly", EndOfWeek(account));
    }
    return offers;
}

SpecialProducts FestivalOffers(const Account& account) {
    SpecialProducts offers;
    // Two conditions, and an empty result if either fails: the summon hot time is running, and the
    // account has the same stars as the weekly offers ask for.
    const bool isOpen = OpenHotTimes(account).Contains(int64_t(eHotTime::Summon));
    if (!isOpen || account.user.gameInfo.starRoadPoint < kStarsForTheWeek) return offers;
    for (const auto* product : account.Tables().Get<SubTable_Product>().Get_ItemList(eProductCategory::festival_pack)) {
        offers[product->id] = OfferOf(account, *product, "summon", EndOfWeek(account));
    }
    return offers;
}

void OfferGrowth(Account& account, const DragonInfo& raised) {
    const auto* line = account.Tables().Get<SubTable_EvolutionSet>().Get_Item(raised.evoSetId);
    auto& ledger = account.Of<OfferLedger>();
    for (const Rule& rule : kRules) {
        if (rule.pack != Pack::Jumping) continue;
        // The number of a line, and the star from which it jumps. The first star is offered of a line that he lacks.
        const int32_t jump = ProductOf(account, rule.productId).feature_value_1;
        const auto* jumper = account.Tables().Get<SubTable_EvolutionSet>().Get_ItemByItemId(jump / 10);
        if (!jumper) continue;
        const bool fits = jump % 10 == 1 ? !account.dragons.Contains(jumper->evolutionSetId)
                                         : jumper == line && raised.evolution == jump % 10;
        // A rule that fits but is sold out or was called today lets the next one have its turn. At
        // most one offer is called up per raise.
        if (fits && ledger.Call(account, rule)) {
            ledger.justCalled = rule.type;
            return;
        }
    }
}
