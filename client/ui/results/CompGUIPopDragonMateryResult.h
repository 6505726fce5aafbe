#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"

class Label;

/// Says that the player's mastery of dragons has grown, and what it gives to all of them now.
class CompGUIPopDragonMateryResult : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::MasteryResult;

    /// If it has grown since the last time. Goes on when the player has closed it. A lesson, whose buttons it would
    /// cover, comes first: the next dragon after it tells of the rise.
    static Routine CR_ShowChange();

    void Open() override;

private:
    Ref<Label> beforeLevelText, afterLevelText;
    Ref<Label> beforeAtkText, afterAtkText, addtiveAtkText;
    Ref<Label> beforeHpText, afterHpText, addtiveHpText;

    FIELDS(CompGUIPopDragonMateryResult, beforeLevelText, afterLevelText, beforeAtkText, afterAtkText, addtiveAtkText,
           beforeHpText, afterHpText, addtiveHpText);
};
