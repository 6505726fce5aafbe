/*
 * Runs a sandbox fight from a list set in its template. The start creates the services that the
 * rest relies on and then calls Play, which can be called again to start over. Play turns the list
 * into party members, gives them pools, spawns their actors and hands the same member list to both
 * topping systems. In each frame the switches are copied to the enabled actors first, then the
 * finger may move one of them, and the topping systems advance last.
 */
#include "client/reserve/battle/CompBattleTestManager.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Pop/JPop.h"
#include "client/DOduradira/Services/JAudio.h"
#include "client/DOduradira/Services/JCamera.h"
#include "client/DOduradira/Services/JInGameGUICanvas.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/JResources.h"
#include "client/DOduradira/Services/JTouchInput.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/battle/actors/CompAI.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/QVTamer.h"
#include "client/battle/control/CompBattleController.h"
#include "client/battle/field/CompDraggable.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/ui/framework/widgets/CompGUINumberSimplyManager.h"
#include "engine/view/Camera.h"

COMPONENT(CompBattleTestManager, BattleOrder::kMode);

// Carries the template's numbers over one to one, without scaling; damagePerSec becomes Attack.
Stat CompBattleTestManager::StatCreateInfo::GetStat() const {
    return {.Attack = damagePerSec,
            .Defense = defense,
            .MaxHp = maxHp,
            .CriticalChance = criticalChance,
            .CriticalDamage = criticalDamage,
            .IgnoreArmor = ignoreArmor,
            .IgnoreDamage = ignoreDamage,
            .ReinforceAttribute = reinforceAttribute,
            .IgnoreArmorResistance = ignoreArmorResistance,
            .IgnoreDamagePenetration = ignoreDamagePenetration,
            .CriticalDodge = criticalDodge,
            .Dodge = dodge,
            .HitRatio = hitRatio,
            .AttackSpeed = attackSpeed,
            .BonusCriticalChance = bonusCriticalChance,
            .BonusReinforceAttributeChance = bonusReinforceAttributeChance};
}

// Setting up

void CompBattleTestManager::OnStart() {
    // The services have to exist before Play, which empties and fills the pool, and before the
    // first frame, in which Drag asks JTouchInput for a finger.
    JPop::Create();
    JCamera::Create()->SetCachedMainCamera(Camera::Main());
    JInGameGUICanvas::Create();
    JAudio::Create();
    JResources::Create();
    JPool::Create();
    JTouchInput::Create()->raycastCamera = Camera::Main();
    JTouchInput::Instance()->Create_JTouchInput_TouchFloor();
    // The camera is optional. When it is set, the one camera serves both in-game GUI layers.
    if (ingameUICamera) {
        JInGameGUICanvas::Instance()->SetCachedInGameGUICamera(ingameUICamera);
        JInGameGUICanvas::Instance()->SetCachedInGameGUI2Camera(ingameUICamera);
    }
    CompGUINumberSimplyManager::Init();
    Play();
}

// The order matters: the old pool goes before the member list is rebuilt, so that a second call
// does not leave the earlier fighters standing among the new ones.
void CompBattleTestManager::Play() {
    JPool::Instance()->Delete_PoolAll();
    CreateMembers();
    // A loop of its own, so that the pools of the whole party exist before the first Send spawns
    // from one by name.
    for (const std::shared_ptr<PartyMember>& member : _partyMemberList)
        CompBattleController::Create_Pool(*member, 1, "Test");
    for (const std::shared_ptr<PartyMember>& member : _partyMemberList) Send(member);
    _goodToppingSystem.Init(_partyMemberList);
    _evilToppingSystem.Init(_partyMemberList);
    // Weapons start last, once both sides have been sent and the topping systems know the members.
    for (CompActor* actor : CompActor::Enabled()) actor->Play_Weapon();
}

