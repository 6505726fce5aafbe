/*
 * Compares a dragon with the next stage of its line and evolves the line for copies of it. Set
 * draws the gains and then the copies, both read afresh from the dragon on display. A click asks
 * the server first and changes the player's data after its answer, so nothing has to be taken back
 * when the request fails.
 */
#include "client/ui/dragon/CompGUIDragonEvolution.h"

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/actions/Actions_Character.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_Evolution.h"
#include "client/game/main/JAction.h"
#include "client/net/PacketEnum.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetGroup.h"

COMPONENT(CompGUIDragonEvolution);

namespace {

constexpr Color kLacking = Color::Hex(0xff6464);

}  // namespace

void CompGUIDragonEvolution::Set() {
    ShowGains();
    ShowCopies();
}

void CompGUIDragonEvolution::ShowGains() {
    const SubTableItem_Character& row = dataCharacter->CharSubTableItem();
    // Null when the line has no stage after this one; the star, the stats and the gains below all
    // allow for that.
    const DataCharacter* next = dataCharacter->DataEvolSet()->Get_DataCharacter(row.IndexInEvolutionSet + 1);
    beforeStarImg->picture = ResourceManager::Get_Sprite(row.BigStarSpriteName());
    Show(afterStarImg, next);
    if (next) afterStarImg->picture = ResourceManager::Get_Sprite(next->CharSubTableItem().BigStarSpriteName());

    const auto statOf = [](const DataCharacter* stage) {
        // Without a next stage the zeros tell SetStat that there is no step further.
        return stage ? CompCharStatManager::Get_FinalStat(*stage, DataCharacter::kOwnAwaken) : Stat::Zero;
    };
    const Stat now = statOf(dataCharacter.Get()), then = statOf(next);
    SetStat(statInfos[0], now.Attack, then.Attack);
    SetStat(statInfos[1], now.MaxHp, then.MaxHp);

    // The gains are listed in the row of the stage to be reached, not in that of the present one.
    const auto* step = next ? next->CharSubTableItem().EvolutionSubTableItem : nullptr;
    const size_t gains = step ? step->upgradList.size() : 0;
    // The loop runs over the slots, so those left over are hidden: with four slots and two gains,
    // slots 2 and 3 disappear.
    for (size_t i = 0; i < openInfos.size(); ++i) {
        Show(openInfos[i].root, i < gains);
        if (i < gains) openInfos[i].text->text = Text(step->upgradList[i]);
    }
}

void CompGUIDragonEvolution::ShowCopies() {
    const DataEvolutionSet& line = *dataCharacter->DataEvolSet();
    const int32_t need = line.GetEvolutionStepUpCostCharCount();
    if (evolutionInfo.icon)
        evolutionInfo.icon->picture = ResourceManager::Get_Sprite(dataCharacter->CharSubTableItem().iconName);
    evolutionInfo.haveCntText->text = FormatValue(line.count);
    evolutionInfo.needCntText->text = FormatValue(need);
    // Three copies of five are drawn in the lacking colour, five of five in the default one.
    evolutionInfo.haveCntText->color = line.count < need ? kLacking : Color();
    enchantBtn->look = line.IsEnableEvolution() ? "button_honey" : "button_off";
}

Routine CompGUIDragonEvolution::OnClickEvolution() {
    const DataEvolutionSet& line = *dataCharacter->DataEvolSet();
    if (line.count < line.GetEvolutionStepUpCostCharCount()) {
        JPop::Instance()->PopMessageRise(eStatus::NotEnoughEvolutionMaterial);
        co_return;
    }
    // Copied because another dragon may be on display when the routine goes on after the wait.
    const std::string lineId = line.evolSetId;
    const auto answer = co_await Ask<PacketEnum::DragonEvolution>({.evoSetId = lineId});
    if (!answer) co_return;
    ActionItem_Character_EvolutionUp evolve;
    evolve.evoSetId = lineId;
    evolve.isNew = answer->isNew;
    JAction::Run(evolve);
    OnRefresh.Raise(DockType(), lineId);
}
