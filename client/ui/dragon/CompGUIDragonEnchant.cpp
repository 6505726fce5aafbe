/*
 * Raises the skill levels of a dragon line, one level a click. A click that PayStep accepts is
 * applied to the player's data at once and counted in _pending, and RequestEnchant later sends the
 * whole count as one packet. What is held belongs to one line and one skill, so a change of either
 * sends it first.
 */
#include "client/ui/dragon/CompGUIDragonEnchant.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Util/Scene/GameObjectExtension.h"
#include "client/data/player/actions/Actions_Character.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/game/main/JAction.h"
#include "client/game/tutorial/CompTutorialGuideSetter.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DragonCommands.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"
#include "client/ui/views/CompGUIDeliver.h"
#include "client/ui/views/CompGUISkillGroup.h"
#include "engine/Effect.h"
#include "engine/values/Format.h"
#include "engine/widgets/Label.h"

COMPONENT(CompGUIDragonEnchant);

void CompGUIDragonEnchant::Set() {
    const DataEvolutionSet* line = dataCharacter->DataEvolSet();
    // Set also follows this page's own OnRefresh, so steps of the line on display stay held;
    // sending them here would make a packet of each click. With nothing held the ids may differ
    // too, but RequestEnchant then returns at once.
    if (_pending.lineId != line->evolSetId) RequestEnchant();
    attributeAssetGroup->Apply(dataCharacter->CharSubTableItem().mainAttributeId);
    totalEnchantLvText->text = FormatValue(line->Get_TotalSkillLevel(), "n0");
    const CompGUISkillGroup::Elements items = skillGroup->Set(line->Get_DataSkill_List());
    skillGroup->SpreadSet<const DataCharacter*>(dataCharacter.Get());
    skillGroup->SpreadSet<const DataEvolutionSet*>(line);
    for (size_t i = 0; i < items.size(); ++i) {
        AddComponentOnly<CompTutorialGuideSetter>(items[i])->SetTutorialKey(i == 0 ? "enchantup" : "");
    }
}

void CompGUIDragonEnchant::OnClickEnchantButton(Ref<CompGUIDeliver> deliver) {
    const auto* skill = deliver->Get_Object<const DataSkill*>();
    if (!skill || !std::ranges::count(dataCharacter->EnabledDataSkill_List(), skill)) return;
    const DataEvolutionSet* line = dataCharacter->DataEvolSet();
    const int32_t index = line->Get_DataSkillIndex(skill);
    // A packet carries one skill index. Three clicks on skill 2 hold a count of 3; a click on
    // skill 0 then sends these and starts again at 1.
    if (_pending.index != index) RequestEnchant();
    const HeldStep step{.cost = skill->Get_LevelUpCostAsset(),
                        .isAtMaximum = skill->IsMaxLevel(),
                        .refusal = eStatus::DragonMaxEnchant,
                        .quest = eTutorialQuest::DragonEnchantUp};
    if (!PayStep(step, _pending)) return RequestEnchant();
    _pending = {.lineId = line->evolSetId, .index = index, .count = _pending.count + 1};
    ActionItem_Character_SkillLevelUp levelUp;
    levelUp.charId = dataCharacter->characterId;
    levelUp.skillIndex = index;
    JAction::Run(levelUp);
    JAudio::Instance()->PlaySFX(SoundId::skill_up);
    Replay(enchantFX);
    OnRefresh.Raise(DockType(), "");
    // No further step can follow, so there is nothing left to wait for.
    if (skill->IsMaxLevel()) RequestEnchant();
}

void CompGUIDragonEnchant::RequestEnchant() {
    // Emptied before sending, so that a call made meanwhile finds a count of 0 and sends nothing
    // twice.
    const HeldSteps steps = std::exchange(_pending, {});
    if (steps.count == 0) return;
    const auto tell = [this] {
        // The page may have closed before tell is called.
        if (IsRunning()) OnRefresh.Raise(DockType(), "");
    };
    SendSteps<PacketEnum::DrageonSkillLevelUp>(
        {.evoSetId = steps.lineId, .index = steps.index, .upgradeCount = steps.count}, eTutorialQuest::DragonEnchantUp,
        {this, tell});
}
