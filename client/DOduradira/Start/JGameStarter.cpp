/*
 * Leads the player from the logos through the title to the main scene. OnStart runs CR_Play_Step,
 * which shows the logos, swaps them for the title, runs the steps and then offers the start
 * button. The click starts CR_Play_AfterStep, which runs the last steps and loads the main scene.
 * Meanwhile the steps use the widget methods to show progress or to ask about a download.
 */
#include "client/DOduradira/Start/JGameStarter.h"

#include <algorithm>

#include "client/DOduradira/DOduradiraConfig.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JCamera.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/system.h"
#include "client/DOduradira/Util/Extensions/ListExtension.h"
#include "client/game/motion/QVAnimationUI.h"
#include "client/game/settings/CompGUISetting.h"
#include "client/game/settings/UserSettings.h"
#include "client/platform/publisher/JMarketPlatform.h"
#include "client/platform/publisher/sdk/Promotion.h"
#include "client/ui/framework/Screen.h"
#include "engine/device/Clock.h"

COMPONENT(JGameStarter);

namespace {

constexpr double kLeastSecondsOfLogos = 1.5;
constexpr int32_t kFirstHourOfDay = 6, kFirstHourOfNight = 18;

Ref<JGameStarter> instance;

}  // namespace

Ref<JGameStarter> JGameStarter::Instance() { return instance; }

void JGameStarter::OnAwake() {
    instance = this;
    UserSettings::SetGameSpeed(1);
    // Whatever the scene was saved with, nothing of this shows before its turn: later methods show
    // each of them again.
    Hide(logoPanel_Publisher, logoPanel_Developer, titlePanel, titleObject, titleLogoDefault, clientVersion,
         copyrightText, loadingPopup, downLoadStateText, loadingGauge, tapToStart, btnSetting);
    for (const TitleLogoForLanguages& logo : titleLogo_List) Hide(logo.titleLogo);
    // One draw decides for the whole list, so exactly the chosen decoration is shown and the
    // others are hidden.
    const Ref<GameObject> chosen = SelectRandom(titleGoList);
    for (const Ref<GameObject>& decoration : titleGoList) Show(decoration, decoration == chosen);
    clientVersion->text = "VER " + DOduradiraConfig::Instance().clientVersion;
}

void JGameStarter::OnStart() {
    mainCanvas->Object().layer = int32_t(JCamera::JUICameraType::UI);
    StartGuarded(CR_Play_Step());
}

// The sequence

Routine JGameStarter::CR_Play_Step() {
    const Ref<JPop> pop = JPop::Instance();
    co_await NextFrame();
    co_await CR_ShowLogos();

    // FadeIn covers the screen and FadeOut uncovers it, so the swap from logos to title in between
    // is not seen.
    co_await pop->CR_PopFaderFadeIn(JPopFaderMgr::eFadeType::BlockColor);
    // Stays up while the steps run and is closed after them. A step that fails through ShowFailure
    // closes it itself, as this routine then does not get that far.
    pop->PopWaiting();
    ShowTitle();
    co_await pop->CR_PopFaderFadeOut();

    co_await CR_RunStepInfo_List(&JGameStarter::_untilStartButtonStep_List);
    pop->PopWaitingClose();
    co_await NextFrame();
    ShowStartButton();
}

Routine JGameStarter::CR_ShowLogos() {
    Show(logoPanel_Developer);
    Show(logoPanel_Publisher);
    // Taken before the fade, so the fade and the steps count towards the time: if they need 1.2
    // seconds, 0.3 are left to wait; if they need 2, none.
    const double end = Time::Real() + kLeastSecondsOfLogos;
    co_await JPop::Instance()->CR_PopFaderFadeOut();
    co_await CR_RunStepInfo_List(&JGameStarter::_developerSplashLogoStep_List);
    co_await Until([end] { return Time::Real() >= end; });
}

void JGameStarter::ShowTitle() {
    const DateTime now = Clock::LocalNow();
    Hide(logoPanel_Developer);
    Show(titlePanel);
    Show(titleObject);
    copyrightText->text = Format(copyrightFormat, {now.Year()});
    Show(copyrightText);
    Show(clientVersion);
    // The same music plays by day and by night, whatever its name says.
    JAudio::Instance()->PlayBGM(SoundId::title_day);

    // Hour 5 is still night, 6 to 17 are day, and 18 is night again.
    const bool isNight = now.Hour() < kFirstHourOfDay || now.Hour() >= kFirstHourOfNight;
    // The bool is the index: false takes picture 0, the day, and true picture 1, the night. Both
    // lists need two entries.
    titleBG.at(0)->picture = titleGroundList.at(isNight);
    titleBG.at(1)->picture = titleSkyList.at(isNight);
    titleAnimation->Play(isNight ? "idle_2" : "idle_1", {.loop = true});
}

