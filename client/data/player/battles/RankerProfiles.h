#pragma once

#include "client/net/records/Profile.h"

struct ProfileDto;

/// The cards of those who stand in an event's ranking.
struct RankerProfiles {
    /// With a light clan record where anything of a clan was sent.
    static Profile ToProfile(const ProfileDto& sent);

    void SetProfiles(const std::vector<ProfileDto>& sent);
    /// In place of the first with its uid, or else at the end.
    void PutProfile(const Profile& profile);
    /// The last with this uid, or null.
    const Profile* GetProfile(int64_t uid) const;

    std::vector<Profile> profiles;
    FIELDS(RankerProfiles, profiles);
};
