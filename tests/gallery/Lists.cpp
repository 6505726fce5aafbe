// The game's own lists and carousels.

#include <numeric>

#include "client/ui/framework/Screen.h"
#include "client/ui/framework/lists/CompScrollSlider.h"

namespace {

// One cell of either list: a picture and the number that the cell stands for.
class SampleRune : public Component {
public:
    Ref<Image> icon;
    Ref<Label> countText;

    FIELDS(SampleRune, icon, countText);
};
COMPONENT(SampleRune);

/// A carousel chooses what a long list and a short one show.
class SampleLists : public Component {
    // Refills both lists for the element at this index of the carousel. There are four elements,
    // and at() throws for an index beyond 3.
    void ShowElement(int32_t index) {
        const std::string element = std::array{"fire", "water", "tree", "neutral"}.at(size_t(index));
        // Makes the function that fills a cell. It holds its own copy of the picture's name,
        // because the list may call it after ShowElement has returned.
        const auto fill = [](std::string picture) {
            return [picture](SampleRune& rune, int32_t number) {
                rune.icon->picture = picture;
                rune.countText->text = std::to_string(number);
            };
        };
        Fill(longList, Numbers(10'000), fill("icon/rune_" + element), {.isFromTop = true, .isAsyncLoad = true});
        Fill(shortList, Numbers(40), fill("icon/shard_" + element));
    }

    // Scrolls the short list to one of its elements. The slider reads its target from targetRt, so
    // that is set before the move.
    void OnClickFindShard() {
        const Ref<CompScrollSlider> slider = shortList->GetComponent<CompScrollSlider>();
        slider->targetRt = shortList->Get_Element(24, true);
        slider->MoveToTarget();
    }

    // Counts from 1: Numbers(3) gives 1, 2, 3, and Numbers(0) an empty list.
    static std::vector<int32_t> Numbers(size_t count) {
        std::vector<int32_t> numbers(count);
        std::iota(numbers.begin(), numbers.end(), 1);
        return numbers;
    }

    Ref<CompGUIScrollPooling> longList;
    Ref<CompElementGroup> shortList;

    FIELDS(SampleLists, longList, shortList);
    ACTIONS(SampleLists, ShowElement, OnClickFindShard);
};
COMPONENT(SampleLists);

// Writes down what was chosen, as index and id: "2: abc" for the third choice with the id "abc".
class SampleWorlds : public Component {
    void ShowChoice(int32_t index, std::string id) { chosenText->text = std::to_string(index) + ": " + id; }

    Ref<Label> chosenText;

    FIELDS(SampleWorlds, chosenText);
    ACTIONS(SampleWorlds, ShowChoice);
};
COMPONENT(SampleWorlds);

}  // namespace
