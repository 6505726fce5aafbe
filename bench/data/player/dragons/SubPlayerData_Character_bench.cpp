#include "client/data/player/dragons/SubPlayerData_Character.h"

#include "bench/Bench.h"
#include "client/data/tables/ContentLoader.h"
#include "client/data/tables/Table.h"
#include "engine/World.h"

BENCH(DragonStats) {
    const World world;
    Content::Mount(Content::InProject("content/bundle"));
    Content::Mount(Content::InProject("build/made/bundle"));
    ContentLoader loader;
    const auto player = PlayerData::Create({}, Table::LoadAll(loader));
    auto& dragons = player->Get<SubPlayerData_Character>();
    std::vector<DragonInfo> all;
    for (const auto& [id, line] : dragons.dataEvolSet_Dic) {
        all.push_back({.evoSetId = id,
                       .level = 500,
                       .evolution = DataEvolutionSet::DRAGON_MAX_EVOLUTION,
                       .awaken = 20,
                       .skillLv = std::vector(line.Get_DataSkill_List().size(), 35),
                       .treasureLevel = 30});
    }
    dragons.UpdateDragon(all, true);
    Compare({"refresh the stats of a player who owns every dragon", 1}, [&] { dragons.ReflashDragonStat(true); }, 1e-3);
}
