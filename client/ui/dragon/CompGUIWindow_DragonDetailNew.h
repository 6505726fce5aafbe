#pragma once

#include "client/ui/dragon/CompGUIDragonDetailBasic.h"
#include "client/ui/framework/CompGUIWindow.h"
#include "engine/motion/Playing.h"

class Animator;
class Button;
class CompGUIDragonTreasure;
class CompGUIPop_Detail_DragonStat;
class CompGUIStateGroup;
class CompGUITabGroup;
class CompGUITextAnim;
class DataEvolutionSet;
class Image;
class JShow3DPrefab;
class Label;
struct Stat;
enum class JPopupEnum;

/// One dragon at full size, with the pages on which he grows: the window DragonDetail, and DragonBookDetail too.
class CompGUIWindow_DragonDetailNew : public CompGUIWindow {
public:
    using DockType = DragonDock;
    enum class eRefresh { Default = 1, Model = 2, Evolution = 4, All = 7 };
    enum class eRecoverState { Enough, NotEnough };

    struct InitData {
        DockType scrollToDockType = DockType::Info;
        WindowId experienceHistoryWindowId = WindowId::Empty;  // where the player comes from
        bool enterFromChainCombine = false;
        std::vector<Ref<const DataEvolutionSet>> detailDragonList;  // to leaf through
    };

    /// Shows a dragon in one of its two windows, with a way back to the present one.
    static void Open(WindowId id, std::string_view characterId) { Open(id, characterId, {}); }
    static void Open(WindowId id, std::string_view characterId, InitData data);

    /// Before it is shown.
    void Init(InitData data, std::string_view characterId);
    void EnterBeforeActive(bool isBack) override;
    void Enter(bool isBack) override;
    void ReEnter() override { Enter(false); }
    void Exit() override;
    void BackWindow() override;
    void Refresh(bool isChangeDragon);
    void Set(eRefresh refreshFlag);

    static bool IsTreasureDockTarget(const DataCharacter* dragon);
    static DockType GetValidDockType(const DataCharacter* dragon, DockType dock);
    Ref<CompGUIDragonTreasure> GetTreasureTabItem() const;
    /// False when it is closed already.
    bool CloseTreasureDetailPanel();

    void OnAnimationEventEvoSet(std::string_view e);
    void ShowDragonMasteryLevelUp();

    void OnAwake() override;
    void OnFrame() override;

private:
    struct DragonBasicInfo {
        Ref<Label> name, subName, level;
        Ref<CompGUITextAnim> power;
        Ref<Image> starImage;
        Ref<GameObject> attributeRoot;
        Ref<Image> attributeImg, attributeBG;
        Ref<Label> attributeText;
        Ref<GameObject> gradeRoot;
        Ref<Image> gradeImg;
        Ref<Label> gradeText;
        Ref<GameObject> classRoot;
        Ref<Image> classImg;
        Ref<Label> classText, dragonTypeText;
        Ref<CompGUIStateGroup> attributeState;  // by element
        Ref<GameObject> dragonTreasureRoot;
        Ref<Label> dragonTreasureText;
        FIELDS(DragonBasicInfo, name, subName, level, power, starImage, attributeRoot, attributeImg, attributeBG,
               attributeText, gradeRoot, gradeImg, gradeText, classRoot, classImg, classText, dragonTypeText,
               attributeState, dragonTreasureRoot, dragonTreasureText);
    };

    // The dragon
    const DataEvolutionSet& Line() const;
    bool IsGreat() const;
    void ShowName();
    void ShowKind();
    void ShowStats();
    void PlaceNewStar(int32_t starCount);
    void OnClickDetail();
    void OnClickStats();
    void OnClickStory();
    void OnClickPreview();

    // Its pages
    /// -1 for a page that the template leaves out.
    int32_t TabOf(DockType dock) const;
    void ShowTab(DockType dock, bool isShown);
    void ShowWhatItOffers();
    void SetRedDots();
    void EnterDock();
    void OnSelectTab(int32_t index);
    void OnPageRefresh(DockType dock, std::string_view lineId);

    // Other dragons
    void ChangePage(int32_t step);

    // Its growth
    void PlayGrowth(std::string_view clip, int32_t sound);
    Routine CR_EndGrowth(Playing effect);
    void OnGrowthEnded();
    void ShowResult(JPopupEnum popup);

    // Its health, and the player's helper
    void UpdateRecoverState(bool immediate);
    Routine OnClickedRecoveryButton();
    Routine SendChangeHelperDragon();
    void UpdateHelperButton();

    DragonBasicInfo dragonBasicInfo;
    Ref<JShow3DPrefab> jShow3DPrefab;
    Ref<CompGUITabGroup> dragonDetailTab;
    std::vector<Ref<CompGUIDragonDetailBasic>> subItem;  // in the order of the tabs
    Ref<Button> dragonStoryBtn, dragonEvolutionPreViewBtn;
    Ref<CompGUIStateGroup> helperBtn;  // Select, Deselect
    Ref<Animator> animator;            // Awaken, Evolution
    std::vector<Ref<GameObject>> starPosTrans;
    Ref<GameObject> newStarTran;
    Ref<Button> detailButton;
    Ref<GameObject> detailObj;
    std::vector<Ref<Label>> detailStats;         // attack, defence, health, critical chance and damage, attack speed
    Ref<CompGUIPop_Detail_DragonStat> popStats;  // all of them
    Ref<Button> leftBtn, rightBtn;
    Ref<GameObject> popDragonStory, popEvolutionPreview;
    Ref<GameObject> recoveryRoot;
    Ref<Button> recoveryButton;
    Ref<Label> recoveryCostText;
    Ref<CompGUIStateGroup> recoveryCostState;  // Enough, NotEnough

    Ref<const DataCharacter> dataCharacter;
    std::string characterId;
    InitData initdata;
    DockType currentDock = DockType::Info;
    bool lockBackKey = false;  // an effect of its growth plays
    int64_t recoveryCostValue = 0;
    eRecoverState recoveryState = eRecoverState::Enough;
    std::vector<std::string> animationQue{"skill", "pose_1", "idle"}, animationPlayQueue;
    float checkTime = 0;  // real seconds until the next of them

    FIELDS(CompGUIWindow_DragonDetailNew, dragonBasicInfo, jShow3DPrefab, dragonDetailTab, subItem, dragonStoryBtn,
           dragonEvolutionPreViewBtn, helperBtn, animator, starPosTrans, newStarTran, detailButton, detailObj,
           detailStats, popStats, leftBtn, rightBtn, popDragonStory, popEvolutionPreview, recoveryRoot, recoveryButton,
           recoveryCostText, recoveryCostState);
    ACTIONS(CompGUIWindow_DragonDetailNew, OnClickDetail, OnClickStats, OnClickStory, OnClickPreview, OnSelectTab,
            ChangePage, OnClickedRecoveryButton, SendChangeHelperDragon);
};
