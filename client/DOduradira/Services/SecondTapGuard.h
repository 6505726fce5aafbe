#pragma once

#include "engine/Component.h"
#include "engine/input/Touchables.h"
#include "engine/math/Rect.h"

/// Lies over all screens, and lets no hasty tap buy or give up anything: a button that comes, moves or gets other words
/// after a touch takes no tap until the player can have seen it. Each part answers to a tap that was not meant so:
/// - near the finger, any button: a popup has closed over it, or a shelf has risen beside the button that opens it;
/// - its words and those of its row: rows have moved up, or it now means something else. Numbers may count on;
/// - a new window: a second question has its "yes" where the first had it;
/// - dear prices anywhere: he meant the neighbour, but the shop's cards have moved up;
/// - a dear price under the finger, until he has stopped tapping: it has taken the place of a free gift;
/// - a dear price that is being paid: he taps on to hurry that purchase, not to make another.
///
/// What he has pressed himself is free at once when it comes back, as the lever does between two spins of a lesson.
class SecondTapGuard : public Component, public TouchSieve {
public:
    void OnEnable() override;
    bool LetsThrough(Vector2 place) const override;
    void OnPointerDown(const Pointer& pointer) override;
    void OnLateFrame() override;

private:
    /// A button as a player knows it.
    struct Offer {
        std::string look;  // its name, and the words on it and in its row, without numbers
        Rect place;        // in pixels
        bool isDear;
        double freeAt = 0;  // real time

        bool IsThatOf(const Offer& other) const;
    };

    void ForgetAll();
    std::vector<Offer> OffersOnScreen() const;
    bool IsUnderFinger(const Rect& place) const;
    bool IsPressed(const Offer& offer) const;
    double PauseBefore(const Offer& offer) const;
    bool FollowFinger();

    std::vector<Offer> _offers;  // that he may tap in haste; empty when his latest tap is long ago
    std::optional<Offer> _pressed;
    Vector2 _finger;         // where it has last been pressed, in pixels
    double _hastyUntil = 0;  // real time

    FIELDS(SecondTapGuard);
};
