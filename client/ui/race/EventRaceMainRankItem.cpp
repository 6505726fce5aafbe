#include "client/ui/race/EventRaceMainRankItem.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/PlayerData.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "client/ui/views/CompGUI_Item.h"

COMPONENT(EventRaceMainRankItem);

EventRaceMainRankItem::Data EventRaceMainRankItem::Data::Of(const EventRaceRankerInfo& ranker,
                                                            const std::vector<Profile>& profiles) {
    Data data{.rank = ranker.rank, .nick = "-", .point = int64_t(ranker.score)};
    const auto profile = std::ranges::find(profiles, ranker.uid, &Profile::uid);
    if (profile == profiles.end()) return data;
    data.nick = profile->nick;
    data.profile = *profile;
    return data;
}

EventRaceMainRankItem::Data EventRaceMainRankItem::Data::OfPlayer(const std::optional<EventRaceRankerInfo>& me) {
    const Profile& own = MyPlayerData().profile;
    return {me ? me->rank : 0, own.nick, me ? int64_t(me->score) : 0, own, {}};
}

void EventRaceMainRankItem::Set(Data shown) {
    data = std::move(shown);
    Refresh();
}

void EventRaceMainRankItem::Refresh() {
    Write(txtRank, Text(StringId::Str_Word_Rank, data.rank));
    Show(txtRank, !DrawMedal(rankImage, rankSprites, data.rank));
    if (profileItem) profileItem->SetData(data.nick, data.profile);
    Write(txtNick, data.nick);
    Write(txtPoint, FormatValue(data.point, "0"));
    if (itemGroup && !data.itemInfos.empty()) itemGroup->Set(data.itemInfos);
}
