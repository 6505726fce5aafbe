/*
 * Draws the outfit entries of the interface from player data and table rows. The caller hands a
 * row to Set or Refresh, which writes texts, pictures and state groups and keeps no copy of the
 * data, so a changed outfit has to be set again. A locked outfit takes the longer way through
 * UpdateCost, where price, buy button and star road demand are filled in. The level display at the
 * end works the other way round: it listens to the player's data and redraws itself.
 */
#include "client/ui/outfits/OutfitItems.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/account/NotiInfoId.h"
#include "client/data/player/account/SubPlayerData_Basic.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/DataGoddessCloth.h"
#include "client/data/tables/dragons/SubTable_PureStat.h"
#include "client/data/tables/goods/SubTable_StarRoad.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/hud/CompGUIAssetGroup.h"

COMPONENT(CompGUIGoddessSelectItem);
COMPONENT(CompGUIGoddessCloth);
COMPONENT(CompGUIGrowPairValue);

namespace {

/// Of the last step of the star road that brings it, else those without which the server doesn't sell it.
int32_t StarsFor(const SubTableItem_GoddessCloth& cloth) {
    // The outfit's own unlockStarRoadPoint is the answer until a step's rewards hold its id, and a
    // later match replaces an earlier one. With an own value of 50 and matches at steps of 120 and
    // 300 points, the result is 300.
    int32_t stars = cloth.unlockStarRoadPoint;
    for (const auto& step : Tables().Get<SubTable_StarRoad>()) {
        if (std::ranges::count(step.rewards, cloth.id, &SubTableItem_StarRoadReward::id) > 0) stars = step.point;
    }
    return stars;
}

}  // namespace

bool IsWithinReach(const DataGoddessCloth& cloth) {
    return MyPlayerData().Get<SubPlayerData_GameInfo>().StarRoadGauge() >= cloth.SubTableItem->unlockStarRoadPoint;
}

void CompGUIGoddessSelectItem::Set(const DataGoddessCloth* item, bool isEquip) {
    const SubTableItem_GoddessCloth& row = *item->SubTableItem;
    for (const Ref<Image>& picture : tamerImgs) {
        picture->picture = JResources::LoadTexture(row.fullBodyIconName, Object());
    }
    tamerName->text = row.StrName();
    // Hidden first because UpdateCost shows it again for a locked outfit that needs stars, while
    // an owned one skips that call and would keep what was shown before.
    Hide(openUnLockRoot);
    if (item->level > 0) {
        stateGroup->Apply(isEquip ? "Equipped" : "Selectable");
    } else {
        stateGroup->Apply("Lock");
        UpdateCost(*item);
    }
    if (noti) noti->SetNotiId(NotiInfoId::GetTamerNoti(row.id));  // of the whole group
}

void CompGUIGoddessSelectItem::UpdateCost(const DataGoddessCloth& cloth) const {
    costAssetGroup->Set(cloth.Get_CostAsset_List(0));
    buy->interactable = IsWithinReach(cloth);
    const int32_t stars = StarsFor(*cloth.SubTableItem);
    Show(openUnLockRoot, stars > 0);
    Write(openStarPointText, FormatValue(stars, "n0"));
}

void CompGUIGoddessCloth::Set(const DataGoddessCloth* data, bool isEquip) {
    Hide(selectedObj);
    Draw(iconImage, JResources::LoadTexture(data->SubTableItem->iconSpriteName, Object()));
    // Level 0 is tested before IsMaxLevel, so an outfit that isn't owned reads as locked whatever
    // its top level is.
    Apply(levelStateGroup, data->level == 0 ? "Lock" : data->IsMaxLevel() ? "Max" : "Normal");
    Apply(putOnStateGroup, isEquip ? "Enable" : "Disable");
    if (noti) noti->SetNotiId(NotiInfoId::GetTamerLevelUpNoti(data->id));
}

void CompGUIGrowPairValue::Refresh(const SubTableItem_PureStat* subTableItem, int32_t level, std::string_view state) {
    Write(activeLvText, LevelText(level));
    Write(descText, subTableItem->Desc());
    Apply(stateGroup, state);
}

/// The player's level and the badge of his challenges.
class CompGUIGoddessLevelWithChallengeGrade : public Component {
public:
    void OnEnable() override {
        const auto& player = MyPlayerData().Get<SubPlayerData_Basic>();
        Listen(player.OnApplied_Level, &CompGUIGoddessLevelWithChallengeGrade::Refresh_Level);
        Listen(player.OnApplied_ChallengeGrade, &CompGUIGoddessLevelWithChallengeGrade::Refresh_ChallengeGrade);
        // The listeners tell of later changes, so the current values are drawn once by hand;
        // without this the label and badge would keep their old content until the next change.
        Refresh_Level();
        Refresh_ChallengeGrade();
    }

private:
    void Refresh_Level() const { Write(levelText, LevelText(MyPlayerData().Get<SubPlayerData_Basic>().Level())); }
    void Refresh_ChallengeGrade() const {
        const int32_t grade = MyPlayerData().Get<SubPlayerData_Basic>().ChallengeGrade();
        Draw(challengeIcon, ResourceManager::Get_Sprite(Format("UI_Flat_icon_challengeGrade_{0}", {grade})));
    }

    Ref<Label> levelText;
    Ref<Image> challengeIcon, progress;

    FIELDS(CompGUIGoddessLevelWithChallengeGrade, levelText, challengeIcon, progress);
};
COMPONENT(CompGUIGoddessLevelWithChallengeGrade);
