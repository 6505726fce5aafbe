#include "client/reserve/views/ContentRows.h"

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/data/player/PlayerData.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/system/SubTable_Config.h"
#include "client/platform/publisher/sdk/Promotion.h"
#include "client/reserve/views/CompGUIDevideAssetGem.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/lists/Fill.h"
#include "engine/Effect.h"
#include "engine/Motion.h"
#include "engine/widgets/Button.h"

COMPONENT(CompGUIRouletteChanceItem);
COMPONENT(CompGUIRewardBoxManageEvolSetItem);
COMPONENT(CompHalidomManageSlotItem);
COMPONENT(CompGUIWorldBossItem);
COMPONENT(CompGUIWorldSelector);
COMPONENT(CompGUITotalPointReward);
COMPONENT(CompGUIShowOrlixCustomViewButton);
COMPONENT(CompGUISubTutorialQuest);
COMPONENT(CompGUIDevideGemActivator);
COMPONENT(CompSelectableWeaponTicketItem);
COMPONENT(CompGUINewCharRewardPanel);

void CompGUIRouletteChanceItem::Refresh() const {
    if (!chanceAssetName.empty()) Write(chanceAssetNameText, chanceAssetName);
    if (chanceAssetAmount != 0) Write(chanceAssetAmountText, Format("x{0:n0}", {chanceAssetAmount}));
    Write(chanceValueText, Format(chanceFormat, {chanceValue}));
    Draw(iconImage, ResourceManager::GetSprite_AssetIcon(assetId));
}

void CompGUIRewardBoxManageEvolSetItem::SetActiveShake(bool shakes) const {
    if (!shakeEffect) return;
    shakes ? void(shakeEffect->Play()) : shakeEffect->Now().Stop();
}

void CompHalidomManageSlotItem::PlayEquipEffect() {
    _light.Stop();
    _light = StartRoutine(CR_Light());
}

Routine CompHalidomManageSlotItem::CR_Light() {
    Show(effectEquip);
    co_await RealSeconds(effectTime);
    Hide(effectEquip);
}

void CompHalidomManageSlotItem::StopEquipEffect() {
    _light.Stop();
    Hide(effectEquip);
}

void CompGUIWorldBossItem::Refresh(int32_t chosenIndex) const {
    Apply(stateGroup, chosenIndex == itemIndex ? "Select" : "UnSelect");
    Show(lockImage);
}

void CompGUITotalPointReward::OnDisable() {
    Hide(guildPointGo, guildCoinGo, BattlePassPointGo, DragonPassPointGo, StarPointGo);
}

void CompGUIShowOrlixCustomViewButton::OnAwake() { Show(button, DOduradiraConfig::Language() == "Korean"); }

void CompGUIShowOrlixCustomViewButton::OnClick() const {
    const SubTableItem_Config* page = Tables().Get<SubTable_Config>().Get_Item(customViewConfigId);
    if (page && !page->sV.empty()) Promotion::showCustomContents(PromotionCustomType::VIEW, page->sV, {});
}

void CompGUISubTutorialQuest::SetShown(bool isShown) const {
    if (animator->IsRunning()) animator->Set("IsShow", isShown);
}

Routine CompGUISubTutorialQuest::CR_Refresh() {
    SetShown(false);
    co_await Seconds(animationDelay);
    SetShown(true);
}

void CompGUISubTutorialQuest::ObjectSetActive(bool isActive) const { Show(subQuestOb, isActive); }

void CompGUISubTutorialQuest::OnRewardPopConfirmButtonClicked() const {
    const auto battle = CompBattleController_Main::Instance();
    const auto party = battle ? battle->compBattleGoodPartySpawn : nullptr;
    if (party) party->Apply_EnterBattleCharacterInfo_For_ShowFromBack(true);
}

void CompGUIDevideGemActivator::Set(const std::shared_ptr<Asset>& asset) const {
    const auto gems = std::dynamic_pointer_cast<AssetCountable>(asset);
    const bool isShown = gems && gems->assetId == AssetId::Asset_Gem && gems->Count() > 0 &&
                         !JPlayerDataManager::IsNull() && MyPlayerData().IsJapanLaw();
    Show(compGUIDevideAssetGem, isShown);
    if (isShown) compGUIDevideAssetGem->Set(gems->Count());
}

void CompSelectableWeaponTicketItem::Initialize(std::string_view newTrackId) {
    trackId = newTrackId;
    SelectCheckEffect(false);
}

void CompSelectableWeaponTicketItem::SelectCheckEffect(bool isActive) const { Show(selectCheckEffect, isActive); }

void CompGUINewCharRewardPanel::Set(const std::vector<std::pair<std::string, int64_t>>& rewards) const {
    Fill(rewardItemGroup, rewards, [](CompGUIAssetItem& item, const std::pair<std::string, int64_t>& reward) {
        item.SetAndRefresh(reward.first, reward.second);
    });
}
