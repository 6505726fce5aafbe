/*
 * Gives the shop its vocabulary: enums for tabs, sale periods, stock resets and ways of payment,
 * and the text ids by which single items, item groups, mileage and daily pay are looked up. It
 * holds no logic.
 */
#pragma once

#include "engine/base/Names.h"

// The values follow the position and not the digit in the name: Limit stands between Package and
// Package2, so Package2 is 4 and Package6 is 8. A tab put in between renumbers those after it.
enum class ShopTabType {
    Product,
    GemShop,
    Package,
    Limit,
    Package2,
    Package3,
    Package4,
    Package5,
    Package6,
    General,
    General1,
    General2,
    Special,
    Special1,
    Special2,
    Special3,
    Charge,
    Charge1
};
NAMES(ShopTabType, Product, GemShop, Package, Limit, Package2, Package3, Package4, Package5, Package6, General,
      General1, General2, Special, Special1, Special2, Special3, Charge, Charge1);

// Length is no period but the count of those before it, 6, so it has to stay last.
enum class ShopPeriodType { Always, Term, Week1, Week2, Week3, Week4, Length };
NAMES(ShopPeriodType, Always, Term, Week1, Week2, Week3, Week4, Length);

// Has the same entries in the same order as RepeatDateType, though the two are separate types and
// need a cast to be compared.
enum class ShopResetStockType { None, Daily, Weekly, Monthly };
NAMES(ShopResetStockType, None, Daily, Weekly, Monthly);

enum class GoddessShopItemType { ShopItem, Cloth };
NAMES(GoddessShopItemType, ShopItem, Cloth);

enum class DailyPayPaymentMethodType { ImmediatelyPay, SendInbox, Accumulate };
NAMES(DailyPayPaymentMethodType, ImmediatelyPay, SendInbox, Accumulate);

namespace ShopItemId {
// These texts differ from the names of their constants, so an id can't be built from a name.
inline constexpr char ShopItem_PassDragon[] = "shop_item_pass_dragon_0";
inline constexpr char ShopItem_PassBattle[] = "shop_item_pass_battle_0";
// Here even the last word differs: the text ends in "always".
inline constexpr char ShopItem_AutoHandPlayEternal[] = "shop_item_flat_rate_autoplay_always";
}  // namespace ShopItemId

namespace ShopItemGroupId {
// In contrast to the item ids, each text here repeats its constant's name letter for letter. Some
// groups begin with ShopItemGroup and others with ShopItemGroup1, so the prefix alone does not
// find them all.
inline constexpr char ShopItemGroup_Gold[] = "ShopItemGroup_Gold";
inline constexpr char ShopItemGroup_Gem[] = "ShopItemGroup_Gem";
inline constexpr char ShopItemGroup1_GrowthBenefit[] = "ShopItemGroup1_GrowthBenefit";
inline constexpr char ShopItemGroup1_Pass[] = "ShopItemGroup1_Pass";
inline constexpr char ShopItemGroup1_SpecialPass[] = "ShopItemGroup1_SpecialPass";
inline constexpr char ShopItemGroup1_Pass_HalfPrice[] = "ShopItemGroup1_Pass_HalfPrice";
inline constexpr char ShopItemGroup1_FlatRate_0[] = "ShopItemGroup1_FlatRate_0";
inline constexpr char ShopItemGroup1_FlatRate_1[] = "ShopItemGroup1_FlatRate_1";
inline constexpr char ShopItemGroup1_TimeLimitRandomRotation[] = "ShopItemGroup1_TimeLimitRandomRotation";
inline constexpr char ShopItemGroup1_OnlinePass[] = "ShopItemGroup1_OnlinePass";
inline constexpr char ShopItemGroup1_SpecialPassStore[] = "ShopItemGroup1_SpecialPassStore";
inline constexpr char ShopItemGroup_Gem_Mileage[] = "ShopItemGroup_Gem_Mileage";
}  // namespace ShopItemGroupId

namespace MileageId {
inline constexpr char Mileage_Gem[] = "Mileage_Gem";
}  // namespace MileageId

namespace DailyPayId {
inline constexpr char DailyPay_0[] = "DailyPay_0";
}  // namespace DailyPayId
