#pragma once

#include "client/data/player/goods/Asset.h"
#include "client/ui/framework/lists/CompElementGroup.h"

class CanvasGroup;
class CompGUIAssetItem;
class CompGUIGetReturnReward;
class CompGUIStateGroup;
class JUI_CanvasGroupAlphaAnimation;
class Label;

/// One reward, in the look of its category.
class CompGUICategoryRewardItem : public Component {
public:
    Ref<CompGUIStateGroup> compStateGroup;
    Ref<CompGUIAssetItem> compAssetItem;

    FIELDS(CompGUICategoryRewardItem, compStateGroup, compAssetItem);
};

/// What a cleared stage has paid, by category: first the titles, then the rewards column by column. Then it fades.
class CompGUIPopCategoryReward : public Component {
public:
    enum class CategoryType { Normal, FirstClear, Bonus, Special };
    struct Category {
        CategoryType categoryKind = CategoryType::Normal;
        AssetList assetList;
    };

    void Set(std::vector<Category> categoryList, int32_t currentStageNum);
    /// From the beginning, also while it plays.
    void Show();

private:
    Routine CR_Play();
    bool Reveal(int32_t column) const;

    Ref<CompElementGroup> compCategoryElementGroup;  // each element has a look, a text and a group of rewards
    // Seconds of game time: of the titles, of the first rewards, between two columns, and of the end
    float titleStartTime = 0.3f, assetStartTime = 0.6f, assetStartInterval = 0.15f, totalMaintainTime = 3;
    float assetDropStartInterval = 0;
    Ref<JUI_CanvasGroupAlphaAnimation> compJUICanvasGroupAlphaAnimation;
    Ref<CanvasGroup> canvasGroup;
    Ref<CompGUIGetReturnReward> compGuiGetReturnReward;
    RoutineHandle _playCoroutine;

    FIELDS(CompGUIPopCategoryReward, compCategoryElementGroup, titleStartTime, assetStartTime, assetStartInterval,
           totalMaintainTime, assetDropStartInterval, compJUICanvasGroupAlphaAnimation, canvasGroup,
           compGuiGetReturnReward);
};
NAMES(CompGUIPopCategoryReward::CategoryType, Normal, FirstClear, Bonus, Special);
