/*
 * Sells items for summon shards, with a limit on how many of each may be bought. Show merges the
 * two records of past purchases into _bought and fills the list from it; each item then handles
 * its own tap, checks, request and count. After a purchase the item calls back, so that the shop
 * raises _bought and rewrites the shard balance.
 */
#include "client/ui/summon/PopSummonDragonShop.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_shop.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/summons/SubTable_SummonShardShop.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/SummonCommands.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/shop/Thanks.h"

COMPONENT(SummonDragonShopItem);
COMPONENT(PopSummonDragonShop);

namespace {

BigInt OwnShards() {
    return MyPlayerData().Get<SubPlayerData_Asset>().GetAssetBigIntegerValue(AssetId::Asset_SummonShard);
}

}  // namespace

void SummonDragonShopItem::SetData(const SubTableItem_SummonShardShop& row, int32_t currCnt, Callback<> buyComplete) {
    _itemId = row.itemId;
    _cost = row.buyCost;
    _currCnt = currCnt;
    _maxCnt = row.weeklyChargeCount;
    _callBackBuyComplete = std::move(buyComplete);
    const SubTableItem_Item* item = Tables().Get<SubTable_Item>().Get_Item(_itemId);
    Hide(iconImg);
    dragonIconImg->picture = item ? ResourceManager::Get_Sprite(item->icon) : "";
    Write(nameText, item ? item->Name() : "");
    costText->text = FormatValue(_cost);
    ShowCount();
}

void SummonDragonShopItem::ShowCount() {
    // Shows what is left, not what is bought: with 2 of 5 bought it reads 3/5.
    currCntText->text =
        Text(StringId::Str_UI_DragonSummon_PopShopitemBuyCount) + Format("{0}/{1}", {_maxCnt - _currCnt, _maxCnt});
    const bool isSoldOut = _currCnt >= _maxCnt;
    Show(buyCompletedObj, isSoldOut);
    price->picture = isSoldOut ? "ui/button_off" : "ui/button_honey";
}

Routine SummonDragonShopItem::OnClick() {
    // Both checks answer with a toast before a request is sent, and a request without success
    // leaves the count as it was.
    if (OwnShards() < BigInt(_cost)) co_return Toast(Text(StringId::Str_DragonShop_IsNotEnoughCost));
    if (_currCnt >= _maxCnt) co_return Toast(Text(StringId::Str_DragonShop_LimitCount));
    if (!co_await Ask<PacketEnum::DragonSummonBuyEgg>({.eggId = _itemId})) co_return;
    ++_currCnt;
    GiveThanks(Text(StringId::Str_Common_SendReward), true, 2);
    ShowCount();
    _callBackBuyComplete();
}

void PopSummonDragonShop::Show(const OrderedMap<std::string, int32_t>& fragmentBuyCnt, int64_t nextResetTime,
                               const std::vector<int32_t>& buyFragmentDragons) {
    const auto wares = Tables().Get<SubTable_SummonShardShop>().SortedBy(&SubTableItem_SummonShardShop::itemId);
    for (const auto* ware : wares) {
        const int32_t* count = fragmentBuyCnt.Find(std::to_string(ware->itemId));
        // A counter wins over the list; without one, an item in buyFragmentDragons counts as
        // bought once. With a counter of 2 for item 7 and only item 9 in the list, 7 gets 2, 9
        // gets 1 and the other wares get 0.
        _bought[ware->itemId] = count ? *count : int32_t(std::ranges::count(buyFragmentDragons, ware->itemId) > 0);
    }
    Fill(contentScroll, wares, [this](SummonDragonShopItem& item, const SubTableItem_SummonShardShop* row) {
        const auto onBought = [this, id = row->itemId] {
            // The item has raised its own _currCnt already; _bought must follow, since the fill
            // reads it whenever it sets up this row.
            ++_bought[id];
            BuyComplete();
        };
        item.SetData(*row, _bought[row->itemId], {this, onBought});
    });
    BuyComplete();
    SetLabel(nextResetTime - JTimer::Instance()->Get_UTCNow().UnixMilliseconds());
}

void PopSummonDragonShop::SetLabel(int64_t remainMs) {
    // A reset time already past gives a negative rest, which is shown as zero.
    const auto left = TimeSpan::FromMilliseconds(double(std::max<int64_t>(remainMs, 0)));
    if (reaminTimeText) reaminTimeText->text = HoursAndMinutes(left);
}

void PopSummonDragonShop::BuyComplete() { currFragmentCnt->text = FormatValue(OwnShards(), "#,##0"); }
