#pragma once

#include "engine/draw/Picture.h"

/// What the device's camera sees.
class DeviceCamera {
public:
    /// The picture camera.png in the data folder, or else the first camera of the machine.
    static DeviceCamera& Real();
    virtual ~DeviceCamera() = default;

    /// One frame, which may take some milliseconds. Empty without a camera.
    virtual Pixels Look() = 0;
    /// Lets go of it until the next look.
    virtual void Rest() {}
};
