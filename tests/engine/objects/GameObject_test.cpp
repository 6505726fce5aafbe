/*
 * Checks the tree of game objects: searching it, copying it, and how places and rectangles follow
 * the parent. The fixture builds the same tree for each test: a carries a Belfry and has the
 * children b and d, c lies below b, and these three carry Bells. Its members are initialised in
 * the order in which they stand, so a parent has to stand before its children. Rung strings the
 * names of the found ringers together, so a single word such as "adbc" shows both what was found
 * and in which order.
 */
#include "tests/support/HeardLog.h"
#include "tests/support/WorldTest.h"

namespace {

MATCHER_P(IsNear, expected, "") {
    *result_listener << "is " << arg.x << " " << arg.y << " " << arg.z;
    // Turning and scaling leave rounding errors, so places within 0.0001 of each other count as
    // the same.
    return (arg - expected).Length() < 1e-4f;
}

struct IRinger {
    virtual ~IRinger() = default;
    virtual void Ring(std::string& heard) = 0;
};

/// Its interface stands first, so that no cast is the same address.
class Bell : public IRinger, public Component {
public:
    void Ring(std::string& heard) override {
        // A negative pitch is the tests' way to make a ringer fail. It throws before the name is
        // added, so heard stays as it was.
        if (pitch < 0) throw std::runtime_error("cracked");
        heard += Object().name;
    }
    int32_t pitch = 0;
    FIELDS(Bell, pitch);
};
COMPONENT(Bell);

class Belfry : public Bell {
public:
    // A struct with FIELDS of its own, so that a reference inside a list of structs is also
    // followed when an object is copied.
    struct Rope {
        Ref<IRinger> ringer;
        FIELDS(Rope, ringer);
    };

    // Keeps what is already in place when OnAwake runs, for the test of copying to look at.
    void OnAwake() override { placeAtWaking = Object().Position(), hadDoorAtWaking = bool(door); }

    Ref<GameObject> door, neighbour;
    std::vector<Rope> ropes;
    // Left out of FIELDS on purpose of the copying test: a copy keeps the default 0 here.
    int32_t undescribed = 0;
    Vector3 placeAtWaking;
    bool hadDoorAtWaking = false;
    FIELDS(Belfry, door, neighbour, ropes);
};
COMPONENT(Belfry);

class Objects : public WorldTest {
protected:
    template <class T> static std::string Rung(const std::vector<Ref<T>>& ringers) {
        std::string heard;
        for (const Ref<T>& ringer : ringers) ringer->Ring(heard);
        return heard;
    }

    Ref<GameObject> a = Make<Belfry>("a")->Object();
    Ref<GameObject> b = Make<Bell>("b", a)->Object();
    Ref<GameObject> c = Make<Bell>("c", b)->Object();
    Ref<GameObject> d = Make<Bell>("d", a)->Object();
};

TEST_F(Objects, AreSearchedByClassOrInterfaceInHierarchyOrder) {
    EXPECT_EQ(Rung(a->GetComponentsInChildren<IRinger>()), "abcd");
    // Hides c along with it, so a and d remain.
    b->SetActive(false);
    EXPECT_EQ(Rung(a->GetComponentsInChildren<Bell>()), "ad");
    // An index below zero puts d first, ahead of b.
    d->SetSiblingIndex(-5);
    EXPECT_EQ(Rung(a->GetComponentsInChildren<Bell>(Search::AlsoInactive)), "adbc");

    // The search upwards passes b, whose Bell is no Belfry, while the one below begins with c
    // itself and finds its own Bell.
    EXPECT_EQ(c->GetComponentInParent<Belfry>(), a->GetComponent<Bell>());
    EXPECT_EQ(c->GetComponentInParent<IRinger>(), c->GetComponent<Bell>());
    EXPECT_FALSE(b->GetComponentInChildren<Belfry>(Search::AlsoInactive));
    EXPECT_EQ(a->Find("b/c"), c);
    // Find follows a path from a, so "c" alone is no match while "b/c" is. An index past the last
    // child or a missing parent gives an empty Ref and no error.
    EXPECT_FALSE(a->Find("c") || a->FindBelow("c", Search::ActiveOnly) || a->Child(2) || a->Parent());
}

TEST_F(Objects, ListenersAreToldByTheirInterfaceInTheGivenOrder) {
    // Given against the order of the tree. The destroyed b is skipped, while d is told although it
    // is hidden.
    const Listeners listeners({d->GetComponent<Bell>(), b->GetComponent<Bell>(), a->GetComponent<Bell>()});
    DestroyNow(b);
    d->SetActive(false);
    std::string heard;
    listeners.Tell(&IRinger::Ring, heard);
    EXPECT_EQ(heard, "da");

    HeardLog log;
    d->GetComponent<Bell>()->pitch = -1;
    listeners.Tell(&IRinger::Ring, heard);
    // The text still holds "da" from the first round. Now d fails and a adds the last letter.
    EXPECT_EQ(heard, "daa") << "one that fails doesn't silence the others";
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("Bell.")));
}

