#pragma once

#include "client/DOduradira/SharedWithServer/Define/JPopupEnum.h"
#include "client/net/records/NetDataPVPDeck.h"
#include "client/ui/framework/CompGUIPop.h"

class CompGUIStateGroup;
class CompGUITeamPreset;
class CompGUIUserProfileItem;
class Label;

/// Draws the best stages of his dragons, which live as long as the deck. Those that the tables lack are left out.
void ShowTeam(CompGUITeamPreset& team, NetDataPVPDeck& deck);

/// Another player: his place in a ranking, his team, and the dragons that friends have lent him.
class CompGUIPopUserInfo : public CompGUIPop {
public:
    static constexpr JPopupEnum kPopup = JPopupEnum::UserInfo;
    struct RankData {
        std::string userName;
        int64_t rank = 0, score = 0;  // below 1: he has no rank
    };

    /// Without a list of helpers there is no score either.
    void Set(const RankData& data, NetDataPVPDeck netDataPVPDeck,
             const std::optional<std::vector<HelperFriendInfo>>& helperInfo = {});

private:
    Ref<Label> rankText, valueText, nickNameText, starPointText;
    Ref<CompGUIUserProfileItem> profileItem;
    Ref<CompGUITeamPreset> compGUITeamPreset;
    Ref<GameObject> helperRoot, scoreRoot;
    std::vector<Ref<GameObject>> helperIcons;
    Ref<CompGUIStateGroup> frameState;  // Team, Helpers

    NetDataPVPDeck _deck;  // owns the dragons that are shown

    FIELDS(CompGUIPopUserInfo, rankText, valueText, nickNameText, starPointText, profileItem, compGUITeamPreset,
           helperRoot, scoreRoot, helperIcons, frameState);
};
