/*
 * Checks that hours given in the server's zone are written in the device's, with the weekday moved
 * along.
 */
#include "engine/templates/Templates.h"
#include "engine/widgets/Label.h"
#include "tests/Game.h"

namespace {

struct Case {
    int32_t serverHours, deviceHours;  // from UTC
    std::string_view view, expected;
};

TEST(TimeViews, TellTheServersTimesByTheDevicesClock) {
    for (const Case& each :
         {Case{9, -5, "CompGUIDeviceTime\n  hourOfDay = 9", "19:00"},
          Case{9, -5, "CompGUIWeekDeviceTime\n  dayOfWeek = Monday\n  hourOfDay = 9", "Su 19:00"},
          Case{9, 13, "CompGUIWeekDeviceTime\n  dayOfWeek = Saturday\n  hourOfDay = 22", "Su 02:00"}}) {
        TestDevice device;
        device.clock.SetZone(TimeZone::Fixed({each.deviceHours, 0, 0}));
        TestPlayer player(kRealTables, {.uid = 1, .createdServerUtcOffsetMin = each.serverHours * 60});
        const auto view = BuildObject(each.view);
        player.Step();
        EXPECT_EQ(view->GetComponentInChildren<Label>()->text, each.expected) << each.view;
    }
}

}  // namespace
