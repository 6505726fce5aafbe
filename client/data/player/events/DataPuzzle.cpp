/*
 * Finds lines and possible swaps on the board by laying small patterns over an array of block
 * types. Get_BlockType_ToIntArray makes that array from the blocks, and Check_Pattern tests one
 * pattern at one place. Check_CanMatch uses it for finished lines, and Check_CanMatch_NextTurn for
 * lines that are one swap away. Positions, rows and columns all rest on rowCount and columnCount,
 * so an array of types must have exactly TotalBlockCount entries. Apply_Run only notes a move, and
 * whoever rearranges dataPuzzleBlock_Array must have the blocks renumbered afterwards.
 */
#include "client/data/player/events/DataPuzzle.h"

#include <algorithm>

#include "client/data/player/PlayerData.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"

namespace {

using Pattern = std::initializer_list<int32_t>;

// clang-format off
constexpr std::initializer_list<Pattern> kBlockPattern_Line3 = {
    {1, 1, 1, -1},
    {1, -1,  1, -1,  1, -1},
};

// Every way in which one swap completes a line of three: two kInLine cells, the gap as kTarget,
// and the kMover beside it. {1, 1, 2, 3, -1} fits the types 5 5 7 5, where swapping the last two
// gives 5 5 5 7. Each pattern has exactly one kTarget and one kMover, on which
// Check_CanMatch_NextTurn relies. At one start the earlier pattern wins.
constexpr std::initializer_list<Pattern> kBlockPattern_2and1 = {
    {1, 1, 2, 3, -1},
    {3, 2, 1, 1, -1},
    {1, -1,  1, -1,  2, -1,  3, -1},
    {3, -1,  2, -1,  1, -1,  1, -1},
    {1, 2, 1, -1,  0, 3, 0, -1},
    {0, 3, 0, -1,  1, 2, 1, -1},
    {1, 1, 2, -1,  0, 0, 3, -1},
    {0, 0, 3, -1,  1, 1, 2, -1},
    {3, 0, 0, -1,  2, 1, 1, -1},
    {2, 1, 1, -1,  3, 0, 0, -1},
    {1, 0, -1,  2, 3, -1,  1, 0, -1},
    {0, 1, -1,  3, 2, -1,  0, 1, -1},
    {1, 0, -1,  1, 0, -1,  2, 3, -1},
    {0, 1, -1,  0, 1, -1,  3, 2, -1},
    {2, 3, -1,  1, 0, -1,  1, 0, -1},
    {3, 2, -1,  0, 1, -1,  0, 1, -1},
};
// clang-format on

size_t Index(int32_t position) { return size_t(position); }

}  // namespace

// Defined here because the vector of turns needs DataPuzzleTurn complete, and the header defines
// that only after this class. Such a board has no cells and no player until it is filled.
DataPuzzle::DataPuzzle() = default;

// TotalBlockCount already reads rowCount and columnCount in this list, so the class must go on
// declaring those two before totalCreatedCount and dataPuzzleBlock_Array.
DataPuzzle::DataPuzzle(const PlayerData& player, int32_t rows, int32_t columns, int32_t blockTypes,
                       int32_t boardSeedOffset)
    : blockTypeCount(blockTypes),
      rowCount(rows),
      columnCount(columns),
      totalCreatedCount(TotalBlockCount()),
      dataPuzzleBlock_Array(Index(TotalBlockCount())),
      seedOffset(boardSeedOffset),
      playerData(&player) {}

DataPuzzle::~DataPuzzle() = default;

int32_t DataPuzzle::PlayerSeedOffset() const {
    // Added in 64 bits, because an overflow of the 32-bit sum would be undefined.
    return int32_t(int64_t{playerData->createdSeed} + seedOffset);  // a seed may wrap
}

// The method hides the class of the same name, hence the leading colons.
const SubPlayerData_Asset& DataPuzzle::SubPlayerData_Asset() const { return playerData->Get<::SubPlayerData_Asset>(); }

DataPuzzle::DataPuzzlePositionResultInfo DataPuzzle::Get_XY_ByPositionIndex(int32_t position) const {
    if (position < 0 || position >= TotalBlockCount()) return {};
    // With 8 columns, position 19 is x 3, y 2.
    return {true, position % columnCount, position / columnCount};
}

