/*
 * Sends copies of rewards flying from one point to their counters. OnAwake fills a pool of hidden
 * copies for each kind of asset, SetData notes what shall fly and how often, and Play then sends
 * one kind after the other with pauses between the copies. Whether a copy is active tells whether
 * it is taken, so it hides on arrival to be free again. SetData has to come before Play.
 */
#include "client/ui/windows/CompGUIGetBossReward.h"

#include <algorithm>

#include "client/data/player/goods/AssetCountable.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/hud/CompGUIHUD.h"
#include "engine/Motion.h"
#include "engine/values/Random.h"

COMPONENT(CompGUIGetReward);
COMPONENT(CompGUIGetBossReward);

static constexpr float kFlight = 0.4f;  // seconds

// One of them

void CompGUIGetReward::Go(Vector3 targetPos, float waitTime, Callback<> onComplete) {
    // Being active also marks the copy as taken, so CR_Send passes it over until it hides.
    Object().SetActive(true);
    StartRoutine(CR_Go(targetPos, waitTime, std::move(onComplete)));
}

Routine CompGUIGetReward::CR_Go(Vector3 targetPos, float waitTime, Callback<> onComplete) {
    const Ref<GameObject> parent = Object().Parent();
    // The target comes in world space, but the move runs in that of the parent, if there is one.
    MoveTo(Object(), parent ? parent->ToLocal(targetPos) : targetPos, waitTime);
    co_await Seconds(waitTime);
    // Told before hiding, so the copy still counts as taken while the callback runs.
    onComplete();
    Object().SetActive(false);
}

// All of them

void CompGUIGetBossReward::OnAwake() {
    for (RewardAssetItem& item : rewardAssetItemList) {
        for (int32_t i = 0; i < item.createCount; ++i) {
            const Ref<GameObject> copy = Instantiate(item.prefab->Object(), effectAreaTransform);
            copy->SetActive(false);
            item._pool.push_back(copy->GetComponent<CompGUIGetReward>());
        }
    }
}

void CompGUIGetBossReward::SetData(const std::shared_ptr<Asset>& reward, int32_t count) {
    _added.clear();
    Add(reward, count);
}

void CompGUIGetBossReward::SetData(const AssetList& rewards) {
    _added.clear();
    for (const auto& reward : rewards) Add(reward, 0);
}

void CompGUIGetBossReward::Add(const std::shared_ptr<Asset>& reward, int32_t count) {
    // Assets that cannot be counted are left out. A count of 0 is noted, but then CR_Send loops
    // zero times and its callback does not run.
    if (std::dynamic_pointer_cast<AssetCountable>(reward)) _added.push_back({reward->assetId, count});
}

void CompGUIGetBossReward::Play(Callback<> onComplete) {
    Object().SetActive(true);
    // The routine gets its own copy of the list, so a SetData during the show does not disturb it.
    StartRoutine(CR_Play(_added, std::move(onComplete)));
}

Routine CompGUIGetBossReward::CR_Play(std::vector<ParamAssetItem> added, Callback<> onComplete) {
    // The order is that of rewardAssetItemList, not that of the rewards. The next kind starts when
    // the last copy of this one is sent and its pause is over, be it still in flight or not.
    for (size_t i = 0; i < rewardAssetItemList.size(); ++i) {
        const auto one = std::ranges::find(added, rewardAssetItemList[i].assetId, &ParamAssetItem::assetId);
        if (one != added.end()) co_await CR_Send(i, one->fxCount, onComplete);
    }
}

Ref<GameObject> CompGUIGetBossReward::DockOf(const RewardAssetItem& kind) {
    if (kind.dockRt) return kind.dockRt;
    const auto hud = CompGUIHUD::Instance();
    const auto counter = hud ? hud->CounterOf(kind.assetId) : nullptr;
    return counter ? Ref<GameObject>(counter->Object()) : nullptr;
}

Routine CompGUIGetBossReward::CR_Send(size_t item, int32_t count, Callback<> onComplete) {
    for (int32_t i = 0; i < count; ++i) {
        const RewardAssetItem& kind = rewardAssetItemList[item];
        const Ref<GameObject> dock = DockOf(kind);
        // Without a place to fly to, the rest of this kind is dropped and the next kind follows.
        if (!dock) co_return;
        const auto waits = [](const Ref<CompGUIGetReward>& reward) { return !reward->Object().IsActive(); };
        const auto next = std::ranges::find_if(kind._pool, waits);
        // With all copies in flight this turn sends none, but it still counts and pauses.
        if (next != kind._pool.end()) {
            (*next)->Object().SetPosition(createPoint->Position());
            (*next)->Go(dock->Position(), kFlight, i == 0 ? onComplete : Callback<>());
        }
        co_await Seconds(Random::Shared().NextFloat(kind.createDelayMin, kind.createDelayMax));
    }
}
