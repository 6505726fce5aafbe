/*
 * Shows a group of outfits with details of the selected one, and lets the player unlock, wear and
 * level it. Levels are raised locally first: each step of a held button pays, raises the outfit
 * through RaiseAhead and adds to _levelUpSuccessCount. RequestLevelUp then sends the sum as one
 * request, and CR_RaiseOutfit takes the levels back if no answer comes. The count belongs to
 * _selectedClothId, so it has to be sent before the selection changes.
 */
#include "client/ui/outfits/CompGUIWindow_GoddessCloth.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/account/NotiInfoId.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/people/SubTable_GoddessCloth.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/TamerCommands.h"
#include "client/ui/dragon/HoldSpend.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/hud/CompGUIAssetGroup.h"
#include "client/ui/framework/widgets/JRepeatButton.h"
#include "client/ui/outfits/OutfitItems.h"
#include "engine/Effect.h"

COMPONENT(CompGUIWindow_GoddessCloth);

namespace {

const SubPlayerData_GoddessCloth& Wardrobe() { return MyPlayerData().Get<SubPlayerData_GoddessCloth>(); }

/// Also takes them back.
void RaiseAhead(DataGoddessCloth& cloth, int32_t levels) {
    cloth.Apply_LevelUp(levels);
    // Must follow each change of level, up or down, so that the abilities match it.
    ChangePlayerData().Get<SubPlayerData_GoddessCloth>().Refresh_Abilities();
}

/// Goes on when the window has been left.
Routine CR_RaiseOutfit(ReqTamerLevelUp request, Callback<> onEnd) {
    // Copied first, because the request is moved away in the next line and both values are needed
    // after the answer.
    const int32_t id = request.tamerId, levels = request.updateCount;
    const auto answer = co_await Ask<PacketEnum::TamerLevelUp>(std::move(request));
    SettleSteps();
    if (answer) {
        TutorialManager::ClearQuest(eTutorialQuest::TamerLevelUp, levels);
    } else if (DataGoddessCloth* cloth = ChangePlayerData().Get<SubPlayerData_GoddessCloth>().Get_DataCloth(id)) {
        RaiseAhead(*cloth, -levels);
    }
    onEnd();
}

}  // namespace

void CompGUIWindow_GoddessCloth::Enter(bool /*isBack*/) { Refresh_GroupList(); }

/// What was bought by a press that the window's end has cut off is still sent.
void CompGUIWindow_GoddessCloth::OnDisable() {
    RequestLevelUp();
    CompGUIWindow::OnDisable();
}

void CompGUIWindow_GoddessCloth::Refresh_GroupList() {
    const DataGoddessCloth* selected = Wardrobe().Get_DataCloth(_selectedClothId);
    // An id without an outfit, such as when nothing has been chosen yet, falls back to the one
    // being worn.
    if (!selected) selected = Wardrobe().DressedDataCloth();
    if (!selected) return;
    std::vector<const DataGoddessCloth*> group = Wardrobe().Get_DataGroupList(selected->SubTableItem->mainId);
    Show(tamerGroup, group.size() > 1);  // else it would only repeat the figure
    Fill(tamerGroup, std::move(group), [](CompGUIGoddessCloth& item, const DataGoddessCloth* cloth) {
        item.Set(cloth, cloth->id == Wardrobe().dressedClothId);
    });
    // Comes after Fill, since Select marks the chosen one among the elements that Fill has set up.
    Select(selected->id);
}

void CompGUIWindow_GoddessCloth::OnClickItem(Ref<CompGUIGoddessCloth> item) {
    Select(ItemOf<const DataGoddessCloth*>(*item)->id);
}

void CompGUIWindow_GoddessCloth::Select(int32_t id) {
    // RequestLevelUp reads _selectedClothId, so it has to run before the new id is stored. With 3
    // unsent levels on outfit 2, choosing 5 first sends 3 levels for 2. Choosing the same outfit
    // again leaves the count alone.
    if (_selectedClothId != id) RequestLevelUp();
    _selectedClothId = id;
    for (const auto& item : tamerGroup->Get_Element_List<CompGUIGoddessCloth>(false)) {
        item->UpdateSelected(ItemOf<const DataGoddessCloth*>(*item)->id == id);
    }
    // Needs an id that the wardrobe has. Path and animation are set before Init, which builds the
    // figure from them.
    goddessShow3DPrefab->mainPrefabPath = Wardrobe().Get_DataCloth(id)->SubTableItem->prefabPath;
    goddessShow3DPrefab->animationName = "idle";
    goddessShow3DPrefab->Init();
    Refresh_ClothDetail();
}

// The selected one

