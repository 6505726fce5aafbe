#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_friends.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ShopCommands.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/shop/OfferParts.h"

// What a player is offered who is out of spins.

namespace {

constexpr char kOutOfSpins[] = "no_key";
constexpr int32_t kOfferKind = 2;

/// The first for who is out of spins; null without one.
const SpecialProduct* FindOffer(const std::optional<SpecialProducts>& offers, bool mustBeOpen) {
    if (!offers) return nullptr;
    for (const auto& [id, offer] : *offers) {
        if (offer.type == kOutOfSpins && offer.state == int32_t(SpecialProduct::eState::Progress) &&
            (!mustBeOpen || offer.End() > JTimer::Instance()->Get_UTCNow()))
            return &offer;
    }
    return nullptr;
}

}  // namespace

/// Always false: no spin begins.
bool CompBattleEggSpawn::CheckShowPackgeShop(bool p_ShowFailMessage) {
    if (TutorialManager::IsCheckQuest()) {
        if (p_ShowFailMessage) Toast(Text(StringId::Str_UI_Etc_FailNotReadyEgg), ToastLook::Fail);
    } else if (const SpecialProduct* offer = FindOffer(MyPlayerData().timeLimitPackage, true)) {
        ShowOffer(*offer);
    } else if (JGameServer::IsNull()) {
        GoToShop();
    } else {
        StartRoutine(CR_AskForOffer());
    }
    return false;
}

Routine CompBattleEggSpawn::CR_AskForOffer() {
    ReqCanBuyProduct request;
    request.type = kOutOfSpins;
    const auto answer = co_await Ask<PacketEnum::CanBuyTimeLimitPackage>(std::move(request));
    const SpecialProduct* offer = answer ? FindOffer(answer->timeLimitPackage, false) : nullptr;
    const DataShopItem* item = offer ? WareOf(*offer) : nullptr;
    if (!item) {
        GoToShop();
        co_return;
    }
    ChangePlayerData().timeLimitPackage = answer->timeLimitPackage;
    if (Progress().StarRoadGauge() < item->tableItem->feature_value_1) co_return;
    if (_battleUiMenu) _battleUiMenu->OpenLimitShop();
    if (offer->End() > JTimer::Instance()->Get_UTCNow()) ShowOffer(*offer);
}

void CompBattleEggSpawn::ShowOffer(const SpecialProduct& offer) {
    const DataShopItem* item = WareOf(offer);
    if (!item) return;
    JPop::Instance()->ShowSpecialProduct(*item, offer.productId, offer.buyCnt, offer.maxBuyCnt,
                                         offer.End() - JTimer::Instance()->Get_UTCNow(), kOfferKind);
}

void CompBattleEggSpawn::GoToShop() {
    const auto open = [this] {
        if (_battleUiMenu) _battleUiMenu->FromGUI_OnShopButtonClicked();
    };
    // As designed: this window has the title of another, which fits both.
    JPop::Instance()->PopWindow({.title = Text(StringId::Str_UI_Friend_PopupDeleteFriendTitle),
                                 .message = Text(StringId::Str_JpopDesc_NotEnoughSlotTicket),
                                 .confirmButtonText = Text(StringId::Str_System_Confirm),
                                 .onConfirm = {this, open},
                                 .subButtonText = Text(StringId::Str_Word_Cancel)});
}
