/*
 * Screens for choosing an area or a world are opened from the gallery's content and worked by taps
 * and drags, as a player would. The first two tests cover the pages and the areas that unfold; the
 * others share a fixture with a wheel of worlds and a listener to its choices. Movements take
 * time, so each step is followed by an advance before anything is checked.
 */
#include "client/DOduradira/Pop/JPop.h"
#include "client/reserve/framework/JUI_DragWheelButton.h"
#include "client/ui/framework/scene/JGameObject_Label.h"
#include "engine/Effect.h"
#include "engine/Widgets.h"
#include "engine/content/Content.h"
#include "engine/drive/Shown.h"
#include "engine/templates/Templates.h"
#include "tests/ScreenTest.h"

using testing::ElementsAre;

namespace {

/// On the gallery's exhibits.
class CampaignTest : public ScreenTest {
protected:
    // The content is mounted before the text is built, because names such as AreaSelect are looked
    // up in it. The second afterwards lets the screen settle.
    Ref<GameObject> Open(std::string_view text) {
        Content::Mount(Content::InProject("tests/gallery/content"));
        const Ref<GameObject> screen = BuildObject(text);
        Advance(1);
        return screen;
    }
    void TapAndWait(std::string_view path) { Tap(path), Advance(1); }
};

// The lines run one after another on the same screen, so each page follows from the one before.
// With a count of 2 the buttons stop at 0 and at 1, while the long drag goes on to page 4.
TEST_F(CampaignTest, PagesTurnByButtonsTapsAndDragsWithinTheirCount) {
    Open("AreaSelect\n  totalPageCount = 2");
    for (const auto& [line, page] : {std::pair{"click previousButton", "0"},
                                     {"click nextButton", "1"},
                                     {"click nextButton", "1"},
                                     {"click page[0]", "0"},
                                     {"drag snapScroll -2000 0", "4"}}) {
        Do(line);
        Advance(3);
        EXPECT_EQ(ValueOf(*ShownAt("AreaSelect"), "currPageIndex"), page) << line;
        EXPECT_EQ(ValueOf(*ShownAt("page[" + std::string(page) + "]/dockStateGroup"), "selectedId"), "Select") << line;
        // Page 3 is never the chosen one, and the drag to page 4 must not leave its mark there.
        EXPECT_EQ(ValueOf(*ShownAt("page[3]/dockStateGroup"), "selectedId"), "UnSelect");
    }
}

// A second tap on an area folds it again, and opening area 1 folds area 0. Area 2 is locked:
// tapping it brings up a message and also folds the one that was open.
TEST_F(CampaignTest, OneAreaAtMostIsUnfoldedAndALockedOneNever) {
    Open("AreaSelect");
    for (const auto& [tapped, isOpen] : {std::pair{0, true}, {0, false}, {0, true}, {1, true}, {2, false}}) {
        const std::string area = "areaItemList[" + std::to_string(tapped) + "]";
        TapAndWait(area);
        EXPECT_EQ(IsShown(area + "/compAreaGroup"), isOpen);
        EXPECT_EQ(AllShownAt("compAreaGroup").size(), isOpen ? 1u : 0u);
        EXPECT_EQ(IsShown("guideTextStateGroup/Close"), isOpen);
        EXPECT_EQ(JPop::Instance()->IsPopMessageRiseShow(), tapped == 2);
    }
}

class WorldWheelTest : public CampaignTest {
protected:
    // Gives an empty reference if no box carries that world at the moment. TapWorld and IsInFront
    // use the result unchecked, so they may only be asked for worlds that are on a box.
    Ref<JUI_WorldSelecorMapItem> BoxOf(std::string_view id) const {
        for (const auto& box : wheel->Object().GetComponentsInChildren<JUI_WorldSelecorMapItem>()) {
            if (box->GetID() == id) return box;
        }
        return {};
    }
    // Taps the place where the box is now, since boxes move and a fixed path would not tell which
    // world they carry.
    void TapWorld(std::string_view id) {
        const Vector3 place = BoxOf(id)->Object().Position();
        Do("tap " + std::to_string(place.x) + " " + std::to_string(place.y));
        Advance(1);
    }
    // The box has to stand exactly in the middle, and its bright picture must be the only one
    // shown on the whole screen.
    bool IsInFront(std::string_view id) const {
        const GameObject& box = BoxOf(id)->Object();
        return box.LocalPosition().x == 0 && box.Find("highImg")->IsActive() && AllShownAt("highImg").size() == 1;
    }

