/*
 * Runs the event in which the player shoots at statues, one level after another. SetData fills the
 * popup; Fire then renews it, shoots, buys a shot or shows a toast. A shot goes from CR_Attack,
 * which fetches the result, through CR_Shoot and FireBullet to OnBulletArrive, which redraws after
 * a failure or starts CR_Crack after a success. _data holds the result from the moment of the
 * answer, but the screen follows once the bullet has landed. Meanwhile _isRunning holds back other
 * shots, claims and renewals by a poll.
 */
#include "client/ui/statue/PopDragonChallenge.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JTimer.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/data/tables/events/SubTable_Minigame.h"
#include "client/data/tables/goods/SubTable_Product.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/StatusCommands.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/shop/QVIap.h"
#include "client/ui/statue/DragonChallengeBulletUI.h"
#include "client/ui/views/CompGUI_Item.h"
#include "engine/Motion.h"

COMPONENT(PopDragonChallenge);

namespace {

constexpr float kRewardSeconds = 15;

}  // namespace

void PopDragonChallenge::SetData(DragonChallengeInfo data) {
    _data = std::move(data);
    _isClear = _isRunning = _destroyImmediately = false;
    Object().SetActive(true);
    Show(successEffObj, false);
    progress->value = float(_data.currProgress) / 100;
    progressText->text = FormatValue(_data.currProgress);
    const auto* event = MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(eHotTime::DragonChallenge);
    // Without an open event the end stays the default DateTime, which Fire takes as no end.
    _endTime = event ? event->endTime : DateTime();
    // UpdateTime loops without end, so the old one is stopped; otherwise another SetData would add
    // a second.
    _countdown.Stop();
    _countdown = StartRoutine(UpdateTime());
    RefreshUI();
}

void PopDragonChallenge::OnEnable() {
    CompGUIPop::OnEnable();
    Listen(OnPollingStatusApplied(), &PopDragonChallenge::FollowEvent);
}

/// Each day has a statue of its own, whose end comes with a poll.
void PopDragonChallenge::FollowEvent() {
    const auto* event = MyPlayerData().Get<SubPlayerData_Event>().GetOpenEvent(eHotTime::DragonChallenge);
    // A poll during a shot is passed over. _endTime still differs afterwards, so a later poll
    // begins the new statue.
    if (event && event->endTime != _endTime && !_isRunning) StartRoutine(CR_BeginAnew());
}

Routine PopDragonChallenge::UpdateTime() {
    while (true) {
        timeText->text = LongClockText(_endTime - JTimer::Instance()->Get_UTCNow());
        co_await EndOfFrame();
        co_await NextFrame();
    }
}

const SubTableItem_Minigame* PopDragonChallenge::Level(int64_t statueLevel) const {
    return Tables().Get<SubTable_Minigame>().Get_Item(int32_t(statueLevel));
}

void PopDragonChallenge::RefreshUI() {
    const bool hasEnded = _data.currStep >= _data.maxStep;
    Show(endObj, hasEnded);
    fireButton->interactable = !hasEnded;
    const auto* level = Level(_data.currStep + 1);
    // If the table has no level after the last step, such as 11 when maxStep is 10, the last level
    // stays on show.
    if (!level) level = Level(_data.maxStep);
    if (level) {
        lvText->text = LevelText(level->statueLevel);
        probText->text = PercentText(std::round(level->destroyProb * 100));
        rewardGemText->text = FormatValue(level->rewardValue, "#,##0");
    }
    bulletBottomText->text = fmt::format("{}/1", _data.bullet);
    bulletCntText->text = FormatValue(_data.bullet);
    ShowLevelRewards();
    ShowOffer();
    if (statueByLevel.empty()) return;
    statueImage->picture = statueByLevel[size_t(std::clamp<int64_t>(_data.currStep, 0, std::ssize(statueByLevel) - 1))];
}

