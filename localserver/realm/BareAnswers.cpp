// The commands that succeed without more ado. None may stand here that should change a player, or whose answer must
// hold a record. One that gets a handler leaves its list.

#include "localserver/realm/Answers.h"

namespace {

using enum PacketEnum;

/// They only tell the server something, and expect nothing of it.
const Handler kReports = {Alive, PacketEnum::Log, ChatReport, UpdateDragonStat};

/// Questions to which "none" is true here: nobody has a score.
const Handler kEmptyLists = {RankingPrevSeasonList, RankingPVPCanReward, CanBuyPackage};

}  // namespace
