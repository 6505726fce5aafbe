/*
 * Runs the page where runes are summoned, with its prices, free summons and festival. Open
 * connects the gauge and the festival's event and starts a clock for the festival texts; after a
 * summon, a claimed reward or a change of the festival, RefreshAfterSummon draws everything anew
 * from the player data. PriceOf decides between tickets and gems for the price tags as well as for
 * the buttons, so both agree. The window in manager supplies the levels, the festival's state and
 * the popups for buying and for results.
 */
#include "client/ui/runes/CompGUIPopRuneSummon.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_relics.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/summons/SubTable_RuneSummonLevel.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/RuneCommands.h"
#include "client/ui/dragon/UnseenGains.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/runes/CompGUIPopRuneSummonLevelInfo.h"
#include "client/ui/runes/CompGUIPopRuneSummonResult.h"
#include "client/ui/runes/CompGUIRuneSummonGauge.h"
#include "client/ui/runes/CompGUIWindow_RuneSystem.h"
#include "client/ui/runes/PopBuyWithRuneTicket.h"
#include "client/ui/runes/Runes.h"

COMPONENT(CompGUIPopRuneSummon);

namespace {

const SubPlayerData_Asset& Purse() { return MyPlayerData().Get<SubPlayerData_Asset>(); }

}  // namespace

void CompGUIPopRuneSummon::Open() {
    // The levels must be in the gauge before ShowFestival below, whose refresh sets the count on
    // it.
    runeSummonGauge->Set(manager->runeSummonLevels);
    Listen(runeSummonGauge->OnRewardClaimed, &CompGUIPopRuneSummon::RefreshAfterSummon);
    Listen(manager->OnRuneSummonFestivalStateChanged, &CompGUIPopRuneSummon::ShowFestival);
    ShowFestival(IsRuneSummonFestivalActive());
    // The clock of an earlier opening would otherwise tick on beside the new one.
    StopAllRoutines();
    StartRoutine(EverySecond([this] { ShowFestivalTexts(); }));
}

void CompGUIPopRuneSummon::OnRuneAction(RuneActionType action, ActionPhase phase) {
    // Only the main info counts, and only once its answer is in, since the refresh reads the
    // stored data.
    if (action == RuneActionType::MainInfo && phase == ActionPhase::AfterReceive) RefreshAfterSummon();
}

/// The page behind it hears of the change by itself.
void CompGUIPopRuneSummon::RefreshAfterSummon() {
    runeSummonGauge->UpdateLevel(MyRunes().SummonCount());
    ShowPrice({imgCost, imgNormalCost, txtCost, txtNormalCost, normalCost_obj}, 1);
    ShowPrice({imgCostMulti, imgNormalCostMulti, txtCostMulti, txtNormalCostMulti, normalCostMulti_obj},
              MIN_SUMMON_COUNT);
    ShowFestivalTexts();
    ShowFreeSummon();
}

// Prices

int32_t CompGUIPopRuneSummon::GemCost() const {
    const int32_t price = Tables().Get_ConfigInt(ConfigId::RuneSummonCost_Gem);
    return IsRuneSummonFestivalActive() ? MyRunes().GetDiscountedGemCost(price, 1) : price;
}

// Tickets count only if they cover the whole number, and the two are never mixed: 7 tickets pay
// for 5 summons, but 10 are priced wholly in gems. The discount lowers cost alone, while
// normalCost keeps the full price for comparison.
CompGUIPopRuneSummon::Price CompGUIPopRuneSummon::PriceOf(int32_t count) const {
    if (Purse().GetAssetValue(AssetId::Asset_RuneSummonTicket) >= count) {
        return {AssetId::Asset_RuneSummonTicket, count, count};
    }
    const int32_t price = Tables().Get_ConfigInt(ConfigId::RuneSummonCost_Gem);
    const int32_t normalCost = price * count;
    return {AssetId::Asset_Gem,
            IsRuneSummonFestivalActive() ? MyRunes().GetDiscountedGemCost(price, count) : normalCost, normalCost};
}

void CompGUIPopRuneSummon::ShowPrice(const PriceTag& tag, int32_t count) const {
    const Price price = PriceOf(count);
    // The full price appears only beside a gem price during the festival, as tickets have no
    // discount.
    Show(tag.normalCost_obj, IsRuneSummonFestivalActive() && price.assetId == AssetId::Asset_Gem);
    Draw(tag.imgCost, ResourceManager::GetSprite_AssetIcon(price.assetId));
    Draw(tag.imgNormalCost, ResourceManager::GetSprite_AssetIcon(AssetId::Asset_Gem));
    Write(tag.txtCost, FormatValue(price.cost));
    Write(tag.txtNormalCost, FormatValue(price.normalCost));
}

// Summons

Routine CompGUIPopRuneSummon::CR_Summon(int64_t itemId) {
    NotifyRuneRequest(RuneActionType::Summon);
    const auto answer = co_await UnseenGains::Ask<PacketEnum::RuneSummon>({.itemId = itemId, .summonCount = 1});
    // Without an answer the page stays as it is and no result opens.
    if (!answer) co_return;
    RefreshAfterSummon();
    OpenSummonResultPopup(*answer);
}

