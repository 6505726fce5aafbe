#pragma once

#include "client/platform/publisher/sdk/ResultAPI.h"
#include "engine/base/Fields.h"
#include "engine/formats/JsonTree.h"

enum class TrackingType { ADJUST, SINGULAR, APPSFLYER };
NAMES(TrackingType, ADJUST, SINGULAR, APPSFLYER);

struct AnalyticsAdRevenue {
    double revenue = 0;
    std::string adPlatform, adUnitId, adType, adPlacement, currency = "USD";

    FIELDS(AnalyticsAdRevenue, revenue, adPlatform, adUnitId, adType, adPlacement, currency);
};

/// What one tracker wants to know of an event.
class IAnalyticsSpecific {
public:
    virtual ~IAnalyticsSpecific() = default;
    virtual std::string_view GetTrackerName() const = 0;
    virtual JsonTree ToJson() const = 0;
};

class AirbridgeSpecific final : public IAnalyticsSpecific {
public:
    void SetSemanticAction(std::string_view action) { AddSemanticAttribute("action", action); }
    void SetSemanticLabel(std::string_view label) { AddSemanticAttribute("label", label); }
    void SetSemanticValue(double value) { AddSemanticAttribute("value", value); }
    /// As AddCustomAttribute.
    void AddSemanticAttribute(std::string_view key, JsonTree value);

    std::string_view GetTrackerName() const override { return "Airbridge"; }
    JsonTree ToJson() const override;

    OrderedMap<std::string, JsonTree> SemanticAttributes;
};

/// Of one event.
struct AnalyticsAttributes {
    /// Under the tracker's name in lower case, in place of an earlier set.
    void AddModuleSpecificAttributes(const IAnalyticsSpecific& specific);
    /// An empty key is ignored. Texts, numbers, flags and objects are sent, and nothing else.
    void AddCustomAttribute(std::string_view key, JsonTree value);
    JsonTree ToJson() const;

    OrderedMap<std::string, JsonTree> ModuleSpecificAttributes, CustomAttributes;
};

/// Logs for the publisher, events for the trackers, and the player's consent to both.
struct Analytics {
    static constexpr char CONSENT_TYPE_AD_STORAGE[] = "ad_storage", CONSENT_TYPE_AD_USER_DATA[] = "ad_user_data",
                          CONSENT_TYPE_AD_PERSONALIZATION[] = "ad_personalization",
                          CONSENT_TYPE_ANALYTICS_STORAGE[] = "analytics_storage";
    static constexpr char CONSENT_GRANTED[] = "granted", CONSENT_DENIED[] = "denied";

    struct ConsentForm {
        std::string id;
        int32_t retentionPeriod = 0;
        std::string title, content;
        std::vector<ConsentForm> subForms;

        FIELDS(ConsentForm, id, retentionPeriod, title, content, subForms);
    };

    /// What the SDK's dialog says.
    struct ConsentMode {
        std::string title, companyName, privacyPolicy;
        std::optional<ConsentForm> adUserData, adPersonalization, analyticsStorage;

        FIELDS(ConsentMode, title, companyName, privacyPolicy, adUserData, adPersonalization, analyticsStorage);
    };

    struct ConsentStatus {
        std::string id, granted;
        int64_t consentDate = 0, expiredDate = 0;

        FIELDS(ConsentStatus, id, granted, consentDate, expiredDate);
    };

    using ConsentSettings = OrderedMap<std::string, std::string>;  // granted or denied, by type
    using ConsentModeListener = SdkListener<std::vector<ConsentStatus>>;

    /// Whether the SDK has taken it.
    static bool sendAnalyticsLog(const JsonTree& logData);
    static uint32_t getRemainAnalyticsLogCount();
    static void sendUserEntryFunnelsLogs(std::string_view funnelTrack, std::string_view optionTag);

    static void setEnableTracker(TrackingType trackingType, bool isEnable);
    static void setEnableTracker(std::string_view name, bool isEnable);
    static void sendEvent(std::string_view eventName);
    static void sendEventWithAttributes(std::string_view eventName, const AnalyticsAttributes& attributes);
    static void sendTutorialComplete();
    static void sendAdRevenueEvent(const AnalyticsAdRevenue& analyticsAdRevenue);

    static void setConsent(std::string_view providerName, const ConsentSettings& settings);
    /// None where the SDK has none; empty where they can't be read.
    static std::optional<ConsentSettings> getConsent(std::string_view providerName);
    static void showConsentModeIfRequire(ConsentModeListener listener) { showConsentModeIfRequire(true, {}, listener); }
    static void showConsentModeIfRequire(bool checkCmp, const std::optional<ConsentMode>& consentMode,
                                         ConsentModeListener listener);
    static void showConsentMode(ConsentModeListener listener) { showConsentMode({}, listener); }
    static void showConsentMode(const std::optional<ConsentMode>& consentMode, ConsentModeListener listener);
};
