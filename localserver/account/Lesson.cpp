#include "localserver/account/Lesson.h"

#include <algorithm>

#include "localserver/realm/Account.h"

std::vector<const SubTableItem_Tutorial*> StepsLeft(const Account& account) {
    const GameInfo& progress = account.user.gameInfo;
    std::vector<const SubTableItem_Tutorial*> steps;
    std::ranges::copy_if(
        account.Tables().Get<SubTable_Tutorial>().Get_Item(progress.tutorialIdx), std::back_inserter(steps),
        [&](const SubTableItem_Tutorial* step) { return step->tutorialStep >= progress.tutorialStep; });
    return steps;
}

bool IsTaught(const Account& account, eTutorialQuest quest) {
    return std::ranges::count(StepsLeft(account), quest, &SubTableItem_Tutorial::quest) > 0;
}

bool IsStaged(const Account& account, int32_t actionValue) {
    return std::ranges::any_of(StepsLeft(account), [=](const SubTableItem_Tutorial* step) {
        return std::ranges::count(step->actionValue, actionValue) > 0;
    });
}
