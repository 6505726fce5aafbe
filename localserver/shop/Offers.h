#pragma once

#include "client/net/records/SpecialProduct.h"

struct Account;
struct DragonInfo;

/// Those of this week.
SpecialProducts WeeklyOffers(const Account& account);

/// Those of the summon festival, as long as it lasts.
SpecialProducts FestivalOffers(const Account& account);

/// What may be offered to who has just raised a dragon by a star.
void OfferGrowth(Account& account, const DragonInfo& raised);
