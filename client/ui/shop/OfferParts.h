#pragma once

// What all views of an offer share, which is a product that is on sale for a while.

#include "client/data/player/PlayerData.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/views/CompGUI_Item.h"

struct DataShopItem;

/// Where the player's data keeps those of one kind.
using OfferPack = std::optional<SpecialProducts> PlayerData::*;

/// Null for one that the shop lacks.
const DataShopItem* WareOf(const SpecialProduct& offer);
/// Takes over how often the shop says that it was bought. At its limit an offer is no longer on sale.
void CountBought(PlayerData& player, std::initializer_list<OfferPack> packs, int64_t productId);

/// The player's own record of it; null when no pack has one.
const SpecialProduct* FindOffer(std::initializer_list<OfferPack> packs, int64_t productId);
/// It is on sale, and its time is not over.
bool IsActiveProduct(const SpecialProduct& offer, DateTime nowUtc);

/// The purchase counts in these packs even if its view has closed meanwhile; `onBought` then falls silent.
void BuyOffer(const DataShopItem& ware, std::initializer_list<OfferPack> packs, Callback<> onBought);

/// "02H 05M 09S", or "05:09:42" below an hour.
std::string OfferTimeText(TimeSpan left);
/// Writes what is left by the server's clock. The last text stays.
Routine CR_CountOfferDown(Ref<Label> text, DateTime end);

/// A product with its goods, price and time. Any part may be missing.
struct OfferSheet {
    Ref<CompGUIStateGroup> stateGroup;  // "Gem", "Key", "Weekend0", "RuneWeekend0", "RuneWeekend1"
    Ref<Label> TXT_ProductName, TXT_TitleName, TXT_RemainTime, TXT_BuyCnt, TXT_Price, TXT_Bonus;
    Ref<GameObject> bonusObj;
    Ref<Image> IMG_Bg;
    std::vector<Ref<CompGUI_ItemBasic>> rewards;

    void Show(const DataShopItem& ware, std::string_view look) const;
    void ShowCount(int32_t count, int32_t limit) const;

    FIELDS(OfferSheet, stateGroup, TXT_ProductName, TXT_TitleName, TXT_RemainTime, TXT_BuyCnt, TXT_Price, TXT_Bonus,
           bonusObj, IMG_Bg, rewards);
};

/// The look of a weekly offer.
std::string_view WeeklyLook(const DataShopItem& ware);

/// A dragon that jumps to a star, with what comes along.
struct JumpSheet {
    Ref<Label> TXT_Name, TXT_RemainTime, TXT_Price, copiesText;
    std::vector<Ref<CompGUI_ItemBasic>> rewardImg;
    std::vector<Ref<CompGUIEvolutionSet>> dragons;
    Ref<JShow3DPrefab> before, after;
    Ref<CompGUIStateGroup> stateGroup;  // "1grade", "4grade" and "6grade"

    /// False, and nothing has changed, for a dragon or a star that there isn't.
    bool Show(const DataShopItem& ware, int32_t evolVal, int32_t starBefore, int32_t starAfter,
              int32_t starOfCards) const;

    FIELDS(JumpSheet, TXT_Name, TXT_RemainTime, TXT_Price, copiesText, rewardImg, dragons, before, after, stateGroup);
};
