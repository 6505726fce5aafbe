#pragma once

#include "engine/Component.h"

class ScrollView;
class Stack;

/// Holds a grid still while all its cells stand in one line, or there is only one.
class ScrollViewController : public Component {
public:
    void Refresh() { UpdateScrollState(); }
    void OnEnable() override { UpdateScrollState(); }

private:
    void UpdateScrollState() const;

    Ref<ScrollView> scrollRect;
    Ref<Stack> gridLayout;

    FIELDS(ScrollViewController, scrollRect, gridLayout);
};
