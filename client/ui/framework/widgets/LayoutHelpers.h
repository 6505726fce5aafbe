#pragma once

#include "engine/objects/Component.h"

/// Keeps its object at another one of a canvas.
class CompGUIFollow : public Component {
public:
    Ref<GameObject> followTarget;

    /// Now, and not only at the end of the frame.
    void Set();

    void OnLateFrame() override { Set(); }

    FIELDS(CompGUIFollow, followTarget);
};

/// The handle by which the chat's lower edge is dragged. Distances are those of that edge from its anchors.
class CompGUIResizeByDrag : public Component {
public:
    Ref<GameObject> targetRt;
    float minY = 20, maxY = 740;
    float touchableY = 120;  // drawn down so far, the panel keeps touches from the battlefield

    void OnDragBegin(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnDragEnd(const Pointer&) override { EndDrag(); }
    void OnDisable() override { EndDrag(); }

private:
    void EndDrag();

    bool _isDragged = false;
    float _startPointerY = 0, _startBottom = 0;

    FIELDS(CompGUIResizeByDrag, targetRt, minY, maxY, touchableY);
};
