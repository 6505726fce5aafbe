/*
 * Feeds the dragon and rewrites the texts: 12 berries cost 360, take the red 2 hours, and lower
 * hunger from 80 to 20, never below 0.
 */
#include "tests/gallery/FeedDragonPop.h"

COMPONENT(StarRating);
COMPONENT(FeedDragonPop);

void FeedDragonPop::ShowMeal() {
    const int32_t berries = int32_t(berrySlider->Value());
    hungerGauge->value = _hunger;
    hungerGauge->text = "Hunger " + std::to_string(int32_t(_hunger)) + " / 100";
    costText->text = std::to_string(berries * 30);
    timeText->text = berries > 10 ? "<color=red>2 hours</color>" : "20 minutes";
}

void FeedDragonPop::OnClickFeed() {
    _hunger = std::max(0.f, _hunger - 5 * berrySlider->Value());
    ShowMeal();
}
