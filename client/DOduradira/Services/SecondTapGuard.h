#pragma once

#include "engine/canvas/Widget.h"
#include "engine/input/Touchables.h"
#include "engine/math/Rect.h"

/// Marks the price on a button for the guard below, if that is spent only on purpose: gold isn't.
class Price : public Component {
    FIELDS(Price);
};

/// Lies over all screens, and lets no hasty tap buy or give up anything. A tap counts when the player can have seen
/// what he taps: when his finger comes down, the button must have been there for a moment, at that place and with its
/// words. A price that has come under his finger also waits until he pauses, but never longer than two seconds.
///
/// That is asked of what lies around his last tap, and of each price. What he has pressed himself is free at once when
/// it comes back, as a lever is. Only a price isn't: he may have tapped on for its answer.
class SecondTapGuard : public TouchArea, public TouchSieve {
public:
    void OnEnable() override;
    bool LetsThrough(Vector2 place) const override;
    void OnLateFrame() override;

private:
    /// A button as a player knows it.
    struct Sight {
        Ref<GameObject> button;
        std::string look;  // its name, and the words on it and in its row, without numbers
        Rect place;        // in pixels, where it came; it may still grow
        bool isPrice;
        Vector2 finger;    // where he had tapped last then
        double since = 0;  // real time; 0: he knows it

        bool IsThatOf(const Sight& other) const;
    };

    void ForgetAll();
    bool IsHis(const Sight& sight) const { return _pressed && sight.IsThatOf(*_pressed); }
    bool IsHasty(const Sight& tapped, Vector2 place) const;
    bool FollowFinger();
    bool IsInFront(const GameObject& button, const Rect& place) const;
    std::vector<Sight> Look() const;

    std::vector<Sight> _sights;  // none when his latest tap is long ago
    std::optional<Sight> _pressed;
    bool _awaitsAnswer = false;               // to that, as far as all input is locked
    Vector2 _finger;                          // where he has tapped last, in pixels
    double _tappedAt = 0, _watchesUntil = 0;  // real time

    FIELDS(SecondTapGuard);
};
