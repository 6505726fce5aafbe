#pragma once

#include "engine/objects/GameObject.h"

namespace PositionOrder {

// Which of the objects keeps its place.
enum class LineAnchor { Start, Center, End, Custom };
enum class TableAnchor {
    TopLeft,
    TopMiddle,
    TopRight,
    MiddleLeft,
    Center,
    MiddleRight,
    BottomLeft,
    BottomMiddle,
    BottomRight,
    Custom
};
enum class CubeAnchor { Up, Forward, Left, Center, Right, Back, Down, Custom };

/// The plane of a table: the axis of its columns, then that of its rows.
enum class Axis2D { XY, XZ, ZY };

/// Lays objects out in the world around one of them. Rows are filled from left to right; later rows lie lower, or in a
/// cube nearer, and its later layers lower. With too few of anything, or an anchor at which no object is, it logs that
/// and moves nothing.
class PositionOrderer {
public:
    enum class WarningRequest { TransformOnly, Column, ColumnAndRow };
    static constexpr int32_t MIN_COUNT = 2;

    float Distance_X = 0, Distance_Y = 0, Distance_Z = 0;
    std::vector<Ref<GameObject>> Transforms;

    void ApplyLineOrder(LineAnchor anchor, int32_t customIndex = 0) const;
    void ApplyTableOrder(TableAnchor anchor, Axis2D axis, int32_t col, int32_t customIndex = 0) const;
    void ApplyCubeOrder(CubeAnchor anchor, int32_t col, int32_t row, int32_t customIndex = 0) const;

    bool IsCountSafe(WarningRequest warning, int32_t col = 0, int32_t row = 0) const;
    /// None, and an error in the log, when there is no such object.
    std::optional<int32_t> TrySetCustomIndex(int32_t customIndex) const;

    // -1 for Custom.
    int32_t GetStandardIndexFromLineAnchor(LineAnchor anchor) const;
    int32_t GetStandardIndexFromTableAnchor(TableAnchor anchor, int32_t col) const;
    int32_t GetStandardIndexFromCubeAnchor(CubeAnchor anchor, int32_t col, int32_t row) const;

    /// The way across so many columns and rows of a table.
    void SetDistanceByAxis2D(Vector3& vector, Axis2D axis, float col, float row) const;

private:
    int32_t Count() const { return int32_t(Transforms.size()); }
    /// `placeOf` gives an index its place, from any origin.
    template <class PlaceOf> void PlaceAround(int32_t anchorIndex, PlaceOf placeOf) const;
    Vector3 Spaced(int32_t x, int32_t y, int32_t z) const;
};

}  // namespace PositionOrder
