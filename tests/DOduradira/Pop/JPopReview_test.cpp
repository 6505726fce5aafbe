#include "client/DOduradira/Pop/JPopReview.h"

#include "tests/DOduradira/Pop/PopTest.h"

class JPopReviewTest : public PopTest {
protected:
    JPopReviewTest() { UseRealTables(); }
};

TEST_F(JPopReviewTest, EveryAnswerResumesTheGameAndOnlyPraiseLeadsToTheStore) {
    const struct {
        std::string first, second;
        size_t addresses;
    } cases[] = {
        {"cancleBtn", "cancleBtn", 0}, {"cancleBtn", "okBtn", 0}, {"okBtn", "cancleBtn", 0}, {"okBtn", "okBtn", 1}};
    for (const auto& one : cases) {
        const auto review = ShowPopup<JPopReview>();
        Do("advance 0.6\nback");
        EXPECT_EQ(Time::Speed(), 0);
        Photograph("review");
        Do("click " + one.first + "\nadvance 0.3");
        Photograph("review-" + one.first);
        Do("click " + one.second + "\nadvance 0.1");
        EXPECT_FALSE(review);
        EXPECT_EQ(Time::Speed(), 1);
        EXPECT_EQ(device.openedAddresses.size(), one.addresses);
    }
}

TEST_F(JPopReviewTest, GameGoesOnAlsoWhenThePopupIsTakenAway) {
    EXPECT_FALSE(Pop().ShowReviewPopup()) << "nobody is logged in";
    ShowPopup<JPopReview>();
    Step(2);
    Pop().ClosePopupAll();
    Step(2);
    EXPECT_EQ(Time::Speed(), 1);
}
