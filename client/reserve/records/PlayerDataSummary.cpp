/*
 * Builds the digest from a live player. The constructor copies his identity and origin, then
 * Summarize turns each entry of dataEvolSet_Dic into one EvolutionSet, in the order of that
 * dictionary. The action counts are held by pointer instead of being copied.
 */
#include "client/reserve/records/PlayerDataSummary.h"

#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/dragons/SubPlayerData_GoddessCloth.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_Skill.h"

static PlayerDataSummary::EvolutionSet Summarize(const DataEvolutionSet& line) {
    PlayerDataSummary::EvolutionSet summary{
        .id = line.evolSetId, .count = line.count, .rarityId = line.RarityId(), .level = line.Level()};
    // A line may have no major character; its name and attribute then stay empty while the rest is
    // still filled.
    if (const DataCharacter* first = line.MajorDataCharacter()) {
        summary.nameStrId = first->CharSubTableItem().strId_Name;
        summary.attributeId = first->CharSubTableItem().mainAttributeId;
    }
    for (const DataCharacter* stage : line.DataCharacter_List()) summary.characterIds.push_back(stage->characterId);
    // Each skill is built by position, so the three values must keep the order in which Levelled
    // declares them: id, nameStrId, level.
    for (const DataSkill* skill : line.Get_DataSkill_List()) {
        summary.skills.push_back(
            {std::string(skill->skillId), std::string(skill->subTableItem->strId_Name), skill->Level()});
    }
    return summary;
}

// Members are initialised in the order the header declares them, whatever the order here, so keep
// the two alike. The size passed to goddessCloths makes that many empty optionals: five outfits
// give five places without a value.
PlayerDataSummary::PlayerDataSummary(PlayerData& player, int64_t orlixPlayerId, std::string orlixDeviceId, OsType os)
    : uid(player.uid),
      OrlixPlayerId(orlixPlayerId),
      OrlixDeviceId(std::move(orlixDeviceId)),
      nickname(player.nickname),
      accountCreatedUtcTime(player.accountCreatedDateTime),
      createdUtcTime(player.createdDateTime),
      marketName(player.marketPlatformTypeName),
      language(player.language),
      lastConnectionCountry(player.lastConnectionCountry),
      osType(os),
      tableVersion(player.tableVersion),
      clientVersion(player.clientVersion),
      serverCode(player.createdServerCode),
      countryCode(player.createdCountry),
      createdServerUtcOffsetMin(player.createdServerUtcOffsetMin),
      actionCountGroupDic(player.Keep(&player.Get<SubPlayerData_Action>().actionCountInfo)),
      goddessCloths(player.Get<SubPlayerData_GoddessCloth>().dataCloth_Dic.size()) {
    for (const auto& [id, line] : player.Get<SubPlayerData_Character>().dataEvolSet_Dic)
        evolutionSets.push_back(Summarize(line));
}