void JGameStarter::ShowStartButton() {
    Hide(loadingGauge, downLoadStateText);
    downLoadStateText->text.clear();
    Show(tapToStart);
    Show(btnSetting);
    JPop::Instance()->PopLoadingClose();
    if (!DOduradiraConfig::isEditor()) Promotion::showPromotion(PromotionType::BANNER, false);
}

void JGameStarter::OnButtonClicked() {
    // Only the first click passes. The flag is not taken back, so the start can't run twice in one
    // title.
    if (std::exchange(_isTitleButtonClicked, true)) return;
    Hide(tapToStart);
    // Has to come before the loading screen, whose callback starts a routine on this same object
    // that must not be stopped.
    StopAllRoutines();
    // The last steps begin only when the loading screen has gone dark, so the player does not see
    // the title change under them.
    JPop::Instance()->PopLoading({.onDark = {this, [this] { StartGuarded(CR_Play_AfterStep()); }},
                                  .text = Text(StringId::Str_System_Loading0),
                                  .subText = Text(StringId::Str_System_Loading_Sub)});
}

Routine JGameStarter::CR_Play_AfterStep() {
    JPop::Instance()->PopWaiting();
    co_await CR_RunStepInfo_List(&JGameStarter::_afterStartButtonStep_List);
    JPop::Instance()->PopWaitingClose();
    JAudio::Instance()->StopBGM();
    Scene::Load(JGameMainSceneName);
    co_await NextFrame();  // which only a title that has not been replaced lives to see
    // Thrown within the guarded routine that StartGuarded made of this one, so it goes the way of
    // any other failure of the start.
    throw std::runtime_error("The main scene can't be built");
}

// The widgets

void JGameStarter::UpdateLoadingGauge(float gauge) {
    // Shown with every call, so a step can report progress without showing the gauge first.
    Show(loadingGauge);
    loadingGauge->value = gauge;
    // The cast cuts off the fraction: 0.999 gives 99, and 100 appears only when the gauge is full.
    loadingGaugeText->text = PercentText(int32_t(gauge * 100));
}

void JGameStarter::UpdateDownLoadState(std::string text) {
    Show(downLoadStateText);
    downLoadStateText->text = std::move(text);
}

void JGameStarter::Show_LoadingPopup(int64_t downloadSize, Callback<bool> onComfirm) {
    Show(loadingPopup);
    // The shift turns bytes into whole mebibytes, rounded down: 5.5 of them read as 5. Anything
    // below one is given as 1, so the question never speaks of 0.
    downloadText->text = Text(StringId::Str_System_NeedDataInit, std::max<int64_t>(downloadSize >> 20, 1));
    // An earlier question's callback is dropped here without being called.
    _onDownloadAnswered = std::move(onComfirm);
}

void JGameStarter::OnAnswerDownload(bool isConfirmed) {
    Hide(loadingPopup);
    // Emptied before the call, so that a callback which asks the next question does not have its
    // new callback wiped out. For the same reason the popup is hidden first. A question must be
    // pending.
    std::exchange(_onDownloadAnswered, nullptr)(isConfirmed);
}

void JGameStarter::Show_TitleLogo() {
    const auto own =
        std::ranges::find(titleLogo_List, JMarketPlatform::CountryCode(), &TitleLogoForLanguages::countryCode);
    // The default shows only if no entry has the player's country. The other logos need no hiding,
    // as OnAwake has done that.
    Show(titleLogoDefault, own == titleLogo_List.end());
    if (own != titleLogo_List.end()) Show(own->titleLogo);
}

void JGameStarter::Info(std::string_view line) { infoText->text.append(line).append("\n"); }
void JGameStarter::Log(std::string text) { logText->text = std::move(text); }

void JGameStarter::OnOpenSetting() {
    if (const auto setting = ShowPopup<CompGUISetting>()) setting->HideSupportTab();
}
