#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/data/tables/Table.h"

struct SubTableItem_Character;
struct SubTableItem_CharacterSkin;

/// A dragon line: the characters that one dragon evolves through.
struct SubTableItem_EvolutionSet : SubTableItem {
    std::string_view evolutionSetId;
    int64_t evolutionSetNum = 0;  // its item number
    int32_t index = 0, type = 0;
    RarityId rarityId = RarityId::None;
    DragonType dragonType = DragonType::Normal;
    std::string_view attribute;
    std::string_view skinId;  // of its default skin
    float gachaRate = 0;      // its weight in eggs and merges
    int32_t eggGroup = 0, limited = 0;
    DateTime openTime;  // the minimum for none
    std::array<std::string_view, 7> storys = {};

    std::vector<const SubTableItem_Character*> CharItem_List;  // by evolution step
    std::vector<const SubTableItem_CharacterSkin*> SkinSubTableItem_List;

    /// -1 for a line without characters.
    int32_t LastEvolutionIndex() const { return int32_t(CharItem_List.size()) - 1; }
    /// Null for a step that it lacks.
    const SubTableItem_Character* Get_CharSubTableItem(int32_t step) const;
    /// The last that needs no more stars, else the first. -1 for a line without characters.
    int32_t StepWith(int32_t stars) const;
    const SubTableItem_Character* UnitCharItem() const { return Get_CharSubTableItem(0); }
    /// Null when `skinId` names none.
    const SubTableItem_CharacterSkin* DefaultSkinSubTableItem() const;
    /// Also for who has none of it.
    bool IsOut(DateTime now) const { return limited != 1 && openTime <= now; }
    /// Empty for a chapter outside 0 to 6.
    std::string GetStory(int32_t chapter) const;

    void Contract(const Table& container);
    FIELDS(SubTableItem_EvolutionSet, evolutionSetId, evolutionSetNum, rarityId, dragonType, attribute, skinId,
           gachaRate, eggGroup, limited, openTime, storys);
};

class SubTable_EvolutionSet : public KeyedTable<&SubTableItem_EvolutionSet::evolutionSetId> {
public:
    const Row* Get_ItemByItemId(int32_t itemId) const { return Find(&Row::evolutionSetNum, itemId); }
    /// In the alphabetical order of their elements.
    std::vector<const Row*> Get_ItemList(RarityId rarityId) const;

    /// While linking: makes it the next step of the line that it names, which must exist. Answers that step.
    int32_t Add_CharSubTableItem(const SubTableItem_Character& character);

private:
    void OnLoaded() override { NumberRows(&Row::index); }
};
