#include "localserver/battles/Reach.h"

#include <cmath>
#include <ranges>
#include <set>

#include "client/net/records/NetDataPVPDeck.h"
#include "engine/values/Numbers.h"
#include "localserver/account/Standing.h"
#include "localserver/people/Friends.h"
#include "localserver/people/People.h"

namespace {

constexpr double kForHelper = 2;  // fights are won for which up to 1.6 times the power of all fighters is recommended

/// Skills alone make his dragons up to 6 times as strong as they are of themselves, the best runes 14 times, and all
/// that there is 78 times. The first levels of such belongings bring the most.
double PowerOfOwn(const Account& account) {
    constexpr double kWithSkills = 10, kForBelongings = 2;
    int64_t levels = account.user.gameInfo.dragonMasteryLevel;
    for (const auto& [id, outfit] : account.tamers) levels += outfit.level;
    for (const auto& [id, dragon] : account.dragons) levels += dragon.treasureLevel;
    if (account.runes.masteryInfo) levels += account.runes.masteryInfo->sumLv;
    return (kWithSkills + kForBelongings * std::sqrt(levels)) * PowerOfBest(account);
}

/// What clients tell of both players' dragons is no more believed than the rest.
double PowerOfHelper(const Account& account, int64_t uid) {
    const auto person = FindPerson(*account.realm, uid);
    const auto dragon = person ? HelperFor(account, *person) : std::nullopt;
    if (!dragon) return 0;
    return std::min(Stat::FromList(dragon->stats, Stat::Zero).Get_PowerAmount(account.Tables()), PowerOfOwn(account));
}

}  // namespace

Reach::Reach(const Account& account) : _account(&account), _power(PowerOfOwn(account)) {}

Reach::Reach(const Account& account, const std::vector<int64_t>& helpers, size_t most) : Reach(account) {
    std::set<int64_t> others(helpers.begin(), helpers.end());
    others.erase(account.user.uid);
    for (const int64_t uid : others | std::views::take(most)) _power += kForHelper * PowerOfHelper(account, uid);
}

/// Fighters do a fifth of their power to this power.
int64_t Reach::MostDamage() const { return Saturate<int64_t>(std::pow(_power, 1.7) / 2); }

/// Fighters get as far as the root of their power.
double Reach::LastLevel() const { return 1.2 * std::sqrt(_power); }
