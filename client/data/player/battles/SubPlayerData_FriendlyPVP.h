#pragma once

#include "client/data/player/PlayerData.h"
#include "client/data/player/battles/DataBattleRecord.h"
#include "client/net/records/NetDataPVPDeck.h"

/// Matches between friends: the next opponent, and the last fights.
class SubPlayerData_FriendlyPVP : public SubPlayerData {
public:
    static constexpr size_t kMaxRecords = 20;

    void Apply_Add_Record(DataBattleRecord record);

    // It makes no deck of the player's own.
    bool IsEnoughTeamPresetCount() const { return false; }
    std::optional<NetDataPVPDeck> Create_NetDataPVPDeck() const { return std::nullopt; }
    std::optional<NetDataPVPDeck> CheckAndCreate_NetDataPVPDeck() const { return std::nullopt; }

    std::vector<DataBattleRecord> dataBattleRecord_List;  // oldest first
    bool copiedTeamPreset = false;
    std::optional<NetDataPVPDeck> opponentNetDataPVPDeck;
    Event<const DataBattleRecord&> OnRecordAdded;
    FIELDS(SubPlayerData_FriendlyPVP, dataBattleRecord_List, copiedTeamPreset, opponentNetDataPVPDeck);
};
