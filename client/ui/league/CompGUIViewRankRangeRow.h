#pragma once

#include "client/data/tables/battles/SubTable_RankRange.h"
#include "client/ui/framework/states/GUIState.h"
#include "client/ui/views/CompGUIView.h"

class CompElementGroup;
class CompGUIAssetItem;
class CompGUIStateGroup;
class CompGUI_ItemGroup;
struct SubTableItem_RankingPVPLeague;

/// What a range of places brings, or one of the leagues. The player's own stands out.
class CompGUIViewRankRangeRow : public CompGUIView,
                                public ISet<const SubTableItem_RankRange*>,
                                public ISet<const SubTableElement_RankRangeRow*> {
public:
    void Set(const SubTableElement_RankRangeRow* row) override;
    void Set(const SubTableItem_RankRange*) override {}  // its group shows the rows
    void Set(int64_t score, const SubTableItem_RankingPVPLeague& league);
    /// Each row is told the player's own; null for none.
    void Set_CurrentRank(const SubTableElement_RankRangeRow* row);
    void Refresh() override;

private:
    void ShowRange(const SubTableElement_RankRangeRow& row) const;
    void ShowLeague(const SubTableItem_RankingPVPLeague& league);

    Ref<CompGUIStateGroup> rankingPVPStateGroup;  // by group of leagues
    Ref<Label> rankLeagueText, rankRangeText;
    Ref<CompGUI_ItemGroup> rewardItemGroup;
    GUIState normalState, currentRankState;
    Ref<CompGUIAssetItem> achieveRewardAsset, seasonRewardAsset, seasonClanRewardAsset;

    bool isCurrent = false;
    int64_t score = 0;
    std::shared_ptr<const SubTableElement_RankRangeRow> _row;  // these two keep the tables
    std::shared_ptr<const SubTableItem_RankingPVPLeague> _league;

    FIELDS(CompGUIViewRankRangeRow, rankingPVPStateGroup, rankLeagueText, rankRangeText, rewardItemGroup, normalState,
           currentRankState, achieveRewardAsset, seasonRewardAsset, seasonClanRewardAsset);
};

/// Each row of that ranking in an element of the group. A ranking that the tables lack changes nothing.
void ShowRankRanges(const Ref<CompElementGroup>& group, std::string_view rankRangeId);

/// All ranges of one ranking.
class CompGUIViewRankRangeRowGroup : public CompGUIView, public ISet<const SubTableItem_RankRange*> {
public:
    static std::vector<std::string> rankRangeIdArray();

    void Set(const SubTableItem_RankRange* ranking) override;
    /// The range of this rank is the player's own, if there is one.
    void ShowOwn(int64_t rank, int64_t players) const;
    void Refresh() override;

private:
    Ref<CompElementGroup> elementGroup;
    std::string rankRangeId;

    FIELDS(CompGUIViewRankRangeRowGroup, elementGroup, rankRangeId);
};
