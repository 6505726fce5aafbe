#pragma once

#include "client/net/records/SlotResult.h"

struct Account;

/// The attack or raid to which the slot machine has opened him the way. It outlasts the client, and is taken once.
/// Its `usingCount` is the multiple of its pay, and 0 when there is none of that kind, "attack" or "raid".
SlotResult TakePortal(Account& account, std::string_view kind);
const SlotResult& PortalOf(const Account& account);
/// What the golden machine has given him last, of which his client tells the others.
const SlotResult& LastGoldenSpinOf(const Account& account);
/// Whether he tells these news of it for the first time, which he has done then.
bool TellOnce(Account& account, const std::string& news);
