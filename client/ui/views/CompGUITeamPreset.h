#pragma once

#include "client/data/player/dragons/DataCharacter.h"
#include "engine/Component.h"

class CompElementGroup;
class DataTeamPreset;
enum class ModeId;

/// A team as a row of dragons over a row of places.
class CompGUITeamPreset : public Component {
public:
    // Shown by Refresh
    void Set(std::string_view worldId, std::string_view teamPresetId);
    void Set(ModeId modeId, std::string_view teamPresetId);
    void Set(std::vector<Ref<const DataCharacter>> characterList);

    /// At once.
    void Show(const DataTeamPreset& team);

    void Refresh();
    void Clear();

private:
    Ref<CompElementGroup> lockIconGroup, openIconGroup, charIconGroup;
    int32_t maxCount = 6;
    std::vector<Ref<const DataCharacter>> charId_List;
    bool usePlayerData = true;  // its elements get the player's dragons, and not their rows

    FIELDS(CompGUITeamPreset, lockIconGroup, openIconGroup, charIconGroup, maxCount, usePlayerData);
};
