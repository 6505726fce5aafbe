/*
 * Raises dragons' levels during a battle without making the player wait for the server. Each step
 * of a held button goes from its tile through OnRequestLevelUp to OnClickLevelUp, which pays,
 * raises the level locally and counts the step in _pending. SendLevels turns that count into one
 * request when the press ends, when the dragon can't be raised further or paid for, or when the
 * panel is hidden. Between steps a timer redraws the tiles, so prices and button states follow
 * changes made elsewhere.
 */
#include "client/ui/battle/CompBattleUIQuickLevelUp.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/DOduradira/SharedWithServer/Define/AttributeId.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/battle/control/CompBattleController.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/DataTeamPreset.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/game/tutorial/TutorialManager.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "client/ui/dragon/CompGUIEvolutionSet.h"
#include "client/ui/dragon/CompGUIManageEvolSetItem.h"
#include "client/ui/dragon/CompGUIPopDeckSetting.h"
#include "client/ui/dragon/TeamPower.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetGroup.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/CompGUITextAnim.h"
#include "client/ui/framework/widgets/JRepeatButton.h"
#include "engine/Effect.h"
#include "engine/widgets/Label.h"

COMPONENT(CompBattleUIQuickLevelUpItem);
COMPONENT(CompBattleUIQuickLevelUp);

namespace {

/// The element that the present stage fights with.
std::string_view StageElement() {
    const auto& stage = CompBattleController::Instance()->GetCurrentStageTable();
    return stage ? stage->attributeId : "";
}

/// The campaign has a deck for each element; any other mode has the one that the player has chosen.
int32_t DeckIndex() {
    const bool isCampaign = CompBattleController::Instance()->modeId == ModeId::Campaign;
    return isCampaign ? AttributeId::GetAttributeOrder(StageElement()) : -1;
}

std::shared_ptr<const DataTeamPreset> Deck() {
    const std::string& world = CompBattleController::Instance()->worldId;
    return MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(world, DeckIndex());
}

bool CanPay(const std::shared_ptr<AssetCountable>& cost) {
    return MyPlayerData().Get<SubPlayerData_Asset>().IsEnoughAsset(cost.get());
}

}  // namespace

// One of the team

void CompBattleUIQuickLevelUpItem::OnAwake() {
    // Both handlers look up _onLevelUp when they fire, so Set can supply or replace it after this.
    // True asks for one more level, false says that the press is over.
    levelUpBtn->onClick.Add(this, [this] { _onLevelUp(*this, true); });
    levelUpBtn->OnRepeatEnded.Add(this, [this] { _onLevelUp(*this, false); });
}

void CompBattleUIQuickLevelUpItem::Set(const DataCharacter& shown, OnLevelUp onLevelUp) {
    Object().SetActive(true);
    // The dragon is referred to and not copied, so later refreshes read its present level.
    _dragon = &shown;
    _onLevelUp = std::move(onLevelUp);
    Refresh(false);
}

void CompBattleUIQuickLevelUpItem::Refresh(bool isLevelUp) {
    if (!_dragon || !_dragon->DataEvolSet()) return;
    dragonSet->compEvolSet->Set(*_dragon->DataEvolSet(), StageElement(), false);
    ::Hide(dragonSet->teamMark);
    levelText->text = FormatValue(_dragon->Level());
    dragonSet->SetState(CompGUIManageEvolSetItem::eState::Normal);
    const auto cost = _dragon->Get_LevelUpCostTotalAsset(1);
    costAssetGroup->Set(cost);
    // The maximum is tested first, so a dragon that has reached it isn't shown as merely too dear.
    stateGroup->Apply(_dragon->IsMaxLevel() ? "MaxLevel" : CanPay(cost) ? "EnableLevel" : "DisableLevel");
    if (isLevelUp) Replay(fx);
}

// The panel

