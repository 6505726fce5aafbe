#pragma once

#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"
#include "tests/Game.h"

/// Three lines: the common "common_09"; "ember", of fire, with stages for 1, 3 and 5 stars; and "brook", of water.
/// The stage "stray" has no line.
TextsLoader::Texts DragonTables();

/// Writes down the order of events.
struct Diary : Tracked {
    template <class... Args> void Note(const Event<Args...>& event, std::string word) {
        event.Add(this, [this, word] { words += (words.empty() ? "" : " ") + word; });
    }
    std::string Take() { return std::exchange(words, {}); }

    std::string words;
};

/// A player with these tables, who owns nothing yet.
class DragonTest : public testing::Test {
protected:
    void ServerSays(const DragonInfo& info) { dragons.UpdateDragon({info}, false); }
    void Has(std::string_view assetId, int64_t count) {
        player.Get<SubPlayerData_Asset>().Find(assetId)->Apply_Set(count);
    }
    DataCharacter& Stage(std::string_view id) { return dragons.dataCharacter_Dic.At(id); }

    TestPlayer player{DragonTables()};
    SubPlayerData_Character& dragons = player.Get<SubPlayerData_Character>();
    DataEvolutionSet& common = dragons.dataEvolSet_Dic.At("common_09");
    DataEvolutionSet& ember = dragons.dataEvolSet_Dic.At("ember");
    DataEvolutionSet& brook = dragons.dataEvolSet_Dic.At("brook");
    Diary diary;
};
