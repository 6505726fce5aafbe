#pragma once

#include "engine/math/Vector.h"

class Stack;

/// For a grid that shows few cards large. A scale would blur them.
void SetCards(Stack& board, int32_t columns, Vector2 size);
