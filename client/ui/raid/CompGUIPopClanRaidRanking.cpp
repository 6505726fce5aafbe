/*
 * Builds the raid's two rankings, players and clans, from the raid data the client holds. Open
 * filters and sorts the entries, fills both lists, and draws the player's own two lines through
 * the same row classes. Each SetData turns its entry into a Place, which the shared ShowPlace
 * draws. The tabs only switch which list and own line are visible, since both are filled on
 * opening.
 */
#include "client/ui/raid/CompGUIPopClanRaidRanking.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/data/player/battles/RankerProfiles.h"
#include "client/data/player/battles/SubPlayerData_ClanRaid.h"
#include "client/data/tables/battles/SubTable_ClanBossClanTier.h"
#include "client/data/tables/battles/SubTable_ClanBossSoloTier.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/widgets/CompGUITabGroup.h"
#include "client/ui/raid/ClanRaidUICommonUtil.h"
#include "client/ui/social/ClanCard.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(CompGUIPopClanRaidRanking);
COMPONENT(ClanRaidRankingItem);
COMPONENT(ClanRaidSoloRankingItem);
COMPONENT(ClanRaidClanRankingItem);

namespace {

/// Those with a place come first.
std::tuple<int64_t, int64_t, int64_t> OrderOf(int64_t rank, int64_t score, int64_t id) {
    // Compared from left to right, smallest first. Ranks 2, 0 and 1 come out as 1, 2, 0, because a
    // missing rank counts as the largest number. The negated score puts the higher one first among
    // equal ranks, and the id settles what is still equal.
    return {rank > 0 ? rank : INT64_MAX, -score, id};
}

std::vector<RankingUserInfo> PlayersIn(const ClanRaidInfoDto& raid) {
    RankerProfiles cards;
    cards.SetProfiles(raid.userProfiles);
    std::vector<RankingUserInfo> players;
    for (const RankerInfoDto& place : raid.userEntries) {
        // An entry without points is left out even if it has a rank.
        if (place.score < 1) continue;
        const Profile* card = cards.GetProfile(place.uid);
        RankingUserInfo& player = players.emplace_back();
        // Assigns the whole record, so the profile has to be added afterwards. Without a card the
        // uid serves as the name.
        player = {.uid = place.uid,
                  .nickname = card ? card->nick : FormatValue(place.uid),
                  .score = place.score,
                  .rankIndex = place.rank};
        if (card) player.profile = *card;
    }
    std::ranges::sort(players, {}, [](const RankingUserInfo& it) { return OrderOf(it.rankIndex, it.score, it.uid); });
    return players;
}

std::vector<ClanRankerInfoDto> ClansIn(const ClanRaidInfoDto& raid) {
    // The raid's data is const, so filtering and sorting work on a copy.
    std::vector<ClanRankerInfoDto> clans = raid.clanEntries;
    std::erase_if(clans, [](const ClanRankerInfoDto& clan) { return clan.score < 1; });
    std::ranges::sort(clans, {}, [](const ClanRankerInfoDto& it) { return OrderOf(it.rank, it.score, it.clanId); });
    return clans;
}

/// The player may stand beyond the end of the list.
RankingUserInfo MyPlace(const ClanRaidInfoDto& raid) {
    // Built from the player's own profile instead of being searched for in the entries. It isn't
    // filtered by score, so his line also appears without points.
    const Profile& me = MyPlayerData().profile;
    return {.uid = MyPlayerData().uid,
            .nickname = me.nick,
            .profile = me,
            .score = raid.myBestScore,
            .rankIndex = raid.myRank};
}

ClanRankerInfoDto PlaceOfMyClan(const ClanRaidInfoDto& raid) {
    ClanRankerInfoDto place{.rank = raid.clanRank, .score = raid.clanScore, .clanName = "-"};
    const auto& clan = MyPlayerData().profile.clanInfo;
    // Without a clan the line keeps the name "-" along with the raid's rank and score.
    if (!clan) return place;
    place.clanId = int32_t(clan->clanId);
    place.clanName = clan->name;
    place.emblem = clan->emblem;
    return place;
}

/// By its id, or by its name where one of the two has none.
bool IsMyClan(const ClanRankerInfoDto& place) {
    const auto& mine = MyPlayerData().profile.clanInfo;
    if (!mine) return false;
    // Two known ids decide alone: 7 and 8 are different clans even under one name. If either id is
    // missing, equal names are enough, but an empty name never matches.
    if (mine->clanId > 0 && place.clanId > 0) return place.clanId == mine->clanId;
    return !mine->name.empty() && place.clanName == mine->name;
}

}  // namespace

