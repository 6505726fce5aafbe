// This machine has no boards or achievements to show: reports are taken and forgotten.

#include "client/platform/publisher/local/LocalSdk.h"
#include "engine/formats/Base64.h"

namespace {

constexpr LocalService::Operation kFuntapOperations[] = {
    {"isFunTapUnderGovernmentReview"},
    {"checkUserInfoComplete", [](LocalCall& call) { call.Answer({{"isCompleted", true}}); }},
    {"showUpdateUserInfo"},
    {"saveCharacter"},
};
const LocalService kFuntap("ProviderFuntap", kFuntapOperations);

void GetPlayerId(LocalCall& call) {
    if (LocalSdk::PlayerId() == 0)
        return call.Fail(ResultAPI::ErrorCode::INVALID_SESSION, ResultAPI::Code::AuthV4GoogleNeedSignIn);
    call.Answer({{"googlePlayerId", ToBase64("g" + std::to_string(LocalSdk::PlayerId()))}});
}

constexpr LocalService::Operation kGoogleOperations[] = {
    {"achievementsReveal"},      {"achievementsUnlock"}, {"achievementsIncrement"},          {"showAchievements"},
    {"leaderboardsSubmitScore"}, {"showLeaderboards"},   {"getGooglePlayerId", GetPlayerId},
};
const LocalService kGoogle("ProviderGoogle", kGoogleOperations, ResultAPI::Code::AuthV4GoogleLoginCancel);

}  // namespace
