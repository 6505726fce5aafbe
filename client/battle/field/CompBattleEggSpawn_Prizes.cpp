#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/Text.h"
#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/goods/AssetSubTableItem.h"
#include "client/data/tables/summons/SubTable_DragonEgg.h"
#include "client/data/tables/summons/SubTable_SlotMachineResult.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/net/commands/SlotCommands.h"
#include "client/ui/battle/CompBattleSlotItem.h"
#include "client/ui/battle/CompGUISlotResult.h"
#include "client/ui/eggs/CompBattleUIDragonEgg.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "client/ui/framework/widgets/CompGUIItemNoti.h"
#include "engine/Effect.h"
#include "engine/Widgets.h"

// What a spin has brought flies to its counter. The player has it already.

namespace {

enum SlotFx { kGold, kShields, kSpins, kEventCoins, kGems, kSpeedTickets };

constexpr float kCoinSoundDelays[] = {0, 0.25f, 0.5f};
constexpr float kNotice = 1;  // seconds
constexpr int32_t kTicketsForMore = 40;

/// What the machine says of its egg, by the event.
struct EggWords {
    std::string_view event;
    std::vector<std::string_view> ids;
};
const EggWords EGG_ANIMATION_NOTI_EVENT[] = {
    {"noti_1", {StringId::Str_GetEgg_Step_0, StringId::Str_GetEgg_Step_1, StringId::Str_GetEgg_Step_2}},
    {"noti_2", {StringId::Str_GetEgg_Step_3}},
    {"noti_3", {StringId::Str_GetEgg_Step_4}},
    {"noti_4", {StringId::Str_GetEgg_Step_5}}};

void PlayCoinSounds(bool isJackpot) {
    for (const float delay : kCoinSoundDelays) JAudio::Instance()->PlaySFX(SoundId::coins, delay);
    if (isJackpot) JAudio::Instance()->PlaySFX(SoundId::jackpot);
}

std::string NameOfAsset(const char* assetId) {
    const auto* row = Tables().Get_AssetSubTableItem(assetId);
    return row ? row->AssetName() : "";
}

/// That of the HUD, which moves its counters as their numbers grow; empty for what it does not count.
Ref<CompGUIAssetItem> CounterOf(int32_t fx) {
    const char* const asset = fx == kGold      ? AssetId::Asset_Gold
                              : fx == kShields ? AssetId::Asset_Shield
                              : fx == kGems    ? AssetId::Asset_Gem
                                               : nullptr;
    const auto hud = asset ? CompGUIHUD::Instance() : nullptr;
    return hud ? hud->CounterOf(asset) : nullptr;
}

}  // namespace

void CompBattleEggSpawn::OnShowEvent(std::string_view event) {
    if (event == SLOT_EVENT_FIRE) PayOut();
    if (event == QVAnmationEvent::SlotResultEventKey) {
        Hide(subSlotResult);  // it has told what grows, and would look out below
        JPop::Instance()->ShowSlotResult(*_spin.answer, _spin.answer->usingTicketCount);
    }
    NormalSlotEventProcess(event);
}

void CompBattleEggSpawn::PayOut() {
    const ResRunSlot& won = *_spin.answer;
    const int32_t energy = won.GetRewardCount(SlotRewardId::Energy);
    if (won.IsHaveReward(SlotRewardId::Dragon) && _spin.outcome->animationsType2.empty()) {
        JAudio::Instance()->PlaySFX(SoundId::fling);
        StartRoutine(ProcessDragonFire(0));
    }
    if (won.IsHaveReward(SlotRewardId::Gold)) ProcessGachaGold();
    if (won.IsHaveReward(SlotRewardId::Gem)) ProcessGachaGem();
    if (won.IsHaveReward(SlotRewardId::TimeAccel)) ProcessTimeScaleTicket();
    if (won.IsHaveReward(SlotRewardId::EventCoin)) ProcessGachaEventCoin();
    if (won.IsHaveReward(SlotRewardId::Shield))
        ProcessGachaShield(energy);
    else if (energy >= 1)
        ProcessGachaEnergy();
}

// What flies

/// Anew, in place of what still flies of it.
void CompBattleEggSpawn::ScatterThen(int32_t fx, Callback<> onLast) {
    RoutineHandle& scattering = _scattering[size_t(fx)];
    scattering.Stop();
    scattering = StartRoutine(CR_Scatter(fx, std::move(onLast)));
}

