/*
 * Lends out copies of templates, takes them back and checks what the pool keeps, reuses and
 * destroys. Author writes a template whose child, a PooledArrow, notes the pool's calls in their
 * order and can act in the middle of one through onHeard. A copy is known by its id, which changes
 * with each spawning, while the object behind it is used again. Labels belong to a pool and tags
 * to a single copy, and both can be used to send copies back. Pools that are cut down lose their
 * surplus by the next Step.
 */
#include "client/DOduradira/Services/JPool.h"

#include "client/DOduradira/Services/JResources.h"
#include "engine/content/Content.h"
#include "engine/motion/Effect.h"
#include "tests/support/HeardLog.h"
#include "tests/support/WorldTest.h"

namespace {

using testing::ElementsAre;

// Stands for a component that takes part in all the pool's events. Its list of what it heard is
// not emptied when the copy returns, so it runs on through several lives.
class PooledArrow : public Component,
                    public IJPoolObjectEvent,
                    public IJPoolObjectEventAfterEnable,
                    public IJPoolObjectEventOnLifeTimeEnd,
                    public IJPoolCreator {
public:
    void OnSpawnedBeforeEnable() override { Hear("before"); }
    void OnEnable() override { Hear("enable"); }
    void OnSpawnedAfterEnable() override { Hear("after"); }
    void OnLifeTimeEnd() override { Hear("end"); }
    void OnDisable() override { Hear("disable"); }
    void OnDespawned() override { Hear("despawned"); }
    void Create_Pool() override { JPool::Instance()->Create_Pool(needs, 2); }

    std::string needs;
    std::vector<std::string> heard;
    std::function<void(std::string_view)> onHeard;

private:
    void Hear(std::string what) {
        // Noted before the listener runs, so the call is on record even if the listener throws or
        // destroys the copy.
        heard.push_back(what);
        if (onHeard) onHeard(what);
    }
    // Makes needs settable from a template, as in "tip.needs = Arrow".
    FIELDS(PooledArrow, needs);
};
COMPONENT(PooledArrow);

class Pools : public WorldTest {
protected:
    Pools() {
        JResources::Create();
        Author("Arrow");
        Author("Spark");
    }

    static void Author(const std::string& name, const std::string& lines = "") {
        // The extra lines follow the child, so with two spaces they belong to the root, and
        // "tip.needs" reaches into the child.
        Content::Put("templates/" + name + ".txt", name + " : JPoolObject\n  tip : PooledArrow\n" + lines);
    }

    std::vector<Ref<JPoolObject>> SpawnSome(std::string_view name, int count) {
        std::vector<Ref<JPoolObject>> copies;
        while (count-- > 0) copies.push_back(pool->Spawn(name));
        return copies;
    }

    static PooledArrow& TipOf(Ref<JPoolObject> copy) {
        // A copy that has returned is inactive, and a plain search would not find its tip.
        return *copy->Object().GetComponentInChildren<PooledArrow>(Search::AlsoInactive);
    }

