#pragma once

#include "engine/Component.h"

class Image;
class Label;
struct SubTableItem_StarRoad;

/// A panel with what a step of the star road gives.
class CompGUIPop_StarRoadReward : public Component {
public:
    void Set(const SubTableItem_StarRoad& subTableItem);

private:
    Ref<Label> m_desc;
    Ref<Image> m_rewardImg;

    FIELDS(CompGUIPop_StarRoadReward, m_desc, m_rewardImg);
};