void PopDragonChallenge::ShowLevelRewards() {
    size_t slot = 0;
    // rewards[i] belongs to level i + 1: 0 gets no slot, 1 can be claimed, 2 has been received.
    // {2, 0, 1} puts level 1 into the first slot and level 3 into the second.
    for (size_t i = 0; i < _data.rewards.size() && slot < rewardItems.size(); ++i) {
        const auto* level = Level(int64_t(i) + 1);
        if (_data.rewards[i] == 0 || !level) continue;
        CompGUI_Item& item = *rewardItems[slot];
        Show(rewardItems[slot]);
        Show(rewardLvText.at(slot));
        item.Set({level->levelRewardId, level->levelRewardValue});
        Show(item.activeGroup, _data.rewards[i] == 1);
        Show(item.receiveGroup, _data.rewards[i] == 2);
        rewardLvText.at(slot)->text = LevelText(level->statueLevel);
        const Ref<Button> button = item.Object().GetComponentInChildren<Button>();
        // RefreshUI comes here again and again, and a slot may pass to another level; old handlers
        // would claim as well.
        button->onClick.Clear();
        button->onClick.Add(this, [this, i] { OnClickReward(int32_t(i)); });
        ++slot;
    }
    for (; slot < rewardItems.size(); ++slot) Hide(rewardItems[slot], rewardLvText.at(slot));
}

void PopDragonChallenge::ShowOffer() {
    const auto* level = Level(_data.currStep + 1);
    const auto* product = level ? Tables().Get<SubTable_Product>().Get_Item(level->productId) : nullptr;
    // This flag also steers Fire: with it, a tap without bullets buys instead of showing the
    // toast.
    _destroyImmediately = _data.bullet < 1 && product;
    if (_destroyImmediately) costText->text = QVIap::GetPriceText(product);
    Show(fireButton, !_destroyImmediately);
    Show(buyButton, _destroyImmediately);
    if (!_destroyImmediately) return;
    buyButton->Object().SetLocalScale(Vector3::kOne);
    ScaleTo(buyButton->Object(), Vector3::kOne * 1.05f, 0.6f,
            {.ease = Ease::InOutSine, .times = kForever, .swings = true});
}

/// The event has ended while the player looked on, and the next one has begun; or a shot that he has bought was
/// refused, and the server holds it for him.
Routine PopDragonChallenge::CR_BeginAnew() {
    const auto answer = co_await Ask<PacketEnum::DragonChallengeInfo>();
    answer && answer->dragonChallenge ? SetData(*answer->dragonChallenge) : Close();
}

// Shooting

void PopDragonChallenge::Fire() {
    if (_data.currStep >= _data.maxStep || _isRunning) return;
    Show(successEffObj, false);
    // Checked ahead of the bullets, so that no shot is spent on a statue whose time is up.
    if (_endTime != DateTime() && JTimer::Instance()->Get_UTCNow() >= _endTime) {
        StartRoutine(CR_BeginAnew());
    } else if (_data.bullet > 0) {
        StartRoutine(CR_Attack(false));
    } else if (!_destroyImmediately) {
        Toast(Text(StringId::Str_ToastMsg_Minigame_0_NoBullet));
    } else if (!JGameServer::Instance()->IsWait()) {
        Buy();
    }
}

/// The store may take longer than the player stays. Then he finds the shot among his own, on any device.
void PopDragonChallenge::Buy() {
    // Level and product exist here: Fire comes this way with _destroyImmediately set, and
    // ShowOffer sets it when it has found both.
    const auto* product = Tables().Get<SubTable_Product>().Get_Item(Level(_data.currStep + 1)->productId);
    // Holds the product's id and not this, since the popup may be closed or opened anew before the
    // store answers.
    const auto take = [productId = product->id](const std::string&) {
        const auto open = JPop::Instance()->GetOpenPopup(kPopup).As<PopDragonChallenge>();
        if (!open || !open->IsRunning()) return;
        const auto* level = open->Level(open->_data.currStep + 1);
        if (level && level->productId == productId) return void(open->StartRoutine(open->CR_Attack(true)));
        Toast(Text(StringId::Str_Caption_SmashIsKept));  // a new day has brought new statues
    };
    QVIap::PuchaseProduct(*product, {JGameServer::Instance(), take}, {}, false, 1);
}

