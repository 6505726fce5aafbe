/*
 * Fills cards of clans, friends and ranking lines with made-up people, varied by their index so
 * that different states stand side by side. The people come from the players field. Player
 * completes a profile in place before handing it out, and the ranking is filled afterwards, so its
 * lines show the same clans and scores. The buttons merely write a word into a label.
 */
#include "client/DOduradira/Services/JTimer.h"
#include "client/ui/framework/Screen.h"
#include "client/ui/league/CompGUIUserRankItem.h"
#include "client/ui/social/ClanCard.h"
#include "client/ui/social/ItemFriend.h"

namespace {

/// Clans, friends and what else another player can be, and the lines of a ranking.
class PeopleSheet : public Component {
public:
    void OnStart() override {
        // A clan with an emblem, one without, and no clan at all.
        clans.at(0)->Show(&*_clan);
        clans.at(1)->Show(&_young);
        clans.at(2)->Show(nullptr);
        // One tab for each person, so there can be at most four of them.
        const FriendTab tabs[] = {FriendTab::Friend, FriendTab::Friend, FriendTab::Search, FriendTab::Request};
        for (size_t i = 0; i < person.size(); ++i) person[i]->SetData(tabs[i], Player(i));
        // One rank for each line, so at most five. The scores fall from 5200 by 1100 a line, down
        // to 800 for the fifth.
        const int64_t ranks[] = {1, 3, 27, 4'100, 0};
        for (size_t i = 0; i < place.size(); ++i) {
            place[i]->data = {.userName = players.at(i).nick,
                              .profile = players[i],
                              .totalUserCount = 20'000,
                              .rank = ranks[i],
                              .score = 5'200 - 1'100 * int64_t(i),
                              .usingUperCase = true};
            place[i]->Refresh();
        }
    }

private:
    // Changes the stored profile as well as returning it. Even indexes belong to the clan, and
    // each person was last seen 30 hours before the previous one: index 2 was here 60 hours ago.
    // Only index 1 has isSendKey set.
    FriendInfo Player(size_t index) {
        Profile& profile = players.at(index);
        if (index % 2 == 0) profile.clanInfo = _clan;
        profile.score = 340 + 55 * int64_t(index);
        profile.lastAccessTimeMs = JTimer::Instance()->Get_UTCNow().AddHours(-30 * double(index)).UnixMilliseconds();
        return {.nickName = profile.nick,
                .uid = profile.uid,
                .isSendKey = index == 1,
                .profile = profile,
                .point = 25 * int32_t(index + 1)};
    }

    // What the buttons of the people ask for
    void OnClickFriend() { asked->text = "Card"; }
    void OnClickSendKey() { asked->text = "Gift"; }
    void OnClickDelete() { asked->text = "Farewell"; }
    void OnClickRequest() { asked->text = "Request"; }
    void OnClickAccept() { asked->text = "Yes"; }
    void OnClickRefuse() { asked->text = "No"; }

    std::vector<Profile> players;
    std::vector<Ref<ClanCard>> clans;
    std::vector<Ref<ItemFriend>> person;
    std::vector<Ref<CompGUIUserRankItem>> place;
    Ref<Label> asked;
    // Shared, because the profiles of several players hold it too.
    const std::shared_ptr<ClanInfo> _clan = std::make_shared<ClanInfo>(
        ClanInfo::CreateLite(1, "Emberwing", {"UI_ClanEmblem_Flag_3", "UI_ClanEmblem_Symbol_5"}));
    // The card gets only its address, so it is a member and not a local of OnStart.
    const ClanInfo _young = ClanInfo::CreateLite(2, "No emblem", {});

    FIELDS(PeopleSheet, players, clans, person, place, asked);
    ACTIONS(PeopleSheet, OnClickFriend, OnClickSendKey, OnClickDelete, OnClickRequest, OnClickAccept, OnClickRefuse);
};
COMPONENT(PeopleSheet);

}  // namespace
