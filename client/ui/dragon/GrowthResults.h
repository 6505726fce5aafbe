/*
 * Declares two popups that are opened by their JPopupEnum and handed a dragon that has already
 * grown. Neither is given the former state: each works it out from the dragon itself.
 */
#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/views/ISet.h"

class DataCharacter;
class Image;
class Label;

/// What a dragon's new star has given to it.
class CompGUIPopEvolutionResult : public CompGUIPop, public ISet<const DataCharacter*> {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::EvolutionResult;

    /// The stage that it has reached.
    void Set(const DataCharacter* dragon) override;

private:
    struct StatInfo {
        Ref<Label> beforeText, afterText, gapText;
        FIELDS(StatInfo, beforeText, afterText, gapText);
    };

    Ref<Image> beforeStar, currentStar;
    // Filled by position, so the layout has to supply at least these four, in this order.
    std::vector<StatInfo> stats;  // attack, health, critical chance and damage

    FIELDS(CompGUIPopEvolutionResult, beforeStar, currentStar, stats);
};

/// What its awakening has.
class CompGUIPopAwakenResult : public CompGUIPop, public ISet<const DataCharacter*> {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::AwakenResult;

    // Expects the new awakening to be counted already, since the state before is taken as one
    // less.
    void Set(const DataCharacter* dragon) override;

private:
    Ref<Label> beforeAwakeText, afterAwakeText;
    Ref<Label> beforeAtkText, afterAtkText, gapAtkText;
    Ref<Label> beforeHpText, afterHpText, gapHpText;

    FIELDS(CompGUIPopAwakenResult, beforeAwakeText, afterAwakeText, beforeAtkText, afterAtkText, gapAtkText,
           beforeHpText, afterHpText, gapHpText);
};
