#pragma once

#include <span>

#include "engine/base/Names.h"
#include "engine/values/OrderedMap.h"

class Asset;
class PlayerData;
class SubPlayerData_Asset;
struct DataPuzzleTurn;

struct DataPuzzleBlock {
    /// Without its reward.
    DataPuzzleBlock Clone() const { return {uid, blockType, positionIndex}; }

    int64_t uid = 0;
    int32_t blockType = 0;
    int32_t positionIndex = 0;
    std::shared_ptr<Asset> rewardAsset;
};

/// The board of the puzzle in which two neighbours are swapped so that three of a type line up. Its positions count row
/// by row from the top left. It answers questions and notes the last move; it never moves a block.
class DataPuzzle {
public:
    enum class MoveDirectionType { UP, DOWN, LEFT, RIGHT };

    static constexpr int32_t kEmpty = -1;  // the type of a cell without a block, which matches nothing

    /// A pattern is a list of these, in rows of equal width.
    enum Mark : int32_t {
        kRowEnd = -1,
        kAny,
        kInLine,
        kTarget,  // where a block moves to
        kMover,   // that block, which has the line's type
    };

    using Blocks = std::vector<std::optional<DataPuzzleBlock>>;  // by position
    using Numbers = std::span<const int32_t>;

    struct DataPuzzlePositionResultInfo {
        bool isValid = false;
        int32_t x = 0, y = 0;
    };
    struct DataPuzzlePositionIndexInfo {
        bool isValid = false;
        int32_t positionIndex = 0;
    };
    struct CheckPatternResultInfo {
        bool isMatchedPattern = false;
        int32_t blockType = kEmpty;
        std::vector<int32_t> result_MatchedArray;  // by position: the type where it was compared, else kEmpty
        std::vector<int32_t> result_MatchedPositionIndex_List;
        OrderedMap<int32_t, std::vector<int32_t>> result_SpecialPattern_PositionIndex_Dic;  // all cells, by mark
    };
    struct CheckCanMatchResultInfo {
        bool isExistMatch = false;
        std::vector<int32_t> resultMatchedArray;  // by position: the type where it stands in a line, else kEmpty
    };
    struct CheckCanMatchNextTurnInfo {
        bool canMatchNextTurn = false;
        int32_t fromIndex = 0, toIndex = 0;
        MoveDirectionType moveDirectionType = MoveDirectionType::UP;
    };
    struct HintResultInfo {
        int32_t from = 0, to = 0;
        MoveDirectionType moveDirectionType = MoveDirectionType::UP;
    };

    DataPuzzle();
    /// All cells are empty.
    DataPuzzle(const PlayerData& player, int32_t rows, int32_t columns, int32_t blockTypes, int32_t boardSeedOffset);
    DataPuzzle(const DataPuzzle&) = delete;  // its turn points to it
    ~DataPuzzle();
    void Contract_Data(const PlayerData& player) { playerData = &player; }

    int32_t TotalBlockCount() const { return rowCount * columnCount; }
    int32_t PlayerSeedOffset() const;
    const ::SubPlayerData_Asset& SubPlayerData_Asset() const;

    DataPuzzlePositionResultInfo Get_XY_ByPositionIndex(int32_t position) const;
    DataPuzzlePositionIndexInfo Get_PositionIndex_ByXY(int32_t x, int32_t y) const;
    static std::vector<int32_t> Get_BlockType_ToIntArray(const Blocks& blocks);
    Blocks Get_Cloned_DataPuzzleBlock_Array() const;

    // `types` has one for each position.

    /// Whether all cells under the pattern have one type, but those whose mark is skipped: without a list, kAny.
    CheckPatternResultInfo Check_Pattern(int32_t start, Numbers types, Numbers pattern, Numbers skip = {}) const;
    /// All lines of three.
    CheckCanMatchResultInfo Check_CanMatch(Numbers types) const;
    /// The lines that the board would have after this swap; none for a position outside it.
    CheckCanMatchResultInfo Check_ValidMove(int32_t from, int32_t to) const;
    /// The first swap that makes a line, searched from the bottom right.
    CheckCanMatchNextTurnInfo Check_CanMatch_NextTurn(Numbers types) const;
    /// Once there is a turn, that turn's.
    HintResultInfo Get_Hint() const;

    /// After the blocks were shuffled: renumbers them, and looks for a swap.
    CheckCanMatchNextTurnInfo ShuffleData();
    void Apply_Refresh_BlockPositionIndex();
    /// Takes the place of the turn before. Throws, and changes nothing, unless both cells hold a block.
    const DataPuzzleTurn& Apply_Run(int32_t from, int32_t to);

    /// `base`, with its empty places filled from the other.
    static std::vector<int32_t> MergeIntArray(std::vector<int32_t> base, Numbers other);
    /// For logs: eight to a line.
    static std::string Get_IntArrayToString(Numbers values);

    int32_t blockTypeCount = 0;
    int32_t rowCount = 0, columnCount = 0;
    int64_t lastTurnSerialNumber = -1;
    int64_t totalCreatedCount = 0;
    Blocks dataPuzzleBlock_Array;
    std::vector<DataPuzzleTurn> dataPuzzleTurn_List;  // only the latest
    int32_t seedOffset = 0;
    const PlayerData* playerData = nullptr;

private:
    MoveDirectionType DirectionOf(int32_t from, int32_t to) const;
};
NAMES(DataPuzzle::MoveDirectionType, UP, DOWN, LEFT, RIGHT);

/// One move of the player.
struct DataPuzzleTurn {
    enum class StartWithType { NormalMatch };
    struct CountByBlockType {
        std::vector<int32_t> countArray;
    };
    struct ExplosionBlockInfoInMatchGroup {
        int32_t currentMatchGroupIndex = 0;
        std::vector<DataPuzzleBlock> explosionDataPuzzleBlock_List;
    };

    void Contract_Data(const DataPuzzle& board) { dataPuzzle = &board; }

    const DataPuzzle* dataPuzzle = nullptr;
    int64_t serialNumber = 0;
    int32_t movingHint_PositionIndex_From = 0, movingHint_PositionIndex_To = 0;
    DataPuzzle::MoveDirectionType movingHint_MoveDirectionType = DataPuzzle::MoveDirectionType::UP;
    int32_t userInput_PositionIndex_From = 0, userInput_PositionIndex_To = 0;
    int32_t userInput_BlockType_From = 0, userInput_BlockType_To = 0;
    StartWithType startWith = StartWithType::NormalMatch;
    int32_t matchGroupCount = 0;
    CountByBlockType totalExplosionCount;
    std::vector<CountByBlockType> totalExplosionCount_ListByMatchGroup;
    std::vector<ExplosionBlockInfoInMatchGroup> explosionBlockInfo_ListByMatchGroup;
};
NAMES(DataPuzzleTurn::StartWithType, NormalMatch);
