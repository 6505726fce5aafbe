/*
 * Carries out the developer's actions that change the player's data directly, without asking for
 * payment. Those that name a stage go from its id to its line through LineOf, and end in Error
 * with nothing changed if that fails. The others work on achievement points, assets, the skills of
 * all dragons or the counters of the dragon store.
 */
#include "client/data/player/actions/Actions_Cheat.h"

#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/events/SubPlayerData_AchievementGrowth.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"

ACTION(CheatActionItem_AchievementGrowthGroupPointUp, 1158000);
ACTION(CheatActionItem_AssetCountable_Add, 1142000);
ACTION(CheatActionItem_Campaign_StageSuccess, 1108000);
ACTION(CheatActionItem_Character_AwakeningLevelUp, 1109009);
ACTION(CheatActionItem_Character_ConstellationStarActive, 1109012);
ACTION(CheatActionItem_Character_LevelUp, 1109004);
ACTION(CheatActionItem_Character_Remove, 1109005);
ACTION(CheatActionItem_Character_SkillLevelUp, 1109011);
ACTION(CheatActionItem_Character_SkillLevelUpAll, 1109006);
ACTION(CheatActionItem_ConsumeAll, 1156000);
ACTION(CheatActionItem_Content_UnlockAll, 1143000);
ACTION(CheatActionItem_DialogueCheck, 1153000);
ACTION(CheatActionItem_EggBoost, 1144000);
ACTION(CheatActionItem_Error, 1145000);
ACTION(CheatActionItem_FakeCombineCharacter, 1160002);
ACTION(CheatActionItem_FakeSortie, 1160003);
ACTION(CheatActionItem_GoddessCloth_AddLevel, 1146000);
ACTION(CheatActionItem_Inbox_Add, 1147000);
ACTION(CheatActionItem_LogIn_TimeAdd, 1121000);
ACTION(CheatActionItem_RepeatRushImmediate, 1108002);
ACTION(CheatActionItem_SelectQuest, 1155000);

// Null has two causes, an unknown stage or a stage without a line, and the callers answer both
// with Error.
static DataEvolutionSet* LineOf(PlayerData& player, std::string_view charId) {
    DataCharacter* dragon = player.Get<SubPlayerData_Character>().Get_DataCharacter(charId);
    return dragon ? dragon->DataEvolSet() : nullptr;
}

ActionResultType CheatActionItem_AchievementGrowthGroupPointUp::Run(PlayerData& player) {
    auto& store = player.Get<SubPlayerData_AchievementGrowth>();
    // An empty dictionary has no first entry, and dereferencing begin() below would be undefined.
    if (store.dataGroupDic.empty()) return Error;
    store.dataGroupDic.begin()->second.curPoint += addPoint;
    // Comes after the sum, so code that reacts to this call can read the new points.
    store.Invoke_AppliedGroupItemTakeReward("");
    return Success;
}

ActionResultType CheatActionItem_Character_LevelUp::Run(PlayerData& player) {
    DataEvolutionSet* line = LineOf(player, charId);
    if (!line) return Error;
    // Tested once, before the whole of `addLevel` is applied, so a refused run leaves the line as
    // it was.
    if (line->IsMaxLevel()) return Refuse(failType, FailType::MaxLevel);
    line->Apply_LevelUp(addLevel);
    return Success;
}

ActionResultType CheatActionItem_Character_SkillLevelUp::Run(PlayerData& player) {
    DataEvolutionSet* line = LineOf(player, charId);
    if (!line) return Error;
    // Each skill in the line's list gets the same amount, whatever its level: with `addLevel` 2,
    // skills at 1 and 5 are both asked to rise by 2.
    for (DataSkill* skill : line->Get_DataSkill_List()) skill->Apply_Level_Up(addLevel);
    return Success;
}

ActionResultType CheatActionItem_Character_SkillLevelUpAll::Run(PlayerData& player) {
    // No id is looked up, so nothing here can fail; an empty list still gives Success.
    for (DataSkill* skill : player.Get<SubPlayerData_Character>().CachedAllDataSkillList())
        skill->Apply_Level_Up(addLevel);
    return Success;
}

ActionResultType CheatActionItem_ConsumeAll::Run(PlayerData& player) {
    // Overwrites the field itself, so after the run the action names Asset_Gem even if it was
    // given the free or the cash id.
    if (assetId == AssetId::Asset_GemFree || assetId == AssetId::Asset_GemCash) assetId = AssetId::Asset_Gem;
    // The full count is the amount to consume: with 250 held, 250 are taken. If Find returns null
    // the step is skipped, and the run still succeeds.
    if (AssetCountable* asset = player.Get<SubPlayerData_Asset>().Find(assetId)) asset->Apply_Consume(asset->Count());
    return Success;
}

ActionResultType CheatActionItem_FakeCombineCharacter::Run(PlayerData& player) {
    player.Get<SubPlayerData_Character>().commonCombineCount += addCount;
    return Success;
}

ActionResultType CheatActionItem_FakeSortie::Run(PlayerData& player) {
    player.Get<SubPlayerData_Character>().Apply_CommonSpawnCountAdd(addCount);
    return Success;
}
