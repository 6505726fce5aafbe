#pragma once

#include "client/DOduradira/Start/JGameStarterStepBase.h"

class Button;
class Canvas;
class Gauge;
class Image;
class Label;
class QVAnimationUI;

/// The root of the title's scene: logos, title, start button and then the main scene, with a list of steps before each.
class JGameStarter : public Component {
public:
    static constexpr char JGameMainSceneName[] = "GameMain";

    using StepStatus = ::StepStatus;

    struct StartStepInfo {
        int32_t stepGroupId = 0;                         // neighbours with the same run side by side
        Ref<JGameStarterStepBase> jGameStarterStepBase;  // the original
        bool isEnded = false;                            // never after an Error
        int32_t endFrame = 0;
        FIELDS(StartStepInfo, stepGroupId, jGameStarterStepBase);
    };

    struct TitleLogoForLanguages {
        std::string countryCode;
        Ref<GameObject> titleLogo;
        FIELDS(TitleLogoForLanguages, countryCode, titleLogo);
    };

    /// Empty outside the title's scene.
    static Ref<JGameStarter> Instance();

    // For the steps

    void UpdateLoadingGauge(float gauge);  // 0 to 1
    void UpdateDownLoadState(std::string text);
    /// Asks whether so many bytes may be downloaded, in place of any earlier question.
    void Show_LoadingPopup(int64_t downloadSize, Callback<bool> onComfirm);
    /// That of the player's country, or the default.
    void Show_TitleLogo();
    /// Two texts for developers, who unhide them in the scene: one grows by a line, the other is replaced.
    void Info(std::string_view line);
    void Log(std::string text);

    Ref<GameObject> permissionGo;

    void OnAwake() override;
    void OnStart() override;

private:
    using Steps = std::vector<StartStepInfo>;

    Routine CR_Play_Step();
    Routine CR_ShowLogos();
    void ShowTitle();
    void ShowStartButton();
    Routine CR_Play_AfterStep();

    void StartGuarded(Routine work) { StartRoutine(CR_Guarded(std::move(work))); }
    Routine CR_Guarded(Routine work);
    Routine CR_RunStepInfo_List(Steps JGameStarter::* list);
    Routine CR_RunStepInfo(Ref<StartStepInfo> entry);

    void OnButtonClicked();
    void OnAnswerDownload(bool isConfirmed);
    void OnClosePermission() { permissionGo->SetActive(false); }
    void OnOpenSetting();

    Ref<Canvas> mainCanvas;
    Ref<GameObject> logoPanel_Publisher, logoPanel_Developer;

    Ref<GameObject> titlePanel, titleObject;
    std::vector<Ref<Image>> titleBG;                         // ground, sky
    std::vector<std::string> titleGroundList, titleSkyList;  // pictures: day, night
    Ref<QVAnimationUI> titleAnimation;
    std::vector<Ref<GameObject>> titleGoList;  // one of them is shown, by chance
    Ref<GameObject> titleLogoDefault;
    std::vector<TitleLogoForLanguages> titleLogo_List;
    Ref<Label> copyrightText, clientVersion;
    std::string copyrightFormat;  // {0} is the year

    Ref<GameObject> loadingPopup;
    Ref<Label> downloadText, loadingGaugeText, downLoadStateText;
    Ref<Gauge> loadingGauge;

    Ref<GameObject> tapToStart;
    Ref<Button> btnSetting;
    Ref<Label> infoText, logText;

    Steps _developerSplashLogoStep_List, _untilStartButtonStep_List, _afterStartButtonStep_List;

    Callback<bool> _onDownloadAnswered;
    bool _isTitleButtonClicked = false;

    FIELDS(JGameStarter, mainCanvas, logoPanel_Publisher, logoPanel_Developer, titlePanel, titleObject, titleBG,
           titleGroundList, titleSkyList, titleAnimation, titleGoList, titleLogoDefault, titleLogo_List, copyrightText,
           clientVersion, copyrightFormat, loadingPopup, downloadText, loadingGauge, loadingGaugeText,
           downLoadStateText, tapToStart, btnSetting, permissionGo, infoText, logText, _developerSplashLogoStep_List,
           _untilStartButtonStep_List, _afterStartButtonStep_List);
    ACTIONS(JGameStarter, OnButtonClicked, OnAnswerDownload, OnClosePermission, OnOpenSetting);
};
