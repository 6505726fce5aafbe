#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/ui/framework/CompGUIPop.h"
#include "client/ui/league/RankingBoard.h"

class CompGUITabGroup;

/// The best hundred of a world's season: of all players, or of the friends.
class CompGUIPop_LeaderBoard : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::LeaderBoard;

    void Init(std::string_view world, const ResRankingBasic& ranking);

private:
    void OnTabSelected(int32_t index);
    Routine CR_GetRankingList(bool ofFriends);

    Ref<CompGUITabGroup> tabGroup;  // all, friends
    RankingBoard board;

    std::string worldId;
    int32_t _shownTab = 0;

    FIELDS(CompGUIPop_LeaderBoard, tabGroup, board);
    ACTIONS(CompGUIPop_LeaderBoard, OnTabSelected);
};
