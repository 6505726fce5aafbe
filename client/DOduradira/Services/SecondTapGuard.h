#pragma once

#include "engine/Component.h"
#include "engine/math/Rect.h"

/// Keeps a second tap from what has come to lie under the finger since the first: because a screen has closed, rows
/// have moved, or a button now means something else. That takes no tap for half a second, and for longer where a price
/// in gems, in a shop's coins or in real money stands on it: there he must also have stopped tapping. What is tapped
/// again and again stays free, whatever numbers it counts.
///
/// The second tap may be meant for a neighbour. So each price that comes, moves or changes after a tap takes none for a
/// moment, wherever it is.
///
/// What he has pressed himself is no surprise when it comes back to its place, at its price. But once such a price is
/// being paid, the same again is another purchase: taps that were meant to hurry the first one don't make it.
class SecondTapGuard : public Component {
public:
    void OnLateFrame() override;

private:
    /// What a tap would do, as far as a player can tell.
    struct Offer {
        Ref<GameObject> object;  // that hears the tap; empty over the bare world
        size_t words = 0;        // on its button and in its row, without numbers
        size_t price = 0;        // all that stands on a button that spends something
        bool isDear = false;

        bool IsThatOf(const Offer& other) const { return object == other.object && words == other.words; }
    };

    /// A button that spends something.
    struct Price {
        Offer offer;
        Rect place;            // in pixels
        double changedAt = 0;  // real time; 0 for what was there before the tap

        bool IsThatOf(const Price& other) const;
    };

    void LearnIcons();
    bool IsDear(const GameObject& button) const;
    bool Spends(const GameObject& button) const;
    Offer Read(const Ref<GameObject>& touched) const;
    std::vector<Price> PricesOnScreen() const;
    Offer InFront() const;
    bool IsPressed(const Offer& offer) const;
    void FollowFinger();
    void GuardPlaceOfTap(double now);
    void GuardPrices(double now);
    void Cover(bool isCovered);
    void CoverPrices(double now);

    Ref<GameObject> cover;

    static constexpr int32_t kNone = -1;
    int32_t _finger = kNone;  // that is down on what it has pressed
    Vector2 _place;           // of the latest tap, in pixels
    Offer _pressed;           // by that tap; empty when its screen has closed since
    Offer _paid;              // what he pressed when input was held back, as it is for each purchase
    Offer _tapped, _present;  // what he knows to lie there, and what does
    bool _isFollowed = false;
    double _tappedAt = 0, _changedAt = 0, _swallowedAt = 0;  // real time
    std::optional<std::vector<Price>> _prices;               // while a tap is followed
    std::vector<Ref<GameObject>> _priceCovers;
    std::vector<std::string> _dearIcons, _goldIcon;  // as the tables had them at the latest tap

    FIELDS(SecondTapGuard, cover);
};
