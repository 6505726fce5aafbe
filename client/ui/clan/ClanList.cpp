/*
 * Draws four lists of clans in one scroll area and keeps each tab's last answer, so a tab can be
 * drawn from memory before the server replies. Selecting a tab shows the kept list and, depending
 * on the tab, starts a request; Take files the answer under the tab that asked and redraws only if
 * that tab is still open. Clicking a row opens the popup, whose result comes back through OnChange
 * and goes on to the callback for joining.
 */
#include "client/ui/clan/ClanList.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_clans.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_messages.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/ClanCommands.h"
#include "client/ui/chat/ChatController.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"

COMPONENT(ClanItem);
COMPONENT(ClanList);

namespace {

constexpr int32_t kShortestSearch = 4, kLongestSearch = 20;  // bytes

}  // namespace

// A line

void ClanItem::SetData(const ClanInfo& data, bool isInRanking, bool isPendingList) const {
    Apply(stateGroup, isInRanking ? "ClanList" : "Request");
    card.Show(data);
    Write(pointText, CompGUINumberSimplyManager::ApplyNumberSimply(data.exp));
    Show(lockImg, !data.autoJoin);
    Show(pendingMark, isPendingList);
    if (isInRanking) ShowRank(data.rank);
}

void ClanItem::ShowRank(int64_t rank) const {
    // DrawMedal tells whether it drew one; the place is visible only when it did not, though its
    // text is written either way.
    Show(placeText, !DrawMedal(rankImage, rankSprites, rank));
    Write(placeText, PlaceText(rank));
}

// The page

void ClanList::OnAwake() {
    RaiseWhileTyping(searchInput, kLongestSearch);
    DropBlanksWhileTyping(searchInput);
    RaiseWhileTyping(limitStarInput, kLongestSearch);
}

void ClanList::OnEnable() {
    Hide(popClanInfo);
    joinType.Show(_isAutoJoin);
    tabGroup->Select_Tab(Recommand);
    // Follows the tab selection because OnSelectTab writes 0 into this field.
    limitStarInput->Set(FormatValue(_limitStar));
}

void ClanList::OnSelectTab(int32_t index) {
    tabType = static_cast<TabType>(index);
    Show(topGroup, tabType == Recommand);
    Show(rankGroup, tabType == Rank);
    Show(searchGroup, tabType == Search);
    searchInput->Set("");
    limitStarInput->Set("0");
    // Has to be worked out before the flag is cleared below. With a ranking kept and
    // SetRankLIstUpdate(true) called, the next visit shows the old ranking and asks again; the
    // visit after that only shows what is kept. Search starts no request here because it waits for
    // its button, and JoinList asks at each visit.
    const bool isOld = Shown().empty() || (tabType == Rank && _clanRankUpdate);
    if (tabType == Rank) _clanRankUpdate = false;
    ShowClans(Shown());
    if (Shown().empty()) Hide(noneFound, noneAsked);  // nobody has looked yet
    if (tabType == Recommand && isOld) StartRoutine(CR_Recommend());
    if (tabType == Rank && isOld) StartRoutine(CR_Rank());
    if (tabType == JoinList) StartRoutine(CR_JoinList());
}

Routine ClanList::CR_Recommend() {
    const int32_t stars = MyPlayerData().Get<SubPlayerData_GameInfo>().StarRoadGauge();
    const auto answer = co_await Ask<PacketEnum::ClanListInfo>({.autoJoin = _isAutoJoin, .reqStar = stars});
    if (answer) Take(Recommand, *answer);
}

Routine ClanList::CR_Rank() {
    const auto answer = co_await Ask<PacketEnum::ClanRank>();
    if (answer) Take(Rank, *answer);
}

Routine ClanList::CR_JoinList() {
    const auto answer = co_await Ask<PacketEnum::ClanPendingList>();
    if (answer) Take(JoinList, *answer);
}

Routine ClanList::OnClickSearch() {
    if (!ChatController::CheckBadWord(searchInput->text, true, kShortestSearch, kLongestSearch)) co_return;
    const auto answer = co_await Ask<PacketEnum::ClanSearch>({.name = searchInput->text});
    if (!answer) co_return;
    Take(Search, *answer);
    if (answer->clanList.empty()) Toast(Text(StringId::Str_ToastMsgClan_CantFindClanInfo));
}

void ClanList::Take(TabType tab, const ResClanListInfo& answer) {
    _lists[tab] = answer.clanList;
    // The leaders come apart from the clans, in a map by clan id; a clan without an entry there
    // stays as it came.
    for (ClanInfo& clan : _lists[tab]) {
        if (const Profile* leader = answer.leaderProfileMap.Find(clan.clanId)) clan.SetLeaderProfile(*leader);
    }
    if (tab == tabType) ShowClans(Shown());
}

// Takes its own copy of the list, so moving it into Fill at the end leaves _lists intact. The
// front clan has to be read before that move.
void ClanList::ShowClans(std::vector<ClanInfo> clans) const {
    Show(noClans, clans.empty());
    Show(noneFound, tabType != JoinList);
    Show(noneAsked, tabType == JoinList);
    Show(joinListGroup, tabType == JoinList && !clans.empty());
    Show(emblem, !clans.empty());
    Show(nameRibbon, !clans.empty());
    Show(standard, clans.empty());
    if (!clans.empty()) {
        emblem->Show(clans.front());
        emblemName->text = clans.front().name;
    }
    Fill(clanScroll, std::move(clans),
         [tab = tabType](ClanItem& row, const ClanInfo& clan) { row.SetData(clan, tab == Rank, tab == JoinList); });
}

void ClanList::OnClickClan(Ref<ClanItem> row) {
    Show(popClanInfo);
    popClanInfo->SetData(ItemOf<ClanInfo>(*row), tabType == JoinList, {this, &ClanList::OnChange});
}

/// Its line goes until the list is shown again.
void ClanList::OnChange(const ClanInfoPop::Change& change) {
    _lists[JoinList] = change.pendingList;
    std::vector<ClanInfo> others = Shown();
    std::erase_if(others, [&](const ClanInfo& clan) { return clan.clanId == change.clan.clanId; });
    ShowClans(std::move(others));
    // ShowClans may just have put this message up because the removed clan was the last one, which
    // is no failed search.
    Hide(noneFound);
    if (change.isJoin && !change.isAuto) Toast(Text(StringId::Str_UI_Guild_SimpleMsgSuccessSignUpRequestCompleteMsg));
    // A local copy stays valid even if the call replaces the member through SetCallBackJoin.
    const Callback<ClanInfo, bool> onJoin = _funcCallBackJoin;
    if (change.isJoin) onJoin(change.clan, change.isAuto);
}

// What he looks for

void ClanList::SetJoinType(bool isAutoJoin) {
    _isAutoJoin = isAutoJoin;
    joinType.Show(isAutoJoin);
}

/// As designed: no request carries this number.
void ClanList::SetLimitStar(int32_t stars) {
    // Stepping down from 0 stays at 0.
    _limitStar = std::max(stars, 0);
    limitStarInput->Set(FormatValue(_limitStar));
}
