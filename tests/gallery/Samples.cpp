/*
 * Gives exhibits access to the player's own data. What they change through it stays changed for
 * whoever looks next, unless they put it back.
 */
#include "tests/gallery/Samples.h"

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/SharedWithServer/Define/AssetId.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/data/player/goods/AssetCountable.h"
#include "client/data/player/goods/SubPlayerData_Asset.h"

// The pointers lead into the player's dictionary and hold as long as its entries do.
std::vector<DataEvolutionSet*> GreatLines() {
    std::vector<DataEvolutionSet*> great;
    for (auto& [id, line] : ChangePlayerData().Get<SubPlayerData_Character>().dataEvolSet_Dic) {
        if (line.CharacterType() == CharacterType::Uncommon) great.push_back(&line);
    }
    return great;
}

static AssetCountable& EarnedLevels() {
    return *ChangePlayerData().Get<SubPlayerData_Asset>().Find(AssetId::Asset_DragonMaxLevel);
}

// The initializer reads the old count before the body replaces it with 999.
HighCeiling::HighCeiling() : _usual(EarnedLevels().Count()) { EarnedLevels().Apply_Set(999); }
HighCeiling::~HighCeiling() { EarnedLevels().Apply_Set(_usual); }
