#include "localserver/battles/Reach.h"

#include <cmath>
#include <ranges>
#include <set>

#include "client/data/tables/dragons/Stat.h"
#include "client/net/records/NetDataPVPDeck.h"
#include "engine/values/Numbers.h"
#include "localserver/account/Standing.h"
#include "localserver/people/Friends.h"
#include "localserver/people/People.h"

Reach::Reach(const Account& account) : _account(&account), _power(PowerOfBest(account)) {}

Reach::Reach(const Account& account, const std::vector<int64_t>& helpers, size_t most) : Reach(account) {
    std::set<int64_t> others(helpers.begin(), helpers.end());
    others.erase(account.user.uid);
    for (const int64_t uid : others | std::views::take(most)) {
        const auto person = FindPerson(*account.realm, uid);
        const auto dragon = person ? HelperFor(account, *person) : std::nullopt;
        if (dragon) _power += Stat::FromList(dragon->stats, Stat::Zero).Get_PowerAmount(account.Tables());
    }
}

/// Fights are won for which up to 1.7 times the power of the best six is recommended.
bool Reach::IsWon(int64_t power) const { return double(power) <= 4 * _power; }

/// Fighters do between a tenth and a quarter of their power to this power.
int64_t Reach::MostDamage() const { return Saturate<int64_t>(0.8 * std::pow(_power, 1.7)); }

/// Fighters get as far as the root of their power.
double Reach::LastLevel() const { return 1.5 * std::sqrt(_power); }
