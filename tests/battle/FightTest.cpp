/*
 * Builds the small world of the plain fighters: their tables first, then the services, then one
 * actor template for each model. The template names must match the models in the tables, since
 * fighters are spawned by pool name.
 */
#include "tests/battle/FightTest.h"

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JResources.h"
#include "engine/content/Content.h"

FightTest::FightTest() {
    UseTables(Tables());
    JResources::Create();
    JPool::Create();
    JAudio::Create();
    for (const char* name : {"ember", "brook", "common_09", "slime", "king"}) {
        const std::string prefab = std::string(name) + "_A_Prefab";
        Content::Put("templates/" + prefab + ".txt",
                     prefab + " : CompActor, JPoolObject\n  mainModel\n  body : CompBeHittable");
    }
}

CompActor& FightTest::Wake(std::string_view character, Vector3 place) {
    CompActor& actor = Send(character, place);
    Step();
    return actor;
}
