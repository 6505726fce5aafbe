/*
 * Groups the extra calls by provider, as static methods without state; apart from one immediate
 * getter and one call without a reply, they answer through listeners.
 */
#pragma once

#include "client/platform/publisher/sdk/ResultAPI.h"

// What single providers of sign-in offer besides.

struct ProviderFuntap {
    // The only call here that returns its answer directly.
    static bool isFunTapUnderGovernmentReview();
    static void checkUserInfoComplete(std::string_view userId, SdkListener<bool> listener);
    static void showUpdateUserInfo(std::string_view userId, SdkListener<> listener);
    static void saveCharacter(std::string_view roleId, std::string_view areaId);
};

struct ProviderGoogle {
    // The listener may be left out where the game needn't know the outcome; the calls that show a
    // screen ask for one.
    static void achievementsReveal(std::string_view achievementId, SdkListener<> listener = {});
    static void achievementsUnlock(std::string_view achievementId, SdkListener<> listener = {});
    static void achievementsIncrement(std::string_view incrementalAchievementId, int32_t value,
                                      SdkListener<> listener = {});
    static void showAchievements(SdkListener<> listener);

    static void leaderboardsSubmitScore(std::string_view leaderboardId, int64_t score, SdkListener<> listener = {});
    static void showLeaderboards(SdkListener<> listener);

    /// Brings the id, and a code of authorisation that must never be logged.
    static void getGooglePlayerId(SdkListener<std::string, std::string> listener);
};
