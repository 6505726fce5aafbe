#pragma once

#include <span>

#include "client/net/records/DeckInfo.h"
#include "engine/base/Callback.h"

class DataCharacter;
class DataEvolutionSet;
class PlayerData;

/// Where a dragon of a team stands on the field.
struct CharacterPositionInfo {
    int32_t x = 0, z = 0;
    std::string id;  // of its line

    bool operator==(const CharacterPositionInfo&) const = default;
    FIELDS(CharacterPositionInfo, x, z, id);
};

/// One saved team for one world. What asks for its dragons passes over a line that the tables lack. A window may keep
/// one beyond a new login or a reset: once its player is gone it has its entries, but no dragons.
class DataTeamPreset {
public:
    /// Blank, for a reader to fill.
    DataTeamPreset() = default;
    DataTeamPreset(int32_t deckIndex, const PlayerData& player);
    /// For a window to edit. It has a list of its own but the same entries: a dragon that is moved moves in both.
    DataTeamPreset Clone() const { return *this; }

    /// In the order of the team.
    const std::vector<std::shared_ptr<DeckSetting>>& EvosetIdList() const { return _entries; }
    int32_t Count() const { return int32_t(_entries.size()); }
    bool Contains(std::string_view evoSetId) const;
    /// The same lines in the same order, wherever they stand.
    bool IsSameTeam(const DeckInfo& deck) const;
    std::vector<std::string> GetEvoSetIdList() const;
    /// As it is saved for that world, with copies of the entries.
    DeckInfo ToDeckInfo(std::string worldId) const;
    /// Without those at 0, 0, who have no place yet.
    std::vector<CharacterPositionInfo> GetDragonPositionList() const;

    /// The best stage of each line.
    std::vector<const DataCharacter*> Get_DataCharacter_List() const;
    int64_t Get_TotalPowerAmount() const;
    /// Each line once.
    std::vector<const DataEvolutionSet*> GetDataEvolSetList() const;
    std::vector<const DataEvolutionSet*> GetDataEvolSetList(std::span<const DataEvolutionSet* const> onlyAmong) const;

    std::vector<std::string> GetInjuryDragonList() const;
    bool HasInjuryDragon() const { return !InjuredLines().empty(); }
    bool HasHealthyDragon() const { return std::ssize(InjuredLines()) < Count(); }
    /// In gold.
    int64_t GetRecoveryCost() const;
    /// Of one dragon that is hurt or knocked out.
    static int64_t GetRecoveryCost(const PlayerData& player, bool isKnockedOut);
    /// Asks the player whether to pay that. `onComplete` is called only when the server has healed them.
    void RecoveryTeam(Callback<> onComplete) const;

    void Apply_Set(std::span<const DeckSetting> entries);
    /// A line that is in the team stays where it is.
    void Apply_Add(std::string_view evoSetId, int32_t slotIndex, int32_t cx, int32_t cz);
    void Apply_Remove(std::string_view evoSetId);
    /// Those who were attacked can't leave.
    void Clear();

    int32_t index = 0;  // among the presets of its world
    std::string name;

private:
    const DataEvolutionSet* LineOf(const DeckSetting& entry) const;
    std::vector<const DataEvolutionSet*> InjuredLines() const;

    std::vector<std::shared_ptr<DeckSetting>> _entries;
    Ref<const PlayerData> _player;
    FIELDS(DataTeamPreset, index, name, _entries);
};

namespace DeckId {

/// What a team preset is called until the player names it. Index 0 is shown as number 1.
std::string GetDummyDeckName(int32_t presetIndex);

}  // namespace DeckId
