/*
 * Turns the race's ranking entries into rows. FillRanking joins each entry with its profile and
 * its rewards and passes the result to Set, which stores it and has Refresh draw it. OfPlayer
 * builds the same data for the player himself, from his own profile.
 */
#include "client/ui/race/EventRaceMainRankItem.h"

#include "client/DOduradira/Figures.h"
#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_general.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/PlayerData.h"
#include "client/ui/events/EventRankRow.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/framework/lists/OwnLine.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(EventRaceMainRankItem);

EventRaceMainRankItem::Data EventRaceMainRankItem::Data::Of(const EventRaceRankerInfo& ranker,
                                                            const std::vector<Profile>& profiles) {
    Data data{.rank = ranker.rank, .nick = "-", .point = int64_t(ranker.score)};
    // Entries and profiles are matched by uid. Without a match, the rank and score are still
    // shown.
    const auto profile = std::ranges::find(profiles, ranker.uid, &Profile::uid);
    if (profile == profiles.end()) return data;
    data.nick = profile->nick;
    data.profile = *profile;
    return data;
}

EventRaceMainRankItem::Data EventRaceMainRankItem::Data::OfPlayer(const std::optional<EventRaceRankerInfo>& me) {
    const Profile& own = MyPlayerData().profile;
    // A player without an entry gets rank 0 and 0 points, but keeps his name and profile.
    return {me ? me->rank : 0, own.nick, me ? int64_t(me->score) : 0, own, {}};
}

void EventRaceMainRankItem::FillRanking(Ref<CompGUIScrollPooling> list, const ResEventRaceInfo& race, int64_t eventId) {
    const auto isHis = [uid = MyPlayerData().uid](const EventRaceRankerInfo& entry) { return entry.uid == uid; };
    // The row filler holds its own copies of the profiles and the uid, so it doesn't depend on
    // race after this method returns.
    const auto fill = [eventId, isHis, profiles = race.profiles](EventRaceMainRankItem& row,
                                                                 const EventRaceRankerInfo& entry) {
        auto data = Data::Of(entry, profiles);
        data.itemInfos = RankRewardsOf(eventId, entry.rank);
        row.Set(std::move(data));
        OwnLine::Gild(row, isHis(entry));
    };
    Fill(list, race.entries, fill);
    // The list's object must carry an OwnLine. It gets the same test that gilds the row.
    list->GetComponent<OwnLine>()->Follow<EventRaceRankerInfo>(isHis);
}

void EventRaceMainRankItem::Set(Data shown) {
    data = std::move(shown);
    Refresh();
}

void EventRaceMainRankItem::Refresh() {
    Write(txtRank, data.rank > 0 ? Text(StringId::Str_Word_Rank, data.rank) : PlaceText(data.rank));
    // The number is already written, and is hidden when DrawMedal reports that a medal was drawn.
    Show(txtRank, !DrawMedal(rankImage, rankSprites, data.rank));
    if (profileItem) profileItem->SetData(data.nick, data.profile);
    Write(txtNick, data.nick);
    Write(txtPoint, FormatValue(data.point, "0"));
    if (itemGroup) itemGroup->Set(data.itemInfos);
}
