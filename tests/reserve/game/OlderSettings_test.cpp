// The parts of the earlier settings page, as a layout would hold them.

#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_settings.h"
#include "client/DOduradira/Text.h"
#include "client/game/settings/CompGUISettingToggleGroup.h"
#include "client/game/settings/UserSettings.h"
#include "client/platform/publisher/JLocalNotification.h"
#include "client/ui/framework/widgets/CompGUIToggleItem.h"
#include "engine/templates/Scene.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Toggle.h"
#include "tests/ScreenTest.h"
#include "tests/support/HeardLog.h"

namespace {

struct OlderSettings : GameTest {
    OlderSettings() { StartServices(); }
    // The text follows two spaces, so its first line becomes a child of the page, and lines below
    // that child need four. Check looks the child up as "row", so layouts used with it must give
    // it that name.
    void Build(const std::string& text) {
        BuildObject("page : Canvas, ByHand\n  " + text);
        Do("advance 0.1");
    }
    /// As a group of toggles does, in which one is checked.
    static void Check(std::string_view toggle) {
        // Both toggles are set, the chosen one on and the other off, since no group here keeps
        // them apart.
        for (const char* other : {"onToggle", "offToggle"})
            Scene::Find("page/row")->Find(other)->GetComponent<Toggle>()->Set(other == toggle);
    }
};

using OlderDeletion = ScreenTest;

// Four spaces place the toggles under the row, and the closing newline lets a layout add more
// lines.
constexpr char kToggles[] = "    onToggle\n      at = 100 100 100 60\n    offToggle\n      at = 300 100 100 60\n";

TEST_F(OlderSettings, ASwitchKeepsItsPreference) {
    Build(std::string("row : CompGUISettingNumberSimply\n") + kToggles);
    // The stored value is not assumed: the test picks the toggle that differs from it, so a change
    // is certain to be visible.
    const bool before = UserSettings::useNumberSimply.Value();
    Check(before ? "offToggle" : "onToggle");
    EXPECT_NE(UserSettings::useNumberSimply.Value(), before);
}

TEST_F(OlderSettings, ASwitchThatLacksASideSaysSoAndLeavesThePageAlone) {
    HeardLog errors(HeardLog::kOnlyErrors);
    Build("row : CompGUISettingToggleGroup\n    offToggle = none\n");
    // Exactly one error is expected, and it must name the object so that the faulty layout can be
    // found.
    EXPECT_THAT(errors.Take(), testing::ElementsAre(testing::HasSubstr("[row]")));
    const auto row = Scene::Find("page/row")->GetComponent<CompGUISettingToggleGroup>();
    // A group that lacks a side must still accept a new state from the page without throwing.
    EXPECT_NO_THROW(row->SetState(true, "ON", "OFF", false));
}

TEST_F(OlderSettings, WithoutNoticesByDayThereAreNoneByNight) {
    // The night switch has toggles of the same names one level deeper, placed 200 further along so
    // that they do not overlap those for the day.
    Build(std::string("row : CompGUISettingPushAlarm\n    dimGo = none\n") + kToggles +
          "    pushAlarmNight\n      onToggle\n        at = 100 300 100 60\n      offToggle\n        at = 300 300 100 "
          "60\n");
    Check("offToggle");
    EXPECT_FALSE(JLocalNotification::IsPushOn || JLocalNotification::IsNightPushOn);
    // Turning the day on again does not bring the night back with it; that remains a choice of its
    // own.
    Check("onToggle");
    EXPECT_TRUE(JLocalNotification::IsPushOn);
    EXPECT_FALSE(JLocalNotification::IsNightPushOn);
}

TEST_F(OlderSettings, TheCameraShakesInSteps) {
    Build(
        "row : CompGUISettingCameraShake\n    slider\n      at = 100 100 300 40\n    addButton\n      at = 500 100 100 "
        "60\n"
        "    minusButton\n      at = 700 100 100 60\n    amountText\n      at = 100 200 200 40\n");
    UserSettings::cameraShakeAmount.SetValue(1);
    Do("click minusButton\nadvance 0.2");
    // One click takes off a tenth, and the label shows the amount as a percentage: 0.9 becomes
    // 90%.
    EXPECT_NEAR(UserSettings::cameraShakeAmount.Value(), 0.9f, 1e-4);
    Do("expect amountText.text = 90%\nclick addButton\nclick addButton");
    // From 0.9 the first click reaches 1 and the second would lead to 1.1, so the exact 1 shows
    // that the amount is capped.
    EXPECT_EQ(UserSettings::cameraShakeAmount.Value(), 1);
}

/// It tells how it went, and what is gone from the server is gone from the device.
TEST_F(OlderDeletion, ForgetsOnlyAnAccountThatIsGone) {
    const Ref<GameObject> row = BuildObject(R"(row : CompGUISettingAccountDelete, ByHand
  openPopButton = none
  popAccountDelete = none
  toggleItem
    at = 100 100 100 60
  accountDeleteButton
    at = 300 100 200 60
)",
                                            BuildObject("Canvas"));
    row->GetComponentInChildren<CompGUIToggleItem>()->SetIsOn(true);
    // The value differs from the 1 that a reset leaves behind, so it tells whether the settings on
    // the device were wiped.
    UserSettings::cameraShakeAmount.SetValue(0.5f);
    const struct {
        const char* answer;
        std::string_view message;
        float kept;
    } kCases[] = {{R"({"status":1})", StringId::Str_UI_Setting_UserInfoResetPopFailDesc, 0.5f},
                  {R"({"status":0})", StringId::Str_UI_Setting_UserInfoResetPopSuccessDesc, 1}};
    for (const auto& it : kCases) {
        Do("click accountDeleteButton");
        // The answer is given after the click, when the request has been made; the time that
        // follows lets the message appear.
        server.Answer(it.answer);
        Do("advance 6");
        EXPECT_EQ(TextOf("messageBox/messageText"), Text(it.message));
        EXPECT_EQ(UserSettings::cameraShakeAmount.Value(), it.kept);
        // The message is closed so that the next pass starts with the button uncovered.
        JPop::Instance()->PopWindowClose();
    }
}

}  // namespace