Routine CompBattleEggSpawn::CR_Scatter(int32_t fx, Callback<> onLast) {
    const Ref<Effect> effect = slotResultFxs[size_t(fx)];
    if (const auto counter = CounterOf(fx)) effect->goal = counter->Object();
    Show(effect, false);
    Show(effect);
    co_await effect->Play();
    Hide(effect);
    onLast();
}

/// More of the reels, and every 40 tickets, make it richer.
int32_t CompBattleEggSpawn::RateOf(int32_t symbols, int32_t mul) {
    const int32_t base = symbols == 1 ? 200 : symbols == 2 ? 300 : 500;
    return base + base * ((mul - 1) / kTicketsForMore);
}

void CompBattleEggSpawn::ScatterCoins(int32_t fx, const char* assetId) {
    const int32_t symbols = _spin.answer->GetSlotResultCnt(int32_t(eSlotItem::Gold));
    const int32_t rate = RateOf(symbols, _spin.answer->usingTicketCount);
    const int32_t coins = rate < 300 ? 8 : rate < 500 ? 16 : rate < 1000 ? 32 : rate < 2000 ? 64 : 96;
    slotResultFxs[size_t(fx)]->effect = fmt::format("{}-{}", fx == kGold ? "pay-gold" : "pay-event", coins);
    const auto flying = std::exchange(_spin.onItsWay[size_t(fx)], nullptr);
    ScatterThen(fx, {this, [flying, assetId] { CompGUIAssetItem::RefreshAll(assetId); }});
    PlayCoinSounds(symbols == 3);
}

/// Until the spin lets go of it, a counter doesn't tell of what reels and flight have yet to show.
void CompBattleEggSpawn::KeepFromCounters() {
    for (const auto& [fx, reward] :
         {std::pair(kGold, SlotRewardId::Gold), {kShields, SlotRewardId::Shield}, {kGems, SlotRewardId::Gem}}) {
        const Ref<CompGUIAssetItem> counter = CounterOf(fx);
        const int32_t won = _spin.answer->GetRewardCount(reward);
        if (!counter || won <= 0) continue;
        counter->AddOnItsWay(won);
        _spin.onItsWay[fx] = std::make_shared<Delivery>(Callback<>(counter, [=] { counter->AddOnItsWay(-won); }));
    }
}

void CompBattleEggSpawn::ProcessGachaGold() { ScatterCoins(kGold, AssetId::Asset_Gold); }
void CompBattleEggSpawn::ProcessGachaEventCoin() { ScatterCoins(kEventCoins, AssetId::Asset_ChristmasEventCoin); }

void CompBattleEggSpawn::ProcessGachaGem() {
    ScatterThen(kGems, {});
    _spin.onItsWay[kGems] = nullptr;
    CompGUIAssetItem::RefreshAll(AssetId::Asset_Gem);
    PlayCoinSounds(true);
}

void CompBattleEggSpawn::ProcessTimeScaleTicket() {
    const int32_t gems = _spin.answer->GetRewardCount(SlotRewardId::Gem);
    if (_spin.answer->GetRewardCount(SlotRewardId::TimeAccel) > 0) {
        ScatterThen(kSpeedTickets, {});
        CompGUIAssetItem::RefreshAll(AssetId::Asset_TimeAccelTicket);
    } else if (gems > 0) {
        StartRoutine(CR_ShowFullTickets(gems));
    }
    PlayCoinSounds(true);
}

/// He had as many as he may have, and got gems in their place.
Routine CompBattleEggSpawn::CR_ShowFullTickets(int32_t gems) {
    co_await RealSeconds(2);
    subSlotResult->Show(0, Text(StringId::Str_SlotMachine_SpeedTicketMax, NameOfAsset(AssetId::Asset_Gem), gems),
                        kNotice);
}

void CompBattleEggSpawn::ProcessGachaShield(int32_t energyCount) {
    JAudio::Instance()->PlaySFX(SoundId::shield_won);
    const auto flying = std::exchange(_spin.onItsWay[kShields], nullptr);
    ScatterThen(kShields, {this, [this, flying, energyCount] {
                               if (energyCount > 0) ShowFullShields(energyCount);
                               JAudio::Instance()->PlaySFX(SoundId::shield_full);
                               CompGUIAssetItem::RefreshAll(AssetId::Asset_Shield);
                           }});
}

