/*
 * Sets up the field for tests of shots: tables, the two managers and the templates of fighters,
 * ball and gun. Arm and Change work on these templates, so a test changes one first and builds
 * from it afterwards.
 */
#include "tests/battle/shots/ShotTest.h"

#include "client/battle/shots/CompBeHittableManager.h"
#include "client/battle/shots/CompShotBullet.h"
#include "client/battle/shots/CompShotColliderManager.h"
#include "engine/content/Content.h"

ShotTest::ShotTest() {
    TextsLoader::Texts tables = Tables();
    // These rows bring no header and must keep to the column order of the table they join.
    tables["GameConfig"] += Tsv("StaggerDamageDecreaseRate float 0.5; ThornToEnemyLimitDamage float 0.1");
    UseTables(tables);
    Make<CompBeHittableManager>();
    Make<CompShotColliderManager>();
    for (const char* name : {"ember", "brook", "common_09", "slime", "king"}) {
        const std::string prefab = std::string(name) + "_A_Prefab";
        Content::Put("templates/" + prefab + ".txt", prefab + R"( : CompActor, JPoolObject, JTargetTransform
  mainModel
  body : CompBeHittable
    circle : CompCollider
      radius = 1
      convertedRadius = 1)");
    }
    Content::Put("templates/Ball.txt", R"(
Ball : CompShot, JPoolObject
  speed = 10
  compShotBullet
    circle : CompShotCollider, CompCollider
      radius = 0.5
      convertedRadius = 0.5)");
    Content::Put("templates/Gun.txt", R"(
Gun : CompWeapon, JPoolObject
  compShotPrefab = @Ball
  isLooping = false
  shootInfo_List = 0 0 0 0)");
    Content::Put("templates/Spark.txt", "Spark : JPoolObject");
}

void ShotTest::Change(std::string_view name, std::string_view lines) {
    const std::string path = "templates/" + std::string(name) + ".txt";
    // Additions pile up over several calls, and a later line for the same field is meant to win. A
    // name without a template throws at value().
    Content::Put(path, Content::Read(path).value() + "\n" + std::string(lines));
}

CompWeaponSlot& ShotTest::Arm(std::string_view character, std::string_view weapon) {
    CompActor& actor = Wake(character);
    const Ref<GameObject> hand =
        BuildObject(fmt::format("CompWeaponSlot\n  weaponSlot_List = @{}", weapon), actor.Object());
    CompWeaponSlot& slot = *hand->GetComponent<CompWeaponSlot>();
    // The slot gets its owner before Init, and playing it is left to the caller.
    slot.SetOwner(actor, actor.GetPartyMember());
    slot.Init();
    return slot;
}

std::vector<CompShot*> ShotTest::Balls() {
    // The pointers own nothing, so fetch the list again after a step in which shots may have
    // ended.
    std::vector<CompShot*> balls;
    for (const Ref<CompShot>& shot : CompShot::EnabledCompShots()) balls.push_back(shot.Get());
    return balls;
}

// This is the place of the bullet's object, not of the shot's own.
Vector3 ShotTest::PlaceOf(const CompShot& ball) { return ball.compShotBullet->Object().Position(); }
