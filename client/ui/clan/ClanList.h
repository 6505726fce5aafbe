#pragma once

#include "client/ui/clan/ClanInfoPop.h"
#include "client/ui/clan/JoinTypePair.h"

class CompGUIStateGroup;
struct ResClanListInfo;

/// A line of a list of clans.
class ClanItem : public Component, public HasLayoutRole {
public:
    void SetData(const ClanInfo& data, bool isInRanking, bool isPendingList) const;

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }

private:
    void ShowRank(int64_t rank) const;

    ClanHead card;
    Ref<CompGUIStateGroup> stateGroup;  // "ClanList" for the ranking, else "Request"
    Ref<Image> rankImage;
    Ref<Label> placeText, pointText;
    Ref<GameObject> lockImg, pendingMark;
    std::vector<std::string> rankSprites;  // the medals of the first three

    FIELDS(ClanItem, card, stateGroup, rankImage, placeText, pointText, lockImg, pendingMark, rankSprites);
};

/// All clans: suggested ones, the best, those with a name, and those that the player has asked.
class ClanList : public Component {
public:
    /// It gets the clan, and whether he is in it already.
    void SetCallBackJoin(Callback<ClanInfo, bool> onJoin) { _funcCallBackJoin = std::move(onJoin); }
    /// The next look at the ranking asks the server again.
    void SetRankLIstUpdate(bool isOld) { _clanRankUpdate = isOld; }

    void OnAwake() override;
    void OnEnable() override;

private:
    enum TabType { Recommand, Rank, Search, JoinList, None = 99 };

    void OnSelectTab(int32_t index);
    Routine CR_Recommend();
    Routine CR_Rank();
    Routine OnClickSearch();
    Routine CR_JoinList();
    void OnClickRefresh() { StartRoutine(CR_Recommend()); }

    /// Of the present tab.
    const std::vector<ClanInfo>& Shown() const { return _lists[size_t(tabType)]; }
    void Take(TabType tab, const ResClanListInfo& answer);
    void ShowClans(std::vector<ClanInfo> clans) const;
    void OnClickClan(Ref<ClanItem> row);
    void OnChange(const ClanInfoPop::Change& change);

    void SetJoinType(bool isAutoJoin);
    void AutoJoinToggle(bool isOn) { SetJoinType(isOn); }
    void AcceptJoinToggle(bool isOn) { SetJoinType(!isOn); }
    void OnClickMinus() { SetLimitStar(_limitStar - 1); }
    void OnClickPuls() { SetLimitStar(_limitStar + 1); }
    void SetLimitStar(int32_t stars);

    Ref<CompGUITabGroup> tabGroup;
    Ref<CompGUIScrollPooling> clanScroll;
    Ref<GameObject> topGroup, searchGroup, rankGroup, joinListGroup, noClans;  // above the list, by tab
    Ref<InputField> searchInput, limitStarInput;
    JoinTypePair joinType;
    Ref<ClanInfoPop> popClanInfo;
    Ref<ClanEmblem> emblem;                       // of the first in the list
    Ref<GameObject> nameRibbon, standard;         // it hangs in the emblem's place while the list is empty
    Ref<Label> emblemName, noneFound, noneAsked;  // of the last two the one that suits the tab

    std::array<std::vector<ClanInfo>, 4> _lists;
    TabType tabType = Recommand;
    bool _isAutoJoin = true, _clanRankUpdate = false;
    int32_t _limitStar = 0;
    Callback<ClanInfo, bool> _funcCallBackJoin;

    FIELDS(ClanList, tabGroup, clanScroll, topGroup, searchGroup, rankGroup, joinListGroup, noClans, searchInput,
           limitStarInput, joinType, popClanInfo, emblem, nameRibbon, standard, emblemName, noneFound, noneAsked);
    ACTIONS(ClanList, OnSelectTab, OnClickSearch, OnClickRefresh, OnClickClan, AutoJoinToggle, AcceptJoinToggle,
            OnClickMinus, OnClickPuls);
};
