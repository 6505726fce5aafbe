/*
 * Feeds AutoLayout with windows made at random and checks rules that must hold for all of them,
 * not single results. Lines writes orderly templates, whose windows ExpectOrder then searches for
 * overlaps and things out of bounds; OddLines writes unruly ones, which just have to come to rest.
 * The seed is fixed and each test starts with a fresh fixture, so a failing window comes back on
 * the next run, and its template is printed with the failure.
 */
#include "engine/canvas/Staging.h"
#include "engine/layout/Pane.h"
#include "engine/math/RectMath.h"
#include "engine/templates/Templates.h"
#include "engine/values/Random.h"
#include "tests/support/CanvasTest.h"

namespace {

// Pairs of a name and the component it gets. Lines puts a number behind the name, as in "cost1001
// : Label".
constexpr std::pair<const char*, const char*> kFields[] = {
    {"title", "Label"},   {"message", "Label"},   {"cost", "Label"},   {"amount", "Label"},   {"thing", "Label"},
    {"buy", "Button"},    {"shop", "Button"},     {"other", "Button"}, {"help", "Button"},    {"close", "Button"},
    {"minus", "Button"},  {"plus", "Button"},     {"tabs", "Button"},  {"sound", "Toggle"},   {"volume", "Slider"},
    {"sort", "DropDown"}, {"nick", "InputField"}, {"life", "Gauge"},   {"portrait", "Image"}, {"egg", "Image"}};

/// Those that belong to each other, lie on each other or hold anything.
constexpr const char* kOddFields[] = {"costIcon : Image",
                                      "costText : Label",
                                      "buy : Button",
                                      "buyText : Label",
                                      "buyNoti",
                                      "lock",
                                      "select : Image",
                                      "bg : Image",
                                      "hero : Figure",
                                      "life : Gauge",
                                      "lifeText : Label",
                                      "tabs : Toggle",
                                      "emptyText : Label",
                                      "list : ScrollView",
                                      "cells : CellList",
                                      "column : Stack",
                                      "popSure",
                                      "firstPage",
                                      "lastPage",
                                      "slot",
                                      "box",
                                      "exit : Button",
                                      "title : Label",
                                      "any : TakesAnyRole",
                                      "some : TakesAnyRole",
                                      "dial : Slider, TakesAnyRole"};

class TakesAnyRole : public Component, public HasLayoutRole {
public:
    // OddLines sets this to anything from 0 to 8, whatever the object really holds, so the layout
    // meets roles that don't suit their content.
    int32_t role = 0;

    LayoutRole RoleInLayout() const override { return LayoutRole(role); }
    FIELDS(TakesAnyRole, role);
};
COMPONENT(TakesAnyRole);

class RandomWindowsTest : public CanvasTest {
protected:
    /// Numbers keep fields from belonging to each other by their names.
    std::string Lines(int32_t count, const std::string& indent) {
        std::string lines;
        for (int32_t i = 0; i < count; ++i) {
            // Counts on through all windows of a test, from 1001, so no two lines share a number.
            const std::string number = std::to_string(++_made + 1000);
            const std::string twins = Sometimes(12) ? " x" + std::to_string(_random.NextInt(2, 15)) : "";
            const std::string rest = twins + (Sometimes(8) ? " hidden\n" : "\n");
            // Parts nest at indents of 2 and 4, which puts the deepest fields at 6. A part holds 0
            // to 13 lines, or at most 4 when it is repeated, since its copies multiply them.
            // Scroll views are made at the outermost level alone.
            if (indent.size() < 6 && Sometimes(7)) {
                lines += indent + "part" + number + (indent.size() == 2 && Sometimes(3) ? " : ScrollView" : "") + rest;
                lines += Lines(_random.NextInt(0, twins.empty() ? 14 : 5), indent + "  ");
            } else {
                const auto& [name, kind] = kFields[_random.NextInt(0, int32_t(std::size(kFields)))];
                lines += indent + name + number + " : " + kind + rest;
            }
        }
        return lines;
    }

    std::string OddLines(int32_t count, const std::string& indent) {
        std::string lines;
        auto fields = std::to_array(kOddFields);
        for (int32_t i = 0; i < count; ++i) {
            // Draws without repeats by swapping a field from the rest into position i, so siblings
            // differ in name. The count must not exceed the length of the list; callers ask for 6
            // at most.
            std::swap(fields[i], fields[_random.NextInt(i, int32_t(fields.size()))]);
            const std::string field = fields[i], below = indent + "  ";
            lines += indent + field + (Sometimes(6) ? " x3" : "") + (Sometimes(8) ? " hidden\n" : "\n");
            if (field.ends_with("Role")) lines += below + "role = " + std::to_string(_random.NextInt(0, 9)) + '\n';
            // A flat or a tall size by turns, which may clash with what is put inside.
            if (Sometimes(8)) lines += below + (Sometimes(2) ? "size = 300 80\n" : "size = 90 400\n");
            if (indent.size() < 8 && Sometimes(2)) lines += OddLines(_random.NextInt(1, 4), below);
        }
        return lines;
    }

    // The upper bound of NextInt is not included, so Sometimes(8) is true for one of the eight
    // values 0 to 7.
    bool Sometimes(int32_t oneIn) { return _random.NextInt(0, oneIn) == 0; }

    struct Leaf {
        const GameObject* object;
        Rect place;
        Ref<ScrollView> view;  // the nearest that carries it
    };

