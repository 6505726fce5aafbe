#pragma once

struct Account;
struct Gains;

/// Pays for all steps of the star road that he has reached since the last time.
void WalkStarRoad(Account& account, Gains& gains);
