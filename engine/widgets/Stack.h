#pragma once

#include "engine/canvas/Arranger.h"
#include "engine/draw/Surfaces.h"
#include "engine/draw/TextStyle.h"

/// Puts its shown children one after another: in a column, a row or a grid. A label or a stack among them gets the
/// length that its content wants, and across all the room, as does a child without a size. Others keep their size.
/// Grounds are left alone.
class Stack : public Component, public Arranger {
public:
    bool isRow = false;
    int32_t columns = 0;      // above 0: a grid, whose columns share the width
    bool isCentered = false;  // a grid, all of which lies in the middle, and so does a line that isn't full
    bool growsUp = false;     // its first line is the lowest; not for a row
    float gap = 8;
    float padding = 0;
    Align align = Align::Center;  // of the children in the room that is left
    bool fitsContent = true;      // it is as long as its children; never beside a ScrollView
    bool fitsAcross = false;      // and as broad as the broadest of them

    /// What its children take with the padding, at this width, or at any for 0.
    Vector2 WantedSize(float width = 0) const;

    FIELDS(Stack, isRow, columns, isCentered, growsUp, gap, padding, align, fitsContent, fitsAcross);

protected:
    void Arrange() override;
    bool HasChanged() const override { return Fingerprint() != _fingerprint; }

private:
    Borders Margins() const;
    int32_t PerLine() const { return columns > 0 ? columns : 1; }
    bool RunsRight() const { return isRow && columns <= 0; }
    float ColumnWidth(float width) const;
    void FitContent();
    void ArrangeRow();
    void ArrangeLines();
    uint64_t Fingerprint() const;

    uint64_t _fingerprint = 0;
};
