#include "client/reserve/screens/CompGUICostChar.h"

#include "client/DOduradira/Services/ResourceManager.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/widgets/CompGUICharIcon.h"
#include "engine/values/Format.h"

COMPONENT(CompGUICostCharSlotItem);
COMPONENT(CompGUICostChar);

void CompGUICostChar::Init(const DataEvolutionSet& line, const AssetCountable& substitute, int32_t costCharCount) {
    _costCharCount = costCharCount;
    mainCharCount = std::min(line.count, costCharCount);
    subCharCount = 0;
    if (const DataCharacter* best = line.Get_BestDataCharacter()) {
        compMainCharIcon->Set(*best);
        compMainCharIcon->Refresh();
    }
    const std::string marble = ResourceManager::GetSprite_AssetIcon(substitute.assetId);
    const std::string face = ResourceManager::Get_Sprite(line.MajorDataCharacter()->CharSubTableItem().iconName);
    Draw(subCharIconImage, marble);
    for (size_t i = 0; i < slotList.size(); ++i) {
        Show(slotList[i], int32_t(i) < _costCharCount);
        Draw(slotList[i]->mainCharImage, face);
        Draw(slotList[i]->subCharImage, marble);
    }
    Write(maxCountText, FormatValue(_costCharCount));
    Refresh();
}

void CompGUICostChar::Refresh() const {
    const int32_t paid = mainCharCount + subCharCount;
    for (int32_t i = 0; i < std::min(_costCharCount, int32_t(slotList.size())); ++i) {
        Apply(slotList[size_t(i)]->compState, i < mainCharCount ? "Full" : i < paid ? "EvolutionMarble" : "Empty");
    }
    Write(costCountText, FormatValue(paid));
    Apply(compEnoughState, paid < _costCharCount ? "NotEnough" : "Enough");
}
