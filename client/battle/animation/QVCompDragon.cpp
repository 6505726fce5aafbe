/*
 * Charges one extra weapon of the player's dragons by attacks or by seconds, and lets one kind of
 * dragon call clones. The weapon is chosen when the dragon appears, and both ways of charging
 * share one counter, which Shoot raises by one and OnFrame by the frame's time. The clones are
 * built from their summoner's member one frame after the battle begins. Their references sit in a
 * list that a clone leaves when it dies and that is emptied when the summoner disappears.
 */
#include "client/battle/animation/QVCompDragon.h"

#include "client/DOduradira/JTableManager.h"
#include "client/DOduradira/Services/JPool.h"
#include "client/DOduradira/Services/ResourceManager.h"
#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/battle/actors/CompActor.h"
#include "client/battle/actors/QVTamer.h"
#include "client/battle/control/BattleOrder.h"
#include "client/battle/control/CompBattleController.h"
#include "client/battle/shots/CompBeHittable.h"
#include "client/battle/shots/CompWeaponSlot.h"
#include "client/data/tables/dragons/SubTable_Character.h"
#include "client/data/tables/dragons/SubTable_EvolutionSet.h"
#include "client/data/tables/dragons/SubTable_Stat.h"
#include "client/game/kit/JUI_WorldToCanvasCoord.h"
#include "client/net/records/NetDataCharacter.h"
#include "engine/templates/ShortForm.h"
#include "engine/values/Strings.h"

COMPONENT(QVCompDragon, BattleOrder::kAttackLoops);
COMPONENT(QVDragonManus, BattleOrder::kAttackLoops);

SHORT_FORM(QVCompDragon::ExtraSkillWeaponInfo);

// The extra weapon

void QVCompDragon::ExtraSkillWeaponInfo::ReadShort(const ShortForm& written) {
    // "Cooltime 5 roar" is cut into "Cooltime" and "5 roar", and the rest into "5" and "roar".
    const auto [word, rest] = written.CutAt(' ');
    const auto [number, slot] = rest.CutAt(' ');
    condition = word.As<ExtraSkillCondition>();
    conditionValue = number.As<float>();
    weaponSlot = slot.As<Ref<CompWeaponSlot>>();
}

void QVCompDragon::RefreshDragonInfo() {
    const int32_t level = Actor()->GetPartyMember()->extraSkillLV;
    // With two weapons, level 1 takes element 0 and level 2 element 1. Level 0 or 3 leaves no
    // weapon, and Waits then denies both conditions.
    const bool hasOne = level > 0 && level <= std::ssize(extraSkillWeapons);
    // This points into the vector, so extraSkillWeapons must not grow or shrink while a weapon is
    // chosen.
    _extra = hasOne ? &extraSkillWeapons[level - 1] : nullptr;
}

void QVCompDragon::ChangeAliveStatus(::AliveStatus status) {
    QVCompController::ChangeAliveStatus(status);
    if (status != AliveStatus::Appearing && status != AliveStatus::Alive) return;
    // Appearing and Alive both start the count at zero, so nothing gathered before the dragon is
    // alive counts towards the first shot.
    _extraSkillCheckValue = 0;
    if (status == AliveStatus::Appearing) return RefreshDragonInfo();
    // Every listed slot is armed, not only the one that the level has chosen.
    for (const ExtraSkillWeaponInfo& info : extraSkillWeapons) Arm(info.weaponSlot);
}

void QVCompDragon::OnFrame() {
    if (IsFighting() && Waits(ExtraSkillCondition::Cooltime)) {
        // The count stands still outside a fight but isn't lost. The weapon fires in the frame
        // after the sum has reached its value, and what went beyond it is dropped.
        if (_extraSkillCheckValue >= _extra->conditionValue)
            FireExtra();
        else
            _extraSkillCheckValue += Time::Delta();
    }
    QVCompController::OnFrame();
}

void QVCompDragon::Shoot(int32_t index) {
    QVCompController::Shoot(index);
    // Waits comes first, since it guards _extra and keeps shots from counting towards a cooltime.
    // With a value of 3, the first two shots leave 1 and 2, and the third fires.
    if (Waits(ExtraSkillCondition::Attack) && ++_extraSkillCheckValue >= _extra->conditionValue) FireExtra();
}

// Needs a chosen weapon: both callers have asked Waits before.
void QVCompDragon::FireExtra() {
    if (!_extra->weaponSlot) return;  // it only counts
    _extra->weaponSlot->Play();
    _extraSkillCheckValue = 0;
}