void CompBattleTestManager::CreateMembers() {
    _partyMemberList.clear();
    for (const CharacterCreateInfo& info : charCreateInfoList) {
        // An id that the table lacks gives no row, and the loop condition then skips the entry. A
        // createCount of 0 or less adds nobody either.
        const SubTableItem_Character* row = Tables().Get<SubTable_Character>().Get_Item(info.charId);
        for (int32_t i = 0; row && i < info.createCount; ++i) {
            // Each copy gets a member of its own: a createCount of 3 makes three with the same
            // level and stats, which do not share one state.
            const auto member = std::make_shared<PartyMember>(*row);
            member->level = info.level;
            // Set for both sides, so it does not tell friend from foe; myAlly and enemyAlly do.
            member->isUser = true;
            member->myAlly = info.allyType;
            member->enemyAlly = ToppingSystem::GetAllyType(info.allyType, AllyRelationType::Enemy);
            member->SetBasicStat(info.stat.GetStat());
            _partyMemberList.push_back(member);
        }
    }
}

// Spawns the member's actor at a random place around its side's point, facing as the point does.
// Needs the member's pool, which Play creates beforehand.
void CompBattleTestManager::Send(const std::shared_ptr<PartyMember>& member) {
    const GameObject& point = member->myAlly == AllyFlagsType::Good ? *goodAllySpawnPoint : *evilAllySpawnPoint;
    // The range is the full width and depth, so half of it lies on either side: 4 by 2 gives
    // offsets from -2 to 2 along x and from -1 to 1 along z. The point's rotation then turns this
    // rectangle with it.
    const Vector2 range = allySpawnRange / 2;
    const Vector3 offset{QVCommon::Rand(-range.x, range.x), 0, QVCommon::Rand(-range.y, range.y)};
    const Ref<JPoolObject> spawned = JPool::Instance()->Spawn(
        member->ActorPoolName,
        {.position = point.Position() + point.Rotation() * offset, .rotation = point.Rotation()});
    const Ref<CompActor> actor = spawned ? spawned->GetComponent<CompActor>() : nullptr;
    // Without an actor the member stays in the party list but has no body in the scene.
    if (!actor) return;
    actor->Init(member, tamer, AliveStatus::Appearing);
    actor->useLayerChangeOnHit = false;
}

void CompBattleTestManager::OnDestroy() {
    // The pool may already be gone when the world is torn down, hence the check.
    if (!JPool::IsNull()) JPool::Instance()->Delete_PoolAll();  // its fighters leave with it
}

// Each frame

void CompBattleTestManager::OnFrame() {
    // Written anew in each frame, so that a changed switch also reaches actors that were spawned
    // or enabled later. Values that other code gives these fields last only until the next frame.
    for (CompActor* actor : CompActor::Enabled()) {
        actor->ForceNoDamage = noDamage;
        actor->isSelected = showDamage;
        if (const Ref<CompAI> walking = actor->GetComponent<CompAI>()) walking->SetEnabled(useAI);
    }
    Drag();
    _goodToppingSystem.Update(Time::Delta());
    _evilToppingSystem.Update(Time::Delta());
}

// Follows one touch through its phases: Began picks an object, Moved carries it, and a lifted or
// absent finger lets go.
void CompBattleTestManager::Drag() {
    const FingerInput* finger = JTouchInput::Instance()->Get_FirstFingerInput();
    if (!finger || finger->IsLifted()) {
        _dragObject = nullptr;
    } else if (finger->touchPhase == TouchPhase::Began) {
        const Vector3 touched = finger->currentRayhitPosition;
        // Picked only as the touch begins, so a finger that slides on to a fighter later does not
        // catch it.
        _dragObject = CompDraggable::Find_ClosestCompDraggable_InRadius(touched, false);
        // Keeps the distance between the finger and the object's origin, so that it does not jump
        // when caught. Touched at x = 2 with the object at 3, the offset is 1, and a finger moved
        // to 5 puts it at 6.
        if (_dragObject) _dragOffset = _dragObject->Object().Position() - touched;
    } else if (_dragObject && finger->touchPhase == TouchPhase::Moved) {
        _dragObject->Object().SetPosition(finger->currentRayhitPosition + _dragOffset);
    }
}
