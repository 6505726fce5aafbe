/*
 * Shows a trail of offers whose first step alone can be taken, with a gauge of points below its
 * rewards. _eventInfo holds the progress; RefreshShopItem and UpdatePointGauge draw from it. A
 * press goes to OnClickButtonBuy, through the store if real money is due, and then to Confirm,
 * which asks the server for the step. Its answer replaces _eventInfo in OnTaken and plays
 * CR_NextStep, which ends by drawing the trail anew. A stored paid step bridges the gap between
 * the store's success and the server's answer.
 */
#include "client/ui/shop/RelayShopGroup.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/data/tables/goods/SubTable_RelayShop.h"
#include "client/data/tables/goods/SubTable_RelayShopGroup.h"
#include "client/game/settings/PrefItem.h"
#include "client/net/PacketEnum.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/Waits.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/shop/QVIap.h"
#include "client/ui/shop/Thanks.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(RelayShopItem);
COMPONENT(RelayShopGroup);

namespace {

constexpr float kStepSeconds = 0.3f, kBetweenSteps = 0.1f, kFlySeconds = 0.6f, kGaugeSeconds = 0.1f;
constexpr float kRewardSeconds = 15;
constexpr Timing kSteady = {.ease = Ease::Linear, .pace = Pace::Game};

const SubTableItem_Product* ProductOf(const SubTableItem_RelayShop& step) {
    return Tables().Get<SubTable_Product>().Get_Item(step.productId);
}

/// Of a thing as its sibling, which lies in the middle of their parent, has to be moved to be there.
Vector3 PlaceFor(const GameObject& sibling, const GameObject& thing) {
    return sibling.Parent()->ToLocal(thing.Position());
}

/// The step of a trail that the store was paid for, while the server hasn't given it; 0 for none. It outlives the
/// program.
PrefItemInt PaidStepOf(int32_t group) { return {Format("RELAY_SHOP_PAID_{0}_{1}", {MyPlayerData().uid, group}), 0}; }

// Ends when the popup is hidden, so what follows in the caller waits for the player or for its
// lifetime to run out.
Routine CR_ShowGains(std::vector<ItemInfo> rewards) {
    if (rewards.empty()) co_return;
    const Ref<GameObject> view = CompGUIWindowManager::PopGetReward(
        {.title = Text(StringId::Str_Word_GetReward), .rewards = std::move(rewards), .lifeTime = kRewardSeconds});
    co_await UntilHidden(view);
}

}  // namespace

// One step

void RelayShopItem::SetItem(const SubTableItem_RelayShop* tableItem, bool isUnLock,
                            Callback<int32_t> onClickButtonBuy) {
    // Cells are reused, and Hide leaves them at scale zero.
    Object().SetLocalScale(Vector3::kOne);
    _tableItem = tableItem;
    _onClickEvent = std::move(onClickButtonBuy);
    ::Hide(fxObjs);
    Show(pointObj, tableItem->point > 0);
    Show(lockObj, !isUnLock);
    const SubTableItem_Product* product = ProductOf(*tableItem);
    if (!product) return;
    nameText->text = product->Name();
    std::vector<ItemInfo> rewards;
    // Goods by mail are listed after the direct ones, so the player sees both.
    for (const auto* goods : {&product->items, &product->items_mail}) {
        for (const ProductRewardItem& one : *goods) rewards.push_back({one.assetId, one.ToItem().Worth()});
    }
    rewardGroup->Set(std::move(rewards));
    ShowPrice();
}

// Needs an item whose product exists; SetItem calls it after that check.
void RelayShopItem::ShowPrice() const {
    const SubTableItem_Product& product = *ProductOf(*_tableItem);
    if (QVIap::IsStoreProduct(product)) {
        stateGroup->Apply("Iap");
        priceText->text = QVIap::GetPriceText(&product);
    } else if (product.priceType == "Free") {
        stateGroup->Apply("Free");
    } else {
        stateGroup->Apply("Asset");
        // For the rest the price type itself names the asset to show.
        priceAsset->SetAndRefresh(product.priceType, product.price);
    }
}