void CompBattleUIQuickLevelUp::OnAwake() {
    if (deckSettingBtn) deckSettingBtn->onClick.Add(this, &CompBattleUIQuickLevelUp::OpenDeckSetting);
    ::Hide(animator);
}

void CompBattleUIQuickLevelUp::OnFrame() {
    if (!_isShow) return;
    _refreshTime -= Time::Delta();
    // RefreshItem sets the timer back to 1, so a level raised in between also puts off the next
    // routine redraw.
    if (_refreshTime <= 0) RefreshItem(nullptr);
}

void CompBattleUIQuickLevelUp::SetShown(bool isShown) {
    _isShow = isShown;
    if (isShown) {
        ::Show(animator);
        SettingDragonInfo();
    }
    animator->Set("Menu", isShown);
    if (isShown) return;
    // The object stays visible until the closing animation is over, which needs a routine and so a
    // running component.
    if (IsRunning()) StartRoutine(CR_PutAway());
    // Levels of a press that is still held must go out now: with _isShow false, OnRequestLevelUp
    // ignores the release that would have sent them. No tile is passed, so nothing is redrawn
    // afterwards.
    SendLevels(nullptr);
}

Routine CompBattleUIQuickLevelUp::CR_PutAway() {
    co_await animator->Now();
    // The panel may have been opened again during the animation, and must then stay visible.
    if (!_isShow) ::Hide(animator);
}

void CompBattleUIQuickLevelUp::SettingDragonInfo() {
    const std::vector<const DataCharacter*> dragons = Deck()->Get_DataCharacter_List();
    if (maxDragonLevelText && !dragons.empty()) {
        // The first dragon's maximum stands for the whole team. An empty team leaves the label as
        // it was.
        maxDragonLevelText->text = FormatValue(dragons.front()->MaxLevel(), "N0");
    }
    for (size_t i = 0; i < levelUpDragonList.size(); ++i) {
        // With five tiles and three dragons, tiles 0 to 2 are filled and 3 and 4 hidden. Dragons
        // beyond the last tile are not shown.
        if (i < dragons.size())
            levelUpDragonList[i]->Set(*dragons[i], {this, &CompBattleUIQuickLevelUp::OnRequestLevelUp});
        else
            ::Hide(levelUpDragonList[i]);
    }
    _refreshTime = 1;
    // On opening, the power is put in place directly, with no effect; RefreshItem lets it move to
    // the new value.
    UpdateTeamPower(true, false);
}

void CompBattleUIQuickLevelUp::RefreshItem(const CompBattleUIQuickLevelUpItem* levelUpItem) {
    for (const Ref<CompBattleUIQuickLevelUpItem>& item : levelUpDragonList) {
        // Hidden tiles are passed over, as they may still hold a dragon from an earlier team. With
        // nullptr no tile matches, so all are redrawn without the level effect.
        if (item->Object().IsActive()) item->Refresh(item.Get() == levelUpItem);
    }
    _refreshTime = 1;
    UpdateTeamPower(false, levelUpItem);
}

void CompBattleUIQuickLevelUp::UpdateTeamPower(bool fixedValue, bool showFX) {
    const auto deck = MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(WorldId::Campaign);
    constexpr Color kGolden = Color::Hex(0xffd774);
    int64_t power = 0;  // also of levels that the server has yet to hear of
    for (const DataCharacter* dragon : deck->Get_DataCharacter_List())
        power += CompCharStatManager::Get_DataCharPowerAmount(*dragon);
    const bool isFighting = CompBattleController::Instance()->modeId == ModeId::Campaign;  // and not a ruin's team
    const bool isWeak =
        isFighting && IsMuchWeaker(*deck, ModeId::Campaign, AttributeId::GetAttributeByOrderId(deck->index));
    teamPowerText->GetComponent<Label>()->color = ColorOfPower(isWeak, kGolden);
    // Returns before the effects, so showFX counts for nothing when fixedValue is set.
    if (fixedValue) return teamPowerText->SetText(power, true);
    teamPowerText->SetValue(power);
    if (showFX) Replay(levelUpFxs);
}

