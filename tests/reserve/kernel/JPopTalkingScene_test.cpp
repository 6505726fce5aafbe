#include "client/reserve/kernel/JPopTalkingScene.h"

#include "tests/DOduradira/Pop/PopTest.h"

class JPopTalkingSceneTest : public PopTest {
protected:
    JPopTalkingSceneTest() { talk->actionWhenDone = Note("done"); }

    static JPopTalkingScene::Request Greeting() {
        return {.title = "Ember",
                .messages = {{.message = "There you are! The slimes have taken the whole valley while you slept.",
                              .animationName = "idle"},
                             {.message = "Shall we fly?", .subText = "5 spins", .subIcon = "icon/ticket_slot"}},
                .prefabPath = "dragon-fire-young",
                .lifeTime = 2};
    }
    static JPopTalkingScene::Request Choice(Callback<> onConfirm) {
        auto scene = Greeting();
        scene.buttonType = JPopTalkingScene::ButtonType::TwoButton;
        scene.confirmButtonText = "Let's go";
        scene.onConfirm = onConfirm;
        scene.subButtonText = "Later";
        scene.showCloseButton = true;
        return scene;
    }

    Ref<JPopTalkingScene> talk = BuildObject("JPopTalkingScene")->GetComponent<JPopTalkingScene>();
};

TEST_F(JPopTalkingSceneTest, GoesOnByTapAfterHalfASecondOrByItself) {
    talk->Add(Greeting());
    talk->Show();
    Do("advance 0.2\ntap 640 400\nexpect no arrow\nadvance 0.4\nexpect arrow\nexpect messageText.text ~ There");
    Photograph("talk");
    Do("tap 640 400\nexpect messageText.text ~ Shall\nadvance 1.9");
    EXPECT_TRUE(talk->IsShow());
    Do("advance 0.5\nclick shopButton");
    EXPECT_EQ(Noted(), Notes{"done"});
}

TEST_F(JPopTalkingSceneTest, ChoiceWaitsAndEndsTheDialogueOnlyWithACallback) {
    talk->Add(Choice(Note("never")));
    talk->Add(Choice(Note("go")));
    talk->Add(Greeting());
    talk->Show();
    Do("advance 8");
    Photograph("talk-choice");
    Do("click subButton\nexpect messageText.text ~ There\nadvance 3\nclick confirmButton\nadvance 0.3");
    EXPECT_EQ(Noted(), (Notes{"done", "go"}));
    talk->Show();
    EXPECT_TRUE(!talk->IsShow() && Touches().AllowUIInput() && Touches().AllowRayInput());
}

TEST_F(JPopTalkingSceneTest, AddEndsWhatIsShown) {
    talk->Add(Greeting());
    talk->Show();
    talk->Add({.title = "Nothing to say"});
    EXPECT_TRUE(talk->IsShow());
    talk->Add(Choice({}));
    EXPECT_EQ(Noted(), Notes{"done"});
    talk->Show(1);
    EXPECT_FALSE(talk->IsShow());
    talk->Show();
    Do("advance 0.6\nclick closeButton\nadvance 0.3");
    EXPECT_EQ(Noted(), Notes{"done"});
}
