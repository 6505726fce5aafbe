/*
 * Draws a line whose tip moves from one object to another, following both as they move.
 */
#include "client/game/kit/JLinkEffect.h"

#include "engine/View.h"
#include "engine/math/VectorMath.h"

COMPONENT(JLinkEffect);

void JLinkEffect::Set(Ref<GameObject> begin, Ref<GameObject> target) {
    beginLink = begin;
    endLink = target;
    time = 0;
}

void JLinkEffect::OnFrame() {
    time += Time::Delta();
    if (!lineRenderer || !beginLink || !endLink) return;
    const GameObject& line = lineRenderer->Object();
    const Vector3 start = beginLink->Position();
    // With a duration of 0.3, a time of 0.15 puts the tip halfway.
    const Vector3 end = Lerp(start, endLink->Position(), duration > 0 ? time / duration : 1);
    lineRenderer->points = {line.ToLocal(start), line.ToLocal(end)};
}
