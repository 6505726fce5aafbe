/*
 * Tests looking up labelled components by class and label, and the message that a guide arrow
 * target makes from its string id. Labels are changed, and components switched off or destroyed,
 * between lookups to show that each lookup sees the present state.
 */
#include "client/ui/framework/scene/JGameObject_Label.h"

#include "tests/Game.h"

namespace {

using Target = JGameObject_GuideArrowTarget;
using JGameObjectLabelTest = GameTest;

TEST_F(JGameObjectLabelTest, FindsWhatRunsByItsExactClassAndPresentLabel) {
    const Ref<Target> first = Make<Target>(), second = Make<Target>();
    first->Set_Label("FireWorld");
    second->Set_Label("FireWorld");
    EXPECT_THAT(JGameObject_Label::Find_List<Target>("FireWorld"), testing::ElementsAre(first, second));
    // A search for the base class does not find the derived targets.
    EXPECT_FALSE(JGameObject_Label::Find("FireWorld"));

    first->SetEnabled(false);
    EXPECT_EQ(JGameObject_Label::Find<Target>("FireWorld"), second);
    first->SetEnabled(true);
    // Although it was made first, it has the greater Uid after being switched on again.
    EXPECT_GT(first->Uid(), second->Uid());
    DestroyNow(second->Object());
    EXPECT_THAT(JGameObject_Label::Find_List<Target>("FireWorld"), testing::ElementsAre(first));
}

TEST_F(JGameObjectLabelTest, ATargetMakesItsMessageWhenItStarts) {
    UseRealTables();
    const Ref<Target> target = BuildObject(R"(
JGameObject_GuideArrowTarget
  showMessage = true
  strId = Str_System_StartUpFailed
  useFormat = true
  format = [{0}])")
                                   ->GetComponent<Target>();
    // The message is made when the target starts, so a frame must pass before it can be read.
    Step();
    EXPECT_EQ(target->Message(), "[" + JTableManager::Get_String("Str_System_StartUpFailed") + "]");
    EXPECT_TRUE(target->IsValidStrId("Str_System_StartUpFailed"));
    EXPECT_FALSE(target->IsValidStrId("Str_Unheard"));
}

}  // namespace
