#pragma once

struct Account;

/// What all his outfits add to the gold that the slot machine pays: 0.1 is a tenth more.
double GoldOfOutfits(const Account& account);
