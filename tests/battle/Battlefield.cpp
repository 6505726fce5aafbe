/*
 * Sets up a battle without a server, from a seed, and lets a test fill it with fighters and
 * compare how it went. The constructor makes the services, the stage and one party per side;
 * Muster adds fighters to those parties and sends them in. Shots can then be multiplied for the
 * actors already there, and Trace boils the state of both sides down to one number.
 */
#include "tests/battle/Battlefield.h"

#include <bit>

#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JCamera.h"
#include "client/DOduradira/Services/JInGameGUICanvas.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/battle/actors/DamageManager.h"
#include "client/battle/shots/CompWeapon.h"
#include "client/battle/shots/CompWeaponSlot.h"
#include "engine/templates/Templates.h"
#include "engine/values/Random.h"
#include "engine/view/Camera.h"
#include "tests/RichPlayer.h"
#include "tests/battle/Fighters.h"

Battlefield::Battlefield(uint64_t seed, bool isSeen) {
    UseRealTables();
    // Set before the services are made, so that whatever draws from the shared generator from here
    // on follows the seed.
    Random::Shared() = Random(seed);
    JResources::Create();
    JPool::Create();
    JAudio::Create();
    JCamera::Create();
    JInGameGUICanvas::Create();
    DamageManager::Create();
    stage = BuildObject("stage : CompBeHittableManager, CompShotColliderManager, CompConditionUISystem");
    const Ref<GameObject> rig = Instantiate(Templates::Original("CompSkyFieldCamera_Prefab"));
    rig->SetActive(true);
    for (const Ref<Camera>& camera : rig->GetComponentsInChildren<Camera>()) {
        if (camera->Object().tag == "MainCamera") JCamera::Instance()->SetCachedMainCamera(camera);
        camera->SetEnabled(isSeen);
    }
    CompActor::OnStaticAlive().Add(this, &Battlefield::OnAlive);
    // Muster puts its fighters into party_List[0], so that party has to exist.
    for (Ally* side : {&good, &evil}) side->party_List.push_back(std::make_shared<Party>());
}

void Battlefield::Muster(const Troop& troop) {
    constexpr int32_t kRows = 9;
    for (int32_t i = 0; i < troop.count; ++i) {
        const std::shared_ptr<PartyMember> member = MakeFighter(troop.character);
        member->SetBasicStat({.Attack = troop.attack, .MaxHp = troop.hp, .CriticalChance = 0.2, .CriticalDamage = 2});
        const bool isGood = member->myAlly == AllyFlagsType::Good;
        MemberList& members = (isGood ? good : evil).party_List[0]->partyMember_List;
        members.push_back(member);
        const auto place = int32_t(members.size()) - 1;
        // Nine stand abreast, in ten ranks. Place 13 is in column 4 of rank 1: x is 0 and z is
        // 9.2, or -9.2 for the good side. Place 90 is back in rank 0, on the spot of place 0.
        const float z = 6 + 3.2f * float(place / kRows % 10);
        SendFighter(member, {3.4f * float(place % kRows - kRows / 2), 0, isGood ? -z : z});
    }
}

void Battlefield::MusterCrowd(int32_t times) {
    const struct {
        const char* character;
        int32_t count;
    } kCrowd[] = {
        {"dragon_uncommon_046_6", 1},
        {"dragon_uncommon_045_6", 1},
        {"dragon_uncommon_044_6", 1},
        {"dragon_uncommon_032_6", 1},
        {"dragon_uncommon_017_6", 1},
        {"common_00", 3},
        {"common_02", 3},
        {"common_03", 3},
        {"common_05", 3},
        {"common_07", 3},
        {"common_09", 3},
        {"mushroom-tree", 3},
        {"golem-fire", 3},
        {"crab-water", 3},
        {"bat-night", 3},
        {"boss-frog-king", 1},
    };
    // The counts add up to 36 fighters, so times 2 brings 72.
    for (const auto& [character, count] : kCrowd) Muster({character, count * times, kForEver});
    for (const Ally* side : {&good, &evil})
        side->ForEachMember([](PartyMember& member) { member.attackDelay = MinMaxRandom(0.25f); });
}

void Battlefield::FanOutShots() {
    const auto fanOut = [](CompWeapon& weapon) {
        // A copy, since push_back may move the list under the loop, and each angle would also
        // multiply the shots already added. Two shots become ten: the old ones and four turned
        // copies of each. A second call would multiply by five again.
        const std::vector<CompWeapon::ShootInfo> once = weapon.shootInfo_List;
        for (const float angle : {-20.f, -10.f, 10.f, 20.f}) {
            for (CompWeapon::ShootInfo info : once) {
                info.angleOffsets.y += angle;
                weapon.shootInfo_List.push_back(info);
            }
        }
    };
    for (const CompActor* actor : CompActor::Enabled()) {
        for (const Ref<CompWeaponSlot>& slot : actor->WeaponSlots()) {
            for (const CompWeaponSlot::WeaponSlot& entry : slot->weaponSlot_List) {
                if (entry.compWeapon) fanOut(*entry.compWeapon);
            }
        }
    }
}

uint64_t Battlefield::Trace() const {
    uint64_t trace = 0;
    // Multiplying after each xor makes the order of the values count, and their exact bits go in,
    // so even a rounding difference matters.
    const auto add = [&](double value) { trace = (trace ^ std::bit_cast<uint64_t>(value)) * 0x100000001b3; };
    for (const Ally* side : {&good, &evil}) {
        side->ForEachMember([&](const PartyMember& member) {
            for (const double value : {member.hp, member.totalRealDamage}) add(value);
            for (const float value : {member.position.x, member.position.z}) add(value);
        });
    }
    return trace;
}
