#pragma once

#include "client/DOduradira/SharedWithServer/Define/ScreenTypes.h"
#include "client/battle/control/BattleListener.h"
#include "client/data/player/events/SubPlayerData_Event.h"
#include "client/ui/framework/WindowId.h"

class Animator;
class Button;
class Canvas;
class CompBattleController_Main;
class CompBattleUIQuickLevelUp;
class CompGUIStateGroup;
class Label;
class PopAssetList;
enum class JPopupEnum;

/// The buttons around the main battle, and the menu with the others. Its buttons are rows of a table: whatever opens a
/// window stands there. The sources are split by topic.
class CompBattleUIMenu : public BattleListener<BattleEventOrder::kInterface>,
                         public IBattleControllerEvent_OnAwake,
                         public IBattleControllerEvent_OnInitEveryStage,
                         public IBattleControllerEvent_OnWindowShowStateChanged,
                         public IBattleControllerEvent_OnSetActiveUI,
                         public IBattleControllerEvent_SummonBoss,
                         public IBattleControllerEvent_OnCompActorSpawned,
                         public IBattleControllerEvent_OnStageBeginPlay {
public:
    /// Empty unless the main mode's battle runs.
    static Ref<CompBattleUIMenu> OfMainMode();
    /// By a window, a popup or the menu, behind which nothing on it can be touched. The battle goes on beside the chat.
    static bool IsFieldCovered();
    /// The main mode's field, and nothing lies over any of it.
    static bool IsNestInSight();

    Event<bool> OnShow;  // the menu has opened or closed

    bool IsMenuShow() const { return _isMenuShown; }
    /// So lately that he may still be choosing a room.
    bool HasJustOpened() const;
    void SetMenuShow(bool isShown);
    void Hide(bool ignoreQuick);

    /// Whether a tap may do anything now. Who refuses says why, except in the half second after the menu moved.
    bool IsButtonClickEnable(eButtonLock button);
    void SetClickButton();
    void Do_OnEveryTime_ButtonClicked() const;

    /// For a full team that has gold for a level.
    void ShowQuickLevelUp();
    void SetVisibleQuickLevelUpBtn() const;
    void HideTutorialMenu();
    void RefreshEggList() const;
    /// Without a request it shows what the player's data has.
    void ShowAttendance(bool sendPacket);
    void FromGUI_OnShopButtonClicked();
    /// Whether a button leads to what a content has opened.
    static bool HasRoom(std::string_view content);
    /// As that button does.
    void OpenRoom(std::string_view content);

    /// The offer that ends first.
    void OpenLimitShop();
    TimeSpan RefreshLimmitShop() const { return _remainLimmitShop; }
    /// Offers wait while anything else wants the player's eyes.
    bool IsLockProductUI() const;

    void OnBattleAwake() override;
    void OnInitEveryStage() override;
    void OnWindowShowStateChanged(bool isWindowShow) override;
    void OnSetActiveUI(bool isActive) override;
    void SummonBoss() override;
    void OnCompActorSpawned(CompActor& actor) override;
    void OnStageBeginPlay() override;

    void OnEnable() override;
    void OnFrame() override;

private:
    struct Entry;
    struct EventInfo {
        std::string condition;                 // a content that must be open; empty: none
        std::vector<EventItemType> eventList;  // any of these must run
        Ref<GameObject> eventRoot;
        FIELDS(EventInfo, condition, eventList, eventRoot);
    };
    struct AchievementGrowthInfo {
        Ref<Button> button;
        Ref<Label> levelText;
        FIELDS(AchievementGrowthInfo, button, levelText);
    };

    // What the buttons do
    static std::span<const Entry> Entries();
    static const Entry* EntryOf(std::string_view content);
    void Wire();
    void Click(const Entry& entry);
    /// Back to a bare field.
    void Clear();
    /// Only a toast for one that the game does not have yet.
    void Open(WindowId id);
    template <WindowId kId> void Open() { Open(kId); }
    template <JPopupEnum kId> void Pop();
    template <auto kRoutine> void Run() { StartRoutine((this->*kRoutine)()); }
    Routine CR_PutMenuAway();
    void ToggleMenu();
    void OnBackKey();
    void FoldEvents();
    void VisitHomePage();
    void ShowCommunity();
    void ShowNotice();
    void ShowStageRanking();
    void OpenDealBoss();
    void OpenDragons();
    void OpenStarRoad();
    void OpenCherryShop();
    void OpenMeter();
    void OpenAssetList();
    void ToggleQuickLevelUp();

    // Those that ask the server first
    Routine CR_Mail();
    Routine CR_Attendance();
    Routine CR_League();
    Routine CR_Runes();
    Routine CR_RelayShop();
    Routine CR_Summon();
    Routine CR_DragonPass();
    Routine CR_Friends();
    void OpenEventPackage();
    void OpenNewUserPackage();
    void OpenReturnUserPackage();

    void SlideMenuButton();
    void RefreshAchievementGrowthInfo() const;

    // Each second
    Routine CoRun();
    bool MayOffer() const;
    void OfferJumpingPackage();
    void OfferRunePackage();
    void AskForReview();
    void CountLimitShopDown();
    void ShowHotTimes() const;
    void Update_EventButton() const;

    Ref<Canvas> canvas;
    Ref<CompGUIStateGroup> worldStateGroup, eventButtonStateGroup;
    Ref<GameObject> menu, eventButtons;
    Ref<Animator> anim;  // of the menu
    Ref<Button> menuButton, hideMenuButton, homePageButton, noticeButton, orlixNoticeButton, settingButton, mailButton,
        attendanceButton, leaderBoardButton, dpsButton, clanButton, quickLevelUpBtn, dailyBossButton, dealBossButton,
        rankingPVPButton, shopButton, dragonPassButton, dragonButton, friendButton, labButton, goddessButton,
        treasureSummonButton, eventPackageButton, newUserPackageButton, returnUserPackageButton,
        legendarySpecialPassButton, startRoadButton, profileButton, relayShopbutton, dragonSummonButton,
        limitShopButton, cardPackButton, modeChangeButton, runeButton, assetListButton, cherryButton, collectionButton,
        showEventButton;
    Ref<CompBattleUIQuickLevelUp> quickLevelUp;
    std::vector<EventInfo> eventList;
    AchievementGrowthInfo achievementGrowthInfo;
    Ref<Label> limitShopReaminTimeText, eventPackageText;
    Ref<GameObject> summonBtnEventGroup, runeSummonBtnEventGroup;
    Ref<PopAssetList> assetListPop;

    Ref<CompBattleController_Main> _battle;
    TimeSpan _remainLimmitShop;
    double _menuClickTime = 0;  // game time
    double _menuOpenedAt = 0;   // real time
    float _untilRefresh = 0;    // game seconds
    bool IsActive = false;
    bool _isMenuShown = false;  // which the animator forgets while a window covers it
    bool _isMenuButtonAside = false;

    FIELDS(CompBattleUIMenu, canvas, worldStateGroup, eventButtonStateGroup, menu, eventButtons, anim, menuButton,
           hideMenuButton, homePageButton, noticeButton, orlixNoticeButton, settingButton, mailButton, attendanceButton,
           leaderBoardButton, dpsButton, clanButton, quickLevelUpBtn, dailyBossButton, dealBossButton, rankingPVPButton,
           shopButton, dragonPassButton, dragonButton, friendButton, labButton, goddessButton, treasureSummonButton,
           eventPackageButton, newUserPackageButton, returnUserPackageButton, legendarySpecialPassButton,
           startRoadButton, profileButton, relayShopbutton, dragonSummonButton, limitShopButton, cardPackButton,
           modeChangeButton, runeButton, assetListButton, cherryButton, collectionButton, showEventButton, quickLevelUp,
           eventList, achievementGrowthInfo, limitShopReaminTimeText, eventPackageText, summonBtnEventGroup,
           runeSummonBtnEventGroup, assetListPop);
    ACTIONS(CompBattleUIMenu, ToggleMenu);
};
