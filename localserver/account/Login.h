#pragma once

#include "client/net/commands/LoginCommands.h"
#include "localserver/account/NewPlayer.h"
#include "localserver/realm/Realm.h"

/// That of the publisher's player whom the request names. Within a Change of the realm.
Account& FindOrOpenAccount(Realm& realm, const ReqLogin& request, NewPlayer newPlayer);

/// "Keeper", in his language, with a number that nobody can foresee.
std::string NameOfNobody(const Account& account);

/// How many accounts that player of the publisher has left.
int64_t FormerLivesOf(const Realm& realm, int64_t playerId);

/// Books the login and what he has earned while he was away, and tells all but the session's key.
ResLogin Welcome(Account& account);
