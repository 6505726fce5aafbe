/*
 * Tests small helper components: some change how things are drawn, others answer drags, place
 * copies, choose a picture, open a link or play a sound. Put replaces the screen with one built
 * from a short text and returns the first component of the wanted type. Tests then read pixels,
 * rectangles, angles or playing sounds. Services are started in the fixture's constructor, before
 * any test body asks for their instances.
 */
#include <cmath>

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/game/settings/UserSettings.h"
#include "client/reserve/framework/CompGUIPrefabInstantiator.h"
#include "client/reserve/framework/CompGUIStateSelector.h"
#include "client/reserve/framework/LookHelpers.h"
#include "client/reserve/framework/Triggers.h"
#include "client/reserve/motion/JUI_DragRotateYAxis.h"
#include "client/ui/framework/widgets/LayoutHelpers.h"
#include "client/ui/framework/widgets/LookHelpers.h"
#include "client/ui/framework/widgets/Triggers.h"
#include "client/ui/views/CompGUIDeliver.h"
#include "engine/Widgets.h"
#include "engine/content/Content.h"
#include "engine/draw/Draw.h"
#include "engine/sound/SoundSource.h"
#include "engine/values/Strings.h"
#include "tests/Game.h"

using testing::ElementsAre;

namespace {

class SmallWidgets : public GameTest {
protected:
    SmallWidgets() { StartServices(); }

    // The screen of the call before is destroyed first, so a test may call this in a loop, but
    // must not go on using what an earlier call returned.
    template <class T> Ref<T> Put(const std::string& text) {
        DestroyNow(screen);
        // Each line moves two spaces in, to stand below the canvas. After that "; " becomes a line
        // break and four spaces, so "hole : Mask; size = 9 9" makes size a line below hole.
        // Replaced the other way round, those new lines would be moved in twice.
        screen = BuildObject("screen : Canvas\n  " + ReplaceAll(ReplaceAll(text, "\n", "\n  "), "; ", "\n    "));
        Step();
        return screen->GetComponentInChildren<T>();
    }
    // A step comes first, so that the pixel shows the changes made just before.
    Rgba PixelAt(int32_t x, int32_t y) { return Step(), Draw::Read().At(x, y); }

