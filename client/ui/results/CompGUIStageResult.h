#pragma once

#include "engine/Component.h"

class Animator;
class Button;
class CompGUIStateGroup;
class CompGUI_ItemGroup;
class Image;
class Label;
struct ItemInfo;
struct SubTableItem_Character;
struct SubTableItem_StageData;

/// A panel that comes and goes by its animator's clips Show and Hide. The battle waits for it, so whatever hides it
/// ends it too.
class CompGUIStageResultBasic : public Component {
public:
    float delay = 1;  // seconds of game time until it hides itself; 0: it stays

    /// Nothing while it is shown.
    void Show(Callback<> onCompleted = {});
    void Hide();
    bool IsShow() const { return _isShow; }
    void SetDelay(float seconds) { delay = seconds; }

    void OnDisable() override;

private:
    Routine CR_Show();
    Routine CR_Hide();

    Ref<Animator> anim;
    Callback<> onComplete;
    bool _isShow = false;

    FIELDS(CompGUIStageResultBasic, anim, delay);
    ACTIONS(CompGUIStageResultBasic, Hide);
};

class CompGUIStageResultFail : public CompGUIStageResultBasic {
public:
    void Set_Message(std::string_view message);
    void Set_Time(float seconds);

private:
    Ref<Label> messageText, timeText;

    FIELDS(CompGUIStageResultFail, messageText, timeText);
};

/// Says what would help against the stage that was just lost, and which element.
class CompGUIStageResultFailGuide : public CompGUIStageResultBasic {
public:
    void OnEnable() override;

private:
    Ref<Button> closeBtn;
    Ref<Image> attributeImg;
    Ref<Label> desc;

    FIELDS(CompGUIStageResultFailGuide, closeBtn, attributeImg, desc);
};

class CompGUIStageResultSuccess : public CompGUIStageResultBasic {
public:
    void Set_Time(float seconds);
    void SetReward(std::vector<ItemInfo> items);
    /// What these stages pay.
    void SetIncome(std::string_view assetId);
    /// The stage that was won, and the one that follows.
    void SetStageInfo(const SubTableItem_StageData& currStageInfo, const SubTableItem_StageData& nextStageInfo);

private:
    Ref<Label> timeText, beforeGpsText, nextGpsText, beforeStageText, nextStageText;
    Ref<Image> coin;
    Ref<CompGUI_ItemGroup> rewardGroup;
    Ref<GameObject> fastClearRoot;  // stages were leapt over
    Ref<GameObject> way, ending;    // to the next stage; nothing follows
    Ref<GameObject> gain;           // the income has risen
    Ref<GameObject> rewardTaken;    // the last stage gives it only once

    FIELDS(CompGUIStageResultSuccess, timeText, rewardGroup, rewardTaken, coin, beforeGpsText, nextGpsText,
           beforeStageText, nextStageText, fastClearRoot, way, ending, gain);
};

/// Says that another stage or chapter begins. Whoever shows it hides it.
class CompGUIStageResultMove : public Component {
public:
    /// The number is not shown.
    void Set_Message(int32_t stageIndex, std::string_view stateGroupId);
    /// Whom the player has just beaten.
    void SetBoss(const SubTableItem_Character& boss);
    void Show() { SetShown(true); }
    void Hide() { SetShown(false); }
    bool IsShow() const { return _isShow; }

private:
    void SetShown(bool isShown);

    Ref<Animator> anim;
    Ref<Label> stageText, waveText;
    Ref<Image> bossFace;
    Ref<CompGUIStateGroup> stateGroup;
    bool _isShow = false;

    FIELDS(CompGUIStageResultMove, anim, bossFace, stageText, waveText, stateGroup);
};
