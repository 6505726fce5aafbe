/*
 * Draws one step of a reward road from its table row, or the home where there is no row. Init
 * stores the row and the two reward ids, then goes through Refresh to Set, which picks the visual
 * states and fills the texts. Refresh alone repeats that for a new point total. Place looks at the
 * stored row too, so it has to come after Init. A click hands the item itself to OnClickItem, and
 * whoever filled that callback decides what follows.
 */
#include "client/ui/events/CompGUIItem_StarRoad.h"

#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/goods/ItemInfo.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/goods/SubTable_Item.h"
#include "client/data/tables/goods/SubTable_StarRoad.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/game/kit/JShow3DPrefab.h"
#include "client/game/tutorial/CompTutorialGuideSetter.h"
#include "client/ui/framework/Show.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "engine/Motion.h"
#include "engine/Widgets.h"
#include "engine/values/Format.h"

COMPONENT(CompGUIItem_StarRoad);

namespace {

constexpr float kModelScale = 1.3f;
constexpr float kStepUp = 70, kBob = 4;  // units

void ApplyAll(const std::vector<Ref<CompGUIStateGroup>>& groups, std::string_view state) {
    for (const Ref<CompGUIStateGroup>& group : groups) group->Apply(state);
}

/// The first gift, by which a step is known, and how much of it there is.
std::string GiftText(const SubTableItem_StarRoad& step) {
    // A row needs at least one reward, since the first is read without looking at the count.
    const SubTableItem_StarRoadReward& gift = step.rewards[0];
    // A single piece, or a gift without an item, is told by the step's short description; an
    // amount is written from 2 on.
    return gift.item && gift.value > 1 ? gift.item->Amount(ItemInfo{gift.id, gift.value}.Worth()) : step.SimpleDesc();
}

}  // namespace

void CompGUIItem_StarRoad::OnAwake() {
    m_buttons->onClick.Add(this, [this] { OnClickItem(this); });
}

bool CompGUIItem_StarRoad::Init(const SubTableItem_StarRoad* tableItem, int32_t point, int32_t lastRewardidx,
                                int32_t nextRewardId) {
    m_subTableItem = tableItem;
    m_lastRewardidx = lastRewardidx;
    m_nextRewardId = nextRewardId;
    // An item that gets another row must not go on showing the tooltip of the one before.
    ShowToolTip(false);
    Refresh(point);
    return tableItem && point >= tableItem->point;
}

void CompGUIItem_StarRoad::Refresh(int32_t point) {
    m_pointValue = point;
    Set();
}

void CompGUIItem_StarRoad::Place(bool isAncient, int32_t index) {
    Show(starIsle, !isAncient);
    Show(ancientIsle, isAncient);
    // Indexes 0, 2 and 4 stand 70 units up and swing between 66 and 74; odd ones, and the home at
    // any index, swing between -4 and 4.
    const float height = m_subTableItem && index % 2 == 0 ? kStepUp : 0;
    floating->SetLocalPosition({0, height - kBob, 0});
    // The delay repeats every five isles, so that neighbours don't move in step: index 7 waits 0.3
    // * 2 = 0.6 seconds.
    MoveTo(floating, {0, height + kBob, 0}, 1.8f,
           {.ease = Ease::InOutSine, .delay = 0.3f * float(index % 5), .times = kForever, .swings = true});
}

void CompGUIItem_StarRoad::Set() {
    if (!m_subTableItem) return m_state->Apply("Start");
    const bool isReached = m_pointValue >= m_subTableItem->point;
    ApplyAll(m_gearOnOffState, isReached ? "On" : "Off");
    // Ids have to grow along the road. With a last reward of 3, a reached step 4 is still to be
    // received and step 3 is done. Of the steps not reached, just the one whose id is the next
    // reward's is Ready.
    if (isReached)
        ApplyAll(m_receiveState, m_lastRewardidx < m_subTableItem->id ? "NotReceived" : "Received");
    else
        ApplyAll(m_receiveState, m_subTableItem->id == m_nextRewardId ? "Ready" : "None");
    ShowReward();
    m_simpleDesc->text = GiftText(*m_subTableItem);
    m_point->text = FormatValue(m_subTableItem->point, "n0");
}

void CompGUIItem_StarRoad::ShowReward() {
    const auto showModel = [this](std::string_view path) {
        model->Init(path, {}, Vector3::kOne * kModelScale, "idle");
        m_state->Apply("Reward");
    };
    if (const auto* dragon = m_subTableItem->GetDragonRewardItem()) {
        const auto* line = dragon->item->GetTable<SubTableItem_EvolutionSet>();
        // A dragon without an evolution line gives an empty path, yet the step still takes the
        // Reward state.
        return showModel(line && line->UnitCharItem() ? line->UnitCharItem()->HighModelResourcePath() : "");
    }
    if (const auto* tamer = m_subTableItem->GetTamerRewardItem()) {
        const auto* outfit = tamer->item->GetTable<SubTableItem_GoddessCloth>();
        return showModel(outfit ? outfit->GetModelPath() : "");
    }
    // An egg's picture is a texture and other icons are sprites, so each kind has its own widget
    // and the other is hidden.
    const bool isEgg = m_subTableItem->IsDragonEgg();
    m_state->Apply("Unlock");
    Show(m_rewardRawImg, isEgg);
    Show(m_rewardImg, !isEgg);
    if (isEgg)
        m_rewardRawImg->ShowNamed(JResources::LoadTexture(m_subTableItem->icon, Object()));
    else
        m_rewardImg->picture = ResourceManager::Get_Sprite(m_subTableItem->icon);
}

void CompGUIItem_StarRoad::ShowToolTip(bool flag) {
    // The home has no description to show, so its tooltip stays closed. The toggle relies on this
    // flag telling what is really shown.
    m_isToolTipOn = flag && m_subTableItem;
    Show(m_toolTip.root, m_isToolTipOn);
    if (m_isToolTipOn) m_toolTip.name->text = m_subTableItem->Desc();
}

void CompGUIItem_StarRoad::SetTutorailID(std::string id) { m_tutorialGuideSetter->SetTutorialKey(std::move(id)); }