DataPuzzle::DataPuzzlePositionIndexInfo DataPuzzle::Get_PositionIndex_ByXY(int32_t x, int32_t y) const {
    // Each coordinate is tested by itself: with 8 columns, x 8 and y 0 would otherwise pass as
    // position 8, the start of the next row.
    if (x < 0 || x >= columnCount || y < 0 || y >= rowCount) return {};
    return {true, x + y * columnCount};
}

std::vector<int32_t> DataPuzzle::Get_BlockType_ToIntArray(const Blocks& blocks) {
    std::vector<int32_t> types;
    // Empty cells get an entry too, so that an index stays a position.
    for (const auto& block : blocks) types.push_back(block ? block->blockType : kEmpty);
    return types;
}

DataPuzzle::Blocks DataPuzzle::Get_Cloned_DataPuzzleBlock_Array() const {
    Blocks clones;
    for (const auto& block : dataPuzzleBlock_Array) clones.push_back(block ? block->Clone() : block);
    return clones;
}

DataPuzzle::CheckPatternResultInfo DataPuzzle::Check_Pattern(int32_t start, Numbers types, Numbers pattern,
                                                             Numbers skip) const {
    // The width is the number of marks before the first kRowEnd, and the height the number of
    // kRowEnd marks, so the last row needs its end mark as well.
    const auto width = int32_t(std::ranges::find(pattern, kRowEnd) - pattern.begin());
    const auto [isValid, x, y] = Get_XY_ByPositionIndex(start);
    // This test keeps the cursor on the board for the whole loop. It also stops a line from
    // running on into the next row: at x 6 of 8 columns only 2 cells are left for a width of 3.
    if (!isValid || columnCount - x < width || rowCount - y < std::ranges::count(pattern, kRowEnd)) return {};

    CheckPatternResultInfo result{.isMatchedPattern = true, .result_MatchedArray = std::vector(types.size(), kEmpty)};
    int32_t cursor = start;
    for (const int32_t mark : pattern) {
        if (mark == kRowEnd) {
            // Goes from behind the row's last cell to the first cell of the next row: from start
            // 10 with width 3 and 8 columns, 13 + 5 = 18.
            cursor += columnCount - width;
            continue;
        }
        // A given list replaces the default, so it must name kAny itself if those cells are to be
        // skipped.
        if (const bool isSkipped = skip.empty() ? mark == kAny : std::ranges::count(skip, mark) > 0; !isSkipped) {
            const int32_t type = types[Index(cursor)];
            // The first compared cell sets the type that all later ones must have; an empty cell
            // fails at once.
            if (type == kEmpty || (result.blockType != kEmpty && type != result.blockType)) return {};
            result.blockType = result.result_MatchedArray[Index(cursor)] = type;
            result.result_MatchedPositionIndex_List.push_back(cursor);
        }
        // Skipped cells are listed too, which is how the target of a swap is found.
        result.result_SpecialPattern_PositionIndex_Dic[mark].push_back(cursor++);
    }
    return result;
}

DataPuzzle::CheckCanMatchResultInfo DataPuzzle::Check_CanMatch(Numbers types) const {
    CheckCanMatchResultInfo lines{.resultMatchedArray = std::vector(types.size(), kEmpty)};
    // The search goes on after a hit, so overlapping lines join: four in a row from position 0
    // match at starts 0 and 1, and all four cells are marked.
    for (int32_t start = 0; start < TotalBlockCount(); ++start) {
        for (const Pattern pattern : kBlockPattern_Line3) {
            const CheckPatternResultInfo line = Check_Pattern(start, types, pattern);
            if (line.isMatchedPattern)
                lines = {true, MergeIntArray(std::move(lines.resultMatchedArray), line.result_MatchedArray)};
        }
    }
    return lines;
}

DataPuzzle::CheckCanMatchResultInfo DataPuzzle::Check_ValidMove(int32_t from, int32_t to) const {
    std::vector<int32_t> types = Get_BlockType_ToIntArray(dataPuzzleBlock_Array);
    if (!Get_XY_ByPositionIndex(from).isValid || !Get_XY_ByPositionIndex(to).isValid)
        return {.resultMatchedArray = std::vector(types.size(), kEmpty)};
    // Swaps only in the copy. The whole board is then searched, so a line that stood there before
    // counts as well.
    std::swap(types[Index(from)], types[Index(to)]);
    return Check_CanMatch(types);
}

