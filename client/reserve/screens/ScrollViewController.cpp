/*
 * Turns horizontal scrolling off and derives vertical scrolling from the grid's current child
 * count, on enabling and on each Refresh.
 */
#include "client/reserve/screens/ScrollViewController.h"

#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Stack.h"

COMPONENT(ScrollViewController);

void ScrollViewController::UpdateScrollState() const {
    const int32_t cells = gridLayout->Object().ChildCount();
    scrollRect->isHorizontal = false;
    scrollRect->isVertical = cells != 1 && cells != gridLayout->columns;
}