    // Initialised before the constructor's body, so the pool exists before JResources and before
    // the first template is written.
    const Ref<JPool> pool = JPool::Create();
};

TEST_F(Pools, LendACopyAndTakeItBackToItsPlace) {
    const Ref<JPoolObject> arrow = pool->Spawn("Arrow", {.position = {1, 2, 3}, .scale = {2, 2, 2}});
    const Ref<GameObject> home = arrow->Object().Parent();
    // What is lent ends with this life of the copy: the reference is empty later, even though the
    // same object is out again.
    const Ref<PooledArrow> lent = arrow->Lend(TipOf(arrow));
    EXPECT_EQ(arrow->Object().Position(), (Vector3{1, 2, 3}));
    EXPECT_EQ(arrow->Object().Scale(), (Vector3{2, 2, 2}));
    arrow->stringTag = "shot";
    arrow->Object().SetParent(GameObject::Create("victim"));

    // The first 0 takes the arrow back. The second 0, -1 and 7 belong to no spawned copy and must
    // do nothing, so "despawned" is heard once.
    for (const int64_t id : {0, 0, -1, 7}) pool->Despawn(id);
    EXPECT_THAT(TipOf(arrow).heard, ElementsAre("before", "enable", "after", "disable", "despawned"));
    EXPECT_EQ(arrow->Object().Parent(), home);
    EXPECT_EQ(arrow->Id(), JPoolObject::kNoId);

    EXPECT_EQ(pool->Spawn("Arrow"), arrow);
    // The same object comes back with the next id and without the tag of its last life.
    EXPECT_EQ(std::pair(arrow->Id(), arrow->stringTag), std::pair(int64_t{1}, std::string()));
    EXPECT_FALSE(lent);
    EXPECT_NE(pool->Spawn("Arrow"), arrow);
    EXPECT_EQ(pool->Get_TotalPoolObjectCount(), 2);
}

TEST_F(Pools, CountTheirMasterWhenTheyGrowAndMakeThoseThatTheyNeed) {
    Author("Bow", "  tip.needs = Arrow");
    // The first demand makes 3 copies and a smaller one changes nothing. A pool that grows counts
    // its master as one of those asked for, so 6 gives 5 copies. The 2 added below are the arrows
    // that the bow's tip asks for, made once.
    for (const auto [asked, copies] : {std::pair(3, 3), {2, 3}, {6, 5}}) {
        pool->Create_Pool("Bow", asked);
        EXPECT_EQ(pool->Get_TotalPoolObjectCount(), copies + 2);
    }
    EXPECT_TRUE(pool->IsPoolExists("Arrow"));
}

TEST_F(Pools, GiveNoneForWhatIsNotThere) {
    Content::Put("templates/Rock.txt", "Rock");
    // The first name has no template, and the second has one without a JPoolObject.
    EXPECT_FALSE(pool->Spawn("Nothing") || pool->Spawn("Rock"));
    pool->Create_Pool("Arrow", 1);
    const Ref<JPoolObject> arrow = pool->Spawn("Arrow");
    pool->DespawnAll();
    // The pool's one copy is destroyed behind its back. The next spawning comes upon the dead
    // entry and gives none; the one after makes a new copy.
    DestroyNow(arrow->Object());
    EXPECT_FALSE(pool->Spawn("Arrow"));
    EXPECT_TRUE(pool->Spawn("Arrow"));
}

TEST_F(Pools, DespawnByLabelAndTag) {
    pool->Create_Pool("Spark", 1, {}, JPool::Label_MyDragon);
    const auto arrows = SpawnSome("Arrow", 2), sparks = SpawnSome("Spark", 2);
    const auto spawned = [&] {
        return std::vector{arrows[0]->IsSpawned(), arrows[1]->IsSpawned(), sparks[0]->IsSpawned(),
                           sparks[1]->IsSpawned()};
    };
    // A tag reaches across pools, so one arrow and one spark go together.
    arrows[0]->stringTag = sparks[0]->stringTag = "shot";
    pool->Despawn_All_ByTag("shot");
    EXPECT_THAT(spawned(), ElementsAre(false, true, false, true));
    pool->Despawn_All_IfDontHasLabel(JPool::Label_MyDragon);
    EXPECT_THAT(spawned(), ElementsAre(false, false, false, true));
    pool->Despawn_ByLabel(JPool::Label_MyDragon);
    EXPECT_THAT(spawned(), testing::Each(false));
}

TEST_F(Pools, OfTheStageBeforeGoUnlessThisOneNeedsThem) {
    const Ref<JPoolObject> arrow = pool->Spawn("Arrow"), spark = pool->Spawn("Spark");
    pool->Change_Label(JPool::Label_Current, JPool::Label_Previous);
    // Asking again for a pool that exists puts it back under the current label, even if it need
    // not grow. So the spark outlives the two calls for the previous label, and the arrow does
    // not.
    pool->Create_Pool("Spark", 1);
    pool->Delete_PoolByLabelOnly(JPool::Label_Previous);
    pool->Despawn_ByLabel(JPool::Label_Previous);
    Step();
    EXPECT_TRUE(!arrow && !pool->IsPoolExists("Arrow") && spark->IsSpawned());
    pool->Delete_PoolAll();
    // With the pools gone the ids begin at 0 again, so an id kept from before may now mean another
    // copy.
    EXPECT_EQ(pool->Spawn("Arrow")->Id(), 0);
}

TEST_F(Pools, ShrinkWithoutTouchingWhatIsSpawned) {
    struct Case {
        int spawned, finalCount, left;
    };
    // Ten copies each time. With 8 out and 5 wanted, 8 stay, since spawned ones are not touched;
    // with 2 out, 5 stay. A wish for 0 still leaves one, and 11 makes no new ones.
    for (const auto [spawned, finalCount, left] : {Case{8, 5, 8}, {2, 5, 5}, {0, 0, 1}, {2, 11, 10}}) {
        pool->Delete_PoolAll();
        pool->Create_Pool("Arrow", 10);
        const auto out = SpawnSome("Arrow", spawned);
        pool->DespawnAll_UnusedObject(JPool::Label_Current, finalCount);
        Step();
        EXPECT_THAT(out, testing::Each(testing::IsTrue()));
        // Spawning as many as should be idle and then finding the same total proves that they were
        // really there and none had to be made.
        EXPECT_THAT(SpawnSome("Arrow", left - spawned), testing::Each(testing::IsTrue()));
        EXPECT_EQ(pool->Get_TotalPoolObjectCount(), left);
    }
}

TEST_F(Pools, AreCutDownExceptThoseOfOneLabel) {
    pool->Create_Pool("Spark", 3, {}, JPool::Label_MyDragon);
    const auto arrows = SpawnSome("Arrow", 4), sparks = SpawnSome("Spark", 1);
    // Unlike the shrinking above, this calls spawned copies back too. Of the four arrows one is
    // kept although 0 is asked, and with the three sparks that makes 4.
    pool->DespawnAll_And_DestroyToCount(JPool::Label_MyDragon, 0);
    Step();
    EXPECT_TRUE(sparks[0]->IsSpawned() && !arrows[1]);
    EXPECT_EQ(pool->Get_TotalPoolObjectCount(), 4);
    EXPECT_EQ(pool->Spawn("Arrow"), arrows[0]);
}

TEST_F(Pools, MayGiveTheirEffectsMaterialsThatAllCopiesShare) {
    Author("Fog", "  mist : Effect\n  own : Effect hidden\n");
    Author("Smoke", "  mist : Effect\n  own : Effect hidden\n");
    // Set on the loaded template before the first spawning, since the copies are made from it.
    JResources::Instance()->LoadOBJ("Smoke")->GetComponent<JPoolObject>()->useInstanceParticleMaterial = true;
    const auto materialsOf = [&](std::string_view name) {
        std::vector<const Material*> materials;
        for (const auto& copy : SpawnSome(name, 2)) {
            for (const auto& effect : copy->Object().GetComponentsInChildren<Effect>(Search::AlsoInactive))
                materials.push_back(effect->material.get());
        }
        return materials;
    };
    EXPECT_THAT(materialsOf("Fog"), testing::Each(nullptr));
    const auto shared = materialsOf("Smoke");
    // Two copies with two effects each: the third and fourth materials are those of the first copy
    // again, but the two effects of one copy differ.
    EXPECT_THAT(shared, ElementsAre(testing::NotNull(), testing::NotNull(), shared[0], shared[1]));
    EXPECT_NE(shared[0], shared[1]);
}

TEST_F(Pools, ACopyReturnsAtTheEndOfItsTimeAndItsFrames) {
    Author("Puff",
           "  hasLifeTime = true\n  lifeTimeType = Random\n  lifeTimeMin = 1\n  lifeTimeMax = 2\n"
           "  useMinimumLiveFrameCount = true\n  minimumLiveFrameCount = 3");
    const Ref<JPoolObject> puff = pool->Spawn("Puff");
    for (int frame = 1; frame <= 4; ++frame) {
        world.Step(5);
        // The first frame of 5 seconds already exceeds the longest life of 2, yet the copy must
        // also live its 3 frames. It goes in the fourth.
        EXPECT_EQ(puff->IsSpawned(), frame < 4);
    }
    pool->Spawn("Puff");
    // The life is drawn between 1 and 2 seconds, so the copy is surely there at 0.98 and surely
    // gone at 2.02.
    Advance(0.98);
    EXPECT_TRUE(puff->IsSpawned());
    Advance(1.04);
    EXPECT_FALSE(puff->IsSpawned());
}

TEST_F(Pools, APlacedObjectEndsOnceAndTakesNoCopyWithIt) {
    const auto placed = BuildObject("flare : JPoolObject, PooledArrow\n  hasLifeTime = true\n  lifeTime = 1");
    Step();
    pool->Delete_PoolAll();
    // Ids have begun anew, so this arrow may have the id of the placed object. The end of that one
    // must not take the arrow along.
    const Ref<JPoolObject> sameId = pool->Spawn("Arrow");
    Advance(2);
    EXPECT_THAT(placed->GetComponent<PooledArrow>()->heard,
                ElementsAre("enable", "before", "after", "end", "disable", "despawned"));
    EXPECT_TRUE(sameId->IsSpawned());
}

TEST_F(Pools, FindOldCopiesAndThoseThatSpawnOthersAfterMuchComingAndGoing) {
    const Ref<JPoolObject> arrow = pool->Spawn("Arrow");
    pool->DespawnAll();
    Ref<JPoolObject> trail;
    TipOf(arrow).onHeard = [&](std::string_view what) {
        // Spawns from within a spawning, while the pool is still busy with the arrow.
        if (what == "after") trail = pool->Spawn("Spark");
    };
    pool->Spawn("Arrow");
    for (int i = 0; i < 100; ++i) pool->Despawn(pool->Spawn("Spark")->Id());
    // The arrow, the trail and one spark that served all hundred rounds.
    EXPECT_EQ(pool->Get_TotalPoolObjectCount(), 3);

    pool->Despawn(arrow->Id());
    EXPECT_TRUE(!arrow->IsSpawned() && trail->IsSpawned());
    pool->Despawn(trail->Id());
    EXPECT_FALSE(trail->IsSpawned());
}

TEST_F(Pools, SurviveWhatTheirListenersDo) {
    Author("Puff", "  hasLifeTime = true");
    const Ref<JPoolObject> puff = pool->Spawn("Puff");
    TipOf(puff).onHeard = [&](std::string_view what) {
        // Returning the copy while it is already on its way back must not start a second return.
        // The exception is logged once and does not stop the pool.
        if (what == "end" || what == "despawned") pool->Despawn(puff->Id());
        if (what == "despawned") throw std::runtime_error("careless");
    };
    HeardLog log;
    Step();
    EXPECT_EQ(log.Take().size(), 1);
    // Here the pools disappear while DespawnAll is still going through them.
    TipOf(puff).onHeard = [&](std::string_view what) { what == "despawned" ? pool->Delete_PoolAll() : void(); };
    const auto again = SpawnSome("Puff", 2);
    EXPECT_TRUE(again[0] == puff && again[1] != puff);
    pool->DespawnAll();
    Step();
    EXPECT_FALSE(again[0] || again[1]);
}

}  // namespace
