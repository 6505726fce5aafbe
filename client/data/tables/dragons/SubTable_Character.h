#pragma once

#include "client/DOduradira/SharedWithServer/Define/DragonTypes.h"
#include "client/data/tables/Table.h"
#include "client/data/tables/dragons/Stat.h"

struct SubTableItem_Attribute;
struct SubTableItem_CharacterSkill;
struct SubTableItem_Evolution;
struct SubTableItem_EvolutionSet;
struct SubTableItem_Rarity;
struct SubTableItem_Skill;
struct SubTableItem_Stat;

/// A dragon at one step of its line, a monster or a boss.
struct SubTableItem_Character : SubTableItem {
    std::string_view id;
    int32_t index = 0;
    CharacterType characterType = CharacterType::Common;
    std::string_view strId_Name, strId_Desc, strId_OneLineSpeech;
    int32_t starCount = 0;  // from 1
    std::string_view mainAttributeId;
    eCharacterClass characterClass = eCharacterClass::Tanker;
    RarityId rarityId = RarityId::None;
    std::string_view evolutionId, evolutionSetId, statId;
    int32_t addStatLevel = 0;
    double addStatLevelRatio = 0;  // the share of its level that counts once more for its stats
    int32_t addCostLevel = 0;
    std::string_view holdEffectId;
    std::vector<std::string_view> skillId_List;  // without gaps
    std::optional<std::string_view> rewardBoxSkillGroupId;
    int32_t rewardBoxMaxPoint = 0;
    std::string_view highModelResourceName;
    std::string_view modelResourceName, iconName;
    std::optional<std::string_view> thumbNailName;
    std::string_view descTextureName;
    int32_t rewardProfileIconId = 0;
    std::vector<std::string_view> voiceId_List;
    float scale = 1;
    float damageRatio = 1;  // a factor on its attack

    // Each is null where its id names no row.
    const SubTableItem_Attribute* MainAttributeSubTableItem = nullptr;
    const SubTableItem_Rarity* RaritySubTableItem = nullptr;
    const SubTableItem_Evolution* EvolutionSubTableItem = nullptr;
    const SubTableItem_EvolutionSet* EvolutionSetSubTableItem = nullptr;
    const SubTableItem_Stat* StatSubTableItem = nullptr;
    std::vector<const SubTableItem_Skill*> SkillSubTableItem_List;    // place by place as skillId_List
    const SubTableItem_CharacterSkill* CharacterSkillItem = nullptr;  // only dragons have one
    int32_t IndexInEvolutionSet = 0;

    std::string CharacterName() const { return table->Get_String(strId_Name); }
    /// None without a string id.
    std::optional<std::string> StrDesc() const;
    std::optional<std::string> StrOneLineSpeech() const;

    std::string HighModelResourcePath() const;
    std::string StarSpriteName() const;
    std::string BigStarSpriteName() const;
    std::string_view BgSpriteName() const;
    std::string_view DescTexturePath() const { return descTextureName; }

    bool IsLastIndexInEvolutionSet() const;
    int32_t Get_StatLevel(int32_t characterLevel) const;
    /// All 0 without a stat row.
    Stat Get_Stat(int32_t characterLevel) const;
    /// What all bonuses are put on. Unlike Get_Stat it takes the step from level to stat level twice.
    Stat Get_BaseStat(int32_t characterLevel, int32_t awaken) const;

    void OnRead();
    void Contract(Table& container);
    void Check() const { table->CheckStrIds({strId_Name, strId_Desc, strId_OneLineSpeech}); }
    FIELDS(SubTableItem_Character, id, characterType, strId_Name, strId_Desc, strId_OneLineSpeech, starCount,
           mainAttributeId, characterClass, rarityId, evolutionId, evolutionSetId, statId, addStatLevel,
           addStatLevelRatio, addCostLevel, holdEffectId, skillId_List, rewardBoxSkillGroupId, rewardBoxMaxPoint,
           modelResourceName, iconName, thumbNailName, descTextureName, rewardProfileIconId, voiceId_List, scale,
           damageRatio);
};

class SubTable_Character : public KeyedTable<&SubTableItem_Character::id> {
public:
    std::vector<const Row*> Get_ItemList(CharacterType type) const { return FindAll(&Row::characterType, type); }
    /// The rows of a line must stand together: only their first run is answered.
    std::vector<const Row*> Get_ItemListOfSet(std::string_view evolutionSetId) const;
    /// Its position among the common dragons; -1 for any other.
    int32_t Get_DragonIndex(std::string_view characterId) const;

private:
    void OnLoaded() override { NumberRows(&Row::index); }
};