DataPuzzle::CheckCanMatchNextTurnInfo DataPuzzle::Check_CanMatch_NextTurn(Numbers types) const {
    // The block on the target moves away, so its type does not matter; the mover is still compared
    // with the line.
    constexpr int32_t kSkipped[] = {kAny, kTarget};
    for (int32_t start = TotalBlockCount() - 1; start >= 0; --start) {
        for (const Pattern pattern : kBlockPattern_2and1) {
            const CheckPatternResultInfo match = Check_Pattern(start, types, pattern, kSkipped);
            if (!match.isMatchedPattern) continue;
            const int32_t from = match.result_SpecialPattern_PositionIndex_Dic.At(kMover).front();
            const int32_t to = match.result_SpecialPattern_PositionIndex_Dic.At(kTarget).front();
            return {true, from, to, DirectionOf(from, to)};
        }
    }
    return {};
}

DataPuzzle::MoveDirectionType DataPuzzle::DirectionOf(int32_t from, int32_t to) const {
    // Expects neighbours, as the patterns give them: with 8 columns, 19 to 18 is left, 19 to 20
    // right and 19 to 27 down. Whatever remains is taken as up.
    if (from == to + 1) return MoveDirectionType::LEFT;
    if (from + 1 == to) return MoveDirectionType::RIGHT;
    return from + columnCount == to ? MoveDirectionType::DOWN : MoveDirectionType::UP;
}

DataPuzzle::HintResultInfo DataPuzzle::Get_Hint() const {
    if (!dataPuzzleTurn_List.empty()) {
        const DataPuzzleTurn& turn = dataPuzzleTurn_List.back();
        return {turn.movingHint_PositionIndex_From, turn.movingHint_PositionIndex_To,
                turn.movingHint_MoveDirectionType};
    }
    // If no swap exists, both positions are 0; a real swap has two different ones.
    const CheckCanMatchNextTurnInfo swap = Check_CanMatch_NextTurn(Get_BlockType_ToIntArray(dataPuzzleBlock_Array));
    return {swap.fromIndex, swap.toIndex, swap.moveDirectionType};
}

DataPuzzle::CheckCanMatchNextTurnInfo DataPuzzle::ShuffleData() {
    // The caller has already moved the blocks. The result's canMatchNextTurn tells whether the new
    // order can be played.
    Apply_Refresh_BlockPositionIndex();
    return Check_CanMatch_NextTurn(Get_BlockType_ToIntArray(dataPuzzleBlock_Array));
}

void DataPuzzle::Apply_Refresh_BlockPositionIndex() {
    for (int32_t position = 0; position < TotalBlockCount(); ++position) {
        // A block carries its own position, which is out of date once it stands elsewhere in the
        // array.
        if (auto& block = dataPuzzleBlock_Array[Index(position)]) block->positionIndex = position;
    }
}

const DataPuzzleTurn& DataPuzzle::Apply_Run(int32_t from, int32_t to) {
    // Both reads come before anything is written: at() throws for a position outside the board, a
    // negative one included, and value() for an empty cell.
    const int32_t fromType = dataPuzzleBlock_Array.at(Index(from)).value().blockType;
    const int32_t toType = dataPuzzleBlock_Array.at(Index(to)).value().blockType;
    // The serial number starts from -1, so the first turn gets 0. The returned reference serves
    // until the next Apply_Run replaces the turn.
    dataPuzzleTurn_List = {{.dataPuzzle = this,
                            .serialNumber = ++lastTurnSerialNumber,
                            .userInput_PositionIndex_From = from,
                            .userInput_PositionIndex_To = to,
                            .userInput_BlockType_From = fromType,
                            .userInput_BlockType_To = toType,
                            .matchGroupCount = 1,
                            .totalExplosionCount = {std::vector<int32_t>(Index(blockTypeCount))}}};
    return dataPuzzleTurn_List.back();
}

std::vector<int32_t> DataPuzzle::MergeIntArray(std::vector<int32_t> base, Numbers other) {
    for (size_t i = 0; i < std::min(base.size(), other.size()); ++i) {
        // The base wins where both have a value: 5 - - with 7 7 - gives 5 7 -.
        if (base[i] == kEmpty) base[i] = other[i];
    }
    return base;
}

std::string DataPuzzle::Get_IntArrayToString(Numbers values) {
    std::string text;
    for (size_t i = 0; i < values.size(); ++i) {
        // Also true for the first value, so the text starts on a line of its own.
        if (i % 8 == 0) text += '\n';
        text += values[i] == kEmpty ? "-" : std::to_string(values[i]);
    }
    return text;
}
