/*
 * Reads the characters and links them to the other tables. OnRead first tidies the id lists of a
 * row, then Contract turns its ids into row pointers and enters it in its evolution line. The
 * sprite, stat and line methods work on those pointers, so they give full answers only after
 * Contract. The searches over the whole table depend on the order of its rows.
 */
#include "client/data/tables/dragons/SubTable_Character.h"

#include "client/data/tables/dragons/SubTable_Attribute.h"
#include "client/data/tables/dragons/SubTable_Awaken.h"
#include "client/data/tables/dragons/SubTable_CharacterSkill.h"
#include "client/data/tables/dragons/SubTable_Evolution.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Rarity.h"
#include "client/data/tables/dragons/SubTable_Skill.h"
#include "client/data/tables/dragons/SubTable_Stat.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"

namespace {

/// By name or by number.
eCharacterClass ParseClass(std::string_view cell) {
    // The number is tried first; only a cell that isn't one is looked up as a name.
    if (const auto number = ParseNumber<int32_t>(cell)) return static_cast<eCharacterClass>(*number);
    // An unknown name counts as Tanker, which is also the default of the field.
    return FromName<eCharacterClass>(cell).value_or(eCharacterClass::Tanker);
}

/// Read in single precision, which shows in the stat level: 10 times 0.7 is 6.
double ParseRatio(std::string_view cell) { return ParseNumber<float>(cell).value_or(0); }

// An empty id never reaches the string table, so callers can tell "no text" from a text.
std::optional<std::string> TextIfAny(const Table& table, std::string_view strId) {
    return strId.empty() ? std::nullopt : std::optional(table.Get_String(strId));
}

// An empty id means "no reference" and gives null without a lookup.
template <class Rows> const typename Rows::Row* RowIfNamed(const Table& table, std::string_view id) {
    return id.empty() ? nullptr : table.Get<Rows>().Get_Item(id);
}

}  // namespace

// The three skill columns and the four voice columns are each gathered into one list.
TABLE(SubTable_Character, .columns = {{"Class", "characterClass", As<ParseClass>},
                                      {"AddStatLevelRatio", "addStatLevelRatio", As<ParseRatio>},
                                      {"Skill{0-2}Id", "skillId_List"},
                                      {"ProfileReward_ItemId", "rewardProfileIconId"},
                                      {"VoiceId{0-3}", "voiceId_List"},
                                      {"AttackRatio", "damageRatio"}});

std::optional<std::string> SubTableItem_Character::StrDesc() const { return TextIfAny(*table, strId_Desc); }

std::optional<std::string> SubTableItem_Character::StrOneLineSpeech() const {
    return TextIfAny(*table, strId_OneLineSpeech);
}

std::string SubTableItem_Character::HighModelResourcePath() const {
    return Format("UI_{0}_Prefab", {modelResourceName});
}

std::string SubTableItem_Character::StarSpriteName() const {
    // Stars count from 1 but the sprites from 0: three stars take the name that ends in _2.
    return Format("UI_Common_Icon_Star_{0}_{1}", {rarityId, starCount - 1});
}

std::string SubTableItem_Character::BigStarSpriteName() const {
    return Format("UI_Common_Icon_StarBig_{0}_{1}", {rarityId, starCount - 1});
}

std::string_view SubTableItem_Character::BgSpriteName() const {
    return EvolutionSubTableItem ? EvolutionSubTableItem->bgSpriteName : "";
}

bool SubTableItem_Character::IsLastIndexInEvolutionSet() const {
    // Reliable only once all characters are contracted: while a line is still being filled, each
    // newcomer is for a moment its last.
    return EvolutionSetSubTableItem && IndexInEvolutionSet == EvolutionSetSubTableItem->LastEvolutionIndex();
}

int32_t SubTableItem_Character::Get_StatLevel(int32_t characterLevel) const {
    return Stat::Get_StatLevel(characterLevel, addStatLevel, addStatLevelRatio);
}

Stat SubTableItem_Character::Get_Stat(int32_t characterLevel) const {
    return StatSubTableItem ? StatSubTableItem->Get_Stat(Get_StatLevel(characterLevel)) : Stat();
}

Stat SubTableItem_Character::Get_BaseStat(int32_t characterLevel, int32_t awaken) const {
    Stat stat = Get_Stat(Get_StatLevel(characterLevel));  // As designed: Get_Stat takes the same step again
    // The bonus goes on after the stat has grown to its level, because Merge takes some of its
    // fields as shares of what is there. An awakening without a row, such as 0, changes nothing.
    if (const auto* awakening = table->Get<SubTable_Awaken>().Get_Item(awaken)) stat.Merge(awakening->stat);
    return stat;
}

void SubTableItem_Character::OnRead() {
    // Closes the gaps: the cells "a", "", "b" become "a", "b", so a place in the list no longer
    // tells the column.
    std::erase(skillId_List, "");
    std::erase(voiceId_List, "");
}

// Must run just once for a row, since it appends to the skill list and to the line.
void SubTableItem_Character::Contract(Table& container) {
    MainAttributeSubTableItem = RowIfNamed<SubTable_Attribute>(container, mainAttributeId);
    RaritySubTableItem = container.Get<SubTable_Rarity>().Get_Item(rarityId);
    EvolutionSubTableItem = RowIfNamed<SubTable_Evolution>(container, evolutionId);
    StatSubTableItem = RowIfNamed<SubTable_Stat>(container, statId);
    // An id without a row still adds its null, which keeps the places equal to those in
    // skillId_List.
    for (const std::string_view skillId : skillId_List)
        SkillSubTableItem_List.push_back(container.Get<SubTable_Skill>().Get_Item(skillId));
    if (characterType == CharacterType::Common || characterType == CharacterType::Uncommon) {
        // The skill row is keyed by the line and not by the character, so all steps of a line
        // share it.
        CharacterSkillItem = container.Get<SubTable_CharacterSkill>().Get_Item(evolutionSetId);
    }

    EvolutionSetSubTableItem = RowIfNamed<SubTable_EvolutionSet>(container, evolutionSetId);
    // Add_CharSubTableItem relies on the line being there, hence the test. It alters the other
    // table, and the order in which characters are contracted becomes their order within the line.
    if (EvolutionSetSubTableItem)
        IndexInEvolutionSet = container.Change<SubTable_EvolutionSet>().Add_CharSubTableItem(*this);
}

std::vector<const SubTableItem_Character*> SubTable_Character::Get_ItemListOfSet(
    std::string_view evolutionSetId) const {
    std::vector<const Row*> run;
    // Characters without a line have an empty id too and would otherwise be taken for one.
    if (evolutionSetId.empty()) return run;
    for (const Row& row : *this) {
        if (row.evolutionSetId == evolutionSetId) {
            run.push_back(&row);
        } else if (!run.empty()) {
            // The first stranger after the run ends the search: rows of the lines A, A, B, A give
            // two for A.
            break;
        }
    }
    return run;
}

int32_t SubTable_Character::Get_DragonIndex(std::string_view characterId) const {
    int32_t position = 0;
    for (const Row& row : *this) {
        // Other types don't count: in the order Common, Uncommon, Common the last row has position
        // 1.
        if (row.characterType != CharacterType::Common) continue;
        if (row.id == characterId) return position;
        ++position;
    }
    return -1;
}
