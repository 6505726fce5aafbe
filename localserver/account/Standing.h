#pragma once

#include <cstdint>

class Table;
struct Account;
struct DragonInfo;
struct SubTableItem_Character;

/// That of its line which its stars have reached. Null when the tables lack the line.
const SubTableItem_Character* StageOf(const Table& tables, const DragonInfo& dragon);

/// The combat power of his best six, whichever he fights with.
double PowerOfBest(const Account& account);
/// PowerOfBest without the common ones, which can be in no team.
double PowerOfBestTeam(const Account& account);

/// That which his dragons, but the common ones, can reach.
int32_t HighestLevel(const Account& account);

/// Makes him a player who has just reached this stage of the campaign, from 1: with what the star road has given until
/// there, its contents open, the tutorial done, and in every deck the team that the stage is measured for.
void StandAtStage(Account& account, int32_t stage);