TEST_F(Objects, ClassesAreKnownByName) {
    const ComponentClass* belfry = ComponentClass::Find("Belfry");
    ASSERT_TRUE(belfry);
    EXPECT_TRUE(belfry->IsA(ComponentClass::Of<Bell>()));
    EXPECT_FALSE(ComponentClass::Of<Bell>().IsA(*belfry));
    // Here the class is known only at run time, so the result has to be cast to Belfry.
    EXPECT_TRUE(d->AddComponent(*belfry).As<Belfry>());
}

TEST_F(Objects, ACopyPointsIntoItselfAndKeepsWhatLiesOutside) {
    const Ref<GameObject> outside = GameObject::Create("outside");
    Belfry& original = *a->GetComponent<Belfry>();
    original.pitch = 3, original.undescribed = 4;
    original.door = d, original.neighbour = outside;
    original.ropes = {{c->GetComponent<IRinger>()}};
    b->SetActive(false);

    // The new parent d is itself a part of the tree that is being copied.
    const Ref<GameObject> copy = Instantiate(a, {1, 2, 3}, {}, d);

    const Belfry& twin = *copy->GetComponent<Belfry>();
    // pitch comes along through the FIELDS of Bell, although Belfry's own list does not name it.
    EXPECT_EQ(std::pair(twin.pitch, twin.undescribed), std::pair(3, 0));
    // A reference into the copied tree is turned to the matching object of the copy, and one that
    // leads outside stays as it is.
    EXPECT_EQ(twin.door, copy->Find("d"));
    EXPECT_EQ(twin.neighbour, outside);
    EXPECT_EQ(twin.ropes.at(0).ringer, copy->Find("b/c")->GetComponent<IRinger>());
    EXPECT_FALSE(copy->Find("b")->IsActive());
    // Fields and place are set before the copy wakes, so OnAwake can rely on them.
    EXPECT_TRUE(twin.hadDoorAtWaking);
    EXPECT_THAT(twin.placeAtWaking, IsNear(Vector3{1, 2, 3}));

    DestroyNow(copy->Find("b"));
    EXPECT_FALSE(twin.ropes[0].ringer);
    EXPECT_TRUE(original.ropes[0].ringer);
}

TEST_F(Objects, FollowTheirParentsPlaceTurnAndScale) {
    c->SetLocalPosition({0, 0, 1});
    EXPECT_THAT(c->Position(), IsNear(Vector3{0, 0, 1}));
    a->SetLocalPosition({10, 0, 0});
    a->SetLocalRotation(Quaternion::Euler({0, 90, 0}));
    b->SetLocalScale({-2, 2, 2});
    // c's 1 along z is doubled by b to 2, turned by a from z to x, and moved by 10, which gives
    // 12.
    EXPECT_THAT(c->Position(), IsNear(Vector3{12, 0, 0}));

    c->SetPosition({1, 2, 3});
    // With true c keeps its place, turn and scale in the world, so its local values become what
    // the parents had made of them.
    c->SetParent(nullptr, true);
    EXPECT_THAT(c->LocalPosition(), IsNear(Vector3{1, 2, 3}));
    EXPECT_THAT(c->LocalScale(), IsNear(Vector3{-2, 2, 2}));
    EXPECT_THAT(c->Forward(), IsNear(Vector3::kRight));
    // b lies below a, so this would close a circle.
    EXPECT_THROW(a->SetParent(b), std::invalid_argument);
}

TEST_F(Objects, LieInTheirParentsRectangle) {
    a->SetLayout({.size = {200, 100}, .pivot = {0, 0}});
    b->SetLayout({.anchors = {0, 0, 1, 0.5f}, .size = {-20, 0}});
    c->SetLayout({.anchors = {1, 1, 0, 0}, .offset = {-5, -5}, .size = {30, 30}, .pivot = {1, 1}});
    // b is as wide as a less 20, 200 - 20 = 180, and half as high, 50. It spans x from 10 to 190,
    // so c, hung 5 inside its top right corner, stands at 185, 45.
    EXPECT_EQ(b->Size(), (Vector2{180, 50}));
    EXPECT_THAT(c->Position(), IsNear(Vector3{185, 45, 0}));

    a->SetChildShift({0, 7});
    a->SetLayout({.size = {400, 100}, .pivot = {0, 0}});
    // The width has grown by 200 and the shift adds 7 to the height: 185 + 200 = 385 and 45 + 7 =
    // 52.
    EXPECT_THAT(c->Position(), IsNear(Vector3{385, 52, 0}));
    c->SetPosition({1, 1, 0});
    EXPECT_THAT(c->Position(), IsNear(Vector3{1, 1, 0}));
}

}  // namespace
