/*
 * Lets a trainer wander between random places and keeps its mana. Play starts an endless routine
 * that walks to a goal, rests and chooses the next; OnFrame separately picks the clip from whether
 * it moves or the ground scrolls.
 */
#include "client/battle/actors/QVTamer.h"

#include "client/DOduradira/Util/Scene/QVCommon.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "engine/math/Scalars.h"
#include "engine/motion/Tween.h"
#include "engine/view/Visual.h"

COMPONENT(QVTamer);

namespace {

constexpr float kSpeed = 5;  // metres a second
constexpr int32_t kBeforeFighters = 20;

}  // namespace

void QVTamer::Init(AllyFlagsType ally) {
    _ally = ally;
    _mp = 0;
    Object().SetPosition(GetRandPos());
    QVAnimation::Play("i_idle", true);
    for (const Ref<Visual>& visual : Object().GetComponentsInChildren<Visual>(Search::AlsoInactive))
        visual->order = kBeforeFighters;
}

Vector3 QVTamer::GetRandPos() { return CompBattleGameCamera_SkyAndGround::AllayDragonLimmitPosition().RandomPlace(); }

void QVTamer::Play() {
    StopMove();
    StartRoutine(CR_Move());
}

void QVTamer::StopMove() {
    // Both are needed: the first ends the walk under way, the second keeps CR_Move from choosing
    // another goal.
    _move.Stop();
    StopAllRoutines();
}

Routine QVTamer::CR_Move() {
    while (true) {
        const Vector3 goal = GetRandPos();
        const Ref<GameObject> parent = Object().Parent();
        // The goal is a world position but the move is local to the parent. A distance of 10 takes
        // 2 seconds.
        _move = MoveTo(Object(), parent ? parent->ToLocal(goal) : goal,
                       QVCommon::GetDistance(Object().Position(), goal) / kSpeed);
        co_await _move;
        co_await Seconds(QVCommon::Rand(1, 3));
    }
}

void QVTamer::OnFrame() {
    const bool walks = _move || CompBattleGameCamera::PresentGroundSpeed() > 0;
    // Starts a clip only when the answer changes.
    if (std::exchange(_walks, walks) != walks) QVAnimation::Play(walks ? "move" : "idle", true);
}

void QVTamer::SetFlip(bool flag) {
    const float scale = Object().LocalScale().x;
    Object().SetLocalRotation(flag ? Quaternion::Euler({0, 180, 0}) : Quaternion());
    Object().SetLocalScale({flag ? -scale : scale, scale, scale});
}

// With 30 mana, UseMP(50) leaves 0 and reports nothing.
void QVTamer::AddMP(float add) { _mp = std::clamp(_mp + add, 0.f, _maxMP); }
