/*
 * Fills the window about another player from a ranking entry, his deck and an optional list of
 * helpers. Set keeps the deck in the window first and then lets ShowTeam draw the dragons out of
 * that copy.
 */
#include "client/ui/social/CompGUIPopUserInfo.h"

#include "client/DOduradira/Figures.h"
#include "client/data/player/dragons/DataEvolutionSet.h"
#include "client/ui/framework/Parts.h"
#include "client/ui/views/CompGUITeamPreset.h"
#include "client/ui/views/CompGUIUserProfileItem.h"
#include "client/ui/views/ISet.h"
#include "engine/Widgets.h"
#include "engine/values/Format.h"

COMPONENT(CompGUIPopUserInfo);

void CompGUIPopUserInfo::Set(const RankData& data, NetDataPVPDeck netDataPVPDeck,
                             const std::optional<std::vector<HelperFriendInfo>>& helperInfo) {
    // The team is drawn from dragons that the deck owns, so it has to be the member, not the
    // parameter, which ends with this call.
    _deck = std::move(netDataPVPDeck);
    const NetDataUserBasic user = _deck.userBasic.value_or(NetDataUserBasic());
    rankText->text = PlaceText(data.rank, "n0");
    valueText->text = FormatValue(data.score, "n0");
    starPointText->text = FormatValue(user.starLoadPoint, "n0");
    nickNameText->text = data.userName;
    if (profileItem) profileItem->SetData(data.userName, user.profile);
    Show(scoreRoot, helperInfo.has_value());
    // An empty list differs from none: it still shows the score, but the frame stays on "Team".
    const bool hasHelpers = helperInfo && !helperInfo->empty();
    Show(helperRoot, hasHelpers);
    Apply(frameState, hasHelpers ? "Helpers" : "Team");
    for (size_t i = 0; i < helperIcons.size(); ++i) {
        // With 2 helpers and 5 icons the first two are bound and the other three hidden; helpers
        // beyond the last icon are not shown.
        const bool isThere = helperInfo && i < helperInfo->size();
        Show(helperIcons[i], isThere);
        if (isThere) Bind<HelperFriendInfo>(*helperIcons[i], (*helperInfo)[i]);
    }
    ShowTeam(*compGUITeamPreset, _deck);
}

void ShowTeam(CompGUITeamPreset& team, NetDataPVPDeck& deck) {
    std::vector<Ref<const DataCharacter>> dragons;
    for (NetDataCharacter& dragon : deck.netDataTeamPreset.netDataCharacter_List) {
        const DataEvolutionSet* line = dragon.GetDataEvoSet(false);
        const DataCharacter* best = line ? line->Get_BestDataCharacter() : nullptr;
        if (best) dragons.emplace_back(best);
    }
    team.Set(std::move(dragons));
    team.Refresh();
}
