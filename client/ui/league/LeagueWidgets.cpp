/*
 * Holds four small parts: the countdown to the next match, a line of the match history, the coin
 * shop and the list of league prizes. The countdown is the one with a state to keep: SetTimer arms
 * it, OnFrame runs it down, and a button, Leave or the end of the time all finish in Complete. The
 * others are filled afresh at each Set or Show, and a purchase calls Show again to renew the
 * shelf.
 */
#include "client/ui/league/LeagueWidgets.h"

#include <cmath>

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_league.h"
#include "client/data/player/battles/DataBattleRecord.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/league/CompGUIViewRankRangeRow.h"
#include "client/ui/shop/BuyPopups.h"
#include "client/ui/shop/QVIap.h"
#include "client/ui/shop/ShopItems.h"
#include "engine/objects/Time.h"
#include "engine/values/Numbers.h"

COMPONENT(CompGUIRankingPVPTimer);
COMPONENT(CompGUIBattleRecordItem);
COMPONENT(CompGUIRankingPVPCoin);
COMPONENT(CompGUIRankingPVPReward);

// The countdown

void CompGUIRankingPVPTimer::OnAwake() {
    buttonRetry->onClick.Add(this, [this] { Complete(true); });
    buttonSkip->onClick.Add(this, [this] { Complete(false); });
}

// May be called while a countdown runs: the new one takes its place, and the former callback is
// dropped without an answer.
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
    // Run out, it answers as the retry button would if a retry is allowed, and as the skip button
    // would if not.
    if (time <= 0) Complete(isEnableRetry);
}

void CompGUIRankingPVPTimer::ShowTime() const {
    const auto text = isEnableRetry ? StringId::Str_UI_RankingPVP_AutoStartRestTime : StringId::Str_Caption_LeavingIn;
    // Rounded up, so 4.2 shows 5 and 0 appears when the time is really over. The last frame may
    // overshoot to, say, -0.01, which is raised to 0.
    UpdateText(Text(text, int32_t(std::ceil(std::max(time, 0.f)))));
}

void CompGUIRankingPVPTimer::UpdateText(std::string_view text) const { timeText->text = text; }

void CompGUIRankingPVPTimer::Complete(bool isRetry) {
    // The flag falls before the callback is called, so a later press, a Leave or another frame
    // returns here and the answer is given once.
    if (!std::exchange(isPlaying, false)) return;
    Hide(buttonRetry);
    onComplete(isRetry);
}

// The history

void CompGUIBattleRecordItem::Set(const DataBattleRecord& record) {
    int32_t outfitId = 0;
    // The id arrives as text. One that has no row in the table leaves the picture empty.
    ParseValue(record.evilPlayer.goddessClothId, outfitId);
    const auto* outfit = Tables().Get<SubTable_GoddessCloth>().Get_Item(outfitId);
    Draw(keeper, outfit ? JResources::LoadTexture(outfit->iconSpriteName, Object()) : "");
    nickName->text = record.evilPlayer.nickName;
    time->text = TimeAgo(JTimer::Instance()->Get_UTCNow() - record.utcTime);
    // A negative number brings its own sign: 12 becomes "+12", 0 becomes "+0" and -8 stays "-8".
    points->text = Format(record.addedWinPoint < 0 ? "{0}" : "+{0}", {record.addedWinPoint});
    result->Apply(record.isWin ? "Win" : "Lose");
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
    // No count means that the popup gave no choice, and nothing is bought.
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
