#pragma once

#include "client/net/commands/RankingCommands.h"
#include "client/ui/league/CompGUIUserRankItem.h"

class CompGUIScrollPooling;

/// What the screens of a ranking have in common: its list, and the player's own line below it.
struct RankingBoard {
    static constexpr int64_t kLastPlace = 99;  // that its screens ask for, counted from 0

    Ref<CompGUIScrollPooling> scrollPooling;  // its rows are CompGUIUserRankItems
    Ref<CompGUIUserRankItem> myRankingItem;

    /// From the top. With `onDetail`, the lines of others answer a tap.
    void Show(const ResRankingBasic& ranking, std::string_view worldId = {},
              Callback<CompGUIUserRankItem::Data> onDetail = {}) const;

    FIELDS(RankingBoard, scrollPooling, myRankingItem);
};

/// Asks for his team in that world, and shows it. Bots have none to show.
Routine CR_ShowTeamOf(CompGUIUserRankItem::Data player, std::string worldId);
