/*
 * Holds an ordered team of dragon lines and works out its members, power, injuries and healing
 * price. Entries store ids and places, and LineOf looks each id up in the player's data on every
 * call, so results follow the current state of the dragons. Without a player those lookups give
 * null, and the lists and sums built on them come out empty or 0.
 */
#include "client/data/player/dragons/DataTeamPreset.h"

#include <algorithm>

#include "client/DOduradira/SharedWithServer/Define/ConfigId.h"
#include "client/DOduradira/SharedWithServer/Define/StringId/interface_dragons.h"
#include "client/DOduradira/Text.h"
#include "client/data/player/account/SubPlayerData_GameInfo.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/tables/Table.h"
#include "engine/values/Numbers.h"

DataTeamPreset::DataTeamPreset(int32_t deckIndex, const PlayerData& player) : index(deckIndex), _player(player) {}

bool DataTeamPreset::Contains(std::string_view evoSetId) const {
    // A member pointer can serve as the projection although the entries are shared pointers,
    // because std::invoke dereferences them.
    return std::ranges::find(_entries, evoSetId, &DeckSetting::id) != _entries.end();
}

bool DataTeamPreset::IsSameTeam(const DeckInfo& deck) const {
    return deck.deckSetting && std::ranges::equal(_entries, *deck.deckSetting, {}, &DeckSetting::id, &DeckSetting::id);
}

DeckInfo DataTeamPreset::ToDeckInfo(std::string worldId) const {
    DeckInfo deck{.worldId = std::move(worldId), .deckIdx = index, .deckName = name};
    for (const auto& entry : _entries) deck.deckSetting->push_back(*entry);
    return deck;
}

std::vector<std::string> DataTeamPreset::GetEvoSetIdList() const {
    std::vector<std::string> ids;
    for (const auto& entry : _entries) ids.push_back(entry->id);
    return ids;
}

std::vector<CharacterPositionInfo> DataTeamPreset::GetDragonPositionList() const {
    std::vector<CharacterPositionInfo> positions;
    for (const auto& entry : _entries) {
        // One coordinate other than 0 is enough: an entry at 0, 5 is listed.
        if (entry->cx != 0 || entry->cz != 0) positions.push_back({entry->cx, entry->cz, entry->id});
    }
    return positions;
}

const DataEvolutionSet* DataTeamPreset::LineOf(const DeckSetting& entry) const {
    return _player ? _player->Get<SubPlayerData_Character>().Get_DataEvolutionSet(entry.id) : nullptr;
}

std::vector<const DataCharacter*> DataTeamPreset::Get_DataCharacter_List() const {
    std::vector<const DataCharacter*> dragons;
    for (const auto& entry : _entries) {
        const DataEvolutionSet* line = LineOf(*entry);
        // An entry without a line or without a best stage is dropped, so the result can be shorter
        // than Count and its positions need not match those of the entries.
        if (const DataCharacter* best = line ? line->Get_BestDataCharacter() : nullptr) dragons.push_back(best);
    }
    return dragons;
}

int64_t DataTeamPreset::Get_TotalPowerAmount() const {
    int64_t power = 0;
    for (const DataCharacter* dragon : Get_DataCharacter_List()) power += dragon->DataEvolSet()->TotalPower;
    return power;
}

std::vector<const DataEvolutionSet*> DataTeamPreset::GetDataEvolSetList() const {
    std::vector<const DataEvolutionSet*> lines;
    for (const DataCharacter* dragon : Get_DataCharacter_List()) {
        // Apply_Set accepts repeated ids, so the same line can turn up twice. Its first place in
        // the team counts.
        if (std::ranges::count(lines, dragon->DataEvolSet()) == 0) lines.push_back(dragon->DataEvolSet());
    }
    return lines;
}

std::vector<const DataEvolutionSet*> DataTeamPreset::GetDataEvolSetList(
    std::span<const DataEvolutionSet* const> onlyAmong) const {
    std::vector<const DataEvolutionSet*> lines = GetDataEvolSetList();
    // Erasing from the team's list keeps the team's order, whatever the order of onlyAmong.
    std::erase_if(lines, [&](const DataEvolutionSet* line) { return std::ranges::count(onlyAmong, line) == 0; });
    return lines;
}

std::vector<const DataEvolutionSet*> DataTeamPreset::InjuredLines() const {
    std::vector<const DataEvolutionSet*> injured;
    for (const auto& entry : _entries) {
        if (const DataEvolutionSet* line = LineOf(*entry); line && line->IsDeathState()) injured.push_back(line);
    }
    return injured;
}

std::vector<std::string> DataTeamPreset::GetInjuryDragonList() const {
    std::vector<std::string> ids;
    for (const DataEvolutionSet* line : InjuredLines()) ids.push_back(line->evolSetId);
    return ids;
}

int64_t DataTeamPreset::GetRecoveryCost() const {
    int64_t cost = 0;
    // The body needs a player, and runs only with one, since InjuredLines is empty otherwise. A
    // line whose attack count has reached its maximum costs the knocked-out rate, the others the
    // injury rate.
    for (const DataEvolutionSet* line : InjuredLines())
        cost += GetRecoveryCost(*_player, line->wasAttackCount >= line->MaxAttackCount());
    return cost;
}

int64_t DataTeamPreset::GetRecoveryCost(const PlayerData& player, bool isKnockedOut) {
    const int32_t seconds = player.table->Get_ConfigInt(isKnockedOut ? ConfigId::DyingCost : ConfigId::InjuryCost);
    // The price is a configured number of seconds of the player's GetGPS value, so it moves with
    // that value. At 50 with 60 seconds, one dragon costs 3000.
    return Saturate<int64_t>(player.Get<SubPlayerData_GameInfo>().GetGPS() * float(seconds));
}

void DataTeamPreset::Apply_Set(std::span<const DeckSetting> entries) {
    // New entry objects are made instead of changing the old ones. A clone that shares the old
    // entries keeps them as they were, and from here on the two no longer move together.
    std::vector<std::shared_ptr<DeckSetting>> copies;
    for (const DeckSetting& entry : entries) copies.push_back(std::make_shared<DeckSetting>(entry));
    _entries = std::move(copies);
}

void DataTeamPreset::Apply_Add(std::string_view evoSetId, int32_t slotIndex, int32_t cx, int32_t cz) {
    if (!Contains(evoSetId))
        _entries.push_back(std::make_shared<DeckSetting>(std::string(evoSetId), slotIndex, cx, cz));
}

void DataTeamPreset::Apply_Remove(std::string_view evoSetId) {
    const auto entry = std::ranges::find(_entries, evoSetId, &DeckSetting::id);
    if (entry != _entries.end()) _entries.erase(entry);
}

void DataTeamPreset::Clear() {
    // Injured lines stay, in their order. An entry whose line can't be found goes as well, so
    // without a player the whole team is emptied.
    std::erase_if(_entries, [this](const auto& entry) {
        const DataEvolutionSet* line = LineOf(*entry);
        return !line || !line->IsDeathState();
    });
}

std::string DeckId::GetDummyDeckName(int32_t presetIndex) {
    return Text(StringId::Str_UI_Dragon_PresetName, presetIndex + 1);
}
