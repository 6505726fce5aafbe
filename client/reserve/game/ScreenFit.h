#pragma once

#include "engine/Component.h"
#include "engine/math/Rect.h"

/// Keeps its rectangle where no notch or round corner hides it.
class JUI_CanvasSafeArea : public Component {
public:
    /// A new one that fills its parent.
    static Ref<JUI_CanvasSafeArea> Create(Ref<GameObject> parent);
    // What is lost at the edges, in canvas units
    static float MarginTop();
    static float MarginBottom();

    void OnAwake() override { Refresh(); }
    void OnFrame() override { Refresh(); }

private:
    Rect GetSafeArea() const;
    void Refresh();
    void ApplySafeArea(Rect area);

    bool _conformX = true, _conformY = true;  // follow it along this axis
    bool _logging = false;
    float _xMinOffset = 0, _xMaxOffset = 0;  // it may go so far beyond, in canvas units
    Rect _lastSafeArea;
    Vector2 _lastScreenSize;

    FIELDS(JUI_CanvasSafeArea, _conformX, _conformY, _logging, _xMinOffset, _xMaxOffset);
};

/// Keeps the form of what it holds, in the middle of its canvas.
class LetterBoxGUI : public Component {
public:
    void OnStart() override { ApplyLayout(); }
    void OnFrame() override;

private:
    Vector2 GetCanvasSize() const;
    void ApplyLayout();

    Ref<GameObject> contentRoot;
    float targetAspect = 16.f / 9;
    Vector2 _lastSize;

    FIELDS(LetterBoxGUI, contentRoot, targetAspect);
};
