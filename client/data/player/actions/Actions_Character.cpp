/*
 * Registers the dragon actions and carries out star announcements, free skill levels and the setup
 * of friendship records. The Runs that look up a line or a dragon return Error before changing
 * anything if it is not found. Logs of repeated steps can be folded together: IsOverlapable must
 * have said yes before Overlap is called, because Overlap casts without checking.
 */
#include "client/data/player/actions/Actions_Character.h"

#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/data/player/account/SubPlayerData_Friendship.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/dragons/SubTable_Friendship.h"

ACTION(ActionItem_Character_AddCommon, 1009000);
ACTION(ActionItem_Character_AwakeningLevelUp, 1009001);
ACTION(ActionItem_Character_EnhanceServantSlot, 1009006);
ACTION(ActionItem_Character_EvolutionUp, 1009008);
ACTION(ActionItem_Character_SaveTeam, 1009016);
ACTION(ActionItem_Character_SetExtractable, 1009019);
ACTION(ActionItem_Character_SkillLevelUp, 1009020);
ACTION(ActionItem_Character_SwapServantSlot, 1009021);
ACTION(ActionItem_ChronicleCharacterGet_SummonStart, 1045000);
ACTION(ActionItem_DragonEggOpen, 1366000);
ACTION(ActionItem_Friendship_Init, 1014001);

bool ActionItem_Character_EnhanceServantSlot::Log::IsOverlapable(const ActionLog& later) const {
    const auto* other = dynamic_cast<const Log*>(&later);
    // The cast gives null for a log of another type, and the && stops there before a field is
    // read.
    return other && other->actionTypeName == actionTypeName && other->masterId == masterId &&
           other->slotIndex == slotIndex;
}

void ActionItem_Character_EnhanceServantSlot::Log::Overlap(const ActionLog& later) {
    ActionLog::Overlap(later);
    const auto& other = static_cast<const Log&>(later);
    // The widest span wins, whichever log came first: 3 to 4 joined with 4 to 5 gives 3 to 5.
    prevLevel = std::min(prevLevel, other.prevLevel);
    currLevel = std::max(currLevel, other.currLevel);
}

ActionResultType ActionItem_Character_EvolutionUp::Run(PlayerData& player) {
    using enum ContentStatType;
    const DataEvolutionSet* line = player.Get<SubPlayerData_Character>().Get_DataEvolutionSet(evoSetId);
    if (!line) return Error;
    // The flags are joined with |, so a single call reports them together; a new line also reports
    // its level and hold effect.
    line->Invoke_StatChanged(isNew ? LevelStat | EvolutionStepStat | HoldEffectPairStat : EvolutionStepStat);
    return Success;
}

const DataCharacter* ActionItem_Character_EvolutionUp::ChangedDragon() const {
    if (!playerData) return nullptr;
    const DataEvolutionSet* line = playerData->Get<SubPlayerData_Character>().Get_DataEvolutionSet(evoSetId);
    return line ? line->Get_BestDataCharacter() : nullptr;
}

ActionResultType ActionItem_Character_SkillLevelUp::Run(PlayerData& player) {
    auto& dragons = player.Get<SubPlayerData_Character>();
    DataCharacter* dragon = dragons.Get_DataCharacter(charId);
    // The null test must come first, because the index check already reads the dragon's list.
    if (!dragon || !CheckIndex(dragon->EnabledDataSkill_List(), skillIndex)) return Error;
    DataSkill& skill = *dragon->EnabledDataSkill_List()[skillIndex];
    // Read before the level is raised, or the log would start one too high. From level 4 it holds
    // 4 and 1, and CurrLevel gives 5.
    const int32_t prevLevel = skill.Level();
    skill.Apply_Level_Up(1);
    dragons.InvokeSkillLevelChanged(skill, 1);

    Log& log = MakeLog<Log>();
    log.charId = charId;
    log.skillIndex = skillIndex;
    log.prevLevel = prevLevel;
    log.addLevel = 1;
    return Success;
}

bool ActionItem_Character_SkillLevelUp::Log::IsOverlapable(const ActionLog& later) const {
    const auto* other = dynamic_cast<const Log*>(&later);
    return other && other->actionTypeName == actionTypeName && other->charId == charId &&
           other->skillIndex == skillIndex;
}

void ActionItem_Character_SkillLevelUp::Log::Overlap(const ActionLog& later) {
    ActionLog::Overlap(later);
    // `prevLevel` stays that of the earlier log, so just the gains add up: 4 plus 1 joined with 5
    // plus 1 becomes 4 plus 2, level 6.
    addLevel += static_cast<const Log&>(later).addLevel;
}

ActionResultType ActionItem_Friendship_Init::Run(PlayerData& player) {
    auto& friendships = player.Get<SubPlayerData_Friendship>().dataFriendshipDic;
    for (const SubTableItem_Friendship& row : player.table->Get<SubTable_Friendship>()) {
        // Indexing creates the record if there is none, so a second run adds no duplicates.
        // Records without a row in the table are left alone.
        DataFriendship& friendship = friendships[row.id];
        friendship.id = row.id;
        FillCount(friendship.takenRewardList, int32_t(row.rewardList.size()));
    }
    return Success;
}