    Ref<GameObject> screen;
};

TEST_F(SmallWidgets, GreyTakesTheColoursOfAllBelowWhileItIsOn) {
    const auto grey = Put<CompGUIGrayScale>(R"(CompGUIGrayScale
  card : Image
    picture = ui/button_berry
    size = 200 80
beside : Image
  picture = fx/plain
  color = #ff0000
  size = 50 50
  offset = 200 0)");
    const Rgba without = PixelAt(640, 360);
    // Equal channels mean grey, and the lower bound rules out a card that wasn't drawn at all.
    EXPECT_TRUE(without.r == without.g && without.g == without.b && without.r > 50);
    // The red square is beside the grey component, not below it, so it keeps its colour.
    EXPECT_EQ(PixelAt(840, 360), Rgba::Hex(0xff0000));
    grey->SetEnabled(false);
    EXPECT_GT(PixelAt(640, 360).r, PixelAt(640, 360).g + 50);
}

TEST_F(SmallWidgets, ACutoutCoversAllButItsMask) {
    Put<CompGUICutoutMaskUI>("hole : Mask; size = 100 100; offset = 200 0; cover : CompGUICutoutMaskUI")
        ->SetToCanvasSize();
    // The hole is 100 wide around x 840 and y 360, so it spans 790 to 889 and 310 to 409. These
    // points are two corners of the screen and the first pixel outside each edge of the hole; the
    // next loop takes two corners just inside.
    for (const auto& [x, y] : {std::pair{0, 0}, {1279, 719}, {789, 360}, {890, 360}, {840, 309}, {840, 410}})
        EXPECT_EQ(PixelAt(x, y), Rgba()) << x << ", " << y;
    for (const auto& [x, y] : {std::pair{790, 310}, {889, 409}}) EXPECT_EQ(PixelAt(x, y), Rgba::Hex(0));
}

TEST_F(SmallWidgets, ACutoutCoversAllEvenlyWhileItsHoleIsClosedOrAway) {
    // The hole has no size, or lies to the right of the screen or below it.
    for (const std::string hole : {"size = 0 0", "size = 99 99; offset = 2000 0", "size = 99 99; offset = 0 -900"}) {
        Put<CompGUICutoutMaskUI>("hole : Mask; " + hole + "; cover : CompGUICutoutMaskUI; cover.color = #ff000080")
            ->SetToCanvasSize();
        for (const auto& [x, y] : {std::pair{0, 0}, {640, 360}, {1279, 719}})
            EXPECT_NEAR(PixelAt(x, y).r, 128, 2) << hole << " at " << x << ", " << y;
    }
}

TEST_F(SmallWidgets, AHigherLayerCoversAHigherOrder) {
    Put<Canvas>(R"(top : CompCanvasSortingLayer, Image; sortingLayerId = Popup; picture = fx/plain; size = 9 9
late : Canvas, Image; order = 4000; picture = fx/plain; size = 9 9; color = #ff0000)");
    EXPECT_EQ(PixelAt(640, 360), Rgba());
}

TEST_F(SmallWidgets, TheChatsEdgeIsDraggedWithinItsLimits) {
    // The panel spans y 200 to 720 at first, and its top stays put while the handle moves its
    // lower edge.
    Put<Component>(R"(panel; anchors = 0 0 1 1; offset = 0 100; size = 0 -200
handle : CompGUIResizeByDrag; size = 50 50; targetRt = panel; maxY = 400; minY = 120)");
    // Each drag starts where the last one ended. From 200, 340 up would be 540 and stops at 400;
    // 350 down would be 50 and stops at 120; 340 up would be 460 and stops at 400.
    for (const auto& [way, bottom, bars] :
         {std::tuple{"340", 400.f, false}, {"-350", 120.f, true}, {"340", 400.f, false}}) {
        Do(std::string("drag handle 0 ") + way);
        EXPECT_EQ(Canvas::RectOf(*screen->Find("panel")), (Rect{0, bottom, 1280, 720 - bottom}));
        // The bool serves as the length of the vector: one entry at the lower limit, none at the
        // upper.
        EXPECT_EQ(JTouchInput::Instance()->DisallowRayInputArray(), std::vector<std::string>(bars, "ChatDragable"));
    }

    const auto handle = screen->GetComponentInChildren<CompGUIResizeByDrag>();
    handle->OnDragBegin({});
    EXPECT_THAT(JTouchInput::Instance()->DisallowRayInputArray(), ElementsAre("ChatOnDrag"));
    // The drag never ends here, so hiding the screen has to give the touches back.
    screen->SetActive(false);
    EXPECT_TRUE(JTouchInput::Instance()->AllowRayInput());
}

TEST_F(SmallWidgets, ADragTurnsAModelWhichSwingsHome) {
    const auto table = Put<JUI_DragRotateYAxis>(R"(model; rotation = 0 40 0
table : JUI_DragRotateYAxis; size = 99 99; target = model; useAngleLimit = true; leftAngleLimit = 30; rightAngleLimit = -10)");
    // remainder brings the angle into -180 to 180, so a small turn below zero doesn't read as
    // almost 360.
    const auto yaw = [&] { return std::remainder(table->target->Rotation().EulerAngles().y, 360); };
    // A drag of 100 turns the model by 20 degrees, and the limits count from where each drag
    // began. So 40 goes to 60, then 60 + 100 is held to 60 + 30 = 90, and 90 - 100 to 90 - 10 =
    // 80.
    for (const auto& [way, turned] : {std::pair{-100.f, 60.f}, {-500.f, 90.f}, {500.f, 80.f}}) {
        table->OnDragBegin({});
        table->OnDrag({.place{way, 0}});
        table->OnDragEnd({});
        Advance(0.5);
        EXPECT_NEAR(yaw(), turned, 0.01);
    }
    table->useHoming = true;
    // Homing starts when a drag ends and leads to 0, not to the 40 the model was built with. Half
    // a second later it is halfway from 80.
    table->OnDragEnd({});
    world.Step(0.5);
    EXPECT_NEAR(yaw(), 40, 0.01);
    world.Step(0.75);
    EXPECT_NEAR(yaw(), 0, 0.01);
    EXPECT_EQ(table->Status(), JUI_DragRotateYAxis::DragStatus::None);
}

TEST_F(SmallWidgets, ACopyIsPlacedSizedAndFollowed) {
    const auto maker = Put<CompGUIPrefabInstantiator>(R"(CompGUIPrefabInstantiator
  prefab : Image hidden
    anchors = 0 0 1 1
  size = 100 100
  localAnchoredPosition = 10 20
  overrideSize = true
CompGUIFollow)");
    maker->copySize = {40, 60};
    const Ref<Image> copy = maker->Instantiate<Image>();
    EXPECT_TRUE(copy->IsRunning());
    // The maker's centre is 640, 360, and its offset moves the copy's centre to 650, 380. Half of
    // 40 by 60 taken off gives the corner 630, 350. The size given here wins over the prefab's
    // stretched anchors.
    EXPECT_EQ(Canvas::RectOf(copy->Object()), (Rect{630, 350, 40, 60}));
    const auto follower = screen->GetComponentInChildren<CompGUIFollow>();
    follower->followTarget = copy->Object();
    Step();
    EXPECT_EQ(follower->Object().Position(), (Vector3{650, 380, 0}));
}

TEST_F(SmallWidgets, ADeliverGivesBackOnlyWhatItWasHanded) {
    const auto deliver = Make<CompGUIDeliver>();
    EXPECT_EQ(deliver->Get_Object<const int*>(), nullptr);
    const int row = 0;
    Bind<const int*>(deliver->Object(), &row);
    EXPECT_EQ(deliver->Get_Object<const int*>(), &row);
    // Asking for a type that was never handed over gives an empty value of that type, not the row.
    EXPECT_EQ(deliver->Get_Object<std::string>(), "");
}

TEST_F(SmallWidgets, ACircleSliderFillsWithinItsRange) {
    const auto slider = Put<JGuiCircleSlider>("JGuiCircleSlider; range = 0.1 0.9");
    // The value is spread over the range: 0.1 + 0.25 * 0.8 = 0.3. Values outside 0 to 1 end at the
    // nearer end of the range.
    for (const auto& [value, fill] : {std::pair{0.25f, 0.3f}, {1.7f, 0.9f}, {-2.f, 0.1f}}) {
        slider->SetNormalizedValue(value);
        EXPECT_FLOAT_EQ(slider->circleFillImage->fill, fill);
    }
}

TEST_F(SmallWidgets, APictureIsChosenByLanguage) {
    // Korean is listed twice and the first entry wins; Thai isn't listed, so firstTexture is
    // shown.
    for (const auto& [language, picture] : {std::pair{eLanguage::Korean, "icon/star"}, {eLanguage::Thai, "icon/gem"}}) {
        UserSettings::languageType.SetValue(language);
        const auto image = Put<RawImage>(
            "JTextureLocalization; firstTexture = icon/gem; "
            "localizationChangeInfos = icon/gold German | icon/star Korean | icon/egg Korean");
        EXPECT_EQ(image->ShownName(), picture);
    }
}

TEST_F(SmallWidgets, AStateGivesItsOutlineToALabelThatHasOne) {
    // The distances 1 and -3 come out as an edge of 3. Without an outline the label must keep
    // neither the edge nor the red.
    for (const auto& [has, edge] : {std::pair{"true", 3.f}, {"false", 0.f}}) {
        Put<CompGUIStateElement>(
            std::string("title : Label, CompGUIStateElement; outlineData = #ff0000 1 -3; hasOutline = ") + has)
            ->Apply();
        const TextStyle style = screen->GetComponentInChildren<Label>()->Style();
        EXPECT_EQ(style.edge, edge);
        EXPECT_EQ(style.edgeColor == Rgba::Hex(0xff0000), edge > 0);
    }
}

TEST_F(SmallWidgets, ALinkOpensItsAddressIfItHasOne) {
    UseRealTables();
    Put<Component>("link : JOpenUrlButton; size = 99 99");
    Do("click link\nexpect no PublisherPage");
    Put<Component>("link : JOpenUrlButton; size = 99 99; urlConfigId = CardPackStoreURL");
    Do("click link\nwait PublisherPage");
}

TEST_F(SmallWidgets, TriggersSoundOnce) {
    Content::Put("sounds/roar.wav", *Content::Read("sounds/1000.ogg"));  // long enough to be caught
    UseTables({{"Sound", "id\ttype\tfileName\tvolume\tdelay\n7\t1\troar\t50\t0\n0\t1\troar\t50\t0\n"}});
    const auto sounding = [&] {
        // Sounds that were just started get two steps to begin. Earlier ones are still playing, so
        // the counts below add up.
        Step(2);
        return std::ranges::count_if(JAudio::Instance()->Object().GetComponentsInChildren<SoundSource>(),
                                     [](const auto& source) { return source->IsPlaying(); });
    };
    const auto listener =
        Put<JAudioEventListener>("ok : Button, JAudioButton, JAudioEventListener; size = 99 99; index = 7");
    const Heard clicks(Button::OnAnySounds());
    Do("click ok");
    // The button has a sound of its own, so the signal for any button's click stays silent and one
    // click makes one sound.
    EXPECT_EQ(clicks.times, 0);
    EXPECT_EQ(sounding(), 1);
    // Two calls add one sound, although both ids have a row in the table.
    listener->PlaySound(0), listener->PlaySound(7);
    EXPECT_EQ(sounding(), 2);
    Put<Component>("JAudioPlayer; soundId = 7");
    EXPECT_EQ(sounding(), 3);
}

}  // namespace
