#include "client/ui/dragon/ListSelectors.h"

#include "client/reserve/screens/ListSelectors.h"
#include "tests/ScreenTest.h"

namespace {

class ListSelectors : public ScreenTest {};

TEST_F(ListSelectors, TurnAnOrderRoundAtTheSecondTap) {
    const auto panel = Build<CompGUIPopCharAlignFilter>();
    Heard orders(panel->onAlign);
    Heard filters(panel->onFilter);
    Advance(0.5);
    for (const int button : {0, 2, 2, 0}) Tap(Format("alignPanel/elementGroup/template[{0}]", {button}));
    EXPECT_THAT(orders.carried, testing::ElementsAre(CharSortingDropType::PowerAsce, CharSortingDropType::LevelDesc,
                                                     CharSortingDropType::LevelAsce, CharSortingDropType::PowerAsce));
    panel->SetList(nullptr, {});
    Advance(0.5);
    Tap("alignPanel/elementGroup/template[0]");
    EXPECT_EQ(orders.carried.back(), CharSortingDropType::PowerAsce) << "another list has its orders as at first";
    Tap("filterPanel/elementGroup/template[4]");
    EXPECT_THAT(filters.carried, testing::ElementsAre(EvolSetFilterType::Fire));
    SavePicture("cards/selectors");
}

TEST_F(ListSelectors, TurnTheOrderThatIsInForceRoundAtTheFirstTap) {
    const auto panel = Build<CompGUIPopCollectionFilter>();
    Heard orders(panel->onCharacterAlign);
    for (const int32_t order : {2, 3}) {
        panel->CharacterCollectionRefresh(order);
        Advance(0.5);
        EXPECT_EQ(IsShown("alignPanel/elementGroup/template[1]/alignGroup/up"), order == 2);
        Tap("alignPanel/elementGroup/template[1]");
    }
    EXPECT_THAT(orders.carried, testing::ElementsAre(3, 2));
}

TEST_F(ListSelectors, KeepAFilterForDragonsAndOneForOutfits) {
    const auto panel = Build<CompGUIPopCollectionFilter>();
    Heard dragons(panel->onCharacterFilter);
    Heard outfits(panel->onSkinFilter);
    panel->CharacterCollectionRefresh(2);
    Advance(0.5);
    Tap("filterPanel/elementGroup/template[1]");
    panel->SkinCollectionRefresh();
    Advance(0.5);
    EXPECT_FALSE(IsShown("alignPanel/elementGroup/template[0]"));
    Tap("filterPanel/elementGroup/template[2]");
    EXPECT_THAT(dragons.carried, testing::ElementsAre(CharacterCollectionFilterType::Active));
    EXPECT_THAT(outfits.carried, testing::ElementsAre(SkinCollectionFilterType::UnActive));
}

}  // namespace
