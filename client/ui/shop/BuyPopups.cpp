#include "client/ui/shop/BuyPopups.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "client/ui/shop/CountChooser.h"

COMPONENT(PopBuyWithAsset);
COMPONENT(PopBuyWithAssetMinMax);
COMPONENT(PopMinMaxBasic);

namespace {

BigInt HoldingOf(std::string_view assetId) {
    return MyPlayerData().Get<SubPlayerData_Asset>().GetAssetBigIntegerValue(assetId);
}

/// How many the player can pay and may still buy. A free one is only limited by its row.
int32_t MostOf(const DataShopItem& item) {
    const SubTableItem_Product& row = *item.tableItem;
    const int32_t affordable = row.price > 0 ? (HoldingOf(row.priceType) / row.price).ToInt32() : INT32_MAX;
    return row.max_buy_count ? std::min(affordable, row.max_buy_count - item.buyCount) : affordable;
}

}  // namespace

// A price

void PopBuyWithAsset::Show(const Question& question, Callback<Answer> onComplete) {
    _onComplete = std::move(onComplete);
    titleText->text = question.title;
    WriteOrHide(descText, question.desc);
    WriteOrHide(subDescText, question.subDesc);
    if (!question.cost) return;
    costIcon->picture = ResourceManager::GetSprite_AssetIcon(question.cost->assetId);
    costText->text = FormatValue(question.cost->Count(), "n0");
}

// Units of a product

void PopBuyWithAssetMinMax::Show(const Question& question, Callback<Answer> onComplete) {
    const DataShopItem& item = *question.item;
    _productId = item.productId;
    _onComplete = std::move(onComplete);
    titleText->text = item.tableItem->Name();
    costIcon->picture = ResourceManager::GetSprite_AssetIcon(item.tableItem->priceType);
    ShowPicture(item);
    chooser->Begin(1, MostOf(item), 1);
}

void PopBuyWithAssetMinMax::ShowPicture(const DataShopItem& item) {
    Hide(itemImage, countText);
    if (item.items.empty()) return;
    const auto* row = Tables().Get<SubTable_Item>().Get_Item(item.items[0].assetId);
    itemImage->picture = row ? ResourceManager::Get_Sprite(row->icon) : "";
    countText->text = TimesText(item.items[0].value);
    ::Show(itemImage);
    ::Show(countText);
}

void PopBuyWithAssetMinMax::Refresh() {
    const DataShopItem* item = MyPlayerData().Get<SubPlayerData_Shop>().GetItem(_productId);
    if (item) costText->text = FormatValue(int64_t(item->tableItem->price) * chooser->Count(), "#,##0");
}

void PopBuyWithAssetMinMax::OnClickBuy() {
    const DataShopItem* item = MyPlayerData().Get<SubPlayerData_Shop>().GetItem(_productId);
    const SubTableItem_Product& row = *item->tableItem;
    if (HoldingOf(row.priceType) < BigInt(row.price) * chooser->Count()) {
        JPop::Instance()->PopMessageRise(eStatus::NotEnoughAsset, std::string(row.priceType));
    } else if (!item->IsOpen()) {
        Toast(Text(StringId::Str_ToastMsg_NoneBuyCount));
    } else {
        _onComplete(chooser->Count());
    }
    Close();
}

// Units of an asset

void PopMinMaxBasic::Show(const Question& question, Callback<Answer> onComplete) {
    _onComplete = std::move(onComplete);
    _onChanged = question.onChangedValue;
    WriteOrHide(titleText, question.title);
    WriteOrHide(descText, question.desc);
    okButton->caption = question.button;
    costIcon->picture = ResourceManager::GetSprite_AssetIcon(question.assetId);
    ::Show(subDescRoot, bool(_onChanged));
    if (hudSetter && !question.hudAssetIds.empty()) {
        hudSetter->optionData.showHudAssetIds = question.hudAssetIds;
        CompGUIHUDSetter::Refresh();
    }
    chooser->Begin(1, HoldingOf(question.assetId).ToInt32(), 1);
}

void PopMinMaxBasic::Refresh() {
    costText->text = FormatValue(chooser->Count(), "#,##0");
    if (_onChanged) subDescText->text = _onChanged(chooser->Count());
}

void PopMinMaxBasic::OnClickOk() {
    _onComplete(chooser->Count());
    Close();
}
