/*
 * Gathers references to the parts of one tier and has no logic of its own, so the code that lists
 * tiers sets texts, states and click handlers directly.
 */
#pragma once

#include "engine/Component.h"

class Button;
class CompGUIAssetItem;
class CompGUIStateGroup;
class Image;
class JUI_ColorAnimation;
class Label;

/// A tier of rewards. Whoever lists tiers fills it.
struct CompGUIPassTier : Component {
    // Used for the normal and for the pass reward, so both can be given their state in the same
    // way.
    struct RewardAssetInfo {
        Ref<CompGUIAssetItem> assetItem;
        Ref<CompGUIStateGroup> stateGroup, assetTypeStateGroup;
        Ref<Button> button;
        FIELDS(RewardAssetInfo, assetItem, stateGroup, assetTypeStateGroup, button);
    };

    Ref<Image> progressImage;
    Ref<Label> tierNameText, needPointText;
    Ref<CompGUIStateGroup> typeStateGroup, pointStateGroup, passActiveStateGroup;
    RewardAssetInfo normalRewardInfo, passRewardInfo;
    Ref<JUI_ColorAnimation> tierUpEffect;
    Ref<GameObject> center;

    FIELDS(CompGUIPassTier, progressImage, tierNameText, needPointText, typeStateGroup, pointStateGroup,
           passActiveStateGroup, normalRewardInfo, passRewardInfo, tierUpEffect, center);
};
