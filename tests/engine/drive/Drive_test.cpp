#include "engine/drive/Drive.h"

#include "engine/Widgets.h"
#include "engine/content/Content.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/input/PassingCover.h"
#include "engine/objects/ObjectTree.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/WorldTest.h"

namespace {

using testing::HasSubstr;

class Kiosk : public Component {
public:
    void OnPause(bool isPaused) override { news->text += isPaused ? "away " : "back"; }
    void OnFrame() override {
        mostFingers = std::max(mostFingers, Input::Touches().size());
        for (const Touch& touch : Input::Touches()) {
            if (touch.IsLifted()) lifts.push_back(touch.place);
        }
    }

    size_t mostFingers = 0;
    std::vector<Vector2> lifts;

private:
    void Say(std::string words) { news->text = words; }
    Routine OnClickBrew() {
        co_await Seconds(0.5);
        news->text = "Tea";
        lid->SetActive(true);
    }

    Ref<Label> news;
    Ref<GameObject> lid;
    FIELDS(Kiosk, news, lid);
    ACTIONS(Kiosk, Say, OnClickBrew);
};
COMPONENT(Kiosk);

/// Comes down for some frames.
class Shutter : public Component, public PassingCover {
public:
    void OnFrame() override {
        --framesUntilClosed;
        slats->SetActive(framesUntilClosed <= 0 && framesUntilClosed > -10);
    }

    int framesUntilClosed = 0;

private:
    Ref<GameObject> slats;
    FIELDS(Shutter, slats);
};
COMPONENT(Shutter);

class Driving : public WorldTest {
protected:
    Driving() {
        Content::Put("scenes/Market.txt", R"(
Kiosk : Canvas
  news
    size = 300 40
    offset = 0 200
    look = Number
  brewButton
    size = 200 60
  cup x2 -> Say cheers
    size = 100 60
  cup.offset = -200 0 | 200 0
  cup.caption = Black | Green
  sugar : Slider
    size = 400 40
    offset = 0 -100
  order : InputField
    size = 400 50
    offset = 0 100
  lid : TouchArea hidden
    anchors = 0 0 1 1
  Shutter
    anchors = 0 0 1 1
    slats : TouchArea hidden
      anchors = 0 0 1 1
)");
        Drive(world, "load Market");
    }

    std::string ErrorOf(std::string_view script) {
        try {
            return DriveScript(world, script);
        } catch (const DriveError& error) {
            return error.what();
        }
    }
};

TEST_F(Driving, DoesWhatAPlayerCould) {
    EXPECT_EQ(ErrorOf(R"(
        expect scene Market       # a comment
        click Kiosk/cup[1]
        expect news.text = cheers
        expect cup.caption = Green
        drag sugar 300 0
        expect sugar.value = 1
        click order
        text Green tea!
        key Erase
        expect order.text ~ n tea
        back
        expect order.text =
        call news Say hello
        expect news.text = hello
        click brewButton
        expect no lid
        wait news.text = Tea
        expect lid
    )"),
              "");
}

TEST_F(Driving, SwipesWithTwoFingersAtOnce) {
    Drive(world, "swipe 100 50 200 60 600 50 500 70");
    const auto kiosk = ObjectTree::Top().GetComponentInChildren<Kiosk>();
    EXPECT_EQ(kiosk->mostFingers, 2u);
    EXPECT_THAT(kiosk->lifts, testing::ElementsAre(Vector2{200, 60}, Vector2{500, 70}));
}

TEST_F(Driving, SaysWhatIsWrongAndWhere) {
    const std::pair<const char*, const char*> cases[] = {
        {"\nclick cup", "script:2: click cup: cup means 2 objects"},
        {"click lid", "lid is not shown"},
        {"tree\nclick lid", "lid : TouchArea hidden"},
        {"tree\nclick lid", "brewButton : Button \"Brew\""},
        {"expect news.text = Coffee", "news.text is \"\""},
        {"expect cup.caption = Coffee", "cup means 2 objects"},
        {"expect news.txt = Coffee", "Kiosk/news has no value txt"},
        {"wait within 0.1 scene Harbour", "after 0.1 seconds the scene is \"Market\""},
        {"wait news.text == Coffee", "wait news.text == Coffee: write PATH.FIELD = VALUE"},
        {"wait scene Harbour soon", "\"soon\" is too much"},
        {"advance soon", "soon is no double"},
        {"back now", "\"now\" is too much"},
        {"text hello", "no field is selected"},
        {"call news Shout", "has the action Shout"},
        {"call news Say", "Say takes one more std::string: write"},
        {"swipe 1 2 3 4 5", "the line ends too early"},
        {"dance", "there is no command dance"},
        {"click brewButton\nwait lid\nclick brewButton", "Kiosk/brewButton is covered by Kiosk/lid"},
    };
    for (const auto& [script, error] : cases) EXPECT_THAT(ErrorOf(script), HasSubstr(error)) << script;
}

/// What comes while the finger is down takes the click, as it does from a player.
TEST_F(Driving, WaitsForWhatKeepsTouchesOffForAMoment) {
    for (const int frames : {0, 1, 3}) {
        Drive(world, "call news Say ...");
        ObjectTree::Top().GetComponentInChildren<Shutter>()->framesUntilClosed = frames;
        EXPECT_EQ(ErrorOf("click cup[1]\nexpect news.text = cheers").empty(), frames < 3) << frames;
    }
}

TEST_F(Driving, MovesTheDevicesClockWithTheWorld) {
    const double game = Time::Game(), real = Time::Real();
    DriveScript(world, "time 2030-01-31 19:00\nadvance 2.5\nbackground 60\nexpect news.text = away back");
    EXPECT_NEAR((Clock::UtcNow() - DateTime(2030, 1, 31, 19)).TotalSeconds(), 62.5, 0.001);
    EXPECT_NEAR(Time::Game() - game, 2.5, 1e-9);
    EXPECT_NEAR(Time::Real() - real, 62.5, 1e-9);
}

TEST_F(Driving, ShowsTheTreeAndSavesPictures) {
    EXPECT_THAT(DriveScript(world, "call news Say hi\ntree"),
                testing::AllOf(HasSubstr("\n  news : Label \"hi\"\n"), HasSubstr("lid : TouchArea hidden")));
    const TemporaryFolder folder;
    Drive(world, "picture " + folder.Path() + "/new/market.png");
    EXPECT_THAT(Files::Read(folder.Path() + "/new/market.png"), testing::Optional(testing::StartsWith("\x89PNG")));
}

}  // namespace
