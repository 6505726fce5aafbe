#pragma once

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

class Image;

/// The guide lines of a chart, as images below its object. Refresh after changing a field.
class GridLineRenderer : public Component {
public:
    void Draw(int32_t sectors) {
        sectorCount = sectors;
        Refresh();
    }

    int32_t sectorCount = 1;  // there is one line more, but none for 0
    int32_t lineWidth = 1;
    bool disableStartLine = false, disableEndLine = false;
    Color lineColor;

    std::span<const Ref<Image>> Lines() const { return lineList; }
    void Refresh();
    /// Destroys the lines at once.
    virtual void Clear();

    void OnAwake() override { Refresh(); }

protected:
    virtual void PlaceLine(GameObject& line, int32_t index) const = 0;

private:
    Ref<Image> NewLine() const;

    std::vector<Ref<Image>> lineList;  // described, so that a copy knows its own

    FIELDS(GridLineRenderer, sectorCount, lineWidth, disableStartLine, disableEndLine, lineColor, lineList);
};

/// Spreads them from one edge of its rectangle to the other, also when that changes.
class CompGUILinearGridLineRenderer : public GridLineRenderer {
public:
    enum class Axis { Horizontal, Vertical };

    Axis axis = Axis::Horizontal;  // along which they follow each other
    int32_t lineLengthOffset = 0;  // more than the rectangle has

    /// And has no sectors from then on.
    void Clear() override;

private:
    void PlaceLine(GameObject& line, int32_t index) const override;

    FIELDS(CompGUILinearGridLineRenderer, axis, lineLengthOffset);
};
NAMES(CompGUILinearGridLineRenderer::Axis, Horizontal, Vertical);
