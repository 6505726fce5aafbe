/*
 * Appends each friendly match to a bounded list, dropping the oldest, and then tells the
 * listeners.
 */
#include "client/data/player/battles/SubPlayerData_FriendlyPVP.h"

STORE(SubPlayerData_FriendlyPVP);

void SubPlayerData_FriendlyPVP::Apply_Add_Record(DataBattleRecord record) {
    dataBattleRecord_List.push_back(record);
    if (dataBattleRecord_List.size() > kMaxRecords) dataBattleRecord_List.erase(dataBattleRecord_List.begin());
    // Raised last, when the list is already trimmed.
    OnRecordAdded.Raise(record);
}
