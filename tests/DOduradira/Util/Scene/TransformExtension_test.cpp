/*
 * Checks rectangles, places and searches by name in the scene. The panel is moved by 1000 and
 * scaled by 2, so that values in its own space and in the world differ, and icon hangs on its
 * upper right corner.
 */
#include "client/DOduradira/Util/Scene/TransformExtension.h"

#include "tests/engine/math/Near.h"
#include "tests/support/WorldTest.h"

namespace {

struct TransformExtension : WorldTest {
    TransformExtension() {
        panel->SetLayout({.size = {200, 100}});
        panel->SetLocalPosition({1000, 0, 0});
        panel->SetLocalScale({2, 2, 2});
        icon->SetLayout({.anchors = {1, 1, 0, 0}, .offset = {-10, -20}, .size = {40, 30}, .pivot = {1, 0}});
    }

    Ref<GameObject> panel = GameObject::Create("panel"), icon = GameObject::Create("gold icon", panel);
    Ref<GameObject> other = GameObject::Create("other");
};

}  // namespace

TEST_F(TransformExtension, RectanglesCountAnchorsPivotAndScale) {
    // The corner is at (100, 50) from the panel's middle; the offset puts the pivot, the icon's
    // lower right, at (90, 30), so the left edge is 90 - 40 = 50. In the world x is 1000 + 2 * 50.
    EXPECT_EQ(Get_LocalRect(icon), (Rect{50, 30, 40, 30}));
    EXPECT_EQ(Get_WorldRect(icon), (Rect{1100, 60, 80, 60}));
    InitTransform(icon, true);
    // The offset is cleared, so x = 100 - 40.
    EXPECT_EQ(Get_LocalRect(icon), (Rect{60, 50, 40, 30}));
    Expand(icon);
    EXPECT_EQ(Get_WorldRect(icon), Get_WorldRect(panel));
}

TEST_F(TransformExtension, PlacesOneObjectByAnother) {
    other->SetPosition({3, 4, 0});
    icon->SetLocalPosition(LocalToLocalPosition(other, icon));
    EXPECT_THAT(icon->Position(), IsAbout(3, 4, 0));

    LookAtReverse(other, {0, 4, 0});
    // A look at its own place has no direction and must keep the turn towards x, along which icon
    // then moves from 3 to 5.
    LookAtReverse(other, other->Position());
    TranslateTargetForward(icon, other, 2);
    EXPECT_THAT(icon->Position(), IsAbout(5, 4, 0));
    InitTransform(icon, false);
    EXPECT_THAT(icon->Position(), IsAbout(0, 0, 0));
}

TEST_F(TransformExtension, FindsAPartOfANameOnlyBelow) {
    const auto deep = GameObject::Create("frame", icon);
    GameObject::Create("frame", panel);
    // The search goes down through icon before it comes to the panel's other frame.
    EXPECT_EQ(DeepFind(panel, "ram"), deep);
    EXPECT_FALSE(DeepFind(panel, "panel"));
}
