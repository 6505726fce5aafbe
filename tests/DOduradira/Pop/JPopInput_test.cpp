/*
 * Drives the text input window by script and compares what its callbacks note. AskForName() opens
 * it with one callback for the typed text and one for closing, so the notes show which of them ran
 * and how often.
 */
#include "tests/DOduradira/Pop/PopTest.h"

class JPopInputTest : public PopTest {
protected:
    void AskForName(bool hideCloseButton = false) {
        Pop().PopInput({.title = "A new friend",
                        .message = "What shall this dragon be called?",
                        .hint = "Type a name",
                        .onConfirm = {this, [this](const std::string& name) { Note(name)(); }},
                        .onClose = Note("closed"),
                        .hideCloseButton = hideCloseButton});
        // Gives the window time to open before a script acts on it.
        Do("advance 0.3");
    }
};

TEST_F(JPopInputTest, HandsOverWhatWasTypedOnce) {
    AskForName();
    Do("click inputField\ntext Marigold");
    Photograph("input");
    // The back key comes while the confirmed window is closing. It must not add "closed" to the
    // notes.
    Do("click confirmButton\nback\nadvance 0.3");
    EXPECT_EQ(Noted(), Notes{"Marigold"});
    EXPECT_TRUE(Touches().AllowRayInput());
}

TEST_F(JPopInputTest, ClosesByButtonAndBackKeyUnlessTheButtonIsHidden) {
    for (const char* script : {"click closeButton", "back"}) {
        AskForName();
        Do(std::string(script) + "\nadvance 0.3");
        EXPECT_EQ(Noted(), Notes{"closed"}) << script;
    }
    // With the button hidden the back key is off too, so a name has to be confirmed.
    AskForName(true);
    Do("expect no closeButton\nback\nadvance 0.3");
    EXPECT_TRUE(Pop().IsPopInputShow());
}

TEST_F(JPopInputTest, SecondRequestClosesTheFirstAndBeginsEmpty) {
    AskForName();
    Do("click inputField\ntext Ember");
    // The first request is closed at once, without a step between, and "Ember" must not be carried
    // over into the new field.
    AskForName();
    EXPECT_EQ(Noted(), Notes{"closed"});
    Do("click confirmButton\nadvance 0.3");
    EXPECT_EQ(Noted(), Notes{""});
}
