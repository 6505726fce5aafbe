/*
 * Puts the server's decisions on a player as actions. Each static Run here makes an action, moves
 * or copies any further arguments into its fields, hands it with the player and the time to
 * SubPlayerData_Action, and returns it by value. That store calls Init and then SystemRun, so the
 * fields must be filled before the hand-over. The Run that takes only the player works on those
 * fields; here it changes the law flag and the nickname.
 */
#include "client/data/player/actions/Actions_Server.h"

#include "client/data/player/actions/SubPlayerData_Action.h"

// The one entry in this list that gives the macro no number. The numbers of the others are all
// different.
ACTION(ServerActionItem_Attack);
ACTION(ServerActionItem_ChangeCreatedJapanLaw, 1255000);
ACTION(ServerActionItem_Event_Add, 1252000);
ACTION(ServerActionItem_GuildConquest_GetRankResult, 1256001);
ACTION(ServerActionItem_GuildConquest_Match, 1256000);
ACTION(ServerActionItem_Guild_Boss_End, 1217001);
ACTION(ServerActionItem_LogIn_RefreshConnection, 1221000);
ACTION(ServerActionItem_Nickname_ByAdmin, 1253001);
ACTION(ServerActionItem_RankingPVP_DailySeasonReset, 1230000);
ACTION(ServerActionItem_SlotGacha, 1262000);

ServerActionItem_Attack ServerActionItem_Attack::Run(PlayerData& player, DateTime utc) {
    ServerActionItem_Attack action;
    // The answer of this call is dropped, here and in the static Runs below. A caller that must
    // know how the run went reads actionResultType from the returned action.
    player.Get<SubPlayerData_Action>().Run(action, utc);
    return action;
}

ServerActionItem_ChangeCreatedJapanLaw ServerActionItem_ChangeCreatedJapanLaw::Run(PlayerData& player, DateTime utc,
                                                                                   bool isOn) {
    ServerActionItem_ChangeCreatedJapanLaw action;
    // A static method has no object of its own, so the bare isOn is the parameter. The instance
    // Run below reads the field that is set here.
    action.isOn = isOn;
    player.Get<SubPlayerData_Action>().Run(action, utc);
    return action;
}

ActionResultType ServerActionItem_ChangeCreatedJapanLaw::Run(PlayerData& player) {
    Log& log = MakeLog<Log>();
    // The old state is read before isForceJapanLaw is written, since the log could otherwise show
    // the new state twice.
    log.prevJapanLaw = player.IsJapanLaw();
    log.currJapanLaw = isOn;
    player.isForceJapanLaw = isOn;
    return Success;
}

ServerActionItem_Event_Add ServerActionItem_Event_Add::Run(PlayerData& player, DateTime utc, std::string eventItemId,
                                                           DateTime startDateTime, DateTime endDateTime) {
    ServerActionItem_Event_Add action;
    // The string came by value, so it can be moved instead of copied again. The parameter must not
    // be read after this line.
    action.eventItemId = std::move(eventItemId);
    action.startDateTime = startDateTime;
    action.endDateTime = endDateTime;
    player.Get<SubPlayerData_Action>().Run(action, utc);
    return action;
}

ServerActionItem_GuildConquest_GetRankResult ServerActionItem_GuildConquest_GetRankResult::Run(
    PlayerData& player, DateTime utc, std::string worldId, std::string contentId, std::string seasonId,
    int64_t totalCount, int64_t rankNum, DateTime seasonLocalTime, DateTime seasonUtcTime) {
    ServerActionItem_GuildConquest_GetRankResult action;
    action.worldId = std::move(worldId);
    action.contentId = std::move(contentId);
    action.seasonId = std::move(seasonId);
    // Both counts are int64_t and sit side by side in the signature, so a caller that swaps them
    // still compiles.
    action.totalCount = totalCount;
    action.rankNum = rankNum;
    action.seasonLocalTime = seasonLocalTime;
    action.seasonUtcTime = seasonUtcTime;
    player.Get<SubPlayerData_Action>().Run(action, utc);
    return action;
}

