/*
 * Reads the evolution lines and joins them with their characters and skins. A line fetches its
 * skin in its own Contract, while its characters enter themselves through Add_CharSubTableItem.
 * The lookups by step need that list complete and in order of rising stars.
 */
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"

#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_CharacterSkin.h"
#include "engine/values/StableSort.h"
#include "engine/values/Unicode.h"

static DateTime ParseOpenTime(std::string_view cell) {
    // A leading dash stands for "no opening time" and gives the earliest time, so the line counts
    // as long open.
    return cell.starts_with('-') ? DateTime::kMin : ParseTimeStamp(cell);
}

TABLE(SubTable_EvolutionSet, .columns = {{"GetRate", "gachaRate"},
                                         {"Tag", "rarityId"},
                                         {"Type", "dragonType", AsNumber},
                                         {"OpenTime", "openTime", As<ParseOpenTime>},
                                         {"Story_{0-6}", "storys"}});

const SubTableItem_Character* SubTableItem_EvolutionSet::Get_CharSubTableItem(int32_t step) const {
    return CheckIndex(CharItem_List, step) ? CharItem_List[step] : nullptr;
}

// Walks down from the last step to the highest one that these stars reach. With steps at 1, 3 and
// 5 stars, 4 stars give step 1. Step 0 is the floor, even for fewer stars than it has.
int32_t SubTableItem_EvolutionSet::StepWith(int32_t stars) const {
    int32_t step = LastEvolutionIndex();
    while (step > 0 && CharItem_List[step]->starCount > stars) --step;
    return step;
}

const SubTableItem_CharacterSkin* SubTableItem_EvolutionSet::DefaultSkinSubTableItem() const {
    return SkinSubTableItem_List.empty() ? nullptr : SkinSubTableItem_List.front();
}

std::string SubTableItem_EvolutionSet::GetStory(int32_t chapter) const {
    return CheckIndex(storys, chapter) ? table->Get_String(storys[chapter]) : "";
}

void SubTableItem_EvolutionSet::Contract(const Table& container) {
    // The list gets one skin at most; when skinId names no row it stays as it was.
    if (const auto* skin = container.Get<SubTable_CharacterSkin>().Get_Item(skinId)) SkinSubTableItem_List = {skin};
}

std::vector<const SubTableItem_EvolutionSet*> SubTable_EvolutionSet::Get_ItemList(RarityId rarityId) const {
    std::vector<const Row*> lines = FindAll(&Row::rarityId, rarityId);
    // Lower case keeps "Fire" and "fire" together, and lines of one element stay in table order.
    StableSort(lines, [](const Row* line) { return ToLower(line->attribute); });
    return lines;
}

int32_t SubTable_EvolutionSet::Add_CharSubTableItem(const SubTableItem_Character& character) {
    // The line must exist and be numbered already: Get_Item finds it, and its index picks the same
    // row in _rows for changing.
    Row& line = _rows[Get_Item(character.evolutionSetId)->index];
    line.CharItem_List.push_back(&character);
    // Right after the push the last index is the newcomer's own.
    return line.LastEvolutionIndex();
}
