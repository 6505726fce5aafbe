#include <map>

#include "client/DOduradira/JPlayerDataManager.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/SharedWithServer/Define/CharacterId.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/InsertDraonEnterInfo.h"
#include "client/battle/actors/PartyMember.h"
#include "client/battle/control/CompBattleController_Main.h"
#include "client/battle/field/CompBattleEggSpawn.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/field/CompBattleGoodPartySpawn.h"
#include "client/battle/field/CompEggSpawnPath.h"
#include "client/data/player/dragons/SubPlayerData_Character.h"
#include "client/game/motion/JTargetTransformFollower.h"
#include "client/net/commands/SlotCommands.h"

// Dragons fly from the machine to the field, and wake when they land.

namespace {

constexpr float kUntilLanding = 100'000;  // seconds, which no flight takes
constexpr float kSpread = 3;              // metres beside the machine's mouth
constexpr int32_t kMadeInAFrame = 2;

}  // namespace

/// A few in each frame while the reels stop, so that none has to make all that fly out together.
Routine CompBattleEggSpawn::CR_PrepareDragons() {
    const SharedAnswer answer = _spin.answer;
    std::map<std::string, int32_t> copies;  // by the dragon's pool, with its master and those who stand on the field
    int32_t flights = 1;
    for (const SlotReward& reward : answer->rewards) {
        if (reward.rewardType != SlotRewardId::Dragon) continue;
        const auto* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(reward.rewardId);
        if (!line || line->DataCharacter_List().empty()) continue;
        const std::string pool = ResourceManager::GetPoolName_Actor(line->DataCharacter_List().front()->characterId);
        const auto [count, isFirst] = copies.try_emplace(pool, 1);
        for (const CompActor* actor : CompActor::Enabled())
            count->second += isFirst && actor->GetPartyMember()->EvoSetId() == reward.rewardId;
        for (int32_t i = 0; i < reward.rewardValue; ++i) {
            JPool::Instance()->Create_Pool(pool, ++count->second, {}, JPool::Label_MyDragon);
            PrepareFlight(pool, ++flights);
            if (flights % kMadeInAFrame == 0) co_await NextFrame();
        }
    }
}

/// What comes with so many of them.
void CompBattleEggSpawn::PrepareFlight(const std::string& dragon, int32_t count) const {
    const Ref<GameObject> original = JResources::Instance()->LoadOBJ(dragon);  // its pool holds it, too
    const Ref<CompActor> actor = original ? original->GetComponent<CompActor>() : nullptr;
    JResources::Instance()->Release(dragon);
    for (const Ref<JPoolObject>& effect :
         {compEggSpawnPath_Prefab->GetComponent<JPoolObject>(), spawnNormalTrailEffect_Prefab, spawnEffect_Prefab})
        JPool::Instance()->Create_Pool(effect, count, {}, POOL_LABEL);
    if (actor) actor->PrepareToCome(count);
}

Routine CompBattleEggSpawn::ProcessDragonFire(float interval) {
    const SharedAnswer answer = _spin.answer;
    JAudio::Instance()->PlaySFX(SoundId::payout, 0, true);
    for (const SlotReward& reward : answer->rewards) {
        if (reward.rewardType != SlotRewardId::Dragon) continue;
        for (int32_t i = 0; i < reward.rewardValue; ++i) {
            const auto* line = MyPlayerData().Get<SubPlayerData_Character>().Get_DataEvolutionSet(reward.rewardId);
            if (!line || line->DataCharacter_List().empty()) break;
            SpawnDragon({spawnPos.x, 0, spawnPos.z}, *line->DataCharacter_List().front(), interval > 0);
            // As designed: one comes first, and then two at a time.
            if (interval > 0 && i % 2 == 0) co_await Seconds(interval);
        }
    }
    JAudio::Instance()->StopSFX(SoundId::payout);
}

void CompBattleEggSpawn::SpawnDragon(Vector3 offset, const DataCharacter& spawnDragon, bool isSpecial) {
    const Vector3 mouth =
        offset + CompBattleGameCamera_SkyAndGround::Center() + Vector3{0, 0, QVCommon::Rand(-kSpread, kSpread)};
    const Vector3 place = CompBattleGoodPartySpawn::GetFreePos(CompBattleGoodPartySpawn::kLowerHalf);
    const Ref<CompActor> actor = _compBattleController->EnterBattleDragon({.dataCharacter = &spawnDragon,
                                                                           .spawnPosition = place,
                                                                           .isEnterBattle = true,
                                                                           .showPopupIfPossible = true,
                                                                           .setAliveDelay = kUntilLanding});
    if (!actor) return;

    const FxRef flight = SpawnFx(compEggSpawnPath_Prefab->GetComponent<JPoolObject>(), {});
    if (!flight) return SetAlive_CompActor(*actor);
    const Ref<CompEggSpawnPath> path = flight->GetComponent<CompEggSpawnPath>();
    path->SetWay(mouth, place);
    path->Play();
    const FxRef trail = SpawnFx(isSpecial ? spawnTrailEffect_Prefab : spawnNormalTrailEffect_Prefab, mouth, {},
                                {.follow = path->Target()->Object()});
    const auto rider = QVCommon::GetComponent<JTargetTransformFollower>(actor->Object());
    rider->Set_JTargetTransform(path->Target(), false);
    rider->follow_Rotation = false;
    rider->Play();

    path->OnArrive().Add(this, [this, flying = ActorRef(*actor), flight, trail] {
        if (flying) SetAlive_CompActor(*flying);
        for (FxRef fx : {trail, flight}) fx.Release();
    });
}

void CompBattleEggSpawn::SetAlive_CompActor(CompActor& actor) {
    const Vector3 place = actor.Object().Position() * Vector3{1, 0, 1};
    actor.Object().SetPosition(place);
    actor.GetPartyMember()->position = place;
    if (const auto rider = actor.GetComponent<JTargetTransformFollower>()) {
        rider->Set_JTargetTransform(nullptr, false);
        rider->Stop();
    }
    SpawnFx(spawnEffect_Prefab, place);
    actor.SetAliveStatus(AliveStatus::Alive);
    if (actor.GetPartyMember()->EvoSetId().find(CharacterId::DragonCommon09) != std::string_view::npos)
        _compBattleController->RemoveFieldUnCommon09();
    _compBattleController->Invoke_OnRefrashCombActorCounting();
}
