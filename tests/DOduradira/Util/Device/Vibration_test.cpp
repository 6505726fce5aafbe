#include "client/DOduradira/Util/Device/Vibration.h"

#include <gmock/gmock.h>

#include "client/game/settings/UserSettings.h"
#include "tests/support/TestDevice.h"

TEST(Vibration, HeedsThePlayersSetting) {
    TestDevice device;
    for (const bool isOn : {false, true}) {
        UserSettings::useVibration.SetValue(isOn);
        Vibration::Vibrate();
        QVVibration::Vibrate(20, 0.5f, 1);
    }
    EXPECT_THAT(device.vibrations, testing::ElementsAre(VibrationPulse{}, VibrationPulse{20, 0.5f}));
}