void RelayShopItem::OnClickBuyButton() {
    // A step without a callback is locked, so the press merely explains that the previous one
    // comes first.
    if (_onClickEvent) return _onClickEvent(_tableItem->step);
    Toast(Text(StringId::Str_ToastMsg_NeedGetPreviousStepReward), ToastLook::Fail);
}

Playing RelayShopItem::SetPosition(Vector3 target, bool isImmediate) {
    Object().SetLocalScale(Vector3::kOne);
    Object().SetActive(true);
    // The animated way returns its tween to be awaited; the immediate one returns an empty one.
    if (!isImmediate) return MoveTo(Object(), target, kStepSeconds, kSteady);
    Object().SetLocalPosition(target);
    return {};
}

Playing RelayShopItem::Hide() { return ScaleTo(Object(), {}, kStepSeconds, kSteady); }

void RelayShopItem::ShowFX() const { Show(fxObjs); }

// The trail

void RelayShopGroup::OnEnable() {
    ::Hide(particle);
    ::Hide(gaugeFxs);
    Listen(SubPlayerData_GameInfo::OnIncomeChanged(), &RelayShopGroup::ShowIncome);
}

void RelayShopGroup::SetData(int64_t eventId, Steps groupTable, RelayEventInfo eventInfo,
                             Callback<RelayEventInfo> onChangeEventInfo) {
    StopAllRoutines();  // of another trail, which may still be moving
    _eventId = eventId;
    _datas = std::move(groupTable);
    _eventInfo = eventInfo;
    _onChangeEventInfo = std::move(onChangeEventInfo);
    ::Hide(particle);
    UpdatePointGauge();
    // Set at once, as a newly shown trail has no earlier share to move from.
    pointSlider->SetShare(GaugeShare());
    RefreshShopItem();
}

// Takes the steps from beginValue on, then once more from repeatValue, until count is reached.
// With steps 1 to 6, begin 5, repeat 3 and count 5 this gives 5, 6, 3, 4, 5. The result may be
// shorter than count.
RelayShopGroup::Steps RelayShopGroup::OrderByItem(const Steps& datas, int32_t beginValue, int32_t repeatValue,
                                                  size_t count) {
    Steps ordered;
    for (const int32_t first : {beginValue, repeatValue}) {
        for (const SubTableItem_RelayShop* step : datas) {
            if (step->step >= first && ordered.size() < count) ordered.push_back(step);
        }
    }
    return ordered;
}

void RelayShopGroup::RefreshShopItem() {
    _isAnimation = false;
    ::Hide(gaugeFxs);
    const auto* group = Tables().Get<SubTable_RelayShopGroup>().Get_Item(_eventInfo.group);
    if (!group) return;
    // The stored step is the last one taken, so the trail starts one after it; there are as many
    // cells as places.
    const Steps steps = OrderByItem(_datas, _eventInfo.step + 1, group->repeatStep, linkTrans.size());
    _items = itemGroup->Get_Element_List<RelayShopItem>(int32_t(steps.size()), false, true);
    for (size_t i = 0; i < _items.size(); ++i) {
        // Cells may still stand where the last animation left them, one place ahead, and are put
        // back here.
        _items[i]->SetPosition(PlaceFor(_items[i]->Object(), *linkTrans[i]), true);
        const bool isNext = i == 0;
        _items[i]->SetItem(steps[i], isNext,
                           isNext ? Callback<int32_t>(this, &RelayShopGroup::OnClickButtonBuy) : nullptr);
    }
    if (_items.empty()) return;
    PrefItemInt paid = PaidStepOf(_eventInfo.group);
    // The trail repeats, so a leftover record would let the same step pass as paid on a later lap.
    // For example, a record of 4 is cleared once 5 is next.
    if (paid.Value() != steps.front()->step) paid.SetValue(0);  // the server has given it in the meantime
    _items.front()->ShowFX();
    // With every place taken the last cell waits unseen. CR_MoveOn shows it when it moves up,
    // since SetPosition activates it.
    if (_items.size() == linkTrans.size()) ::Hide(_items.back());
}

