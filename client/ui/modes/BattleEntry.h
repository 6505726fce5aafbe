#pragma once

#include <array>

#include "client/DOduradira/SharedWithServer/Define/ModeId.h"
#include "client/data/tables/system/SubTable_Tutorial.h"
#include "client/net/records/NetDataPVPDeck.h"
#include "engine/base/Callback.h"

class DataTeamPreset;

/// From a window into its fight: the team, the ticket, and who helps.
struct BattleEntry {
    ModeId mode;
    std::string worldId;                   // whose team fights
    std::string attributeId;               // of the boss, if there is one
    std::string_view ticketId;             // an asset
    int64_t suggestedPower = 0;            // 0 where none is
    int32_t helpers = 0;                   // at most
    std::array<eTutorialQuest, 2> quests;  // in these lessons nobody needs healing

    std::shared_ptr<const DataTeamPreset> Team() const;
    bool IsLesson() const;
    // Each tells the player what is missing.
    bool HasTeam() const;
    bool HasTicket() const;

    /// With the team that he has made.
    void EditTeam(Callback<const DataTeamPreset&> onChanged) const;
    /// Once all are well.
    void HealThen(Callback<> go) const;
    /// Once all are well, with a look at the team.
    void ChooseHelpers(Callback<std::vector<HelperFriendInfo>> onChosen) const;
};
