/*
 * Registers the asset actions under their numbers and holds the rules of three of them. The others
 * keep the base rule, which succeeds and changes nothing.
 */
#include "client/data/player/actions/Actions_Asset.h"

#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/player/account/SmallStores.h"
#include "client/data/player/goods/SubPlayerData_DailyPay.h"
#include "client/data/tables/Table.h"

ACTION(ActionItem_AdCharge, 1001000);
ACTION(ActionItem_Asset_AssetOnTimeRefresh, 1003000);
ACTION(ActionItem_Asset_EggBoostAd, 1003001);
ACTION(ActionItem_Asset_EggBoostGem, 1003002);
ACTION(ActionItem_Asset_EggBoostGemFree, 1003003);
ACTION(ActionItem_Asset_EggBoostSuper, 1003004);
ACTION(ActionItem_BuffOn, 1300003);
ACTION(ActionItem_DailyPay_Pay, 1049000);
ACTION(ActionItem_ShowFakeAd, 1001001);
ACTION(ActionItem_SlotGacha, 1365000);
ACTION(ActionItem_SpecialAlchemy_ForeCastReset, 1053002);

ActionResultType ActionItem_Asset_EggBoostAd::Run(PlayerData& player) {
    // MakeLog stamps the record with the action's time and number, so Init has to come before the
    // run.
    MakeLog<Log>().setDuration = player.table->Get_ConfigInt(ConfigId::EggBoostAdTime);
    return Success;
}

ActionResultType ActionItem_DailyPay_Pay::Run(PlayerData& player) {
    auto& store = player.Get<SubPlayerData_DailyPay>();
    // Asked before anything changes, so that an Error leaves the payment unmade. Check and payment
    // use the same actionDateTime and so cannot fall on different days.
    if (!store.IsPossibleDailyPay(dailyPayId, actionDateTime)) return Error;
    store.Apply_DailyPay(dailyPayId, actionDateTime);
    return Success;
}

ActionResultType ActionItem_SpecialAlchemy_ForeCastReset::Run(PlayerData& player) {
    player.Get<SubPlayerData_Alchemy>().SpecialAlchemyReset();
    return Success;
}
