/*
 * Checks how a stand loads, replaces and drops the model it shows, how animations return to idle,
 * and where a layout puts the model. The stand is driven through Init, and the results are read
 * from its child objects and from the clip of the model.
 */
#include "client/game/kit/JShow3DPrefab.h"

#include "client/DOduradira/Services/JResources.h"
#include "engine/Figure.h"
#include "engine/content/Content.h"
#include "tests/support/CanvasTest.h"
#include "tests/support/HeardLog.h"

namespace {

class JShow3DPrefabTest : public CanvasTest {
protected:
    JShow3DPrefabTest() {
        // Must be registered before the first test asks for it as the extra model.
        Content::Put("templates/Pedestal.txt", "Pedestal\n  top");
        JResources::Create();
    }
    Ref<Figure> Dragon() const { return stand->MainGo()->GetComponent<Figure>(); }

    Ref<JShow3DPrefab> stand = Put<JShow3DPrefab>("stand", {0, 0, 400, 400});
};

TEST_F(JShow3DPrefabTest, KeepsOneModelForOnePathAndOneExtraBesideIt) {
    stand->useExtraPrefab = true;
    stand->extraPrefabPath = "Pedestal";
    stand->extraLayerType = LayerType::UI_3D;
    stand->Init("dragon-fire-anvil-adult", {}, Vector3::kOne, "");
    const Ref<GameObject> first = stand->MainGo();
    // The same path keeps the object and only applies the new position, scale and clip.
    stand->Init("dragon-fire-anvil-adult", {0, -50, 0}, {2, 2, 2}, "sleep");
    Step();
    EXPECT_EQ(stand->MainGo(), first);
    EXPECT_EQ(first->LocalPosition().y, -50);
    EXPECT_EQ(Dragon()->Clip(), "sleep");
    EXPECT_EQ(stand->ExtraGo()->Find("top")->layer, 20);
    // One model and one extra: the second Init must not have added another pair.
    EXPECT_EQ(stand->Object().ChildCount(), 2);

    HeardLog log;
    // For an unknown dragon both the old model and the extra go, and playing an animation without
    // a model must do no harm.
    stand->Init("dragon-unheard", {}, Vector3::kOne, "idle");
    stand->Play_Animation("attack");
    Step();
    EXPECT_EQ(stand->Object().ChildCount(), 0);
}

TEST_F(JShow3DPrefabTest, LoadsAnewWhenShownAgainAndComesBackToIdle) {
    stand->mainPrefabPath = "UI_dragon-fire-anvil-young_Prefab";
    stand->showOnEnable = stand->destroyOnDisable = true;
    stand->Init();
    const Ref<GameObject> first = stand->MainGo();
    // Disabling destroys the model and enabling loads a new one, so the first reference is dead
    // afterwards.
    stand->SetEnabled(false);
    stand->SetEnabled(true);

    std::string heard;
    stand->Play_Animation("die", {stand, [&](std::string_view event) { heard += event; }});
    Advance(2);
    EXPECT_FALSE(first);
    // Events are joined without a separator, so this also checks their order.
    EXPECT_EQ(heard, "fallgone");
    EXPECT_EQ(Dragon()->Clip(), "idle");

    stand->PlayRandomAnimation();
    EXPECT_EQ(Dragon()->Clip(), "pose");
}

TEST_F(JShow3DPrefabTest, TheAutomaticLayoutGivesItRoomBeforeItHasAModel) {
    const Ref<GameObject> window = BuildObject(R"(
window : AutoLayout
  model : JShow3DPrefab
  messageText : Label
    text = A new dragon has hatched!
  okButton : Button)",
                                               canvas);
    // The window is laid out once while the stand is still empty.
    Step();
    stand = window->GetComponentInChildren<JShow3DPrefab>();
    stand->Init("dragon-fire-anvil-adult", {}, Vector3::kOne, "idle");
    Advance(0.5);
    const Rect message = Canvas::RectOf(*window->FindBelow("messageText"));
    // The y axis points up, so the model stands above the top edge of the message.
    EXPECT_GT(stand->MainGo()->Position().y, message.y + message.height);
}

}  // namespace
