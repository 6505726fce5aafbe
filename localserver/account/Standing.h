#pragma once

#include <cstdint>

struct Account;
struct DragonInfo;

/// The combat power that a dragon has of itself, without what the player's belongings add.
double PowerOf(const Account& account, const DragonInfo& dragon);

/// Makes him a player who has just reached this stage of the campaign, from 1: with what the star road has given until
/// there, its contents open, the tutorial done, and in every deck the team that the stage is measured for.
void StandAtStage(Account& account, int32_t stage);
