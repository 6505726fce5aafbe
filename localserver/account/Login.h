#pragma once

#include "client/net/commands/LoginCommands.h"
#include "localserver/realm/Realm.h"

/// That of the publisher's player whom the request names. A new one has what the tables give a beginner, or is the
/// RichAccount. Within a Change of the realm.
Account& FindOrOpenAccount(Realm& realm, const ReqLogin& request, bool startsRich);

/// Books the login and what he has earned while he was away, and tells all but the session's key.
ResLogin Welcome(Account& account);
