/*
 * Moves its object on at a set speed. Set_Velocity stores direction and speed before it plays, so
 * that Play falls back on the forward axis only when the direction is close to zero.
 */
#include "client/reserve/motion/JTrans_Cruise.h"

#include "client/game/motion/IVelocitySettable.h"
#include "engine/math/QuaternionMath.h"
#include "engine/math/VectorMath.h"

COMPONENT(JTrans_Cruise, 1);  // after the mover that hands over to it

void JTrans_Cruise::Set_Direction(Vector3 newDirection) { direction = Normalized(newDirection); }

void JTrans_Cruise::Set_Velocity(Vector3 newDirection, float newSpeed) {
    Set_Direction(newDirection);
    speed = newSpeed;
    if (autoPlayWhenGetVelocity) Play();
}

void JTrans_Cruise::Play() {
    if (IsNear(direction, {})) direction = Object().Forward();
    JPlayUpdateMono::Play();
}

void JTrans_Cruise::DoUpdate() {
    if (applyDirectionToRotation) {
        // Read anew at each update, so whatever else turns the object also steers it.
        direction = Object().Forward();
        Object().SetRotation(LookRotation(direction));
    }
    Object().SetPosition(Object().Position() + direction * speed * Time::Delta());
}
