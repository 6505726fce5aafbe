/*
 * Draws one player's line from data. The owner fills data, by Data::Of or by hand, and calls
 * Refresh; a change to data shows only after that. A tap on the detail button hands the same data
 * to OnClickDetailView.
 */
#include "client/ui/league/CompGUIUserRankItem.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/SharedWithServer/Define/WorldId.h"
#include "client/DOduradira/Text.h"
#include "client/data/tables/battles/SubTable_RankingPVPLeague.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/social/ClanCard.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "engine/values/Format.h"
#include "engine/widgets/Button.h"

COMPONENT(CompGUIUserRankItem);

namespace {

constexpr int64_t kPlacesWithoutShare = 100;

}  // namespace

// Leaves worldId empty and both flags false, so an owner who wants the share or a look by world
// sets them afterwards.
CompGUIUserRankItem::Data CompGUIUserRankItem::Data::Of(const RankingUserInfo& player, int64_t totalUserCount) {
    return {.userName = player.nickname,
            .profile = player.profile,
            .totalUserCount = totalUserCount,
            .rank = player.rankIndex,
            .score = player.score,
            .uid = player.uid};
}

float CompGUIUserRankItem::Data::HighRankRatio() const {
    return totalUserCount == 0 ? 0 : float(rank) / float(totalUserCount) * 100;
}

void CompGUIUserRankItem::OnAwake() {
    // Reads data at the tap, so a line refilled since then reports the player it holds now.
    if (btnDetailView) btnDetailView->onClick.Add(this, [this] { OnClickDetailView(data); });
}

void CompGUIUserRankItem::Refresh() {
    profileItem->SetData(data.userName, data.profile, data.worldId);
    ShowRank();
    Write(scoreText, FormatValue(data.score, "n0"));
    // Rank 100 still shows no share; rank 101 of 2000 shows 5.05.
    const bool hasShare = data.usingUperCase && data.rank > kPlacesWithoutShare;
    Show(uperClass, hasShare);
    if (hasShare) Write(uperClass, Text(StringId::Str_Word_Upperclass, data.HighRankRatio()));
    Show(btnDetailView, !data.hideDetailView);
    Show(gradeStateGroup, data.rank > 0);
    if (data.rank > 0) Apply(gradeStateGroup, Tables().Get<SubTable_RankingPVPLeague>().GetGradeName(data.score));
    // Without a world the look stays as it was. All worlds of the AncientRuin mode share one look,
    // the others go by their own id.
    if (!data.worldId.empty()) {
        const bool isRuin = WorldId::GetModeId(data.worldId) == ModeId::AncientRuin;
        Apply(rankingStateGroup, isRuin ? "AncientRuin" : data.worldId);
    }
    if (clanCard) clanCard->Show(data.profile ? data.profile->clanInfo.get() : nullptr);
}

void CompGUIUserRankItem::ShowRank() const {
    // The number gives way to the medal when DrawMedal reports that it drew one.
    Show(rankText, !DrawMedal(rankImage, rankSprites, data.rank));
    Write(rankText, data.rank < 1 ? "-" : Text(StringId::Str_Word_Rank, data.rank));
}