std::string_view CompGUIWindow_GoddessCloth::DetailState(const DataGoddessCloth& cloth) const {
    // Locked outfits are settled first, so the states below concern owned ones. The two lock
    // states differ in whether the outfit can be bought now.
    if (cloth.level == 0) return Wardrobe().IsEnableBuy(cloth.id) ? "Lock" : "Lock2";
    const bool isWorn = cloth.id == Wardrobe().dressedClothId;
    if (cloth.IsMaxLevel()) return isWorn ? "MaxEquip" : "Max";
    return isWorn ? "Equip" : "Normal";
}

void CompGUIWindow_GoddessCloth::Refresh_ClothDetail() const {
    const DataGoddessCloth* cloth = Wardrobe().Get_DataCloth(_selectedClothId);
    if (!cloth) return;
    const SubTableItem_GoddessCloth& row = *cloth->SubTableItem;
    // A locked outfit has level 0 but is described as level 1, so its effect doesn't read as
    // nothing: at 0.5 per level it shows 0.5, and 2 at level 4.
    const int32_t level = std::max(cloth->level, 1);
    detailStateGroup->Apply(DetailState(*cloth));
    Draw(holdFxImg, ResourceManager::Get_Sprite(row.holdEffectIcon));
    Write(holdFxText, Text(row.holdEffectDesc, row.holeValuePerLv * float(level)));
    ShowHoldStats(*cloth);
    Write(levelText, LevelText(level));
    Write(nameText, row.StrName());
    Write(descText, row.StrDesc());
    // Costs are listed by the level one starts from: 0 is the unlocking, 4 the step from 4 to 5.
    unLockCostGroup->Set(cloth->Get_CostAsset_List(0));
    unLockBtn->interactable = IsWithinReach(*cloth);
    levelUpCostGroup->Set(cloth->Get_CostAsset_List(level));
    if (noti) noti->SetNotiId(NotiInfoId::GetTamerLevelUpNoti(cloth->id));
}

void CompGUIWindow_GoddessCloth::ShowHoldStats(const DataGoddessCloth& cloth) const {
    const int32_t active = cloth.ActiveHoldEffectIndex();
    Fill(holdEffectGroup, cloth.SubTableItem->HoldStatList,
         [active](CompGUIGrowPairValue& line, const SubTableItem_PureStat* stat, int32_t index) {
             line.Refresh(stat, DataGoddessCloth::GetActiveLevel(index),
                          index < active    ? "Enable"
                          : index == active ? "Next"
                                            : "Disable");
         });
}

// Levels, by holding the button

void CompGUIWindow_GoddessCloth::OnLevelUpButtonClicked() {
    DataGoddessCloth* cloth = ChangePlayerData().Get<SubPlayerData_GoddessCloth>().Get_DataCloth(_selectedClothId);
    if (!cloth || cloth->level == 0 || cloth->IsMaxLevel()) return;
    // The cost has to be read before RaiseAhead, as it depends on the current level. Just the
    // first asset of the list is paid.
    const HeldStep step{
        .cost = std::dynamic_pointer_cast<AssetCountable>(cloth->Get_CostAsset_List(cloth->level).at(0)),
        .quest = eTutorialQuest::TamerLevelUp};
    // When a step can't be paid, the levels already paid for are sent at once.
    if (!PayStep(step, {.count = _levelUpSuccessCount})) return RequestLevelUp();
    ++_levelUpSuccessCount;
    RaiseAhead(*cloth, 1);
    JAudio::Instance()->PlaySFX(SoundId::level_up);
    Replay(levelUpFxs);
    Refresh_ClothDetail();
    // Further presses return at the check above without sending, so the last level has to send the
    // sum itself.
    if (cloth->IsMaxLevel()) RequestLevelUp();
}

void CompGUIWindow_GoddessCloth::RequestLevelUp() {
    // Taking the count and clearing it in one go keeps a second call, for instance from OnDisable,
    // from sending the same levels twice.
    const int32_t levels = std::exchange(_levelUpSuccessCount, 0);
    if (levels == 0) return;
    // Started on JPop rather than on this window, so that closing the window doesn't stop the wait
    // or the taking back.
    JPop::Instance()->StartRoutine(CR_RaiseOutfit({.tamerId = _selectedClothId, .updateCount = levels},
                                                  {this, &CompGUIWindow_GoddessCloth::Refresh_ClothDetail}));
}

Routine CompGUIWindow_GoddessCloth::OnUnLockButtonClicked() {
    if (!Wardrobe().IsEnableBuy(_selectedClothId)) co_return;
    // Unlocking is the level-up from 0 to 1. Unlike the held button it raises nothing ahead, so a
    // refusal needs no undoing.
    if (co_await Ask<PacketEnum::TamerLevelUp>({.tamerId = _selectedClothId, .updateCount = 1})) Refresh_GroupList();
}

Routine CompGUIWindow_GoddessCloth::OnEquipButtonClicked() {
    co_await Ask<PacketEnum::TamerEquip>({.tamerId = _selectedClothId});
    // Drawn again whatever the answer, since the marks come from the store's dressedClothId: after
    // a refusal they simply stay as they were.
    Refresh_GroupList();
}
