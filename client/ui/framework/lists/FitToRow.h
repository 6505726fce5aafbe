#pragma once

class CellList;
class GameObject;

/// Makes a window so wide that its one row of cells fits, between these two, and keeps what lies beside the row. A
/// single cell is as wide as the narrowest window has room.
void FitToRow(GameObject& window, CellList& row, float leastWidth, float mostWidth);
