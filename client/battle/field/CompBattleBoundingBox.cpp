#include "client/battle/field/CompBattleBoundingBox.h"

#include <algorithm>

#include "client/DOduradira/Services/JPool.h"
#include "client/battle/field/CompBattleGameCamera_SkyAndGround.h"
#include "client/battle/shots/CompShot.h"
#include "client/battle/shots/CompShotBullet.h"

COMPONENT(CompBattleBoundingBox);

/// A wide screen shows more of the field, and shots reach whoever is seen there.
void CompBattleBoundingBox::Calc_BoundingBox() {
    using View = CompBattleGameCamera_SkyAndGround;
    boundingBoxCenter = View::AllyCenterPos();
    boundingBoxSize.z = std::max(boundingBoxSize.z, 2 * (View::Right() - boundingBoxCenter.z));
}

bool CompBattleBoundingBox::IsOutSide(Vector3 point) const {
    const Vector3 away = point - boundingBoxCenter, reach = boundingBoxSize / 2;
    return std::abs(away.x) > reach.x || std::abs(away.y) > reach.y || std::abs(away.z) > reach.z;
}

void CompBattleBoundingBox::OnFrame() {
    if (!Battle() || !Battle()->IsPlayingOrPreparing()) return;
    if (!outSideCheckUpdateInterval.IsOnTime(float(Time::Game()))) return;
    // From back to front, since those that leave are taken out of the list.
    const auto& shots = CompShot::EnabledCompShots();
    for (size_t i = shots.size(); i-- > 0;) {
        if (i >= shots.size() || !shots[i]) continue;
        const CompShot& shot = *shots[i];
        if (shot.ignoreDespawnWhenOutside || shot.AliveStatus() != AliveStatus::Alive) continue;
        if (IsOutSide(shot.compShotBullet->Object().Position()))
            JPool::Instance()->Despawn(shot.GetComponent<JPoolObject>()->Id());
    }
}
