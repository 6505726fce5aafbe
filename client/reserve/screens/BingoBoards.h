#pragma once

#include "client/DOduradira/SharedWithServer/Define/EventTypes.h"
#include "engine/Component.h"

class CompGUIStateGroup;
class Label;

// Views of two bingo boards. Their owners say what is in which state.

/// A stage that clan members win again and again.
class CompGUIGuildBingoCell : public Component {
public:
    enum class StateType { None, Challengeable, Challenging, Check, Bingo };

    StateType stateType = {};
    int32_t clearPhase = 0, multiply = 1;
    bool isSpecialStage = false;

    void Refresh();
    void OnEnable() override { Refresh(); }

private:
    Ref<CompGUIStateGroup> stateGroup;
    Ref<GameObject> multiplyGo, specialStageGo;
    Ref<Label> clearPhaseText, multiplyText;

    FIELDS(CompGUIGuildBingoCell, stateGroup, multiplyGo, specialStageGo, clearPhaseText, multiplyText, stateType,
           clearPhase, multiply, isSpecialStage);
};
NAMES(CompGUIGuildBingoCell::StateType, None, Challengeable, Challenging, Check, Bingo);

/// What a full line adds.
class CompGUIGuildBingoLineBonus : public Component {
public:
    enum class StateType { None, Bingo };

    StateType stateType = {};
    int32_t score = 10;

    void Refresh();
    void OnEnable() override { Refresh(); }

private:
    Ref<CompGUIStateGroup> stateGroup;
    Ref<Label> scoreText;

    FIELDS(CompGUIGuildBingoLineBonus, stateGroup, scoreText, score, stateType);
};
NAMES(CompGUIGuildBingoLineBonus::StateType, None, Bingo);

class CompGUIGuildBingoBoard : public Component {
public:
    /// -1 for one of another board.
    int32_t GetIndex(const Ref<CompGUIGuildBingoCell>& cell) const;
    // The index must be one of the board's lines.
    void SetActiveBingoLine(BingoLineType type, int32_t index, bool isActive);
    void SetActiveBingoLineBonus(BingoLineType type, int32_t index, bool isActive);

private:
    std::vector<Ref<CompGUIGuildBingoCell>> cellArray;
    std::vector<Ref<CompGUIStateGroup>> horizontalLineArray, verticalLineArray;
    std::vector<Ref<CompGUIGuildBingoLineBonus>> horizontalBonusArray, verticalBonusArray;

    FIELDS(CompGUIGuildBingoBoard, cellArray, horizontalLineArray, verticalLineArray, horizontalBonusArray,
           verticalBonusArray);
};
