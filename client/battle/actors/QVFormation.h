#pragma once

#include "engine/Component.h"

struct GridSize {
    int32_t x = 0, y = 0;  // places in a row, rows

    FIELDS(GridSize, x, y);
};

/// The places on which a party stands: its template's objects below this one or, where that has none, a grid.
class QVFormation : public Component {
public:
    GridSize gridSize;

    const std::vector<Ref<GameObject>>& Formations() const { return _formations; }
    /// Takes all objects below as they stand in the tree now.
    void Reflash();
    /// In place of what is below, one object for each place of the grid: "0", "1" … along z, and each row 1 further in
    /// x.
    void Create();

    void OnAwake() override;

private:
    std::vector<Ref<GameObject>> _formations;

    FIELDS(QVFormation, gridSize);
};
