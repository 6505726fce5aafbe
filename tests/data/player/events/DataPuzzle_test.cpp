/*
 * Checks how a puzzle board numbers its cells, finds lines, offers hints and records turns. Board
 * builds a grid from a small picture, the tests put questions to it, and Types turns its cells
 * back into plain numbers. One test compares the hint search with a trial of every swap between
 * neighbours.
 */
#include "client/data/player/events/DataPuzzle.h"

#include "tests/Game.h"

using testing::ElementsAre;
using testing::FieldsAre;
using enum DataPuzzle::MoveDirectionType;

namespace {

class Puzzle : public testing::Test {
protected:
    /// "12./345": two rows, and the third cell is empty.
    DataPuzzle& Board(std::string_view picture) {
        const auto rows = Split(picture, "/");
        board.emplace(*player, int32_t(rows.size()), int32_t(rows[0].size()), 10, 0);
        auto cell = board->dataPuzzleBlock_Array.begin();
        for (const char type : Join(rows, "")) {
            // An empty cell keeps its default, which Types reports as -1; the cursor moves on
            // regardless, so later cells keep their place.
            if (type != '.') *cell = DataPuzzleBlock{.blockType = type - '0'};
            ++cell;
        }
        return *board;
    }
    std::vector<int32_t> Types() const { return DataPuzzle::Get_BlockType_ToIntArray(board->dataPuzzleBlock_Array); }

    TestPlayer player;
    std::optional<DataPuzzle> board;
};

}  // namespace

TEST_F(Puzzle, PositionsCountRowByRow) {
    Board("...../.....");
    EXPECT_THAT(board->Get_XY_ByPositionIndex(7), FieldsAre(true, 2, 1));
    EXPECT_THAT(board->Get_PositionIndex_ByXY(2, 1), FieldsAre(true, 7));
    EXPECT_FALSE(board->Get_XY_ByPositionIndex(10).isValid || board->Get_XY_ByPositionIndex(-1).isValid);
    // Column 5 of row 0 would work out to index 5, a real cell in the next row, so x needs its own
    // range check.
    EXPECT_FALSE(board->Get_PositionIndex_ByXY(5, 0).isValid || board->Get_PositionIndex_ByXY(0, 2).isValid);
}

TEST_F(Puzzle, LinesMergeButNeverWrapAroundAnEdge) {
    // Cells 6 to 8 are all 1 and cells 10 to 12 all 3, but both runs cross a row's end and must
    // not count. The printed string breaks after eight cells, not after the board's four columns.
    Board("2222/0211/1233/3...");
    EXPECT_EQ(DataPuzzle::Get_IntArrayToString(board->Check_CanMatch(Types()).resultMatchedArray),
              "\n2222-2--\n-2------");
}

TEST_F(Puzzle, HintsTheLastSwapThatMakesALine) {
    EXPECT_THAT(Board("1101").Get_Hint(), FieldsAre(3, 2, LEFT));
    EXPECT_THAT(Board("1011").Get_Hint(), FieldsAre(0, 1, RIGHT));
    EXPECT_THAT(Board("314/121").Get_Hint(), FieldsAre(1, 4, DOWN));
    EXPECT_THAT(Board("112/341").Get_Hint(), FieldsAre(5, 2, UP));
    // Both rows offer a swap, 3 to 2 and 7 to 6; the later one wins.
    EXPECT_THAT(Board("1101/2232").Get_Hint(), FieldsAre(7, 6, LEFT));
    EXPECT_FALSE(Board("..../..../....").ShuffleData().canMatchNextTurn);
}

TEST_F(Puzzle, FindsASwapExactlyWhereTryingAllFindsOne) {
    for (const auto [rows, columns] : {std::pair(2, 4), {4, 2}}) {
        // Each set bit is a block of type 0; the other blocks are all different.
        for (int32_t bits = 0; bits < 256; ++bits) {
            board.emplace(*player, rows, columns, 9, 0);
            for (int32_t i = 0; i < 8; ++i)
                board->dataPuzzleBlock_Array[i] = DataPuzzleBlock{.blockType = bits >> i & 1 ? 0 : i + 1};
            if (board->Check_CanMatch(Types()).isExistMatch) continue;

            bool isPossible = false;
            for (int32_t i = 0; i < 8; ++i) {
                // From the last row the second index leaves the board, which must count as no
                // match.
                isPossible |= board->Check_ValidMove(i, i + columns).isExistMatch;
                isPossible |= (i + 1) % columns != 0 && board->Check_ValidMove(i, i + 1).isExistMatch;
            }
            const auto swap = board->ShuffleData();
            ASSERT_EQ(swap.canMatchNextTurn, isPossible) << bits;
            ASSERT_EQ(board->Check_ValidMove(swap.fromIndex, swap.toIndex).isExistMatch, isPossible) << bits;
        }
    }
}

TEST_F(Puzzle, KeepsOnlyTheLatestTurnAndMovesNothing) {
    Board("1101.").Apply_Run(0, 1);
    EXPECT_ANY_THROW(board->Apply_Run(3, 4));
    const DataPuzzleTurn& turn = board->Apply_Run(3, 2);
    EXPECT_THAT(std::tie(turn.serialNumber, turn.userInput_BlockType_From, turn.userInput_BlockType_To),
                FieldsAre(1, 1, 0));
    EXPECT_EQ(board->dataPuzzleTurn_List.size(), 1u);
    EXPECT_THAT(Types(), ElementsAre(1, 1, 0, 1, -1));
    // The cells still read 1101, yet no swap is hinted once a turn has been applied.
    EXPECT_THAT(board->Get_Hint(), FieldsAre(0, 0, UP));
}
