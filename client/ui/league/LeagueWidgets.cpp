#include "client/ui/league/LeagueWidgets.h"

#include <cmath>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_league.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/league/CompGUIViewRankRangeRow.h"
#include "client/ui/shop/BuyPopups.h"
#include "client/ui/shop/QVIap.h"
#include "client/ui/shop/ShopItems.h"
#include "engine/objects/Time.h"

COMPONENT(CompGUIRankingPVPTimer);
COMPONENT(CompGUIRankingPVPCoin);
COMPONENT(CompGUIRankingPVPReward);

// The countdown

void CompGUIRankingPVPTimer::OnAwake() {
    buttonRetry->onClick.Add(this, [this] { Complete(true); });
    buttonSkip->onClick.Add(this, [this] { Complete(false); });
}

void CompGUIRankingPVPTimer::SetTimer(float seconds, bool enableRetry, Callback<bool> whenDone) {
    time = seconds;
    isEnableRetry = enableRetry;
    onComplete = std::move(whenDone);
    isPlaying = true;
    Show(buttonRetry, isEnableRetry);
    ShowTime();
}

void CompGUIRankingPVPTimer::OnFrame() {
    if (!isPlaying) return;
    time -= Time::Delta();
    ShowTime();
    if (time <= 0) Complete(isEnableRetry);
}

void CompGUIRankingPVPTimer::ShowTime() const {
    const auto text = isEnableRetry ? StringId::Str_UI_RankingPVP_AutoStartRestTime : StringId::Str_Caption_LeavingIn;
    timeText->text = Text(text, int32_t(std::ceil(std::max(time, 0.f))));
}

void CompGUIRankingPVPTimer::Complete(bool isRetry) {
    if (!std::exchange(isPlaying, false)) return;
    Hide(buttonRetry);
    onComplete(isRetry);
}

// The shop

void CompGUIRankingPVPCoin::Show() {
    Object().SetActive(true);
    FillShelf(productGroup, MyPlayerData().Get<SubPlayerData_Shop>().GetItemList(eProductCategory::PVPCoin));
}

Routine CompGUIRankingPVPCoin::OnBuyItem(int64_t productId) {
    const auto player = JPlayerDataManager::Root();  // keeps the product beyond the wait
    const DataShopItem& product = *player->Get<SubPlayerData_Shop>().GetItem(productId);
    const auto count = co_await Ask<PopBuyWithAssetMinMax>({.item = &product});
    if (count) QVIap::PuchaseProduct(*product.tableItem, {this, [this] { Show(); }}, {}, true, *count);
}

// The prizes

void CompGUIRankingPVPReward::Show(int64_t score) {
    Object().SetActive(true);
    Fill(leagueList, Tables().Get<SubTable_RankingPVPLeague>().GetEnabledLeagueTypeList(),
         [score](CompGUIViewRankRangeRow& row, const SubTableItem_RankingPVPLeague* league) {
             row.Set(score, *league);
         });
}
