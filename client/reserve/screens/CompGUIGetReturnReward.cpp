#include "client/reserve/screens/CompGUIGetReturnReward.h"

#include <algorithm>
#include <utility>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/ui/framework/Parts.h"
#include "engine/math/Scalars.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "engine/values/Random.h"

COMPONENT(CompGUIGetReturnReward);

void CompGUIGetReturnReward::SetData(const AssetList& addRewardList) {
    for (const auto& reward : addRewardList) {
        const auto countable = std::dynamic_pointer_cast<const AssetCountable>(reward);
        if (!countable) continue;
        const BigInt added = countable->Count(),
                     held = MyPlayerData().Get<SubPlayerData_Asset>().GetAssetBigIntegerValue(reward->assetId);
        _paramAssetItemList.push_back({reward->assetId, held > added ? held - added : 0, added});
    }
    for (RewardAssetItem& item : rewardAssetItemList) {
        const ParamAssetItem* param = ParamOf(item);
        Show(item.assetLayOutObject, param);
        if (!param) continue;
        item._endCount = param->prevCount;
        ShowCount(item, param->prevCount);
    }
}

const CompGUIGetReturnReward::ParamAssetItem* CompGUIGetReturnReward::ParamOf(const RewardAssetItem& item) const {
    const auto param = std::ranges::find(_paramAssetItemList, item.assetId, &ParamAssetItem::assetId);
    return param != _paramAssetItemList.end() ? &*param : nullptr;
}

void CompGUIGetReturnReward::ShowCount(RewardAssetItem& item, BigInt count) {
    item._currCount = count;
    Write(item.countText, FormatValue(count, "N0"));
}

void CompGUIGetReturnReward::Play() {
    StopAllRoutines();
    DestroyParticles();
    Object().SetActive(true);
    StartRoutine(CR_Play());
}

Routine CompGUIGetReturnReward::CR_Play() {
    Hide(bottomGO);
    if (textAnimator) co_await CR_Caption();
    for (size_t i = 0; i < rewardAssetItemList.size(); ++i) Schedule(i);
    co_await Seconds(createDuration);

    // Who comes later than that stays where it is.
    const size_t flying = _particles.size();
    for (size_t arrived = 0; arrived < flying;) {
        for (size_t i = 0; i < flying; ++i) arrived += !_particles[i].isArrived && Fly(_particles[i]);
        if (arrived < flying) co_await NextFrame();
    }
    co_await Until([this] {
        return std::ranges::none_of(rewardAssetItemList, [](const auto& item) { return bool(item._countUp); });
    });
    co_await Seconds(destroyDelay);
    DestroyParticles();
    if (onDestroyEnd) Destroy(Ref<GameObject>(Object()));
}

void CompGUIGetReturnReward::DestroyParticles() {
    for (const ParticleInfo& one : std::exchange(_particles, {})) Destroy(one.particle);
}

Routine CompGUIGetReturnReward::CR_Caption() {
    constexpr float kSeenAt = 0.8f;  // of its clip
    Show(textAnimator);
    const Playing caption = textAnimator->Play(textAnimator->FirstClip());
    co_await Until([caption] { return !caption || caption.Time() >= caption.Length() * kSeenAt; });
    Hide(textAnimator);
    Show(bottomGO);
}

void CompGUIGetReturnReward::Schedule(size_t index) {
    RewardAssetItem& item = rewardAssetItemList[index];
    const ParamAssetItem* param = ParamOf(item);
    if (!param) return;
    item._addCountPerParticle = item.createCount > 0 ? param->addCount / item.createCount : 0;
    item._endCount = param->prevCount;
    item._landed = 0;
    ShowCount(item, param->prevCount);
    for (int32_t i = 0; i < item.createCount; ++i) StartRoutine(CR_CreateParticle(index));
}

Routine CompGUIGetReturnReward::CR_CreateParticle(size_t index) {
    const Vector2 half = effectArea->Size() / 2;
    const Vector3 place = {Random::Shared().NextFloat(-half.x, half.x), Random::Shared().NextFloat(-half.y, half.y), 0};
    co_await Seconds(Random::Shared().NextFloat(rewardAssetItemList[index].createDelayMin,
                                                rewardAssetItemList[index].createDelayMax));
    const Ref<GameObject> particle = Instantiate(rewardAssetItemList[index].prefab, effectArea);
    particle->SetLocalPosition(place);
    particle->SetActive(true);
    _particles.push_back({particle, index, effectArea->ToLocal(rewardAssetItemList[index].dockRt->Position())});
}

/// True when it has arrived now. A speed that would never get there does so at once.
bool CompGUIGetReturnReward::Fly(ParticleInfo& particle) {
    const Vector3 place = particle.particle->LocalPosition(), way = particle.targetLocalPos - place;
    const float step = Random::Shared().NextFloat(moveSpeedMin, moveSpeedMax) * Time::Delta();
    if (moveSpeedMax > 0 && way.Length() > step) {
        particle.particle->SetLocalPosition(place + way * (step / way.Length()));
        return false;
    }
    particle.isArrived = true;
    Hide(particle.particle);
    Land(particle.item);
    return true;
}

void CompGUIGetReturnReward::Land(size_t index) {
    RewardAssetItem& item = rewardAssetItemList[index];
    if (item.getAnimator) item.getAnimator->Play("Bounce");
    // The last one brings what the division has left over.
    const ParamAssetItem& param = *ParamOf(item);
    item._endCount = ++item._landed == item.createCount ? param.prevCount + param.addCount
                                                        : item._endCount + item._addCountPerParticle;
    item._countUp.Stop();
    item._countUp = StartRoutine(CR_CountUp(index, item._endCount));
}

Routine CompGUIGetReturnReward::CR_CountUp(size_t index, BigInt end) {
    constexpr int32_t kSteps = 1000;
    const BigInt start = rewardAssetItemList[index]._currCount;
    for (float elapsed = 0; elapsed < countUpDuration; elapsed += Time::Delta()) {
        const auto step = int32_t(RoundHalfEven(elapsed / countUpDuration * kSteps, 0));
        ShowCount(rewardAssetItemList[index], start + (end - start) * step / kSteps);
        co_await NextFrame();
    }
    ShowCount(rewardAssetItemList[index], end);
}
