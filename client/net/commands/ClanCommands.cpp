/*
 * Passes clan answers on to the skill and raid stores. Both skill overloads get the same answer
 * type, so the request's type picks between them and settles which action the store is told. Only
 * the raid answer is followed by a refresh of JNoti.
 */
#include "client/net/commands/ClanCommands.h"

#include "client/DOduradira/Util/JNoti.h"
#include "client/data/player/account/SubPlayerData_ClanSkill.h"
#include "client/data/player/battles/SubPlayerData_ClanRaid.h"

void RequestExecutor_ClanSkill(PlayerData& player, const ReqClanGetSkillInfo&, const ResClanSkillInfo& answer) {
    player.Get<SubPlayerData_ClanSkill>().Apply_ClanSkillInfo(answer, ClanSkillActionType::GetInfo);
}

void RequestExecutor_ClanSkill(PlayerData& player, const ReqClanLevelUpSkill&, const ResClanSkillInfo& answer) {
    player.Get<SubPlayerData_ClanSkill>().Apply_ClanSkillInfo(answer, ClanSkillActionType::LevelUp);
}

void RequestExecutor_ClanRaid(PlayerData& player, const ReqClanBossRaidInfo&, const ResClanBossRaidInfo& answer) {
    player.Get<SubPlayerData_ClanRaid>().Apply_ClanBossRaidInfoOrNotify(answer.clanRaidInfo,
                                                                        ClanBossRaidActionType::Info);
    JNoti::Refresh();
}
