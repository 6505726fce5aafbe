/*
 * Checks a guild's basic values, copies it into the record for the net and prints it as text.
 */
#include "client/data/player/account/DataGuild.h"

#include "client/net/records/NetDataGuild.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "engine/values/Unicode.h"

bool DataGuild::CheckValue() const {
    // Counts UTF-16 units, not bytes: a Hangul syllable is one, an emoji beyond the basic plane
    // two, so five of those fill the 10.
    const size_t length = Utf16Length(name);
    return length >= 2 && length <= 10 && memberMaxCount != 0;
}

NetDataGuild DataGuild::CreateNetDataGuild() const {
    return {.uid = uid,
            .name = name,
            .joinType = joinType,
            .introduction = introduction,
            .stateType = stateType,
            .guildLevel = level,
            .memberCount = memberCount,
            .memberMaxCount = memberMaxCount};
}

std::string DataGuild::ToString() const {
    std::vector<std::string> members;
    for (const int64_t member : memberList) members.push_back(std::to_string(member));
    // The title stays outside Format, so its double braces reach the text as they are. Without
    // members the last line ends after its label.
    return "{{ DataGuildInfo }}" +
           Format(
               "\nuid: {0}\nname: {1}\njoinType: {2}\nintroduction: {3}\nnotice: {4}\nstateType: {5}"
               "\nguildLevel: {6}\nmemberCount: {7}\nmemberMaxCount: {8}\nmemberList: {9}",
               {uid, name, joinType, introduction, notice, stateType, level, memberCount, memberMaxCount,
                Join(members, ", ")});
}
