/*
 * Reads a profile's state and keeps profiles and clans from referring to each other without end. A
 * profile can point to a clan and a clan holds its leader's profile, so the link back is cut
 * there.
 */
#include "client/net/records/Profile.h"

#include "client/DOduradira/Util/Extensions/EnumHelper.h"

eProfileState Profile::GetState() const { return EnumHelper::ParseOrDefault<eProfileState>(state); }

Profile Profile::CloneWithoutClanInfo() const {
    Profile clone = *this;
    // Drops only the copy's pointer. The original keeps its clan, and the copy still has its
    // clanId.
    clone.clanInfo.reset();
    return clone;
}

ClanInfo ClanInfo::CreateLite(int64_t clanId, std::string name, std::vector<std::string> emblem) {
    // Fields not named here keep their defaults, such as level 1 and no leader profile.
    return {.clanId = clanId, .name = std::move(name), .emblem = std::move(emblem)};
}

void ClanInfo::SetLeaderProfile(std::optional<Profile> profile) {
    leaderProfile = std::move(profile);
    SanitizeLeaderProfile();
}

void ClanInfo::SanitizeLeaderProfile() {
    if (leaderProfile) leaderProfile->clanInfo.reset();
}