void QVCompDragon::ShowOneLineSppech() {
    const Ref<JPoolObject> bubble = JPool::Instance()->Spawn(ResourceManager::GetPoolName_GUIInGameOneLineSppech());
    if (!bubble) return;
    if (const auto place = bubble->GetComponent<JUI_WorldToCanvasCoord>())
        place->Init(Object(), {-4, 0, 0}, JUI_WorldToCanvasCoord::InGameGUILayerType::InGameGUI2);
    SetInChildren<const SubTableItem_Character*>(bubble->Object(), Actor()->GetPartyMember()->subTableItem.get());
}

// The clones

void QVDragonManus::OnBeginGame() {
    StartRoutine([this]() -> Routine {
        // Code that runs in the same pass as the beginning of the battle doesn't meet the clones
        // yet.
        co_await NextFrame();
        SummonClone();
    });
}

// Gives null if the table has no line for summonId, no stage for the summoner's evolution or no
// stats for that stage. SummonClone stops at that.
std::shared_ptr<PartyMember> QVDragonManus::MakeClone() const {
    const PartyMember& own = *Actor()->GetPartyMember();
    const auto* line = Tables().Get<SubTable_EvolutionSet>().Get_Item(Trim(summonId));
    // Evolution counts from 1 here: a summoner of evolution 3 asks for stage 2.
    const SubTableItem_Character* stage = line ? line->Get_CharSubTableItem(own.evolution - 1) : nullptr;
    if (!stage || !stage->StatSubTableItem) return nullptr;

    NetDataCharacter dragon{.characterId = std::string(line->evolutionSetId),
                            .level = own.level,
                            .evolutionLevel = stage->starCount,
                            .stats = own.basicStat.ToStat()};
    const std::vector<double> factors = stage->StatSubTableItem->baseStat.ToStat();
    // The base stats of the stage serve as factors on the summoner's own: 200 with a factor of 0.5
    // becomes 100. The record must hold at least as many stats as there are factors.
    for (size_t i = 0; i < factors.size(); ++i) dragon.stats[i] *= factors[i];

    std::shared_ptr<PartyMember> clone = PartyMember::Create(dragon);
    if (!clone) return nullptr;
    // The record carries neither master nor side, so these are copied from the summoner, along
    // with the group and the user flag.
    clone->master = *Actor();
    clone->myAlly = own.myAlly;
    clone->enemyAlly = own.enemyAlly;
    clone->isUser = own.isUser;
    clone->groupId = own.groupId;
    return clone;
}

void QVDragonManus::SummonClone() {
    const Ref<CompBattleController> battle = CompBattleController::Instance();
    for (int32_t i = 0; i < count && battle; ++i) {
        // Each clone has a member of its own, so they don't share their health.
        const std::shared_ptr<PartyMember> member = MakeClone();
        if (!member) return;
        CompBattleController::Create_Pool(*member, count, JPool::Label_Current);
        const Vector3 place = Actor()->Object().Position() + QVCommon::GetRandomDirection() * 3;
        const Ref<CompActor> clone = battle->Spawn(member, place, {}, Vector3::kOne);
        // A failed spawn ends the whole call, but the clones that came before it stay.
        if (!clone) return;
        clone->Object().SetLocalScale(clone->Object().LocalScale() * CompActor::BASIC_SCALE());
        for (const Ref<CompBeHittable>& target : clone->BeHittables()) target->GroupId = member->groupId;
        clone->aliveDelay = 0;
        clone->useAliveNoDamage = true;
        clone->aliveNoDamageDuration = 1;
        clone->OnDeath.Add(this, &QVDragonManus::OnDeathCloneActor);
        if (const Ref<QVCompController> model = clone->AnimationController()) model->SetAlpha(0.7f);
        _cloneActors.emplace_back(*clone);
    }
}

void QVDragonManus::OnDeathCloneActor(ActorUid uid) {
    const auto dead = std::ranges::find_if(
        _cloneActors, [uid](const ActorRef& clone) { return clone && clone->CompActorUid() == uid; });
    if (dead == _cloneActors.end()) return;
    // The reference is copied because erasing invalidates the iterator. The clone leaves the list
    // before it despawns, so a repeated report for it would find nothing.
    const ActorRef clone = *dead;
    _cloneActors.erase(dead);
    clone->Despawn();
}

void QVDragonManus::DisposeClone() {
    // The list is emptied before the first Despawn, and the loop runs over the old contents. A
    // death reported meanwhile can't change what it walks through.
    for (const ActorRef& clone : std::exchange(_cloneActors, {})) {
        if (clone) clone->Despawn();
    }
}

void QVDragonManus::ChangeAliveStatus(::AliveStatus status) {
    QVCompDragon::ChangeAliveStatus(status);
    // Whichever of the two comes first sends the clones away. The other then finds an empty list.
    if (status == AliveStatus::Disappearing || status == AliveStatus::Disappeared) DisposeClone();
}
