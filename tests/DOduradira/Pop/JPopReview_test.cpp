/*
 * Plays through the review popup, which asks two questions, sends the outcome to the server and
 * stops the game meanwhile. Whatever way it ends, by answer, back key, closing from code or an
 * unreadable reply, the popup must go and the speed return to 1. The fixture's server holds its
 * reply until Answer() is called, so that the state in between can be checked.
 */
#include "client/DOduradira/Pop/JPopReview.h"

#include "client/net/PacketEnum.h"
#include "client/net/commands/AccountCommands.h"
#include "tests/DOduradira/Pop/PopTest.h"
#include "tests/TestServer.h"
#include "tests/platform/publisher/SdkTest.h"

class JPopReviewTest : public PopTest {
protected:
    JPopReviewTest() {
        UseRealTables();
        BuildObject("main : CompGameMain off");  // enters no mode
    }

    TestServer server{world};
};

TEST_F(JPopReviewTest, EveryAnswerResumesTheGameAndOnlyPraiseLeadsToTheStore) {
    // The first button answers whether the player is pleased, the second whether he follows the
    // invitation. Praise without the second step is sent as no like, and opens no store page.
    const struct {
        std::string first, second;
        bool like;
    } cases[] = {{"cancleBtn", "cancleBtn", false},
                 {"cancleBtn", "okBtn", false},
                 {"okBtn", "cancleBtn", false},
                 {"okBtn", "okBtn", true}};
    for (const auto& one : cases) {
        const auto review = ShowPopup<JPopReview>();
        Do("advance 0.6");
        EXPECT_EQ(Time::Speed(), 0);
        Photograph("review");
        Do("click " + one.first + "\nadvance 0.3");
        Photograph("review-" + one.first);
        Do("click " + one.second + "\nadvance 0.1");
        EXPECT_EQ(server.Sent<PacketEnum::Review>().like, one.like);
        // The popup waits for the reply: it is still there after sending, and goes with Answer().
        EXPECT_TRUE(review);
        server.Answer();
        EXPECT_FALSE(review);
        EXPECT_EQ(Time::Speed(), 1);
        EXPECT_EQ(IsShown("PublisherPage"), one.like);
    }
}

TEST_F(JPopReviewTest, WhoIsUnhappyAndWantsToSayWhyIsShownTheCommunity) {
    // Records the calls to the publisher, and shows that this path leads to the community and
    // nowhere else.
    ScriptedSdk sdk;
    ShowPopup<JPopReview>();
    Do("advance 0.6\nclick cancleBtn\nadvance 0.3\nclick okBtn\nadvance 0.1");
    server.Answer();
    EXPECT_THAT(sdk.TakeCalls(),
                testing::ElementsAre(R"(SocialV4.showCommunity {"providerType":"ORLIX","viewType":"Frame"})"));
}

TEST_F(JPopReviewTest, GameGoesOnAlsoWithoutAnAnswer) {
    EXPECT_FALSE(Pop().ShowReviewPopup()) << "nobody is logged in";
    for (const bool byBackKey : {true, false}) {
        const auto review = ShowPopup<JPopReview>();
        Do("advance 0.6");
        // The back key is sent to the server as a refusal. Closing from code need only let the
        // game go on.
        byBackKey ? void(Do("back")) : Pop().ClosePopupAll();
        Step(2);
        EXPECT_FALSE(review);
        if (byBackKey) EXPECT_FALSE(server.Sent<PacketEnum::Review>().like) << "a refusal, too";
        EXPECT_EQ(Time::Speed(), 1);
    }
}

TEST_F(JPopReviewTest, GameGoesOnAlsoWhenTheAnswerIsGarbled) {
    // This reply cannot be read as an answer. Both clicks say yes, yet no address may be opened,
    // and seven seconds are given for the popup to go.
    server.http.On("updateReviewInfo", "<html>");
    const auto review = ShowPopup<JPopReview>();
    Do("advance 0.6\nclick okBtn\nadvance 0.3\nclick okBtn\nadvance 7");
    EXPECT_FALSE(review);
    EXPECT_EQ(Time::Speed(), 1);
    EXPECT_TRUE(device.openedAddresses.empty());
}
