/*
 * Three small helpers for models are tried on objects built in an empty world: one scales a model
 * by its size, one shows a single model out of a list, and one lays out the places of a formation.
 */
#include "client/reserve/battle/ModelParts.h"

#include "client/battle/actors/QVFormation.h"
#include "client/battle/animation/QVSpineAnimationBasic.h"
#include "tests/support/WorldTest.h"

namespace {

class ModelPartsTest : public WorldTest {};

// The 2 is set after the 9, so the scale has to come back from 3 to exactly 1 and go no lower.
TEST_F(ModelPartsTest, AModelGrowsToItsSizeButNeverShrinks) {
    const Ref<QVCompSize> model = Make<QVCompSize>();
    model->SetSize(9);
    EXPECT_EQ(model->Object().LocalScale(), Vector3::kOne * 3);
    model->SetSize(2);
    EXPECT_EQ(model->Object().LocalScale(), Vector3::kOne);
}

TEST_F(ModelPartsTest, OneModelIsSeenTheFirstForAnUnknownId) {
    const Ref<QVCompModelChanger> changer = Make<QVCompModelChanger>();
    // With an empty list there is no first model to fall back on, so the result is null.
    EXPECT_FALSE(changer->ChangeModel("cub"));
    for (const char* id : {"egg", "cub"}) {
        const auto player = Make<QVSpineAnimationBasic>(id, changer->Object());
        changer->modelList.push_back({id, player->Object(), player});
    }
    EXPECT_EQ(changer->ChangeModel("cub"), changer->modelList[1].animation);
    EXPECT_FALSE(changer->modelList[0].model->IsActive());
    EXPECT_EQ(changer->ChangeModel("elder"), changer->modelList[0].animation);
    EXPECT_TRUE(changer->modelList[0].model->IsActive());
    EXPECT_FALSE(changer->modelList[1].model->IsActive());
}

// Places are numbered along x first: in a grid of 3 by 2, number 4 is 1 * 3 + 1, which is x = 1
// and z = 1.
TEST_F(ModelPartsTest, AFormationHasThePlacesOfItsTemplateOrAGrid) {
    const Ref<QVFormation> grid = BuildObject("QVFormation\n  gridSize = 3 2")->GetComponent<QVFormation>();
    ASSERT_EQ(grid->Formations().size(), 6u);
    EXPECT_EQ(grid->Formations()[4]->name, "4");
    EXPECT_EQ(grid->Formations()[4]->LocalPosition(), Vector3(1, 0, 1));

    // Written children count at every depth, each parent before its own children, which puts scout
    // between front and back.
    const Ref<GameObject> written = BuildObject("QVFormation\n  front\n    scout\n  back");
    std::string names;
    for (const Ref<GameObject>& place : written->GetComponent<QVFormation>()->Formations()) names += place->name + " ";
    EXPECT_EQ(names, "front scout back ");
}

}  // namespace
