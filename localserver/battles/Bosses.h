#pragma once

#include <vector>

#include "client/net/records/NetDataPVPDeck.h"

struct Account;

/// Those who lent the player a dragon for his best fight of the season with the giant.
std::vector<HelperFriendInfo> HelpersAgainstGiant(const Account& player);
