// Where the dragons of a team stand: in the preferences of this device, and with the team on the server.

#include <algorithm>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/CharacterId.h"
#include "client/battle/actors/Ally.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/net/JGameServer.h"
#include "client/net/PacketEnum.h"
#include "client/net/commands/DeckCommands.h"
#include "engine/device/Preferences.h"
#include "engine/formats/Json.h"
#include "engine/values/Format.h"

namespace {

// In tenths of a metre like the stored places, so 7 metres.
constexpr int32_t kFirstCommonDragonZ = 70;

// Cuts off towards zero: 7.19 becomes 71, and -7.19 becomes -71.
int32_t InTenths(float metres) { return int32_t(metres * 10); }

}  // namespace

std::shared_ptr<const DataTeamPreset> CompBattleGoodPartySpawn::CurrentPreset() {
    return MyPlayerData().Get<SubPlayerData_Character>().Get_DataTeamPreset(Battle()->worldId);
}

std::string CompBattleGoodPartySpawn::KeyOf(const DataTeamPreset& preset) const {
    // Team "a" with index 2 is kept under LOCAL_DECK_SETTING_a_2, so each preset of a team has its
    // own places.
    return Format(PLAYERPREB_LOCAK_KEY, {teamPresetId, preset.index});
}

void CompBattleGoodPartySpawn::UpdateDeckPosition() {
    const auto preset = CurrentPreset();
    PositionList& places = _characterPositionInfo_List;
    places.clear();
    if (!FromJson(Preferences::GetString(KeyOf(*preset)), places)) places.clear();  // it may have read a part
    // The places that come with the team win over those of this device. An id that only the device
    // knows keeps its place.
    for (const CharacterPositionInfo& saved : preset->GetDragonPositionList()) {
        const auto known = std::ranges::find(places, saved.id, &CharacterPositionInfo::id);
        known == places.end() ? places.push_back(saved) : void(*known = saved);
    }
    // Stands at the end, so a stored place of the same id is found first, and this one is left for
    // the next dragon of that id.
    places.push_back({0, kFirstCommonDragonZ, CharacterId::DragonCommon00});
}

// Returns the list itself, which the next call fills anew. Whoever wants to compare before and
// after has to copy it first. Without a good side it ends up empty.
const CompBattleGoodPartySpawn::PositionList& CompBattleGoodPartySpawn::Save_GoodAllyCharacterPosition() {
    _characterPositionInfo_List.clear();
    if (const Ally* side = Battle()->Get_Ally(AllyFlagsType::Good)) {
        side->ForEachMember([this](const PartyMember& member) {
            _characterPositionInfo_List.push_back(
                {InTenths(member.position.x), InTenths(member.position.z), std::string(member.EvoSetId())});
        });
    }
    return _characterPositionInfo_List;
}

// Writes the places into the entries of the preset and into the preferences in either case.
// Without the server it ends there, and onComplete is not called.
std::optional<PendingReply<ResSaveDeck>> CompBattleGoodPartySpawn::RequestSaveDeck(bool toServer,
                                                                                   Callback<> onComplete) {
    const auto preset = CurrentPreset();
    const PositionList& places = Save_GoodAllyCharacterPosition();
    for (const auto& entry : preset->EvosetIdList()) {
        const CharacterPositionInfo* place = TryGetPositionById(places, entry->id);
        // An entry whose dragon is not in the party keeps the coordinates it had.
        if (!place) continue;
        entry->cx = place->x;
        entry->cz = place->z;
    }
    Preferences::SetString(KeyOf(*preset), ToJson(places));
    if (!toServer) return std::nullopt;

    ReqSaveDeck request;
    // Built after the loop above, so that the request carries the new places.
    request.deckInfo = preset->ToDeckInfo(Battle()->worldId);
    return JGameServer::Instance()->Send<PacketEnum::SaveDeck>(std::move(request),
                                                               {this, [onComplete] { onComplete(); }});
}

Routine CompBattleGoodPartySpawn::SaveCurrentDeck(bool toServer) {
    // Without a request there is nothing to wait for, and the routine ends at once.
    if (const auto reply = RequestSaveDeck(toServer)) co_await *reply;
}

const CharacterPositionInfo* CompBattleGoodPartySpawn::TryGetPositionById(const PositionList& positions,
                                                                          std::string_view id) {
    const auto found = std::ranges::find(positions, id, &CharacterPositionInfo::id);
    // An empty id counts as no dragon, even if an entry has one. Of several entries with the same
    // id the first is taken. The pointer holds only as long as the list is unchanged.
    return id.empty() || found == positions.end() ? nullptr : &*found;
}

// Looks only at the dragons of the given entries, so a helper or a common dragon outside them that
// has moved doesn't count.
bool CompBattleGoodPartySpawn::HasPositionChanged(const PositionList& previous, const PositionList& current,
                                                  std::span<const DeckSetting> deckSettings) {
    return std::ranges::any_of(deckSettings, [&](const DeckSetting& entry) {
        const CharacterPositionInfo* before = TryGetPositionById(previous, entry.id);
        const CharacterPositionInfo* now = TryGetPositionById(current, entry.id);
        // Missing from both lists means unchanged, as both pointers are null. Missing from one
        // means changed. Otherwise the entries themselves are compared, so a move from 70 to 71
        // counts.
        return !before || !now ? before != now : *before != *now;
    });
}
