/*
 * Sells products and books what each account has bought. Purchases with in-game currency pass all
 * their checks, are paid, handed over and then booked; purchases with money arrive as receipts,
 * and their goods go to the mailbox or to the relay trail. Limits hold per term of a day, week or
 * month, and BoughtInTerm is the one place that decides whether an old count still applies. Paying
 * and handing over are shared with the relay trail.
 */
#include "localserver/shop/Shop.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/net/commands/TicketSales.h"
#include "engine/formats/Hash.h"
#include "engine/formats/Hex.h"
#include "localserver/dragons/Treasures.h"
#include "localserver/events/Events.h"
#include "localserver/events/PassBook.h"
#include "localserver/realm/Answers.h"
#include "localserver/realm/Calendar.h"
#include "localserver/realm/Realm.h"
#include "localserver/shop/Relay.h"

namespace {

using Product = SubTableItem_Product;

constexpr std::string_view kForMoney = "iap", kForFree = "Free";
constexpr int32_t kMostAtOnce = 9999;
constexpr int64_t kReceiptsADay = 200;
constexpr Deed kReceipts{1101};  // which only this source counts

// Tickets have no row of their own in the product table, so one is put together here from the
// config: one item, paid in gems, with a daily limit. That is why a copy is returned and not a
// pointer. Empty when the id is neither a product nor a ticket with a known asset.
std::optional<Product> FindProduct(const Table& tables, int64_t id) {
    if (const Product* row = tables.Get<SubTable_Product>().Get_Item(id)) return *row;
    const TicketSale* ticket = std::ranges::find(kTicketSales, id, &TicketSale::productId);
    const auto* asset = ticket != std::end(kTicketSales) ? tables.Get_AssetSubTableItem(ticket->assetId) : nullptr;
    if (!asset) return std::nullopt;
    return Product{.id = id,
                   .items = {{asset->itemId, 1}},
                   .price = tables.Get_ConfigInt(ticket->costKey),
                   .priceType = AssetId::Asset_Gem,
                   .max_buy_term = "daily",
                   .max_buy_count = tables.Get_ConfigInt(ticket->limitKey)};
}

DateTime StartOfTerm(std::string_view term, DateTime time) {
    if (term == "daily") return PeriodOf(Every::Day, time).start;
    if (term == "weekly") return PeriodOf(Every::Week, time).start;
    // Any other term, an empty one too, starts at the epoch for every time. All purchases then
    // fall in one term, and the count never starts over.
    return term == "monthly" ? PeriodOf(Every::Month, time).start : DateTime::kUnixEpoch;
}

PruchaseHistory Book(Account& account, int64_t productId, int32_t count) {
    // Must be read before the entry is overwritten, since it depends on the time of the last
    // purchase. If 3 were bought yesterday of a daily product and 1 today, the count becomes 1
    // while everCount goes from 3 to 4.
    const int32_t bought = BoughtInTerm(account, productId) + count;
    Account::Purchases& purchases = account.purchases[productId];
    purchases = {bought, account.Now(), purchases.everCount + count};
    return {productId, bought};
}

/// Whose coins outlast them. Those of the festival do, too, but its wares also lie in the shop, which never closes.
constexpr std::pair<eProductCategory, EventItemType> kStalls[] = {
    {eProductCategory::eventshop, EventItemType::RACE}, {eProductCategory::ornamentshop, EventItemType::TREE}};

bool IsStallOpen(const Realm& realm, eProductCategory category) {
    // A category without a stall matches no entry and so counts as open.
    const auto isClosed = [&](const auto& stall) { return stall.first == category && !SeasonOf(realm, stall.second); };
    return std::ranges::none_of(kStalls, isClosed);
}

/// As the client decides what to offer.
bool IsOnSale(const Account& account, const Product& product) {
    const DateTime now = account.realm->Now();
    // An end at the epoch means that the product has none.
    if (now < product.dateMin || (product.dateMax > DateTime::kUnixEpoch && now > product.dateMax)) return false;
    if (!IsStallOpen(*account.realm, product.category)) return false;
    // A product that requires another is on sale once that one is bought up to its limit in its
    // present term. This alone decides then; the dragon conditions below are not reached.
    if (const Product* before = account.Tables().Get<SubTable_Product>().Get_Item(product.required_product_id)) {
        return BoughtInTerm(account, before->id) >= before->max_buy_count;
    }
    if (product.feature_1 != eProductFeature::dragonid) return true;
    const auto* line = account.Tables().Get<SubTable_EvolutionSet>().Get_ItemByItemId(product.feature_value_1);
    const DragonInfo* dragon = line ? account.dragons.Find(line->evolutionSetId) : nullptr;
    // The dragon must be owned, and if the second feature is an evolution, it must have come at
    // least that far.
    return dragon && (product.feature_2 != eProductFeature::evolution || dragon->evolution >= product.feature_value_2);
}

std::vector<ItemInfo> Goods(const Account& account, const std::vector<ProductRewardItem>& rewards, int32_t count) {
    std::vector<ItemInfo> goods;
    for (const ProductRewardItem& reward : rewards) {
        // Widened before multiplying, so a large count cannot overflow 32 bits. Rewards with a
        // value of 0 or less are left out.
        if (reward.value > 0) goods.push_back(account.Reward(reward.assetId, int64_t{reward.value} * count));
    }
    return goods;
}

/// The money is gone by now, so no limit and no date keeps the goods from him. Only who comes with more receipts than
/// anybody pays in a day has to wait with them until the next one.
eStatus HonourReceipt(Account& account, const ReqIap& request, ResPruchase& answer) {
    const Product* product = account.Tables().Get<SubTable_Product>().Get_Item(request.product_id);
    // The product must be one for money, and its id in the store must match the request's.
    if (!product || product->priceType != kForMoney || product->marketpId != request.market_pid) {
        return eStatus::InvalidProduct;
    }
    if (request.bypass.empty()) return eStatus::InvalidReceipt;

    // Only the hash is kept and compared, so an entry has the same length however long the receipt
    // is.
    const std::string receipt = ToHex(Sha256(request.bypass));
    // Searches all accounts of the realm, so a receipt brings goods once, whoever sends it again.
    if (std::ranges::any_of(account.realm->accounts, [&](const auto& entry) {
            return std::ranges::count(entry.second.receipts, receipt) > 0;
        })) {
        // A success all the same, or the store would hold the purchase open for ever.
        answer.pruchaseHistory = {product->id, BoughtInTerm(account, product->id)};
        return eStatus::Success;
    }
    // Comes before the receipt is recorded; otherwise it would count as known tomorrow and bring
    // nothing. Receipts already known have returned above and do not count towards the day.
    if (account.Done(kReceipts, account.Today()) >= kReceiptsADay) return eStatus::NotYet;
    account.receipts.push_back(receipt);
    // A step of the trail hands over its own goods. Posting them here too would deliver them
    // twice.
    if (!TakePaidStep(account, *product)) {
        account.Post(MailType::Shop, Goods(account, product->items, 1));
        account.Post(MailType::Shop, Goods(account, product->items_mail, 1));
    }
    answer.pruchaseHistory = Book(account, product->id, 1);
    Pass::SendLate(account);
    account.Did(kCentsPaid, product->price);
    account.Did(kReceipts);
    return eStatus::Success;
}
ANSWERS(Iap, HonourReceipt);

eStatus Sell(Account& account, const ReqIap& request, ResPruchase& answer) {
    const std::optional<Product> product = FindProduct(account.Tables(), request.product_id);
    // Products for money are turned away here, as they need a receipt.
    if (!product || IsForMoney(*product) || product->category == eProductCategory::relayA)
        return eStatus::InvalidProduct;
    if (request.count < 0 || request.count > kMostAtOnce) return eStatus::BadRequest;
    if (!IsOnSale(account, *product)) return eStatus::NotOpen;

    // A count of 0 buys one.
    const int32_t count = std::max(request.count, 1), limit = product->max_buy_count;
    // The order is refused as a whole: with a limit of 5 and 4 bought, 2 more buy nothing, not
    // one.
    if (limit > 0 && BoughtInTerm(account, product->id) + count > limit) return eStatus::BuyLimit;
    const auto isOfUse = [&](const ProductRewardItem& item) { return IsTreasureWanted(account, item.assetId); };
    // One unwanted item stops the whole purchase, and does so before anything is paid.
    if (!std::ranges::all_of(product->items, isOfUse)) return eStatus::ExceedLimit;
    // The last step that can refuse. Everything after it hands over and books, so a new check
    // belongs above this line.
    if (!PayFor(account, *product, count)) return Lacks(product->priceType, answer);
    answer.rewardItems = HandOver(account, *product, count);
    answer.pruchaseHistory = Book(account, product->id, count);
    return eStatus::Success;
}
ANSWERS(BuyProduct, Sell);

eStatus CountTickets(Account& account, const ReqCommon&, ResGetBuyCount& answer) {
    // Each sale names the answer's field through a pointer to member, so a new ticket needs only
    // its row in kTicketSales.
    for (const TicketSale& ticket : kTicketSales) answer.*ticket.boughtToday = BoughtInTerm(account, ticket.productId);
    return eStatus::Success;
}
ANSWERS(GetBuyCount, CountTickets);

}  // namespace

