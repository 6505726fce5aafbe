/*
 * Draws the state of two bingo boards and decides nothing about the game. On the clan's board the
 * owner sets the public fields of a cell and calls Refresh, which copies them into texts and state
 * groups; lines and their bonuses are switched through the board by kind and index. The dungeon's
 * line and the detail of a cell are reached through their templates, so they stay local to this
 * source.
 */
#include "client/reserve/screens/BingoBoards.h"

#include <algorithm>

#include "client/ui/framework/Parts.h"
#include "engine/values/Format.h"

COMPONENT(CompGUIGuildBingoCell);
COMPONENT(CompGUIGuildBingoLineBonus);
COMPONENT(CompGUIGuildBingoBoard);

// The clan's board

void CompGUIGuildBingoCell::Refresh() {
    // The name of the enum value is the name of the state in the template, so renaming one means
    // renaming the other.
    Apply(stateGroup, NameOf(stateType));
    // A factor of 1 changes nothing and is hidden; from 2 on it shows, as "x2".
    Show(multiplyGo, multiply > 1);
    Show(specialStageGo, isSpecialStage);
    Write(clearPhaseText, FormatValue(clearPhase));
    Write(multiplyText, "x" + FormatValue(multiply));
}

void CompGUIGuildBingoLineBonus::Refresh() {
    Apply(stateGroup, NameOf(stateType));
    Write(scoreText, FormatValue(score));
}

int32_t CompGUIGuildBingoBoard::GetIndex(const Ref<CompGUIGuildBingoCell>& cell) const {
    // Compares references, not contents: two cells that look the same are still told apart.
    const auto found = std::ranges::find(cellArray, cell);
    return found != cellArray.end() ? int32_t(found - cellArray.begin()) : -1;
}

void CompGUIGuildBingoBoard::SetActiveBingoLine(BingoLineType type, int32_t index, bool isActive) {
    // Length is no direction but the end mark of the enum, so there is no line to switch.
    if (type == BingoLineType::Length) return;
    const auto& lines = type == BingoLineType::Vertical ? verticalLineArray : horizontalLineArray;
    // at() throws for an index outside the board. A negative one becomes a huge size_t and throws
    // as well.
    lines.at(size_t(index))->Apply(isActive ? "Bingo" : "None");
}

void CompGUIGuildBingoBoard::SetActiveBingoLineBonus(BingoLineType type, int32_t index, bool isActive) {
    if (type == BingoLineType::Length) return;
    const auto& bonuses = type == BingoLineType::Vertical ? verticalBonusArray : horizontalBonusArray;
    // The bonus keeps its state in a field, so it must be refreshed after the change; a later
    // OnEnable then draws the same state again.
    CompGUIGuildBingoLineBonus& bonus = *bonuses.at(size_t(index));
    bonus.stateType =
        isActive ? CompGUIGuildBingoLineBonus::StateType::Bingo : CompGUIGuildBingoLineBonus::StateType::None;
    bonus.Refresh();
}

namespace {

/// What the chosen cell has brought so far.
class CompGUIGuildBingoCellDetail : public Component {
public:
    void OnEnable() override { Refresh(); }
    void Refresh() {
        Write(stateNameText, stateName);
        Write(nickNameText, nickname);
        Write(clearPhaseText, FormatValue(clearPhase));
        // The score is the product that the next line spells out: 3 phases at a factor of 2 give
        // "6" and "(3x2)".
        Write(getScoreText, FormatValue(clearPhase * multiply));
        Write(getScoreCalcText, Format("({0}x{1})", {clearPhase, multiply}));
    }

private:
    Ref<Label> stateNameText, nickNameText, clearPhaseText, getScoreText, getScoreCalcText;
    std::string stateName = "StateName", nickname = "Nickname";
    int32_t clearPhase = 3, multiply = 2;

    FIELDS(CompGUIGuildBingoCellDetail, stateNameText, nickNameText, clearPhaseText, getScoreText, getScoreCalcText,
           stateName, nickname, clearPhase, multiply);
};
COMPONENT(CompGUIGuildBingoCellDetail);

/// A line of the dungeon's board, which lights up when it is full.
struct CompGUIBingoDungeonLine : Component {
    // Switches the whole object on or off, so an unlit line is not drawn at all, unlike the clan's
    // lines, which change their state.
    void ActiveBingoLine(bool isActive) { Object().SetActive(isActive); }

    BingoLineType bingoLineType = {};
    int32_t lineIndex = 0;
    FIELDS(CompGUIBingoDungeonLine, bingoLineType, lineIndex);
    ACTIONS(CompGUIBingoDungeonLine, ActiveBingoLine);
};
COMPONENT(CompGUIBingoDungeonLine);

}  // namespace
