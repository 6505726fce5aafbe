#include "tests/battle/Battlefield.h"

#include <bit>

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/battle/actors/DamageManager.h"
#include "client/data/tables/TextsLoader.h"
#include "client/data/tables/battles/SubTable_StageTable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "engine/content/Content.h"
#include "engine/templates/Templates.h"
#include "engine/values/Random.h"
#include "tests/battle/Fighters.h"

namespace {

struct Kind {
    const char *name, *figure, *controller;
    float scale;
};

constexpr Kind kKinds[] = {{"ember", "dragon-fire-caldera-adult", "QVCompDragon", 0.36f},
                           {"brook", "dragon-water-pearl-adult", "QVCompDragon", 0.36f},
                           {"common_09", "dragon-tree-hatchling", "QVCompDragon", 0.27f},
                           {"slime", "slime-water", "QVCompMonster", 0.3f},
                           {"king", "boss-king-slime", "QVCompBoss", 0.8f}};

constexpr char kActor[] = R"(
{0}_A_Prefab : CompActor, JPoolObject, JTargetTransform
  mainModel : Figure, QVSpineAnimationBasic, {2}
    figure = {1}
    scale = {3} {3} {3}
    stateMachinData.stateInfo = idle: idle loop | run: move loop | attack: attack > idle | stun: groggy loop | groggy: groggy loop
    weaponSlots x1
      weaponSlot_List = @Breath
  body : CompBeHittable
    circle : CompCollider
      radius = 0.8
)";

constexpr char kWeapon[] = R"(
Breath : CompWeapon, JPoolObject
  compShotPrefab = @Flame
  isLooping = false
)";

constexpr char kShot[] = R"(
Flame : CompShot, JPoolObject
  speed = 20
  homingType = InterpolationHoming
  hasLifeTime = true
  lifeTime = 5
  compShotBullet
    picture : Sprite
      picture = fx/flame
      height = 16
      foot = 0.5 0.5
    circle : CompShotCollider, CompCollider
      radius = 0.4
)";

}  // namespace

void Battlefield::PrepareServices() {
    TextsLoader loader(FighterTables());
    JTableManager::SetRootTable(Table::LoadAll(loader));
    JResources::Create();
    JPool::Create();
    JAudio::Create();
}

Battlefield::Battlefield(uint64_t seed, Options options) {
    Random::Shared() = Random(seed);
    for (const Kind& kind : kKinds) {
        Content::Put(std::string("templates/") + kind.name + "_A_Prefab.txt",
                     Format(kActor, {kind.name, kind.figure, kind.controller, kind.scale}));
    }
    Content::Put("templates/Breath.txt", std::string(kWeapon) + "  shootInfo_List = " +
                                             (options.isBusy ? "0 -10 0 0 | 0 0 0 0 | 0 10 0 0" : "0 0 0 0"));
    Content::Put("templates/Flame.txt", kShot);
    DamageManager::Create();
    _field = BuildObject(
        "field\n  targets : CompBeHittableManager\n"
        "  shots : CompShotColliderManager");
    if (options.isSeen) Instantiate(Templates::Original("CompSkyFieldCamera_Prefab"), _field)->SetActive(true);
    CompActor::OnStaticAlive().Add(this, &Battlefield::OnAlive);
    for (Ally* side : {&good, &evil}) side->party_List.push_back(std::make_shared<Party>());
}

Battlefield::~Battlefield() {
    JPool::Instance()->Delete_PoolAll();
    DestroyNow(_field);
}

void Battlefield::Muster(const Troop& troop) {
    const bool isGood = MakeFighter(troop.character)->myAlly == AllyFlagsType::Good;
    MemberList& members = (isGood ? good : evil).party_List[0]->partyMember_List;
    constexpr int32_t kRows = 9;
    for (int32_t i = 0; i < troop.count; ++i) {
        const std::shared_ptr<PartyMember>& member = members.emplace_back(MakeFighter(troop.character));
        member->SetBasicStat({.Attack = troop.attack, .MaxHp = troop.hp, .CriticalChance = 0.2, .CriticalDamage = 2});
        const auto place = static_cast<int32_t>(members.size()) - 1;
        const float row = static_cast<float>(place % kRows), column = static_cast<float>(place / kRows);
        const float z = 6 + 3.2f * column;
        SendFighter(member, {3.4f * (row - kRows / 2), 0, isGood ? -z : z});
    }
}

uint64_t Battlefield::Trace() const {
    uint64_t trace = 0;
    const auto add = [&](auto value) {
        trace =
            (trace ^ std::bit_cast<std::conditional_t<sizeof value == 4, uint32_t, uint64_t>>(value)) * 0x100000001b3;
    };
    for (const Ally* side : {&good, &evil}) {
        side->ForEachMember([&](const PartyMember& member) {
            add(member.hp), add(member.totalRealDamage);
            add(member.position.x), add(member.position.z);
        });
    }
    return trace;
}
