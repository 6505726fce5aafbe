/*
 * Builds small scenes from text and checks components that act on other objects: they switch them,
 * collect them, tint them, remove them or set their parameters. Most of these react to their own
 * object being shown, hidden or stepped, so the tests change that state and then read the objects
 * affected. Content that a component looks up by path is put in place before the scene that needs
 * it is built.
 */
#include "client/reserve/game/JGameObject_Holder.h"
#include "client/reserve/game/SceneRegistries.h"
#include "engine/Figure.h"
#include "engine/content/Content.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Image.h"
#include "tests/support/WorldTest.h"

namespace {

class SceneParts : public WorldTest {};

TEST_F(SceneParts, FollowTheirHolderOrDoTheOpposite) {
    const auto top = BuildObject(R"(
top
  lamp
  moon
  day : JGameObject_Holder
    gameObjectInfo_List x2
    gameObjectInfo_List.name = light
    gameObjectInfo_List.go = lamp | moon
    gameObjectInfo_List.inheritActive = true
    gameObjectInfo_List.antiActive = false | true
)");
    const auto day = top->Find("day");
    const auto shown = [&] { return std::pair(top->Find("lamp")->IsActive(), top->Find("moon")->IsActive()); };
    // The lamp copies the holder's state, and the moon, marked as antiActive, takes the reverse.
    EXPECT_EQ(shown(), std::pair(true, false));
    day->SetActive(false);
    EXPECT_EQ(shown(), std::pair(false, true));
    // Both entries are called light, so one call reaches both. Set by name, they get the same
    // value: the reversal applies only when they follow the holder.
    day->GetComponent<JGameObject_Holder>()->SetActive_GameObjects("light", true);
    EXPECT_EQ(shown(), std::pair(true, true));
}

TEST_F(SceneParts, JoinACollectionWhileTheyRun) {
    const auto top = BuildObject(R"(
top : CompCollection
  a : CompCollectionRegister hidden
    compCollection = .
  b : CompCollectionRegister hidden
    compCollection = .
)");
    const auto collection = top->GetComponent<CompCollection>();
    top->Find("b")->SetActive(true);
    top->Find("a")->SetActive(true);
    // The order is that of activation, not of the layout: b was shown first.
    EXPECT_EQ(collection->Get_List(), (std::vector{top->Find("b"), top->Find("a")}));
    top->Find("b")->SetActive(false);
    // Hiding a member takes it out at once, without a step in between.
    EXPECT_EQ(collection->Get_List(), std::vector{top->Find("a")});
}

TEST_F(SceneParts, DarkenFiguresThatAreNotCollected) {
    const auto top = BuildObject(R"(
top : CompCollectionFigure
  ember : Figure
  moss : Figure
  charItemList x1
    activeRendererStateArray x1
    inactiveRendererStateArray x1
  charItemList.id = ember
  charItemList.animator = none
  charItemList.activeStateGroup = none
  charItemList.activeRendererStateArray.renderer = ember
  charItemList.inactiveRendererStateArray.renderer = ember
  charItemList.inactiveRendererStateArray.paramValue = 0.25
)");
    const auto brightness = [&](std::string_view figure) {
        const auto& material = top->Find(figure)->GetComponent<Visual>()->material;
        // The -1 stands for a figure without a material of its own, which no real brightness can
        // equal.
        return material ? material->color.r : -1;
    };
    top->GetComponent<CompCollectionFigure>()->SetActiveModel("ember", false);
    EXPECT_EQ(brightness("ember"), 0.25f);
    top->GetComponent<CompCollectionFigure>()->SetActiveModel("ember", true);
    EXPECT_EQ(brightness("ember"), 1);
    // The figure moss is not in the list, so neither call may give it a material.
    EXPECT_EQ(brightness("moss"), -1);
}

TEST_F(SceneParts, ThrowOutWhatOnlyKeptAPlaceForACopy) {
    const auto top = BuildObject("top : CompPrefabInstanceContainer\n  instance\n");
    // The placeholder is a plain child named instance, and it has to be gone after one step.
    Step();
    EXPECT_FALSE(top->Find("instance"));
}

TEST_F(SceneParts, SetParametersLateInAClip) {
    Content::Put("clips/kettle.txt",
                 "clip warm 5\nclip boil 1 then warm\nclip whistle 1 then warm\n"
                 "when heat from 100 boil warm\nwhen steam whistle\n");
    const auto animator = BuildObject(R"(
kettle : Animator, DelayedParamSetter
  clips = kettle
  start = warm
  clip = warm
  paramList = heat 120 | steam
)")
                              ->GetComponent<Animator>();
    // The readings fall at 0.6, 1.2 and 1.8 seconds. The parameters are set between the last two,
    // and whistle lasts one second, so it is still playing at 1.8.
    for (const char* clip : {"warm", "warm", "whistle"}) {
        world.Step(0.6);
        EXPECT_EQ(animator->Clip(), clip);
        EXPECT_EQ(animator->IsSet("heat"), animator->Clip() != "warm");
    }
}

TEST_F(SceneParts, TouchesGoThroughTheClearPartsOfPicturesThatNoAtlasHas) {
    // Only ui/moon is listed in an atlas. Its threshold stays 0, while ui/sun gets 0.1, below
    // which a touch passes through.
    Content::Put("config/ResourceManager.json", R"({"atlas_Array": [{"UI_Moon": "ui/moon"}]})");
    for (const auto& [picture, alpha] : {std::pair("ui/moon", 0.f), {"ui/sun", 0.1f}}) {
        const auto object = BuildObject(std::string("sky : Image, CompIgnoreRaycastByAlpha\n  picture = ") + picture);
        Step();
        EXPECT_EQ(object->GetComponent<Image>()->leastTouchedAlpha, alpha) << picture;
    }
}

}  // namespace
