/*
 * Turns sent profiles into the game's own and keeps them in one list, in the order sent.
 * SetProfiles replaces the whole list, while PutProfile changes a single entry.
 */
#include "client/data/player/battles/RankerProfiles.h"

#include <algorithm>

#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/net/records/RankerInfo.h"

Profile RankerProfiles::ToProfile(const ProfileDto& sent) {
    Profile profile{.uid = sent.uid,
                    .currProfileId = sent.currProfileId,
                    .currFrameId = sent.currFrameId,
                    .profileUrl = sent.profileUrl,
                    .country = sent.country,
                    .nick = sent.nick,
                    .clanId = sent.clanId};
    // One of the three is enough, so a name with clanId 0 still gets a clanInfo.
    if (sent.clanId > 0 || !sent.clanName.empty() || !sent.clanEmblem.empty())
        profile.clanInfo =
            std::make_shared<ClanInfo>(ClanInfo::CreateLite(sent.clanId, sent.clanName, sent.clanEmblem));
    return profile;
}

void RankerProfiles::SetProfiles(const std::vector<ProfileDto>& sent) {
    profiles.clear();
    for (const ProfileDto& one : sent) profiles.push_back(ToProfile(one));
}

void RankerProfiles::PutProfile(const Profile& profile) { ReplaceOrAdd(profiles, profile, &Profile::uid); }

// Searching from the back lets the later of two entries with one uid win. The pointer leads into
// the vector, so do not keep it across SetProfiles or PutProfile.
const Profile* RankerProfiles::GetProfile(int64_t uid) const {
    const auto found = std::ranges::find(profiles.rbegin(), profiles.rend(), uid, &Profile::uid);
    return found == profiles.rend() ? nullptr : &*found;
}
