/*
 * Opens the window that lists the great dragons, filters it through its drop-down and compares the
 * number in the chosen caption with the lines that the list really holds. It then opens the
 * drop-down once more and leaves it with the back key, which may close the options but not the
 * window.
 */
#include "client/ui/dragon/CompGUIWindow_UncommonDragonManage.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "engine/drive/Shown.h"
#include "engine/widgets/DropDown.h"
#include "tests/ScreenTest.h"

namespace {

struct DragonManage : ScreenTest {
    DragonManage() {
        CompGUIWindowManager::Create();
        ShowWindow<CompGUIWindow_UncommonDragonManage>();
    }
};

TEST_F(DragonManage, ListsAllGreatDragonsOrThoseThatThePlayerAsksFor) {
    Step(30);
    SavePictures("dragons/manage");
    const std::string all = TextOf("maxCntText");
    EXPECT_GT(std::stoi(all), 40);
    Do("click filterDropdown");
    Do("click option4");
    SavePicture("dragons/manage-fire");
    const auto shown =
        ItemsOf<const DataEvolutionSet*>(*ShownAt("scrollPoolingSimple")->GetComponent<CompGUIScrollPooling>());
    EXPECT_THAT(ShownAt("filterDropdown/dropdown")->GetComponent<DropDown>()->captions.at(4),
                testing::HasSubstr(fmt::format("({})", shown.size())));

    Do("click filterDropdown\nback\nadvance 0.5");
    Do("expect no DropDownList\nexpect filterDropdown");
    // The total must read as it did before a filter was picked.
    EXPECT_EQ(TextOf("maxCntText"), all);
}

}  // namespace
