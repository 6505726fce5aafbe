/*
 * Arranges a list of objects as a line, a table or a cube around one object that stays where it
 * is. Each Apply method checks the counts, turns its anchor into an index and hands PlaceAround a
 * function that gives an index its place. The count check has to come first, because the table and
 * cube formulas divide by the column and row counts.
 */
#include "client/reserve/util/PositionOrderer.h"

#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "engine/base/Log.h"

namespace PositionOrder {
namespace {

bool IsEnough(int32_t count, std::string_view warning) {
    if (count < PositionOrderer::MIN_COUNT) Log::Warning(warning);
    return count >= PositionOrderer::MIN_COUNT;
}

// Divides rounding up, so that a partly filled last group still counts: 7 objects in rows of 3
// need (7 + 2) / 3 = 3 rows.
int32_t GroupsNeeded(int32_t count, int32_t each) { return (count + each - 1) / each; }

}  // namespace

template <class PlaceOf> void PositionOrderer::PlaceAround(int32_t anchorIndex, PlaceOf placeOf) const {
    if (!TrySetCustomIndex(anchorIndex)) return;
    // Copied before the loop, which then shifts each object by the difference of two places. With
    // a spacing of 2 and anchor 1 at x = 10, object 0 goes to 8 and object 2 to 12, while the
    // anchor itself gets a difference of 0.
    const Vector3 origin = Transforms[anchorIndex]->Position();
    for (int32_t i = 0; i < Count(); ++i) Transforms[i]->SetPosition(origin + (placeOf(i) - placeOf(anchorIndex)));
}

Vector3 PositionOrderer::Spaced(int32_t x, int32_t y, int32_t z) const {
    return {Distance_X * float(x), Distance_Y * float(y), Distance_Z * float(z)};
}

void PositionOrderer::ApplyLineOrder(LineAnchor anchor, int32_t customIndex) const {
    if (!IsCountSafe(WarningRequest::TransformOnly)) return;
    const int32_t anchorIndex = anchor == LineAnchor::Custom ? customIndex : GetStandardIndexFromLineAnchor(anchor);
    PlaceAround(anchorIndex, [&](int32_t i) { return Spaced(i, i, i); });
}

void PositionOrderer::ApplyTableOrder(TableAnchor anchor, Axis2D axis, int32_t col, int32_t customIndex) const {
    if (!IsCountSafe(WarningRequest::Column, col)) return;
    const int32_t anchorIndex =
        anchor == TableAnchor::Custom ? customIndex : GetStandardIndexFromTableAnchor(anchor, col);
    PlaceAround(anchorIndex, [&](int32_t i) {
        const int32_t column = i % col, row = i / col;
        Vector3 place;
        // The row goes in negative: with 3 columns, index 7 is column 1 of row 2 and is passed as
        // (1, -2).
        SetDistanceByAxis2D(place, axis, float(column), float(-row));
        return place;
    });
}

void PositionOrderer::ApplyCubeOrder(CubeAnchor anchor, int32_t col, int32_t row, int32_t customIndex) const {
    if (!IsCountSafe(WarningRequest::ColumnAndRow, col, row)) return;
    const int32_t anchorIndex =
        anchor == CubeAnchor::Custom ? customIndex : GetStandardIndexFromCubeAnchor(anchor, col, row);
    // Layers run along negative y and rows along negative z. With 3 columns and 3 rows, index 14
    // is column 2, layer 1, row 1, which gives (2, -1, -1) steps.
    PlaceAround(anchorIndex, [&](int32_t i) { return Spaced(i % col, -(i / col / row), -(i / col % row)); });
}

bool PositionOrderer::IsCountSafe(WarningRequest warning, int32_t col, int32_t row) const {
    return IsEnough(Count(), "Transform count in list is too small.") &&
           (warning == WarningRequest::TransformOnly || IsEnough(col, "Column count is too small.")) &&
           (warning != WarningRequest::ColumnAndRow || IsEnough(row, "Row count is too small."));
}

std::optional<int32_t> PositionOrderer::TrySetCustomIndex(int32_t customIndex) const {
    if (CheckIndex(Transforms, customIndex)) return customIndex;
    Log::Error("Custom index out of range: " + std::to_string(customIndex));
    return std::nullopt;
}

int32_t PositionOrderer::GetStandardIndexFromLineAnchor(LineAnchor anchor) const {
    switch (anchor) {
        case LineAnchor::Start: return 0;
        case LineAnchor::Center: return Count() / 2;
        case LineAnchor::End: return Count() - 1;
        default: return -1;
    }
}

int32_t PositionOrderer::GetStandardIndexFromTableAnchor(TableAnchor anchor, int32_t col) const {
    const int32_t rows = GroupsNeeded(Count(), col);
    // The last row may be partly filled. With 7 objects in 3 columns it starts at 6, so
    // BottomMiddle gives 7, which PlaceAround rejects, whereas BottomRight is the last object
    // wherever its row ends.
    const int32_t middleRow = col * (rows / 2), bottomRow = col * (rows - 1);
    switch (anchor) {
        case TableAnchor::TopLeft: return 0;
        case TableAnchor::TopMiddle: return col / 2;
        case TableAnchor::TopRight: return col - 1;
        case TableAnchor::MiddleLeft: return middleRow;
        case TableAnchor::Center: return Count() / 2;
        case TableAnchor::MiddleRight: return middleRow + col - 1;
        case TableAnchor::BottomLeft: return bottomRow;
        case TableAnchor::BottomMiddle: return bottomRow + col / 2;
        case TableAnchor::BottomRight: return Count() - 1;
        default: return -1;
    }
}

int32_t PositionOrderer::GetStandardIndexFromCubeAnchor(CubeAnchor anchor, int32_t col, int32_t row) const {
    const int32_t layerSize = col * row;
    // In a full cube of 3 by 3 by 3 a layer holds 9, and the middle one starts at 9 * (3 / 2) = 9.
    // Up is then 4, Forward 10, Left 12, Center 13, Right 14, Back 16 and Down 22.
    const int32_t middleLayer = layerSize * (GroupsNeeded(Count(), layerSize) / 2);
    switch (anchor) {
        case CubeAnchor::Up: return layerSize / 2;
        case CubeAnchor::Forward: return middleLayer + col / 2;
        case CubeAnchor::Left: return middleLayer + col * (row / 2);
        case CubeAnchor::Center: return Count() / 2;
        case CubeAnchor::Right: return middleLayer + col * (row / 2) + col - 1;
        case CubeAnchor::Back: return middleLayer + layerSize - 1 - col / 2;
        case CubeAnchor::Down: return Count() - 1 - layerSize / 2;
        default: return -1;
    }
}

// Overwrites the whole vector, with 0 on the axis that the plane lacks.
void PositionOrderer::SetDistanceByAxis2D(Vector3& vector, Axis2D axis, float col, float row) const {
    switch (axis) {
        case Axis2D::XY: vector = {Distance_X * col, Distance_Y * row, 0}; break;
        case Axis2D::XZ: vector = {Distance_X * col, 0, Distance_Z * row}; break;
        case Axis2D::ZY: vector = {0, Distance_Y * row, Distance_Z * col}; break;
    }
}

}  // namespace PositionOrder
