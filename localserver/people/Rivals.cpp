#include "localserver/people/Rivals.h"

#include <algorithm>
#include <cmath>

#include "client/data/tables/battles/SubTable_BotData.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr double kDaysOfKeenest = 120;  // in which he has e times as many stars, while he is still far from the end
constexpr double kStamina = 8;          // the higher, the nearer to the end he slows down
constexpr double kFewestRaids = 0.2, kMostRaids = 1.2;  // in a day
constexpr double kGoldenSection = 0.6180339887, kRootOfTwo = 1.4142135624, kRootOfThree = 1.7320508076;

/// From 0 to 1, and very different ones for neighbours.
double ShareOf(const SubTableItem_BotData& rival, double ratio) { return std::fmod(rival.id * ratio, 1.0); }

/// Somebody who has so many stars has come as far in the campaign as the tables' rivals who have.
int32_t StageAt(int32_t stars, std::span<const SubTableItem_BotData> rivals) {
    const auto next = std::ranges::upper_bound(rivals, stars, {}, &SubTableItem_BotData::starLoadGauge);
    const SubTableItem_BotData& reached = *std::prev(next);
    if (next == rivals.end()) return reached.campaignStage;
    return reached.campaignStage + (next->campaignStage - reached.campaignStage) * (stars - reached.starLoadGauge) /
                                       (next->starLoadGauge - reached.starLoadGauge);
}

}  // namespace

Progress ProgressOf(const Realm& realm, const SubTableItem_BotData& rival, DateTime time) {
    const auto rivals = realm.Tables().Get<SubTable_BotData>().Rows();  // in the order of their strength
    const double end = rivals.back().starLoadGauge;
    const auto daysSince = [time](DateTime first) { return std::max((time - first).TotalDays(), 0.0); };
    const double days = daysSince(realm.FirstDay());
    const double zeal = std::pow(ShareOf(rival, kGoldenSection), 2);  // most play little
    const double left =
        (std::pow(end / rival.starLoadGauge, kStamina) - 1) * std::exp(-kStamina * days * zeal / kDaysOfKeenest);
    const double gained = end / std::pow(1 + left, 1 / kStamina) - rival.starLoadGauge;
    // Not all get their next star on the same day, or raid then.
    const int32_t stars = rival.starLoadGauge + std::max(int32_t(gained + ShareOf(rival, kRootOfTwo)), 0);
    const double raids =
        daysSince(realm.FirstRaidDay()) * std::lerp(kFewestRaids, kMostRaids, ShareOf(rival, kRootOfThree));
    return {StageAt(stars, rivals), stars, int32_t(raids + ShareOf(rival, kRootOfTwo))};
}

Progress ProgressOf(const Realm& realm, const SubTableItem_BotData& rival) {
    return ProgressOf(realm, rival, realm.Now());
}
