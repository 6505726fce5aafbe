/*
 * Shows the skills of a dragon, where to find it, and the button that levels it up. Each click or
 * repeat of the button applies its levels to the player's data at once and adds them to _pending;
 * OnRequestLevelUp sends the sum when the press ends, when PayStep declines, at the maximum level,
 * when the line changes or when the page closes. The sum belongs to one line, whose id is held
 * with it.
 */
#include "client/ui/dragon/CompGUIDragonInfo.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/captions.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterSkill.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/summons/SubTable_DragonSummon.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetGroup.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/framework/widgets/JRepeatButton.h"
#include "client/ui/views/ISet.h"
#include "engine/Effect.h"

COMPONENT(CompGUIDragonInfo);

namespace {

// The order is shared by skillSetList and by the icons and names in ShowSkills, and the last entry
// is their count.
enum SkillPlace { kAttackSkill, kPassiveSkill, kSpecialSkill, kSkillCount };

constexpr int32_t kManyLevels = 100;
constexpr int32_t kSpecialSkillStars = 7;

}  // namespace

void CompGUIDragonInfo::OnAwake() {
    Hide(levelUpBtnRoot);
    // No dragon is known yet, so this sets the switch and leaves the cost alone.
    SetLevelupMultiple(false);
    levelUpBtn->onClick.Add(this, &CompGUIDragonInfo::OnClickLevelUp);
    levelUpBtn->OnRepeatEnded.Add(this, &CompGUIDragonInfo::OnRequestLevelUp);
}

/// In the middle of a press its end comes too late: by then another dragon may be shown.
void CompGUIDragonInfo::OnDisable() {
    OnRequestLevelUp();
    // A click that still arrives now ends at the null check in OnClickLevelUp.
    dataCharacter = nullptr;
}

void CompGUIDragonInfo::Set() {
    const DataEvolutionSet* line = dataCharacter->DataEvolSet();
    // Levels of the same line stay held, since this page's own OnRefresh leads back here in the
    // middle of a press.
    if (_pending.lineId != line->evolSetId) OnRequestLevelUp();
    ShowSkills();
    Show(holdEffectGroup, line->Get_FirstDataHoldEffect());
    Bind<const DataEvolutionSet*>(*holdEffectGroup, line);
    ShowLevelUp();
}

// Skills

void CompGUIDragonInfo::ShowSkills() {
    const SubTableItem_Character& dragon = dataCharacter->CharSubTableItem();
    Show(skillSetList[kPassiveSkill].rootObj, dragon.characterType == CharacterType::Uncommon);
    Hide(skillSetList[kSpecialSkill].rootObj);
    const SubTableItem_CharacterSkill* skills = dragon.CharacterSkillItem;
    if (!skills) return;
    const std::array icons{skills->attack_icon, skills->passive_icon, skills->skill_icon};
    const std::array names{skills->attack_name, skills->passive_name, skills->skill_name};
    for (size_t i = 0; i < kSkillCount; ++i) {
        skillSetList[i].image->picture = ResourceManager::Get_Sprite(icons[i]);
        skillSetList[i].name->text = Text(names[i]);
        // With six stars the special skill is locked, with seven it is open.
        Show(skillSetList[i].lockObj, i == kSpecialSkill && dragon.starCount < kSpecialSkillStars);
    }
    // Each Set brings the description back to the attack, whichever skill was chosen before.
    OnClickSkill(kAttackSkill);
}

// Anything but the attack and the passive skill falls to the special one's text. The selection
// marks and the description type follow the same index.
void CompGUIDragonInfo::OnClickSkill(int32_t index) {
    const SubTableItem_CharacterSkill* skills = dataCharacter->CharSubTableItem().CharacterSkillItem;
    if (!skills) return;
    skillDescText->text = index == kAttackSkill    ? skills->AttackDesc()
                          : index == kPassiveSkill ? skills->PassiveDesc()
                                                   : skills->SkillDesc();
    for (size_t i = 0; i < kSkillCount; ++i) Show(skillSetList[i].selectObj, int32_t(i) == index);
    ShowOnly(descTypeObjs, index == kPassiveSkill ? 1 : 0);
}