void RelayShopGroup::ShowIncome() {
    if (_isAnimation) return;  // its end shows all anew
    RefreshShopItem();
    UpdatePointGauge();
}

// To take one

void RelayShopGroup::OnClickButtonBuy(int32_t step) {
    // Steps count from 1, and a press during the animation is dropped because the cells still show
    // the step already taken.
    if (_isAnimation || step < 1 || step > std::ssize(_datas)) return;
    // Relies on step n lying at index n - 1 of the table.
    const SubTableItem_RelayShop& row = *_datas[size_t(step) - 1];
    const SubTableItem_Product* product = ProductOf(row);
    if (!product) return;
    const ReqRelayShopBuy request{.eventId = _eventId, .group = row.group, .step = row.step};
    const Ref<RelayShopGroup> trail = this;
    const bool isPaid = PaidStepOf(row.group).Value() == row.step;
    // Free steps, those for an asset and those already paid in the store go straight to the
    // server, so a repeated press is not charged again.
    if (isPaid || !QVIap::IsStoreProduct(*product)) return Confirm(trail, request, isPaid);
    const auto confirm = [trail, request] {
        // Written and saved before the server is asked. If the program ends in between, the next
        // press finds the record and only confirms.
        PaidStepOf(request.group).SetValue(request.step);
        Preferences::Save();
        Confirm(trail, request, false);
    };
    // Bound to the server object, so the confirmation goes out even when this view is gone. The
    // usual thanks are off, as CR_NextStep shows the gains.
    QVIap::PuchaseProduct(*product, {JGameServer::Instance(), confirm}, {}, false);
}

/// The server hears of what is paid for though the window has closed meanwhile. When it refuses, the next press only
/// asks once more. It may have given it all the same, so the one after that buys what is next by then.
void RelayShopGroup::Confirm(Ref<RelayShopGroup> trail, ReqRelayShopBuy request, bool isSecondTry) {
    const Ref<JGameServer> server = JGameServer::Instance();
    const auto hear = [trail, group = request.group, isSecondTry](const ResRelayShopBuy& answer) {
        const bool isTaken = answer.status == 0 && answer.eventInfo;
        // Cleared without regard to the trail, which may have been destroyed by now.
        if (isTaken) PaidStepOf(group).SetValue(0);
        if (isTaken && trail) trail->OnTaken(answer);
        // A first refusal keeps the paid record and changes nothing on screen; a refused repeat
        // fetches the true progress.
        if (!isTaken && isSecondTry && trail && trail->IsRunning()) trail->StartRoutine(trail->CR_AskForStep());
    };
    server->Send<PacketEnum::BuyRelayShop>(std::move(request), {server, hear});
}

Routine RelayShopGroup::CR_AskForStep() {
    const auto offers = co_await Ask<PacketEnum::RelayShopInfo>({.eventId = _eventId});
    // Without an answer, or without this group in it, the paid record stays and the next press
    // tries again.
    if (!offers) co_return;
    const auto own = std::ranges::find(offers->eventInfo, _eventInfo.group, &RelayEventInfo::group);
    if (own == offers->eventInfo.end()) co_return;
    PaidStepOf(own->group).SetValue(0);
    // Must come before the redraws below, which read the step and the points from it.
    _eventInfo = *own;
    _onChangeEventInfo(_eventInfo);
    RefreshShopItem();
    UpdatePointGauge();
}

void RelayShopGroup::OnTaken(const ResRelayShopBuy& answer) {
    _eventInfo = *answer.eventInfo;
    _onChangeEventInfo(_eventInfo);
    // The progress is stored and passed on in any case, but the animation needs a running
    // component.
    if (IsRunning()) StartRoutine(CR_NextStep(answer));
}

