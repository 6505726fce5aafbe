#pragma once

#include <vector>

#include "client/data/tables/system/SubTable_Tutorial.h"

struct Account;

/// What is left of the tutorial's lesson that he has reached, and the next one. The server hears only of some steps, so
/// any of them may be the present one.
std::vector<const SubTableItem_Tutorial*> StepsLeft(const Account& account);

/// No lesson is left.
void FinishLessons(Account& account);

/// Whether one of them has this quest, which he has not done yet, whatever his client reports.
bool IsTaught(const Account& account, eTutorialQuest quest);
/// Whether one of them stages this for its quest: a result of the slot machine or a dragon, say. Only then may the
/// client ask for it. Who comes back in the middle of a step begins it anew, until he has had its last result.
bool TakeStaged(Account& account, eTutorialQuest quest, int32_t result);