ServerActionItem_GuildConquest_Match ServerActionItem_GuildConquest_Match::Run(
    PlayerData& player, DateTime utc, NetDataGuildConquest netDataGuildConquest) {
    ServerActionItem_GuildConquest_Match action;
    // The assignment gives the optional a value, so an action made here holds match data before it
    // runs, while a default-made one holds none.
    action.netDataGuildConquest = std::move(netDataGuildConquest);
    player.Get<SubPlayerData_Action>().Run(action, utc);
    return action;
}

ServerActionItem_Guild_Boss_End ServerActionItem_Guild_Boss_End::Run(PlayerData& player, DateTime utc,
                                                                     int32_t cellIndex, int32_t rowIndex,
                                                                     int32_t colIndex, int32_t clearPhase) {
    ServerActionItem_Guild_Boss_End action;
    // Four int32_t arguments follow each other in the order cell, row, column, phase. The compiler
    // can't catch a mix-up, and the values are stored as they come.
    action.cellIndex = cellIndex;
    action.rowIndex = rowIndex;
    action.colIndex = colIndex;
    action.clearPhase = clearPhase;
    player.Get<SubPlayerData_Action>().Run(action, utc);
    return action;
}

ServerActionItem_LogIn_RefreshConnection ServerActionItem_LogIn_RefreshConnection::Run(PlayerData& player, DateTime utc,
                                                                                       DateTime connectionDateTime,
                                                                                       bool isLogin) {
    ServerActionItem_LogIn_RefreshConnection action;
    // This time is kept apart from utc: utc goes to Init as the time of the action, while
    // connectionDateTime is part of what the action carries.
    action.connectionDateTime = connectionDateTime;
    action.isLogin = isLogin;
    player.Get<SubPlayerData_Action>().Run(action, utc);
    return action;
}

ServerActionItem_Nickname_ByAdmin ServerActionItem_Nickname_ByAdmin::Run(PlayerData& player, DateTime utc,
                                                                         std::string nickname, std::string adminId,
                                                                         std::string reason) {
    ServerActionItem_Nickname_ByAdmin action;
    action.nickname = std::move(nickname);
    action.adminId = std::move(adminId);
    action.reason = std::move(reason);
    player.Get<SubPlayerData_Action>().Run(action, utc);
    return action;
}

// Logs first and applies second, because player.nickname is the old name only until Apply_Nickname
// is called. From "Old" to "New", the log holds prevNickname "Old" and currNickname "New". It has
// no failing path of its own.
ActionResultType ServerActionItem_Nickname_ByAdmin::Run(PlayerData& player) {
    Log& log = MakeLog<Log>();
    log.prevNickname = player.nickname;
    // Copied and not moved, as the field is still needed for Apply_Nickname and in the action that
    // the static Run returns.
    log.currNickname = nickname;
    log.adminId = adminId;
    log.reason = reason;
    player.Apply_Nickname(nickname);
    return Success;
}

ServerActionItem_RankingPVP_DailySeasonReset ServerActionItem_RankingPVP_DailySeasonReset::Run(
    PlayerData& player, DateTime utc, int32_t prevDailySeasonRankIndex, int32_t prevDailySeasonRookieRankIndex,
    DataRankingPVPSeason prevDataSeason, DataRankingPVPSeason newDataSeason, bool isNewEnter) {
    ServerActionItem_RankingPVP_DailySeasonReset action;
    // The two rank indexes share a type, and so do the two seasons, so only their order in the
    // call keeps the old season apart from the new one.
    action.prevDailySeasonRankIndex = prevDailySeasonRankIndex;
    action.prevDailySeasonRookieRankIndex = prevDailySeasonRookieRankIndex;
    action.prevDataSeason = std::move(prevDataSeason);
    action.newDataSeason = std::move(newDataSeason);
    action.isNewEnter = isNewEnter;
    player.Get<SubPlayerData_Action>().Run(action, utc);
    return action;
}
