#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/net/commands/EventCommands.h"
#include "client/ui/framework/CompGUIPop.h"

class CompGUIAssetItem;
class CompGUIScrollPooling;
class CompGUIStateGroup;
class CompGUIUserProfileItem;
class Image;
class Label;
class ScrollView;
class Slider;
class SymbolEventItem;
struct SubTableItem_SymbolPassReward;

/// A member of the group that hunts a symbol: place, face, score, and what the place earns in a group of this size.
class CompGUISymbolRankItem : public Component {
public:
    void SetData(const SymbolEventInfo& rankInfo, const Profile* profile, int32_t eventId, int32_t currGroupSize);

private:
    void ShowRewards(int32_t rank, int32_t eventId, int32_t groupSize) const;

    Ref<Image> rankImage, eventTypeImage;
    std::vector<std::string> rankSprites;  // the medals
    Ref<Label> rankText, scoreText, nickText;
    std::vector<Ref<CompGUIAssetItem>> rewardImg;
    std::vector<Ref<Label>> rewardCnt;
    Ref<CompGUIUserProfileItem> profileItem;
    Ref<CompGUIStateGroup> stateGroup;  // Me, Other

    FIELDS(CompGUISymbolRankItem, rankImage, eventTypeImage, rankSprites, rankText, scoreText, nickText, rewardImg,
           rewardCnt, profileItem, stateGroup);
};

/// The hunt for the symbol of the day: its steps, and the ranking of the player's group. On his first visit he sees the
/// group come together.
class CompGUIPop_SymbolEvent : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::SymbolEvent;

    void Set(ResSymbolEventInfo data);
    void BeginDay() override { StartRoutine(CR_BeginDay()); }
    void ShowIncome() override { ShowPrizes(); }

private:
    Routine CR_BeginDay();
    void ReturnToField();  // also from the list behind it
    Routine CoRun();
    std::vector<const SubTableItem_SymbolPassReward*> Steps() const;
    void ShowPrizes() const;
    void UpdatePassProgress(float score) const;
    void RefreshScroll();

    Routine CoApplyCount();
    Routine CoApplyGroup(Ref<GameObject> row, int32_t count);
    void ShowMember(GameObject& slot);

    Ref<GameObject> startGroup, rankGroup;
    Ref<Label> groupSizeText, currGroupCntText, reaminTimeText;
    Ref<CompGUIScrollPooling> scrollPooling;
    Ref<GameObject> group1, group2, group3;  // rows of slots, each for a member
    Ref<CompGUISymbolRankItem> myRankingItem;
    Ref<CompGUIStateGroup> eventStateGroup;  // Dragon, Attack, Egg
    Ref<Slider> slider;
    std::vector<Ref<SymbolEventItem>> items;
    Ref<ScrollView> passScrollRect;
    float interval = 0.06f, scaleInDuration = 0.16f;  // seconds, for each member

    ResSymbolEventInfo _resData;
    int32_t _currCount = 0;  // members that are seen

    FIELDS(CompGUIPop_SymbolEvent, startGroup, rankGroup, groupSizeText, currGroupCntText, reaminTimeText,
           scrollPooling, group1, group2, group3, myRankingItem, eventStateGroup, slider, items, passScrollRect,
           interval, scaleInDuration);
    ACTIONS(CompGUIPop_SymbolEvent, ReturnToField);
};
