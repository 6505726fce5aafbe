/*
 * Ranks people by how far they have climbed, either a player among his friends or everybody in the
 * realm. HeightOf turns a person and a world into one number, and Rank makes board entries of
 * these, orders them and tells the range that was asked for. The world must be one that IsClimbed
 * accepts: RankFriends checks this itself, RankClimbers leaves it to its caller.
 */
#include "localserver/people/Climbers.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "localserver/people/Boards.h"
#include "localserver/people/Friends.h"
#include "localserver/people/People.h"
#include "localserver/realm/Realm.h"

namespace {

constexpr int32_t kRuins = 4;  // which a rival climbs alike

// Any id that is not the campaign or a total is taken for a single ruin.
int64_t HeightOf(const Person& person, std::string_view worldId) {
    if (worldId == WorldId::TotalStage) return person.stars;
    const bool isTotal = worldId == WorldId::TotalAncientStage;
    if (!person.account) {
        if (worldId == WorldId::Campaign) return person.stage;
        // A rival's stars hold his campaign stage and his ruins together. With 103 stars and stage
        // 60, the ruins' total is 43 and a single ruin gets 43 / 4 = 10, rounded down.
        return (person.stars - person.stage) / (isTotal ? 1 : kRuins);
    }
    const GameInfo& progress = person.account->user.gameInfo;
    if (worldId == WorldId::Campaign) return progress.starRoadPoint;  // the last stage leads to no next one
    return isTotal ? progress.ancientRuinPoint : progress.clearStagesInfo.ValueOr(worldId);
}

void Rank(const Account& account, const std::vector<Person>& climbers, const ReqRanking& request,
          ResRankingBasic& answer) {
    std::vector<RankingUserInfo> board;
    for (const Person& person : climbers) board.push_back(EntryOf(person, HeightOf(person, request.mode)));
    // The whole board is ordered before the range is taken, so places count among all climbers.
    const std::vector<RankingUserInfo> ranked = InOrder(std::move(board));
    TellBoard(ranked, account.user.uid, request.start, request.end, answer);
}

/// He stands among them.
eStatus RankFriends(Account& account, const ReqRanking& request, ResRankingBasic& answer) {
    if (!IsClimbed(request.mode)) return eStatus::BadRequest;
    std::vector<int64_t> uids = FriendsOf(account);
    uids.push_back(account.user.uid);
    Rank(account, FindPeople(*account.realm, uids), request, answer);
    return eStatus::Success;
}
ANSWERS(RankingFriendList, RankFriends);

}  // namespace

bool IsClimbed(std::string_view worldId) {
    return worldId == WorldId::TotalStage || worldId == WorldId::TotalAncientStage || worldId == WorldId::Campaign ||
           WorldId::GetModeId(worldId) == ModeId::AncientRuin;
}

eStatus RankClimbers(Account& account, const ReqRanking& request, ResRankingBasic& answer) {
    Rank(account, Everybody(*account.realm), request, answer);
    return eStatus::Success;
}