// Levels

void CompBattleUIQuickLevelUp::OnRequestLevelUp(CompBattleUIQuickLevelUpItem& item, bool isLocal) {
    const DataCharacter* dragon = item.Dragon();
    // Also drops a step or release that arrives after the panel was hidden, when SetShown has
    // already sent the levels.
    if (!_isShow || !dragon) return;
    if (dragon->IsMaxLevel()) {
        // OnClickLevelUp sends as soon as the maximum is reached, so there is normally nothing
        // left here and no second request is made.
        SendLevels(&item);
        return JPop::Instance()->PopMessageRise(eStatus::DragonMaxLevel);
    }
    const auto cost = dragon->Get_LevelUpCostTotalAsset(1);
    if (CanPay(cost)) return isLocal ? OnClickLevelUp(item) : SendLevels(&item);
    // As designed: who can't pay has done his lesson.
    TutorialManager::ClearQuest(eTutorialQuest::DragonLevelUp, 100);
    JPop::Instance()->PopMessageRise(eStatus::NotEnoughAsset, AssetId::Asset_Gold);
}

void CompBattleUIQuickLevelUp::OnClickLevelUp(CompBattleUIQuickLevelUpItem& item) {
    const std::string lineId = item.Dragon()->DataEvolSet()->evolSetId;
    // Payment has to come before Apply_LevelUp. The cost is worked out from the present level, so
    // a dragon at level 7 pays for the step to 8; afterwards the same call would give the price of
    // the step to 9.
    ChangePlayerData().Get<SubPlayerData_Asset>().ConsumeAsset(item.Dragon()->Get_LevelUpCostTotalAsset(1).get());
    CompGUIAssetItem::RefreshAll(AssetId::Asset_Gold);
    _pending.lineId = lineId;
    ++_pending.count;
    ChangePlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(lineId)->Apply_LevelUp(1);
    RefreshItem(&item);
    JAudio::Instance()->PlaySFX(SoundId::level_up_soft);
    // This looks at the next step. If there can be none, the levels are sent at once, without
    // waiting for the button to be released.
    if (item.Dragon()->IsMaxLevel() || !CanPay(item.Dragon()->Get_LevelUpCostTotalAsset(1))) SendLevels(&item);
}

void CompBattleUIQuickLevelUp::SendLevels(Ref<CompBattleUIQuickLevelUpItem> item) {
    // Emptying _pending before the request keeps levels from being sent twice. Three steps go out
    // as one request with a count of 3, and the release that follows finds 0 and returns.
    const HeldSteps levels = std::exchange(_pending, {});
    if (levels.count == 0) return;
    const auto redraw = [this, item] {
        // Brings the tiles up to date without replaying a level effect, and does nothing when the
        // caller gave no tile.
        if (item) RefreshItem(nullptr);
    };
    SendSteps<PacketEnum::DrageonLevelUp>({.evoSetId = levels.lineId, .upgradeCount = levels.count},
                                          eTutorialQuest::DragonLevelUp, {this, redraw});
}

void CompBattleUIQuickLevelUp::OpenDeckSetting() {
    const auto battle = CompBattleController::Instance();
    const auto editor = ShowPopup<CompGUIPopDeckSetting>();
    if (!editor) return;
    const auto onComfirm = [this, editor](const DataTeamPreset&) {
        editor->Close();
        // Hiding also sends levels still pending. The confirmed deck isn't needed here, since the
        // next opening reads the team again.
        Hide();
    };
    // The editor gets the same world, deck index and element that the panel uses, so the player
    // edits the team he sees.
    editor->Set({.modeId = battle->modeId,
                 .teamPresetId = battle->worldId,
                 .currentDeckIndex = DeckIndex(),
                 .attributeId = std::string(StageElement())},
                {this, onComfirm});
}
