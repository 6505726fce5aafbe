/*
 * Runs the title screen from its logos to the main scene and checks what the player sees and hears
 * on the way. Launch starts it with changes to its layout and fields written as text, Do plays
 * script commands against the running client, and Press pushes a button. A step of chosen length
 * stands in for real start-up work, which makes the order of step groups measurable in frames.
 */
#include "client/DOduradira/Start/JGameStarter.h"

#include "client/DOduradira/Services/JAudio.h"
#include "engine/Widgets.h"
#include "engine/sound/SoundSource.h"
#include "tests/DOduradira/Start/TitleTest.h"

/// Takes so many frames, and notes when.
class TimedStartStep : public JGameStarterStepBase {
public:
    int32_t frames = 0, firstFrame = 0, lastFrame = 0;

    Routine CR_Do_Step() override {
        firstFrame = Time::Frame();
        // With zero frames nothing is awaited here, so the step ends in the frame in which it
        // began.
        for (int32_t frame = 0; frame < frames; ++frame) co_await NextFrame();
        lastFrame = Time::Frame();
        End_Step();
    }

    FIELDS(TimedStartStep, frames);
};
COMPONENT(TimedStartStep);

namespace {

constexpr char kNoSteps[] = "  _untilStartButtonStep_List = none\n";

using JGameStarterTest = TitleTest;

TEST_F(JGameStarterTest, StepsOfAGroupRunSideBySideAndTheNextGroupWaitsForAll) {
    Launch(R"(
  originals hidden
    slow : TimedStartStep
      frames = 20
    quick : TimedStartStep
  _untilStartButtonStep_List = 1 slow | 1 quick | 2 slow | 1 quick
)");
    Do("wait tapToStart");

    // Each list entry gets a copy of its own, in list order, so quick appears twice. A group is a
    // run of neighbours with the same number: the last entry, numbered 1 again, waits for group 2
    // instead of joining the first group.
    const auto steps = JGameStarter::Instance()->Object().GetComponentsInChildren<TimedStartStep>();
    ASSERT_EQ(steps.size(), 4u);
    EXPECT_EQ(steps[1]->firstFrame, steps[0]->firstFrame + 1);
    EXPECT_EQ(steps[2]->firstFrame, steps[0]->lastFrame + 1);
    EXPECT_EQ(steps[3]->firstFrame, steps[2]->lastFrame + 1);
}

TEST_F(JGameStarterTest, TheLogosStayLongEnoughToBeRead) {
    Launch(kNoSteps);
    Do("advance 1.45\nexpect logoPanel_Developer\nexpect no titlePanel");
    Do("wait within 1.5 titlePanel\nexpect no logoPanel_Developer");
    Do("expect copyrightText.text ~ 2025\nexpect clientVersion.text = VER 1.0.0");
}

TEST_F(JGameStarterTest, NightIsByTheLocalHour) {
    device.clock.SetZone(*TimeZone::Find("Asia/Seoul"));
    Launch(kNoSteps);
    // Seoul is nine hours ahead of UTC, so these are 17:59, 18:00, 05:59 and 06:00 local time:
    // night lasts from 18:00 up to 06:00.
    const std::pair<std::string, std::string> cases[] = {
        {"08:59", "day"}, {"09:00", "night"}, {"20:59", "night"}, {"21:00", "day"}};  // nine hours behind
    for (const auto& [utc, look] : cases) {
        Reset();
        Do("time 2025-01-15 " + utc + "\nwait titlePanel\nadvance 0.2");
        Do("expect sky.picture = bg/title_" + look + "_sky\nexpect ground.picture = bg/title_" + look + "_isle");
        Do(look == "day" ? "expect night.alpha = 0" : "expect day.alpha = 0");
    }
}

TEST_F(JGameStarterTest, ASecondPressOfTheStartButtonDoesNothing) {
    Launch(kNoSteps + std::string(R"(
  originals hidden
    slow : TimedStartStep
      frames = 60
  _afterStartButtonStep_List = 1 slow
)"));
    Press("tapToStartButton");
    // The handler is called directly while the slow step still runs. A second start would have
    // made another copy of the step, which the count below would show.
    Do("advance 0.5\ncall titlePanel OnButtonClicked\nadvance 0.3");
    EXPECT_EQ(JGameStarter::Instance()->Object().GetComponentsInChildren<TimedStartStep>().size(), 1u);
    Do("wait scene GameMain");
}

TEST_F(JGameStarterTest, TheQuestionRoundsDownAndAnswersOnlyItsLastAsker) {
    Launch(kNoSteps);
    Do("wait tapToStart");
    const Ref<JGameStarter> title = JGameStarter::Instance();
    std::string answers;

    // 500,000 bytes are less than one megabyte, yet at least 1 MB is shown.
    title->Show_LoadingPopup(500'000, {title, [&] { answers += "first"; }});
    Do("expect downloadText.text ~ 1 MB");
    // One byte short of 3 * 1,048,576, so it shows 2 MB. The new question also replaces the first
    // callback, which must then stay silent when the button is pressed.
    title->Show_LoadingPopup(3'145'727, {title, [&](bool yes) { answers += yes ? "yes" : "no"; }});
    Do("expect downloadText.text ~ 2 MB");
    Press("refuseButton");
    EXPECT_EQ(answers, "no");

    title->UpdateLoadingGauge(0.999f);
    Do("expect no loadingPopup\nexpect loadingGaugeText.text = 99%");
}

TEST_F(JGameStarterTest, HasItsMusicAndItsClicksBeforeAnyDownload) {
    const auto heard = [] {
        std::string files;
        for (const auto& source : JAudio::Instance()->Object().GetComponentsInChildren<SoundSource>()) {
            if (source->IsPlaying() && source->volume > 0) files.append(source->clip.Name()).append(" ");
        }
        return files;
    };
    // With the button's own sound off, the refusal must leave the list of audible sources
    // unchanged.
    Launch("  refuseButton.hasSound = false\n");
    Do("wait downloadButton");
    EXPECT_EQ(heard(), "1000.ogg ");
    Press("refuseButton");
    EXPECT_EQ(heard(), "1000.ogg ");
    Do("wait no titlePanel");
    Press("downloadButton");
    EXPECT_EQ(heard(), "1000.ogg 3000.wav ");
    Press("tapToStartButton");
    Do("wait scene GameMain\nadvance 1");
    EXPECT_EQ(heard(), "");
}

TEST_F(JGameStarterTest, ACountryMayHaveItsOwnLogo) {
    Launch(R"(
  korean
  elsewhere
  titleLogo_List = KR korean | ETC elsewhere
  _untilStartButtonStep_List = 1 JGameStarterStep_TitleLogoShow
)");
    Do("wait tapToStart\nexpect korean\nexpect no elsewhere\nexpect no titleLogoDefault");
}

}  // namespace
