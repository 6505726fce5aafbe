// How a summon is shown: a reel runs over the cards, its shards fly to the player, and the dragon makes an entrance.

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/FingersOff.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/player/goods/SubPlayerData_Shop.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ShopCommands.h"
#include "client/ui/battle/CompBattleUIMenu.h"
#include "client/ui/dragon/CompGUIJPopWindowItem_GetCharacter.h"
#include "client/ui/dragon/NewDragons.h"
#include "client/ui/dragon/UnseenGains.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "client/ui/framework/widgets/CompGUITextAnim.h"
#include "client/ui/shop/OfferParts.h"
#include "client/ui/summon/CompGUIDragonSummon.h"
#include "client/ui/summon/CompGUIWindow_DragonSummon.h"
#include "engine/Effect.h"
#include "engine/Motion.h"

namespace {

constexpr char kLabel[] = "DragonSummon";

}  // namespace

// The reel

std::vector<float> CompGUIWindow_DragonSummon::SlowdownWaits(int32_t steps, float first, float last, float seconds) {
    // Both waits are held between 1 ms and 2 s, and last can't fall below first, so the reel slows
    // or keeps its pace but doesn't speed up.
    first = std::clamp(first, 0.001f, 2.f);
    last = std::clamp(last, first, 2.f);
    // The waits rise in a straight line, so their unscaled sum is the average of first and last
    // times steps, and scale stretches that sum to seconds. For 3 steps from 0.1 to 0.3 in 1.2 s,
    // the sum is 0.6 and scale is 2, giving 0.2, 0.4 and 0.6.
    const float scale = seconds / ((first + last) * float(steps) / 2);
    std::vector<float> waits;
    for (int32_t i = 0; i < steps; ++i) {
        // One step would divide 0 by 0 here, so it takes the slow end of the ramp instead.
        const float share = steps < 2 ? 1 : float(i) / float(steps - 1);
        waits.push_back((first + share * (last - first)) * scale);
    }
    return waits;
}

// lit is a position in _reel, not in dragons: _reel holds the indexes of the cards that take part,
// and cards outside it keep their light as it is. _curIndex remembers the position for the next
// step.
void CompGUIWindow_DragonSummon::SetOnly(size_t lit) {
    _curIndex = lit;
    for (size_t i = 0; i < _reel.size(); ++i) dragons[_reel[i]]->SetLit(i == lit);
}

Routine CompGUIWindow_DragonSummon::CR_Spin(int32_t target) {
    const auto count = int32_t(_reel.size());
    // An empty reel must leave here, because the steps below take a remainder by its size.
    if (count == 0) co_return;
    SetOnly(0);
    // Full speed runs for _stopStartTime seconds of unscaled time. The clamp on the wait keeps a
    // zero interval from turning the loop over without a pause.
    for (const double end = Time::Unscaled() + _stopStartTime; Time::Unscaled() < end;) {
        SetOnly((_curIndex + 1) % _reel.size());
        co_await RealSeconds(std::clamp(_spinInterval, 0.001f, 2.f));
    }
    // Whole laps added to the distance don't change where the reel stops: with 5 cards and 2 extra
    // laps, 10 more steps end on the same card. Should the sum be below 1, one full lap is run
    // instead, which also ends where it began.
    const int32_t steps = StepsToTarget(int32_t(_curIndex), target, count) + count * _extraLapsOnStop;
    for (const float wait : SlowdownWaits(steps < 1 ? count : steps, _spinInterval, _slowEndInterval, _stopLoopTime)) {
        SetOnly((_curIndex + 1) % _reel.size());
        co_await RealSeconds(wait);
    }
    co_await RealSeconds(0.5);
}

// A summon

Routine CompGUIWindow_DragonSummon::CR_Summon(ResDragonSummon answer) {
    // place indexes dragons, in the order of summonIdList, while target is a position in _reel,
    // which CR_Spin needs. With place 4 and a reel of 1, 4, 6, target is 1. Either lookup falls
    // back to 0 when it finds nothing.
    const auto found = std::ranges::find(_data.summonIdList, answer.summonId);
    const size_t place = found != _data.summonIdList.end() ? size_t(found - _data.summonIdList.begin()) : 0;
    const auto inReel = std::ranges::find(_reel, place);
    const int32_t target = inReel != _reel.end() ? int32_t(inReel - _reel.begin()) : 0;
    const bool isLast = answer.getList.size() >= kPlaces;
    {
        // The block ends this object's life before CR_Present, so it spans only the reel and the
        // shards; the pause after the presentation makes its own.
        const FingersOff fingersOff(kLabel);
        _isPlaying = true;
        _data.getList = answer.getList;
        Hide(multipleBtnObj);
        btnGroupObj->Play("Away");
        co_await contentGroupObj->Play("Away");
        if (!isLast) co_await CR_Spin(target);
        co_await CR_FlyShards(place);
        btnGroupObj->Play("Return");
        co_await contentGroupObj->Play("Return");
        co_await RealSeconds(0.5);
    }
    co_await CR_Present(place, answer);
    if (isLast) {
        const FingersOff fingersOff(kLabel);
        co_await RealSeconds(0.5);  // before the next list
    }
    _isPlaying = false;
}