Routine PopDragonChallenge::CR_Attack(bool isCash) {
    // Set before the wait, so that a second tap finds it in Fire. A refusal clears it below;
    // otherwise OnBulletArrive or CR_Crack does.
    _isRunning = true;
    const auto answer = co_await Ask<PacketEnum::DragonChallengeAttack>({.lv = _data.currStep + 1, .isCash = isCash});
    if (!answer) {
        _isRunning = false;
        if (isCash) StartRoutine(CR_BeginAnew());
        co_return;
    }
    // Compared before _data is replaced: a step from 3 to 4 means that the statue broke, 3 again
    // that it held.
    _isClear = answer->dragonChallenge && answer->dragonChallenge->currStep != _data.currStep;
    if (answer->dragonChallenge) _data = *answer->dragonChallenge;
    _rewardAssets = answer->rewardAssets;
    if (isCash) CompGUIAssetItem::RefreshAll();
    co_await CR_Shoot(isCash);
}

/// It leaves at the clip's event, or at its end when there is none.
Routine PopDragonChallenge::CR_Shoot(bool isCash) {
    const auto hasFired = std::make_shared<bool>(false);
    const auto fire = [this, isCash, hasFired](std::string_view) {
        // The clip may send several events, whatever their names, and CR_Shoot calls once more
        // after it; the shared flag lets one bullet go.
        if (!std::exchange(*hasFired, true)) FireBullet(isCash);
    };
    co_await mySpine->PlayQueue({"attack"}, {.onNotication = {this, fire}});
    fire({});
    mySpine->Play("idle", {.loop = true});
}

Vector2 PopDragonChallenge::MiddleOf(const GameObject& object) const {
    // An object of 200 by 100 with its pivot at (0.5, 0) has its middle at (0, 50) from there. The
    // result is in bulletParent's space, because the bullet moves by its local position.
    const Vector2 toMiddle = object.Size() * (Vector2{0.5f, 0.5f} - object.GetLayout().pivot);
    return bulletParent->ToLocal(object.ToWorld({toMiddle.x, toMiddle.y, 0})).XY();
}

void PopDragonChallenge::FireBullet(bool isCash) {
    const auto bullet = Instantiate(bulletPrefab->Object(), bulletParent)->GetComponent<DragonChallengeBulletUI>();
    Show(bullet);
    bullet->Launch(MiddleOf(mySpine->Object()) + spawnOffsetFromMy,
                   MiddleOf(statueImage->Object()) + hitOffsetFromEnemy, isCash ? "special_idle" : "normal_idle",
                   _isClear, isCash, {this, &PopDragonChallenge::OnBulletArrive});
}

void PopDragonChallenge::OnBulletArrive() {
    doTweenAnimation->Play("Shake");
    if (_isClear) {
        StartRoutine(CR_Crack());
    } else {
        _isRunning = false;
        RefreshUI();
    }
}

Routine PopDragonChallenge::CR_Crack() {
    doTweenAnimation->Play("FadeOut");
    co_await RealSeconds(1);
    // The picture changes after the fade and before the rise, so the next statue is not seen
    // jumping into place.
    RefreshUI();
    doTweenAnimation->Play("Rise");
    Show(successEffObj, false);
    Show(successEffObj);
    _isClear = _isRunning = false;
    ShowReward();
}

void PopDragonChallenge::ShowReward() {
    CompGUIWindowManager::PopGetReward(
        {.title = Text(StringId::Str_Word_GetReward), .rewards = _rewardAssets, .lifeTime = kRewardSeconds});
    CompGUIAssetItem::RefreshAll();
}

// The rewards of the levels

void PopDragonChallenge::OnClickReward(int32_t idx) {
    // idx counts from 0 and the server's lv from 1. A shot under way, or a reward already
    // received, makes the tap do nothing.
    if (!_isRunning && idx < std::ssize(_data.rewards) && _data.rewards[size_t(idx)] == 1) StartRoutine(CR_Claim(idx));
}

Routine PopDragonChallenge::CR_Claim(int32_t idx) {
    _isRunning = true;
    const auto answer = co_await Ask<PacketEnum::DragonChallengeGetReward>({.lv = idx + 1});
    // Cleared before the answer is looked at, so that a refusal does not leave the popup blocked.
    _isRunning = false;
    if (!answer) co_return;
    if (answer->dragonChallenge) _data = *answer->dragonChallenge;
    _rewardAssets = answer->rewardAssets;
    RefreshUI();
    ShowReward();
}
