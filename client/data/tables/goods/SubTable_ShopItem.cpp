/*
 * Builds each shop item from one or more lines. OnRead strips a line of the payments that it does
 * not have, Merge appends the rest to the item's first line, and Contract gives the daily payments
 * the table that their texts need.
 */
#include "client/data/tables/goods/SubTable_ShopItem.h"

TABLE(SubTable_ShopItem, .hasNoFile = true, .repeated = Repeated::Merge,
      .columns = {{"{SendInbox}", "payInfoList.sendInbox"},
                  {"{IgnoreUnpackOnSend}", "payInfoList.ignoreUnpackOnSend"},
                  {"{HideView}", "payInfoList.hideView"},
                  {"{SellAssetId}", "payInfoList.assetId"},
                  {"{SellAssetCount}", "payInfoList.assetCount"},
                  {"{DailyPayDayCount}", "dailyPayInfo_List.dayCount"},
                  {"{DailyPayTimeOfDay}", "dailyPayInfo_List.timeOfDay"},
                  {"{DailyPayImmediatelyPayable}", "dailyPayInfo_List.immediatelyPayable"},
                  {"{DailyPayIsSendInbox}", "dailyPayInfo_List.isSendInbox"},
                  {"{DailyPayAssetId}", "dailyPayInfo_List.assetId"},
                  {"{DailyPayAssetCount}", "dailyPayInfo_List.assetCount"},
                  {"{DailyPayStrId_Name}", "dailyPayInfo_List.strId_Name"},
                  {"ImageSpriteName{0-2}", "imageSpriteNameArray"}});

std::string SubTableItem_ShopItem::PrefabPath() const {
    // The name is a string_view, which cannot be added to a literal, hence the std::string.
    return "GUI/Prefab/ShopItemTemplate/ShopProductPrefab/" + std::string(shopItemPrefabName);
}

void SubTableItem_ShopItem::OnRead() {
    cashAmount = ParseInt(cash);
    // A line arrives with one entry in each list, even if its cells are blank. Without this, a
    // line that only adds a daily payment would add an empty immediate one as well.
    if (payInfoList.front().assetId.empty()) payInfoList.clear();
    if (dailyPayInfo_List.front().dayCount <= 0) dailyPayInfo_List.clear();
}

void SubTableItem_ShopItem::Merge(const SubTableItem_ShopItem& later) {
    // Only the payments of a later line are taken; its other columns are ignored.
    for (const PayInfo& pay : later.payInfoList) payInfoList.push_back(pay);
    for (const DailyPayInfo& pay : later.dailyPayInfo_List) dailyPayInfo_List.push_back(pay);
}

void SubTableItem_ShopItem::Contract(const Table& container) {
    // Only payments already in the list get the pointer, so this must come after the last Merge.
    for (DailyPayInfo& pay : dailyPayInfo_List) pay.table = &container;
}

void SubTableItem_ShopItem::Check() const {
    table->CheckStrIds({strId_Name, strId_Desc, strId_DescBold, strId_Warning, strId_AdTitle, strId_AdDesc1,
                        strId_AdDesc2, strId_AdDescBold});
}
