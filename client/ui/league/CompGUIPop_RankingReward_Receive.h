#pragma once

#include "client/data/player/goods/ItemInfo.h"
#include "client/net/records/RankingUserInfo.h"
#include "client/ui/framework/CompGUIPop.h"
#include "engine/values/DateTime.h"

class CompGUIStateGroup;
class CompGUIViewRankRangeRow;
class CompGUI_Item;
class CompGUI_ItemBasic;
class Label;
struct ResRankingBasic;

/// What the last season of a ranking has brought. It lies in the screen of that ranking, which says what to show and
/// what its button does.
class CompGUIPop_RankingReward_Receive : public CompGUIPop {
public:
    /// The result in one of several contents.
    struct RankInfo {
        Ref<CompGUIStateGroup> stateGroup;  // Active, None
        Ref<CompGUI_ItemBasic> item;
        Ref<Label> rankText, ratioText, seasonTimeText;
        bool isExistData = false;
        std::string contentId;
        DateTime rewardUtcTime;
        int64_t rankNum = 0, totalUserCount = 0;
        std::vector<ItemInfo> rewardAssetList;
        std::string rankRangeId;
        FIELDS(RankInfo, stateGroup, item, rankText, ratioText, seasonTimeText, contentId);

        void Show() const;
    };

    /// "DealBoss" or "RankingPVP", from what the server said at the door. Hides itself when there is nothing to tell.
    void Announce(std::string kind, std::string ranking, const ResRankingBasic& answer, DateTime seasonStart);
    void Refresh();

    Ref<Button> receiveButton;
    /// Says which of its looks it has: with "Stage" in it, it shows several contents, and with "Open" their totals too.
    std::string stateName;
    std::string title, desc, prevSeasonID;
    std::optional<RankingUserInfo> myPrevRankingInfo;
    DateTime rewardUtcTime;  // DateTime::kMin: none
    int64_t rankNum = 0, channelRankNum = 0, totalUserCount = 0, channelTotalUserCount = 0;
    std::vector<ItemInfo> rewardAssetList;
    std::string rankRangeId, channelRankRangeId;  // of SubTable_RankRange
    std::vector<RankInfo> totalRankInfoList, rankInfoList;

private:
    using Rows = std::vector<Ref<CompGUIViewRankRangeRow>>;

    bool Says(std::string_view word) const { return stateName.find(word) != std::string::npos; }
    void ShowSeason();
    void ShowStages() const;
    void ShowBoard() const;

    bool useChannelRanking = false;  // beside the total one
    Ref<Label> titleText, descText, rankingDateText, rankNumText, rankRatioText, channelRankNumText,
        channelRankRadioText;
    std::vector<Ref<CompGUI_Item>> rewardItemList;
    Rows totalRankRangeRowList, rankRangeRowList;  // three each: the range above the player's, his, and the one below
    Ref<CompGUIStateGroup> stateGroup, gradeStateGroup;  // the second by league

    FIELDS(CompGUIPop_RankingReward_Receive, useChannelRanking, titleText, descText, rankingDateText, rankNumText,
           rankRatioText, channelRankNumText, channelRankRadioText, rewardItemList, receiveButton,
           totalRankRangeRowList, rankRangeRowList, stateGroup, gradeStateGroup, totalRankInfoList, rankInfoList);
};
