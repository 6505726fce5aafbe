/*
 * Checks how scenes are loaded, added and searched. The fixture puts scene texts into Content, of
 * which Ruin names a class that does not exist and so cannot be built. Scene::Load takes effect
 * with the next Step, while Scene::Add returns its object at once.
 */
#include "engine/content/Content.h"
#include "tests/engine/templates/Stalls.h"
#include "tests/support/HeardLog.h"
#include "tests/support/WorldTest.h"

namespace {

class Scenes : public WorldTest {
protected:
    Scenes() {
        Content::Put("scenes/Town.txt", "Town\n  cellar hidden\n    door : StallBell\n  house\n    door\n      knob");
        Content::Put("scenes/Market.txt", "Market\n  Stall\n    title.text = Figs");
        Content::Put("scenes/Ruin.txt", "Ruin\n  wall : Rubble");
        Content::Put("templates/Egg.txt", "Egg : StallSign");
    }

    // Loading alone changes nothing yet; the step carries it out.
    void Enter(std::string name) {
        Scene::Load(std::move(name));
        Step();
    }
};

TEST_F(Scenes, LoadReplacesAllButWhatIsKeptAtTheEndOfTheFrame) {
    Enter("Town");
    const Ref<GameObject> town = Scene::Find("Town"), house = Scene::Find("house"), loose = GameObject::Create("loose");
    const Ref<GameObject> egg = Templates::Original("Egg");
    Scene::Keep(house);

    // Two loads within one frame: the later one wins, and until the step the old scene stays
    // whole.
    Scene::Load("Ruin");
    Scene::Load("Market");
    EXPECT_EQ(Scene::Name(), "Town");
    EXPECT_TRUE(town);
    Step();

    EXPECT_EQ(Scene::Name(), "Market");
    EXPECT_FALSE(town || loose);
    EXPECT_TRUE(house && house->Find("door/knob") && egg);
    EXPECT_EQ(Scene::FindComponent<Stall>()->titleAtWaking, "Figs");
}

TEST_F(Scenes, OneThatCannotBeBuiltIsLoggedAndThePresentOneStays) {
    Enter("Town");
    HeardLog log;
    Enter("Ruin");
    Enter("Nowhere");
    EXPECT_FALSE(Scene::Add("Ruin"));
    EXPECT_THAT(log.Take(),
                testing::ElementsAre(testing::StartsWith("Scene.Load: scenes/Ruin.txt:2: there is no class Rubble"),
                                     "Scene.Load: there is no scenes/Nowhere.txt", testing::StartsWith("Scene.Add")));
    EXPECT_EQ(Scene::Name(), "Town");
    EXPECT_TRUE(Scene::Find("Town"));
}

TEST_F(Scenes, AnAddedOneWaitsHiddenBesideThePresentOne) {
    Enter("Town");
    const Ref<GameObject> market = Scene::Add("Market");
    const Ref<Stall> stall = Scene::FindComponent<Stall>(Search::AlsoInactive);
    // OnAwake has not run yet while the scene is hidden. Activating it runs OnAwake, which then
    // finds the title already filled from the text.
    EXPECT_EQ(stall->titleAtWaking, "");
    market->SetActive(true);
    EXPECT_EQ(stall->titleAtWaking, "Figs");
    EXPECT_TRUE(Scene::Find("Town"));
}

TEST_F(Scenes, SearchesBeginAnywhereAndPassOverHiddenObjectsAndOriginals) {
    Enter("Town");
    Templates::Original("Egg");
    // The cellar comes first but is hidden, so its door is found only when inactive objects count.
    // It has no knob, so the search for door/knob has to go on to the house.
    EXPECT_EQ(Scene::Find("door")->Path(), "Town/house/door");
    EXPECT_EQ(Scene::Find("door", Search::AlsoInactive)->Path(), "Town/cellar/door");
    EXPECT_EQ(Scene::Find("door/knob", Search::AlsoInactive)->Path(), "Town/house/door/knob");
    // A path has to match without gaps: Town/door fails because house lies between.
    EXPECT_FALSE(Scene::Find("Town/cellar") || Scene::Find("Town/door") || Scene::FindComponent<StallBell>());
    EXPECT_FALSE(Scene::Find("Egg", Search::AlsoInactive) || Scene::FindComponent<StallSign>(Search::AlsoInactive));
}

// Builds its worlds itself instead of using the fixture, since one has to end before the next
// begins. The second Load is still waiting when the first world goes, and must not be carried out
// by the second world's step.
TEST(ScenesAndTheWorld, NothingOutlivesIt) {
    Content::Put("scenes/Town.txt", "Town");
    Content::Put("templates/Egg.txt", "Egg");
    Ref<GameObject> egg;
    {
        World first;
        egg = Templates::Original("Egg");
        Scene::Load("Town");
        first.Step(0.02);
        Scene::Load("Town");
    }
    World second;
    second.Step(0.02);
    EXPECT_FALSE(egg);
    EXPECT_EQ(Scene::Name(), "");
    second.Step(0.02);
    EXPECT_TRUE(Templates::Original("Egg"));
}

}  // namespace
