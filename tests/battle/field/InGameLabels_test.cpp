/*
 * Checks the labels that float over fighters: damage numbers, life bars, messages, thrown coins
 * and dice, speech and a flying star. Most come from a pool, are bound to a target on the field
 * and then follow its projection on the screen until their time is up. The tests therefore move
 * the target or the camera, advance time, and compare the label's place with that of its target,
 * or look at whether it still shows. Some also save a picture.
 */
#include "client/DOduradira/Pop/PopParts.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/battle/animation/QVCompDragon.h"
#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "client/reserve/battle/IQVCompSkill.h"
#include "client/ui/labels/CompInGameGUIFollowParticleImg.h"
#include "client/ui/labels/CompInGameGUIHitDamage.h"
#include "client/ui/labels/CompInGameGUIHpBar.h"
#include "client/ui/labels/CompInGameGUIMessage.h"
#include "engine/Figure.h"
#include "engine/Widgets.h"
#include "engine/draw/Draw.h"
#include "tests/battle/field/FieldTest.h"

namespace {

using Layer = JUI_WorldToCanvasCoord::InGameGUILayerType;

class InGameLabelsTest : public FieldTest {
protected:
    Ref<GameObject> Put(const std::string& figure, Vector3 place) {
        const auto actor = Make<Figure>(figure);
        actor->figure = figure;
        actor->Object().SetPosition(place);
        return actor->Object();
    }
    // Takes an object from the pool, binds it to its target and returns the component the test
    // wants. The binding is renewed on each spawn, because a pooled object may have followed
    // something else before.
    template <class T> Ref<T> Spawn(std::string_view pool, Ref<GameObject> over) {
        const auto spawned = JPool::Instance()->Spawn(pool);
        spawned->GetComponent<JUI_WorldToCanvasCoord>()->Init(over, {}, Layer::InGameGUI2);
        return spawned->GetComponent<T>();
    }
    /// Units from the left bottom of the screen.
    static Vector2 PlaceOf(const Component& label) { return label.Object().Position().XY(); }
    using FieldTest::PlaceOf;

