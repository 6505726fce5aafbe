#pragma once

#include "client/net/commands/RankingCommands.h"
#include "localserver/realm/Answers.h"

/// The campaign, a ruin, or the total of either: a ranking without seasons, by how far everybody has come.
bool IsClimbed(std::string_view worldId);
eStatus RankClimbers(Account& account, const ReqRanking& request, ResRankingBasic& answer);