int32_t BoughtInTerm(const Account& account, int64_t productId) {
    const Account::Purchases purchases = account.purchases.ValueOr(productId);
    const std::optional<Product> product = FindProduct(account.Tables(), productId);
    const auto startAt = [&](DateTime time) { return StartOfTerm(product ? product->max_buy_term : "", time); };
    // Two times lie in the same term when their terms start at the same moment. For a weekly
    // product, a purchase on the last day of a week no longer counts on the first day of the next.
    // A product never bought has the count 0 in either case.
    const bool isOfThisTerm =
        startAt(DateTime::FromUnixMilliseconds(purchases.latest)) == startAt(account.realm->Now());
    return isOfThisTerm ? purchases.count : 0;
}

bool IsForMoney(const Product& product) { return product.priceType == kForMoney; }

bool PayFor(Account& account, const Product& product, int32_t count) {
    // Free products never reach Pay. The price is widened before multiplying, as in Goods.
    return product.priceType == kForFree || account.Pay(product.priceType, int64_t{product.price} * count);
}

std::vector<ItemInfo> HandOver(Account& account, const Product& product, int32_t count) {
    Gains gains;
    for (const ItemInfo& item : Goods(account, product.items, count)) {
        // Only what is given at once lands in gains and so in the answer; posted items are not
        // reported.
        NeedsMailbox(account, item) ? account.Post(MailType::Shop, {item}) : account.Give(item, gains);
    }
    account.Post(MailType::Shop, Goods(account, product.items_mail, count));
    return std::move(gains.items);
}

bool NeedsMailbox(const Account& account, const ItemInfo& item) {
    const auto* row = account.Tables().Get<SubTable_Item>().Get_Item(item.itemId);
    // An item that the table does not know is given directly.
    return row && row->ComesByPost();
}

std::vector<PruchaseHistory> PurchaseHistory(const Account& account) {
    std::vector<PruchaseHistory> history;
    // Products last bought in an earlier term stay in the list, with a count of 0.
    for (const auto& [id, purchases] : account.purchases) history.push_back({id, BoughtInTerm(account, id)});
    return history;
}
