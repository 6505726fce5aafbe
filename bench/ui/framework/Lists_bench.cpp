/*
 * Times the frames in which a pooled scrolling list moves through 100,000 items.
 */
#include "bench/support/SampleWindow.h"
#include "client/ui/framework/lists/Fill.h"
#include "engine/World.h"
#include "engine/templates/Templates.h"

BENCH(ScrollPooling) {
    World world;
    const auto list = BuildObject("list : CompGUIScrollPooling\n  look = panel\n  padding = 14", MakeWindow())
                          ->GetComponent<CompGUIScrollPooling>();
    SetPlaceInParent(list->Object(), kListPlace);
    MakeMail(list->Object().Find("itemPrototype"));
    std::vector<std::string> titles;
    for (int32_t day = 0; day < 100'000; ++day) titles.push_back("A gift for day " + std::to_string(day));
    // The callback writes one title into one label. The titles are made beforehand and moved in,
    // so building their strings is not part of the scrolling that is compared.
    Fill(list, std::move(titles), [](Label& firstLabel, const std::string& title) { firstLabel.text = title; });
    CompareScrolling({"frame that scrolls a screen's list of 100,000 items", 0.125}, world, *list);
}
