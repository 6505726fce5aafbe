#pragma once

#include "client/ui/framework/CompGUIPop.h"

class CompGUIAssetItem;
class CompGUIStateGroup;
class CompGUIWindow_DragonDetailNew;
class DataCharacter;
class JGuiCircleSlider;
class Label;
struct FriendshipGradeInfo;

/// A food that the dragon may be given.
class CompGUIPop_Friendship_Item_FeedAsset : public Component {
public:
    int32_t selectCount = 0;

    void Set(std::string_view assetId, bool isFavourite);
    const std::string& Id() const { return id; }

private:
    std::string id;
    Ref<GameObject> selectedObj;
    Ref<Label> selectText, haveText;
    Ref<CompGUIStateGroup> stateGroup;  // Mine: its element; Other
    Ref<CompGUIAssetItem> assetItem;

    FIELDS(CompGUIPop_Friendship_Item_FeedAsset, selectedObj, selectText, haveText, stateGroup, assetItem);
};

/// What a grade of friendship brings.
class CompGUIPop_Friendship_Item_RewardAsset : public Component {
public:
    void Set(std::string_view assetId, int32_t count, bool isTaken, bool isReached);
    /// A grade without a gift.
    void SetNone();

private:
    void ShowGift(bool isShown);

    Ref<GameObject> getNotiObject, alreadyGotObject, optionalObject, noneIconObject, iconObject, tipButtonObject;
    Ref<CompGUIAssetItem> assetItem;

    FIELDS(CompGUIPop_Friendship_Item_RewardAsset, getNotiObject, alreadyGotObject, optionalObject, noneIconObject,
           iconObject, tipButtonObject, assetItem);
};

/// How close the player and a dragon are, and what food would change. Feeding is not open yet.
class CompGUIPop_Friendship : public CompGUIPop {
public:
    std::string friendshipId;  // none: that of the dragon's line

    void InitFriendshipPop(const DataCharacter& dragon, const Ref<CompGUIWindow_DragonDetailNew>& window);
    void ShowFriendshipPop();

    void OnFrame() override;

private:
    /// A bar on its way.
    struct ProgressInfo {
        double startTime = 0;
        float startAmount = 0, endAmount = 0;
    };
    /// Places on the gauge, from 0 to 1.
    struct TargetAmountInfo {
        float limit = 0, result = 0;
    };

    TargetAmountInfo Get_TargetAmountInfo(const FriendshipGradeInfo& grade) const;
    float Get_TargetPrevAmount(int32_t added) const;
    FriendshipGradeInfo GradeWith(int32_t added) const;
    static void UpdateProgressBar(const Ref<JGuiCircleSlider>& bar, const ProgressInfo& info, float increaseTime);

    void ShowGauge(const FriendshipGradeInfo& now, const FriendshipGradeInfo& after);
    void ShowRewards(const FriendshipGradeInfo& now);
    void ShowFoods();
    void OnFeedAssetPlusButtonClicked(Ref<CompGUIPop_Friendship_Item_FeedAsset> feed);
    void OnFeedAssetMinousButtonClicked(Ref<CompGUIPop_Friendship_Item_FeedAsset> feed);
    void Choose(CompGUIPop_Friendship_Item_FeedAsset& feed, int32_t count);

    Ref<GameObject> progressBarLockObject;  // the last grade would bring an outfit, and there is none
    Ref<JGuiCircleSlider> progressBarImage, progressBarPrevImage;              // now, and with the chosen food
    float progressBarIncreaseTime = 0.4f, progressBarPrevIncreaseTime = 0.2f;  // seconds
    std::vector<Ref<CompGUIStateGroup>> divisionLineList;                      // Active, Inactive, Lock
    Ref<Label> gradePointText, curPointText, maxPointText, addPointText;
    std::vector<Ref<CompGUIPop_Friendship_Item_FeedAsset>> feedAssetList;
    std::vector<Ref<CompGUIPop_Friendship_Item_RewardAsset>> rewardAssetList;

    Ref<const DataCharacter> dataCharacter;
    std::string _shownId;
    Ref<CompGUIWindow_DragonDetailNew> dragonDetail;
    int32_t addPoint = 0;  // by the chosen food
    ProgressInfo progressInfo, progressPrevInfo;

    FIELDS(CompGUIPop_Friendship, friendshipId, progressBarLockObject, progressBarImage, progressBarPrevImage,
           progressBarIncreaseTime, progressBarPrevIncreaseTime, divisionLineList, gradePointText, curPointText,
           maxPointText, addPointText, feedAssetList, rewardAssetList);
    ACTIONS(CompGUIPop_Friendship, OnFeedAssetPlusButtonClicked, OnFeedAssetMinousButtonClicked);
};