// Takes the answer by value, since the caller's reference would not last through the waits.
Routine RelayShopGroup::CR_NextStep(ResRelayShopBuy answer) {
    _isAnimation = true;
    // The first cell still holds the step just taken, because RefreshShopItem runs last.
    if (const auto* product = _items.empty() ? nullptr : ProductOf(*_items.front()->TableItem())) {
        std::vector<ItemInfo> promised;
        for (const ProductRewardItem& ware : product->items) promised.push_back(ware.ToItem());
        if (const auto words = InsteadOf(promised, answer.rewardItems)) Toast(*words, ToastLook::Info, kRewardSeconds);
    }
    co_await CR_ShowGains(answer.rewardItems);
    if (!_items.empty() && _items.front()->TableItem()->point > 0) co_await CR_FlyPoint();
    // Writes the new points and the next reward but leaves the slider, so that CR_FillGauge can
    // still start from the old share.
    UpdatePointGauge();
    co_await CR_FillGauge();
    if (answer.bonusReward) co_await CR_ShowGains({*answer.bonusReward});
    co_await CR_MoveOn();
    // Also clears _isAnimation, which lets presses and income updates through again.
    RefreshShopItem();
}

Routine RelayShopGroup::CR_FlyPoint() {
    // Starts at the cell's point reward and flies to the slider; the target is converted to the
    // space of the particle's parent.
    particle->Object().SetPosition(_items.front()->GetPointRewardPosition());
    Show(particle);
    co_await MoveTo(particle->Object(), PlaceFor(particle->Object(), pointSlider->Object()), kFlySeconds,
                    {.ease = Ease::InQuad, .pace = Pace::Game});
    ::Hide(particle);
    Show(gaugeFxs);
}

// The first cell shrinks for 0.3 seconds, then the others set off 0.1 seconds apart, each to the
// place before its own. Since a move takes 0.3 seconds they overlap, and the final wait covers the
// last one.
Routine RelayShopGroup::CR_MoveOn() {
    Playing last;
    for (size_t i = 0; i < _items.size(); ++i) {
        last = i == 0 ? _items[i]->Hide()
                      : _items[i]->SetPosition(PlaceFor(_items[i]->Object(), *linkTrans[i - 1]), false);
        co_await Seconds(i == 0 ? kStepSeconds : kBetweenSteps);
    }
    co_await last;
}

// The gauge

float RelayShopGroup::GaugeShare() const {
    const auto* group = Tables().Get<SubTable_RelayShopGroup>().Get_Item(_eventInfo.group);
    // 30 of 120 points give 0.25. A missing group or a maximum of 0 gives 0 instead of a division
    // by zero.
    return group && group->maxPoint > 0 ? float(_eventInfo.point) / float(group->maxPoint) : 0;
}

void RelayShopGroup::UpdatePointGauge() {
    const auto* group = Tables().Get<SubTable_RelayShopGroup>().Get_Item(_eventInfo.group);
    if (!group) return;
    pointText->text = Format("{0}/{1}", {_eventInfo.point, group->maxPoint});
    // The number of rewards received is the index of the next: after 2 it is rewards[2], the
    // third. Once they are used up the reward is hidden.
    const auto next = size_t(_eventInfo.pointRewardCount);
    Show(pointRewardRoot, next < group->rewards.size());
    if (next < group->rewards.size()) pointReward->Set({group->rewards[next].itemId, group->rewards[next].Worth()});
}

/// One that has begun anew first fills up.
Routine RelayShopGroup::CR_FillGauge() {
    const float goal = GaugeShare();
    const auto fill = [this](float from, float to) {
        // The bounds are captured by value because the tween runs on after fill has returned.
        return Tween({this, [this, from, to](float share) { pointSlider->SetShare(from + (to - from) * share); }},
                     kGaugeSeconds, {.pace = Pace::Game});
    };
    float from = pointSlider->Share();
    // A lower goal means a new round: from 0.9 to 0.2 the gauge runs up to 1, then from 0 to 0.2.
    if (goal < from) {
        co_await fill(from, 1);
        from = 0;
    }
    co_await fill(from, goal);
}
