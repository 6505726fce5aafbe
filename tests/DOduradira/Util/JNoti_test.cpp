/*
 * Checks when a marker asks whether its id is lit and shows or hides its dot. A small subclass
 * answers from litId, so a test can change the answer without the marker being told.
 */
#include "client/DOduradira/Util/JNoti.h"

#include "tests/support/WorldTest.h"

namespace {

class MarkerWithOwnNews : public JNoti {
public:
    using JNoti::notiObj;
    std::string litId;

private:
    bool IsLit(std::string_view id) const override { return id == litId; }
    FIELDS(MarkerWithOwnNews);
};
COMPONENT(MarkerWithOwnNews);

struct JNotiTest : WorldTest {
    static Ref<MarkerWithOwnNews> MakeMarker(Ref<GameObject> parent = {}) {
        const auto marker = Make<MarkerWithOwnNews>("marker", parent);
        marker->notiObj = GameObject::Create("dot", marker->Object());
        return marker;
    }
};

TEST_F(JNotiTest, LooksAtANewIdLateInTheFrameAndThenOnlyWhenTold) {
    const auto marker = MakeMarker();
    JNoti::Refresh();
    // litId is empty too, so IsLit would say yes; the base must rule out the empty id itself.
    EXPECT_FALSE(marker->notiObj->IsActive()) << "an empty id is never lit";

    marker->litId = "mail";
    marker->SetNotiId("mail");
    EXPECT_FALSE(marker->notiObj->IsActive());
    Step();
    EXPECT_TRUE(marker->notiObj->IsActive());

    marker->litId = "shop";
    Step();
    marker->SetEnabled(false);
    // Refresh passes over a disabled marker, whose stale dot stays until enabling makes it look
    // again.
    JNoti::Refresh();
    EXPECT_TRUE(marker->notiObj->IsActive());
    marker->SetEnabled(true);
    EXPECT_FALSE(marker->notiObj->IsActive());
}

TEST_F(JNotiTest, RefreshSkipsNoMarkerWhenADotHidesAnEarlierOne) {
    const auto inner = MakeMarker(), outer = MakeMarker(), last = MakeMarker();
    // Hiding the dot of outer also stops inner, which was created before it. If that shrinks the
    // list in the middle of the walk, last must still get its turn.
    inner->Object().SetParent(outer->notiObj);
    JNoti::Refresh();
    EXPECT_FALSE(inner->IsRunning());
    EXPECT_FALSE(last->notiObj->IsActive());
}

}  // namespace
