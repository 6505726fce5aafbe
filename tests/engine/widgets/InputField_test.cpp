#include "engine/device/Clipboard.h"
#include "tests/support/CanvasTest.h"

using testing::ElementsAre;

namespace {

class InputFieldTest : public CanvasTest {
protected:
    void SetUp() override {
        field->onSelect.Add(&listener, [this] { told.push_back("select"); });
        field->onChange.Add(&listener, [this](std::string text) { told.push_back("change " + text); });
        field->onSubmit.Add(&listener, [this](std::string text) { told.push_back("submit " + text); });
        field->onEnd.Add(&listener, [this](bool isCancelled) { told.push_back(isCancelled ? "cancel" : "end"); });
    }

    Ref<InputField> field = Put<InputField>("name", {0, 0, 300, 48});
    std::vector<std::string> told;
    Tracked listener;
};

}  // namespace

TEST_F(InputFieldTest, TakesWhatIsTypedRightAfterTheTapUntilEnter) {
    Type("lost");
    Input::Feed({0, TouchPhase::Began, Pixel({50, 20})});
    Input::Feed({0, TouchPhase::Ended, Pixel({50, 20})});
    Input::Feed("Mari");
    Input::Feed(Key::Enter);
    Input::Feed("gold");
    Step(5);

    EXPECT_THAT(told, ElementsAre("select", "change Mari", "submit Mari", "end"));
    EXPECT_FALSE(InputField::Selected());
}

TEST_F(InputFieldTest, TheBackKeyBringsTheOldTextBackAndClosesNothingElse) {
    field->text = "old";
    field->Select();
    Type("er");
    Hit(Key::Back);

    EXPECT_THAT(told, ElementsAre("select", "change older", "change old", "cancel"));
    EXPECT_FALSE(Input::WasReleased(Key::Back));
    Hit(Key::Back);
    EXPECT_TRUE(Input::WasReleased(Key::Back));
}

TEST_F(InputFieldTest, EditingEndsWithAPressElsewhereAnotherFieldOrHiding) {
    const std::function<void()> endings[] = {[&] { Tap({600, 600}); }, [&] { Put<InputField>("other", {})->Select(); },
                                             [&] { field->Object().SetActive(false); }};
    for (const auto& end : endings) {
        field->Select();
        end();
        EXPECT_THAT(std::exchange(told, {}), ElementsAre("select", "end"));
    }
}

TEST_F(InputFieldTest, TheCursorMovesAndErasesByWholeLetters) {
    field->Select();
    Type("a용e\u0301z");
    Hit(Key::Left);
    Hit(Key::Erase);
    EXPECT_EQ(field->text, "a용z");
    Hit(Key::Left);
    Type("-");
    Hit(Key::Delete);
    EXPECT_EQ(field->text, "a-z");

    Tap({17, 24});
    Hit(Key::Erase);
    Type(">");
    Tap({280, 24});
    Type("<");
    EXPECT_EQ(field->text, ">a-z<");

    Hit(Key::Left);
    field->text = "용용";
    Type("!");
    EXPECT_EQ(field->text, "용용!") << "never within a letter";
}

TEST_F(InputFieldTest, TheLimitCountsLettersAndOnlyManyLinesTakeLineFeeds) {
    field->limit = 4;
    field->text = "용";
    field->Select();
    Hit(Key::Home);
    Clipboard::SetText("a\r\n합치기");
    Hit(Key::Paste);
    Type("x");
    EXPECT_EQ(field->text, "a 합용");

    field->limit = 0;
    field->lines = Lines::Many;
    field->text = "ab";
    Hit(Key::End);
    Hit(Key::Enter);
    Type("ab");
    Hit(Key::Up);
    Type("!");
    EXPECT_EQ(field->text, "ab!\nab");
}