    // The wheel must stay declared before chosen, which listens to its event from the moment it is
    // made. Effects go by the index of the world: 0 has none, 1 has the flames and the sparks.
    Ref<JUI_DragWheelButton> wheel = Open(R"(WorldWheel
  flames
  sparks : Effect
  wheel.effect_list.0.activeObj = none
  wheel.effect_list.1.activeObj = flames
  wheel.effect_list.1.particleParent_List = sparks)")
                                         ->GetComponentInChildren<JUI_DragWheelButton>();
    Heard<int32_t, std::string> chosen{wheel->OnButtonClicked};
};

TEST_F(WorldWheelTest, TheFirstTapBringsAWorldToTheFrontAndTheSecondChoosesIt) {
    EXPECT_TRUE(IsInFront("Campaign_Neutral"));
    EXPECT_FALSE(IsShown("flames") || ShownAt("sparks")->GetComponent<Effect>()->IsRunning());
    TapWorld("Campaign_Fire");
    EXPECT_TRUE(IsInFront("Campaign_Fire"));
    EXPECT_TRUE(IsShown("flames") && ShownAt("sparks")->GetComponent<Effect>()->IsRunning());
    EXPECT_EQ(chosen.times, 0);

    TapWorld("Campaign_Fire");
    // One tap only brings this world to the front; the button then chooses whatever stands there,
    // even though it shows a lock.
    TapWorld("Campaign_Chaos");
    Tap("goButton");
    EXPECT_THAT(chosen.carried, ElementsAre(std::tuple{1, "Campaign_Fire"}, std::tuple{4, "Campaign_Chaos"}));
    EXPECT_TRUE(IsShown("lockImg"));

    // Being switched off and on again takes the wheel back to its first world.
    wheel->Object().SetActive(false);
    wheel->Object().SetActive(true);
    Step();
    EXPECT_TRUE(IsInFront("Campaign_Neutral"));
}

TEST_F(WorldWheelTest, BoxesTakeOtherWorldsWhenTheyPassBehind) {
    // This world becomes number 5, behind the five that were there. The order below jumps about,
    // so boxes have to take over worlds from both directions.
    wheel->itemInfo_List.push_back({.id = "Campaign_Moon"});
    for (const int32_t index : {2, 5, 3, 0, 4, 1}) {
        wheel->circularScrollingList->Refresh(index);
        Advance(1);
        EXPECT_EQ(wheel->SelectedIndex(), index);
        EXPECT_TRUE(IsInFront(wheel->itemInfo_List[size_t(index)].id));
    }
    const auto targets = wheel->Object().GetComponentsInChildren<JGameObject_GuideArrowTarget>();
    // Boxes that have changed their world must not keep the guide target of the old one, or there
    // would be more than two.
    ASSERT_EQ(targets.size(), 2u);
    EXPECT_EQ(BoxOf("Campaign_Fire")->GetComponent<JGameObject_GuideArrowTarget>()->label, "FireWorld");
    EXPECT_EQ(BoxOf("Campaign_Tree")->Object().Find("lowImg")->GetComponent<Image>()->picture, "world/forest");
}

// Where the drag ends is left open, except that it is not where it began; it must settle on a
// whole world and report its end just once.
TEST_F(WorldWheelTest, ADragEndsOnAWorldAndChoosesNone) {
    Heard ends(wheel->circularScrollingList->onMovementEnd);
    Do("drag circularScrollingList -500 0");
    Advance(2);
    EXPECT_NE(wheel->SelectedIndex(), 0);
    EXPECT_TRUE(IsInFront(JUI_DragWheelButton::WORLD_IDs[size_t(wheel->SelectedIndex())]));
    EXPECT_EQ(ends.times, 1);

    // With no worlds left the boxes are hidden, and the button finds nothing to choose.
    wheel->itemInfo_List.clear();
    wheel->circularScrollingList->Refresh();
    Tap("goButton");
    EXPECT_FALSE(IsShown("listBoxes"));
    EXPECT_EQ(chosen.times, 0);
}

}  // namespace
