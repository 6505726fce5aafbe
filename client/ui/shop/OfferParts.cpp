/*
 * The shared parts of offer views: finding an offer, counting its purchases, running its clock and
 * filling its sheet. BuyOffer sends a product through QVIap, and on success CountBought brings the
 * packs in line with the shop before listeners and then the view are told. The sheets only write
 * to their widgets and keep no state of the offer, so views hold their own copy and start
 * CR_CountOfferDown themselves.
 */
#include "client/ui/shop/OfferParts.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/shop/QVIap.h"
#include "engine/values/Numbers.h"

namespace {

void ShowGoods(const std::vector<Ref<CompGUI_ItemBasic>>& cells, std::span<const ProductRewardItem> goods) {
    std::vector<ItemInfo> items;
    // The amount shown is the item's Worth, not the raw value of the reward.
    for (const ProductRewardItem& one : goods) items.push_back({one.assetId, one.ToItem().Worth()});
    Fill(cells, items, [](CompGUI_ItemBasic& cell, const ItemInfo& item) { cell.Set(item, true); });
}

}  // namespace

const DataShopItem* WareOf(const SpecialProduct& offer) {
    return MyPlayerData().Get<SubPlayerData_Shop>().GetItem(offer.productId);
}

void CountBought(PlayerData& player, std::initializer_list<OfferPack> packs, int64_t productId) {
    const DataShopItem* ware = player.Get<SubPlayerData_Shop>().GetItem(productId);
    if (!ware) return;
    for (const OfferPack pack : packs) {
        if (!(player.*pack)) continue;
        for (auto& [key, offer] : *(player.*pack)) {
            if (offer.productId != productId) continue;
            // Set to the shop's total instead of raised by one, so counting the same purchase
            // twice does no harm.
            offer.buyCnt = ware->buyCount;
            // With a limit of 3, a count of 2 leaves the offer's state alone and 3 completes it.
            if (offer.buyCnt < offer.maxBuyCnt) continue;
            offer.state = int32_t(SpecialProduct::eState::Complete);
        }
    }
}

const SpecialProduct* FindOffer(std::initializer_list<OfferPack> packs, int64_t productId) {
    for (const OfferPack pack : packs) {
        if (!(MyPlayerData().*pack)) continue;
        // The result points into the player's data, so it shows later changes to that record but
        // should not be kept beyond them.
        for (const auto& [key, offer] : *(MyPlayerData().*pack)) {
            if (offer.productId == productId) return &offer;
        }
    }
    return nullptr;
}

bool IsActiveProduct(const SpecialProduct& offer, DateTime nowUtc) {
    // The end itself is already too late, as the comparison is strict.
    return offer.state == int32_t(SpecialProduct::eState::Progress) && offer.End() > nowUtc;
}

void BuyOffer(const DataShopItem& ware, std::initializer_list<OfferPack> packs, Callback<> onBought) {
    // The packs are copied into a vector because the array behind an initializer_list may be gone
    // by the time the store answers.
    const auto count = [packs = std::vector(packs), onBought](const std::string& productId) {
        for (const OfferPack pack : packs) {
            // The id comes back as text; one that is no number counts as 0.
            CountBought(ChangePlayerData(), {pack}, ParseNumber<int64_t>(productId).value_or(0));
        }
        // Raised after the packs are counted, so that listeners find the new counts and states.
        ChangePlayerData().Get<SubPlayerData_Shop>().OnOffersChanged.Raise();
        onBought();
    };
    // Bound to JPop and not to the view, so the count is taken even when the view is gone. The
    // view's own callback is nested inside.
    QVIap::PuchaseProduct(*ware.tableItem, {JPop::Instance(), count});
}

// 90 minutes take the long form, 59 minutes the clock.
std::string OfferTimeText(TimeSpan left) { return left.TotalHours() >= 1 ? HoursToSeconds(left) : FastClockText(left); }

// The time left is worked out from the fixed end on each frame, so skipped or slow frames add no
// error.
Routine CR_CountOfferDown(Ref<Label> text, DateTime end) {
    while (true) {
        const TimeSpan left = end - JTimer::Instance()->Get_UTCNow();
        // The label may have been destroyed during the wait for the frame.
        if (!text) co_return;
        text->text = OfferTimeText(left);
        // Checked after writing, so the text of the finished countdown is what remains.
        if (left <= TimeSpan()) co_return;
        co_await NextFrame();
    }
}

void OfferSheet::Show(const DataShopItem& ware, std::string_view look) const {
    Apply(stateGroup, look);
    const SubTableItem_Product& row = *ware.tableItem;
    Write(TXT_ProductName, row.Name());
    Write(TXT_TitleName, Text(row.str_desc));
    Write(TXT_Price, QVIap::GetPriceText(&row));
    // Without an image of its own the product keeps the background drawn before.
    if (!row.bg_image.empty()) Draw(IMG_Bg, row.bg_image);
    ::Show(bonusObj, !row.bonus_mark.empty());
    // A mark that is no number still shows the bonus object but leaves its text alone.
    if (ParseNumber<float>(row.bonus_mark)) Write(TXT_Bonus, TimesText(row.bonus_mark));
    ShowGoods(rewards, ware.items);
}

void OfferSheet::ShowCount(int32_t count, int32_t limit) const { Write(TXT_BuyCnt, Format("{0}/{1}", {count, limit})); }

std::string_view WeeklyLook(const DataShopItem& ware) {
    switch (ware.tableItem->idx) {
        case 53: return "RuneWeekend1";
        case 52: return "RuneWeekend0";
        default: return "Weekend0";
    }
}

bool JumpSheet::Show(const DataShopItem& ware, int32_t evolVal, int32_t starBefore, int32_t starAfter,
                     int32_t starOfCards) const {
    // Indexed by evolVal: 1, 3 and 5 have a look. The empty entries and values out of range make
    // Show return false.
    constexpr std::string_view kLooks[] = {"", "1grade", "", "4grade", "", "6grade"};
    const std::string_view look = evolVal > 0 && evolVal < std::ssize(kLooks) ? kLooks[evolVal] : "";
    // Integer division drops the last digit, so 1234 looks up 123.
    const auto* row = Tables().Get<SubTable_EvolutionSet>().Get_ItemByItemId(ware.tableItem->feature_value_1 / 10);
    const auto* line =
        row ? MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(row->evolutionSetId) : nullptr;
    const DataCharacter* grown = line ? line->Get_DataCharacterByStar(starAfter) : nullptr;
    // Stands before the first write, which is how a refused call leaves the sheet unchanged.
    if (!grown || look.empty()) return false;

    Apply(stateGroup, look);
    Write(TXT_Name, ware.tableItem->Name());
    Write(TXT_Price, QVIap::GetPriceText(ware.tableItem));
    // The first is the dragon itself.
    if (!ware.items.empty()) {
        Write(copiesText, TimesText(ware.items.front().value));
        ShowGoods(rewardImg, std::span(ware.items).subspan(1));
    }
    // The cards show the whole line at starOfCards, which callers choose apart from the two stars
    // of the 3D views.
    for (const auto& card : dragons) card->Set(*line, "", true, starOfCards);

    // A null dragon hides its view. That can concern only the star before, since the one after was
    // checked above.
    const auto show = [](const Ref<JShow3DPrefab>& view, const DataCharacter* dragon) {
        ::Show(view, dragon);
        if (!view || !dragon) return;
        view->Init(dragon->CharSubTableItem().HighModelResourcePath());
    };
    show(before, line->Get_DataCharacterByStar(starBefore));
    show(after, grown);
    return true;
}
