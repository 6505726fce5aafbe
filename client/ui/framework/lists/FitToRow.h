#pragma once

class CellList;
class GameObject;

/// Makes a window so wide that its one row of cells fits, between these two, and keeps what lies beside the row.
void FitToRow(GameObject& window, const CellList& row, float leastWidth, float mostWidth);
