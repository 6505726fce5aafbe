/*
 * Opens the collection window and checks that its list is ordered by rarity, first ascending and
 * then, after another entry of the order list is tapped, descending. The rarities come from the
 * ids that the scroll list holds, looked up in the player's data.
 */
#include "client/ui/collection/CompGUIWindow_Collection.h"

#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/ui/framework/CompGUIWindowManager.h"
#include "client/ui/framework/Screen.h"
#include "engine/drive/Shown.h"
#include "tests/ScreenTest.h"

namespace {

struct Album : ScreenTest {
    Album() {
        CompGUIWindowManager::Create();
        ShowWindow<CompGUIWindow_Collection>();
        Do("advance 1");
    }

    static std::vector<RarityId> Grades() {
        std::vector<RarityId> grades;
        const auto list = ShownAt("evolutionElementGroup")->GetComponent<CompGUIScrollPooling>();
        for (const std::string& id : ItemsOf<std::string>(*list))
            grades.push_back(MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(id)->RarityId());
        return grades;
    }
};

TEST_F(Album, IsSortedByGradeFromEitherEnd) {
    EXPECT_TRUE(std::ranges::is_sorted(Grades()));
    // A list of equal grades counts as sorted both ways, so the ends must differ for the checks to
    // prove an order.
    EXPECT_NE(Grades().front(), Grades().back());
    Do("click order\nadvance 0.5");
    SavePictures("album/order");
    Tap("alignPanel/elementGroup/template[1]");
    EXPECT_TRUE(std::ranges::is_sorted(Grades(), std::greater()));
}

}  // namespace