/// Eggs hold the same grades as the summoning circle.
std::string CompGUIDragonInfo::WhereToFind(const DataEvolutionSet& line) {
    // The line's number is looked up as an item of the summon table; a line that is listed there
    // gets the caption about eggs, others the one about invitation.
    const auto number = int32_t(line.SubTableItem().evolutionSetNum);
    const bool isSummoned = Tables().Get<SubTable_DragonSummon>().Get_ItemByItemId(number) != nullptr;
    return Text(isSummoned ? StringId::Str_Caption_FoundInEggs : StringId::Str_Caption_FoundByInvitation);
}

// Levels

void CompGUIDragonInfo::ShowLevelUp() {
    const bool isMax = dataCharacter->IsMaxLevel();
    const bool isOwned = dataCharacter->DataEvolSet()->isHave;
    // The button needs all three: the Uncommon type, ownership and a level below the maximum.
    const bool canGrow =
        dataCharacter->CharSubTableItem().characterType == CharacterType::Uncommon && isOwned && !isMax;
    Show(levelUpBtnRoot, canGrow);
    Show(levelUpMultypleBtn, canGrow);
    Show(maxLevelRoot, isMax);
    Show(strangerRoot, !isOwned);
    whereToFindText->text = WhereToFind(*dataCharacter->DataEvolSet());
    // The same clamped figure that LevelsOfClick uses, so the label tells what a click raises
    // while the switch is on.
    levelUpMultipleText->text = Format("LV. X{0}", {dataCharacter->ClampMaxLevelGap(kManyLevels)});
    // The flag stays as it is; the call renews the cost, which changes with the level.
    SetLevelupMultiple(checkLevelupMultiple);
}

int32_t CompGUIDragonInfo::LevelsOfClick() const {
    return checkLevelupMultiple ? dataCharacter->ClampMaxLevelGap(kManyLevels) : 1;
}

void CompGUIDragonInfo::SetLevelupMultiple(bool flag) {
    checkLevelupMultiple = flag;
    levelUpMultypleState->Apply(flag ? "On" : "Off");
    if (dataCharacter) costItemGroup->Set(dataCharacter->Get_LevelUpCostTotalAsset(LevelsOfClick()));
    for (const Ref<Animator>& tween : multiTweens) tween->SetEnabled(flag);
}

void CompGUIDragonInfo::OnClickLevelUp() {
    if (!dataCharacter) return;
    const int32_t levels = LevelsOfClick();
    // The cost covers as many levels as are applied below, so both must use the same number.
    const HeldStep step{.cost = dataCharacter->Get_LevelUpCostTotalAsset(levels),
                        .isAtMaximum = dataCharacter->IsMaxLevel(),
                        .refusal = eStatus::DragonMaxLevel,
                        .quest = eTutorialQuest::DragonLevelUp};
    if (!PayStep(step, _pending)) return OnRequestLevelUp();
    _pending.lineId = dataCharacter->DataEvolSet()->evolSetId;
    // Five single clicks hold 5; if the switch is then turned on and a click raises 100, the count
    // is 105.
    _pending.count += levels;
    ChangePlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(_pending.lineId)->Apply_LevelUp(levels);
    Replay(levelUpFxs);
    JAudio::Instance()->PlaySFX(SoundId::level_up_soft);
    OnRefresh.Raise(DockType(), "");
    // The maximum ends the climb before the press does.
    if (dataCharacter->IsMaxLevel()) OnRequestLevelUp();
}

void CompGUIDragonInfo::OnRequestLevelUp() {
    // Taken out first, so the end of the press finds nothing to send again after an earlier call.
    const HeldSteps levels = std::exchange(_pending, {});
    if (levels.count == 0) return;
    const auto tell = [this] {
        if (IsRunning()) OnRefresh.Raise(DockType(), "");
    };
    SendSteps<PacketEnum::DrageonLevelUp>({.evoSetId = levels.lineId, .upgradeCount = levels.count},
                                          eTutorialQuest::DragonLevelUp, {this, tell});
}