    // Initialized after the base class, so the field and its camera already exist.
    Ref<GameObject> fighter = Put("dragon-water-pearl-adult", {3, 0, -10});
};

TEST_F(InGameLabelsTest, StayOverWhatMovesAlsoWhileTheCameraZooms) {
    const auto number = Spawn<CompInGameGUIHitDamage>("GUIInGameDamageMasterNormal_Prefab", fighter);
    const auto isOver = [&] { return (PlaceOf(*number) - PlaceOf(*fighter)).Length() < 1; };
    Step();
    // Positions of labels are compared directly with pixels here; less than one unit apart counts
    // as over the fighter.
    EXPECT_TRUE(isOver());
    fighter->SetPosition({-4, 0, 8});
    Step();
    EXPECT_TRUE(isOver());
    view->SetZoom({0, 0, 0}, 0.2f, 0.1f);
    Advance(0.2);
    EXPECT_TRUE(isOver());

    // Its next life is over somebody else.
    Advance(0.5);
    EXPECT_FALSE(number->Object().IsActive());
    const auto other = Put("slime-neutral", {0, 0, 30});
    // The pool hands out the same object again, so nothing of its first life, least of all its old
    // target, may remain.
    EXPECT_EQ(Spawn<CompInGameGUIHitDamage>("GUIInGameDamageMasterNormal_Prefab", other), number);
    Step();
    EXPECT_NEAR((PlaceOf(*number) - PlaceOf(*other)).Length(), 0, 1);
}

TEST_F(InGameLabelsTest, FindAPlaceOfTheFieldAlsoBetweenTheBarsOfATablet) {
    Draw::Open(1280, 960);
    // The size of the screen has changed under the camera, so its view port must be worked out
    // anew before anything is projected.
    view->RefreshViewPort();
    Step();
    const Vector2 fromMiddle = JUI_WorldToCanvasCoord::WorldToCanvsCoord(fighter->Position());
    // The conversion counts from the middle of the screen and PlaceOf from the left bottom; adding
    // half the screen brings both to the same origin.
    EXPECT_NEAR((fromMiddle + Screen::Size() / 2 - PlaceOf(*fighter)).Length(), 0, 1);
}

TEST_F(InGameLabelsTest, WriteNumbersShortly) {
    const auto number = Spawn<CompInGameGUIHitDamage>("GUIInGameDamageMasterNormal_Prefab", fighter);
    // Fractions are cut off, not rounded: 57.9 gives 57 and -0.5 gives 0. The huge 1e30 ends at
    // 9.22Qi, which matches the largest signed 64-bit integer, about 9.22e18.
    for (const auto& [damage, text] : {std::pair(1234.9, "1,234"), {-0.5, "0"}, {57.9, "57"}, {1e30, "9.22Qi"}}) {
        number->Set_Damage(damage);
        EXPECT_EQ(number->Object().GetComponentInChildren<Label>()->text, text);
    }
}

TEST_F(InGameLabelsTest, TheLifeOfAFighterShowsForAMomentAfterAHit) {
    const auto bar = Spawn<CompInGameGUIHpBar>("GUIInGameHpBar_Prefab", fighter);
    const auto fill = bar->Object().FindBelow("_hpFill")->GetComponent<Image>();
    bar->Init(AllyFlagsType::Evil, 200, 200);
    bar->SetHp(150);
    bar->SetHp(50);
    // Hits do not touch the picture until the next frame, which then shows just the last of them:
    // 50 of 200 is 0.25.
    EXPECT_EQ(fill->fill, 1);
    Step();
    EXPECT_EQ(fill->fill, 0.25f);
    Advance(0.8);
    EXPECT_TRUE(fill->Object().IsActiveInHierarchy());
    // The bar still shows 0.82 seconds after the hit and is hidden at 1.22.
    Advance(0.4);
    EXPECT_FALSE(fill->Object().IsActiveInHierarchy());
    bar->SetHp(40);
    Step();
    EXPECT_TRUE(fill->Object().IsActiveInHierarchy());
}

TEST_F(InGameLabelsTest, MessagesStayAsLongAsTheyAreTold) {
    const auto forever = CompInGameGUIMessage::Create("Stay", fighter, {});
    const auto brief = CompInGameGUIMessage::Create("Go", fighter, {.lifeTime = 2});
    Advance(1.9);
    EXPECT_TRUE(brief->IsSpawned());
    Advance(0.2);
    EXPECT_FALSE(brief->IsSpawned());
    EXPECT_TRUE(forever->IsSpawned());
}

TEST_F(InGameLabelsTest, LookAsTheyShall) {
    const char* kinds[] = {"MasterNormal",        "MasterDodge",   "MasterCritical",  "MasterCriticalDodge",
                           "MasterBonusCritical", "ServantNormal", "ServantCritical", "MasterRecoveryHP"};
    float z = -26, damage = 573.4f;
    for (const char* kind : kinds) {
        // The braces are evaluated from left to right, so x is chosen by the old z and the new z
        // is stored after that. The first target stands at x 0 and z -16; the first four, up to z
        // 14, share x 0, and the other four, from z 24 to 54, stand at x 4.
        const auto target = Put("dragon-fire-pip-adult", {z < 10 ? 0.f : 4.f, 0, z += 10});
        // Each number is 7.7 times the one before, from about 4,415 to about 7.1 billion, so the
        // picture shows short and abbreviated ones.
        Spawn<CompInGameGUIHitDamage>("GUIInGameDamage" + std::string(kind) + "_Prefab", target)
            ->Set_Damage(damage *= 7.7f);
        const auto bar = Spawn<CompInGameGUIHpBar>("GUIInGameHpBar_Prefab", target);
        // This reads z after its increase, so the four at x 0 are good and the four at x 4 evil.
        bar->Init(z < 20 ? AllyFlagsType::Good : AllyFlagsType::Evil, 1, 1);
        bar->SetHp(0.6f);
    }
    CompInGameGUIMessage::Create("Ready to rise", fighter, {.color = CompInGameGUIMessage::ColorType::Success});
    Advance(0.2);
    SavePicture("field_labels");
}

TEST_F(InGameLabelsTest, ShowWhatADragonThrowsAndSays) {
    const Ref<QVDragonLuckyChance> chances[] = {Make<QVDragonLuckyChanceCoin>(), Make<QVDragonLuckyChanceDice>()};
    float z = -20;
    for (const Ref<QVDragonLuckyChance>& chance : chances) {
        chance->drowCount = 3;
        CompActor& thrower = Send(Dragon(0), {3, 0, z += 14});
        thrower.StartRoutine(IQVCompSkill::UpdateLuckyChance(thrower.Object(), chance, {}));
    }
    Send(Dragon(1), {3, 0, z + 14}).Object().GetComponentInChildren<QVCompDragon>()->ShowOneLineSppech();
    Advance(0.7);
    SavePicture("field_throws");
    // Three are thrown of each kind, so index 2 is the last one, and its presence stands for the
    // full count.
    for (const char* shown : {"m_coin[2]", "m_dice[2]", "balloon"}) EXPECT_TRUE(IsShown(shown)) << shown;
    EXPECT_NE(TextOf("balloon/text"), "");
    Advance(2.5);
    for (const char* gone : {"m_coin", "m_dice", "balloon"}) EXPECT_FALSE(IsShown(gone)) << gone;
}

TEST_F(InGameLabelsTest, LieBehindAWindowThatCoversTheBattle) {
    const auto message = CompInGameGUIMessage::Create("Not now", fighter, {});
    const auto window = Build<PopCover>("\n  anchors = -1 -1 3 3\n  PopCover.color = #fff4dc");
    Canvas::TopOf(window->Object())->Object().layer = int32_t(LayerType::UI);
    view->OnWindowShowStateChanged(true);
    Step();
    // Taken while the message still exists. Once it is despawned the picture must be the same to
    // the pixel, which holds only if the message did not show through the window.
    const Pixels covered = Draw::Read();
    JPool::Instance()->Despawn(message->Id());
    Step();
    EXPECT_EQ(Draw::Read(), covered);
}

TEST_F(InGameLabelsTest, AStarFliesToItsRoadAndIsGone) {
    const auto star = Build<CompInGameGUIStarRoad>();
    star->target = GameObject::Create("road", star->Object().Parent());
    star->target->SetLocalPosition({-300, 300, 0});
    int arrived = 0;
    star->OnArrive = {star, [&] { ++arrived; }};
    star->Go({0, -100});
    Advance(0.7);
    SavePicture("field_star");
    // At 0.95 seconds the star is close to its target but has not reported its arrival yet.
    Advance(0.25);
    const auto rider = star->Object().Find("trans");
    EXPECT_NEAR((rider->Position() - star->target->Position()).Length(), 0, 60);
    EXPECT_EQ(arrived, 0);
    Advance(3);
    // The long wait also shows that the arrival is reported once and not again.
    EXPECT_EQ(arrived, 1);
    EXPECT_FALSE(star->Object().IsActive());
}

}  // namespace
