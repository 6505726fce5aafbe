/*
 * Builds the fighting state of a character from a server record, from the player's own data or
 * from a stage's enemy settings. Each way finds the table row, fills in level and history, and
 * ends in SetBasicStat, which derives everything else from the stats. Conditions are kept apart
 * from the basic stats and are merged in anew by RefreshCurrentStat.
 */
#include "client/battle/actors/PartyMember.h"

#include <algorithm>

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Stat.h"
#include "client/net/records/NetDataCharacter.h"
#include "engine/base/Log.h"
#include "engine/objects/PerWorld.h"

namespace {

PerWorld<int64_t> uidCounter;

// Null both when the table is not there and when the id is unknown. The callers pass that on as
// null or as an empty name.
const SubTableItem_Character* FindRow(std::string_view characterId) {
    const auto* characters = FindTable<SubTable_Character>();
    const auto* row = characters ? characters->Get_Item(characterId) : nullptr;
    if (!row) Log::Warning("[PartyMember] no character \"" + std::string(characterId) + "\"");
    return row;
}

}  // namespace

// The pool's name is built from the member modelResourceName, which therefore has to be declared
// before it: "Fox" gives "Fox_A_Prefab".
PartyMember::PartyMember(const SubTableItem_Character& row)
    : uid(static_cast<PartyMemberUid>((*uidCounter)++)),
      characterId(row.id),
      subTableItem(JTableManager::RootTable(), &row),
      modelResourceName(row.modelResourceName),
      ActorPoolName(modelResourceName + "_A_Prefab") {}

std::shared_ptr<PartyMember> PartyMember::Create(const NetDataCharacter& dragon) {
    const SubTableItem_Character* row = FindRow(dragon.GetCharacterID());
    if (!row) return nullptr;
    auto member = std::make_shared<PartyMember>(*row);
    member->level = dragon.level;
    member->evolution = dragon.evolutionLevel;
    member->wasAttackCount = dragon.wasAttackCount;
    member->extraSkillLV = dragon.GetTreasureExtraSkillLevel();
    member->synergyLV = dragon.GetTreasureSynergyLevel();
    member->cx = dragon.cx;
    member->cz = dragon.cz;
    const SubTableItem_EvolutionSet& line = *Tables().Get<SubTable_EvolutionSet>().Get_Item(dragon.characterId);
    // The row of the step that this evolution level has reached, which need not be the row of the
    // dragon's own id. Its stats at the dragon's level go in beside those of the record.
    const auto* best = line.Get_CharSubTableItem(line.StepWith(dragon.evolutionLevel));
    member->SetBasicStat(Stat::FromList(dragon.stats, best->Get_Stat(dragon.level)));
    return member;
}

std::shared_ptr<PartyMember> PartyMember::Create(const DataCharacter& dragon, int32_t level,
                                                 const std::optional<Stat>& stat) {
    auto member = std::make_shared<PartyMember>(dragon.CharSubTableItem());
    // A level of 0 or less means the dragon's own.
    member->level = level > 0 ? level : dragon.Level();
    member->evolution = dragon.CharSubTableItem().starCount;
    Stat ownStat;
    // Without an evolution set the history keeps its defaults and the dragon's own stats are
    // empty.
    if (const DataEvolutionSet* line = dragon.DataEvolSet()) {
        member->wasAttackCount = line->wasAttackCount;
        member->lastAttackerProfile = line->lastAttackerProfile;
        member->lastAttackerUid = line->lastAttackerUid;
        member->extraSkillLV = line->GetTreasureExtraLevel();
        member->synergyLV = line->GetTreasureSynergyLevel();
        ownStat = line->TotalStat;
    }
    // Stats that are handed in replace the dragon's own entirely; the two are not merged.
    member->SetBasicStat(stat.value_or(ownStat));
    return member;
}

std::shared_ptr<PartyMember> PartyMember::Create_EvilPartyMember(std::string_view id,
                                                                 const SubTableItem_AvilityRate& stageAvilityRate) {
    const SubTableItem_Character* row = FindRow(id);
    if (!row) return nullptr;
    auto member = std::make_shared<PartyMember>(*row);
    member->level = stageAvilityRate.baseLevel;
    member->evolution = 1;
    // The two sides are swapped so that this member counts the player's side as its enemy.
    member->myAlly = AllyFlagsType::Evil;
    member->enemyAlly = AllyFlagsType::Good;
    // The stage's rates are merged in first, so that hit points and power already contain them.
    // The level must be set before, as the row is asked for it.
    member->SetBasicStat(row->Get_Stat(member->level).Merge(stageAvilityRate.GetStat()));
    return member;
}

std::string PartyMember::GetActorModelResourceName(std::string_view charId) {
    const SubTableItem_Character* row = FindRow(charId);
    return row ? std::string(row->modelResourceName) : "";
}

std::string_view PartyMember::EvoSetId() const { return subTableItem->evolutionSetId; }

CharacterType PartyMember::CharacterType() const { return subTableItem->characterType; }

// Also works before the tables are loaded; a missing, zero or negative setting gives 2.
int32_t PartyMember::MaxAttackCount() {
    constexpr int32_t kWithoutTables = 2;
    const auto& table = JTableManager::RootTable();
    const int32_t count = table ? table->Get_ConfigInt(ConfigId::AttackDeathCount) : 0;
    return count > 0 ? count : kWithoutTables;  // 0 would count everybody as knocked out
}

// For bars: 30 of 120 is 0.25, 150 of 100 stays 1, and below 0 it is 0. A maximum of 0 gives 0
// instead of a division by it.
float PartyMember::ShareOf(double value, double max) { return max == 0 ? 0 : float(std::clamp(value / max, 0.0, 1.0)); }

// Refills the hit points and the stagger points, so calling it during a fight heals completely.
// Without tables the power keeps its old value, and without a stat row so does the attack delay.
void PartyMember::SetBasicStat(const Stat& stat) {
    basicStat = stat;
    RefreshCurrentStat();
    if (const auto& table = JTableManager::RootTable()) {
        powerAmount = float(std::trunc(basicStat.Get_PowerAmount(*table)));
    }
    if (const SubTableItem_Stat* row = subTableItem->StatSubTableItem)
        attackDelay = MinMaxRandom(row->attackDelayMin, row->attackDelayMax);
    // The maximum comes from the basic stats, so what conditions add does not change it here.
    hp = maxHp = basicStat.MaxHp;
    staggerHP = staggerMaxHP = basicStat.StaggerHP;
}

// Starts from a copy of the basic stats each time, so repeated calls do not pile the conditions
// up. It has to follow each change of either part.
void PartyMember::RefreshCurrentStat() { currentStat = Stat(basicStat).Merge(conditonStat); }

// Time and totals go back together, since a rate made from both would otherwise mix two spans.
void PartyMember::Reset_DPS() {
    aliveDuration = 0;
    totalPureDamage = totalFinalDamage = totalRealDamage = 0;
}
