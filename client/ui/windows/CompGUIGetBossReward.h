#pragma once

#include "client/data/player/goods/Asset.h"
#include "engine/Component.h"

/// One reward on its way to a counter. It waits in its pool until it is sent.
class CompGUIGetReward : public Component {
public:
    /// Is there after so many seconds, tells so, and hides.
    void Go(Vector3 targetPos, float waitTime, Callback<> onComplete);

private:
    Routine CR_Go(Vector3 targetPos, float waitTime, Callback<> onComplete);

    FIELDS(CompGUIGetReward);
};

/// Lets rewards fly to their counters, one after another.
class CompGUIGetBossReward : public Component {
public:
    Ref<GameObject> createPoint;  // where they start

    /// So many fly for it.
    void SetData(const std::shared_ptr<Asset>& reward, int32_t count);
    /// Those that are given without a show: none flies.
    void SetData(const AssetList& rewards);
    /// `onComplete` runs when the first of each asset has arrived.
    void Play(Callback<> onComplete = {});

    void OnAwake() override;

private:
    void Add(const std::shared_ptr<Asset>& reward, int32_t count);

    struct RewardAssetItem {
        std::string assetId;
        Ref<CompGUIGetReward> prefab;
        Ref<GameObject> dockRt;  // where they fly to; without one, to the asset's counter in the HUD
        int32_t createCount = 20;
        float createDelayMin = 0, createDelayMax = 1;  // seconds between two
        std::vector<Ref<CompGUIGetReward>> _pool;
        FIELDS(RewardAssetItem, assetId, prefab, dockRt, createCount, createDelayMin, createDelayMax);
    };
    struct ParamAssetItem {
        std::string assetId;
        int32_t fxCount = 0;
    };

    Routine CR_Play(std::vector<ParamAssetItem> added, Callback<> onComplete);
    static Ref<GameObject> DockOf(const RewardAssetItem& kind);
    Routine CR_Send(size_t item, int32_t count, Callback<> onComplete);

    Ref<GameObject> effectAreaTransform;  // holds those that fly
    std::vector<RewardAssetItem> rewardAssetItemList;
    std::vector<ParamAssetItem> _added;

    FIELDS(CompGUIGetBossReward, createPoint, effectAreaTransform, rewardAssetItemList);
};