/// Likewise tickets for shields.
void CompBattleEggSpawn::ShowFullShields(int32_t tickets) {
    const auto* row = Tables().Get_AssetSubTableItem(AssetId::Asset_SlotTicket);
    if (!row) return;
    itemNoti->Show({row->itemId, tickets});
    subSlotResult->Show(0, Text(StringId::Str_SlotMachine_ShieldMax, row->AssetName(), tickets), kNotice);
}

void CompBattleEggSpawn::ProcessGachaEnergy() { ScatterThen(kSpins, {}); }

void CompBattleEggSpawn::PlayThreeMatchFX() {
    for (const auto& reel : slotItems) reel->PlayFX(CompBattleSlotItem::kWinFx);
    if (slotItems.size() > 1) slotItems[1]->PlayFX(CompBattleSlotItem::kJackpotFx);
}

// Eggs grow over the machine, from the plainest of their kind to the one that was won

/// The newest of those that the answer tells of is the one that was won.
SharedDelivery CompBattleEggSpawn::KeepFromBasket() const {
    const std::vector<DragonEggInfo>& eggs = _spin.answer->dragonEggList;
    const auto basket = GetComponent<CompBattleUIDragonEgg>();
    if (!basket || eggs.empty() || !_spin.answer->IsHaveReward(SlotRewardId::DragonEgg)) return nullptr;
    return basket->KeepOut(std::ranges::max(eggs, {}, &DragonEggInfo::createTime).id);
}

void CompBattleEggSpawn::QueueEggs() {
    eggTableList.clear();
    const auto& eggs = _spin.outcome->table->Get<SubTable_DragonEgg>();
    const auto* won = eggs.Get_Item(_spin.outcome->rewards.front().id);
    if (!won) return;
    for (const auto* egg : eggs.GetGroup(won->group)) eggTableList.push_back(egg);
}

void CompBattleEggSpawn::NormalSlotEventProcess(std::string_view event) {
    if (event == SLOT_EVENT_PORTAL) return OpenPortal();
    if (event == SLOT_EVENT_EGG_OFF) return ThrowEgg();
    if (event == SLOT_EVENT_EGG && !eggTableList.empty()) {
        ShowEgg(*eggTableList.front());
        Show(animationEggImgs.front());
        JAudio::Instance()->PlaySFX(SoundId::egg_land);
    }
    for (const auto& [notice, words] : EGG_ANIMATION_NOTI_EVENT) {
        if (event != notice) continue;
        if (!eggTableList.empty()) {
            ShowEgg(*eggTableList.front());
            eggTableList.pop_front();
        }
        ShowEggNoti(SelectRandom(words));
    }
}

void CompBattleEggSpawn::ShowEgg(const SubTableItem_DragonEgg& egg) const {
    for (const auto& image : animationEggImgs) image->ShowNamed(std::string(egg.resource));
}

/// To the nest.
void CompBattleEggSpawn::ThrowEgg() {
    if (animationEggImgs.size() < 2 || animatorEggRoot.size() < 2) return;
    const Ref<GameObject> flying = animatorEggRoot[1];
    Hide(animationEggImgs[0]);
    Show(animationEggImgs[1]);
    flying->SetPosition(animatorEggRoot[0]->Position());
    StartRoutine(CR_FlyToNest(std::exchange(_spin.eggOnItsWay, nullptr)));
    if (eggResultFX) eggResultFX->Play("Go");
}

Routine CompBattleEggSpawn::CR_FlyToNest(SharedDelivery egg) {
    const Ref<GameObject> flying = animatorEggRoot[1];
    const Vector3 nest = flying->Parent()->ToLocal(eggMoveTarget->Position());
    co_await MoveTo(flying, nest, 1.5f, {.ease = Ease::InCubic, .delay = 1.75f, .pace = Pace::Real});
    Hide(animationEggImgs[1]);
    egg = nullptr;  // from here on it lies there
}

void CompBattleEggSpawn::ShowEggNoti(std::string_view desc) const {
    const Table& table = *_spin.outcome->table;
    const auto* egg = table.Get<SubTable_DragonEgg>().Get_Item(_spin.outcome->rewards.front().id);
    const auto* element = egg ? table.Get<SubTable_Attribute>().Get_Item(egg->attribute) : nullptr;
    if (element) subSlotResult->Show(0, Text(desc, element->AttributeName1()), kNotice);
}
