/*
 * Sends the calls of two sign-in providers, each under a class name of its own, so that their
 * answers are kept apart. Most calls pass their parameters on and bring back a bare result. The
 * rest read something from the answer: a flag by return value, a flag for the listener, or two
 * encoded texts.
 */
#include "client/platform/publisher/sdk/Providers.h"

#include "client/platform/publisher/sdk/SdkCall.h"
#include "engine/formats/Base64.h"

using FuntapCall = CallOf<"ProviderFuntap">;
using GoogleCall = CallOf<"ProviderGoogle">;

bool ProviderFuntap::isFunTapUnderGovernmentReview() {
    // Answers at once, from a key with the method's own name. Without a native layer it gives
    // false.
    return FuntapCall("isFunTapUnderGovernmentReview").Send()["isFunTapUnderGovernmentReview"].AsFlag();
}

void ProviderFuntap::checkUserInfoComplete(std::string_view userId, SdkListener<bool> listener) {
    // The listener gets the flag found under "isCompleted", beside the result.
    FuntapCall("checkUserInfoComplete", {{"userId", userId}}).Send(listener, "isCompleted");
}

void ProviderFuntap::showUpdateUserInfo(std::string_view userId, SdkListener<> listener) {
    FuntapCall("showUpdateUserInfo", {{"userId", userId}}).Send(listener);
}

void ProviderFuntap::saveCharacter(std::string_view roleId, std::string_view areaId) {
    // Sent without a listener, so a failure to save isn't reported to the caller.
    FuntapCall("saveCharacter", {{"roleId", roleId}, {"areaId", areaId}}).Send();
}

void ProviderGoogle::achievementsReveal(std::string_view achievementId, SdkListener<> listener) {
    GoogleCall("achievementsReveal", {{"achievementId", achievementId}}).Send(listener);
}

void ProviderGoogle::achievementsUnlock(std::string_view achievementId, SdkListener<> listener) {
    GoogleCall("achievementsUnlock", {{"achievementId", achievementId}}).Send(listener);
}

void ProviderGoogle::achievementsIncrement(std::string_view incrementalAchievementId, int32_t value,
                                           SdkListener<> listener) {
    GoogleCall("achievementsIncrement", {{"incrementalAchievementId", incrementalAchievementId}, {"value", value}})
        .Send(listener);
}

void ProviderGoogle::showAchievements(SdkListener<> listener) { GoogleCall("showAchievements").Send(listener); }

void ProviderGoogle::leaderboardsSubmitScore(std::string_view leaderboardId, int64_t score, SdkListener<> listener) {
    GoogleCall("leaderboardsSubmitScore", {{"leaderboardId", leaderboardId}, {"score", score}}).Send(listener);
}

void ProviderGoogle::showLeaderboards(SdkListener<> listener) { GoogleCall("showLeaderboards").Send(listener); }

void ProviderGoogle::getGooglePlayerId(SdkListener<std::string, std::string> listener) {
    GoogleCall("getGooglePlayerId").SendReading(listener, [](auto& tell, const JsonTree& answer) {
        // Both texts cross as Base64. One that can't be decoded becomes empty by itself, so the
        // other still arrives.
        const auto decoded = [&](std::string_view key) { return FromBase64(answer[key].AsText()).value_or(""); };
        // The listener is told even when both are empty, so it should look at the result and at
        // each text before using them.
        tell(ResultOf(answer), decoded("googlePlayerId"), decoded("authCode"));
    });
}
