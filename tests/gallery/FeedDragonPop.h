/*
 * Declares a widget that turns a pointer's place into one to five stars, and a window that shows a
 * feeding's cost, time and effect on hunger. The window refreshes its values when enabled, and
 * closing only deactivates it, so the hunger reached so far is kept.
 */
#pragma once

#include <algorithm>

#include "engine/Widgets.h"

/// Five stars; a tap or a drag sets them.
class StarRating : public Widget {
public:
    Event<int32_t> onChange;
    int32_t stars = 3;

    void OnPointerDown(const Pointer& pointer) override { OnDrag(pointer); }
    void OnDrag(const Pointer& pointer) override {
        // Each star takes 44: x = 100 gives 2 + 1 = 3. The clamp holds places beyond either end at
        // 1 or 5.
        stars = std::clamp(int32_t(PlaceOf(pointer).x / 44) + 1, 1, 5);
        onChange.Raise(stars);
    }
    void Draw(const Pen& pen) override {
        for (int32_t i = 0; i < 5; ++i) pen.Icon(i < stars ? "star" : "star_empty", {float(i) * 44, 0, 40, pen.size.y});
    }
    FIELDS(StarRating, onChange, stars);
};

/// Feeds berries to a dragon, and asks how they taste.
class FeedDragonPop : public Component {
public:
    void OnEnable() override { ShowMeal(); }

private:
    void ShowMeal();
    void OnClickFeed();
    void OnClickClose() { Object().SetActive(false); }

    Ref<Gauge> hungerGauge;
    Ref<Slider> berrySlider;
    Ref<Label> costText, timeText;
    Ref<StarRating> tasteRating;
    float _hunger = 80;

    FIELDS(FeedDragonPop, hungerGauge, berrySlider, costText, timeText, tasteRating);
    ACTIONS(FeedDragonPop, ShowMeal, OnClickFeed, OnClickClose);
};