void CompGUIPopRuneSummon::OpenSummonResultPopup(const ResRuneSummon& answer) {
    // The result gets its runes before it opens. An answer without summonInfo gives it an empty
    // list.
    manager->SummonResult()->SetRunes(answer.summonInfo ? answer.summonInfo->runeIdAndCountList
                                                        : std::vector<RuneIdAndCountDto>());
    manager->OpenPopup(CompGUIWindow_RuneSystem::ePopup::SummonResult);
}

void CompGUIPopRuneSummon::OnSummon() {
    const Price price = PriceOf(1);
    // Only gems can be short here, because PriceOf picks the ticket just when there is one.
    if (!Purse().IsEnoughAsset(price.assetId, price.cost)) return SayNotEnough(AssetId::Asset_Gem);
    const bool isByTicket = price.assetId == AssetId::Asset_RuneSummonTicket;
    StartRoutine(CR_Summon(isByTicket ? AssetRuneSummonTicketId : kAssetGemId));
}

void CompGUIPopRuneSummon::OnFreeSummon() {
    constexpr int64_t kForFree = 0;
    // Asked again at the click, since the festival may have ended or the free summons run out
    // since the button was drawn.
    if (IsRuneSummonFestivalActive() && MyRunes().CanUseFreeSummon()) StartRoutine(CR_Summon(kForFree));
}

/// 0 at the highest level.
int32_t CompGUIPopRuneSummon::CountToNextLevel() const {
    const int64_t count = MyRunes().SummonCount();
    // The first level above the count is taken, so the levels must be in rising order: with needs
    // of 50, 100 and 200 and a count of 120, 80 are left.
    for (const SubTableItem_RuneSummonLevel* level : manager->runeSummonLevels) {
        if (level->needCount > count) return int32_t(level->needCount - count);
    }
    return 0;
}

/// As many as he can pay for, but not beyond the next level, unless that comes before the tenth.
void CompGUIPopRuneSummon::OnSummonMulti() {
    const std::string_view assetId = PriceOf(MIN_SUMMON_COUNT).assetId;
    const bool isByGems = assetId == AssetId::Asset_Gem;
    const int32_t price = isByGems ? GemCost() : 1;
    // A price of 0 or less gives a count of 0 and so avoids dividing by zero.
    int32_t count = price > 0 ? (Purse().GetAssetBigIntegerValue(assetId) / price).ToInt32() : 0;
    // With a minimum of 10 and enough for 35, a level that is 24 away limits him to 24, and one
    // that is 4 away to 10. At the highest level nothing is left, and only his means limit him.
    if (const int32_t left = CountToNextLevel(); left > 0) count = std::min(count, std::max(left, MIN_SUMMON_COUNT));
    // Tickets were chosen only if they cover the minimum, so it is gems that are short here too.
    if (count < MIN_SUMMON_COUNT) return SayNotEnough(AssetId::Asset_Gem);
    Draw(imgCostMulti, ResourceManager::GetSprite_AssetIcon(assetId));
    manager->buyPop->Show(this, assetId, MIN_SUMMON_COUNT, count);
}

// The festival

bool CompGUIPopRuneSummon::IsRuneSummonFestivalActive() const {
    // False without the window, so prices then carry no discount and nothing is free.
    return manager && manager->IsRuneSummonFestivalActive();
}

void CompGUIPopRuneSummon::ShowFestival(bool isFestival) {
    Apply(festivalStateGroup, isFestival ? "Festival" : "Normal");
    // Prices and free summons depend on the festival, so they must be drawn again along with the
    // state.
    RefreshAfterSummon();
}

void CompGUIPopRuneSummon::ShowFestivalTexts() const {
    Write(txtFestivalRatio, Text(StringId::Str_UI_RuneSummonFestival_Desc_0, MyRunes().GetClampedSaleRate()));
    const auto* festival = MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(eHotTime::RuneSummon);
    // With no festival open, the remaining time is zero.
    const TimeSpan left = festival ? festival->GetRemindTime(JTimer::Instance()->Get_UTCNow()) : TimeSpan();
    Write(txtRemainFestivalTime, PlainHoursToSeconds(left));
}

void CompGUIPopRuneSummon::ShowFreeSummon() const {
    const int32_t left = MyRunes().GetRemainFreeSummonCount();
    // Free summons belong to the festival: outside it the normal button shows even if some are
    // left. Exactly one of the two buttons is visible, while the count is written in either case.
    const bool isFree = IsRuneSummonFestivalActive() && left > 0;
    Write(txtFreeCount, Format("{0}/{1}", {left, MyRunes().MaxFreeCount()}));
    Show(free_obj, isFree);
    Show(normal_obj, !isFree);
}

// Other buttons

void CompGUIPopRuneSummon::OnClose() { manager->OpenPopup(CompGUIWindow_RuneSystem::ePopup::None); }

void CompGUIPopRuneSummon::OnInfo() { ShowPopup<CompGUIPopRuneSummonLevelInfo>(); }
