#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Staging.h"

namespace detail {

/// The one walk over a canvas: it draws, and notes what is left visible of all that can be touched.
class Painter {
public:
    Painter();

    void Paint(const Canvas& canvas) const;
    Pen PenFor(const GameObject& object, float alpha = 1) const;

private:
    /// What an object gets from those above it.
    struct Heritage {
        Rect clip;  // pixels, y down
        float alpha = 1;
        bool takesInput = true, isInteractable = true;
        bool isClipped = false;  // by more than the screen
        bool isGrey = false;

        void Add(const CanvasGroup& group);
    };

    /// What the components of one object amount to.
    struct Roles {
        bool draws = false, isTouchable = false;
        const Canvas* canvas = nullptr;
        const Staging* staging = nullptr;
        std::optional<Rect> touchedPart;
    };

    enum class Turn { Top, InPlace, Lifted };

    static Roles Survey(const GameObject& object, Heritage& heritage);
    void Visit(GameObject& object, Heritage heritage, Turn turn) const;
    void VisitStaged(GameObject& object, Heritage heritage, const Roles& roles) const;
    void VisitSeen(GameObject& object, Heritage heritage, const Roles& roles) const;
    void VisitChildren(const GameObject& object, const Heritage& heritage) const;
    void VisitCovers(const GameObject& closedMask, Heritage heritage) const;
    void VisitLifted(const GameObject& host, size_t first, const Heritage& heritage) const;
    void DrawComponent(Component& component, const Pen& pen, float alpha) const;
    std::optional<Rect> DrawComponents(const GameObject& object, const Pen& pen, float alpha) const;
    void DrawDrawable(Component& component, float alpha) const;
    void DrawOver(const GameObject& object, const Pen& pen) const;
    Vector2 ToPixels(Vector2 way) const { return {way.x * _pixelsPerUnit, -way.y * _pixelsPerUnit}; }

    Vector2 _screen;
    float _pixelsPerUnit;
};

}  // namespace detail
