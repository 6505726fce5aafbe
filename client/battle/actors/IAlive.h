#pragma once

#include "client/battle/actors/ActorTypes.h"

/// Follows the life of an actor. The actor tells all that lie below it.
struct IAlive {
    virtual ~IAlive() = default;
    virtual ::AliveStatus AliveStatus() const = 0;
    virtual void SetAliveStatus(::AliveStatus status) = 0;
};

/// Starts and stops with the weapons of the actor above it.
struct IWeaponControll {
    virtual ~IWeaponControll() = default;
    virtual void Stop_Weapon() = 0;
    virtual void Play_Weapon() = 0;
};
