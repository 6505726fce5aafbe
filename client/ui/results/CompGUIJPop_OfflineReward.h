#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/ui/framework/CompGUIPop.h"

class CompGUI_ItemGroup;
class JShow3DPrefab;
class Label;
class QVAnimationUI;
class TimeSpan;

/// What the dragons have gathered while the player was away, in a box that his keeper breaks open. The player has it
/// already.
class CompGUIJPop_OfflineReward : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::OfflineReward;

    void Show(TimeSpan gapTime, std::vector<ItemInfo> offlineReward);

    void OnAwake() override;
    void OnEnable() override;

private:
    void ShowTeam() const;
    void OnClickGetReward();
    void OnModelEvent(std::string_view event);
    Routine CR_OpenBoxAnimation();

    Ref<CompGUI_ItemGroup> assetItemGroup;
    Ref<Label> offlineGapTimeText;
    Ref<JShow3DPrefab> modelPrefab;
    Ref<Button> getRewardButton;
    Ref<QVAnimationUI> boxAnimation;
    Ref<GameObject> goldFX, hitFX;
    Ref<GameObject> longest;               // he was away for longer than they gather
    std::vector<Ref<JShow3DPrefab>> team;  // asleep around the box until it bursts
    bool _isClicked = false;

    FIELDS(CompGUIJPop_OfflineReward, assetItemGroup, offlineGapTimeText, modelPrefab, getRewardButton, boxAnimation,
           goldFX, hitFX, longest, team);
};
