/*
 * Passes a vibration on to the device only if the player's setting, read anew at each call, allows
 * it.
 */
#include "client/DOduradira/Util/Device/Vibration.h"

#include "client/game/settings/UserSettings.h"
#include "engine/device/Device.h"

void Vibration::Vibrate() {
    if (UserSettings::useVibration.Value()) Device::Vibrate();
}

void QVVibration::Vibrate(float duration, float power, float /*sharpness*/) {
    if (UserSettings::useVibration.Value()) Device::Vibrate({duration, power});
}
