#pragma once

#include "engine/Component.h"

class Button;
class CompGUIStateGroup;
class CompTutorialGuideSetter;
class Image;
class JShow3DPrefab;
class Label;
class RawImage;
struct SubTableItem_StarRoad;

/// A step of a road: an isle with its reward, and the points that reach it. The road begins at the player's home.
class CompGUIItem_StarRoad : public Component {
public:
    struct ToolTip {
        Ref<GameObject> root;
        Ref<Label> name;
        FIELDS(ToolTip, root, name);
    };

    Callback<Ref<CompGUIItem_StarRoad>> OnClickItem;

    /// Whether the step is reached. Without a row it is the home.
    bool Init(const SubTableItem_StarRoad* tableItem, int32_t point, int32_t lastRewardidx, int32_t nextRewardId);
    void Refresh(int32_t point);
    /// Isles of the ancient road are ruins. Every second one floats higher.
    void Place(bool isAncient, int32_t index);

    void ShowToolTip(bool flag);
    void ShowToolTip() { ShowToolTip(!m_isToolTipOn); }
    /// By which the tutorial finds it; empty for none.
    void SetTutorailID(std::string id);

    const SubTableItem_StarRoad* SubTableItem() const { return m_subTableItem; }

    void OnAwake() override;

private:
    void Set();
    void ShowReward();

    Ref<CompGUIStateGroup> m_state;  // Start, Reward, Unlock
    std::vector<Ref<CompGUIStateGroup>> m_gearOnOffState, m_receiveState;
    Ref<GameObject> floating, starIsle, ancientIsle;
    Ref<Image> m_rewardImg;
    Ref<RawImage> m_rewardRawImg;
    Ref<JShow3DPrefab> model;
    Ref<Label> m_simpleDesc, m_point;
    Ref<Button> m_buttons;
    Ref<CompTutorialGuideSetter> m_tutorialGuideSetter;
    ToolTip m_toolTip;

    const SubTableItem_StarRoad* m_subTableItem = nullptr;
    int32_t m_pointValue = 0, m_lastRewardidx = 0, m_nextRewardId = 0;
    bool m_isToolTipOn = false;

    FIELDS(CompGUIItem_StarRoad, m_state, m_gearOnOffState, m_receiveState, floating, starIsle, ancientIsle,
           m_rewardImg, m_rewardRawImg, model, m_simpleDesc, m_point, m_buttons, m_tutorialGuideSetter, m_toolTip);
};
