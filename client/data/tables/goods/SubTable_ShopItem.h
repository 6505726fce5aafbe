/*
 * Describes a shop item: what it costs, what it pays at once and day by day, and when it is on
 * sale. An item can span several lines with the same shopItemId: the first fills the plain fields,
 * and each can add to the two lists of payments. Values that are worked out after reading are left
 * out of FIELDS. Texts are kept as string ids and looked up through the table pointer at each
 * call.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/ShopTypes.h"
#include "client/data/tables/Table.h"

/// What a shop item pays out day by day.
struct DailyPayInfo : SubTableItem {
    // A line whose dayCount is 0 or less adds no daily payment.
    int32_t dayCount = 0, timeOfDay = 0;
    bool immediatelyPayable = false, isSendInbox = false;
    std::string_view assetId;
    int32_t assetCount = 0;
    std::string_view strId_Name;
    std::vector<std::string_view> needShopItemIdArray;
    std::vector<int32_t> needShopItemCountArray;

    // Needs the table pointer, which the Contract of the item that holds this payment sets.
    // Without a text the result is empty.
    std::string StrName() const { return table->Get_StringOr(strId_Name, ""); }
    FIELDS(DailyPayInfo, dayCount, timeOfDay, immediatelyPayable, isSendInbox, assetId, assetCount, strId_Name);
};

/// What a shop item pays out at once.
struct ShopItemPayInfo {
    bool sendInbox = false, ignoreUnpackOnSend = false, hideView = false;
    // Left empty, it marks a line without such a payment, whatever the count says.
    std::string_view assetId;
    int32_t assetCount = 0;
    FIELDS(ShopItemPayInfo, sendInbox, ignoreUnpackOnSend, hideView, assetId, assetCount);
};

/// An item of the shop that SubTable_Product has replaced. Its first line describes it; every line may add a payment.
struct SubTableItem_ShopItem : SubTableItem {
    using PayInfo = ShopItemPayInfo;

    // The row's number in the table. NumberRows writes it after loading, so it is not in FIELDS.
    int32_t index = 0;
    std::string_view shopItemId, productIdPostfix;
    int32_t shopItemNum = 0;
    int64_t seasonId = 0;
    std::string_view shopItemGroupId, shopItemPrefabName;
    bool isHide = false, isEvent = false, deActiveByJapan = false;
    int32_t characterLuck = 0, characterLuckNeutral = 0, characterLuckFire = 0, characterLuckWater = 0,
            characterLuckTree = 0;

    std::string_view costAssetId;
    int32_t costAssetCount = 0;
    // The price as the file has it; the code compares cashAmount instead.
    std::string_view cash;
    // Parsed from cash by OnRead, so it is not in FIELDS. Merge leaves it alone, so the first line
    // decides.
    int32_t cashAmount = 0;
    bool isCostAd = false;
    std::string_view cashDollar;
    bool showOnPending = false, blockMultiPurchase = false;

    // In the order of the lines: three lines that each name an asset give three entries. Empty
    // when none does.
    std::vector<PayInfo> payInfoList;
    // Belongs to the item as a whole; each entry of payInfoList has a flag of its own.
    bool sendInbox = false;
    std::string_view sellAssetId, sellAssetIdByJapan;
    int32_t sellAssetCount = 0, sellAssetCountByJapan = 0;
    bool dailyPayOverlap = false;
    // Its length is independent of that of payInfoList, as a line may add to one list, to both or
    // to neither.
    std::vector<DailyPayInfo> dailyPayInfo_List;

    bool isLimitedStock = false;
    int32_t stock = 0, maxStock = 0;
    // While this is None, UseResetStock is false, whatever the day and time fields beside it hold.
    ShopResetStockType resetStockType = ShopResetStockType::None;
    int32_t resetStockDayOfMonth = 0, resetStockDayOfWeek = 0, resetStockTimeOfDay = 0;
    ShopPeriodType periodType = ShopPeriodType::Always;
    DateTime startUtcTime, endUtcTime;
    bool completeTutorial = false;
    int32_t playerLevel = 0;
    std::string_view shopItemRestrictionId, showRestrictionId, hideRestrictionId;

    bool useAd = false;
    std::string_view strId_AdTitle, strId_AdDesc1, strId_AdDesc2, strId_AdDescBold;
    std::string_view strId_Name, strId_Desc, strId_DescBold, strId_Warning;
    std::array<std::string_view, 3> imageSpriteNameArray = {};

    // Tests the parsed number, so a cash text that comes to 0 does not count as a price.
    bool UseCash() const { return cashAmount > 0; }
    bool UseResetStock() const { return resetStockType != ShopResetStockType::None; }
    bool IsMonthlyReset() const { return resetStockType == ShopResetStockType::Monthly; }
    std::string PrefabPath() const;

    std::string StrName() const { return table->Get_StringOr(strId_Name, ""); }
    std::string StrDesc() const { return table->Get_StringOr(strId_Desc, ""); }
    std::string StrDescBold() const { return table->Get_StringOr(strId_DescBold, ""); }
    std::string StrWarning() const { return table->Get_StringOr(strId_Warning, ""); }
    // The texts of the advert are looked up without a fallback, unlike the four above.
    std::string StrAdTitle() const { return table->Get_String(strId_AdTitle); }
    std::string StrAdDesc1() const { return table->Get_String(strId_AdDesc1); }
    std::string StrAdDesc2() const { return table->Get_String(strId_AdDesc2); }
    std::string StrAdDescBold() const { return table->Get_String(strId_AdDescBold); }

    void OnRead();
    // Has to be called in the order of the lines, because the lists of payments keep the order in
    // which they are added.
    void Merge(const SubTableItem_ShopItem& later);
    void Contract(const Table& container);
    void Check() const;
    FIELDS(SubTableItem_ShopItem, shopItemId, productIdPostfix, shopItemNum, seasonId, shopItemGroupId,
           shopItemPrefabName, isHide, isEvent, deActiveByJapan, characterLuck, characterLuckNeutral, characterLuckFire,
           characterLuckWater, characterLuckTree, costAssetId, costAssetCount, cash, isCostAd, cashDollar,
           showOnPending, blockMultiPurchase, payInfoList, sendInbox, sellAssetId, sellAssetIdByJapan, sellAssetCount,
           sellAssetCountByJapan, dailyPayOverlap, dailyPayInfo_List, isLimitedStock, stock, maxStock, resetStockType,
           resetStockDayOfMonth, resetStockDayOfWeek, resetStockTimeOfDay, periodType, startUtcTime, endUtcTime,
           completeTutorial, playerLevel, shopItemRestrictionId, showRestrictionId, hideRestrictionId, useAd,
           strId_AdTitle, strId_AdDesc1, strId_AdDesc2, strId_AdDescBold, strId_Name, strId_Desc, strId_DescBold,
           strId_Warning, imageSpriteNameArray);
};

/// No file is named for it, so it is empty in the game.
class SubTable_ShopItem : public KeyedTable<&SubTableItem_ShopItem::shopItemId> {
    // Runs after loading, when lines with the same id are already one row, so index counts items
    // and not lines.
    void OnLoaded() override { NumberRows(&Row::index); }
};