    // Collects what is really shown. Inactive and folded objects and the layout's panes are left
    // out with all below them. A part is no leaf itself, as its children are meant to lie in it,
    // but a part that scrolls is one, seen from outside.
    static void FindLeaves(const GameObject& object, Ref<ScrollView> view, std::vector<Leaf>& leaves) {
        for (const auto& child : object.OwnedChildren()) {
            const Ref<Staging> staging = child->GetComponent<Staging>();
            if (!child->IsActive() || (staging && staging->isFolded) || child->GetComponent<LayoutPane>()) continue;
            const Ref<ScrollView> own = child->GetComponent<ScrollView>();
            // The layout can have an object clipped by a view that isn't above it in the tree, so
            // clippedBy comes before the view handed down.
            const Ref<ScrollView> carrier = staging && staging->clippedBy ? staging->clippedBy.As<ScrollView>() : view;
            if (own || !child->name.starts_with("part")) leaves.push_back({child.get(), Seen(*child), carrier});
            FindLeaves(*child, own ? own : carrier, leaves);
        }
    }

    /// On a tile, all lies over its picture.
    static bool ShareATile(const GameObject& one, const GameObject& other) {
        // A parent exactly as wide as high counts as a tile, and there things may overlap freely.
        // Otherwise just an object and what is below it may. The test isn't symmetric, so callers
        // ask both ways round.
        const Vector2 size = one.Parent()->Size();
        return (size.x == size.y && other.IsWithin(*one.Parent())) || other.IsWithin(one);
    }

    static bool LiesWithin(const Rect& room, const Rect& place) {
        // An empty place lies anywhere. Otherwise the part inside the room may be smaller by less
        // than 0.1: sticking out by 0.05 passes as rounding, 0.2 fails.
        return place.IsEmpty() || (Intersection(room, place).Size() - place.Size()).Length() < 0.1f;
    }

    void ExpectOrder(const GameObject& window) {
        std::vector<Leaf> leaves;
        FindLeaves(window, {}, leaves);
        // Negative borders widen the rectangle, which allows for things that stick out over three
        // of the window's edges. Even with this rim the window must fit the screen.
        const Rect withRim = Borders{-34, -26, -14, 0}.Inside(Seen(window));
        ASSERT_TRUE(LiesWithin({0, 0, 1280, 720}, withRim));
        for (const Leaf& leaf : leaves) {
            Rect room = leaf.view ? Borders{-1, -1, -1, -1}.Inside(Seen(leaf.view->Object())) : withRim;
            // Adds how far the view can scroll, because what lies below its edge can still be
            // reached.
            if (leaf.view) room.height += leaf.view->End().y;
            ASSERT_TRUE(LiesWithin(room, leaf.place)) << leaf.object->Path();
            // Starts behind the current leaf, so each pair is met once.
            for (const Leaf& other : std::span(&leaf + 1, leaves.data() + leaves.size())) {
                const Rect shared = Intersection(leaf.place, other.place);
                // Leaves carried by different views are clipped and scrolled apart, so their
                // places can't be compared. A shared strip thinner than 0.1 is rounding.
                if (leaf.view != other.view || shared.width < 0.1f || shared.height < 0.1f) continue;
                ASSERT_TRUE(ShareATile(*leaf.object, *other.object) || ShareATile(*other.object, *leaf.object))
                    << leaf.object->Path() << " and " << other.object->Path();
            }
        }
    }

    Random _random{7};
    int32_t _made = 0;
};

TEST_F(RandomWindowsTest, NothingOverlapsLeavesItsWindowOrKeepsMoving) {
    for (int32_t round = 0; round < 120 && !HasFailure(); ++round) {
        // Without motion the places are final at once. The rounds run through sizes of 1 to 30
        // lines four times.
        const std::string text = "window : AutoLayout\n  hasMotion = false\n" + Lines(1 + round % 30, "  ");
        SCOPED_TRACE(text);
        const Ref<GameObject> window = BuildObject(text, canvas);
        for (int change = 0; change < 3 && !HasFailure(); ++change) {
            // A new or changed window gets two frames to settle before it is judged.
            Step(2);
            ExpectOrder(*window);
            const uint32_t revision = window->Revision();
            // With nothing changed since the last frame, another pass must report no work, and a
            // forced one must leave the revision as it was. Otherwise the window would shift from
            // frame to frame.
            EXPECT_FALSE(Arranger::ArrangeBelow(*window, true));
            ArrangeNow(*window);
            EXPECT_EQ(window->Revision(), revision);
            for (const Ref<GameObject>& child : window->Children()) {
                // Shows or hides about one child in four for the next turn. Panes are made by the
                // layout itself, so switching them would upset its own work and not test it.
                if (Sometimes(4) && !child->GetComponent<LayoutPane>()) child->SetActive(!child->IsActive());
            }
        }
        DestroyNow(window);
    }
}

// Overlaps are not checked here, because many of these fields are meant to lie on each other. What
// counts is that after three frames the layout has nothing left to do, whatever was put into what.
TEST_F(RandomWindowsTest, AnyThingInAnyOtherComesToRest) {
    for (int32_t round = 0; round < 500 && !HasFailure(); ++round) {
        const std::string text = "window : AutoLayout\n  hasMotion = false\n" + OddLines(1 + round % 6, "  ");
        SCOPED_TRACE(text);
        const Ref<GameObject> window = BuildObject(text, canvas);
        Step(3);
        EXPECT_FALSE(Arranger::ArrangeBelow(*window, true));
        DestroyNow(window);
    }
}

}  // namespace
