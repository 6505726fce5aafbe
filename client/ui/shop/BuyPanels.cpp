// Those popups that buy by themselves

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_shop.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/Table.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/TicketSales.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "client/ui/shop/BuyPopups.h"
#include "client/ui/shop/CountChooser.h"

COMPONENT(BuyPanel);
COMPONENT(PopBuyWithGems);

namespace {

bool CanPay(std::string_view assetId, int32_t price, int32_t count) {
    // The product is taken as BigInt, since price times count may be more than 32 bits hold.
    return MyPlayerData().Get<SubPlayerData_Asset>().IsEnoughAsset(assetId, BigInt(price) * count);
}

}  // namespace

Routine BuyPanel::CR_Buy(int64_t productId, int32_t count) {
    // A failed request ends here, with the panel still open and the count still chosen.
    if (!co_await Ask<PacketEnum::BuyProduct>({.product_id = productId, .count = count})) co_return;
    Toast(Text(StringId::Str_BuyingProduct_Success));
    CompGUIAssetItem::RefreshAll();
    Object().SetActive(false);
}

void BuyPanel::ShowCost(int32_t price) {
    // Widened before the multiplication: 300,000 times 10,000 is 3 billion, too much for 32 bits.
    costText->text = FormatValue(int64_t(price) * chooser->Count(), "#,##0");
    buy->look = chooser->Count() > 0 ? "button_honey" : "button_off";  // and says why
}

// Tickets

void PopBuyWithGems::Show(std::string_view assetId) {
    // The id is copied into the callback, because the text behind the view may be gone when the
    // answer comes.
    const auto open = [this, id = std::string(assetId)](const ResGetBuyCount& boughtToday) {
        if (boughtToday.status == 0) ShowTickets(id, boughtToday);
    };
    JGameServer::Instance()->Send<PacketEnum::GetBuyCount>({}, {this, open});
}

void PopBuyWithGems::ShowTickets(std::string_view assetId, const ResGetBuyCount& boughtToday) {
    const TicketSale* sale = std::ranges::find(kTicketSales, assetId, &TicketSale::assetId);
    // An asset without a sale leaves before anything is shown or changed.
    if (sale == std::end(kTicketSales)) return;
    Object().SetActive(true);
    _cost = Tables().Get_ConfigInt(sale->costKey);
    _productId = sale->productId;
    const int32_t limit = Tables().Get_ConfigInt(sale->limitKey);
    // Capped so that the rest below can't go under 0: with a limit of 5 and 7 bought, it reads 5/5
    // and none can be chosen.
    const int32_t bought = std::min(boughtToday.*sale->boughtToday, limit);
    titleText->text = Text(sale->titleId);
    itemIcon->picture = ResourceManager::GetSprite_AssetIcon(assetId);
    dailyLimitText->text = Format("{0}/{1}", {bought, limit});
    // Starts at 0, so the player has to choose a count himself. With 2 of 5 bought, up to 3 are
    // left.
    chooser->Begin(0, limit - bought, 0);
}

void PopBuyWithGems::OnClickBuy() {
    const int32_t count = chooser->Count();
    // The button only looks switched off at 0; the click still arrives and is answered here.
    if (count < 1) return Toast(Text(StringId::Str_Common_RequireCount));
    if (CanPay(AssetId::Asset_Gem, _cost, count)) {
        StartRoutine(CR_Buy(_productId, count));
        return;
    }
    // Too few gems close the panel first, then an alarm offers the way to the shop. Its callback
    // captures nothing, so it doesn't depend on this panel.
    Object().SetActive(false);
    JPop::Instance()->ShowAlarm(Text(StringId::Str_PopAlarm_NotEnoughGem),
                                [] { CompGUIHUD::GoToShop(CompGUIWindow_Shop::TabType::Dia); });
}