// A line

void ClanRaidRankingItem::ShowPlace(Place place) const {
    Apply(stateGroup, place.isMine ? "Me" : "Other");
    // The number gives way when DrawMedal reports that a medal was drawn.
    Show(rankText, !DrawMedal(rankImage, rankSprites, place.rank));
    rankText->text = PlaceText(place.rank);
    scoreText->text = std::move(place.points);
    clanCard->Show(place.clan, !place.clan);
    // No label is passed for the name, so a line shows its tier by the badge alone.
    ClanRaidUICommonUtil::ApplyTierVisual(place.tier, imgTier, {});
    ClanRaidUICommonUtil::ApplyRewardItems(std::move(place.rewards), rewardItemList);
}

void ClanRaidSoloRankingItem::SetData(const RankingUserInfo& player) {
    Place place{.rank = player.rankIndex, .points = "-", .isMine = player.uid == MyPlayerData().uid};
    // Only borrowed from the player's profile, which outlives the ShowPlace call below.
    if (player.profile) place.clan = player.profile->clanInfo.get();
    const auto& tiers = Tables().Get<SubTable_ClanBossSoloTier>();
    if (player.score > 0) place.points = FormatValue(player.score, "N0");
    // The lookup is skipped without points, which leaves tier and rewards empty; ShowPlace then
    // hides the badge.
    if (const auto* tier = player.score > 0 ? tiers.FindSoloTierWithLowestFallback(player.score) : nullptr) {
        place.tier = tier->tier;
        place.rewards = tier->Rewards();
    }
    ShowPlace(std::move(place));
    profile->SetData(player.nickname, player.profile);
}

void ClanRaidClanRankingItem::SetData(const ClanRankerInfoDto& clan) {
    // Must stay alive until ShowPlace has returned, since the place holds only a pointer to it.
    const ClanInfo card = ClanInfo::CreateLite(clan.clanId, clan.clanName, clan.emblem);
    Place place{.rank = clan.rank, .points = "-", .clan = &card, .isMine = IsMyClan(clan)};
    const auto& tiers = Tables().Get<SubTable_ClanBossClanTier>();
    if (clan.score > 0) place.points = FormatValue(clan.score, "N0") + "P";
    // A clan's tier depends on its rank as well as its score, unlike a player's.
    if (const auto* tier =
            clan.score > 0 ? tiers.FindClanTierWithNeedRankDemotionAndLowestFallback(clan.score, clan.rank) : nullptr) {
        place.tier = tier->tier;
        place.rewards = tier->Rewards();
    }
    ShowPlace(std::move(place));
}

// The popup

void CompGUIPopClanRaidRanking::Open() {
    const ClanRaidInfoDto* known = MyPlayerData().Get<SubPlayerData_ClanRaid>().RaidInfo();
    // If nothing is known yet, a default record stands in, so the popup can still be filled.
    const ClanRaidInfoDto raid = known ? *known : ClanRaidInfoDto();
    Fill(soloScrollPooling, PlayersIn(raid), &ClanRaidSoloRankingItem::SetData, {.isFromTop = true});
    Fill(clanScrollPooling, ClansIn(raid), &ClanRaidClanRankingItem::SetData, {.isFromTop = true});
    mySoloRankingItem->SetData(MyPlace(raid));
    myClanTierRankingItem->SetData(PlaceOfMyClan(raid));
    // Opens on the tab kept in tabType: SoloTier at first, later the one last chosen.
    tabGroup->Select_Tab(tabType);
}

void CompGUIPopClanRaidRanking::OnTabSelected(int32_t index) {
    // Any index other than ClanTier counts as SoloTier.
    tabType = index == ClanTier ? ClanTier : SoloTier;
    Show(soloScrollPooling, tabType == SoloTier);
    Show(mySoloRankingItem, tabType == SoloTier);
    Show(clanScrollPooling, tabType == ClanTier);
    Show(myClanTierRankingItem, tabType == ClanTier);
}
