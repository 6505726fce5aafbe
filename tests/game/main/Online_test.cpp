/*
 * Plays the main scene against a running test server and follows its news to the screen: an
 * attack, an admission to a clan and, after a reset and a new start, a raid. Expected names are
 * read from the server's own records, and a picture is saved at each stage.
 */
#include "client/data/player/PlayerData.h"
#include "engine/drive/Shown.h"
#include "tests/OnlineTest.h"

namespace {

class MainSceneOnline : public OnlineTest {
protected:
    MainSceneOnline() : OnlineTest(NewPlayer::Rich) {}

    void Photograph(const std::string& name) {
        Do("advance 0.5\ntap 900 300\nadvance 0.1");
        SavePicture("main/" + name);
    }
};

TEST_F(MainSceneOnline, NewsFromTheServerEndsOnTheScreenAlsoAfterAReset) {
    ColdStart();
    AwaitStage();
    Photograph("valley");

    Order("attack");
    Do("wait lines/message.text ~ Attacked your nest");
    EXPECT_EQ(ValueOf(*ShownAt("lines/title"), "text"), Kept().plunderLogs.back().attackerNickname);
    Do("expect badge/imgCountry.picture ~ flag/");
    Photograph("attacked");

    Order("admit");
    // The clan's details come later than the order itself, so the picture has to wait for them.
    StepUntil([] { return MyPlayerData().profile.clanInfo != nullptr; });
    Photograph("admitted");

    Reset();
    PressStart();
    AwaitMainScene();
    AwaitStage();
    Order("raid");
    Do("wait lines/title.text = Raided by " + Kept().plunderLogs.back().attackerNickname + '!');
    Photograph("raided");
    Do("advance 4");
    EXPECT_FALSE(Application::IsQuitting());
}

}  // namespace
