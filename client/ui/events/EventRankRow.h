#pragma once

#include <algorithm>

#include "client/data/player/goods/ItemInfo.h"
#include "client/net/records/Profile.h"
#include "client/net/records/RankerInfo.h"
#include "client/ui/views/CompGUIView.h"
#include "engine/layout/LayoutRole.h"

class CompGUIStateGroup;
class CompGUIUserProfileItem;
class CompGUI_Item;

/// A line of an event's ranking: place, face, name, score, and what the place earns. One's own looks different.
class EventRankRow : public CompGUIView, public HasLayoutRole {
public:
    /// Without a profile it names nobody. A rank below 1 is none, and earns nothing.
    void SetData(const RankerInfoDto& ranker, const Profile* shown, std::vector<ItemInfo> rewards);
    /// Nobody holds this place; of the first ones its medal stays.
    void ClearView(int32_t place = 0);
    void Refresh() override;

    LayoutRole RoleInLayout() const override { return LayoutRole::Line; }
    void OnAwake() override { ClearView(); }

private:
    Ref<CompGUIStateGroup> stateGroup;  // Me, Other
    Ref<Image> rankImage;               // in place of the number, for as many ranks as there are medals
    std::vector<std::string> rankSprites;
    Ref<Label> rankText, scoreText;
    Ref<CompGUIUserProfileItem> profile;
    Ref<Image> scoreIcon;
    std::vector<Ref<CompGUI_Item>> rewardItemList;

    RankerInfoDto _ranker;  // without a uid: nobody
    std::optional<Profile> _profile;
    std::vector<ItemInfo> _rewards;

    FIELDS(EventRankRow, stateGroup, rankImage, rankSprites, rankText, scoreText, profile, scoreIcon, rewardItemList);
};

/// Those of the lantern festival and of the patrons. Each may look different.
class CompGUINewyearRankingItem : public EventRankRow {
    FIELDS(CompGUINewyearRankingItem);
};
class CompGUIPayEventRankingItem : public EventRankRow {
    FIELDS(CompGUIPayEventRankingItem);
};

/// Who has a rank before those without, then by rank, by score and by uid.
bool IsRankedBefore(const RankerInfoDto& one, const RankerInfoDto& other);

/// Of any records that have these three fields.
std::vector<RankerInfoDto> SortedRankers(const auto& entries) {
    std::vector<RankerInfoDto> sorted;
    for (const auto& entry : entries) sorted.push_back({entry.uid, entry.rank, int64_t(entry.score)});
    std::ranges::sort(sorted, IsRankedBefore);
    return sorted;
}

/// What that place earns in an event of symbols, lanterns, trees or races; nothing for a place that has no row.
std::vector<ItemInfo> RankRewardsOf(int64_t eventId, int64_t rank);
