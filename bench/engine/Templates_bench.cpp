#include <fmt/core.h>

#include "bench/Bench.h"
#include "engine/Widgets.h"
#include "engine/World.h"
#include "engine/content/Content.h"

namespace {

class RosterRow : public Component {
    Ref<Label> nameText, levelText, powerText;
    Ref<Image> portrait;
    FIELDS(RosterRow, nameText, levelText, powerText, portrait);
};
COMPONENT(RosterRow);

class Roster : public Component {
    void OnClickRow(Ref<RosterRow>) {}
    void OnClickClose() {}

    Ref<Label> titleText;
    std::vector<Ref<RosterRow>> rows;
    FIELDS(Roster, titleText, rows);
    ACTIONS(Roster, OnClickRow, OnClickClose);
};
COMPONENT(Roster);

constexpr char kRoster[] = R"(
Roster
  titleText
    text = Members
  list
    anchors = 0 0 1 0.8
    rows x16
      portrait
        picture = icon/gold
      levelText
        text = Lv. 1
      kick -> OnClickRow
)";

/// The size of each object and of each component.
void AddSizes(const GameObject& object, std::vector<size_t>& sizes) {
    sizes.push_back(sizeof object);
    if (object.GetComponent<Label>()) sizes.push_back(sizeof(Label));
    if (object.GetComponent<Image>()) sizes.push_back(sizeof(Image));
    if (object.GetComponent<Button>()) sizes.push_back(sizeof(Button));
    if (object.GetComponent<RosterRow>()) sizes.push_back(sizeof(RosterRow));
    for (const auto& child : object.OwnedChildren()) AddSizes(*child, sizes);
}

BENCH(Templates) {
    World world;
    Content::Put("templates/Roster.txt", kRoster);
    std::vector<size_t> sizes;
    AddSizes(*Templates::Original("Roster"), sizes);
    std::vector<std::unique_ptr<std::byte[]>> blocks(sizes.size());
    const auto buildAndFree = [&] {
        DestroyNow(BuildObject("Roster"));
        world.Step(0.02);
    };
    Compare({"screen of 100 objects built from its template and freed", 4.9}, buildAndFree, [&] {
        for (size_t i = 0; i < sizes.size(); ++i) blocks[i] = std::make_unique<std::byte[]>(sizes[i]);
        Keep(blocks);
        for (auto& block : blocks) block.reset();
    });

    constexpr double kFrame = 1 / 60.0;
    int32_t number = 0;  // no text comes twice
    Compare(
        {"the same from a new text, against a frame", 0.1},
        [&] {
            DestroyNow(BuildObject(fmt::format("{}# {}", kRoster, ++number)));
            world.Step(0.02);
        },
        kFrame);
    Content::Reset();
}

}  // namespace
