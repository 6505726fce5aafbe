#pragma once

#include <limits>

#include "client/net/records/PlunderLog.h"

struct Account;

/// What somebody has done to a player, now or at that time: it stands in his log, with the attacker's own words for it,
/// and he hears of it at once, unless it has cost him nothing. A revenge can't be avenged.
void TellOfPlunder(Account& victim, const Profile& attacker, eReason reason, ReasonDetail detail,
                   std::optional<DateTime> time = {});

// Whom many attack or raid in a day is harmed only by the first few of them.

/// Attacks those of his dragons. A shield wards off each blow: one of his, or one that costs him nothing once he is
/// spared.
ReasonDetail HurtDragons(Account& victim, int64_t attackerUid, const std::vector<std::string>& dragons, bool isPerfect);
/// For each hurt dragon, the card of who did it.
std::vector<Profile> AttackersOf(const Account& account);
/// Takes a tenth of his gold, but no more than he finds in an hour, since a hoard may have been paid for, and no more
/// than his thief finds there. Each of the next ones finds less: on a day, or while he is away, all together take no
/// more than he finds in two hours, or in three while he is away.
ReasonDetail StealGold(Account& victim, int64_t most = std::numeric_limits<int64_t>::max());
/// Takes the oldest of his plainest eggs whose protection has ended. Better ones may have been paid for, and the last
/// one always stays with him. So do all while he hasn't looked who took two: they lie before the others in his basket,
/// which shows three.
std::optional<DragonEggInfo> StealEgg(Account& victim);

/// A rival attacks one of his team, or with `Raid` takes his gold, and an egg that lies unguarded. A newcomer, who has
/// only hatchlings, is spared the attack.
void PlunderPlayer(Account& victim, eReason reason, std::optional<DateTime> time = {});
