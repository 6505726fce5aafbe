#pragma once

#include "client/DOduradira/JScriptableSingleton.h"
#include "engine/math/Vector.h"
#include "engine/values/OrderedMap.h"

enum class ShopShowCashType { Won, Dollar };
NAMES(ShopShowCashType, Won, Dollar);

/// The battle's switches and timings.
class InGameConfig : public JScriptableSingleton<InGameConfig> {
public:
    struct OffsetData {
        std::string key, uncommonCharPosition;
        float offsetValue = 0;

        FIELDS(OffsetData, key, uncommonCharPosition, offsetValue);
    };

    struct SpawnZOffsetInfo {
        bool isActive = true;
        std::vector<OffsetData> offsetDataList;
        OffsetData underNeedTeamCountOffsetData;
        int32_t requiredTeamCount = 0, defaultOptionDataIndex = 0;

        /// The values of the list by their keys, made once.
        const OrderedMap<std::string, float>& OffsetDataDic();

        FIELDS(SpawnZOffsetInfo, isActive, offsetDataList, underNeedTeamCountOffsetData, requiredTeamCount,
               defaultOptionDataIndex);

    private:
        OrderedMap<std::string, float> _offsetDataDic;
    };

    bool hideHpBar = false;                      // it follows its fighter's health, but doesn't show itself
    float actorLayerChangedOnBehitDuration = 1;  // seconds that a hit lifts its target above the field
    float popupBlurDuration = 0.25f;             // seconds
    bool usePrevShotSystem = false;              // shots pass over whom they have hit as they once did
    float conditionInfoShowInterval = 0.35f;     // seconds from one condition's label to the next
    Vector2 damageXOffset{-1, 1},
        damageYOffset{0, 0.5f};  // from and to: where numbers appear around a target, in metres

    // Nothing reads these.
    bool showDamage = false, showDebugGUI = false, activeOrlixScoreDebugLog = false, activeOrlixAssetDebugLog = false,
         useGetCharDirectionSound = false;
    ShopShowCashType shopShowCashType = ShopShowCashType::Won;
    std::vector<std::string> alignRarityIdArray{"None", "Rare", "Epic", "Legendary"};
    SpawnZOffsetInfo spawnZOffsetInfo;

    FIELDS(InGameConfig, showDamage, showDebugGUI, hideHpBar, actorLayerChangedOnBehitDuration, popupBlurDuration,
           usePrevShotSystem, activeOrlixScoreDebugLog, activeOrlixAssetDebugLog, useGetCharDirectionSound,
           shopShowCashType, conditionInfoShowInterval, alignRarityIdArray, damageXOffset, damageYOffset,
           spawnZOffsetInfo);
};