/// The counter above shows them when they have arrived.
Routine CompGUIWindow_DragonSummon::CR_FlyShards(size_t place) {
    dragons[place]->ShowTaken();
    dragons[place]->SetLit(true);  // while it is celebrated
    confettiObj->SetPosition(dragons[place]->Object().Position());
    Show(confettiObj);
    cntTextAnim[place]->SetValue(0);
    pointRewardParticle->Object().SetPosition(fragmentTextAnim[place]->Object().Position());
    // Without a counter on the HUD, the particle keeps the goal it had.
    if (const auto counter = CompGUIHUD::Instance()->CounterOf(AssetId::Asset_SummonShard))
        pointRewardParticle->goal = counter->Object();
    Show(pointRewardParticle);
    co_await pointRewardParticle->Play();
    Hide(pointRewardParticle);
    ChangePlayerData().Get<SubPlayerData_Asset>().ResetConsume();
    CompGUIAssetItem::RefreshAll(AssetId::Asset_SummonShard);
}

Routine CompGUIWindow_DragonSummon::CR_Present(size_t place, ResDragonSummon answer) {
    // Looked up before SetData, which runs over the window again and may give the card another
    // item. Without a row the window is still redrawn, and only the entrance is left out.
    const auto* row = Tables().Get<SubTable_EvolutionSet>().Get_ItemByItemId(dragons[place]->ItemID());
    SetData(_data, true);
    if (!row) co_return;
    const std::string line(row->evolutionSetId);
    const DragonGachaResult result = answer.summonResult.value_or(DragonGachaResult{.evoSetId = line, .count = 1});
    co_await CR_ShowNewDragon(result, answer.awakenStoneHistory.ValueOr(line),
                              Text(StringId::Str_UI_Etc_PopupGetDragon));
    UnseenGains::Forget();
    AskForReviewOf(row->rarityId, eReviewType::LegendDragon_Summon);
}

// Other dragons

Routine CompGUIWindow_DragonSummon::CR_Redraw(ResDragonSummonInfo answer) {
    const FingersOff fingersOff(kLabel);
    _isPlaying = true;
    for (const Ref<CompGUIDragonSummon>& card : dragons) card->TurnToBack();
    _data = std::move(answer);
    _data.isReset = true;
    co_await resetAnimator->Play("redraw");
    _isPlaying = false;
}

void CompGUIWindow_DragonSummon::EndAnimCardReset() { SetData(_data, false); }

Routine CompGUIWindow_DragonSummon::CoEndReset() {
    // The cards start 0.2 s apart without waiting for one another, so five take about a second.
    // Only then is isReset cleared and the window drawn again.
    for (const Ref<CompGUIDragonSummon>& card : dragons) {
        card->StartAnimCardReset();
        co_await RealSeconds(0.2);
    }
    _data.isReset = false;
    SetData(_data, false);
}

void CompGUIWindow_DragonSummon::RunShake() {
    shakeObj->Play(shakeObj->FirstClip());
    fadeInOutObj->Play(fadeInOutObj->FirstClip());
}

// Without gems

Routine CompGUIWindow_DragonSummon::CR_OfferGems() {
    const auto offer = [](const SpecialProduct& product, int32_t type) {
        const DataShopItem* ware = WareOf(product);
        if (!ware) return false;
        const TimeSpan left = product.End() - JTimer::Instance()->Get_UTCNow();
        JPop::Instance()->ShowSpecialProduct(*ware, product.productId, product.buyCnt, product.maxBuyCnt, left, type);
        return true;
    };
    // Returns a pointer into the given products, so these must outlive its use: the player's own
    // for a running offer, those in answer for a new one.
    const auto find = [](const std::optional<SpecialProducts>& products, DateTime openAfter) -> const SpecialProduct* {
        if (!products) return nullptr;
        for (const auto& [id, product] : *products) {
            if (product.type == "no_gem" && IsActiveProduct(product, openAfter)) return &product;
        }
        return nullptr;
    };
    if (const auto* running = find(MyPlayerData().timeLimitPackage, JTimer::Instance()->Get_UTCNow())) {
        offer(*running, 1);
        co_return;
    }
    Toast(Text(StringId::Str_Common_IsNotEnoughGem));
    const auto answer = co_await Ask<PacketEnum::CanBuyTimeLimitPackage>({.type = "no_gem"});
    const SpecialProduct* product = answer ? find(answer->timeLimitPackage, DateTime()) : nullptr;
    const DataShopItem* ware = product ? WareOf(*product) : nullptr;
    if (!ware) co_return;
    // Stored before the gauge is checked, so the player's data has the package even when the gauge
    // is too low to show it now. product still points into answer, which this assignment only
    // copies from.
    ChangePlayerData().timeLimitPackage = answer->timeLimitPackage;
    if (MyPlayerData().Get<SubPlayerData_GameInfo>().StarRoadGauge() < ware->tableItem->feature_value_1) co_return;
    if (const auto menu = CompBattleUIMenu::OfMainMode()) menu->OpenLimitShop();
    offer(*product, 2);
}
