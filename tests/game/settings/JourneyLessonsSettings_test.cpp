/*
 * Plays the settings window as a player would, through scripts of clicks, waits and advances given
 * to Do(), and checks what comes of it in pictures, in the client's static settings and in what
 * Kept() returns. The first fixture opens the window from a battle, so its tests start at once
 * with a tab or a click. The second starts at the title, where the same window offers less.
 * Several tests lead through a restart by way of EmptyScene, and whether a value is set before or
 * after that wait decides which start it meets.
 */
#include <fmt/format.h>
#include <qrencode.h>

#include "client/DOduradira/JKernel.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_settings.h"
#include "client/DOduradira/Text.h"
#include "client/game/settings/UserSettings.h"
#include "client/platform/camera/DeviceCamera.h"
#include "client/platform/publisher/JLocalNotification.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/platform/publisher/local/LocalSdk.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "engine/View.h"
#include "engine/device/Application.h"
#include "engine/device/Outside.h"
#include "tests/Journey.h"

namespace {

// Draws the text as a black on white QR code, eight pixels to a module. Version 0 lets the library
// take the smallest code that fits, and the last argument keeps upper and lower case apart.
Pixels PictureOfCode(const char* text) {
    constexpr int kModule = 8, kMargin = 4;
    const std::unique_ptr<QRcode, decltype(&QRcode_free)> code(QRcode_encodeString(text, 0, QR_ECLEVEL_M, QR_MODE_8, 1),
                                                               QRcode_free);
    // The margin lies on both sides: a code 21 modules wide gives (21 + 8) * 8 = 232 pixels a
    // side.
    const int side = (code->width + 2 * kMargin) * kModule;
    Pixels picture{side, side, std::vector<Rgba>(size_t(side) * size_t(side), Rgba::Hex(0xffffff))};
    for (int y = 0; y < code->width * kModule; ++y) {
        for (int x = 0; x < code->width * kModule; ++x) {
            // The lowest bit alone says whether a module is dark; the library uses the others for
            // marks of its own. Pixel x = 17, y = 9 falls into column 2 of row 1, which is
            // data[width + 2].
            if (!(code->data[y / kModule * code->width + x / kModule] & 1)) continue;
            picture.colors[size_t((y + kMargin * kModule) * side + x + kMargin * kModule)] = Rgba::Hex(0);
        }
    }
    return picture;
}

/// What a player can change, and what comes of it.
struct JourneyLessonsSettings : Journey {
    // The window must be open before a test body runs, as OpenTab() clicks inside it.
    JourneyLessonsSettings() : Journey("lessons") {
        EnterBattle();
        Do("click settingButton\nwait tabGroup\nadvance 0.6");
    }

