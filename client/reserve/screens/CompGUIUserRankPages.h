#pragma once

#include "client/ui/league/CompGUIUserRankItem.h"

class CompElementGroup;

/// A ranking in pages.
class CompGUIUserRankPages : public Component {
public:
    /// Shown by Refresh.
    void Set(const std::vector<RankingUserInfo>& ranking);
    /// The player's own line below them; hidden without a place.
    void SetMyRank(bool hasRank, CompGUIUserRankItem::Data own);
    void Refresh();

    int64_t totalUserCount = 0;
    int32_t currentRankingPageIndex = 0;

    void OnAwake() override;

private:
    int32_t MaxPageIndex() const;
    void Turn(int32_t pages);

    int32_t userCountInPage = 10;
    Ref<CompElementGroup> userRankViewGroup;
    Ref<Label> currentPageNumText;
    Ref<Button> prevPageButton, nextPageButton;
    Ref<GameObject> noUserNoticeGo, myRankRoot;
    Ref<CompGUIUserRankItem> myRankItem;
    bool useChannelRanking = false;
    Ref<CompGUIStateGroup> totalRankingOpenStateGroup;  // with channels, the total one is locked
    std::vector<CompGUIUserRankItem::Data> userRankItemDataList;

    FIELDS(CompGUIUserRankPages, totalUserCount, userCountInPage, userRankViewGroup, currentPageNumText, prevPageButton,
           nextPageButton, noUserNoticeGo, myRankRoot, myRankItem, useChannelRanking, totalRankingOpenStateGroup);
};
