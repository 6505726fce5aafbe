#pragma once

#include "engine/Component.h"

/// Keeps a second tap from what has come to lie under the finger since the first: because a screen has closed, rows
/// have moved, or a button now means something else. That takes no tap for half a second, and for longer where a price
/// in gems or real money stands on it. What is tapped again and again stays free, whatever numbers it counts.
class SecondTapGuard : public Component {
public:
    void OnLateFrame() override;

private:
    /// What a tap would do, as far as a player can tell.
    struct Offer {
        Ref<GameObject> object;  // that hears the tap; empty over the bare world
        size_t words = 0;        // on its button and in its row, without numbers
        bool isDear = false;

        bool IsThatOf(const Offer& other) const { return object == other.object && words == other.words; }
    };

    static Offer Read(const Ref<GameObject>& touched);
    Offer InFront() const;
    void FollowFinger();
    void Cover(bool isCovered);

    Ref<GameObject> cover;

    static constexpr int32_t kNone = -1;
    int32_t _finger = kNone;  // that is down on what it has pressed
    Vector2 _place;           // of the latest tap, in pixels
    Offer _tapped, _present;  // what he knows to lie there, and what does
    bool _isFollowed = false;
    double _tappedAt = 0, _changedAt = 0;  // real time

    FIELDS(SecondTapGuard, cover);
};