    // Counts from zero, in the order of the names in ShowsEveryTab: 1 is graphics, 4 is support.
    void OpenTab(int index) { Do(fmt::format("click tab[{}]\nadvance 0.3", index)); }
};

// The names must stand in the order of the tabs, since one index picks both the click and the
// picture's name.
TEST_F(JourneyLessonsSettings, ShowsEveryTab) {
    const char* tabs[] = {"general", "graphics", "notifications", "account", "support"};
    for (int i = 0; i < 5; ++i) {
        OpenTab(i);
        Picture(std::string("settings-") + tabs[i]);
    }
}

TEST_F(JourneyLessonsSettings, AnswersQuestionsAndTellsNews) {
    OpenTab(4);
    Do("click faq/open\nadvance 0.4");
    Picture("questions");
    Do("click template[1]\nadvance 0.4");
    Picture("answer");
    // Each back closes one layer: first the answer, with the panel of questions still there, then
    // the panel.
    Do("back\nexpect no popAnswer\nexpect faqPanel\nback\nexpect no faqPanel\nclick notice/open\nadvance 0.4");
    Picture("news");
    Do("click noticePanel/button\nadvance 0.3\nclick dragonRateButton\nadvance 0.6");
    Picture("chances");
}

TEST_F(JourneyLessonsSettings, OpensTheGiftOfATypedCodeOnce) {
    OpenTab(4);
    Do("click coupaunCodeButton\nwait inputField\nadvance 0.5");
    Picture("code");
    // The field turns what is typed into capitals, so the test types small letters and expects
    // large ones.
    Do("click inputField\ntext pancakes\nexpect inputField.text = PANCAKES\nclick btnOK");
    Do("wait no PopQRCode");
    AwaitLink();
    EXPECT_EQ(Kept().mails.size(), 1u);
    // The second try can't wait for the popup to go, because it has to stay. A fixed advance gives
    // it time to close wrongly before the check.
    Do("click coupaunCodeButton\nwait inputField\nadvance 0.5\nclick inputField\ntext pancakes\nclick btnOK\nadvance "
       "1");
    EXPECT_TRUE(IsShown("PopQRCode"));
    EXPECT_EQ(Kept().mails.size(), 1u);
}

// Stands in for the camera with one that shows whatever the test puts into it. The camera is
// declared before its Replacement and so outlives it.
TEST_F(JourneyLessonsSettings, ReadsTheCodeOfACardPackFromAPicture) {
    struct : DeviceCamera {
        Pixels picture;
        // Empty until the test sets it, so the scanner first runs with nothing to read.
        Pixels Look() override { return picture; }
    } camera;
    const Replacement<DeviceCamera> asCamera(camera);
    OpenTab(4);
    Do("click carPackCodeButton\nwait inputField\nadvance 0.5\nclick btnQRCode\nadvance 0.4");
    Picture("camera");
    // Small letters and a space at the end are given on purpose: the field must show the code
    // trimmed and in capitals.
    camera.picture = PictureOfCode("pack-pip ");
    Do("wait inputField.text = PACK-PIP\nadvance 0.5");
    Picture("code-read");
    Do("click btnOK\nwait no PopQRCode");
    AwaitLink();
    EXPECT_EQ(Kept().mails.size(), 1u);
}

// No camera is put in place here, so the button opens a demo page instead. It can be left by its
// own button or by the back key, and the back key must take the page alone and leave the popup
// open.
TEST_F(JourneyLessonsSettings, WatchesOnWhereThereIsNoCamera) {
    OpenTab(4);
    Do("click coupaunCodeButton\nwait inputField\nadvance 0.5\nclick btnQRCode\nadvance 0.5");
    Picture("no-camera");
    Do("click QRObj/Demo/page/closeButton\nadvance 0.3");
    EXPECT_FALSE(IsShown("QRObj/Demo"));
    Do("click btnQRCode\nadvance 0.5\nback\nadvance 0.3");
    EXPECT_FALSE(IsShown("QRObj/Demo"));
    EXPECT_TRUE(IsShown("PopQRCode"));
}

// Opens no tab, and so relies on the one that the window shows first. The total switch takes music
// and effects with it.
TEST_F(JourneyLessonsSettings, FallsSilentWithoutSound) {
    Do("click totalToggleGroup\nadvance 0.3");
    EXPECT_FALSE(JAudio::AudioSetting().master_BGM_On || JAudio::AudioSetting().master_Effect_On);
    // Effects can come back by themselves; that must not turn the total switch or the music on
    // again.
    Do("click effectToggleGroup\nadvance 0.3");
    EXPECT_TRUE(JAudio::AudioSetting().master_Effect_On);
    EXPECT_FALSE(JAudio::AudioSetting().master_Total_On || JAudio::AudioSetting().master_BGM_On);
}

TEST_F(JourneyLessonsSettings, DrawsTheBattleMoreCoarselyInALowerResolution) {
    // Clicks the choice and takes its picture before it asks for the cameras, so that they are
    // those of the new setting.
    const auto look = [this](std::string_view choice) {
        OpenTab(1);
        Do(fmt::format("click {}\nadvance 0.3", choice));
        Picture(std::string("graphics-") + std::string(choice));
        return Camera::Running();
    };
    const auto coarsest = [&](std::string_view choice) {
        // Starts at full resolution and keeps the lowest found: cameras at 1 and 0.5 give 0.5. A
        // result of 1 therefore means that no camera draws more coarsely.
        float least = 1;
        for (const Camera* camera : look(choice)) least = std::min(least, camera->resolution);
        return least;
    };
    EXPECT_EQ(coarsest("resolutionLowToggleGroup"), 0.5f);
    EXPECT_EQ(coarsest("resolutionHighToggleGroup"), 1);
    Do("click fpsLowToggleGroup\nadvance 0.2");
    EXPECT_EQ(Application::Settings().targetFrameRate, 30);
}

TEST_F(JourneyLessonsSettings, WritesNumbersInFullWhereHeWantsThem) {
    OpenTab(1);
    // Checked before the click as well, or the test would pass if numbers were written in full
    // from the start.
    EXPECT_NE(CompGUINumberSimplyManager::ApplyNumberSimply(1'234'567), "1,234,567");
    Do("click numberSimplyToggleGroup\nadvance 0.3");
    EXPECT_EQ(CompGUINumberSimplyManager::ApplyNumberSimply(1'234'567), "1,234,567");
}

// Row 1 of the list is English and row 2 Korean, so the choice always differs from the language of
// the run and the question about a restart must come.
TEST_F(JourneyLessonsSettings, RestartsInAnotherLanguage) {
    const bool isKorean = UserSettings::languageType.Value() == eLanguage::Korean;
    Do(fmt::format("click languageSetting/list/templateItem[{}]/toggle", isKorean ? 1 : 2));
    Do("wait buttons/confirmButton\nadvance 0.5");
    Picture("language");
    Do("click buttons/confirmButton\nwait scene EmptyScene");
    EXPECT_EQ(UserSettings::languageType.Value(), isKorean ? eLanguage::English : eLanguage::Korean);
    for (const eLanguage language : {eLanguage::Korean, eLanguage::German}) {
        // Set while the game stands in EmptyScene, so that the start which follows already runs in
        // this language.
        UserSettings::languageType.SetValue(language);
        StepUntil([] { return JKernel::Instance()->IsInitDone() && !JGameServer::IsNull(); });
        PassTitle();
        Do("load GameMain");
        AwaitStage();
        EXPECT_NE(Text(StringId::Str_UI_Setting_Title), "Settings");
        Picture("battle-" + std::string(NameOf(language)));
        Do("click settingButton\nwait tabGroup\nadvance 0.6");
        Picture("settings-" + std::string(NameOf(language)));
        // Leads back to EmptyScene, where the next round expects to begin.
        JKernel::Instance()->ResetAll();
        Do("wait scene EmptyScene");
    }
}

TEST_F(JourneyLessonsSettings, SwitchesAllNoticesOffAtOnce) {
    OpenTab(2);
    Tap("pushAllToggleGroup");
    Do("advance 0.3");
    Picture("notices-off");  // before its message fades
    AwaitLink();
    const auto alarms = Kept().alarms;
    // A type without an entry counts as allowed here, so the check passes only if the refusal
    // itself has been kept.
    for (const int32_t type : {1, 2, 3}) EXPECT_FALSE(alarms.ValueOr(type, true)) << type;
    EXPECT_FALSE(JLocalNotification::IsEggPushOn);

    // Allowing one kind must raise the general switch again but leave the eggs' notices off.
    // Kept() is asked anew below, since alarms is a copy from before this tap.
    Tap("keyToggleGroup");
    AwaitLink();
    EXPECT_TRUE(JLocalNotification::IsPushOn) << "what he has just allowed would never come";
    EXPECT_FALSE(JLocalNotification::IsEggPushOn);
    EXPECT_TRUE(Kept().alarms.At(3));
}

TEST_F(JourneyLessonsSettings, DeletesTheAccountAndAllThatTheDeviceKept) {
    OpenTab(3);
    // Taken now, because the account is looked up by it after the client has let go of the player.
    const int64_t uid = MyPlayerData().uid;
    // Moved away from its default, so that the true found at the end proves that the device's
    // settings were erased.
    UserSettings::showDamageFont.SetValue(false);
    Do("click btnWithdrawal\nwait PopAlarm\nadvance 0.6");
    Picture("delete");
    Do("click PopAlarm/confirmButton\nwait buttons/confirmButton\nadvance 0.5");
    Picture("farewell");
    Do("click buttons/confirmButton\nwait scene EmptyScene");
    EXPECT_TRUE(UserSettings::showDamageFont.Value());
    // The record can still be found by its uid, but its playerid is 0.
    EXPECT_EQ(server->GetRealm().Find(uid)->user.playerid, 0);
}

struct JourneyLessonsTitle : Journey {
    JourneyLessonsTitle() : Journey("lessons") {
        // Must come before ReachTitle(), as the game takes its first language from the device.
        device.facts.language = SystemLanguage::English;  // whatever the others are played in
        ReachTitle();
    }
};

TEST_F(JourneyLessonsTitle, ChangesTheLanguageBeforeTheFirstLogin) {
    Do("click btnSetting\nwait tabGroup\nadvance 0.6");
    Picture("title-settings");
    EXPECT_FALSE(IsShown("tab[4]"));
    // Row 3 is German. The confirmed choice restarts the game, so the window has to vanish before
    // the title is awaited again.
    Do("click templateItem[3]/toggle\nwait buttons/confirmButton\nadvance 0.5\nclick buttons/confirmButton");
    Do("wait no tabGroup\nwait within 300 tapToStart\nadvance 0.5");
    Picture("title-german");
    PressStart();
    AwaitMainScene();
    EXPECT_EQ(UserSettings::languageType.Value(), eLanguage::German) << "a new account forgets all else";
}

TEST_F(JourneyLessonsTitle, LinksAnAccountAndSignsOutOfIt) {
    // Goes from the title into the battle and on to the account tab; used for the guest and again
    // after the restart.
    const auto openAccount = [this] {
        PressStart();
        AwaitMainScene();
        AwaitStage();
        Do("click settingButton\nwait tabGroup\nadvance 0.6\nclick tab[3]\nadvance 0.3");
    };
    openAccount();
    EXPECT_FALSE(IsShown("btnLogout"));  // a guest would lose all
    Do("click googleToggle/toggle\nadvance 2");
    EXPECT_TRUE(JMarketPlatform::IsGoogleLogIned());
    Picture("linked");

    JKernel::Instance()->ResetAll();
    Do("wait within 300 tapToStart\nadvance 0.5\nclick btnSetting\nwait tabGroup\nadvance 0.6\nclick tab[3]");
    Do("advance 0.5\nexpect no btnWithdrawal\nexpect no btnCopyUid");
    Picture("title-account");
    // Set before the click, so that this sign-out meets a network error. The window must still
    // answer the clicks that follow.
    LocalSdk::Inject("AuthV4Helper.signOut", {.errorCode = ResultAPI::ErrorCode::NETWORK});
    Do("click btnLogout\nwait PopAlarm\nadvance 0.6\nclick PopAlarm/confirmButton\nadvance 3");
    // Switched at the title, before a login. The choice has to reach the account afterwards, where
    // type 1 is then found refused.
    Do("click tab[2]\nadvance 0.5\nclick attackToggleGroup\nadvance 0.5\nback");
    Do("wait no tabGroup\nadvance 0.5");
    openAccount();
    EXPECT_FALSE(Kept().alarms.ValueOr(1, true)) << "what he has chosen before the login";
    // Silenced so that the reset can be seen: after the sign-out the music must be on again.
    UserSettings::audioSetting.SetValue({.master_Total_On = false, .master_BGM_On = false});
    Do("click btnLogout\nwait PopAlarm\nadvance 0.6\nclick PopAlarm/confirmButton");
    Do("wait scene EmptyScene\nadvance 1");
    EXPECT_EQ(JMarketPlatform::Lasting().isAccountDelete, true);
    EXPECT_TRUE(UserSettings::audioSetting.Value().master_BGM_On) << "as from the next start on";
    EXPECT_TRUE(LocalSdk::Kept("Push", "scheduled").Items().empty()) << "nothing reminds him of what he has left";
}

}  // namespace
