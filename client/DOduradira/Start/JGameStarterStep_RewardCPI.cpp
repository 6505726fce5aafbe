#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Start/JGameStarterStepBase.h"
#include "engine/device/Device.h"
#include "engine/formats/Json.h"
#include "engine/network/Http.h"

/// Lets a campaign that pays for installations credit this device, and keeps the advertising id for the login. Whatever
/// comes of it, the start-up goes on.
class JGameStarterStep_RewardCPI : public JGameStarterStepBase {
    static constexpr int32_t kSilenceSeconds = 10;

    struct Report {
        std::string campaign_key, device_advertising_id, device_os = "a";
        FIELDS(Report, campaign_key, device_advertising_id, device_os);
    };

    Routine CR_Do_Step() override {
        if (DOduradiraConfig::isEditor()) co_return End_Step();
        co_await Http::Send({.url = DOduradiraConfig::Instance().campaignUrl + "/complete_ive_campaign",
                             .method = HttpMethod::Post,
                             .headers = {{"Content-Type", "application/json"}},
                             .body = ToJson(Report{androidKey, GetAdid()}),
                             .silenceSeconds = kSilenceSeconds});
        End_Step();
    }

    static std::string GetAdid() { return JPlayerDataManager::ForLogin().adid = Device::Ids().advertisingId; }

    std::string androidKey, iosKey;  // of the campaign

    FIELDS(JGameStarterStep_RewardCPI, androidKey, iosKey);
};
COMPONENT(JGameStarterStep_RewardCPI);
