#pragma once

#include "client/data/player/goods/Asset.h"
#include "engine/Widgets.h"
#include "engine/motion/Animator.h"
#include "engine/values/BigInt.h"

/// Rewards that the player has already got: they rain down, fly to their counters one by one, and are counted there.
/// All in game time.
class CompGUIGetReturnReward : public Component {
public:
    /// What he has got is added to what was given before.
    void SetData(const AssetList& addRewardList);
    /// From the beginning, also while it plays.
    void Play();

private:
    /// What was added of an asset.
    struct ParamAssetItem {
        std::string assetId;
        BigInt prevCount, addCount;
    };
    struct RewardAssetItem {
        std::string assetId;
        Ref<GameObject> prefab;
        Ref<Animator> getAnimator;  // plays "Bounce" at each arrival
        Ref<Label> countText;
        Ref<GameObject> assetLayOutObject, dockRt;
        int32_t createCount = 20;
        float createDelayMin = 0, createDelayMax = 1;  // seconds

        RoutineHandle _countUp;
        BigInt _addCountPerParticle, _currCount, _endCount;
        int32_t _landed = 0;
        FIELDS(RewardAssetItem, assetId, prefab, getAnimator, countText, assetLayOutObject, dockRt, createCount,
               createDelayMin, createDelayMax);
    };
    struct ParticleInfo {
        Ref<GameObject> particle;
        size_t item = 0;  // of rewardAssetItemList
        Vector3 targetLocalPos;
        bool isArrived = false;
    };

    const ParamAssetItem* ParamOf(const RewardAssetItem& item) const;
    Routine CR_Play();
    Routine CR_Caption();
    void Schedule(size_t item);
    Routine CR_CreateParticle(size_t item);
    bool Fly(ParticleInfo& particle);
    void DestroyParticles();
    void Land(size_t item);
    Routine CR_CountUp(size_t item, BigInt end);
    static void ShowCount(RewardAssetItem& item, BigInt count);

    Ref<GameObject> effectArea;
    float createDuration = 2, moveSpeedMin = 0, moveSpeedMax = 500;  // seconds, units a second
    float countUpDuration = 0.5f, destroyDelay = 1;
    Ref<GameObject> bottomGO;
    Ref<Animator> textAnimator;  // its caption comes first
    bool onDestroyEnd = true;
    std::vector<RewardAssetItem> rewardAssetItemList;

    std::vector<ParamAssetItem> _paramAssetItemList;
    std::vector<ParticleInfo> _particles;

    FIELDS(CompGUIGetReturnReward, effectArea, createDuration, moveSpeedMin, moveSpeedMax, countUpDuration,
           destroyDelay, bottomGO, textAnimator, onDestroyEnd, rewardAssetItemList);
};
