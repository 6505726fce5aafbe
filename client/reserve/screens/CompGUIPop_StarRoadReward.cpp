/*
 * Switches its own object on and fills the panel with the description and icon of one star road
 * step, replacing what stood there before.
 */
#include "client/reserve/screens/CompGUIPop_StarRoadReward.h"

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/tables/goods/SubTable_StarRoad.h"
#include "engine/Motion.h"
#include "engine/Widgets.h"

COMPONENT(CompGUIPop_StarRoadReward);

void CompGUIPop_StarRoadReward::Set(const SubTableItem_StarRoad& subTableItem) {
    Object().SetActive(true);
    m_desc->text = subTableItem.Desc();
    m_rewardImg->picture = ResourceManager::Get_Sprite(subTableItem.icon);
}
