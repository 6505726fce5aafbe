/*
 * Runs the awakening page of a dragon: what the next step costs, what it brings and the request
 * for it. Copies count first, through their points, and stones fill the gap. A click goes straight
 * to the request when copies suffice, or through the popup when stones would be spent. After the
 * server agrees, stat listeners are told and then OnRefresh is raised.
 */
#include "client/ui/dragon/CompGUIDragonAwaken.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/dragons/CompCharStatManager.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "client/data/tables/dragons/SubTable_Awaken.h"
#include "client/data/tables/dragons/SubTable_AwakenPoint.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/net/PacketEnum.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/framework/hud/CompGUIAssetItem.h"
#include "client/ui/framework/states/CompGUIStateGroup.h"

COMPONENT(CompGUIPopAskAwaken);
COMPONENT(CompGUIDragonAwaken);

namespace {

int64_t DreamStones() { return MyPlayerData().Get<SubPlayerData_Asset>().GetAssetValue(AssetId::Asset_AwakenStone); }

}  // namespace

// The question

void CompGUIPopAskAwaken::Show(const DataCharacter& dataCharacter, int64_t stones, Callback<> action) {
    Object().SetActive(true);
    onComfirmAction = std::move(action);
    awakenAssetItem->SetAndRefresh(AssetId::Asset_AwakenStone, stones);
    dragonCntText->text = FormatValue(dataCharacter.Count());
    dragonIcon->picture = ResourceManager::Get_Sprite(dataCharacter.CharSubTableItem().iconName);
}

void CompGUIPopAskAwaken::OnClickConfirm() {
    // Taken out of the member before it runs, so that an action which opens the popup again does
    // not lose its new callback.
    const Callback<> action = std::exchange(onComfirmAction, {});
    Object().SetActive(false);
    action();
}

void CompGUIPopAskAwaken::OnClickClose() {
    onComfirmAction = {};
    Object().SetActive(false);
}

// The page

void CompGUIDragonAwaken::OnEnable() { Hide(awakenAskPopup); }

const SubTableItem_Awaken* CompGUIDragonAwaken::NextStep() const {
    // Steps are looked up by the level they lead to; no row means that the last one is reached.
    return Tables().Get<SubTable_Awaken>().Get_Item(dataCharacter->Awaken() + 1);
}

int64_t CompGUIDragonAwaken::PointsOfCopies() const {
    const SubTableItem_Character& row = dataCharacter->CharSubTableItem();
    const auto* copy = Tables().Get<SubTable_AwakenPoint>().Get_ItemByRarity(row.rarityId, row.mainAttributeId);
    // Without a row copies are worth nothing, and stones must cover the whole step.
    return copy ? int64_t{copy->point} * dataCharacter->Count() : 0;
}

int64_t CompGUIDragonAwaken::NeededStones() const {
    const SubTableItem_Awaken* next = NextStep();
    // If a step needs 100 points and a copy gives 30, two copies leave 40 stones; four give 120,
    // which is held at 0. It is also 0 at the maximum, so IsEnableAwaken asks for the next step
    // first.
    return next ? std::max<int64_t>(next->needPoint - PointsOfCopies(), 0) : 0;
}

bool CompGUIDragonAwaken::IsEnableAwaken() const { return NextStep() && DreamStones() >= NeededStones(); }

bool CompGUIDragonAwaken::IsUsingAwakenStone() const { return IsEnableAwaken() && NeededStones() > 0; }

void CompGUIDragonAwaken::Set() {
    Hide(awakenAskPopup);
    // The dragon must belong to an evolution set, as this is read without a test.
    const DataEvolutionSet& line = *dataCharacter->DataEvolSet();
    const bool isMax = !NextStep();
    beforeAwakeText->text = Format("+{0}", {line.awaken});
    afterAwakeText->text = Format("+{0}", {line.awaken + 1});
    Show(afterAwakeText, !isMax);

    const Stat now = CompCharStatManager::Get_FinalStat(*dataCharacter, DataCharacter::kOwnAwaken);
    // There is no next level to compute at the maximum; SetStat writes the zeros as a dash.
    const Stat then = isMax ? Stat::Zero : CompCharStatManager::Get_FinalStat(*dataCharacter, line.awaken + 1);
    SetStat(statInfos[0], now.Attack, then.Attack);
    SetStat(statInfos[1], now.MaxHp, then.MaxHp);

    awakenCostInfo.icon->picture = ResourceManager::Get_Sprite(dataCharacter->CharSubTableItem().iconName);
    awakenCostInfo.needCntText->text = isMax ? "-" : FormatValue(line.GetAwakenNeedCharCount());
    awakenCostInfo.haveCntText->text = isMax ? "-" : FormatValue(line.count);
    needStonesText->text = NeededStones() > 0 ? Format("/{0:n0}", {NeededStones()}) : "";
    awakenMaxState->Apply(isMax ? "Max" : "Basic");
    if (!isMax) awakenEnableState->Apply(IsEnableAwaken() ? "Enable" : "Disable");
}

void CompGUIDragonAwaken::OnClickAwaken() {
    if (!IsEnableAwaken()) return;
    const Callback<> awaken{this, &CompGUIDragonAwaken::OnClickEvolution};
    if (IsUsingAwakenStone())
        awakenAskPopup->Show(*dataCharacter, NeededStones(), awaken);
    else
        awaken();
}

Routine CompGUIDragonAwaken::OnClickEvolution() {
    // Tested again, since the popup may have been open for a while and the stones or copies may
    // have changed.
    if (!IsEnableAwaken()) {
        JPop::Instance()->PopMessageRise(eStatus::NotEnoughAwakenMaterial);
        co_return;
    }
    // Held across the wait, so that the steps after it concern the line asked for even if the page
    // has been given another dragon.
    const Ref<const DataEvolutionSet> line = dataCharacter->DataEvolSet();
    if (!co_await Ask<PacketEnum::DragonAwaken>({.evoSetId = line->evolSetId})) co_return;
    line->Invoke_StatChanged(ContentStatType::AwakeningPairStat);
    OnRefresh.Raise(DockType(), line->evolSetId);
}
