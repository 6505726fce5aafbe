/*
 * Checks the salutations of a guild member and writes the guild conquest records out as text for
 * logs. The conquest's text is built up entry by entry from its dictionaries, with the keys in
 * brackets before each value.
 */
#include "client/net/records/NetDataGuildConquest.h"

#include "engine/values/Format.h"

// A record without a text of its own stands in a log by its name.

bool NetDataGuildMemberSalutation::CheckValue() const {
    // `None` and `Length` are bounds, not usable types, and one key outside them fails the whole
    // record. An empty dictionary passes as long as `playerUid` isn't 0.
    for (const auto& [type, text] : dic_Salutation) {
        if (type <= SalutationType::None || type >= SalutationType::Length) return false;
    }
    return playerUid != 0;
}

std::string NetDataGuildMemberSalutation::ToString() const {
    std::string text = Format("[[ NetDataGuildMemberSalutation ]]\nplayerUid: {0}", {playerUid});
    // The line break comes first here, so the text ends without one, unlike the other records in
    // this file.
    for (const auto& [type, message] : dic_Salutation) text += Format("\ndic_Salutation[{0}]: {1}", {type, message});
    return text;
}

std::string NetDataGuildConquest::ClearCountInfo::ToString() const {
    return Format("[[ ClearCountInfo ]]\nplayerUid: {0}\ncount_Win: {1}\ncount_Lose: {2}\ncount_Giveup: {3}\n",
                  {playerUid, count_Win, count_Lose, count_Giveup});
}

std::string NetDataGuildConquest::ToString() const {
    std::string text = Format("[[ NetDataGuildConquest ]]\nseasonId: {0}\nguildUid: {1}\nnetDataGuild: {2}\n",
                              {seasonId, guildUid, netDataGuild});
    for (const auto& [key, summary] : dic_NetDataUserRankingPVPRankSummary)
        text += Format("dic_NetDataUserRankingPVPRankSummary[{0}]: NetDataUserRankingPVPRankSummary\n", {key});
    for (const auto& [key, salutation] : dic_NetDataGuildMemberSalutation)
        text += Format("dic_NetDataGuildMemberSalutation[{0}]: {1}\n", {key, salutation});
    for (const auto& [outer, counts] : dic_Dic_ClearCount) {
        // An outer key whose inner dictionary is empty leaves no line at all.
        for (const auto& [inner, count] : counts)
            text += Format("dic_Dic_ClearCount[{0}][{1}]: {2}\n", {outer, inner, count});
    }
    return text;
}

std::string NetDataUserGuildConquestRankSummary::ToString() const {
    // The first two members appear as fixed words, so `{0}` begins at `difficalty`. The numbers
    // follow the order of the list below, and both must change together.
    return Format(
        "[NetDataUserGuildConquestRankSummary]\nuserBasic: NetDataUserBasic\nnetDataTeamPreset: NetDataTeamPreset\n"
        "difficalty: {0}\nstep: {1}\nclearTime: {2}\nremainSeasonTime: {3}\nrankIndex: {4}\n",
        {difficalty, step, clearTime, remainSeasonTime, rankIndex});
}
