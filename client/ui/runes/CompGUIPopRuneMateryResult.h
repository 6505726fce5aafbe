/*
 * Declares the popup for a risen rune mastery, which is filled in a single pass by Open and keeps
 * nothing but its labels.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/DOduradira/SharedWithServer/Define/StatType.h"
#include "client/ui/framework/CompGUIPop.h"

class Label;
struct SubTableItem_RuneMastery;

/// Says that the player's mastery of runes has grown, and what it gives to his dragons now.
class CompGUIPopRuneMateryResult : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::RuneMasteryResult;

    void Open() override;

private:
    // The labels of one bonus, put together by Open so that one method can serve both.
    struct Line {
        Ref<Label> before, after, gain;
    };
    // Either row may be null and then counts as 0. It touches only the labels it is given.
    static void ApplyStat(const Line& line, StatType type, const SubTableItem_RuneMastery* before,
                          const SubTableItem_RuneMastery* after);

    Ref<Label> beforeLevelText, afterLevelText;
    Ref<Label> beforeAtkText, afterAtkText, addtiveAtkText;
    Ref<Label> beforeHpText, afterHpText, addtiveHpText;

    FIELDS(CompGUIPopRuneMateryResult, beforeLevelText, afterLevelText, beforeAtkText, afterAtkText, addtiveAtkText,
           beforeHpText, afterHpText, addtiveHpText);
};
